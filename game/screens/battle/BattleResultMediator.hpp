// How a battle ended: what the screens of victory and defeat have in common. An emblem and the stage's name come down
// from above; the ways on are the town and the same stage again, which also begins by itself if the player wants that.
#pragma once

#include "game/core/time/Timer.hpp"
#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/panels/CUIEffectLoading.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"

namespace game {

struct ChallengeContent;

class BattleResultMediator : public BaseMediator {
public:
    void AddEvent() override;
    void UpdatePanel() override;
    void ResetLabelLanguage() override;
    void Update() override;
    void Close(CButton* source = nullptr) override;
    void GoBack() override;

protected:
    struct Look {
        const char* panel;
        const char* block; // the child that comes down
        uint32_t effect;   // UIEffectContent, on its emblem
        int32_t again;     // texts: on the button, …
        int32_t escort;    // … of an escort, which ended so, …
        int32_t tower;     // … of a floor of the tower
    };
    explicit BattleResultMediator(const Look& look) : BaseMediator(look.panel), m_look(look) {}

    virtual void OnClickRefight();

    static const ChallengeContent* Challenge(); // may be absent
    void ShowStage();                           // its words, by the kind of battle
    void ContinueByItself();                    // after a while, if the player wants that

    Bound<CLabel> lab_tips{this, "(Label)tips"};
    Bound<CButton> btn_exit{this, "(Button)exit"};
    Bound<CButton> btn_refight{this, "(Button)again"};

private:
    void ComeDown();

    const Look m_look;
    std::unique_ptr<CUIEffectLoading> effectLoad;
    Timer m_continueTimer;
};

} // namespace game
