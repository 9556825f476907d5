"""The colours of all models: one picture, a cell each. Names say what they are for."""

# From the picture's lower left corner, eight to a row.
PALETTE = dict(
    night0="#0E1424", night1="#18213A", night2="#26335A", dusk="#494878",
    slate="#5B6274", mist="#9FA8C3", cream="#F3EBDD", white="#FFFFFF",
    brass="#8A6B3D", gold="#D9B36A", bright="#F7D98B", parchment="#EADFC4",
    ink="#3A2E22", ember="#F08A3C", emberdark="#C96A24", flame="#FFC77A",
    skin0="#F2C6A0", skin1="#D79A72", skin2="#A86B4A", skin3="#6E4632",
    hair0="#2B2430", hair1="#6B4A32", hair2="#C98F4A", hair3="#D8D3C8",
    red="#C8453B", reddark="#8E2F33", orange="#E58A3A", yellow="#E8C24A",
    green="#5FA35A", greendark="#3A6B4A", teal="#2F7E86", tealdark="#1F5560",
    blue="#4A7BD0", bluedark="#2F4C8C", purple="#8A5FC0", purpledark="#573C80",
    pink="#D47A9A", brown="#7A5236", browndark="#4E3526", leather="#9A6B42",
    steel="#B9C2D6", steeldark="#7C86A0", iron="#4C5468", bone="#E4DCC6",
    bonedark="#B5A98C", slime="#7FD069", slimedark="#4C9A4A", shadow="#000000",
    grass0="#3F6B4C", grass1="#56855A", earth="#6B5544", path="#9A7C5C",
    stone0="#6F7690", stone1="#8E96AE", stone2="#4E556C", moss="#5C7A52",
    wood0="#8A623F", wood1="#6A4A30", wall0="#CBB99A", wall1="#A99678",
    roof0="#34406E", roof1="#4A578C", roof2="#7A4A5A", water="#3E6E9E",
)
NAMES = list(PALETTE)
CELLS = 8  # a row, and rows


def cell_of(colour):
    """The middle of a colour's cell, as texture coordinates."""
    row, column = divmod(NAMES.index(colour), CELLS)
    return (column + 0.5) / CELLS, (row + 0.5) / CELLS


def colour_at(u, v):
    """The colour in whose cell the texture coordinates lie."""
    return NAMES[int(v * CELLS) * CELLS + int(u * CELLS)]
