"""Varrow's great-grandfather, the Founder: in his own coat and hat, without a scarf, and with one end of Varrow's."""

from cast.kit.elements import mix, path
from cast.kit.knots import limb, path_data
from cast.kit.outfit import attach, outfit_svg, wear
from cast.outfits_first_spark import varrow_in_tails
from cast.people import varrow
from content import write_picture
from palette import DUSK, PAPER

GREY = mix(PAPER[1], DUSK[2], 0.22)


def founder():
    figure = varrow_in_tails()

    # What has gone grey: the end of the nose, the tips of the ears, and the brows, which have grown.
    nose = figure.form(
        varrow.NOSE_BRIDGE, varrow.FUR, ("252,190* 240,212*3 246,222*3 230,230*3 238,240*3 220,262* 320,262* 320,190*", GREY)
    )
    _, head, _ = figure.parts['head']
    wear(figure, 'head', [item.replace(path(path_data(varrow.NOSE_BRIDGE), varrow.FUR), nose) for item in head])
    attach(figure, 'head', 'ear_front', tip(figure, varrow.EAR_FRONT, "50,66* 92,82*3 98,70*3 108,80*3 150,40* 150,0* 50,0*"))
    attach(figure, 'head', 'ear_back', tip(figure, varrow.EAR_BACK, "200,70* 248,84*3 254,74*3 262,82*3 290,70* 290,0* 200,0*"))
    for brow, hairs in ('brow_front', "140,172 166,144 204,158"), ('brow_back', "230,164 253,150 274,170"):
        attach(figure, 'head', brow, path(limb(hairs, [8, 17, 7]), GREY), path(limb(hairs, [2, 5, 1]), PAPER[2]))

    scarf_end, *clothes = figure.parts['clothes'][1]
    wear(figure, 'clothes', [figure.subpart('scarf_end', (138, 342)), *clothes[:-2]])
    return figure


def tip(figure, outline, knots):
    """The part of an outline that lies within the knots, in grey."""
    return figure.form(outline, 'none', (knots, GREY), edge='none')


def share_scarf(figure):
    """One end lies round his neck and hangs forwards, to whom he faces: that is Varrow, who wears the rest."""
    clothes = figure.parts['clothes'][1]
    tail = figure.form(
        "226,306* 262,318 306,344 356,350 420,336* 420,388* 362,404 300,396 250,368 220,350*",
        varrow.TEAL,
        ("200,352 252,356 304,384 362,392 430,374* 430,420* 200,420*", varrow.TEAL_SHADE),
    )
    wrap = figure.form(
        "122,324 132,298 188,290 240,296 252,322 240,350 188,364 134,352",
        varrow.TEAL,
        ("110,300* 140,322 190,330 240,316 262,290* 110,280*", varrow.TEAL_SHADE),
        ("112,324 142,344 192,352 256,328 262,374* 112,376*", varrow.TEAL_SHADE),
    )
    wear(figure, 'clothes', [*clothes, tail, wrap])
    return figure


if __name__ == '__main__':
    title = 'The Founder, in his own coat and hat'
    write_picture('bundles/story_cast/founder', outfit_svg(founder(), 'founder', title))
    write_picture(
        'bundles/story_cast/founder_scarf',
        outfit_svg(share_scarf(founder()), 'founder-scarf', f'{title}, in one scarf with Varrow'),
    )
