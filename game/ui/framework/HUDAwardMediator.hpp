// A card for everything that the player gets: icon, quality and count, rising and fading.
#pragma once

#include "game/ui/framework/BaseMediator.hpp"
#include "game/ui/framework/CDynamicComponent.hpp"
#include "game/ui/framework/RisingItems.hpp"

namespace game {

class HUDGameObject final : public RisingItems {
public:
    void Add(CDynamicComponent& cards, int32_t itemID, uint8_t quality, int64_t number);
    void Clear() { m_list.clear(); } // gives all cards back
    static void Describe(engine::Fields& fields);
};

class HUDAwardMediator : public BaseMediator, public SingletonObject<HUDAwardMediator> {
public:
    HUDAwardMediator() : BaseMediator("panel_ui_publicaward", {"component_publicaward"}) {}

    // Quality 0 for money.
    void ShowAward(int32_t itemID, uint8_t quality, int64_t number);
    bool IsEmpty() const;

    void AddEvent() override;
    void Close(CButton* source = nullptr) override;

private:
    Bound<CDynamicComponent> m_cards{this, "(DynamicComponent)publicaward"};
    engine::Ref<HUDGameObject> m_hudAward;
};

} // namespace game
