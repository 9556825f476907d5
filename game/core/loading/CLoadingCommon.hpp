// Loading steps that know what heroes, monsters and their skills will need.
#pragma once

#include "game/core/loading/CLoadingBase.hpp"

#include <cstdint>
#include <string>

namespace game {

class CLoadingCommon : public CLoadingBase {
public:
    // Each asks the load queue for everything that the row of the id leads to; nothing without the row. Skills that
    // follow each other in a circle, and monsters that change into each other, are asked for once.
    static void PreloadAvatar(int32_t heroID, bool inBattle);
    static void PreloadMonster(int32_t monsterID); // for a place that knows who will come
    static void PreloadMercenary(int32_t mercenaryID);
    static void PreloadSkill(int32_t skillID);
    static void PreloadAction(int32_t actionID);
    static void PreloadEquip(int32_t equipID); // its models
    static void PreloadEffect(int32_t particleID);
    static void PreloadSound(int32_t soundID);
    static void PreloadUIScene(int32_t uiSceneID);
    static void PreloadAtlas(const std::string& name);

    static void ReleaseEffect(int32_t particleID);
    static void ReleaseAtlas(const std::string& name);
};

} // namespace game
