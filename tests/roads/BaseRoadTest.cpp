// A player builds his base up.

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/core/GameClient.h"
#include "client/core/PlayerModel.h"
#include "client/core/ServerComponentsExt.h"
#include "client/core/ServerController.h"
#include "client/ui/LocalText.h"
#include "client/ui/world/UIPlayController.h"
#include "common/protocol/ESubScreen.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/BuildingType.h"
#include "roads/WorldRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        class BaseRoadTest : public WorldRoad
        {
        protected:
            void MakeRichHero()
            {
                MakeHero(
                    [](Trelvane::Server::Profile& profile)
                    {
                        for (const auto drones : PlayerDrons::DronTypes)
                            profile.Player->AddMoney(drones, 200, ECurrencySource::None);
                        profile.Player->Bonuses.Add(EBonus::UskorBuild, 1);
                        auto& holding = profile.Map->EditHolding();
                        holding.Drons.DronYellow().Open = true;
                        if (holding.Allies.Allies.empty())
                            holding.Allies.AddToFirstFreeSlot(EMob::AllyDroidX1, 2);
                        profile.Player->AddMoney(ECurrency::Gold, 50000, ECurrencySource::None);
                        profile.Player->AddMoney(ECurrency::Crystal, 500, ECurrencySource::None);
                    });
            }
        };

        void Open(ScriptedPlayer& player, ESubScreen page)
        {
            UIPlayController::I->ShowShopWithCategory(page);
            player.Wait(1);
        }

        size_t Count(EBuilding kind)
        {
            return PlayerModel::I->GetBuildings(kind).size();
        }
    }

    TEST_P(BaseRoadTest, ATurretIsBuiltAndOutlivesTheRun)
    {
        MakeRichHero();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                TapWorld(player, BuildingExt::GetView(*PlayerModel::I->Landing())->GetObject());
                player.Look("CapsulePanel");

                Open(player, ESubScreen::ShopCapsules);
                player.Look("Capsules");
                Open(player, ESubScreen::ShopDefence);
                player.Look("Kinds");
                player.Tap("#Guns1");
                player.Tap("#FirstVariant");
                player.Look("Ghost");
                const int drones = PlayerModel::I->GetMoney(BuildingTypeData::Type(EBuilding::DTurret)->Currency);
                player.Tap(LocalText::Get("BaseBuild"));
                player.Await("the turret", [] { return Count(EBuilding::DTurret) == 1; });
                player.Look("Built", 6);
                EXPECT_LT(PlayerModel::I->GetMoney(BuildingTypeData::Type(EBuilding::DTurret)->Currency), drones);
                player.Tap(LocalText::Get("BaseForms"));
                player.Look("Forms");
            }));
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer&)
            {
                ASSERT_EQ(Count(EBuilding::DTurret), 1U);
                EXPECT_TRUE(BuildingExt::GetView(*PlayerModel::I->GetBuildings(EBuilding::DTurret).front()));
            }));
    }

    TEST_P(BaseRoadTest, AWallIsDrawnAndATurretUpgraded)
    {
        MakeRichHero();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                const auto& model = PlayerModel::I;
                Open(player, ESubScreen::ShopDefence);
                player.Tap("#Guns1");
                player.Tap("#SecondVariant");
                player.Wait(0.5F);
                const auto post = CapsuleManager::I->Dummy()->Position();
                TapWorld(player, post);
                TapWorld(player, post + Platform::Vector3{2, 0, 0});
                player.Look("WallPlanned");
                player.Tap(LocalText::Get("BaseBuild"));
                player.Await("the wall", [] { return Count(EBuilding::DTurretB) > 0; });
                player.Look("Wall", 3);

                player.Tap("#FirstVariant");
                player.Tap(LocalText::Get("BaseTurn"));
                player.Tap(LocalText::Get("BaseBuild"));
                player.Await("the turret", [] { return Count(EBuilding::DTurret) == 1; });
                player.Tap(LocalText::Get("BaseCancel"));
                const auto turret = model->GetBuildings(EBuilding::DTurret).front();
                ServerController::Game->SendBuildingComand(turret, EBuildingComand::Speedup);
                player.Await("the end of its construction", [&] { return !turret->IsBuild(); });

                auto& view = *BuildingExt::GetView(*turret);
                const int gold = model->GetMoney(ECurrency::Gold);
                player.Tap(LocalText::Get("BaseUpgrade"));
                player.Look("ToUpgrade");
                TapWorld(player, view.GetObject());
                player.Await("its price", [&] { return model->GetMoney(ECurrency::Gold) < gold; });
                player.Look("Upgrading");
            }));
    }

    TEST_P(BaseRoadTest, DronesAndAlliesAreOrderedAndFetched)
    {
        MakeRichHero();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                const auto order = [&](const std::string& picture, const std::function<int()>& count)
                {
                    const int before = count();
                    player.Tap("#Form");
                    player.Tap("#More");
                    player.Tap("#More");
                    player.Look(picture);
                    player.Tap("#Buy");
                    player.Await("the order",
                                 [] { return PlayerModel::I->TerraPlayer->Slots.Slots.front()->HasOrder(); });
                    player.Look(picture + "Ordered");
                    player.Tap("#Hasten");
                    player.Await("the delivery", [&] { return count() == before + 2; });
                };
                auto& holding = *PlayerModel::I->TerraPlayer;
                Open(player, ESubScreen::ShopDrones);
                player.Look("Drones");
                order("Drone", [] { return PlayerModel::I->GetMoney(ECurrency::DronYellow); });

                Open(player, ESubScreen::ShopAllies);
                player.Look("Allies");
                player.Tap(LocalText::Get("BaseAllKinds"));
                player.Look("AllyKinds");
                player.Tap(LocalText::Get("BaseBack"));
                ASSERT_FALSE(holding.Allies.Allies.empty());
                player.Tap("#Form");
                player.Look("Ally");

                Open(player, ESubScreen::ShopCollections);
                player.Tap("#Level2");
                player.Look("Collections");
                player.Tap("#Cell1");
                player.Look("Melt");
                Open(player, ESubScreen::ShopElements);
                player.Look("Elements");
                player.Tap("#MetallBlue");
                player.Look("Element");
                Open(player, ESubScreen::ShopUnlock);
                player.Look("Unlocks");
                player.Tap("#Allies");
                player.Look("UnlockAllies");
                UIPlayController::I->CloseCurrentUI();
                Open(player, ESubScreen::ShopFastResources);
                player.Look("Resources");
            }));
    }

    WALK(BaseRoadTest, Twice)
}
