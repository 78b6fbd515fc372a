// Every page of the base, in both languages and both shapes of the screen.

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/base/windows/DefenceUIController.h"
#include "client/core/player/PlayerModel.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/bonuses/BonusUnlockData.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "roads/BaseRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // It adds nothing to WorldRoad and exists to give these tests a suite name of their own,
        // the one WALK takes at the end.
        class BaseWindowsRoadTest : public WorldRoad
        {
        };
    }

    TEST_P(BaseWindowsRoadTest, EveryPageCanBeRead)
    {
        MakeHero(&MakeRich);
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // The first argument is what the finger hits, the second the name under which the
                // page that follows is looked at. A page reached without a tap needs Look alone.
                const auto tap = [&](const std::string& widget, const std::string& picture)
                {
                    player.Tap(widget);
                    player.Look(picture);
                };
                // The capsule is reached as a player would reach it, by touching its building in
                // the world. The shop pages after it are opened by their ESubScreen.
                TapWorld(player, BuildingExt::GetView(*PlayerModel::I->Landing())->GetObject());
                player.Look("Capsule");
                tap("#About", "CapsuleAbout");
                tap("#Options", "Research");

                Open(player, ESubScreen::ShopCapsules, "Capsules");
                tap("#TacticOutpost/About", "CapsuleText");
                Open(player, ESubScreen::ShopEconomy, "Economy");
                tap("#Works1", "EconomyVariants");
                Open(player, ESubScreen::ShopDefence, "Defence");
                tap("#Guns1", "DefenceVariants");
                tap("#FirstVariant", "Ghost");
                // The caption is looked up and not spelled out, because the test is walked in more
                // than one language and a fixed word would be found in only one of them.
                tap(LocalText::Get("BaseForms"), "Forms");
                // This page is opened by a direct call with the type of the building, so no widget
                // has to be found for it first.
                UIObjects::Defence()->ShowInfo(*BuildingTypeData::Type(EBuilding::DTurret), 1);
                player.Look("OneForm");
                tap("#Side", "OneFormAbout");

                Open(player, ESubScreen::ShopDrones, "Drones");
                tap("#Cell2/Form", "Drone");
                tap("#Side", "DroneAbout");
                player.Tap(LocalText::Get("BaseBack"));

                Open(player, ESubScreen::ShopAllies, "Allies");
                tap(LocalText::Get("BaseToBattle"), "AlliesToBattle");
                tap(LocalText::Get("BaseAllKinds"), "AllyKinds");
                player.Tap(LocalText::Get("BaseBack"));
                tap("#Cell2/Form", "Ally");
                tap("#AllFigures", "AllyFigures");
                player.Tap(LocalText::Get("BaseBack"));

                Open(player, ESubScreen::ShopCollections, "Collections");
                tap("#Level3", "CollectionsOfLevel3");
                tap("#Cell1", "Collection");
                Open(player, ESubScreen::ShopElements, "Elements");
                tap("#MetallBlue", "Element");

                Open(player, ESubScreen::ShopUnlock, "Unlocks");
                tap("#Allies", "UnlockAllies");
                tap("#Where", "Whence");
                // Two steps back, because two pages were opened on top of Unlocks: UnlockAllies
                // and then Whence. #Buildings is looked for on the page beneath them.
                player.Tap(LocalText::Get("BaseBack"));
                player.Tap(LocalText::Get("BaseBack"));
                tap("#Buildings", "UnlockBuildings");
                player.Tap(LocalText::Get("BaseBack"));
                tap("#Targets", "UnlockTargets");
                UIPlayController::I->CloseCurrentUI();

                Open(player, ESubScreen::OuterRestore, "Quick");
                tap("#SHowitzer", "QuickOffer");
                UIPlayController::I->CloseCurrentUI();
                Open(player, ESubScreen::ShopFastResources, "Resources");
            }));
    }

    // He is shown what lacks, what it costs, and where else it comes from; once he has it, the turret is built.
    TEST_P(BaseWindowsRoadTest, WhoCannotPayForATurretFindsAWay)
    {
        MakeHero(&MakeRich);
        Arrange(&TakeDrones);
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // Counts anew at each call from the client's own model, so the same function
                // serves for the check that nothing was built and for the wait until something is.
                const auto turrets = [] { return PlayerModel::I->GetBuildings(EBuilding::DTurret).size(); };
                UIPlayController::I->ShowShopWithCategory(ESubScreen::ShopDefence);
                player.Wait(1);
                player.Tap("#Guns1");
                player.Tap("#FirstVariant");
                player.Tap(LocalText::Get("BaseBuild"));
                player.Look("Lacking");
                // The tap on Build must only open the offer. A turret that stood already would
                // have been given to him unpaid.
                EXPECT_EQ(turrets(), 0U);
                player.Tap("#BuyMissing");
                // Build is not tapped a second time: the purchase has to carry on to the building
                // by itself. It is awaited because the count does not change at once.
                player.Await("the turret", [&] { return turrets() == 1; });
                player.Look("Paid", 2);

                // With one turret standing he tries for another and lacks something again. This
                // time he asks where to find it instead of buying it.
                player.Tap(LocalText::Get("BaseBuild"));
                player.Tap("#Find");
                player.Look("WhereFrom", 3);
                EXPECT_FALSE(CapsuleManager::I->Dummy());
                player.Tap("#CloseWindow");
                player.Wait(1);
                player.Look("World");
                // Closing the window must also give the camera back, or it would no longer follow
                // the hero through the world.
                EXPECT_FALSE(CameraSystem::I->BlockTacticalFollowPlayer) << "he looks for his hero";
                // The menu button can be tapped only if no window is left lying over it.
                EXPECT_TRUE(player.CanTap("#OpenMenu"));
            }));
    }

    // TEST_P only defines a test; it runs once for each set of parameters it is given. Settings
    // supplies them here, where other suites take Once or Twice.
    WALK(BaseWindowsRoadTest, Settings)
}
