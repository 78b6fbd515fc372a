// From the land through the clouds to the map of the neighbours, and what a player does there.

#include "client/core/PlayerModel.h"
#include "client/socialmap/map/LocationSocialMapControl.h"
#include "client/socialmap/map/MapPlace.h"
#include "client/socialmap/map/SocMapBuildingController.h"
#include "client/socialmap/map/SocialMapMonster.h"
#include "client/socialmap/map/SocialMapPlayerController.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "client/terrain/view/CameraSystem.h"
#include "common/player/Player.h"
#include "common/social/SocialMapBuildingBiom.h"
#include "common/social/SocialMapInfo.h"
#include "common/social/SocialMapPlayer.h"
#include "common/terra/holding/TerraPlayer.h"
#include "roads/WorldRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        using Map = SocialMapUIController;

        class SocialRoadTest : public WorldRoad
        {
        };

        bool IsMapShown()
        {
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
            const auto pixel = Map::I->cam->ToPixels(MapPlace::Of(view));
            return {pixel.X, pixel.Y};
        }

        void TapThing(ScriptedPlayer& player, const Component& view)
        {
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
    }

    TEST_P(SocialRoadTest, ThroughTheCloudsAndBack)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                profile.Player->Currencies.AddMoney(ECurrency::Gold, 50'000);
                profile.Player->Currencies.AddMoney(ECurrency::Trofey, 40);
                profile.Player->Collections.AddCollection(ECollection::T1Ether, 7);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                OpenMap(player);
                player.Look("Map");
                TapThing(player, *Map::I->FindPlayerController(Map::PlayerCurrent.get()));
                player.Look("Own");
                LeaveFocus(player);

                TapThing(player, BiomAt(Map::PlayerCurrent->PositionPlayer));
                player.Look("Biom");
                player.Tap("#ToBuilding");
                player.Wait(2);
                player.Look("Spaceport");
                const int gold = PlayerModel::I->GetMoney(ECurrency::Gold);
                player.Tap("#LevelUp");
                player.AwaitServer([&] { return PlayerModel::I->GetMoney(ECurrency::Gold) < gold; });
                LeaveFocus(player);

                player.Tap("#Close");
                player.Await("the land", [] { return !Map::I; });
                player.Wait(3);
                player.Look("Land");
            }));
    }

    WALK(SocialRoadTest, Settings)
}
