// Sells or salvages all equipment of the qualities that are ticked, but for what is locked or holds a jewel.
#pragma once

#include "game/save/ItemData.hpp"
#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CCheckbox.hpp"
#include "game/ui/widgets/CLabel.hpp"

#include <set>

namespace game {

enum class eMultiEventType { Sell = 0, Split = 1 };

class MultiEventMediator : public BaseMediator, public SingletonObject<MultiEventMediator> {
public:
    MultiEventMediator() : BaseMediator("panel_ui_multisell") {}

    void OpenType(eMultiEventType type);

    void AddEvent() override;
    void UpdatePanel() override;
    void ResetLabelLanguage() override;

private:
    using Items = std::vector<engine::Ref<ItemData>>;
    Items Chosen() const;
    void CheckChoice();
    void OnClickDo();
    void Lose(const Items& chosen);

    eMultiEventType m_eventType = eMultiEventType::Sell;
    std::set<int32_t> m_qualityList; // those that are ticked
    int32_t m_heroID = 0;            // who did that

    struct Quality {
        Bound<CCheckbox> tick;
        Bound<CLabel> name;
    };
    Quality Named(const std::string& name) { return {{this, "(Toggle)" + name}, {this, "(Label)" + name}}; }
    Quality m_qualities[8]{Named("normal"), Named("green"),    Named("blue"), Named("purple"),
                           Named("gold"),   Named("darkgold"), Named("red"),  Named("cyan")}; // eItemQuality from 1 on
    Bound<CButton> btn_cancel{this, "(Button)cancel"};
    Bound<CButton> btn_sell{this, "(Button)sell"};
};

} // namespace game
