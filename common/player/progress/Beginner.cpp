#include "common/player/progress/Beginner.h"

#include "common/player/Player.h"
#include "common/player/progress/TutorialOptoinsExt.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Common
{
    Beginner::EStage Beginner::StageOf(const Player& player, const TerraPlayer& holding)
    {
        const auto has = [&](ETutorialExpress hint) { return HasAll(player.Tutorial.Addition, hint); };
        if (TutorialOptoinsExt::IsTutorial(player.Tutorial.TutorialStep))
            return Story;
        if (!has(ETutorialExpress::Daylik))
            return FirstTasks;
        return holding.Reverse.Total < AnnouncedWaves && !has(ETutorialExpress::Achiver) ? FirstWaves : Settled;
    }
}
