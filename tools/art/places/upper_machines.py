"""Machines of the three upper buildings as icons."""

from palette import BRASS, COPPER, DUSK, EMBER, GLIM, GOLD, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, pipe, rect, stroked
from places.kit.faces import INK, arc, brows, cheeks, eyes, shut_eyes
from places.kit.fittings import CHINA, ENAMEL, PINE, STRAW, VIOLET, glim_drop, hub
from places.kit.icon import Icon
from places.kit.light import glow
from places.kit.outlines import circle, crescent, drop, five_star, gear, leaf, polygon, puff, ring, rounded, spiral, star, taper
from places.kit.paths import rotate, symmetric


GREEN = (MOSS[0], MOSS[1], MOSS[2])


# The Glasshouse
def dew_catcher(p):
    """A harp, whose strings are heavy with dew."""
    svg = filled('M58 44H206L84 218H58Z', TIDE[0]) + glow(p, 108, 110, 90, 0.5)
    svg += stroked('M88 50V204M122 56V158M156 60V108', PAPER[2], 5)
    svg += ''.join(glim_drop(x, y, h) for x, y, h in ((88, 152, 62), (122, 112, 56), (156, 84, 44)))
    svg += p.part(taper('M86 208L216 58', 46, 30), ROSE, 12)
    svg += p.part(taper('M44 40C96 -6 140 66 218 46', 34, 30, 34, steps=18), ROSE, 9) + p.part(circle(220, 50, 24), BRASS, 7)
    svg += p.part(rounded(26, 26, 36, 206, 12), BRASS, 10)
    return svg + p.part(rounded(10, 216, 132, 28, 12), PINE, 8)


def firefly_hive(p):
    """A straw house with the lights on."""
    svg = glow(p, 128, 150, 126, 0.6)
    for y, w in ((190, 172), (148, 156), (108, 132)):
        svg += p.part(rounded(128 - w / 2, y, w, 50, 22), STRAW, 11)
    svg += p.part('M128 10C148 44 196 82 222 112C196 128 60 128 34 112C60 82 108 44 128 10Z', COPPER, 14)
    svg += p.part(rounded(24, 234, 208, 16, 8), PINE, 5, 2)
    svg += disc(128, 88, 23, WOOD[0]) + disc(128, 88, 16, GLIM[2])
    svg += filled(rounded(92, 150, 72, 86, [36, 36, 4, 4]), WOOD[0]) + filled(rounded(101, 159, 54, 77, [27, 27, 2, 2]), GLIM[2])
    svg += filled(drop(128, 202, 42), PAPER[2]) + glow(p, 214, 56, 42, 0.9)
    svg += (
        disc(204, 34, 17, PAPER[2], 10, 0.85) + disc(232, 40, 17, PAPER[2], 10, 0.85) + p.part(circle(210, 62, 23, 18), GLIM, 5)
    )
    return svg + disc(190, 54, 13, INK)


def lily_pump(p):
    """A pump that has grown: its spout is in flower."""
    svg = glow(p, 186, 150, 70, 0.6) + pipe('M90 108L24 70', 16, WOOD) + p.part(circle(28, 70, 20), EMBER, 7)
    svg += p.part(taper('M92 214V104C92 10 188 14 190 78', 46, 40, 30, 24, steps=20), GREEN, 11)
    svg += p.part(leaf(98, 178, 84, -22, 0.32), GREEN, 8)
    for turn in (36, -36, 0):
        svg += p.part(rotate('M190 62C226 92 218 130 190 152C162 130 154 92 190 62Z', turn, 190, 66), ROSE, 8)
    svg += glim_drop(190, 186, 54)
    return svg + p.part('M22 212H234L216 240C212 246 206 248 198 248H58C50 248 44 246 40 240Z', VIOLET, 10)


def vine_lift(p):
    """Cups go up and down on a beanstalk without end."""
    svg = stroked('M70 74C70 10 186 10 186 74V182C186 246 70 246 70 182Z', GREEN[0], 28)
    svg += stroked('M68 72C68 8 184 8 184 72V180C184 244 68 244 68 180Z', GREEN[1], 18)
    svg += p.part(gear(128, 128, 40, 8, 10, 0, 0.3), BRASS, 7) + disc(128, 128, 13, BRASS[0])
    for x, y, tones, side in ((68, 92, EMBER, -1), (188, 166, ENAMEL, 1)):
        svg += p.part(leaf(x, y + 36, 66, 90 - side * 74, 0.34), GREEN, 6)
        svg += p.part(ring(x + side * 34, y + 4, 20, 9), tones, 3, 1, hollow=True)
        svg += p.part(
            f'M{x - 40} {y - 22}H{x + 40}C{x + 40} {y + 22} {x + 22} {y + 36} {x} {y + 36}C{x - 22} {y + 36} {x - 40} {y + 22} {x - 40} {y - 22}Z',
            tones,
            11,
        )
        svg += disc(x, y - 22, 40, tones[2], 10) + disc(x, y - 22, 32, GLIM[1], 6)
    return svg


def cloud_trap(p):
    """The last cloud goes through a mangle, and rather enjoys it."""
    svg = p.part(taper('M44 132L28 246', 24, 24), ENAMEL, 7) + p.part(taper('M212 132L228 246', 24, 24), ENAMEL, 7)
    svg += glow(p, 128, 214, 70, 0.7) + filled(
        'M82 176H174V214C170 234 152 226 148 242C142 254 126 250 124 236C120 226 108 236 100 226C88 232 82 222 82 212Z', GLIM[1]
    )
    svg += filled('M94 176H112V208H94Z', GLIM[2])
    svg += p.part(puff(128, 80, 82, 44, 8, 18), (mix(DUSK[2], PAPER[1], 0.5), PAPER[1], PAPER[2]), 13)
    svg += shut_eyes(128, 78, 30, 13, -15, w=7) + cheeks(128, 94, 50, 11) + arc(128, 92, 15, 16, w=6)
    return svg + p.part(rounded(26, 122, 204, 32, 16), ROSE, 9) + p.part(rounded(26, 156, 204, 32, 16), ROSE, 9)


def seed_vault(p):
    """A bank's safe with half a walnut for a door. Inside, one seed."""
    svg = p.part(rounded(40, 224, 36, 24, 8), BRASS, 5) + p.part(rounded(136, 224, 36, 24, 8), BRASS, 5)
    svg += p.part(rounded(10, 20, 188, 212, [70, 70, 26, 26]), ENAMEL, 14)
    svg += (
        disc(100, 126, 78, BRASS[0])
        + p.part(circle(98, 124, 76), BRASS, 8)
        + disc(98, 124, 58, p.radial(98, 128, 58, (0, PAPER[2]), (0.5, GLIM[2]), (1, EMBER[1])))
    )
    svg += filled(drop(98, 122, 84), PAPER[2]) + shut_eyes(98, 130, 13, 7, 7, w=4.5)
    shell = 'M210 46C244 66 254 100 254 128C254 158 244 192 210 212C180 190 172 158 172 128C172 100 180 68 210 46Z'
    return svg + p.part(
        shell,
        PINE,
        12,
        over=stroked(
            'M212 56C204 100 204 160 212 204M232 78C226 110 226 148 232 180M190 82C186 112 186 146 190 176', WOOD[0], 5
        ),
    )


# The Observatory
def star_sieve(p):
    """A star that does not fit through the sieve."""
    svg = ''.join(p.part(taper(f'M{128 + s * 92} 150L{128 + s * 104} 246', 20, 20), ENAMEL, 6) for s in (-1, 1))
    svg += glow(p, 128, 96, 112, 0.7) + p.part(five_star(128, 104, 100), (GLIM[1], GLIM[2], PAPER[2]), 13)
    svg += eyes(p, 128, 92, 25, 14, (0.3, -0.5)) + cheeks(128, 112, 44, 10) + arc(128, 124, 12, -9, w=6)
    svg += ''.join(
        filled(five_star(x, y, r, turn), GLIM[2])
        for x, y, r, turn in ((80, 216, 20, 10), (130, 232, 22, -12), (180, 214, 19, 24))
    )
    return svg + p.part(rounded(14, 142, 228, 44, 20), EMBER, 11) + ''.join(disc(x, 163, 6, GLIM[2]) for x in range(42, 230, 43))


def comet_net(p):
    """A comet, cross, in a butterfly net."""
    svg = filled('M84 40C150 -10 250 24 250 182C226 120 170 104 96 148Z', ROSE[1]) + filled(
        'M90 62C160 24 226 66 246 160C212 106 160 96 98 136Z', GLIM[1]
    )
    svg += filled('M92 84C150 56 200 80 232 132C196 102 150 96 98 124Z', PAPER[2])
    svg += p.part(taper('M126 152L186 244', 20, 22), PINE, 7) + glow(p, 86, 98, 90, 0.6)
    svg += (
        p.part(circle(86, 98, 60), GLIM, 11)
        + eyes(p, 88, 96, 23, 13, (0.4, 0.1), GLIM[1], 0.42, 18)
        + arc(88, 130, 14, -11, w=6)
    )
    return svg + p.part(ring(86, 98, 80, 16), ENAMEL, 5, 3, hollow=True)


def moon_press(p):
    """Biscuits are cut out of a full moon."""
    svg = p.part(rounded(12, 212, 232, 32, 12), PINE, 9) + glow(p, 110, 120, 116, 0.55)
    svg += p.part(circle(108, 124, 96), (GLIM[1], GLIM[2], PAPER[2]), 13)
    svg += filled(crescent(60, 160, 30, 200), GLIM[0]) + filled(crescent(70, 72, 26, 150), GLIM[0])
    svg += eyes(p, 112, 112, 26, 14, (0.7, -0.7), GLIM[2], 0.35) + arc(114, 156, 17, -10, w=6)
    svg += pipe('M196 74L228 34', 20, WOOD) + p.part(circle(230, 32, 22), EMBER, 7)
    return svg + p.part(crescent(184, 88, 50, -40), BRASS, 9)


def orrery(p):
    """The sun and what goes round it, on a stand."""
    svg = p.part('M104 208H152L176 246H80Z', PINE, 9) + p.part(ring(128, 116, 104, 17), BRASS, 6, 3, hollow=True)
    svg += stroked(circle(128, 116, 62), BRASS[0], 7) + glow(p, 128, 116, 84, 0.8)
    svg += p.part(gear(128, 116, 46, 12, 10), GLIM, 6) + disc(128, 116, 27, PAPER[2])
    svg += p.part(circle(38, 150, 32), ENAMEL, 9) + p.part(circle(172, 166, 21), VIOLET, 6)
    svg += p.part(circle(204, 54, 33), ROSE, 9)
    return svg + stroked('M160 74C166 90 250 50 246 34', PAPER[2], 9)


def dream_bellows(p):
    """A dormouse sleeps on the bellows, and dreams go up."""
    svg = p.part(rounded(10, 74, 30, 172, 12), VIOLET, 8) + p.part(rounded(200, 156, 30, 90, 12), VIOLET, 8)
    svg += filled('M34 170H206V226H34Z', ROSE[0]) + ''.join(
        p.part(rounded(28, y, 184, 23, 11), ROSE, 6) for y in (166, 189, 212)
    )
    svg += p.part(
        'M96 168C96 112 130 96 162 104C196 112 208 138 208 168Z',
        ENAMEL,
        11,
        over=''.join(disc(x, y, 7, GLIM[1]) for x, y in ((140, 132), (172, 148), (136, 160), (184, 122))),
    )
    svg += (
        p.part(rounded(40, 142, 84, 28, 13), CHINA, 6)
        + p.part(circle(54, 92, 19), EMBER, 6)
        + p.part(circle(104, 86, 19), EMBER, 6)
    )
    svg += (
        p.part(circle(80, 122, 40), (EMBER[1], EMBER[2], PAPER[2]), 9)
        + shut_eyes(82, 120, 17, 9, 8, w=5.5)
        + disc(82, 134, 6, ROSE[0])
        + cheeks(82, 136, 26, 7)
    )
    svg += (
        disc(188, 54, 46, DUSK[2], opacity=0.55)
        + stroked(circle(188, 54, 46), PAPER[2], 6, 0.9)
        + filled(five_star(188, 56, 28), GLIM[2])
    )
    return svg + disc(140, 92, 11, PAPER[2], opacity=0.85)


def dark_lens(p):
    """A lens that gathers the dark, until that comes out bright."""
    svg = p.part('M92 190H136L166 246H62Z', ENAMEL, 10) + p.part(ring(112, 104, 102, 24), BRASS, 8, 4, hollow=True)
    svg += disc(112, 104, 80, p.radial(112, 104, 80, (0, '#000000'), (0.7, NIGHT[0]), (1, DUSK[0])))
    svg += stroked('M56 88C62 62 82 46 104 44', DUSK[2], 11)
    svg += glow(p, 192, 182, 60, 0.95) + filled(star(192, 182, 58, 0.3), PAPER[2])
    return svg


def milky_still(p):
    """The galaxy turns in a churn, and comes out as milk."""
    svg = p.part(rounded(78, 10, 92, 36, 12), BRASS, 9) + p.part(rounded(12, 216, 186, 30, 12), EMBER, 9)
    flask = 'M92 38H156V54C200 66 224 96 224 138C224 186 184 222 124 222C64 222 24 186 24 138C24 96 48 66 92 54Z'
    arms = ''.join(
        stroked(spiral(124, 140, 8, 74, 0.9, turn), tone, 17) for turn, tone in ((0, PAPER[2]), (120, ROSE[2]), (240, DUSK[2]))
    )
    svg += p.part(flask, (NIGHT[1], DUSK[0], DUSK[2]), 8, 7, over=arms + disc(124, 140, 20, PAPER[2]))
    return svg + pipe('M206 174H238V192', 17, BRASS) + filled(drop(238, 222, 44), PAPER[2])


# The Great Lamp
def wick_foundry(p):
    """A wick like a ship's cable, on needles like oars, for one flame."""
    svg = ''
    for start, end, tones in (((46, 34), (196, 214), VIOLET), ((210, 34), (60, 214), VIOLET)):
        svg += p.part(taper(f'M{start[0]} {start[1]}L{end[0]} {end[1]}', 18, 18), tones, 5)
        svg += p.part(circle(*start, 24), EMBER if start[0] < 100 else ENAMEL, 8)

    def rope(d, count, w):
        return p.part(
            d, CHINA, 9, over=stroked(''.join(f'M{x} {y + 34}L{x + 22} {y - 34}' for x, y in count), TIDE[2], w, cap='butt')
        )

    svg += rope(rounded(18, 200, 220, 46, 23), [(x, 222) for x in range(24, 240, 44)], 16)
    svg += rope(rounded(40, 162, 176, 44, 22), [(x, 184) for x in range(40, 220, 44)], 16)
    svg += p.part(
        rounded(102, 92, 52, 78, [18, 18, 4, 4]), CHINA, 9, over=stroked('M92 136L164 104M92 172L164 140', TIDE[2], 15)
    )
    return svg + glow(p, 128, 62, 72, 0.9) + filled(drop(128, 56, 106), GLIM[1]) + filled(drop(126, 70, 70), PAPER[2])


def thunder_jar(p):
    """A storm in a pickling jar."""
    svg = p.part(ring(34, 132, 28, 14), WOOD, 4, 2, hollow=True) + p.part(ring(222, 132, 28, 14), WOOD, 4, 2, hollow=True)
    svg += p.part(symmetric('M128 66H196C226 92 232 128 226 166C220 204 206 232 190 246H128', 128), CHINA, 14)
    svg += p.part(symmetric('M128 66H196C216 84 226 104 228 124C190 106 160 134 128 118', 128), ENAMEL, 0)
    svg += p.part(rounded(46, 44, 164, 32, 14), ENAMEL, 8) + p.part(rounded(96, 12, 64, 36, 16), BRASS, 8)
    svg += disc(128, 162, 68, BRASS[0]) + disc(128, 160, 58, p.radial(128, 166, 58, (0, GLIM[2]), (1, EMBER[1])))
    svg += (
        p.part(puff(128, 146, 40, 24, 7), VIOLET, 8)
        + brows(128, 138, 16, 9, 5, w=6)
        + disc(114, 150, 6, PAPER[2])
        + disc(142, 150, 6, PAPER[2])
    )
    return svg + filled(
        polygon([(134, 166), (104, 196), (124, 196), (114, 222), (152, 188), (132, 188), (146, 166)], 2), PAPER[2]
    )


def aurora_loom(p):
    """The northern lights, knitted."""
    svg = p.part(rounded(18, 18, 24, 228, 10), PINE, 7) + p.part(rounded(214, 18, 24, 228, 10), PINE, 7)
    scarf = 'M60 62H196V130C196 168 150 160 150 190C150 212 196 204 206 236L118 246C88 230 60 214 60 176Z'
    bands = ''.join(
        stroked(f'M40 {y}Q86 {y + 26} 128 {y}T222 {y}', tone, 27, cap='butt')
        for y, tone in zip(range(66, 250, 25), (ROSE[1], EMBER[2], GLIM[2], MOSS[2], TIDE[2], DUSK[2], ROSE[2], GLIM[2]))
    )
    svg += glow(p, 128, 140, 100, 0.4) + p.part(scarf, ROSE, 0, 0, over=bands)
    svg += stroked('M124 246L120 254M146 244L144 254M168 242L168 252M190 239L194 250', PAPER[2], 8)
    svg += ''.join(
        p.part(rounded(x, 10, 18, 52, 8), tones, 5) for x, tones in ((66, ENAMEL), (98, EMBER), (130, GOLD), (162, VIOLET))
    )
    return svg + p.part(rounded(6, 44, 244, 34, 14), EMBER, 9)


def echo_organ(p):
    """Each pipe sings after the one before it."""
    svg = ''
    for x, y, w, tones in (
        (14, 92, 50, COPPER),
        (192, 92, 50, COPPER),
        (50, 52, 52, VIOLET),
        (154, 52, 52, VIOLET),
        (96, 10, 64, GOLD),
    ):
        svg += p.part(rounded(x, y, w, 190 - y, [12, 12, 0, 0]), tones, 10)
        svg += shut_eyes(x + w / 2, y + 32, w * 0.22, w * 0.12, -7, w=5) + disc(x + w / 2, y + 56, w * 0.2, INK, w * 0.27)
    svg += p.part(rounded(6, 164, 244, 82, 14), ENAMEL, 11) + rect(26, 180, 204, 38, PAPER[2], 6)
    return svg + ''.join(rect(x, 180, 15, 23, INK, 3) for x in range(44, 220, 30))


def dawn_engine(p):
    """A steam cockerel, drawing breath."""
    svg = ''.join(
        p.part(taper(d, 18, 34, 26), tones, 8)
        for d, tones in (
            ('M80 168C50 130 34 104 18 118', ENAMEL),
            ('M88 154C62 100 46 64 22 66', VIOLET),
            ('M100 146C84 84 76 40 52 26', ENAMEL),
        )
    )
    svg += pipe('M112 214V244H92M152 214V244H132', 12, BRASS)
    svg += p.part('M164 12C172 -2 188 4 188 16C200 4 216 12 212 28C224 24 230 38 220 48H160Z', ROSE, 6)
    svg += p.part(
        'M66 150C80 126 128 140 144 108C150 96 146 70 156 54C172 26 224 32 226 68C228 96 214 112 216 150C216 196 180 222 134 222C92 222 60 186 66 150Z',
        EMBER,
        15,
    )
    svg += p.part('M146 92C150 96 146 70 156 54C172 26 224 32 226 68C228 84 222 98 218 112L200 98L184 116L168 98Z', CHINA, 8)
    svg += p.part('M222 58L252 74L222 86Z', GLIM, 4) + disc(196, 64, 13, INK) + disc(199, 60, 5, PAPER[2])
    return (
        svg
        + disc(140, 168, 38, BRASS[0])
        + disc(139, 166, 28, GLIM[2])
        + stroked('M128 146V188M140 142V192M152 146V188', GLIM[0], 6)
    )


def horizon_crank(p):
    """The horizon, on two rollers. It is just being lowered."""
    picture = rounded(26, 38, 168, 180, 4)
    sky = p.linear(0, 38, 0, 150, (0, DUSK[1]), (0.6, ROSE[1]), (1, EMBER[2]))
    view = (
        rect(20, 30, 190, 200, sky)
        + glow(p, 110, 144, 80, 0.8)
        + filled(gear(110, 144, 58, 12, 12), GLIM[1])
        + disc(110, 144, 40, PAPER[2])
    )
    view += filled('M20 134L200 158V230H20Z', TIDE[1]) + stroked('M44 172L104 180M110 204L176 212', TIDE[2], 8)
    svg = p.part(rounded(16, 20, 20, 226, 8), PINE, 6) + p.clip(picture, view) + p.part(rounded(184, 20, 20, 226, 8), PINE, 6)
    svg += p.part(rounded(6, 16, 208, 36, 16), VIOLET, 9) + p.part(rounded(6, 206, 208, 36, 16), VIOLET, 9)
    return (
        svg
        + stroked('M212 44V104', BRASS[0], 15)
        + p.part(gear(212, 44, 40, 9, 10), BRASS, 7)
        + hub(212, 44, 13, EMBER)
        + p.part(rounded(196, 92, 54, 28, 13), EMBER, 7)
    )


def sun_egg(p):
    """An egg in a knitted cosy, with daylight in its crack."""
    svg = glow(p, 128, 110, 126, 0.8) + p.part(
        'M128 8C190 8 222 86 222 146C222 210 182 246 128 246C74 246 34 210 34 146C34 86 66 8 128 8Z',
        (PAPER[0], PAPER[1], PAPER[2]),
        14,
    )
    crack = polygon(
        [
            (150, 16),
            (126, 52),
            (152, 70),
            (120, 104),
            (144, 126),
            (132, 150),
            (166, 118),
            (146, 100),
            (180, 66),
            (154, 50),
            (168, 26),
        ],
        1,
    )
    svg += glow(p, 148, 84, 74, 1) + filled(crack, GLIM[1]) + stroked(crack, GLIM[0], 3) + filled(crack, PAPER[2])
    cosy = 'M26 138H230C236 206 194 250 128 250C62 250 20 206 26 138Z'
    knit = ''.join(
        stroked(''.join(f'M{x} {y}l11 12l11 -12' for x in range(10, 250, 26)), tone, 8)
        for y, tone in ((178, PAPER[2]), (200, GLIM[1]), (222, PAPER[2]))
    )
    return svg + p.part(cosy, ROSE, 13, over=knit) + p.part(rounded(16, 126, 224, 34, 16), ENAMEL, 9)


MACHINES = (
    *(dew_catcher, firefly_hive, lily_pump, vine_lift, cloud_trap, seed_vault),
    *(star_sieve, comet_net, moon_press, orrery, dream_bellows, dark_lens, milky_still),
    *(wick_foundry, thunder_jar, aurora_loom, echo_organ, dawn_engine, horizon_crank, sun_egg),
)


if __name__ == '__main__':
    for draw in MACHINES:
        icon = Icon(draw.__name__.replace('_', '-'))
        icon.write(draw(icon))
