/*
 * Decides by the number of the tutorial step which inner pages and which buildings are offered.
 * Pages and buildings that the switches don't name are available at every step.
 */
#include "common/player/progress/TutorialOptoinsExt.h"

namespace Trelvane::Common
{
    // In force: the tutorial closes none of these pages.
    bool TutorialOptoinsExt::IsShowInnerButton(ETutorialStep s, EInnerButton button)
    {
        switch (button)
        {
        case EInnerButton::Stats:
        case EInnerButton::Ability:
        case EInnerButton::Classes:
        case EInnerButton::Inventory:
        case EInnerButton::Auction: return !IsTutorial(s);
        default: return true;
        }
    }

    bool TutorialOptoinsExt::IsShow(ETutorialStep s, EBuilding type)
    {
        const int step = ToNumber(s);
        // At step 310 the plant and the harvester are hidden again although they were available
        // before; both return at 320, the step at which the outpost and the radar first appear.
        const bool isWithRefugees = 300 <= step && step < 320; // the base waits meanwhile
        switch (type)
        {
        case EBuilding::Landing:
        case EBuilding::LandingStronghold:
        case EBuilding::LandingDroidFarm:
        case EBuilding::LandingAegis:
        case EBuilding::EcoPlate: return step > 999;
        case EBuilding::TacticOutpost:
        case EBuilding::TacticRadar: return step > 319;
        case EBuilding::TacticPlant: return step >= 200 && !isWithRefugees;
        case EBuilding::TacticHarvester: return step >= 120 && !isWithRefugees;
        case EBuilding::DTurret:
        // Step 0 is let through as well, although steps 1 to 209 are not.
        case EBuilding::DTurretB: return step > 209 || step == 0;
        case EBuilding::EcoAmplifier: return step > 229 || step == 0;
        default: return true;
        }
    }
}
