// Groups of screens of which only one is open. No screen is in one yet.
#pragma once

#include "engine/base/Ref.hpp"
#include "game/core/Singleton.hpp"

#include <map>

namespace game {

class BaseMediator;

class WindowLayoutManager : public SingletonObject<WindowLayoutManager> {
public:
    void AddMediator(BaseMediator& baseMediator, int group);
    void ExclusionGroup(const BaseMediator& bm); // closes the others of its group

private:
    std::map<engine::Ref<BaseMediator>, int> m_MediatorIdExclusionDict;
};

} // namespace game
