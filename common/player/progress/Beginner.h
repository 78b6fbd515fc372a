#pragma once

namespace Trelvane::Common
{
    struct Player;

    // Whatever is different for a beginner behind the story asks here.
    struct Beginner
    {
        static constexpr int AnnouncedWaves = 2; // each waits for his answer

        static bool HasFirstTasks(const Player& player); // they show him what tasks are
    };
}
