// The player's settings, and a watch on the frame rate.
#pragma once

#include "game/core/Singleton.hpp"

#include <cstdint>
#include <deque>

namespace game {

enum class eLanguageType {
    None = 0,
    SimpleChinese = 1,
    TraditionalChinese = 2,
    English = 3,
    YinDu = 4,
    TaiGuo = 5,
    Korean = 6,
    YueNan = 7,
    Janpan = 8, // the text table has no texts for this one and the next
    Arab = 9,
};

namespace ComManager {
eLanguageType GetSystemLanguage(); // what a new player starts with
}

class CGameConfig : public SingletonObject<CGameConfig> {
public:
    // --- language ---

    void InitLanguage(); // once at the start: the stored one, else the system's
    eLanguageType LanguageType() const { return m_languageType; }
    bool IsChinese() const { return m_languageType <= eLanguageType::TraditionalChinese; } // no blanks between words
    void SetLanguageType(eLanguageType language) { m_languageType = language; }            // until the program ends
    void ChangeLanguage(eLanguageType next); // for good; screens show it the next time they open

    // --- options, stored as soon as they are set ---

    void Init(); // reads them, each time the title is entered

    bool ShowFlyWord() const { return m_bShowFlyWord; } // numbers fly up in battles
    void SetShowFlyWord(bool show);
    bool ForbidSummon() const { return m_bForbidSummon; }
    void SetForbidSummon(bool forbid);
    bool FailContinue() const { return m_failContinue; } // a lost battle goes on by itself
    void SetFailContinue(bool goOn);
    uint8_t AutoSell() const { return m_byAutoSell; } // dropped equipment: 0 keep, 1 sell, 2 split
    void SetAutoSell(uint8_t way);
    int32_t AutoSellQuality() const { return m_nAutoSellQuality; } // of these qualities: bit quality - 1
    void SetAutoSellQuality(int32_t qualities);

    bool OpenMonsterFade() const { return true; } // monsters fade in and out

    // 0 to 1.
    float GetMaxMusicVolume() const { return m_fMusicVolume; }
    void SetMaxMusicVolume(float volume) { m_fMusicVolume = volume; }
    float GetMaxSoundVolume() const { return 0.9f; }

    // --- frame rate ---

    void CheckFrame(); // at the end of every frame of a battle
    void ClearOuttimeQueue();
    bool LowFps() const; // for whoever could save work: more than 70 % of the last 10 seconds' frames were slow

private:
    void SetLanguage(eLanguageType language);

    eLanguageType m_languageType = eLanguageType::None;
    bool m_bShowFlyWord = true;
    bool m_bForbidSummon = false;
    bool m_failContinue = false;
    uint8_t m_byAutoSell = 0;
    int32_t m_nAutoSellQuality = 0;
    float m_fMusicVolume = 0.8f;

    // Game times.
    std::deque<double> m_dateTimeQueue; // of all frames
    std::deque<double> m_checkQueue;    // of the slow ones
    bool m_covered = false;             // the frames reach back over the whole range
};

} // namespace game
