/*
 * Maps a tutorial step to what the interface shows or enables. Each check is a pure function of
 * the step's number, so nothing is remembered between calls and going back a step hides things
 * again. Most checks open at a threshold and stay open, which makes the numeric order of
 * ETutorialStep part of the logic: renumbering a step moves it across these limits. The longer
 * choices, by button and by building, are made in the two functions that are not inline.
 */
#pragma once

#include "common/player/EInnerButton.h"
#include "common/player/progress/ETutorialStep.h"
#include "common/terra/buildings/EBuilding.h"

namespace Trelvane::Common
{
    // What the interface shows at a step of the tutorial.
    struct TutorialOptoinsExt
    {
        // Step 1000 is the first one outside the tutorial. The checks for more than 999 below are
        // its exact opposite, so this limit and theirs must move together.
        static constexpr bool IsTutorial(ETutorialStep s) { return ToNumber(s) < 1000; }
        static constexpr bool IsPlayActive(ETutorialStep s) { return ToNumber(s) > 0; }
        static constexpr bool IsCapitanSit(ETutorialStep s) { return ToNumber(s) < 11; }
        // Overlaps with IsCapitanSit at step 10, where both hold.
        static constexpr bool IsShowCapsule(ETutorialStep s) { return ToNumber(s) > 9; }
        // Opens at 12, so at step 11 the captain no longer sits and the camera is still hidden.
        static constexpr bool IsShowCamera(ETutorialStep s) { return ToNumber(s) > 11; }
        static constexpr bool IsShowPlayerBarLife(ETutorialStep s) { return ToNumber(s) > 19; }
        static constexpr bool IsShowLoot(ETutorialStep s) { return ToNumber(s) > 29; }
        static constexpr bool IsEnabledAvatarChatOpener(ETutorialStep s) { return ToNumber(s) > 39; }
        static constexpr bool IsShowInnerCraft(ETutorialStep s) { return ToNumber(s) > 39; }
        static constexpr bool IsShowPlayerBarPeace(ETutorialStep s) { return ToNumber(s) > 49; }
        static constexpr bool IsShowMap(ETutorialStep s) { return ToNumber(s) > 59; }
        // Runs the other way from its neighbours: it holds up to step 100 and then ends.
        static constexpr bool IsNeedShowMore(ETutorialStep s) { return ToNumber(s) < 101; }
        static constexpr bool IsShowPlayerBarWarProgress(ETutorialStep s) { return ToNumber(s) > 119; }
        static constexpr bool IsShowTaskButton(ETutorialStep s) { return ToNumber(s) > 119; }
        static constexpr bool IsShowPathButton(ETutorialStep s) { return ToNumber(s) > 119; }
        static constexpr bool IsShowBuildings(ETutorialStep s) { return ToNumber(s) > 119; }
        static constexpr bool IsEnabledBuildings(ETutorialStep s) { return ToNumber(s) > 119; }
        // Opens at 122, two numbers after the buildings and the task button, which open at 120.
        static constexpr bool IsShowPlayerBarCitizens(ETutorialStep s) { return ToNumber(s) > 121; }
        static constexpr bool IsShowResourceOpener(ETutorialStep s) { return ToNumber(s) > 200; }
        // Step 0 also counts, unlike for the resource opener, which otherwise has the same limit.
        static constexpr bool IsShowDrons(ETutorialStep s) { return ToNumber(s) > 200 || ToNumber(s) == 0; }
        // From 201 to 209 the opener is shown while the resources themselves are not.
        static constexpr bool IsShowResources(ETutorialStep s) { return ToNumber(s) > 209; }
        static constexpr bool IsShowDelivery(ETutorialStep s) { return ToNumber(s) > 229; }
        static constexpr bool IsShowShopDrons(ETutorialStep s) { return ToNumber(s) > 229; }
        static constexpr bool IsShowUsePanel(ETutorialStep s) { return ToNumber(s) > 299; }
        static constexpr bool IsShowAllies(ETutorialStep s) { return ToNumber(s) > 319; }
        static constexpr bool IsShowProgressTree(ETutorialStep s) { return ToNumber(s) > 319; }
        static constexpr bool IsShowShopAllies(ETutorialStep s) { return ToNumber(s) > 319; }
        static constexpr bool IsShowMenu(ETutorialStep s) { return ToNumber(s) > 999; }
        static constexpr bool IsShowShop(ETutorialStep s) { return ToNumber(s) > 999; }
        static constexpr bool IsShowShopElements(ETutorialStep s) { return ToNumber(s) > 999; }
        static constexpr bool IsShowShopCollections(ETutorialStep s) { return ToNumber(s) > 999; }
        static constexpr bool IsShowShopDefence(ETutorialStep s) { return ToNumber(s) > 999; }
        static constexpr bool IsShowShopOperations(ETutorialStep s) { return ToNumber(s) > 999; }
        static constexpr bool IsShowShopUpgrades(ETutorialStep s) { return ToNumber(s) > 999; }
        static constexpr bool IsShowShopFlags(ETutorialStep s) { return ToNumber(s) > 999; }
        static constexpr bool IsShowMail(ETutorialStep s) { return ToNumber(s) > 999; }
        static constexpr bool IsShowRespawnSkill(ETutorialStep s) { return ToNumber(s) > 999; }
        static constexpr bool IsShowRespawnLike(ETutorialStep s) { return ToNumber(s) > 999; }
        static constexpr bool IsEnabledHeroGenerator(ETutorialStep s) { return ToNumber(s) > 999; }
        static constexpr bool IsShowInnerWorld(ETutorialStep s) { return ToNumber(s) > 999; }
        // This check and the next two ignore the step, yet keep the same signature so that callers
        // can treat them like the others.
        static constexpr bool IsShowPlayerBarAvatar(ETutorialStep) { return true; }
        static constexpr bool IsShowRespawnCrystall(ETutorialStep) { return true; }
        static constexpr bool IsShowPlayerBarWarAbilities(ETutorialStep) { return false; }

        static bool IsShowInnerButton(ETutorialStep s, EInnerButton button);
        static bool IsShow(ETutorialStep s, EBuilding type); // whether a building is on offer
    };
}
