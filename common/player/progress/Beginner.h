#pragma once

namespace Trelvane::Common
{
    struct Player;
    struct TerraPlayer;

    // How far a player has come in learning the game. Whatever is different for a beginner asks here.
    struct Beginner
    {
        enum EStage
        {
            Story,
            FirstTasks, // that show what tasks are
            FirstWaves,
            Settled
        };

        static constexpr int AnnouncedWaves = 2; // each waits for his answer

        static EStage StageOf(const Player& player, const TerraPlayer& holding);
    };
}
