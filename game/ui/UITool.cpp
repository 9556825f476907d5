/*
 * Builds asset paths, formats coloured text and puts sprites and icons on widgets. A picture load
 * takes a request number from the widget's Pictures, and its completion shows the asset only while
 * that number is still the latest, so a slow older load cannot replace a newer picture. Masked
 * icons also get a material of their own, remembered in one shared map until ReleaseShieldMaterial
 * takes it off. Preloading, showing and releasing an icon meet only through its path, so they need
 * the same name and type.
 */
#include "game/ui/UITool.hpp"

#include "engine/base/Text.hpp"
#include "engine/ui/Label.hpp"
#include "engine/ui/Sprite.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemRows.hpp"
#include "game/ui/TextColors.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

#include <map>

namespace game::UITool {

using engine::Concat;
using engine::Material;
using engine::Ref;
using engine::Referable;
using engine::Texture;

// --- paths ---

std::string GetPanelRelativePath(const std::string& name) {
    return engine::ToLower(Concat("resources/uiresources/panel/", name, ".x"));
}

std::string GetComponentRelativePath(const std::string& name) {
    return engine::ToLower(Concat("resources/uiresources/component/", name, ".x"));
}

// Unlike the panel and component paths, this one keeps the case of the name as given.
std::string GetAtlasUIRelativePath(const std::string& name) {
    return Concat("resources/uiresources/atlas/", name, ".x");
}

std::string GetIconPath(const std::string& resName, eResType resType) {
    const auto folder = [&] {
        switch (resType) {
        case eResType::HeadIcon:
            return DEFINE::DEFUALT_PARTNER_ICON_PATH;
        case eResType::ItemOrEquip:
            return DEFINE::DEFUALT_ITEM_ICON_PATH;
        case eResType::Skill:
            return DEFINE::AVATAR_SKILL_ICON_PATH;
        case eResType::Public:
            return DEFINE::DEFUALT_PUBLIC_ICON_PATH;
        case eResType::Tarot:
            return DEFINE::DEFUALT_TAROT_ICON_PATH;
        case eResType::None:
            // None, like a value without a case, ends up in the default texture folder below.
            break;
        }
        return DEFINE::DEFUALT_TEXTURE_PATH;
    };
    return Concat(folder(), resName, ".tex");
}

// --- texts ---

std::string TransDToX(int32_t value) {
    char text[16];
    // Pads to two digits, as a colour tag needs: 10 gives "0A" and 255 gives "FF". A value outside
    // 0 to 255 gives more digits, at most eight, which the buffer still holds.
    std::snprintf(text, sizeof text, "%02X", static_cast<unsigned>(value));
    return text;
}

std::string GetColorString(const std::string& s, engine::Color c) {
    // Colour parts run from 0 to 1: red (1, 0, 0) around "x" becomes "[FF0000]x[-]". Alpha is not
    // written.
    const auto part = [](float value) { return TransDToX(engine::ToInt32(value * 255)); };
    return Concat("[", part(c.r), part(c.g), part(c.b), "]", s, "[-]");
}

void ShowPrice(CLabel& label, int64_t price, int64_t money, bool mayBeEqual) {
    // With price and money both 100, the price counts as affordable only if mayBeEqual is set;
    // otherwise something must be left over.
    const bool enough = mayBeEqual ? price <= money : price < money;
    label.SetText(enough ? engine::ToText(price) : InRed(price));
}

engine::Label* GetUILabel(const engine::Object& go) {
    return go.GetBelow<engine::Label>();
}

engine::Sprite* GetUISprite(const engine::Object& go) {
    return go.GetBelow<engine::Sprite>();
}

// --- pictures ---

namespace {

void Load(const std::string& path, std::function<void(const Ref<Referable>&)> loaded) {
    const auto completed = [loaded = std::move(loaded)](const std::string&, const Ref<Referable>& asset) {
        loaded(asset);
    };
    LoadHelp::LoadObject(path, path, LoadPriority::Normal, completed, false, true);
}

// "0" means no name, just as an empty text does. Callers stop on false, before any load starts and
// without running their callback.
bool IsName(const std::string& resName, const char* purpose) {
    if (resName.empty() || resName == "0") {
        MyLog::LogError(Concat("Res Name be wrong,can't ", purpose, " with this"));
        return false;
    }
    return true;
}

// The widgets that show an icon through a mask, each with a material of its own.
std::map<Ref<CUITexture>, Ref<Material>>& Masked() {
    static std::map<Ref<CUITexture>, Ref<Material>> masked;
    return masked;
}

} // namespace

void LoadSprite(CSprite& sprite, const std::string& atlasName, const std::string& spriteName, bool bNeedPerfect,
                Handler<> callback) {
    const uint64_t request = sprite.Pictures.Begin();
    Load(GetAtlasUIRelativePath(atlasName), [=, target = Ref(&sprite)](const Ref<Referable>& asset) {
        const Ref<engine::Atlas> atlas = asset.As<engine::Atlas>();
        if (!atlas) {
            return;
        }
        // If A and then B are requested for one sprite, A arriving last is dropped here. Its
        // callback below still runs, so it tells that the load ended, not that the sprite changed.
        // A failed load returned earlier and runs no callback.
        if (target && target->Pictures.IsLatest(request)) {
            target->SetSprite(atlas, spriteName, bNeedPerfect);
        }
        callback();
    });
}

std::string LoadIconTexture(CUITexture& uitexture, const std::string& resName, eResType type, bool bNeedPerfect,
                            Handler<> eve) {
    if (!IsName(resName, "download")) {
        return {};
    }
    const Ref<Texture> shown = uitexture.GetTexture();
    if (shown && shown->Name() == resName) {
        // The wanted picture is already there, but another may still be on its way and would
        // replace it, so that request is cancelled. The callback then runs at once, and the empty
        // result says that no load was started.
        uitexture.Pictures.Cancel();
        eve();
        return {};
    }
    uitexture.ResetTexture();
    const uint64_t request = uitexture.Pictures.Begin();
    const std::string path = GetIconPath(resName, type);
    Load(path, [=, target = Ref(&uitexture)](const Ref<Referable>& asset) {
        const Ref<Texture> texture = asset.As<Texture>();
        if (!texture) {
            MyLog::LogError(Concat("LoadTextureCompleted error: ", path));
            return;
        }
        if (target && target->Pictures.IsLatest(request)) {
            target->SetNeedPerfect(bNeedPerfect);
            // Takes off a mask material left by LoadShieldIcon, which would otherwise still be
            // used for the plain icon.
            target->SetMaterial(nullptr);
            target->SetTexture(texture);
        }
        eve();
    });
    return path;
}

std::string LoadShieldIcon(CUITexture& uiTexture, const std::string& icon, eResType resType, eShieldHeadIconType type,
                           bool bNeedPerfect, Handler<> eve) {
    if (!IsName(icon, "download")) {
        return {};
    }
    uiTexture.ResetTexture();
    uiTexture.SetMaterial(nullptr);
    const uint64_t request = uiTexture.Pictures.Begin();
    const Ref<CUITexture> target = &uiTexture;
    const std::string path = GetIconPath(icon, resType);
    // Masks come from the HeadIcon folder, whatever type the icon itself has; every type but Soul
    // gets the round one.
    const char* const mask = type == eShieldHeadIconType::Soul ? "shieldsoul" : "shieldround";
    Load(path, [=](const Ref<Referable>& picture) {
        // The mask is requested only once the picture has arrived, so the material is built with
        // both at hand. The request number is checked after the second load, which covers changes
        // during either one.
        Load(GetIconPath(mask, eResType::HeadIcon), [=](const Ref<Referable>& alpha) {
            if (target && target->Pictures.IsLatest(request)) {
                const auto material =
                    engine::MakeShared<Material>(engine::Shader::Find("Unlit/Transparent Colored with mask"));
                material->SetTexture("_MainTex", picture.As<Texture>());
                material->SetTexture("_AlphaTex", alpha.As<Texture>());
                target->SetMaterial(material);
                // One entry per widget: a newer mask material replaces the older one here.
                Masked()[target] = material;
                if (bNeedPerfect) {
                    target->MakePixelPerfect();
                }
            }
            eve();
        });
    });
    return path;
}

void ReleaseShieldMaterial() {
    // The map is emptied before the loop, which walks over the old contents. A widget that has
    // since been given another material no longer matches its entry and keeps what it has.
    for (const auto& [target, material] : std::exchange(Masked(), {})) {
        if (target && target->GetMaterial() == material) {
            target->SetMaterial(nullptr);
        }
    }
}

// Equipment takes its icon from its model row, other items from their own row. A missing row or
// model gives an empty text, which the icon loaders reject with a logged error.
std::string IconOf(int32_t itemID) {
    if (IsEquipID(itemID)) {
        const EquipContent* const row = HolderManager::m_EquipHolder.GetStaticInfo(itemID);
        const EquipModelContent* const model = row ? row->ModelLoader() : nullptr;
        return model ? model->Icon : "";
    }
    const ItemContent* const row = ItemRow(itemID);
    return row ? row->m_icon : "";
}

void ShowQuality(CSprite& frame, CUITexture& background, int32_t quality, QualityFrame kind) {
    const auto& frames = kind == QualityFrame::Card ? DEFINE::ITEM_FRAME_NAME : DEFINE::EQUIP_QULITY_ITEM_FROOL;
    // Quality counts from 1 and the lists from 0. With five frames, quality 3 gives place 2, 0
    // gives place 0 and 9 gives place 4. The limit comes from the frame list alone, so the
    // background list must be at least as long.
    const auto place = static_cast<size_t>(std::clamp(quality, 1, static_cast<int32_t>(frames.size())) - 1);
    LoadSprite(frame, "atlas_ui_singlegame", frames[place]);
    LoadIconTexture(background, DEFINE::EQUIP_QULITY_ITEM_ICON[place], eResType::Public);
}

std::string PreloadIconTexture(const std::string& resName, eResType type) {
    if (!IsName(resName, "preload texture")) {
        return {};
    }
    const std::string path = GetIconPath(resName, type);
    // No completion is passed, as no widget is waiting; the load uses the same path that
    // LoadIconTexture would build.
    LoadHelp::LoadObject(path, path, LoadPriority::Normal, {}, false, true);
    return path;
}

void ReleaseTexture(const std::string& resName, eResType type) {
    if (IsName(resName, "release texture")) {
        LoadHelp::RemoveObject(GetIconPath(resName, type), true);
    }
}

} // namespace game::UITool
