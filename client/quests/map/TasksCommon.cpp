/*
 * Keeps the tasks a hero has seen in the game config, looked up by the hero's name on every call.
 */
#include "client/quests/map/TasksCommon.h"

#include <algorithm>

#include "client/core/player/PlayerModel.h"
#include "client/craft/Base.h"
#include "client/toolkit/Log.h"
#include "common/player/heroes/Character.h"

namespace Trelvane::Client
{
    namespace
    {
        HeroMemory* Memory()
        {
            if (!PlayerModel::I || !Base::I || !PlayerModel::I->Character)
            {
                Log::Warning("No PlayerModel or config not initialize");
                return nullptr;
            }
            auto& memories = Base::I->GameConfig.MemoryList;
            const auto memory = std::ranges::find(memories, PlayerModel::I->Character->Name, &HeroMemory::HeroName);
            // A hero without an entry gives null without a warning. None is created here, so
            // saving then does nothing and checking answers false.
            return memory == memories.end() ? nullptr : &*memory;
        }
    }

    void TasksCommon::SaveTasksSeenHystory(const std::string& lvl)
    {
        // Tested first so that a level is stored only once.
        if (auto* memory = Memory(); memory && !CheckTaskSeenHystory(lvl))
            memory->SeenTasks.push_back(lvl);
    }

    bool TasksCommon::CheckTaskSeenHystory(const std::string& lvl)
    {
        const auto* memory = Memory();
        return memory && std::ranges::find(memory->SeenTasks, lvl) != memory->SeenTasks.end();
    }
}
