// Every kind of building that a player can put up: it lands, works, is hurt, mended and upgraded, and falls.

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/BuildingTypeTable.h"
#include "common/util/EnumsExtensions.h"
#include "roads/BattleRoad.h"
#include "roads/WorldRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // Takes the table of building types row by row and leads each kind that can be put up
        // through a whole life in one running world. Land brings the building down and returns it,
        // Finish ends its construction, and Live does both and then damages, repairs, upgrades and
        // destroys it. The building in the player's model and its view in the scene are two
        // objects, and the steps wait on the one where the change is to be seen. A life ends only
        // when both are gone, so the next kind finds its place free. The profile is made rich
        // beforehand, so that no kind fails for want of means.
        class BuildingKindsRoadTest : public WorldRoad
        {
        };

        // Plates lie under others, a relocator stands only for a moment, and two need a source in the ground.
        bool IsPutUp(const BuildingType& type)
        {
            static constexpr std::array others{EBuilding::EcoPlate,   EBuilding::ZPlate,  EBuilding::FlagBox,
                                               EBuilding::ZRelocator, EBuilding::SBochka, EBuilding::STeplica};
            static constexpr std::array groups{EBuildingGroup::Capsules, EBuildingGroup::Defence,
                                               EBuildingGroup::Upgrades, EBuildingGroup::Supers, EBuildingGroup::Bonus};
            // A type must pass both lists: its id is not among the exceptions and its group is
            // among those admitted. ZRelocator is counted once in the first list and so is left
            // out, whatever its group is.
            return std::ranges::count(others, type.Id) == 0 && std::ranges::count(groups, type.Group) > 0;
        }

        void Send(const Ref<Building>& building, EBuildingComand command)
        {
            ServerController::Game->SendBuildingComand(building, command);
        }

        // Expects that the player has no building of this kind yet. With an older one the wait
        // would end at once, and front might return that one instead of the new. Live keeps this
        // rule by waiting at its end until the kind is gone.
        Ref<Building> Land(ScriptedPlayer& player, EBuilding kind)
        {
            auto& manager = *CapsuleManager::I;
            manager.SetNewCapsule(kind);
            player.Wait(0.5F);
            // Walls get one step more than the others: a tap on the ground where the dummy already
            // stands, before the landing is ordered.
            if (EnumsExtensions::IsWall(kind))
                TapWorld(player, manager.Dummy()->Position());
            manager.LandBuilding(nullptr);
            player.Await("its landing", [&] { return !PlayerModel::I->GetBuildings(kind).empty(); });
            UIPlayController::I->CloseCurrentUI();
            return PlayerModel::I->GetBuildings(kind).front();
        }

        // Supers grow by what is brought to them, so twenty deliveries are made by hand. Other
        // kinds are hurried by a command, but only while they are still being built; one that
        // stands already gets none, and the wait below passes at once.
        void Finish(ScriptedPlayer& player, const Ref<Building>& building)
        {
            if (building->GetGroupType() == EBuildingGroup::Supers)
                for (int delivery = 0; delivery < 20; ++delivery)
                    BuildingExt::GetView(*building)->OnBringCollection();
            else if (building->IsBuild())
                Send(building, EBuildingComand::Speedup);
            player.Await("the end of its construction", [&] { return !building->IsBuild(); });
        }

        void Live(ScriptedPlayer& player, EBuilding kind)
        {
            const auto building = Land(player, kind);
            // Held as a Link, so that after the fall it can be asked whether the view still
            // exists.
            const Link view = BuildingExt::GetView(*building);
            Finish(player, building);
            player.Look(NameOf(kind), 1.5F);
            EXPECT_TRUE(view->Person->CombatProfile) << NameOf(kind);

            // A blow of 0.7 against a full health of 1 leaves 0.3. The check asks only for less
            // than 0.5, which leaves room for small differences.
            view->Damage(0.7F);
            EXPECT_LT(building->HP, 0.5F) << NameOf(kind);
            player.Wait(0.3F);
            view->RepairByGold(*PlayerModel::I->Player);
            player.Await("its repair", [&] { return building->IsMaxHP(); });

            if (building->CanUpgrade())
            {
                const auto research = ServerComponentsExt::GetResearch(*building);
                // The number is copied before the upgrade starts. It is read from the research but
                // its growth is awaited on the building: with 1 before, the wait ends when the
                // building itself shows 2.
                const int before = research->Up;
                BuildingList::I().StartUpgrade(building);
                // The speedup makes sense only for an upgrade that is under way, so the walk waits
                // until the view shows time left.
                player.Await("its upgrade", [&] { return view->GetUpgradeTime() > 0; });
                Send(building, EBuildingComand::UpgradeSpeedup);
                player.Await("the end of its upgrade", [&] { return building->Up == before + 1; });
            }

            view->Damage(2);
            view->Damage(1);
            // The building leaves the player's model and its view leaves the scene separately, so
            // each has a wait of its own.
            player.Await("its fall", [&] { return PlayerModel::I->GetBuildings(kind).empty(); });
            player.Await("its going", [&] { return !view; });
        }
    }

    TEST_P(BuildingKindsRoadTest, EachLandsWorksIsMendedUpgradedAndFalls)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                auto& player = *profile.Player;
                auto& holding = profile.Map->EditHolding();
                for (const auto drones : PlayerDrons::DronTypes)
                {
                    player.AddMoney(drones, 900, ECurrencySource::None);
                    holding.Drons.GetDronType(drones).Form = 2;
                }
                player.AddMoney(ECurrency::Gold, 500000, ECurrencySource::None);
                player.Bonuses.Add(EBonus::UskorBuild, 100);
                player.Bonuses.Add(EBonus::UskorUp, 100);
                player.GetCurrentCharacter()->League = holding.Counters.League = 4;
                holding.Counters.AdditionCapsulesPoints = 10;
                holding.Dayliks->QuestPersons.clear();
                // Skins are unlocked, and a kind that is paid for with a bonus gets exactly one:
                // each kind is landed once, so one is enough.
                for (const auto& type : BuildingTypeTable::Rows)
                {
                    if (type.IsSkin())
                        player.Unlock.Skins.push_back(type.Id);
                    if (EnumsExtensions::IsBuildBonus(type.Id))
                        player.Bonuses.Add(EnumsExtensions::ToBonus(type.Id), 1);
                }
                for (const auto& column : profile.Map->Edit().Map.Maps)
                    for (const auto& cell : column)
                        cell->TV = 0;
                Calm(profile); // it takes long enough for a chief to come
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                FixTheDice();
                HeroUnit().IsImmortal = true; // whoever strays to him may not end the work
                PutHero(player, Home() + Platform::Vector3{7, 0, 5});
                // One kind that fails does not end the walk. The exception is caught and reported
                // with the name of the kind, and the open window is closed, so that the next kind
                // does not begin behind it.
                for (const auto& type : BuildingTypeTable::Rows)
                    if (IsPutUp(type))
                        try
                        {
                            Live(player, type.Id);
                        }
                        catch (const std::exception& failure)
                        {
                            ADD_FAILURE() << NameOf(type.Id) << ": " << failure.what();
                            UIPlayController::I->CloseCurrentUI();
                        }
            }));
    }

    WALK(BuildingKindsRoadTest, Once)
}
