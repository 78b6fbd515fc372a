#pragma once

#include <utility>
#include <vector>

#include "common/quests/ETask.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The script of a chapter of the story.
    struct ChapterController : Platform::Component
    {
        using TargetList = std::vector<std::pair<Platform::Link<Platform::Transform>, Common::ETask>>;

        static inline TargetList Targets; // of the present tasks, each object once; outlives the scene

        FIELDS_AFTER(Component)
    };
}
