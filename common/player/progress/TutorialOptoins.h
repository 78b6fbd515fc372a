/*
 * Holds how far a player has come in the tutorial and, apart from that, the hints already given,
 * kept as bits so that several can be set at once.
 */
#pragma once

#include <string>

#include "base/Fields.h"
#include "common/player/EInnerButton.h"
#include "common/player/progress/ETutorialExpress.h"
#include "common/player/progress/ETutorialStep.h"
#include "common/terra/buildings/EBuilding.h"

namespace Trelvane::Common
{
    // The player's progress through the tutorial.
    struct TutorialOptoins
    {
        static constexpr int T3DronsCount = 20;

        // A new record counts as finished; the tutorial runs only once a step is set.
        ETutorialStep TutorialStep = ETutorialStep::Finish;
        ETutorialExpress Addition = ETutorialExpress::None; // hints that were given

        FIELDS(TutorialStep, Addition)

        bool IsTutorialStart() const { return TutorialStep == ETutorialStep::T01Start; }
        bool IsAdditionFinished() const;
        std::string ToString() const { return "TutorialStep: " + NameOf(TutorialStep); }
    };
}
