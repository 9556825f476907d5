// Every kind of model in one screen, to try them out: a journey reaches it with "open panel_dev_models".
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/world/previews/AvatarLoading.hpp"
#include "game/world/previews/EquipLoading.hpp"
#include "game/world/previews/NpcLoading.hpp"
#include "game/world/previews/RelicsLoading.hpp"

namespace game {

namespace {

// Gives each widget of the panel one model with a fixed table ID, so that the looks can be
// compared side by side.
class DevModelsMediator : public BaseMediator, public SingletonObject<DevModelsMediator> {
public:
    DevModelsMediator() : BaseMediator("panel_dev_models") {}

    void UpdatePanel() override {
        BaseMediator::UpdatePanel();
        m_hero.CreatPartner(10102);
        m_dragon.CreatNpc(20102, NpcLoading::Monster);
        // Without a row in the table the weapon is left out, and the other models still come.
        if (const SpecialWeaponContent* const weapon = HolderManager::m_SpecialWeaponHolder.GetStaticInfo(1)) {
            m_weapon.InitEquip(*weapon);
        }
        // Counts up through the list: monster1 gets 20001, monster2 20002 and monster3 20003.
        int32_t id = 20001;
        for (NpcLoading* const monster : {&m_monster1, &m_monster2, &m_monster3}) {
            monster->CreatNpc(id++, NpcLoading::Monster);
        }
        // May come before the model has loaded: the amount is kept and applied when there is
        // something to tint.
        m_monster3.SetGray(1);
        m_mercenary.CreatNpc(40001, NpcLoading::Mercenary);
        m_people.CreatNpc(1001, NpcLoading::HomeNPC);
        m_relic.InitRelics(1, true);
    }

private:
    // Limited keeps the picture to the size of the widget and measures weapons too, while the
    // model stays live. Picture does the same but draws once and then gives up model and camera,
    // which suits a row of monsters.
    static constexpr auto Limited = BaseRenderAvatar::eLook::Limited;
    static constexpr auto Picture = BaseRenderAvatar::eLook::Picture;

    AvatarLoading m_hero{this, "(Texture)hero"};
    NpcLoading m_dragon{this, "(Texture)dragon", Limited};
    EquipLoading m_weapon{this, "(Texture)weapon"};
    NpcLoading m_monster1{this, "(Texture)monster1", Picture};
    NpcLoading m_monster2{this, "(Texture)monster2", Picture};
    NpcLoading m_monster3{this, "(Texture)monster3", Picture};
    NpcLoading m_mercenary{this, "(Texture)mercenary", Picture};
    NpcLoading m_people{this, "(Texture)people"};
    RelicsLoading m_relic{this, "(Texture)relic"};
};

REGISTER_SCREEN(DevModelsMediator);

} // namespace

} // namespace game
