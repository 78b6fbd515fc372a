#pragma once

#include "common/social/map/SocialMapBuilding.h"
#include "platform/interface/Image.h"

namespace Trelvane::Client
{
    // A place of a biome where a mine or a lair may be.
    struct SocialMapMineOrLairController : Component
    {
        Required<Image> Mine, Shadow;
        Required<Image> HeaderProgress;            // somebody is inside
        Required<Image> HeaderProgressNone;        // there is something at all
        Required<Image> IcoHeader, IcoChallendger; // a person of the player's own is inside, or waits

        FIELDS_AFTER(Component, Mine, Shadow, HeaderProgress, HeaderProgressNone, IcoHeader, IcoChallendger)

        Ref<SocialMapBuilding> MineOrLair, Monster;
        bool flag = false; // somebody is inside

        void Show(const Ref<SocialMapBuilding>& m, bool f);
        void UnShow();
        void SelectMineOrLair();
        void ShowMonster(const Ref<SocialMapBuilding>& m);
    };
}
