/*
 * Holds the table of channels, finds rows in it, and translates between an article and the
 * channel's payment text in both directions. Both directions run the row's pattern through Fill:
 * PaymentText puts the article's values in place of the fields, while ReadPaymentText puts in
 * groups of a regular expression and matches the text with it. One pattern therefore serves writer
 * and reader. The rows live as long as the program, so others may keep references to them.
 */
#include "game/platform/Channels.hpp"

#include "engine/base/Text.hpp"
#include "game/core/Common.hpp"
#include "game/tables/ProgressTables.hpp"

#include <algorithm>
#include <regex>

namespace game {

namespace {

using Quit = Channel::Quit;

// Some channels count prices in tenths or hundredths: hence the zeros.
constexpr Channel Channels[] = {
    {eSDKType::Yijie, "Yijie", "", false, "", "", Quit::Never},
    {eSDKType::Oppo, "Oppo", "1000", false, "Login", "{price}00~{name}~{name}", Quit::Host},
    {eSDKType::Jinli, "Jinli", "2000", false, "", "{name}~{price}~{price}", Quit::Host},
    {eSDKType::vivo, "vivo", "3000", true, "", "{price}.00~{name}~{name}~1", Quit::Host, "PlayInterstialVideo"},
    {eSDKType::qihu360, "qihu360", "5000", false, "", "{price}00~{name}~{id}", Quit::Host},
    {eSDKType::Meizu, "Meizu", "6000", true, "", "{price}.00~{name}~{id}", Quit::AskThenHost},
    {eSDKType::Huawei, "Huawei", "4000", true, "Login", "{price}~{name}~{id}", Quit::Ask},
    {eSDKType::Xiaomi, "Xiaomi", "7000", true, "Login", "qv{id}", Quit::Host, "PlayPlasterVideo"},
    {eSDKType::QQ, "QQ", "9000", false, "Login_YouKe", "{id}~{name}~{price}0", Quit::Ask},
    {eSDKType::M4399, "M4399", "8000", true, "", "{price}~{name}", Quit::Ask},
    {eSDKType::Sougou, "Sougou", "10000", false, "", "{name}~{price}", Quit::Host},
    {eSDKType::Ali, "Ali", "11000", true, "", "{name}~{price}~{id}", Quit::Host},
    {eSDKType::Samsung, "Samsung", "12000", false, "Login", "{SamsangPayarg}", Quit::Ask},
    {eSDKType::Lianxiang, "Lianxiang", "13000", false, "", "{LianxiangPayarg}", Quit::Ask},
    {eSDKType::MM, "MM", "14000", true, "Login", "", Quit::Ask},
    {eSDKType::GooglePlay, "GooglePlay", "", false, "", "{id}", Quit::Ask},
};

const Channel* FindIf(auto&& condition) {
    const Channel* const found = std::ranges::find_if(Channels, condition);
    return found == std::end(Channels) ? nullptr : found;
}

// The pattern with a text in the place of each "{field}".
std::string Fill(std::string_view pattern, auto&& textOf) {
    std::string text;
    // Each round moves the text before a field and the field's value over, then cuts both off the
    // pattern. "{price}~{name}" with 6 and Gem grows from "6" to "6~Gem"; what follows the last
    // field is added at the end. Each "{" needs its "}", or the loop would not get past it.
    for (size_t open; (open = pattern.find('{')) != std::string_view::npos;) {
        const size_t close = pattern.find('}', open);
        text.append(pattern.substr(0, open)).append(textOf(pattern.substr(open + 1, close - open - 1)));
        pattern.remove_prefix(close + 1);
    }
    return text.append(pattern);
}

} // namespace

const Channel* Channel::Find(eSDKType wanted) {
    return FindIf([&](const Channel& channel) { return channel.type == wanted; });
}

const Channel* Channel::Find(const std::string& wanted) {
    return FindIf([&](const Channel& channel) { return engine::ToLower(channel.name) == engine::ToLower(wanted); });
}

std::string Channel::PaymentText(const ShopContent& article) const {
    // These are the fields that a row may use; at() throws for others. Article 7, named Gem, at a
    // price of 6 becomes "600~Gem~Gem" for Oppo and "6.00~Gem~7" for Meizu.
    const std::map<std::string_view, std::string> texts = {
        {"id", engine::ToText(article.Key)},
        {"price", engine::ToText(article.Price.empty() ? 0 : article.Price.front())},
        {"name", Common::GetText(article.Name)},
        {"SamsangPayarg", article.SamsangPayarg},
        {"LianxiangPayarg", article.LianxiangPayarg},
    };
    return Fill(payment, [&](std::string_view field) { return texts.at(field); });
}

// By an expression made of the pattern: "{price}.00~{name}~{name}~1" becomes "(\d+).00~([^]*)~\2~1".
PaymentFields Channel::ReadPaymentText(const std::string& text) const {
    std::vector<std::string_view> fields;
    const std::string expression = Fill(payment, [&](std::string_view field) -> std::string {
        // A field's place in the list plus one is the number of its group, because each new field
        // adds exactly one group. A repeated field becomes a reference back to it and must have
        // the same text again. This keeps names with separators whole: in "6.00~a~b~a~b~1" the
        // name can only be "a~b".
        const auto known = std::ranges::find(fields, field);
        if (known != fields.end()) {
            return engine::Concat('\\', known - fields.begin() + 1);
        }
        fields.push_back(field);
        return field == "id" || field == "price" ? "(\\d+)" : "([^]*)";
    });
    constexpr size_t Longest = 1000; // expressions go deep into the stack
    std::smatch found;
    // Texts that are too long or do not fit give three empty fields, which looks the same as a
    // channel that sends none of them.
    if (text.size() > Longest || !std::regex_match(text, found, std::regex(expression))) {
        return {};
    }
    const auto valueOf = [&](std::string_view field) {
        // A field that the pattern lacks stays empty: "qv7" from Xiaomi gives the id 7, but no
        // price and no name.
        const auto place = std::ranges::find(fields, field);
        return place == fields.end() ? std::string() : found[static_cast<size_t>(place - fields.begin()) + 1].str();
    };
    return {valueOf("id"), valueOf("price"), valueOf("name")};
}

} // namespace game
