#pragma once

#include "common/social/map/EBiom.h"
#include "common/social/map/ESocMapBuilding.h"
#include "platform/interface/Image.h"

namespace Trelvane::Common
{
    struct SocialMapBuildingBiom;
    struct SocialMapPlayer;
}

namespace Trelvane::Client
{
    struct MenuPersonsController;
    struct PersonMoveController;

    // A spaceport or tower on the social map: its level, whether it trades, and who of the player's persons is there.
    struct SocMapBuildingController : Component
    {
        ESocMapBuilding id = ESocMapBuilding::None; // the kind that it draws
        Required<Object> level0, level1, level2;    // looks of the levels 0 and 1, 2, and 3
        Required<Object> IcoQuestion;
        Link<Object> IcoHeader, IcoChallendger; // three marks each: persons inside, and in the queue
        Link<Image> HeaderProgress;

        FIELDS_AFTER(Component, id, level0, level1, level2, IcoQuestion, IcoHeader, IcoChallendger, HeaderProgress)

        Ref<SocialMapBuildingBiom> Biom;
        EBiom IdBiom = EBiom::None;
        int k = 0; // persons of everybody inside

        void Show(const Ref<SocialMapBuildingBiom>& biom, int count);
        void ShowImage(const SocialMapBuildingBiom& biom);
        void Show(EBiom biomId, const Ref<SocialMapPlayer>& mapPlayer, MenuPersonsController& menuPersons,
                  PersonMoveController& person, MenuPersonsController& PersonsInEncounter);
        void UnShow();
    };
}
