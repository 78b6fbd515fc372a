#pragma once

#include "common/operations/LocationWar.h"
#include "common/terra/ELocation.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct Location;
    struct SubLocation;
}

namespace Trelvane::Client
{
    // A place that belongs to a location: on the planet beside it, or on the location's own map.
    struct SubLocationButtonController : Component
    {
        ELocation Id = ELocation::None;
        Required<Platform::Button> Button;
        Required<Platform::Image> State; // he has passed it
        Required<Platform::Image> Image;
        Required<Text> Info;
        Link<Text> PlaceName;
        Event<EWarState> OnClick;
        Ref<const Common::Location> Location; // the row of Id

        FIELDS_AFTER(Component, Id, Button, State, Image, Info, PlaceName)

        Ref<SubLocation> GetLocation() const; // the player's progress there, or none
        void InitSublocation();
        void ShowSublocation(bool show); // on the planet
        virtual void ShowMap();          // on the location's own map

        void OnWake() override;

    private:
        bool ShowCondition(); // of entering it; whether the player meets it
    };
}
