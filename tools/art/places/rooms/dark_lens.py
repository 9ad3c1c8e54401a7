"""The room of the dark lens: it gathers the dark to a point so dark that it is bright, and toasts a crumpet with it."""

from palette import BRASS, COPPER, DUSK, EMBER, GLIM, NIGHT, PAPER, ROSE, TIDE, WOOD, mix
from places.kit.elements import disc, filled, group, moving, pipe, stroked
from places.kit.fittings import CHINA, ENAMEL, PINE, STEEL, cog, drip, hub, pool, studs
from places.kit.furniture import shelf
from places.kit.kitchen import jar, steam
from places.kit.light import glow
from places.kit.observatory import book_pile, observatory, star_chart
from places.kit.outlines import circle, rounded, star, taper
from places.kit.paths import placer, rotate
from places.kit.uptown import finish, open_window, starry


HUE = (GLIM[2], mix(GLIM[1], EMBER[1], 0.3), mix(EMBER[1], DUSK[2], 0.55), DUSK[1], DUSK[1])
LENS, TILT = (548, 172), 20
FOCUS = (756, 254)
CRUST = (mix(GLIM[0], WOOD[1], 0.3), mix(GLIM[2], PAPER[0], 0.3), PAPER[2])


def lens(room):
    place = placer(*LENS, 1, 1, TILT)
    svg = room.solid(place(circle(-16, 0, 84, 134)), COPPER, 10) + room.solid(place(circle(0, 0, 84, 134)), BRASS, 9)
    glass = place(circle(2, 0, 67, 116))
    svg += studs(place(circle(1, 0, 75.5, 125)), 21, 3, BRASS[0]) + filled(
        glass, room.radial(570, 190, 130, (0, '#07081A'), (0.6, NIGHT[0]), (1, DUSK[0]))
    )
    svg += ''.join(stroked(place(circle(8, 0, 67 * k, 116 * k)), DUSK[0], 2, 0.6) for k in (0.45, 0.72))
    return (
        svg
        + filled(taper(place('M-46 10C-48 -40 -32 -80 -8 -96'), 4, 13, 4), DUSK[2], 0.8)
        + disc(*place('M-44 34')[0][1][0], 4.5, DUSK[2])
    )


def ray(room):
    x, y = FOCUS
    svg = filled(
        f'M600 58L{x} {y}L520 296Z',
        room.linear(560, 176, x, y, (0, NIGHT[0], 0.96), (0.8, NIGHT[0]), (0.92, ROSE[0]), (1, GLIM[1])),
    )
    return svg + ''.join(
        filled(star(px, py, r), DUSK[2]) for px, py, r in ((664, 168, 8), (646, 236, 5), (696, 222, 7), (682, 196, 3.5))
    )


def crumpet(room):
    x, y = 814, 244
    svg = pipe('M848 404L830 336M796 290Q808 342 830 334Q854 326 846 280M830 334L820 290', 9, STEEL)
    svg += pipe('M848 402L839 368', 17, PINE)
    svg += room.solid(circle(x + 14, y, 46, 56), (WOOD[0], CRUST[0], CRUST[1]), 8) + room.solid(circle(x, y, 46, 56), CRUST, 6)
    svg += ''.join(
        disc(x + dx, y + dy, r, CRUST[0], r * 1.2)
        for dx, dy, r in (
            (-16, -38, 4),
            (6, -42, 3),
            (24, -30, 4.5),
            (32, 22, 3.5),
            (16, 40, 4),
            (-8, 42, 3),
            (-26, 28, 4),
            (-30, -24, 3),
        )
    )
    shades = filled(rounded(x - 30, y - 20, 27, 20, [3, 3, 11, 11]) + rounded(x + 3, y - 20, 27, 20, [3, 3, 11, 11]), NIGHT[0])
    shades += stroked(f'M{x - 38} {y - 18}H{x + 44}', NIGHT[0], 4) + stroked(
        f'M{x - 23} {y - 7}l7 -7M{x + 10} {y - 7}l7 -7', DUSK[2], 2.5
    )
    svg += shades + stroked(f'M{x - 12} {y + 14}Q{x + 4} {y + 26} {x + 16} {y + 10}', WOOD[0], 4)
    return svg + room.solid(rotate(rounded(x - 16, y - 70, 42, 20, 6), -8, x, y - 60), GLIM, 4)


def machine(room):
    svg = room.solid(taper('M520 300C500 330 530 350 528 386', 30, 26, 40), ENAMEL, 8)
    svg += room.solid('M446 414C450 388 490 378 528 378C566 378 606 388 610 414Z', ENAMEL, over=studs('M472 404H584', 7, 3.5))
    svg += cog(room, 'cog1', 486, 332, 34, 10) + cog(room, 'cog2', 450, 366, 22, 7, COPPER, 20)
    svg += (
        group(ray(room), id='ray')
        + lens(room)
        + hub(508, 302, 17)
        + room.solid('M818 414C820 398 834 394 848 394C862 394 876 398 878 414Z', EMBER)
    )
    svg += moving('crumpet', 'swing', (848, 404), crumpet(room)) + glow(room, *FOCUS, 38, 0.95)
    svg += moving(
        'spark',
        'spin',
        FOCUS,
        filled(rotate(star(*FOCUS, 22, 0.2), 45, *FOCUS), GLIM[1]),
        filled(star(*FOCUS, 34, 0.16), PAPER[2]),
    )
    svg += moving('smoke', 'steam', (770, 200), steam(768, 204, 1, 0.6)) + drip('drop', 784, 318, 19)
    svg += glow(room, 770, 384, 60) + pool(770, 386, 44, 9)
    return svg + room.solid(
        'M714 386Q770 402 826 386C818 410 800 415 770 415C740 415 722 410 714 386Z',
        CHINA,
        over=stroked('M714 396Q770 412 826 396', TIDE[1], 5),
    )


def decor(room):
    svg = shelf(room, 930, 1126, 118) + star_chart(room, 1000, 176, 120, 110, ((30, 34), (90, 34), (60, 84)), closed=True)
    for x, h in ((964, 58), (1020, 44)):  # dark, bottled for summer
        svg += jar(room, x, 119, 42, h, NIGHT, BRASS, 0.9, 1.6)
    return svg + ''.join(room.lit(rounded(1056 + i % 2 * 4, 103 - i * 16, 54, 15, 7), CRUST, 4, 0, gain=1.4) for i in range(3))


def build():
    room = observatory('dark_lens', FOCUS, HUE, mix(DUSK[1], DUSK[0], 0.3), ROSE)
    eye_shape = 'M104 110C160 36 270 44 336 134C260 196 160 190 104 110Z'
    open_window(room, eye_shape, lambda box: starry(room, box, low=NIGHT[1], count=14), BRASS, beam_lean=0)
    room.add(
        'back',
        filled(
            'M250 66L580 50L500 290L200 172Z',
            room.linear(220, 110, 520, 170, (0, NIGHT[0], 0), (0.3, NIGHT[0], 0.4), (1, NIGHT[0], 0.8)),
        ),
    )
    pot = [circle(1190, 430, 56, 48), circle(1190, 378, 11), taper('M1146 440Q1116 430 1110 392', 24, 11)]
    finish(room, decor, machine(room), [*book_pile(56), *pot], glow=(230, 0.7))


if __name__ == '__main__':
    build()
