"""The night market's goods that are not on the sheet: brass by the pack, the pictures of offers, and the stall's furniture."""

import math

from content import write_picture
from icons.icons import body
from icons.kit import circle, clip, ellipse, form, group, line, path, polygon_path, rect, rounded_path, write_icon
from palette import BRASS, COPPER, DUSK, EMBER, GLIM, INK, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix


def write(name, box, drawing):
    width, height = box.split()[2:]
    head = f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="{box}" width="{width}" height="{height}">'
    write_picture(f'bundles/{name}', f'{head}\n{drawing}\n</svg>\n')


def at(x, y, drawing, scale=1, angle=0):
    return group(drawing, f'translate({x} {y}) rotate({angle}) scale({scale})')


def icon(name, x, y, size, angle=0):
    return at(x, y, group(body(name), 'translate(-64 -64)'), round(size / 128, 3), angle)


def coins(*places):
    return ''.join(icon('brass', x, y, size) for x, y, size in places)


def stitches(d, colour=PAPER[2], width=3):
    return line(d, colour, width, stroke_dasharray='7 7')


def ground(radius, x=100):
    return ellipse(x, 168, radius, 8, INK, opacity=0.25)


def glow(name, x, y, radius, colour, strength):
    stops = ''.join(
        f'<stop offset="{offset}" stop-color="{colour}" stop-opacity="{round(strength * share, 2)}"/>'
        for offset, share in ((0, 1), (0.45, 0.4), (1, 0))
    )
    return f'<radialGradient id="{name}">{stops}</radialGradient>' + circle(x, y, radius, f'url(#{name})')


def pocketful():
    """A patch pocket that has come away with its contents."""
    pocket = 'M52 86H148Q152 86 151 91L146 140Q145 146 139 149L106 166Q100 169 94 166L61 149Q55 146 54 140L49 91Q48 86 52 86Z'
    return (
        ground(56)
        + coins((76, 76, 58), (124, 78, 54), (101, 62, 62))
        + form(pocket, DUSK[1], DUSK[0], -8, -7, DUSK[2], 3, 0)
        + form(rounded_path(45, 82, 110, 22, 8), DUSK[2], DUSK[1], -5, -6)
        + stitches('M62 112L65 140L100 157L135 140L138 112')
        + circle(100, 123, 10, PAPER[0])
        + circle(99, 121, 9, PAPER[2])
        + circle(96, 121, 1.8, WOOD[1])
        + circle(102, 121, 1.8, WOOD[1])
    )


def sockful():
    """A striped sock, lumpy with savings, and one coin escaping by the toe."""
    sock = 'M84 52H150C156 80 152 100 158 122C164 150 148 168 122 168H58C30 168 26 132 52 126C74 121 86 116 84 96Z'
    stripes = ''.join(line(f'M70 {y}Q118 {y + 12} 168 {y}', PAPER[1], 11) for y in (74, 100))
    patches = circle(156, 160, 32, ROSE[0]) + circle(38, 148, 34, ROSE[0]) + line('M98 124Q86 146 96 172', PAPER[1], 11)
    return (
        ground(80)
        + coins((96, 36, 52), (140, 38, 48), (118, 24, 56))
        + form(sock, ROSE[1], None, light=ROSE[2], lx=4, ly=4)
        + clip(
            sock, stripes + patches + path('M140 50C148 90 140 110 148 130Q152 160 110 160H20V180H180V50Z', INK, opacity=0.18)
        )
        + form(rounded_path(77, 44, 80, 22, 10), PAPER[2], PAPER[0], -5, -6)
        + ellipse(38, 148, 8, 13, WOOD[0])
        + coins((26, 151, 36))
    )


def bootful():
    """A fisherman's boot, overfull."""
    boot = 'M76 56H160L155 112L162 152H30C24 128 40 118 60 114C76 111 82 104 80 90Z'
    return (
        ground(92)
        + coins((86, 42, 48), (150, 42, 48), (104, 24, 50), (136, 22, 50), (120, 6, 48), (118, 42, 54))
        + form(boot, TIDE[1], TIDE[0], -12, -5, TIDE[2], 4, 4)
        + clip(boot, path('M20 110H54Q74 128 68 156H20Z', TIDE[0], opacity=0.55))
        + line('M92 78V100', TIDE[2], 7)
        + form(rounded_path(69, 50, 98, 20, 8), GLIM[1], GLIM[0], -6, -6, GLIM[2], 0, 4)
        + form('M30 148H160Q166 148 166 154V168H122V162H108L104 168H34Q24 168 24 158Q24 148 30 148Z', WOOD[1], WOOD[0], 0, -7)
        + at(128, 112, rect(-14, -13, 28, 26, 5, EMBER[1]) + stitches('M-9 -8H9V8H-9Z', width=2.5), angle=8)
        + coins((176, 150, 40), (40, 104, 36))
    )


def chit():
    """A ticket with Dravella's seal, on a field of 128."""
    ticket = 'M14 34H114Q120 34 120 40V54A10 10 0 0 0 120 74V88Q120 94 114 94H14Q8 94 8 88V74A10 10 0 0 0 8 54V40Q8 34 14 34Z'
    seal = circle(88, 68, 19, EMBER[0]) + circle(87, 66, 17, EMBER[1]) + icon('star', 87, 66, 24)
    drawing = (
        form(ticket, PAPER[2], PAPER[0], -4, -6)
        + line('M34 41V85', PAPER[0], 3, stroke_dasharray='4 7')
        + line('M44 50H70M44 62H62', DUSK[1], 5)
        + line('M44 78Q48 68 51 76T58 76T66 74', INK, 3)
        + path('M80 78L74 108L84 102L90 111L92 80ZM90 78L100 106L104 96L113 98L98 74Z', ROSE[0])
        + seal
    )
    return group(drawing, 'rotate(-12 64 64)')


def till():
    """A cash register with its drawer out and nothing in it, on a field of 300 by 154 whose foot is the counter."""
    keys = ''.join(
        circle(104 + 23 * column - 5 * row, 89 + 20 * row, 8, BRASS[0])
        + circle(103 + 23 * column - 5 * row, 86 + 20 * row, 7.5, PAPER[2])
        for row in range(2)
        for column in range(5 + row % 2 - row)
    )
    zeros = ''.join(ellipse(x, 35, 6.5, 10, 'none', stroke=INK, stroke_width=4.5) for x in (124, 155, 175)) + circle(
        139, 45, 3, INK
    )
    return (
        line('M218 100H240V70', BRASS[0], 8)
        + circle(240, 64, 10, EMBER[1])
        + form(rounded_path(98, 8, 104, 62, (26, 26, 0, 0)), BRASS[1], BRASS[0], -7, 0, BRASS[2], 0, 4)
        + rect(109, 19, 82, 33, 9, PAPER[2])
        + zeros
        + form('M96 62H204Q212 62 214 70L228 126H72L86 70Q88 62 96 62Z', BRASS[1], BRASS[0], -12, 0, BRASS[2], 3, 5)
        + keys
        + form(rounded_path(60, 122, 180, 32, (8, 8, 0, 0)), WOOD[1], WOOD[0], -8, 0, WOOD[2], 0, 5)
        + circle(150, 141, 6, GLIM[1])
    )


def hamper():
    """On the field of an offer, 226 by 308, at the foot of whoever is featured."""
    basket = 'M22 236H204L192 296Q190 304 180 304H46Q36 304 34 296Z'
    weave = ''.join(
        rect(x + 13 * (row % 2), 246 + 14 * row, 19, 9, 4.5, mix(WOOD[2], PAPER[0], 0.45))
        for row in range(4)
        for x in range(16, 210, 26)
    )
    cloth = 'M26 232H112L74 282Q70 286 66 282Z'
    checks = ''.join(line(f'M{x} 226V290', EMBER[1], 8, opacity=0.6) for x in range(38, 112, 17))
    checks += ''.join(line(f'M20 {y}H116', EMBER[1], 8, opacity=0.6) for y in range(240, 290, 17))
    bottle = form('M-7 -52H7V-32Q17 -26 17 -12V30H-17V-12Q-17 -26 -7 -32Z', MOSS[1], MOSS[0], -7, 0) + rect(
        -8, -60, 16, 12, 4, GLIM[1]
    )
    loaf = form(rounded_path(-17, -50, 34, 90, 17), GLIM[0], WOOD[1], -6, 0) + line('M-8 -30L6 -36M-8 -14L6 -20', GLIM[2], 5)
    return (
        at(42, 218, loaf, angle=-18)
        + at(188, 222, bottle, angle=14)
        + icon('patch', 88, 220, 52, -14)
        + coins((150, 224, 44), (124, 226, 40))
        + form(basket, WOOD[2], WOOD[1], -10, -5)
        + clip(basket, weave)
        + form(rounded_path(14, 228, 198, 16, 8), WOOD[2], WOOD[1], -4, -6)
        + path(cloth, PAPER[2])
        + clip(cloth, checks)
    )


def offer_sky(colour, light, sparks):
    dots = ((30, 40, 3), (190, 30, 3.5), (204, 110, 2.5), (22, 130, 2.5), (110, 22, 2.5), (36, 230, 3), (198, 214, 2.5))
    window = rounded_path(0, 0, 226, 308, 22)
    lights = glow('light', 124, 160, 190, light, 0.6) + ''.join(circle(x, y, r, sparks, opacity=0.8) for x, y, r in dots)
    return path(window, colour) + clip(window, lights)


def falling(name, *stops):
    """A gradient from the top of a form to its foot."""
    inner = ''.join(
        f'<stop offset="{offset}" stop-color="{colour}" stop-opacity="{opacity}"/>' for offset, colour, opacity in stops
    )
    return f'<linearGradient id="{name}" x1="0" y1="0" x2="0" y2="1">{inner}</linearGradient>'


def awning(stripes=32, width=138):
    """One cloth, darker where it leaves the lamps below it. Wide enough for the widest window."""
    total = stripes * width
    drawing = (
        falling('drop', (0, INK, 0.6), (1, INK, 0))
        + falling('rose', (0, mix(ROSE[0], NIGHT[1], 0.45), 1), (0.72, ROSE[1], 1), (1, mix(ROSE[1], ROSE[0], 0.3), 1))
        + falling('cream', (0, mix(PAPER[0], ROSE[0], 0.5), 1), (0.72, PAPER[1], 1), (1, PAPER[0], 1))
        + rect(0, 140, total, 70, 0, 'url(#drop)')
    )
    for stripe in range(stripes):
        x = stripe * width
        cloth = f'M{x} 0H{x + width + (stripe + 1 < stripes)}V146C{x + width} 194 {x} 194 {x} 146Z'
        drawing += path(cloth, ('url(#rose)', 'url(#cream)')[stripe % 2])
    return drawing


def wall():
    """The back of the shelves, 1544 by 1700, with a pool of lamplight behind each section."""
    top, foot = mix(WOOD[0], NIGHT[1], 0.22), mix(WOOD[0], NIGHT[1], 0.62)
    drawing = (
        f'<linearGradient id="plank" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="{top}"/>'
        f'<stop offset="0.75" stop-color="{foot}"/></linearGradient>'
    ) + rect(0, 0, 1544, 1700, 0, 'url(#plank)')
    drawing += ''.join(rect(x, 0, 4, 1700, 0, INK, opacity=0.28) for x in range(0, 1544, 132))
    pools = [(x, y, strength) for x in (400, 1136) for y, strength in ((420, 0.3), (900, 0.22))]
    return drawing + ''.join(glow(f'pool{k}', x, y, 520, mix(GLIM[1], EMBER[1], 0.5), s) for k, (x, y, s) in enumerate(pools))


def counter():
    """What Varrow leans on, 652 by 984."""
    gaps = ''.join(rect(x, 30, 5, 954, 0, INK, opacity=0.35) for x in range(52, 652, 112))
    ledge = rect(0, 0, 652, 34, 0, WOOD[0]) + rect(0, 0, 652, 25, 0, WOOD[1]) + rect(0, 0, 652, 6, 0, WOOD[2])
    return rect(0, 20, 652, 964, 0, mix(WOOD[0], NIGHT[1], 0.35)) + gaps + rect(0, 30, 652, 34, 0, INK, opacity=0.35) + ledge


def below():
    """The planks of counter and wall, as they go on in a tall window. 2208 by 1700."""
    counter = rect(0, 0, 652, 1700, 0, mix(WOOD[0], NIGHT[1], 0.35))
    counter += ''.join(rect(x, 0, 5, 1700, 0, INK, opacity=0.35) for x in range(52, 652, 112))
    back = rect(652, 0, 1556, 1700, 0, mix(WOOD[0], NIGHT[1], 0.62))
    return counter + back + ''.join(rect(664 + x, 0, 4, 1700, 0, INK, opacity=0.28) for x in range(0, 1544, 132))


def crate(x, y, width, height):
    slats = ''.join(line(f'M{x + 12} {y + height * k / 3}H{x + width - 12}', WOOD[0], 4) for k in (1, 2))
    brace = line(f'M{x + 20} {y + height - 20}L{x + width - 20} {y + 20}', mix(WOOD[1], WOOD[2], 0.6), 18, stroke_linecap='butt')
    frame = form(
        rounded_path(x, y, width, height, 8) + rounded_path(x + 18, y + 18, width - 36, height - 36, 2), WOOD[2], hollow=True
    )
    return (
        rect(x, y, width, height, 8, WOOD[1])
        + slats
        + brace
        + frame
        + rect(x + width - 9, y + 4, 9, height - 8, 4, WOOD[1], opacity=0.7)
    )


def unpacking():
    """Crates that nobody has opened, a slate for a notice, and a mouse asleep on the job. 724 by 360, standing on its foot."""
    mouse = (
        line('M40 -8C70 -4 84 20 70 46', ROSE[2], 6)
        + form('M-52 0C-52 -14 -30 -26 -18 -30C0 -56 48 -44 48 -10Q48 0 38 0Z', DUSK[2], DUSK[1], -6, -7)
        + circle(-16, -34, 15, DUSK[2])
        + circle(-16, -34, 9, ROSE[2])
        + circle(-52, -5, 5, ROSE[1])
        + line('M-38 -15Q-33 -10 -27 -15', INK, 3)
        + line('M-4 -84h16l-16 16h16M24 -106h11l-11 11h11', PAPER[2], 4.5)
    )
    slate = form(rounded_path(0, 0, 372, 236, 18), WOOD[2], WOOD[1], -7, -8) + rect(
        16, 16, 338, 202, 8, mix(NIGHT[1], TIDE[0], 0.4)
    )
    return (
        line('M70 300L50 356M324 300L344 356', WOOD[1], 16)
        + at(12, 76, slate)
        + rect(286, 296, 44, 9, 4, PAPER[2])
        + crate(418, 216, 176, 144)
        + crate(598, 252, 118, 108)
        + at(452, 112, crate(0, 0, 132, 104))
        + at(520, 112, mouse, 0.95)
        + icon('paper_lantern', 660, 214, 84, 12)
    )


def dim(tones, share=0.34):
    """Darkens what is not for sale: it stands in the shade of what is."""
    return tuple(mix(tone, NIGHT[1], share) for tone in tones)


def firefly_jar(x, y, width, height, lights):
    """Glass with its own light; x is the middle and y the foot."""
    glass, lid = dim(TIDE, 0.4), dim(WOOD, 0.2)
    left, top = x - width / 2, y - height
    body = rounded_path(left, top + 14, width, height - 14, (18, 18, 10, 10))
    return (
        path(body, glass[0])
        + clip(
            body,
            glow(f'jar{x}{y}', x, y - height * 0.4, width * 0.72, GLIM[1], 0.95)
            + ''.join(circle(x + dx, y - height * 0.4 + dy, r, GLIM[2]) for dx, dy, r in lights)
            + rect(left + 7, top + 26, 6, height - 52, 3, PAPER[2], opacity=0.3),
        )
        + form(rounded_path(left + 6, top, width - 12, 18, 6), lid[2], lid[1], -4, -5)
    )


def stock_jars():
    """Fireflies, by the jar, on a little rack."""
    lights = ((-9, 4, 5), (10, -8, 4), (4, 14, 3.5)), ((8, 6, 5), (-8, -10, 4)), ((0, -4, 5.5), (-11, 10, 3.5), (11, 9, 3))
    wood = dim(WOOD, 0.15)
    rack = form(rounded_path(18, 222, 192, 14, 5), wood[2], wood[1], 0, -6) + rect(30, 236, 12, 124, 0, wood[0])
    return (
        rack
        + rect(186, 236, 12, 124, 0, wood[0])
        + firefly_jar(72, 222, 70, 100, lights[0])
        + firefly_jar(152, 222, 62, 78, lights[1])
        + firefly_jar(82, 358, 62, 92, lights[1])
        + firefly_jar(148, 358, 54, 74, lights[2])
    )


def stock_cloth():
    """Rolls of cloth in a basket, for the tailor."""
    drawing = ''
    for x, top, angle, tones in ((58, 96, -9, ROSE), (160, 116, 9, MOSS), (92, 62, -2, TIDE), (128, 84, 4, DUSK)):
        shade, base, light = dim(tones)
        roll = rounded_path(-22, 0, 44, 200, 12)
        end = ellipse(0, 6, 22, 11, light) + ellipse(0, 6, 14, 6.5, base) + ellipse(0, 6, 6, 3, shade)
        drawing += at(x, top, form(roll, base, shade, -12, 0) + end, angle=angle)
    basket, wood = 'M22 232H206L192 350Q190 360 180 360H48Q38 360 36 350Z', dim(WOOD, 0.12)
    weave = ''.join(
        rect(x + 14 * (row % 2), 250 + 18 * row, 21, 12, 6, mix(wood[2], wood[1], 0.3))
        for row in range(6)
        for x in range(12, 214, 28)
    )
    rim = form(rounded_path(14, 224, 200, 18, 9), wood[2], wood[1], -4, -7)
    return (
        drawing
        + form(basket, wood[1], wood[0], -12, -4)
        + clip(basket, weave + rect(150, 226, 70, 140, 0, wood[0], opacity=0.35))
        + rim
    )


def stock_crates():
    """Two crates that have not been opened, and a lamp that has been forgotten on top."""
    lantern = glow('forgotten', 0, 0, 74, GLIM[1], 0.5) + icon('paper_lantern', 0, 0, 84, -8)
    shade = rect(14, 176, 200, 184, 8, NIGHT[1], opacity=0.28) + at(0, 0, rect(46, 74, 138, 104, 8, NIGHT[1], opacity=0.28))
    return crate(14, 176, 200, 184) + crate(46, 74, 138, 104) + shade + at(114, 44, lantern)


def stock_umbrellas():
    """A stand of umbrellas and rolled-up maps."""
    drawing = ''
    for x, top, angle, tones in ((66, 112, -12, EMBER), (164, 104, 12, ROSE), (128, 76, 3, TIDE)):
        shade, base, light = dim(tones)
        handle = line('M0 14V-14Q0 -34 16 -34T32 -16', dim(WOOD, 0.1)[2], 9)
        folded = form('M-6 10H6L24 190L0 250L-24 190Z', base, shade, -10, 0) + line('M0 16L6 200', light, 3, opacity=0.6)
        drawing += at(x, top, handle + folded, angle=angle)
    paper = dim(PAPER, 0.28)
    drawing += at(
        96, 130, form(rounded_path(-13, 0, 26, 200, 8), paper[1], paper[0], -8, 0) + ellipse(0, 4, 13, 7, paper[0]), angle=-5
    )
    pot, clay = 'M40 238H188L176 348Q174 360 162 360H66Q54 360 52 348Z', dim(COPPER, 0.4)
    bands = rect(30, 270, 180, 12, 0, clay[0], opacity=0.8) + rect(30, 326, 180, 12, 0, clay[0], opacity=0.8)
    return (
        drawing
        + form(pot, clay[1], clay[0], -14, 0, clay[2], 3, 0)
        + clip(pot, bands)
        + form(rounded_path(32, 228, 164, 18, 9), clay[2], clay[1], -4, -7)
    )


def stock():
    """What fills a shelf where there is nothing to buy: one drawing for the place of one card."""
    drawings = {'jars': stock_jars(), 'cloth': stock_cloth(), 'crates': stock_crates(), 'umbrellas': stock_umbrellas()}
    shadow = ellipse(114, 358, 100, 9, INK, opacity=0.3)
    return ''.join(
        f'<symbol id="{name}" viewBox="0 0 228 366">{shadow}{drawing}</symbol>\n' for name, drawing in drawings.items()
    )


def counter_foot():
    """What has been put down in front of the counter. 652 by 250, standing on its foot."""
    sack, cloth = 'M20 232C8 180 26 128 58 112Q48 96 62 90H112Q126 96 116 112C148 128 166 180 154 232Z', dim(PAPER, 0.3)
    return (
        ellipse(326, 234, 300, 14, INK, opacity=0.35)
        + form(sack, cloth[0], mix(cloth[0], WOOD[0], 0.45), -16, 0)
        + line('M60 113Q88 122 114 113', dim(ROSE, 0.2)[1], 9)
        + crate(176, 104, 178, 130)
        + rect(176, 104, 178, 130, 8, NIGHT[1], opacity=0.25)
        + firefly_jar(420, 234, 70, 106, ((-9, 4, 5), (10, -8, 4), (4, 14, 3.5)))
        + at(486, 122, crate(0, 0, 132, 112) + rect(0, 0, 132, 112, 8, NIGHT[1], opacity=0.25))
    )


def rosette():
    """Pure red, green and blue, for a material to colour."""

    def star(outer, inner):
        radii = [(outer, inner)[k % 2] for k in range(20)]
        return polygon_path(
            [(60 + r * math.sin(k * math.pi / 10), 60 - r * math.cos(k * math.pi / 10)) for k, r in enumerate(radii)], 8
        )

    return path(star(60, 50), '#0000FF') + path(star(54, 45), '#FF0000')


if __name__ == '__main__':
    for number, pack in enumerate((pocketful, sockful, bootful), 1):
        write(f'ui/icons/goods_brass{number}', '0 -20 200 200', pack())
    write_icon('icon_chit', chit())

    OFFER = '0 0 226 308'
    write('ui/icons/offer_warm', OFFER, offer_sky(mix(ROSE[0], NIGHT[1], 0.45), GLIM[1], GLIM[2]))
    write('ui/icons/offer_night', OFFER, offer_sky(mix(NIGHT[2], DUSK[0], 0.2), EMBER[2], PAPER[2]))
    write('ui/icons/offer_hamper', OFFER, hamper())
    write('ui/icons/offer_chit', OFFER, at(4, 44, chit(), 1.7) + icon('star', 44, 70, 34, -12) + icon('star', 70, 256, 26, 16))

    write('tillpanel/till', '0 0 300 154', till())
    write('shoppanel/awning', '0 0 4416 210', awning())
    write('shoppanel/wall', '0 0 1544 1700', wall())
    write('shoppanel/counter', '0 0 652 984', counter())
    write('shoppanel/below', '0 0 2208 1700', below())
    write('shoppanel/stock', '0 0 228 366', stock())
    write('shoppanel/counter_foot', '0 0 652 250', counter_foot())
    write('shoppanel/unpacking', '0 0 724 360', unpacking())
    write('shoppanel/rosette', '0 0 120 120', rosette())
