"""Outfits of the climb: Wick, Varrow, Tansy, Sable, Zinnow and Quill."""

from cast.kit.elements import ellipse, group, line, path, rect
from cast.kit.knots import limb, placed
from cast.kit.limbs import arm, hand
from cast.kit.outfit import add, cloth, dye, hat, ramp, save_outfit, wear
from cast.kit.trinkets import button, star
from cast.people import quill, sable, tansy, varrow, wick, zinnow
from palette import DUSK, EMBER, GLIM, INK, MOSS, NIGHT, PAPER, ROSE, TIDE, WOOD, mix


TEAL = (TIDE[0], varrow.TEAL, TIDE[2])


def coat_that_fits():
    figure = wick.make()
    red = (EMBER[0], mix(EMBER[0], EMBER[1], 0.7), EMBER[1])
    ruff = figure.parts['clothes'][1][-1]
    for part, x, ground, dim in (('leg_back', 220, 594, 0.22), ('leg_front', 160, 600, 0)):
        fur, sock, shoe = (
            [mix(tone, INK, dim) for tone in tones] for tones in ((wick.FUR_SHADE, wick.FUR, wick.FUR_LIGHT), TEAL, WOOD)
        )
        wear(
            figure,
            part,
            [
                cloth(figure, limb(f'{x},490 {x + 3},536 {x},584', [26, 22, 20]), fur),
                cloth(figure, placed('-19,0 0,-17 21,0 0,17', x + 4, 538), fur, ellipse(x + 8, 538, 10, 8, EMBER[2])),
                cloth(
                    figure,
                    placed('-15,-36*4 16,-36*4 13,-10* -13,-10*', x, ground),
                    sock,
                    line(placed('-20,-28 20,-28', x, ground), PAPER[1], 4),
                ),
                cloth(figure, placed('-17,-18*5 14,-18 36,-14 40,0*6 -18,0*6', x, ground), shoe),
            ],
        )
    wear(
        figure,
        'body',
        [cloth(figure, '140,400* 240,400* 250,512*8 194,516*4 190,500* 186,516*4 130,512*8', (NIGHT[1], NIGHT[2], DUSK[0]))],
    )
    coat = cloth(
        figure,
        '140,392 190,380 240,392 246,446 260,488*6 192,498 120,488*6 134,446',
        red,
        line('196,410 198,450 198,498', EMBER[0], 4),
        line('120,462 192,470 260,460', WOOD[0], 11),
    )
    wear(figure, 'clothes', [coat, button(212, 446, 7), button(180, 448, 7), rect(187, 460, 22, 19, 5, GLIM[1]), ruff])
    mitten = hand(figure, 124, 480, -14, wick.FUR, wick.FUR_SHADE, 0.8)
    wear(
        figure,
        'arm_front',
        arm(
            figure,
            'front',
            (142, 420),
            (108, 450),
            (122, 478),
            (38, 34, 30),
            red[1],
            red[0],
            mitten,
            cuff=GLIM[1],
            cuff_shade=GLIM[0],
            cuff_length=10,
        ),
    )
    wear(
        figure,
        'arm_back',
        arm(
            figure,
            'back',
            (234, 420),
            (272, 452),
            (298, 448),
            (36, 32, 28),
            red[0],
            red[0],
            ellipse(312, 448, 16, 14, wick.FUR_SHADE),
            cuff=GLIM[0],
            cuff_length=10,
        ),
    )
    add(figure, 'prop', ellipse(322, 452, 24, 13, wick.FUR))
    del figure.parts['prop'][1][-2]  # the sleeve that used to hold the jar
    hat(
        figure,
        [
            cloth(
                figure,
                '132,216*6 138,178 184,156 234,168 250,198*3 288,208 284,221*4 200,220',
                red,
                line('126,208 200,210 252,202', EMBER[0], 5),
            ),
            button(186, 156, 8),
        ],
    )
    save_outfit(figure, 'coat_that_fits', 'Wick in a coat that fits: it turns out that he has knees')


def great_grandfathers_scarf():
    figure = varrow.make()

    def length(knots, width, stripes, is_end=False):
        """The stripes are short lines across it."""
        bands = [line(stripe, (GLIM[1], PAPER[1])[i % 2], 11) for i, stripe in enumerate(stripes)]
        return figure.form(
            limb(knots, [width, width], cap_end=not is_end),
            mix(*TEAL[1:], 0.3),
            line(placed(knots, -4, width * 0.48), TEAL[0], width * 0.34),
            *bands,
            edge=TEAL[0],
        )

    trail = length(
        '150,430 110,520 70,578 10,574 -30,580', 40, ('100,470 156,490', '66,530 120,566', '44,550 40,610', '4,550 0,604'), True
    )
    fringe = [line(f'-30,{y - 4} -48,{y}', GLIM[1], 6) for y in (569, 579, 589, 599)]
    clothes = figure.parts['clothes'][1]
    clothes[0] = figure.subpart(
        'scarf_end',
        (138, 342),
        length('150,320 90,290 50,240 26,236', 40, ('110,270 90,322', '84,236 44,276'), True),
        *(line(f'26,{y} 8,{y - 2}', GLIM[1], 6) for y in (222, 232, 242, 252)),
    )
    add(figure, 'body', trail, *fringe, behind=True)
    turns = [
        length(f'116,{y} 190,{y + 22} 262,{y - 8}', 40, [f'{x},{y - 30} {x - 6},{y + 50}' for x in (150 + i * 12, 216 + i * 8)])
        for i, y in enumerate((420, 386, 352))
    ]
    add(
        figure,
        'clothes',
        *turns,
        length('236,370 250,450 240,530', 38, ('220,440 280,434', '216,496 276,500'), True),
        *(line(f'{x},530 {x - 1},550', GLIM[1], 6) for x in (226, 236, 246, 255)),
    )
    add(figure, 'head', length('96,272 150,310 216,322 282,306', 52, ('140,270 112,326', '196,290 190,356', '256,286 264,346')))
    save_outfit(figure, 'great_grandfathers_scarf', "Varrow in his great-grandfather's scarf, let out to its whole length")


def rain_party():
    figure = tansy.make()
    oilskin = (GLIM[0], GLIM[1], GLIM[2])
    dye(
        figure,
        'arm_back arm_front',
        ramp((EMBER[0], tansy.SHIRT_SHADE, tansy.SHIRT), (mix(GLIM[0], WOOD[1], 0.4), GLIM[0], GLIM[1])),
    )
    for part, x, ground, dim in (('leg_back', 238, 594, 0.25), ('leg_front', 148, 600, 0)):
        wear(
            figure,
            part,
            [
                cloth(
                    figure,
                    placed('-26,-70* 26,-70* 26,-32 56,-24 62,0*7 -26,0*7', x, ground),
                    [mix(tone, INK, dim) for tone in ROSE],
                    line(placed('-30,-3 66,-3', x, ground), ROSE[0], 8),
                )
            ],
        )
    dots = [ellipse(x, y, 9, 9, PAPER[2]) for x, y in ((140, 520), (180, 470), (250, 510), (262, 450), (196, 530), (106, 490))]
    wear(
        figure,
        'clothes',
        [
            cloth(
                figure,
                '130,384* 256,380* 292,460 310,540*8 194,560 76,540*8 92,460',
                oilskin,
                *dots,
                line('220,390 222,470 224,560', GLIM[0], 4),
            ),
            *(rect(208, y, 30, 9, 4, WOOD[1]) for y in (420, 456, 492)),
        ],
    )
    hat(
        figure,
        [
            cloth(figure, '172,216* 198,150*4 232,210* 204,218', ROSE, line('176,198 228,182', PAPER[2], 7)),
            ellipse(198, 148, 9, 9, GLIM[2]),
        ],
        front=False,
    )
    veins = [
        line(f'280,40 {(x + 270) / 2},{y - 56} {x},{y}', ROSE[1], 5) for x, y in ((70, 112), (160, 126), (262, 126), (356, 120))
    ]
    canopy = cloth(
        figure,
        '34,124*4 90,52 236,20 368,52 410,128*4 376,116 344,136*6 304,118 262,136*6 212,116 162,134*6 116,112 80,130*6 58,116',
        MOSS,
        *veins,
    )
    rain = [
        path(placed('0,-13* 7,4 0,11 -7,4', x, y), TIDE[2])
        for x, y in (
            (60, 170),
            (104, 156),
            (44, 240),
            (82, 214),
            (140, 166),
            (292, 164),
            (326, 200),
            (392, 176),
            (384, 250),
            (36, 320),
            (392, 330),
        )
    ]
    stalk = figure.form(limb('330,510 356,310 300,116', [18, 15, 12]), ROSE[1], line('325,510 351,310 295,116', ROSE[0], 6))
    wear(figure, 'prop', [stalk, canopy, *rain, figure.parts['prop'][1][-1]])
    save_outfit(figure, 'rain_party', 'Tansy at a rain party: a rhubarb leaf for an umbrella, with its own rain under it')


def right_way_up():
    figure = sable.make()
    for part, x, ground, dim in (('leg_back', 222, 594, 0.25), ('leg_front', 140, 600, 0)):
        iron = [mix(tone, INK, dim) for tone in (DUSK[1], DUSK[2], mix(DUSK[2], PAPER[2], 0.5))]
        weight = cloth(
            figure,
            placed('-32,-62*8 36,-62*8 56,0*6 -48,0*6', x, ground),
            iron,
            line(placed('-50,-12 60,-12', x, ground), GLIM[1], 9),
            *(ellipse(x + dx, ground - 38, 4, 4, NIGHT[2]) for dx in (-18, 2, 22)),
        )
        add(figure, part, weight, rect(x - 24, ground - 72, 58, 15, 7, mix(GLIM[1], INK, dim)))

    # Cap and satchel have not heard of it.
    peaked = (
        cloth(figure, '132,70*5 144,22*10 224,8*10 252,48*5', (TIDE[0], TIDE[1], sable.JACKET_LIGHT)),
        cloth(figure, '126,66*5 254,42*5 258,62*5 130,88*5', GLIM),
        button(204, 32, 12),
    )
    hat(figure, [line('134,84 112,190 126,268 180,302', GLIM[0], 6), line('250,60 256,110 250,150', GLIM[0], 5), *peaked])
    leather = (sable.SATCHEL_SHADE, sable.SATCHEL, sable.SATCHEL_LIGHT)
    bag = [
        line('226,440 310,330 330,226', leather[0], 9),
        line('236,440 350,340 390,232', leather[0], 9),
        cloth(
            figure,
            placed('-48,-34*10 48,-34*10 48,34*12 -48,34*12', 362, 200, 8),
            leather,
            path(placed('-50,40* -50,0* 0,-8 50,0* 50,40*', 362, 200, 8), leather[2]),
        ),
        rect(354, 178, 16, 26, 5, GLIM[2]),
    ]
    bag += [
        path(placed('-20,-13*3 20,-13*3 20,13*3 -20,13*3', x, y, angle), PAPER[2]) + ellipse(x, y, 5, 5, EMBER[1])
        for x, y, angle in ((356, 132, -20), (384, 82, 24))
    ]
    figure.parts['clothes'][1][-1] = figure.subpart('satchel', (230, 440), *bag)
    save_outfit(figure, 'right_way_up', 'Sable the right way up: weighted boots, while cap and satchel still hang upwards')


def new_polish():
    figure = zinnow.make()
    dye(
        figure,
        'key legs neck body wing head',
        ramp((zinnow.DARK_BRASS, *GLIM), (DUSK[1], DUSK[2], mix(DUSK[2], PAPER[2], 0.72), '#FFFFFF')),
        ramp((zinnow.PATINA_SHADE, zinnow.PATINA), ROSE[:2]),
    )
    bow = lambda knots: placed(knots, 116, 298, -42)
    loops = [cloth(figure, bow(f'0,0* {side * 44},-32*12 {side * 50},26*12'), ROSE) for side in (-1, 1)]
    add(
        figure,
        'key',
        path(limb('116,298 84,340 48,352', [12, 20, 24], cap_end=False), ROSE[0]),
        *loops,
        ellipse(116, 298, 12, 12, ROSE[2]),
    )
    checks = [line(knots, EMBER[1], 4) for knots in ('236,500 250,590', '270,500 296,580', '216,544 310,526', '220,572 320,554')]
    add(
        figure,
        'legs',
        cloth(figure, '228,506*4 262,504 296,530 322,572*5 290,570 266,590*5 246,570 224,578*5 232,540', GLIM, *checks),
    )
    add(figure, 'wing', line('128,372 156,338', '#FFFFFF', 8), line('148,374 168,350', '#FFFFFF', 4))
    add(
        figure,
        'body',
        figure.glow(300, 330, 50, 0.7),
        star(300, 330, 32, colour='#FFFFFF', deep=0.2),
        star(350, 280, 15),
        star(50, 400, 17),
        star(340, 410, 12),
    )
    add(figure, 'head', star(384, 128, 22, colour='#FFFFFF', deep=0.2), star(310, 64, 14))
    title = 'Zinnow newly polished: mirror bright, a bow on the key, the duster still stuck to one foot'
    save_outfit(figure, 'new_polish', title, order=zinnow.BACK_TO_FRONT)


def clean_cuffs():
    figure = quill.make()
    dye(figure, 'clothes', ramp((quill.WAISTCOAT_SHADE, quill.WAISTCOAT, quill.WAISTCOAT_LIGHT), TEAL))

    def cuff(x, y, angle):
        place = lambda knots: placed(knots, x, y, angle)
        outline = place('-30,-34*8 0,-38 30,-34*8 68,44*6 0,56 -68,44*6')
        stiff = figure.form(
            outline,
            '#FFFFFF',
            (place('-80,-50* -14,-50* -34,70* -80,70*'), mix(PAPER[1], DUSK[2], 0.25)),
            line(place('-60,30 0,42 60,30'), PAPER[0], 3),
        )
        return group([stiff, ellipse(x + 8, y + 4, 9, 9, GLIM[1]), ellipse(x + 9, y + 3, 4.5, 4.5, ROSE[1])])

    fingers = lambda x, y, angle: hand(figure, x, y, angle, quill.FEATHER_LIGHT, quill.FEATHER, 0.85)
    wear(
        figure,
        'arm_front',
        arm(
            figure,
            'front',
            (140, 360),
            (106, 410),
            (72, 440),
            (46, 40, 36),
            quill.SHIRT,
            quill.SHIRT_SHADE,
            fingers(42, 470, 40),
            fore=[cuff(74, 434, 42), star(24, 372, 16, colour='#FFFFFF', deep=0.24)],
        ),
    )
    wear(
        figure,
        'arm_back',
        arm(
            figure,
            'back',
            (220, 358),
            (266, 404),
            (304, 410),
            (44, 40, 36),
            quill.SHIRT_SHADE,
            quill.SHIRT_SHADE,
            fingers(350, 412, -90),
            fore=[cuff(306, 410, -86), star(320, 318, 18, colour='#FFFFFF', deep=0.24)],
        ),
    )

    # the ink, on a string, as far away as can be
    pot = cloth(
        figure,
        '376,506*3 400,506*3 400,516 414,524 414,552*6 362,552*6 362,524 376,516',
        (INK, NIGHT[1], DUSK[1]),
        rect(372, 528, 32, 15, 3, PAPER[1]),
    )
    wear(figure, 'prop', [line('386,416 388,504', PAPER[0], 3), pot, rect(374, 496, 28, 12, 4, WOOD[2])])
    figure.parts['prop'] = ((386, 416), *figure.parts['prop'][1:])
    add(
        figure,
        'clothes',
        *(cloth(figure, f'206,338* {206 + side * 36},318*6 {206 + side * 36},360*6', ROSE) for side in (-1, 1)),
        ellipse(206, 339, 9, 10, ROSE[0]),
    )
    save_outfit(figure, 'clean_cuffs', 'Quill in clean cuffs, held well away from everything')


if __name__ == '__main__':
    coat_that_fits()
    great_grandfathers_scarf()
    rain_party()
    right_way_up()
    new_polish()
    clean_cuffs()
