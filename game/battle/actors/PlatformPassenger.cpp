/*
 * Puts the hero on a moving platform and takes him off again, driven by three messages.
 * PrepareEnter asks the platform to take him, EnterPlatform seats him below its first child, and
 * LeavePlatform undoes that. Board and GetOff belong together: one remembers the parent and takes
 * the hold that the other gives back.
 */
#include "game/battle/actors/PlatformPassenger.hpp"

#include "game/battle/actors/Avatar.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/battle/states/GrabStates.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/effects/placed/PlatformMove.hpp"

namespace game {

void PlatformPassenger::OnMessage(const std::string& name, const engine::Value& argument) {
    const engine::Ref<engine::Object> platform = argument.As<engine::Object>();
    if (name == "PrepareEnter" && platform) {
        // Not while physics tell who touches whom.
        BrioCallBackManager::GetInst().AddCallBack(0, [self = engine::Ref<PlatformPassenger>(this), platform] {
            PlatformMove* const way = platform ? platform->Get<PlatformMove>() : nullptr;
            // Looked at only now, since platform, passenger or the hero's life may have ended
            // while the call waited.
            if (self && way && !Avatar::GetInst().IsDead()) {
                way->EnterPlatform(self->GetObject());
            }
        });
    } else if (name == "EnterPlatform" && platform && !platform->Children().empty()) {
        Board(*platform->Children().front());
    } else if (name == "LeavePlatform") {
        GetOff();
    }
}

void PlatformPassenger::Board(engine::Object& seat) {
    Avatar& hero = Avatar::GetInst();
    BreakFree(hero);
    hero.Holds().Give(HeldBy::Gate, this); // which gives back a skill that he has begun
    hero.Body().SetApplyCharacterCtrl(false);
    // Has to be read before SetParent, which overwrites it.
    m_above = GetObject().Parent();
    GetObject().SetParent(&seat);
    GetTransform().SetPosition(seat.GetTransform().Position());
}

void PlatformPassenger::GetOff() {
    Avatar& hero = Avatar::GetInst();
    GetObject().SetParent(m_above.Get());
    hero.Body().SetApplyCharacterCtrl(true);
    hero.Holds().TakeBack(HeldBy::Gate, this);
}

} // namespace game
