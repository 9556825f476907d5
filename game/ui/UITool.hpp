// What every screen needs now and then: the paths of its files, coloured texts, and pictures that arrive later.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/base/Ref.hpp"
#include "game/ui/widgets/Handler.hpp"

#include <cstdint>
#include <string>

namespace engine {
class Label;
class Object;
class Sprite;
} // namespace engine

namespace game {

class CLabel;
class CSprite;
class CUITexture;

enum class eResType { None, HeadIcon, ItemOrEquip, Skill, Public, Tarot }; // the folder of an icon
enum class eShieldHeadIconType { Round, Soul };

namespace UITool {

// --- paths ---

std::string GetPanelRelativePath(const std::string& name); // both in lower case
std::string GetComponentRelativePath(const std::string& name);
std::string GetAtlasUIRelativePath(const std::string& name);
std::string GetIconPath(const std::string& resName, eResType resType);

// --- texts ---

std::string TransDToX(int32_t value);                              // "0A", "FF"
std::string GetColorString(const std::string& s, engine::Color c); // the text in that colour
// Red when it cannot be paid. `mayBeEqual`: all the money may be spent; some shops want to leave something.
void ShowPrice(CLabel& label, int64_t price, int64_t money, bool mayBeEqual = true);

// The first one on the object or below it, nullptr when there is none.
engine::Label* GetUILabel(const engine::Object& go);
engine::Sprite* GetUISprite(const engine::Object& go);

// --- pictures: shown once they have come, unless the widget has been given another one meanwhile. The callback runs in
// --- any case but that of a missing picture. bNeedPerfect fits the widget to it.

void LoadSprite(CSprite& sprite, const std::string& atlasName, const std::string& spriteName, bool bNeedPerfect = false,
                Handler<> callback = {});
// The widget is empty until then. Answers with the path asked for: nothing when there is none, or it is shown already.
std::string LoadIconTexture(CUITexture& uitexture, const std::string& resName, eResType type, bool bNeedPerfect = false,
                            Handler<> eve = {});
// Cut out by a mask.
std::string LoadShieldIcon(CUITexture& uiTexture, const std::string& icon, eResType resType, eShieldHeadIconType type,
                           bool bNeedPerfect = false, Handler<> eve = {});
void ReleaseShieldMaterial(); // empties every widget with a masked icon

std::string IconOf(int32_t itemID); // of an item or a piece of equipment; empty when there is none
// The frame of a cell or a card, and what lies behind its icon; eItemQuality.
enum class QualityFrame { Cell, Card };
void ShowQuality(CSprite& frame, CUITexture& background, int32_t quality, QualityFrame kind = QualityFrame::Cell);

std::string PreloadIconTexture(const std::string& resName, eResType type);
void ReleaseTexture(const std::string& resName, eResType type);

} // namespace UITool
} // namespace game
