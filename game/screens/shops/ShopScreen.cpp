/*
 * Gives the shops their common course: opening the panel and the news of a restock both end in
 * InitData, which each shop supplies. Update keeps the time text and the button's rest going.
 */
#include "game/screens/shops/ShopScreen.hpp"

namespace game {

ShopScreen::ShopScreen(std::string name, For money, std::string restocked)
    : ResourceMediator(std::move(name), money == For::Gold, money == For::Diamonds), m_restocked(std::move(restocked)) {
}

void ShopScreen::AddEvent() {
    ResourceMediator::AddEvent();
    m_refresh.OnClick([this] { OnClickRefresh(); });
}

void ShopScreen::UpdatePanel() {
    ResourceMediator::UpdatePanel();
    BlurBehind();
    InitData();
}

void ShopScreen::Update() {
    ResourceMediator::Update();
    m_refresh.Update(TimeText());
}

void ShopScreen::OnNews(const std::string& news, const engine::Args& args) {
    ResourceMediator::OnNews(news, args);
    if (news == m_restocked) {
        InitData();
    }
}

} // namespace game
