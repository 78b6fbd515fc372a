/*
 * Tells whether a player has left the story tutorial but does not yet carry the Daylik flag in
 * Tutorial.Addition.
 */
#include "common/player/progress/Beginner.h"

#include "common/player/Player.h"
#include "common/player/progress/TutorialOptoinsExt.h"

namespace Trelvane::Common
{
    bool Beginner::HasFirstTasks(const Player& player)
    {
        return !TutorialOptoinsExt::IsTutorial(player.Tutorial.TutorialStep) &&
               !HasAll(player.Tutorial.Addition, ETutorialExpress::Daylik);
    }
}
