/*
 * Keeps the player's options in memory and in the store, picks the language and measures how many
 * recent frames were slow. InitLanguage and Init read the store, and each option's setter writes
 * member and store together. For the frame rate, CheckFrame fills two queues of times, LowFps
 * compares their sizes and ClearOuttimeQueue starts the measurement afresh.
 */
#include "game/core/CGameConfig.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Pictures.hpp"
#include "engine/host/Host.hpp"
#include "engine/host/Platform.hpp"
#include "engine/store/Store.hpp"
#include "game/core/CorePort.hpp"

namespace game {

namespace Store = engine::Store;

eLanguageType ComManager::GetSystemLanguage() {
    const std::string system = engine::Platform::SystemLanguage(); // "zh_CN"
    // Without a '_' find gives npos, and substr then takes the whole text.
    const std::string language = system.substr(0, system.find('_'));
    if (language == "zh") {
        engine::Host* const host = engine::Host::Attached();
        const std::string region = host ? host->Ask("GetSysLangue") : "";
        // Either source is enough for traditional: "zh_CN" with the region "hk" from the host
        // gives it too.
        const bool traditional = system.starts_with("zh_TW") || system.starts_with("zh_HK");
        return traditional || region == "hk" || region == "tw" ? eLanguageType::TraditionalChinese
                                                               : eLanguageType::SimpleChinese;
    }
    constexpr std::pair<const char*, eLanguageType> Known[] = {
        {"id", eLanguageType::YinDu},
        {"ko", eLanguageType::Korean},
        {"th", eLanguageType::TaiGuo},
        {"vi", eLanguageType::YueNan},
    };
    for (const auto& [name, type] : Known) {
        if (language == name) {
            return type;
        }
    }
    return eLanguageType::English;
}

void CGameConfig::InitLanguage() {
    const int32_t stored = Store::GetInt("languagetype");
    // A value outside 1 to 9 is replaced by the system's language, which SetLanguage stores, so
    // the next start finds it and does not ask the system again.
    if (stored < static_cast<int32_t>(eLanguageType::SimpleChinese) ||
        stored > static_cast<int32_t>(eLanguageType::Arab)) {
        SetLanguage(ComManager::GetSystemLanguage());
        return;
    }
    engine::Log::Info("==", stored);
    SetLanguage(static_cast<eLanguageType>(stored));
}

void CGameConfig::ChangeLanguage(eLanguageType next) {
    // Has to come before SetLanguage, which overwrites the old language that the fonts are changed
    // from.
    corePort.UIManager.ResetFont(m_languageType, next);
    SetLanguage(next);
}

void CGameConfig::SetLanguage(eLanguageType language) {
    m_languageType = language;
    Store::SetInt("languagetype", static_cast<int32_t>(language));
}

void CGameConfig::Init() {
    // The present values serve as defaults for keys that are not stored. For the switches only 1
    // means on.
    m_bShowFlyWord = Store::GetInt("showflyword", m_bShowFlyWord) == 1;
    m_bForbidSummon = Store::GetInt("ForbidSummon", m_bForbidSummon) == 1;
    m_failContinue = Store::GetInt("FailContinue", m_failContinue) == 1;
    m_byAutoSell = static_cast<uint8_t>(Store::GetInt("AutoSell", m_byAutoSell));
    m_nAutoSellQuality = Store::GetInt("AutoSellQuality", m_nAutoSellQuality);
}

void CGameConfig::SetShowFlyWord(bool show) {
    m_bShowFlyWord = show;
    Store::SetInt("showflyword", show);
}

void CGameConfig::SetForbidSummon(bool forbid) {
    m_bForbidSummon = forbid;
    Store::SetInt("ForbidSummon", forbid);
}

void CGameConfig::SetFailContinue(bool goOn) {
    m_failContinue = goOn;
    Store::SetInt("FailContinue", goOn);
}

void CGameConfig::SetAutoSell(uint8_t way) {
    m_byAutoSell = way;
    Store::SetInt("AutoSell", way);
}

void CGameConfig::SetAutoSellQuality(int32_t qualities) {
    m_nAutoSellQuality = qualities;
    Store::SetInt("AutoSellQuality", qualities);
}

void CGameConfig::CheckFrame() {
    constexpr float SlowFrame = 0.067f; // seconds of real time
    constexpr double Range = 10;        // seconds of game time

    const double now = engine::Clock::GameTime();
    m_dateTimeQueue.push_back(now);
    if (engine::Pictures::Delta() > SlowFrame) {
        m_checkQueue.push_back(now);
    }
    // A frame time was just added, so the queue is not empty, and a single entry has a span of 0
    // and ends the loop. Times 0, 5 and 10.5 span 10.5: the 0 is dropped, and only such a drop
    // sets m_covered.
    for (; m_dateTimeQueue.back() - m_dateTimeQueue.front() > Range; m_covered = true) {
        m_dateTimeQueue.pop_front();
    }
    while (!m_checkQueue.empty() && m_checkQueue.back() - m_checkQueue.front() > Range) {
        m_checkQueue.pop_front();
    }
}

void CGameConfig::ClearOuttimeQueue() {
    m_dateTimeQueue.clear();
    m_checkQueue.clear();
    m_covered = false;
}

// Stays false after ClearOuttimeQueue until more than the whole range has been seen again. Of 100
// frames 71 slow ones are enough, 60 are not.
bool CGameConfig::LowFps() const {
    return m_covered && m_dateTimeQueue.size() > 4 &&
           static_cast<float>(m_checkQueue.size()) / static_cast<float>(m_dateTimeQueue.size()) > 0.7f;
}

} // namespace game
