/*
 * Brings a test onto the map of the neighbours and lets it act there. The SocialRoad methods
 * change the server's stored world between runs, while the free functions drive the client during
 * a run. OpenMap comes first, since the helpers that find or tap things read Map::I. A camp or
 * biome is found as a view, turned into a pixel by the map's camera and pressed; TapThing ends in
 * the focus and LeaveFocus returns to the whole map.
 */
#include "roads/SocialRoad.h"

#include <cmath>

#include "client/core/player/PlayerModel.h"
#include "client/socialmap/map/LocationSocialMapControl.h"
#include "client/socialmap/map/MapPlace.h"
#include "client/socialmap/map/SocialMapPlayerController.h"
#include "client/socialmap/menus/BiomsInfoController.h"
#include "client/socialmap/menus/MenuBiomController.h"
#include "client/terrain/view/CameraSystem.h"
#include "common/player/Player.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/actions/SocialRound.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/texts/FileResource.h"
#include "common/texts/TextTables.h"
#include "platform/interface/Interface.h"
#include "platform/physics/FlatCollider.h"
#include "server/Profile.h"
#include "server/Request.h"
#include "server/World.h"
#include "server/social/SocialPlace.h"

namespace Trelvane::Roads
{
    using namespace Client;
    using Map = SocialMapUIController;

    void SocialRoad::JoinMap()
    {
        TextLocalExt::Init(&FileResource::Load); // the neighbours that it makes up have names
        // Filled inside Arrange and read inside ChangeWorld, so the two steps can't change places.
        std::string id;
        Arrange([&](Trelvane::Server::Profile& profile) { id = profile.Id(); });
        Server.ChangeWorld(
            [&](Trelvane::Server::World& world)
            {
                // The server's own entry function is called directly, with an empty table and a
                // session in which only Me is set, so no client has to take part.
                const Trelvane::Network::Table nothing;
                Trelvane::Server::Session session;
                session.Me = world.Profiles.Get(id);
                Trelvane::Server::Request request(world, session, nothing);
                Trelvane::Server::EnterSocialMap(request, "");
            });
    }

    void SocialRoad::ChangeMap(const MapChange& change)
    {
        // Both ids come from the profile, so the player must already have a place on a map, as
        // after JoinMap.
        std::string map, own;
        Arrange(
            [&](Trelvane::Server::Profile& profile)
            {
                map = profile.Player->SocialMap;
                own = profile.Player->_id;
            });
        Server.ChangeWorld(
            [&](Trelvane::Server::World& world)
            {
                // The change works on the stored map itself and gets the player's entry out of
                // that same map, so both arguments show the same state.
                auto& stored = world.SocialMaps.Get(map)->Edit();
                change(stored, *stored.GetSocmapPlayer(own));
            });
    }

    void SocialRoad::PassRounds(int count)
    {
        ChangeMap(
            [count](SocialMapInfo& map, const SocialMapPlayer&)
            {
                // PassRounds(3) plays rounds 1, 2 and 3; a second call begins at 1 again.
                for (int round = 1; round <= count; ++round)
                    SocialRound::Play(map, round);
            });
    }

    void SocialRoad::LetRoundBeDue()
    {
        // The statement has no condition, so it reaches every stored map: a round of 8 becomes 7.
        // Repeated calls add up.
        Server.ChangeWorld([](Trelvane::Server::World& world)
                           { world.Database.Write("UPDATE socialMaps SET round = round - 1"); });
    }

    void SocialRoad::StopRounds()
    {
        // A round of 8 becomes 1008, which puts the next one far out of reach. A later
        // LetRoundBeDue takes back only one of the thousand.
        Server.ChangeWorld([](Trelvane::Server::World& world)
                           { world.Database.Write("UPDATE socialMaps SET round = round + 1000"); });
    }

    bool IsMapShown()
    {
        // Map::state also tells the whole map from the focus: TapThing waits until it is gone,
        // LeaveFocus until this check holds again.
        return Map::I && Map::PlayerCurrent && Map::state && Map::stateOne;
    }

    void OpenMap(ScriptedPlayer& player)
    {
        player.Await("the map's first arrival", [] { return PlayerModel::I->SocialMap != nullptr; });
        CameraSystem::I->GotoSocial();
        player.Await("the clouds", [] { return Map::I.Get() != nullptr; });
        player.AwaitServer([] { return IsMapShown(); });
        player.Wait(3);
    }

    Vector2 PixelOf(const Component& view)
    {
        // Holds only for the camera's present position, so it has to be asked again after each
        // drag.
        const auto pixel = Map::I->cam->ToPixels(MapPlace::Of(view));
        return {pixel.X, pixel.Y};
    }

    // Whether a tap would hit it: a panel or something else on the map may lie over it.
    static bool IsInReach(const Component& view)
    {
        // The pixel must lie strictly inside the screen, with no panel over it, and the collider
        // found there must belong under the view's object.
        const auto pixel = PixelOf(view), size = Platform::Interface::Current().Size();
        const auto* hit = FlatCollider::At(pixel);
        return pixel.X > 0 && pixel.Y > 0 && pixel.X < size.X && pixel.Y < size.Y &&
               !Platform::Interface::Current().At(pixel) && hit && hit->GetObject().IsBelow(view.GetObject());
    }

    // The map is taken hold of where no panel lies, as near to the middle as that is.
    static void DragMap(ScriptedPlayer& player, Vector2 way)
    {
        constexpr float step = 20;

        const auto middle = Platform::Interface::Current().Size() / 2;
        // A spiral from the middle outwards: each try turns by one radian and goes 20/6 further,
        // so a full turn of about 6.28 tries puts the rings some 21 apart. With a screen 1200 wide
        // it gives up at 600 from the middle, after about 180 tries.
        for (float angle = 0, far = 0; far < middle.X; angle += 1, far += step / 6)
        {
            const auto from = middle + Vector2{std::cos(angle), std::sin(angle)} * far;
            if (!Platform::Interface::Current().At(from))
                return player.Drag(from, way);
        }
        throw std::runtime_error("the map can't be taken hold of");
    }

    void TapThing(ScriptedPlayer& player, const Component& view)
    {
        constexpr int mostDrags = 4;

        // Running out of drags is no error yet: the press still follows, and the wait for the
        // focus decides.
        for (int drags = 0; drags < mostDrags && !IsInReach(view); ++drags)
        {
            // Drags by half of what is missing, so a thing 400 right of the middle gives a drag of
            // 200 to the left. The rest is measured anew in the next round.
            DragMap(player, (Platform::Interface::Current().Size() / 2 - PixelOf(view)) / 2);
            player.Wait(0.5F); // signs that had given way come back
        }
        player.Press(PixelOf(view));
        player.Await("the focus", [] { return !Map::state; });
        player.Wait(0.5F);
    }

    void LeaveFocus(ScriptedPlayer& player)
    {
        player.Tap("#Close");
        player.Await("the whole map", [] { return IsMapShown(); });
        player.Wait(1);
    }

    LocationSocialMapControl& BiomAt(EBiom id)
    {
        for (const auto& view : Map::I->listBiom)
            if (view->BiomId == id)
                return *view;
        throw std::logic_error("there is no such biome");
    }

    SocialMapPlayerController& OwnCamp()
    {
        // Needs Map::PlayerCurrent, for which OpenMap has waited.
        return *Map::I->FindPlayerController(Map::PlayerCurrent.get());
    }

    SocialMapPlayerController& Neighbour()
    {
        SocialMapPlayerController* found = nullptr;
        const auto middle = Platform::Interface::Current().Size() / 2;
        const auto distance = [&](const Component& camp) { return Vector2::Distance(PixelOf(camp), middle); };
        // Takes the camp nearest to the middle of the screen, which needs the least dragging.
        // Inactive views, those without a player and his own are passed over; at equal distance
        // the first one found stays.
        for (const auto* users : {&Map::I->Users1, &Map::I->Users2, &Map::I->Users3, &Map::I->Users4})
            for (const auto& view : users->Instances)
                if (view->IsActive() && view->SocMapPl && view->SocMapPl->Id != PlayerModel::Id() &&
                    (!found || distance(*view) < distance(*found)))
                    found = view.Get();
        return *found;
    }

    void GoTo(ScriptedPlayer& player, EBiom next)
    {
        const auto& rows = Map::I->MenuBiom->Bioms.Instances;
        // Rows are matched by the biome's name, and only those listed in the menu can be chosen,
        // so a farther biome takes several calls, one neighbour at a time.
        const auto row = std::ranges::find(rows, NameOf(next), [](const auto& shown) { return shown->NameBiom; });
        if (row == rows.end())
            throw std::runtime_error("this biome is no neighbour");
        player.Press(MiddleOf(**row));
        player.Await("the next biome", [next] { return Map::I->BiomCurrent->Id == next; });
        player.Wait(1);
    }

    Ref<SocialPerson> OfficerOf(const SocialMapPlayer& player)
    {
        // The first officer in the list is taken, however many there are.
        for (const auto& person : player.Persons)
            if (person->IsKind(ESocialPerson::Officers))
                return person;
        throw std::runtime_error("there is no officer");
    }
}
