#pragma once

#include "client/core/player/PlayerModel.h"

namespace Trelvane::Client
{
    // What is different in the rest of the game while the story lasts: a question for each. Which parts of the screen
    // each of its steps opens is told by TutorialOptoinsExt.
    struct StoryRules
    {
        // ---- the world ----

        static bool NewsWaitsForLessons() { return PlayerModel::IsTutorial(); }
        static bool PagesOfTheCodexAreShort() { return PlayerModel::IsTutorial(); } // a lesson waits for the banner
        static bool NobodyTalksOfTasks() { return PlayerModel::IsTutorial(); }      // by himself, now and then
        static bool ScenesLeadHim() { return PlayerModel::IsTutorial(); }           // between two quests
        static bool LessonsHoldAutopilot() { return PlayerModel::IsTutorial(); }
        static bool LandsHaveNoStores() { return PlayerModel::IsTutorial(); }
        static bool HasNoPyramids() { return PlayerModel::IsTutorial(); }
        static bool CallsItsAttacks() { return PlayerModel::IsTutorial(); } // at its own times, and for nothing

        // ---- the base ----

        static bool TapRaisesRuin() { return PlayerModel::IsTutorial(); }       // else it points to the price
        static bool AsksNoMoreThanHeHas() { return PlayerModel::IsTutorial(); } // who cannot pay builds all the same
        static bool OffersBuildingsByStep() { return PlayerModel::IsTutorial(); }
        static bool HidesTitan() { return PlayerModel::IsTutorial(); }

        // ---- the beginning of a map ----

        static bool NamesChapterBeforeIt() { return PlayerModel::IsTutorial(); } // and leaves time to read it
        static bool CapsuleIsHardlyDamaged() { return PlayerModel::IsTutorial(); }
        static bool BeginsWithoutGifts() { return PlayerModel::IsTutorial(); } // and the hints behind it

        // ---- other screens ----

        static bool NobodyLeavesTheForge() { return PlayerModel::IsTutorial(); } // before its quest is over
        static bool LocksLobby() { return PlayerModel::IsTutorial(); }
        static bool IsForOneHero() { return PlayerModel::IsTutorial(); } // none is added, none deleted
        static bool HeroesWearPrisoner() { return PlayerModel::IsTutorial(); }
        static bool HasNoOtherLand() { return PlayerModel::IsTutorial(); }
        static bool MapHasOnlyChapters() { return PlayerModel::IsTutorial(); }
        static bool MissionsBeginAnew() { return PlayerModel::IsTutorial(); }
    };
}
