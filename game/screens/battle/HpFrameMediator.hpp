// Health over the heads of those who fight. Each actor asks for a bar, fills it and moves it.
#pragma once

#include "game/ui/panels/BillboardMediator.hpp"

namespace game {

enum class eNpcSortType;

class HpFrameMediator : public BillboardMediator, public SingletonObject<HpFrameMediator> {
public:
    HpFrameMediator();

    // Answers now, or once the screen is there; with nullptr for ranks without a bar.
    void AddHpFrame(eNpcSortType rank, std::function<void(CPanel*)> answer);
    void UpdatePanel() override;
    void UpdatePosition(CPanel& panel, engine::Vector3 place); // that of a tall boss stays in sight

private:
    struct Wish {
        eNpcSortType rank;
        std::function<void(CPanel*)> answer;
    };
    void Fulfil(const Wish& wish);

    std::vector<Wish> m_waiting; // until the screen is there
};

} // namespace game
