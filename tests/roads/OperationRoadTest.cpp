// An operation, from forming a party to its coming home.

#include <fstream>

#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "common/operations/LocationOperations.h"
#include "common/operations/Operation.h"
#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationTypeData.h"
#include "common/operations/PlayerOperation.h"
#include "common/operations/PlayerOperations.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/EServerCommand.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/holding/TerraPlayer.h"
#include "roads/WorldRoad.h"
#include "server/World.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        constexpr auto Kind = EOperation::L5Kovcheg1;
        constexpr int Exit = 6; // its last point

        class OperationRoadTest : public WorldRoad
        {
        protected:
            void ChangeOperations(const std::function<void(std::vector<Ref<Common::Operation>>&)>& change)
            {
                Times::SetNow();
                Server.ChangeWorld([&](Trelvane::Server::World& world) { change(world.Operations->Operations); });
            }

            // Who may end a round before its time.
            void MakeDeveloper()
            {
                Trelvane::Server::Settings settings;
                settings.Developers = {Server.IssuedLogin()};
                std::ofstream(Server.Folder() + "/server.conf") << settings.ToText();
            }
        };

        void GiveTroops(Trelvane::Server::Profile& profile)
        {
            auto& player = *profile.Player;
            player.Currencies.Gold = 1000;
            for (const auto drones : {ECurrency::DronYellow, ECurrency::DronBlue, ECurrency::DronRed})
                player.AddMoney(drones, 40, ECurrencySource::War);
            for (const auto& hero : player.Characters)
                hero->Level = 10;
            auto& holding = profile.Map->EditHolding();
            holding.Counters.Loyalists = 1;
            for (const auto ally : {EMob::AllyStalker, EMob::AllyDroidX1})
                holding.Allies.Add(ally, 40);
        }

        const PlayerOperation& Mine()
        {
            return **std::ranges::find(PlayerModel::I->Operations->Operations, Kind, &PlayerOperation::Id);
        }

        void PassRound(ScriptedPlayer& player)
        {
            const auto before = PlayerModel::I->Operations;
            ServerController::Game->SendAddBonus(EServerCommand::Raund);
            player.AwaitServer([&before] { return PlayerModel::I->Operations != before; });
        }

        void OpenCalendar(ScriptedPlayer& player)
        {
            player.Tap("#OpenMenu");
            player.Tap("#Operations");
            player.Await("#Field");
        }

        void SendParty(ScriptedPlayer& player)
        {
            OpenCalendar(player);
            player.Look("Calendar", 2);
            player.Tap("#Field");
            player.Look("Near", 3);
            while (!Mine().Party || Mine().Party->Members.empty()) // chance may choose none
            {
                const auto before = Mine().Party;
                player.Tap("#Own/Form");
                player.AwaitServer([&before] { return Mine().Party != before; });
            }
            player.Look("Formed", 2);
            if (player.CanTap("#Stack1/Frame/Most")) // chance has chosen a kind of which he has more
                player.Tap("#Stack1/Frame/Most");
            player.Tap("#Own/Start");
            player.AwaitServer([] { return Mine().Party->State == EOperationPartyState::Target; });
            player.Look("UnderWay", 2);
        }

        void SeeEncounter(ScriptedPlayer& player)
        {
            while (Mine().Party->Prev == 0)
                PassRound(player);
            player.Look("Arrived", 2);
            player.Tap(fmt::format("#Point{}/Open", Mine().Party->Prev));
            player.Look("Encounter", 2);
            player.Tap("#Garrison");
            player.Look("Garrison", 1);
            player.Tap("#Parties/Orders");
            player.Look("Orders", 1);
            player.Tap("#Parties/Party");
            player.Look("Fight", 3);
        }
    }

    TEST_P(OperationRoadTest, APartySetsOutFightsAndComesHome)
    {
        MakeHero(&GiveTroops);
        MakeDeveloper();
        ChangeOperations([](auto& all)
                         { all = {MakeRef<Common::Operation>(*OperationTypeData::Type(Kind), Times::Now - 60)}; });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                SendParty(player);
                SeeEncounter(player);
            }));

        // The server was stopped between two rounds; the party is about to leave, with its loot.
        ChangeOperations(
            [](auto& all)
            {
                all.resize(1);
                auto& party = *all.front()->Parties.begin()->second;
                all.front()->GetEncounter(Exit).Id = EOperationEncounter::Tumb; // nobody holds it
                party.Enemy = nullptr;
                party.HeroItems = {AnyItem(ECurrency::Trofey, 7)};
                party.Prev = Exit - 1;
                party.Next = party.Target = Exit;
                party.State = EOperationPartyState::Target;
                party.Time = 1;
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                const int trophies = PlayerModel::I->GetMoney(ECurrency::Trofey);
                OpenCalendar(player);
                player.Tap("#Field");
                player.Wait(2);
                PassRound(player);
                player.AwaitServer([=] { return PlayerModel::I->GetMoney(ECurrency::Trofey) >= trophies + 7; });
                EXPECT_EQ(Mine().Party->State, EOperationPartyState::Victory);
                player.Look("Home", 3);
            }));
    }

    WALK(OperationRoadTest, Twice)
}
