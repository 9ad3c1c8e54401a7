"""Writes icons.svg: every icon as a symbol, to be copied into the game's sheet."""
import icons, icons_shell

names = sorted([*icons.I, *(name + '_ink' for name in icons.INKED)])
with open('icons.svg', 'w') as sheet:
    sheet.write('<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 128 128">\n' + '\n'.join(map(icons.symbol, names)) + '\n</svg>\n')
