/*
 * Moves a map between the view of all of it and a near view of one place, and passes the war
 * states of a location to the buttons of its places. The buttons are gathered once, on waking, and
 * the later steps walk those two lists. FitInto works out the scale of the whole view, to which
 * ScaleMap without arguments returns. A map of a location asks for its wars when it is enabled,
 * and the answer arrives in OnLocationWars.
 */
#include "client/socialmap/center/CenterMapImage.h"

#include <cmath>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/socialmap/center/LocationButtonController.h"
#include "client/socialmap/center/LocationWarController.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "common/operations/LocationWars.h"
#include "common/player/Player.h"
#include "common/protocol/Serialization.h"
#include "common/terra/Location.h"
#include "common/terra/holding/PlayerLocations.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(CenterMapImage)

    void CenterMapImage::OnWake()
    {
        const auto locations = LocationsRoot->GetComponentsBelow<LocationButtonController>(true);
        Locations.assign(locations.begin(), locations.end());
        const auto places = SubLocationsRoot->GetComponentsBelow<SubLocationButtonController>(true);
        SubLocations.assign(places.begin(), places.end());
    }

    void CenterMapImage::OnEnable()
    {
        Listen(ServerController::Game->OnLocationWars, &CenterMapImage::OnLocationWars);
        // The listener is in place before the request goes out, so the answer finds it. A map
        // without an id asks for nothing, and its type is not looked up.
        if (LocationId != ELocation::None && LocationTypeData::Type(LocationId)->Group == ELocationGroup::Location)
            ServerController::Game->SendGetLocationWars(LocationId);
    }

    // ---- near and far ----

    void CenterMapImage::FitInto(Vector2 room)
    {
        const auto size = MapImage->Area().Size();
        // The 1 keeps the map from growing beyond its own size: a map of 1000 x 1000 in a room of
        // 800 x 600 gets 0.6, in a room of 2000 x 2000 it stays at 1.
        Whole = std::min({1.0F, room.X / size.X, room.Y / size.Y});
        GetTransform().SetScale(Whole);
        SizeLocations(1 / std::sqrt(Whole), 0);
    }

    // Their names stay readable on a small planet.
    void CenterMapImage::SizeLocations(float scale, float time)
    {
        for (const auto& location : Locations)
            Tweens::Scale(location->GetTransform(), scale, time);
    }

    void CenterMapImage::ScaleMap()
    {
        SizeLocations(1 / std::sqrt(Whole), MapScaleTime);
        Tweens::Scale(GetTransform(), Whole, MapScaleTime);
        Tweens::MoveLocal(GetTransform(), {}, MapScaleTime);
        AudioCollection::CameraIn();
    }

    Vector2 CenterMapImage::PlaceFor(Vector2 pos, float scale) const
    {
        // Scaling carries a point from pos to pos * scale, so the map is shifted back by that
        // much. With Focus (100, 0), pos (50, 20) and scale 2 the map goes to (0, -40).
        return Focus - pos * scale;
    }

    void CenterMapImage::ScaleMap(Vector2 pos, float scale, bool clamp)
    {
        auto place = PlaceFor(pos, scale);
        if (clamp)
        {
            const auto most = MapImage->Area().Size() / 2;
            // The shift is held to half of the unscaled size: a map 1000 wide at scale 2 reaches
            // 1000 to each side, and moved by at most 500 it still covers 500 on the other side.
            place = {std::clamp(place.X, -most.X, most.X), std::clamp(place.Y, -most.Y, most.Y)};
        }
        DoScaleMap(place, scale, MapScaleTime, true);
    }

    void CenterMapImage::DoScaleMap(Vector2 pos, float scale, float time, bool sounded)
    {
        SizeLocations(1, time);
        Tweens::Scale(GetTransform(), scale, time);
        Tweens::MoveLocal(GetTransform(), {pos.X, pos.Y, 0}, time);
        if (sounded)
            AudioCollection::CameraOut();
    }

    // ---- wars ----

    bool CenterMapImage::IsFirstWar() const
    {
        return !PlayerModel::I->Player->Locations->Get(ELocation::L5KovchegPlayers);
    }

    void CenterMapImage::OnLocationWars(const LocationWars& wars)
    {
        if (wars.Location != LocationId)
            return;
        // The states are overwritten in the message itself, so this has to come before the loop
        // that hands them to the buttons.
        if (IsFirstWar())
            for (const auto& war : wars.Wars)
                war->State = war->LocationId == ELocation::L5KovchegPlayers ? EWarState::Battle : EWarState::BossWin;
        for (const auto& button : SubLocations)
        {
            const auto war = wars.GetWar(button->Id);
            if (!war)
            {
                // A chapter may lack a war; for other groups it is logged, and the button keeps
                // what it showed.
                if (LocationTypeData::Type(button->Id)->Group != ELocationGroup::Chapter)
                    Log::Error(fmt::format("OnLocationWars {0}: no war in {1}", NameOf(button->Id),
                                           Serialization::ToJsonMin(wars)));
            }
            else if (auto* place = dynamic_cast<LocationWarController*>(button.Get()))
                place->Show(*war);
            else
                Log::Error(fmt::format("OnLocationWars {0}: {1} is not SubLocationWarController", NameOf(button->Id),
                                       button->ToText()));
        }
    }

    void CenterMapImage::ShowBorders()
    {
        for (const auto& button : SubLocations)
            if (auto* place = dynamic_cast<LocationWarController*>(button.Get()))
                place->ShowBorder(MapImage->Alpha());
    }
}
