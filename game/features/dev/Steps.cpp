/*
 * Reads the arguments of journey steps and registers the steps with the engine. Failed checks go
 * through Require, which throws. A step registered with Add passes TheHero first, so without a
 * hero its own code does not run.
 */
#include "game/features/dev/Steps.hpp"

#include "engine/app/Journey.hpp"

#include <sstream>
#include <stdexcept>

namespace game::Steps {

AvatarData& TheHero() {
    const auto& hero = Player().MyAvatarData;
    Require(bool(hero), "there is no hero yet");
    return *hero;
}

void Require(bool done, const char* otherwise) {
    if (!done) {
        throw std::runtime_error(otherwise);
    }
}

std::vector<int32_t> Numbers(const std::string& arguments) {
    std::istringstream text(arguments);
    std::vector<int32_t> numbers;
    for (int32_t number = 0; text >> number;) {
        numbers.push_back(number);
    }
    // Reading ends at the first thing that is no number. "3 x" stops before the end of the text
    // and fails, while an empty text gives an empty list.
    Require(text.eof(), "only numbers are allowed here");
    return numbers;
}

int32_t Number(const std::string& arguments) {
    const std::vector<int32_t> numbers = Numbers(arguments);
    Require(numbers.size() == 1, "one number is needed");
    return numbers[0];
}

void Add(const std::string& name, void (*step)(const std::string& arguments)) {
    engine::Journey::AddStep(name, [step](const std::string& arguments) {
        TheHero();
        step(arguments);
        return true;
    });
}

void AddWithoutHero(const std::string& name, void (*step)(const std::string& arguments)) {
    engine::Journey::AddStep(name, [step](const std::string& arguments) {
        step(arguments);
        return true;
    });
}

} // namespace game::Steps
