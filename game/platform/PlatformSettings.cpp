/*
 * Declares the command line options for channel, payments and servers, and carries them over into
 * the settings. Read treats each option alike: a small function stores the value and tells whether
 * it was acceptable.
 */
#include "game/platform/PlatformSettings.hpp"

#include "engine/base/Text.hpp"

namespace game {

const engine::Settings::Extra PlatformSettings::Options = {
    {"channel", "NAME", "the shop that the game comes from, as huawei; appstore if not given"},
    {"payment", "ANSWER", "what comes of payments: ask (as if not given), approve, decline, silent or lost"},
    {"notice", "ADDRESS", "of the folder with the operators' notice"},
    {"time-server", "ADDRESS", "of a web server that knows the time"},
};

void PlatformSettings::Read(const engine::Settings& settings, std::string& problem) {
    // An option that was not given leaves its setting untouched. If several values are wrong, the
    // sentence about the last one checked remains.
    const auto read = [&](const char* option, auto&& take) {
        const auto given = settings.others.find(option);
        if (given != settings.others.end() && !take(given->second)) {
            problem = engine::Concat("The option --", option, " cannot be ", given->second, ".");
        }
    };
    read("channel", [](const std::string& name) {
        const Channel* const channel = Channel::Find(name);
        // An unknown name also falls back to Appstore, but only "appstore" itself, in upper or
        // lower case, passes without a complaint.
        entrySettings.SdkType = channel ? channel->type : eSDKType::Appstore;
        return channel || engine::ToLower(name) == "appstore";
    });
    read("payment", [this](const std::string& name) {
        static const std::map<std::string, std::optional<DesktopHost::Outcome>> outcomes = {
            {"ask", std::nullopt},
            {"approve", DesktopHost::Outcome::Approve},
            {"decline", DesktopHost::Outcome::Decline},
            {"silent", DesktopHost::Outcome::Silent},
            {"lost", DesktopHost::Outcome::Lost},
        };
        const auto found = outcomes.find(name);
        // Both "ask" and an unknown word store nothing here; the return value tells them apart.
        payment = found == outcomes.end() ? std::nullopt : found->second;
        return found != outcomes.end();
    });
    read("notice", [this](const std::string& address) {
        // Both "news" and "news/" end up as "news/".
        noticeFolder = address + (address.ends_with('/') ? "" : "/");
        return true;
    });
    read("time-server", [this](const std::string& address) {
        timeServer = address;
        return true;
    });
}

} // namespace game
