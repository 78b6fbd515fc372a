#pragma once

#include <vector>

#include "common/terra/ELocation.h"
#include "platform/interface/Image.h"

namespace Trelvane::Common
{
    struct LocationWars;
}

namespace Trelvane::Client
{
    struct LocationButtonController;
    struct SubLocationButtonController;

    // A map that can be looked at closely: the planet, or the land of a location. Its template is written from
    // assets/Maps.txt.
    struct CenterMapImage : Component
    {
        static constexpr float MapScaleTime = 1; // seconds

        ELocation LocationId = ELocation::None;
        Required<Image> MapImage;
        Required<Object> LocationsRoot, SubLocationsRoot;
        float Whole = 1; // its scale while all of it is seen
        Vector2 Focus;   // where a place that was chosen comes to rest, from the middle of the page
        std::vector<Link<LocationButtonController>> Locations;
        std::vector<Link<SubLocationButtonController>> SubLocations;

        FIELDS_AFTER(Component, LocationId, MapImage, LocationsRoot, SubLocationsRoot, Focus)

        void FitInto(Vector2 room);                          // a low page shows all of it smaller
        void ScaleMap();                                     // all of it
        void ScaleMap(Vector2 pos, float scale, bool clamp); // a place; with clamp the map still covers the page
        void DoScaleMap(Vector2 pos, float scale, float time, bool sounded);
        Vector2 PlaceFor(Vector2 pos, float scale) const; // of the map, so that a place comes to rest

        void OnLocationWars(const LocationWars& wars);
        void ShowBorders(); // of the wars, as far as all of it has faded in

        void OnWake() override;
        void OnEnable() override;

    private:
        void SizeLocations(float scale, float time);

        bool IsFirstWar() const; // he has not fought for this location yet
    };
}
