#pragma once

#include "engine/base/Text.hpp"
#include "game/core/CGameConfig.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ProgressTables.hpp"

namespace game {

// What an article of the shop table costs, in the money of those who read the player's language: "¥ 6", "$ 1".
inline std::string MoneyPrice(const ShopContent& article) {
    const bool inYuan = CGameConfig::GetInst().LanguageType() == eLanguageType::SimpleChinese;
    const size_t place = inYuan ? 0 : 1;
    return article.Price.size() > place ? engine::Concat(inYuan ? "¥ " : "$ ", article.Price[place]) : "";
}

// The same for a price that a table has in yuan only: an article of that price tells what it is elsewhere.
inline std::string MoneyPrice(int32_t yuan) {
    for (const auto& [id, article] : HolderManager::m_ShopHolder.GetDict()) {
        if (!article.Price.empty() && article.Price[0] == yuan) {
            return MoneyPrice(article);
        }
    }
    return engine::Concat("¥ ", yuan);
}

} // namespace game
