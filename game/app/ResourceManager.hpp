// Reads the static tables while the splash shows. The title comes when both are done.
#pragma once

#include "engine/base/Ref.hpp"
#include "game/core/Singleton.hpp"

#include <string>

namespace game {

class ResourceManager : public SingletonObject<ResourceManager> {
public:
    void StartDownload();     // once the loading screen's panel is there
    void SplashedCompleted(); // once the splash has ended

private:
    static void LoadStaticDataCompleted(const std::string& holder, const engine::Ref<engine::Referable>& table);
};

} // namespace game
