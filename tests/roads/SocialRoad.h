#pragma once

#include <functional>
#include <string>

#include "client/socialmap/map/SocialMapUIController.h"
#include "roads/RoundRoad.h"

namespace Trelvane::Roads
{
    // A road over the map of the neighbours.
    class SocialRoad : public RoundRoad
    {
    protected:
        using MapChange = std::function<void(Common::SocialMapInfo&, Common::SocialMapPlayer& own)>;

        // A new hero gets his place there, as when he enters his land for the first time. Between two runs, like all
        // this.
        void JoinMap();

        // What the server has stored of the map on which the latest player lives; between two runs.
        void ChangeMap(const MapChange& change);

        // Without a server.
        void PassRounds(int count);

        // The server plays a round as soon as it starts.
        void LetRoundBeDue();

        // Nothing on the map moves by itself any more, however long the road takes.
        void StopRounds();
    };

    // Out of the land through the clouds, until the map can be tapped.
    void OpenMap(ScriptedPlayer& player);
    bool IsMapShown();

    // Things of the map have no names; he taps where he sees them.
    void TapThing(ScriptedPlayer& player, const Platform::Component& view);
    void LeaveFocus(ScriptedPlayer& player);
    Platform::Vector2 PixelOf(const Platform::Component& view);

    Client::LocationSocialMapControl& BiomAt(Common::EBiom id);
    Client::SocialMapPlayerController& OwnCamp();
    Client::SocialMapPlayerController& Neighbour(); // another player whose camp is seen

    // From the biome in focus over the list of its neighbours.
    void GoTo(ScriptedPlayer& player, Common::EBiom next);

    Ref<Common::SocialPerson> OfficerOf(const Common::SocialMapPlayer& player);
}
