#include "game/platform/CDNData.hpp"

#include "engine/base/Text.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/platform/PlatformSettings.hpp"

namespace game {

void CDNData::RequestNotice() {
    if (!platformSettings.noticeFolder.empty()) {
        m_request = engine::HttpGet(platformSettings.noticeFolder + "1000.txt", {.timeout = 30, .mostBytes = 64 << 10},
                                    [this](const engine::HttpAnswer& answer) { TakeOver(answer); });
    }
}

void CDNData::TakeOver(const engine::HttpAnswer& answer) {
    if (!answer.Ok()) {
        MyLog::Log(engine::Concat("从CDN上获取文件出错：", answer.error.empty() ? "HTTP " : "", answer.error,
                                  answer.error.empty() ? engine::ToText(answer.status) : ""));
    } else if (!engine::IsValidUtf8(answer.body)) {
        MyLog::Log("从CDN上获取文件出错：the notice is not UTF-8");
    } else {
        m_noticeText = engine::Trimmed(answer.body);
    }
}

} // namespace game
