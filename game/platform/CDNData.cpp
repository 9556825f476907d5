/*
 * Fetches a text over HTTP and keeps it as the notice. RequestNotice starts the request only if a
 * folder is set, and TakeOver stores the answer if it is good; after a failure the notice stays as
 * it was.
 */
#include "game/platform/CDNData.hpp"

#include "engine/base/Text.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/platform/PlatformSettings.hpp"

namespace game {

namespace {

constexpr int MostLetters = 4000; // whoever writes more is read by nobody, and each new letter has to be drawn

} // namespace

void CDNData::RequestNotice() {
    if (!platformSettings.noticeFolder.empty()) {
        m_request = engine::HttpGet(platformSettings.noticeFolder + "1000.txt", {.timeout = 30, .mostBytes = 64 << 10},
                                    [this](const engine::HttpAnswer& answer) { TakeOver(answer); });
    }
}

void CDNData::TakeOver(const engine::HttpAnswer& answer) {
    if (!answer.Ok()) {
        // Logs the error's own text, or without one the status, as in "HTTP 404".
        MyLog::Log(engine::Concat("从CDN上获取文件出错：", answer.error.empty() ? "HTTP " : "", answer.error,
                                  answer.error.empty() ? engine::ToText(answer.status) : ""));
    } else if (!engine::IsValidUtf8(answer.body)) {
        MyLog::Log("从CDN上获取文件出错：the notice is not UTF-8");
    } else {
        const std::string_view text = engine::Trimmed(answer.body);
        size_t end = 0;
        // Counts characters, not bytes, so the cut never splits one: of 5000 letters with three
        // bytes each, the first 12000 bytes stay.
        for (int letters = 0; letters < MostLetters && end < text.size(); ++letters) {
            engine::NextCharacter(text, end);
        }
        m_noticeText = text.substr(0, end);
    }
}

} // namespace game
