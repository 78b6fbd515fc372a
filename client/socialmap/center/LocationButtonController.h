#pragma once

#include <vector>

#include "common/terra/ELocation.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct Location;
}

namespace Trelvane::Client
{
    struct InfoImageController;
    struct SubLocationButtonController;

    // A location on the picture of the planet.
    struct LocationButtonController : Component
    {
        ELocation LocationId = ELocation::None;
        Ref<const Common::Location> Location; // the row of LocationId
        Required<Platform::Button> Button;
        Required<Text> LocationName;
        Required<Image> Progress, Element, Target;
        Required<Text> BonusText, LevelText, LvlText;
        Link<InfoImageController> Message;
        Required<Text> Invites; // a mark: somebody invites him there
        std::vector<Link<SubLocationButtonController>> SubLocations;

        FIELDS_AFTER(Component, LocationId, Button, LocationName, Progress, Element, Target, BonusText, LevelText,
                     LvlText, Message, Invites, SubLocations)
        OPERATIONS(&LocationButtonController::Show)

        bool IsLocked() const;
        void Init();
        void Show(bool show) { SetActive(show); }
        void ShowMessage(bool show);
        void SetReach(bool isSeen); // while another location is looked at, this one takes no taps

        void OnWake() override;
    };
}
