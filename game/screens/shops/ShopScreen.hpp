// What the shops of the town have in common: cards, and below them when other ones come and what it costs to have them
// now.
#pragma once

#include "game/screens/shops/RefreshButton.hpp"
#include "game/ui/panels/ResourceMediator.hpp"

namespace game {

class ShopScreen : public ResourceMediator {
public:
    void AddEvent() override;
    void UpdatePanel() override;
    void Update() override;
    void OnNews(const std::string& news, const engine::Args& args) override;

protected:
    enum class For { Gold, Diamonds };
    // The news tells that other offers have come by themselves.
    ShopScreen(std::string name, For money, std::string restocked);

    virtual void InitData() = 0; // shows the offers
    virtual void OnClickRefresh() = 0;
    virtual std::string TimeText() const = 0;

    RefreshButton m_refresh{this};

private:
    const std::string m_restocked;
};

} // namespace game
