/*
 * Plays longer developer scenarios as routines that pause between their steps. Most steps ask the
 * server for something, and then a fixed wait or a condition gives the answer time to arrive
 * before the next step reads the game's state. Because that state can change during a pause, the
 * routines look up the ground, the quest or the ships anew and end early when something they need
 * is absent.
 */
#include "client/dev/actions/Routines.h"

#include "base/Rounding.h"
#include "client/base/buildings/BuildingList.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/base/grid/GridCell.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/battle/allies/QuestPersonControlSystem.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/RequestCounts.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/dev/actions/HeroActions.h"
#include "client/dev/actions/WorldActions.h"
#include "client/dev/console/DeveloperUIController.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/UIController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/protocol/EServerCommand.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/ELocation.h"
#include "common/terra/EMob.h"
#include "common/terra/buildings/BaseBuildings.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/Util.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client::Console
{
    namespace
    {
        using C = EServerCommand;

        void Cmd(C command)
        {
            DeveloperUIController::Cmd(command);
        }

        // Keeps one extra client going while the routine waits: each check of the condition also
        // services the connection. The end is fixed when Serve is called, and the client is
        // serviced at least once, even with zero seconds. The condition holds its own reference to
        // the client.
        Until Serve(const Ref<GameClient>& client, float seconds)
        {
            return {[client, end = Clock::Seconds() + seconds]
                    {
                        client->Service();
                        return Clock::Seconds() >= end;
                    }};
        }

        // Two more players, one after the other.
        Routine ConnectTwice()
        {
            for (int i = 0; i < 2; ++i)
            {
                // A client of its own, so the player's connection in ServerController::Game is not
                // touched.
                const auto client = MakeRef<GameClient>();
                client->OnStateChange = [](Network::EClientState) {};
                client->DoConnect(EServerHosts::LocalHost);
                co_await Serve(client, 1);
                // The random number makes it unlikely that the two log in alike.
                client->SendLogin("Log", std::to_string(100 + Util::Rand(9900)));
                co_await Serve(client, 0.5F);
                client->Disconnect();
            }
        }

        void Put(Building& building, Vector3 place)
        {
            // X and Z are cut toward zero: 12.7 becomes 12 and -4.2 becomes -4. Y is passed on as
            // it is.
            building.X = ToIntTruncated(place.X);
            building.Y = place.Y;
            building.Z = ToIntTruncated(place.Z);
        }

        void LandShip()
        {
            constexpr int Near = 20;
            const auto ship = MakeRef<Building>();
            ship->Id = EBuilding::TransportShip;
            const auto here = PlayerLinks::PlayerPosition;
            const auto room = GlobalGridController::GetCellsForBuilding(here, Near, ship->GetSize());
            // Without this check the search below would return the end of an empty range, which
            // must not be read.
            if (room.empty())
                return EngineLog::Warning("there is no room for a ship near the hero");
            // Takes the cell nearest to the hero; squared distances give the same order as true
            // ones.
            Put(*ship, (*std::ranges::min_element(room, {}, [here](const auto* cell)
                                                  { return Vector3::SqrDistance(cell->Center, here); }))
                           ->Center);
            ServerController::Game->SendBuildingComand(ship, EBuildingComand::Land);
        }
    }

    void Connects()
    {
        // The routine runs on the console's controller, which must exist.
        DeveloperUIController::I->Run(ConnectTwice());
    }

    Routine BuildMany(int count)
    {
        constexpr int Around = 15;
        // Two of each dron for every building: a count of 10 asks for 20 red and 20 blue.
        ServerController::Game->SendChangeCurrency(2 * count, ECurrency::DronRed);
        ServerController::Game->SendChangeCurrency(2 * count, ECurrency::DronBlue);

        std::vector<EBuilding> kinds;
        // Only kinds of league 0 that pass IsUpgraded are candidates.
        for (const auto& [id, type] : BuildingTypeData::Buildings())
            if (type->League == 0 && EnumsExtensions::IsUpgraded(id))
                kinds.push_back(id);

        for (int i = 0; i < count; ++i)
        {
            // Looked up in each round, as the hero may walk on meanwhile; the routine ends when
            // there is no terra under him.
            const auto* terra = PlayerLinks::GetTerraUnderPlayer();
            if (!terra)
                co_return;
            const auto building = MakeRef<Building>();
            building->Id = Util::Rnd.Pick(kinds);
            // The cells are asked for again each time, since the building before may have taken
            // some. When none are left, fewer than count get built.
            const auto cells =
                GlobalGridController::GetCellsForBuilding(terra->GetRectInt(Around), building->GetSize());
            if (cells.empty())
                co_return;
            Put(*building, Util::Rnd.Pick(cells)->Center);
            CapsuleManager::I->LandBuilding(building, true);
            // One building a frame spreads the work.
            co_await NextFrame();
        }
    }

    Routine SpawnLoadedEffect()
    {
        constexpr auto Effect = EVisualEffect::BuffArmorSpikes;
        EngineLog::Info("Asinc0");
        // Preparing only starts here; the two messages that follow are logged before the routine
        // waits for it.
        const auto loading = Templates::Prepare("Prefabs/Effects/" + NameOf(Effect));
        EngineLog::Info("Asinc1");
        EngineLog::Info("Asinc3");
        // The prefab is fetched and cloned only after this wait, when the loading is over.
        co_await loading;
        auto& hero = PlayerLinks::PlayerTransform->GetObject();
        Clone(PrefabExt::GetPrefab(Effect), {.Parent = &hero,
                                             .Position = PlayerLinks::PlayerTransform->Position() + Vector3{2, 0, 0},
                                             .Rotation = Quaternion()});
        EngineLog::Info("Asinc5");
    }

    Routine SpeedTitan()
    {
        // Each round looks at the current daylik and moves it one step on: get one if there is
        // none, complete it if it can be, or else order its completion. The loop ends only when
        // the titan's task is current and cannot be completed yet.
        while (true)
        {
            const auto page = UIController::I->SubScreen();
            // An open page is closed first, except the normal outer view and the shared map.
            if (page != ESubScreen::OuterNormal && page != ESubScreen::SocialMap && UIPlayController::I)
            {
                UIPlayController::I->CloseCurrentUI();
                co_await Seconds{1};
            }
            const auto& holding = PlayerModel::I->TerraPlayer;
            // Null when the holding, its dayliks or the quest is absent; the three cases are
            // handled alike.
            const auto task = holding && holding->Dayliks ? holding->Dayliks->GetDaylik(EMob::GeneralArgus) : nullptr;
            if (!task)
            {
                Cmd(C::DaylikSpeedup);
                co_await Seconds{1};
                ServerController::Game->SendGetQuest(EMob::Robot4); // the titan's; else the player would be asked which
                QuestPersonControlSystem::I().SpawnQuestPersons();
                // Waits until the quest request is no longer pending, so the next round does not
                // ask for it a second time.
                co_await Until{[] { return !RequestCounts::IsAwaited(OperationCode::SessionQuest); }};
            }
            else if (ServerComponentsExt::CanComplete(*task))
            {
                ServerController::Game->SendDaylikComand(task, EDaylikAction::Complete);
                co_await Seconds{1};
            }
            else if (task->Id != ETask::Titan)
                Cmd(C::DaylikComplete);
            else
                break;
            // The branch that only sends a command has no wait of its own, so without this the
            // loop would spin within one frame.
            co_await NextFrame();
        }

        // A ship is requested only when there is none yet.
        if (GetTitans().empty())
        {
            LandShip();
            co_await Seconds{1};
        }
        SpeedShip();
        co_await Seconds{1};
        // The clock keeps this speed after the routine has ended.
        Clock::SetScale(10);
        for (const auto command : {C::AddDron, C::Collections, C::AddDron, C::Collections})
            Cmd(command);
        // Asked again, because the ship may have landed since the first look, or may still not be
        // there.
        if (const auto ships = GetTitans(); !ships.empty())
            ships.front()->Boost = 20;
    }

    Routine Go()
    {
        constexpr float MeleePower = 15;
        UIController::I->GoToNewLocation(ELocation::T1Landing, ETask::None);
        // The condition below could still hold for the place he is leaving, so the journey gets
        // some time first.
        co_await Seconds{5};
        co_await Until{[] { return GameEvents::IsPlayer && PlayerLinks::IsActive(); }}; // he has landed
        ServerController::Game->SendCaptureTerra(PlayerModel::Id(), {0, 1});
        co_await Seconds{5};
        co_await Until{[] { return PlayerLinks::IsActive(); }}; // the offer to skip the story hides the world

        // From here on there is no more waiting, so the model, the storage and the hero stay the
        // ones that were checked.
        const auto* model = BuildingList::I().Model;
        if (!model || !PlayerLinks::PlayerPerson)
            co_return;
        const auto isStorage = [](const Ref<Building>& building) { return building->Id == EBuilding::ZStorage; };
        const auto storage = std::ranges::find_if(model->Buildings, isStorage);
        if (storage == model->Buildings.end())
            co_return;
        auto& hero = *PlayerLinks::PlayerPerson;
        // He is set down 2 away from the storage's position, not on it.
        hero.Teleport(ClientPositionExt::OnUnitCircle(ClientPositionExt::ToVector3((*storage)->GetTerraPos()), 2));
        hero.IsImmortal = true;
        hero.CombatProfile->RightHand.MeleeDamage.Coef = MeleePower;
        // The sword's row goes to the console only if there is one; the hero's other changes do
        // not depend on it.
        if (DeveloperUIController::I)
            DeveloperUIController::I->InitButton(SetWeapon("Меч двуручный", "Item Flamberge RightHand"));
    }
}
