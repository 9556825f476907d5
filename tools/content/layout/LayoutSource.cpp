// Screens and their repeated parts, as compact text. One line is one item; deeper lines stand inside it.
//
//     screen                                          the whole screen; or: component 320x88
//       hold topleft                                  keeps to that edge or corner of the screen
//         Button back round-back left=24 top=24
//       window frame 0,0 480x280 title=1210001
//         Label price at=0,40 300x30 align=left
//         Button ok main bottom=24 text=9000000
//
// A line: KIND NAME, then in any order pieces, places and options.
//   A kind with a capital letter is recorded for the game under its key, "(Button)back", and its object is called so.
//   A piece (screens/pieces.txt) is an item with its parts made once for all. It can stand in place of the kind, or
//   behind the name: what the line says itself wins over the piece.
// Places, in units (the screen is 768 high): "X,Y" is the middle from the parent's middle, up is positive; "WxH" the
// size.
//   left= right= top= bottom= are distances between an edge and the parent's; two opposite ones stretch the item.
//   Without a size an item is as large as its picture, or else as its parent. hidden: not shown at first. turn=45:
//   degrees. pivot=top-left: the point that the game moves it by.
// Kinds and their options: LayoutKinds.cpp. Most used: picture=SPRITE, text=ID or text="plain words", font=26,
// color=quiet,
//   align=left. behind: may lie under other touch areas.
//
// What overlaps, overflows or leaves the screen at 4:3, 16:9 or 20:9 is told, in Chinese and English.
#include "engine/assets/DataRecord.hpp"
#include "tools/content/layout/Layout.hpp"

namespace content {

namespace {

const SourceKind layouts("layout", [](Source& source) {
    Item root = ReadLayout(source);
    Arrange(source, root);
    CheckLooks(source, root);
    engine::ByteWriter writer;
    WriteData(writer, MakeObjects(source, root));
    source.Add("template", writer.Take());
});

} // namespace

} // namespace content
