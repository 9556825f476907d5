// The operators' notice for the title.
#pragma once

#include "engine/net/HttpGet.hpp"
#include "game/core/Singleton.hpp"

#include <string>

namespace game {

class CDNData : public SingletonObject<CDNData> {
public:
    void RequestNotice(); // once, at the start; it may arrive after the title is there, or never
    const std::string& GetNotice() const { return m_noticeText; } // empty until then

private:
    void TakeOver(const engine::HttpAnswer& answer);

    engine::HttpGet m_request;
    std::string m_noticeText;
};

} // namespace game
