"""The room of the hourglass works."""

from palette import BRASS, DUSK, EMBER, GLIM, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.clockwork import mesh, wheel
from places.kit.elements import disc, filled, group, rect, stroked
from places.kit.furniture import shelf
from places.kit.light import SANDY, halo, haze, moonbeam
from places.kit.outlines import circle, drop, rounded
from places.kit.outside import STREET, night, window
from places.kit.paths import EVERYWHERE, flip, num, parse, rotate, scale, shift, symmetric
from places.kit.room import Room
from places.kit.shell import beam, front_shape, ladder, papered, skirting, tinged_floor, vignette, walls


CX, CY = 620, 190
FRAME = (WOOD[0], mix(WOOD[1], ROSE[0], 0.12), mix(WOOD[2], GLIM[2], 0.15))


def bulbs(cx, cy, w, h, neck=9):
    """An hourglass as one outline; w = half width, h = half height."""
    return symmetric(
        f'M{cx} {cy - h}H{cx + w * .86}'
        f'C{cx + w * 1.14} {cy - h * .62} {cx + w * .92} {cy - h * .36} {cx + w * .34} {cy - h * .17}'
        f'C{cx + neck * 1.5} {cy - h * .1} {cx + neck} {cy - h * .05} {cx + neck} {cy}'
        f'C{cx + neck} {cy + h * .05} {cx + neck * 1.5} {cy + h * .1} {cx + w * .34} {cy + h * .17}'
        f'C{cx + w * .92} {cy + h * .36} {cx + w * 1.14} {cy + h * .62} {cx + w * .86} {cy + h}H{cx}',
        cx,
    )


def holiday(room, x, y):
    """Somebody has found the only beach in Varrow; (x, y) = foot of the parasol."""
    to = (-0.5, -0.8)
    svg = stroked(f'M{x - 14} {y + 8}L{x - 3} {y - 84}', WOOD[0], 7)
    svg += stroked(f'M{x - 15} {y + 8}L{x - 4} {y - 84}', WOOD[2], 3.5)

    # deck chair, and the cuckoo who has given notice
    X = x + 12
    svg += stroked(f'M{X - 2} {y + 6}L{X + 62} {y - 50}M{X + 8} {y - 22}L{X + 52} {y + 6}', WOOD[0], 5.5)
    b = stroked(
        f'M{X + 12} {y - 20}C{X + 4} {y - 22} {X - 2} {y - 26} {X - 8} {y - 30}M{X + 14} {y - 24}'
        f'C{X + 6} {y - 30} {X} {y - 34} {X - 4} {y - 40}',
        GLIM[0],
        4,
    )
    b += room.form(
        f'M{X + 10} {y - 16}C{X + 10} {y - 32} {X + 22} {y - 36} {X + 30} {y - 42}'
        f'C{X + 26} {y - 66} {X + 66} {y - 68} {X + 64} {y - 44}C{X + 64} {y - 26} {X + 46} {y - 4} {X + 26} {y - 6}'
        f'C{X + 16} {y - 6} {X + 10} {y - 10} {X + 10} {y - 16}Z',
        GLIM,
        to,
        7,
        2.5,
    )
    b += filled(f'M{X + 33} {y - 52}L{X + 16} {y - 47}L{X + 32} {y - 40}Z', EMBER[1])
    b += filled(rounded(X + 29, y - 57, 15, 10, 4.5), NIGHT[0])
    b += filled(rounded(X + 47, y - 57, 12, 10, 4.5), NIGHT[0])
    b += stroked(f'M{X + 32} {y - 55}H{X + 62}', NIGHT[0], 2.6)
    svg += b
    svg += stroked(f'M{X + 8} {y - 20}C{X + 18} {y + 4} {X + 42} {y - 2} {X + 61} {y - 46}', TIDE[0], 7)
    svg += stroked(f'M{X + 7} {y - 21}C{X + 17} {y + 2} {X + 41} {y - 4} {X + 60} {y - 47}', TIDE[2], 3.5)

    # parasol
    q = lambda d: rotate(parse(d), 4, x, y - 80)
    ps = q(
        f'M{x - 66} {y - 74}C{x - 58} {y - 100} {x - 30} {y - 114} {x} {y - 114}'
        f'C{x + 30} {y - 114} {x + 58} {y - 100} {x + 66} {y - 74}'
        f'C{x + 56} {y - 80} {x + 46} {y - 80} {x + 40} {y - 73}C{x + 31} {y - 80} {x + 20} {y - 80} {x + 13} {y - 73}'
        f'C{x + 4} {y - 80} {x - 4} {y - 80} {x - 13} {y - 73}C{x - 20} {y - 80} {x - 31} {y - 80} {x - 40} {y - 73}'
        f'C{x - 46} {y - 80} {x - 56} {y - 80} {x - 66} {y - 74}Z'
    )
    st = ''
    for a, b_ in ((-40, -13), (13, 40)):
        st += filled(
            q(
                f'M{x} {y - 115}C{x + a * .5} {y - 110} {x + a * .95} {y - 92} {x + a} {y - 66}H{x + b_}'
                f'C{x + b_ * .95} {y - 92} {x + b_ * .5} {y - 110} {x} {y - 115}Z'
            ),
            PAPER[1],
        )
    svg += room.form(
        ps,
        EMBER,
        (0, -0.9),
        7,
        0,
        over=st + filled(EVERYWHERE + shift(ps, 0, -6), mix(EMBER[0], WOOD[0], 0.3), hollow=True, opacity=0.35),
    )
    return svg


def machine(room):
    svg = disc(CX, 416, 214, NIGHT[0], 12, opacity=0.6)
    svg += halo(room, CX, 250, 256, 0.7)

    # trestles
    for s in (-1, 1):
        f = (lambda d: flip(d, CX)) if s < 0 else (lambda d: parse(d))
        svg += room.form(f('M768 172H796L832 415H806L782 262L758 415H732Z'), FRAME, (-0.8 * s, -0.1), 9, 3)

    # axle with its handle
    svg += room.form(rounded(436, CY - 9, 364, 18, 8), BRASS, (0, 0.9), 6, 3)
    svg += room.form(circle(458, CY, 25), FRAME, (0.5, 0.7), 8, 3)
    svg += disc(458, CY, 13, BRASS[0])
    svg += disc(457.5, CY - 1, 10, BRASS[1])

    # posts
    for s in (-1, 1):
        svg += room.form(rounded(CX + s * 119 - 10, 44, 20, 300, 6), FRAME, (-s * 0.8, 0), 7, 3)
    gl = bulbs(CX, CY, 98, 140)
    svg += filled(
        gl,
        room.radial(
            CX,
            336,
            260,
            (0, mix(EMBER[2], GLIM[1], 0.2)),
            (0.34, mix(ROSE[2], DUSK[2], 0.4)),
            (0.7, mix(DUSK[2], DUSK[1], 0.35)),
            (1, mix(DUSK[1], DUSK[2], 0.2)),
        ),
    )
    inside = filled(f'M500 112C560 100 590 124 {CX} 138C650 124 680 100 740 112V{CY}H500Z', GLIM[1])
    inside += filled(
        f'M500 112C560 100 590 124 {CX} 138C650 124 680 100 740 112V121C680 110 650 138 {CX} 151C590 138 560 110 500 121Z',
        GLIM[2],
    )
    inside += filled(f'M500 306C536 298 560 308 {CX - 8} 306C650 304 690 288 740 292V350H500Z', GLIM[1])
    inside += filled(
        f'M500 306C536 298 560 308 {CX - 8} 306C650 304 690 288 740 292V299C690 296 650 312 {CX - 8} 313'
        'C560 314 536 304 500 312Z',
        GLIM[2],
    )
    inside += group(rect(CX - 4, CY - 6, 8, 34, GLIM[2], 3), id='stream', motion='bob', pivot=(CX, CY))
    inside += holiday(room, CX, 316)

    # what lands on the parasol runs off
    inside += filled(
        f'M{CX - 30} 212C{CX - 18} 200 {CX + 16} 198 {CX + 32} 212C{CX + 14} 210 {CX - 12} 210 {CX - 30} 212Z', GLIM[2]
    )
    svg += room.clip(gl, inside)
    svg += filled(
        f'M{CX - 82} 66C{CX - 90} 96 {CX - 74} 128 {CX - 44} 148C{CX - 62} 126 {CX - 74} 104 {CX - 70} 66Z',
        PAPER[2],
        opacity=0.55,
    )
    svg += filled(
        f'M{CX - 84} 300C{CX - 90} 270 {CX - 74} 246 {CX - 52} 232C{CX - 66} 252 {CX - 76} 272 {CX - 72} 302Z',
        PAPER[2],
        opacity=0.5,
    )
    svg += room.clip(gl, filled(EVERYWHERE + scale(gl, 0.955, CX, CY, 0.97), PAPER[2], hollow=True, opacity=0.25))

    # plates, collar
    svg += room.form(rounded(486, 30, 268, 30, 12), BRASS, (0, 0.9), 9, 4)
    svg += room.form(rounded(486, 324, 268, 30, 12), BRASS, (0, -0.9), 9, 4)
    svg += room.form(rounded(CX - 32, CY - 14, 64, 28, 11), BRASS, (0, 0.9), 9, 3.5)

    # the gear that turns it over, and the small one that talks it into it
    gx, gy = 782, CY
    x2, y2, a2 = mesh(gx, gy, 12, 0, 7, 62, 4.4)
    svg += group(
        room.form(wheel(x2, y2, 7, 4.4, a2, 0, 0.5), BRASS, (-0.8, -0.3), 6, 2.5) + disc(x2, y2, 8, BRASS[0]),
        id='gear2',
        motion='spin',
        pivot=(x2, y2),
        data_ratio='-1.71',
    )
    svg += group(
        room.form(wheel(gx, gy, 12, 4.4, 0, 0, 0.54), EMBER, (-0.8, 0.2), 8, 3.5)
        + disc(gx, gy, 30, EMBER[0])
        + disc(gx, gy, 27, mix(EMBER[0], EMBER[1], 0.6))
        + disc(gx, gy, 15, EMBER[0])
        + disc(gx - 1, gy - 1, 11, BRASS[2]),
        id='gear1',
        motion='spin',
        pivot=(gx, gy),
        data_ratio='1',
    )
    svg += group(
        room.form(rounded(451, CY - 9, 14, 70, 7), BRASS, (0.8, 0), 5, 2.5)
        + room.form(rounded(426, CY + 44, 48, 23, 10), EMBER, (0.6, -0.5), 7, 3),
        id='crank',
        motion='spin',
        pivot=(458, CY),
    )
    svg += disc(458, CY, 6, BRASS[0])

    # tonight's pail
    svg += room.form(f'M{CX - 14} 352H{CX + 14}L{CX + 7} 366H{CX - 7}Z', BRASS, (0, -0.9), 4, 0)
    svg += halo(room, CX, 384, 70, 0.6) + group(filled(drop(CX, 371, 15), GLIM[2]), id='drop', motion='bob', pivot=(CX, 362))
    svg += room.form(f'M{CX - 34} 383H{CX + 34}L{CX + 26} 415H{CX - 26}Z', TIDE, (0, -0.9), 7, 0)
    svg += disc(CX, 383, 35, TIDE[2], 6)
    svg += disc(CX, 383.5, 30, GLIM[1], 4.2)
    svg += stroked(f'M{CX - 33} 386C{CX - 26} 412 {CX + 26} 412 {CX + 33} 386', PAPER[0], 4.5)
    svg += stroked(f'M{CX - 33} 385C{CX - 26} 410.5 {CX + 26} 410.5 {CX + 33} 385', PAPER[2], 2.6)
    svg += disc(CX - 33, 386, 4, EMBER[1])
    svg += disc(CX + 33, 386, 4, EMBER[1])
    room.add('machine', svg)


def timer(room, x, y, w, h, sand, frame=WOOD, kind=0, gain=1, up=0.5):
    """Small hourglass on a shelf; (x, y) = middle of its foot.  kind: 0 plain, 1 three bulbs, 2 mended, 3 lying down."""
    t, g = room.tones(sand, x, y - h / 2, gain), room.tones(DUSK, x, y - h / 2, gain)
    if kind == 3:
        svg = timer(room, x, y, w, h, sand, frame, 0, gain, up)
        return group(svg, transform=f'rotate(90 {num(x)} {num(y)}) translate({num(-w / 2)} {num(h / 2)})')
    p = 5 + h * 0.03
    hh, cy = h / 2 - p, y - h / 2
    if kind == 1:
        k = (h - 2 * p) / 3
        gl = symmetric(
            f'M{x} {y - h + p}H{x + w * .3}'
            f'C{x + w * .46} {y - h + p + k * .5} {x + w * .3} {y - h + p + k * .8} {x + 4} {y - h + p + k}'
            f'C{x + w * .56} {y - h + p + k * 1.3} {x + w * .56} {y - h + p + k * 1.7} {x + 4} {y - h + p + k * 2}'
            f'C{x + w * .3} {y - h + p + k * 2.2} {x + w * .46} {y - h + p + k * 2.5} {x + w * .3} {y - p}H{x}',
            x,
        )
        lv = (y - h + p + k * 0.45, y - h + p + k * 1.6, y - p - k * 0.3)
        bt = (y - h + p + k, y - h + p + k * 2, y)
    else:
        gl = bulbs(x, cy, w * 0.4, hh, 3)
        lv = (cy - hh * up, cy + hh * (0.3 + up * 0.5))
        bt = (cy, y)
    svg = filled(gl, mix(g[1], g[2], 0.5), opacity=0.8)
    svg += room.clip(gl, ''.join(rect(x - w, a, w * 2, b - a, t[1]) + rect(x - w, a, w * 2, 3.5, t[2]) for a, b in zip(lv, bt)))
    if kind == 2:  # it has been mended
        for a in (-38, 38):
            svg += room.lit(rotate(rounded(x - 13, cy - 4, 26, 8, 3), a, x, cy), PAPER, shade=2, light=1, gain=gain)
    for s in (-1, 1):
        svg += room.lit(rounded(x + s * w * 0.43 - 2.5, y - h + 3, 5, h - 6, 2), frame, shade=2, light=1, gain=gain)
    for yy in (y - h, y - p):
        svg += room.lit(rounded(x - w / 2, yy, w, p, p * 0.4), frame, shade=3, light=2, gain=gain)
    return svg


def build():
    room = Room('hourglass_works', lamp=(CX, 250))
    wall = (mix(NIGHT[1], DUSK[0], 0.25), mix(NIGHT[2], DUSK[0], 0.75), DUSK[1])
    walls(room, wall, SANDY)
    papered(room, wall, lambda x, y: bulbs(x, y, 9, 16, 2), DUSK[2])
    room.add('back', room.wall_glow)
    tinged_floor(room)

    # a window that runs out of moon
    x, y = 1004, 172
    shape = bulbs(x, y, 92, 122, 16)
    box = (x - 104, y - 122, 208, 244)
    sc = night(
        room,
        box,
        STREET,
        moon_at=(0.6, 0.2, 0.12),
        star_spots=((0.3, 0.1, 2), (0.26, 0.28, 4.5), (0.46, 0.3, 1.6), (0.8, 0.32, 1.6)),
        side=-1,
    )
    room.add('back', window(room, shape, box, sc, WOOD, bars=(0, 0), frame_width=10, sill=False))
    room.add(
        'back',
        room.lit(rounded(x - 112, y - 138, 224, 22, 8), WOOD, shade=7, light=3, gain=1.2),
        room.lit(rounded(x - 112, y + 117, 224, 22, 8), WOOD, shade=7, light=3, gain=1.2),
    )
    room.add('back', skirting(room, WOOD), vignette(room), moonbeam(room, (930, 70, 150, 220), -70, 0.12), beam(room))
    room.recede()
    decor = ladder(room)
    decor += shelf(room, 112, 372, 144) + shelf(room, 112, 372, 272)
    decor += (
        timer(room, 146, 145, 44, 78, ROSE, BRASS, 0, up=0.3)
        + timer(room, 208, 145, 46, 96, TIDE, WOOD, 1)
        + timer(room, 272, 145, 46, 72, GLIM, WOOD, 2)
        + timer(room, 334, 145, 52, 86, EMBER, WOOD, 0, up=0.6)
    )
    decor += (
        timer(room, 166, 273, 56, 84, GLIM, WOOD, 0, up=0.55)
        + timer(room, 256, 273, 44, 74, MOSS, BRASS, 3, up=0.4)
        + timer(room, 336, 273, 42, 62, ROSE, BRASS, 0, up=0.2)
    )
    room.add('decor', decor)
    machine(room)
    room.add('light', haze(room, CX, 250, 320))

    # where the sand goes in the end
    front = front_shape(room, 'M-20 480V440C20 424 60 430 96 436C130 440 160 452 196 480Z')
    front += front_shape(room, 'M22 450V378H34V386H44V378H56V386H66V378H78V450Z')
    front += front_shape(room, 'M74 450V402H84V409H93V402H102V409H111V402H121L124 452Z')
    front += front_shape(room, rounded(47, 330, 5, 54, 2))
    front += front_shape(room, 'M50 332L84 343L50 356Z')
    front += front_shape(room, 'M1146 400H1232L1220 480H1158Z')
    front += front_shape(room, 'M1146 404C1146 352 1232 352 1232 404L1224 404C1224 362 1154 362 1154 404Z')
    front += front_shape(room, rotate(rounded(1122, 352, 10, 90, 4), -14, 1128, 440))
    front += front_shape(
        room, rotate('M1110 428C1110 414 1144 414 1144 428L1140 470C1136 482 1118 482 1114 470Z', -14, 1128, 440)
    )
    room.add('front', front)
    room.write()


if __name__ == '__main__':
    build()
