/*
 * Exercises the requests and server commands with which a developer fills the world: stored
 * building layouts, the social map, boxes sent with a message, dialog effects and operations. The
 * client called boss is the one allowed to do this; where rights matter, Ann sends the same
 * request first and must be refused. A test sends a request, checks its error code and then looks
 * at what came of it, either in the event pushed to a client or in the server's own state.
 */
#include <gmock/gmock.h>

#include "common/operations/LocationOperations.h"
#include "common/operations/Operation.h"
#include "common/player/rewards/Lootbox.h"
#include "common/player/rewards/LootboxInfo.h"
#include "common/protocol/requests/TemplateRequest.h"
#include "common/protocol/results/InfoMessage.h"
#include "common/protocol/results/Templates.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/social/requests/SocialMapRequest.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingTemplate.h"
#include "common/terra/positions/PositionExt.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    class DeveloperTest : public ServerTest
    {
    };

    TEST_F(DeveloperTest, AStoredLayoutIsPutDownElsewhereAsRuins)
    {
        auto &boss = PlayOnMap("boss"), &ann = PlayOnMap("Ann");
        BuildingTemplate layout;
        layout.TerraId = "0-0-0-0_C4";
        layout.Buildings = {MakeRef<Building>()};
        layout.Buildings[0]->Id = EBuilding::DTurret;
        layout.Buildings[0]->X = 4;
        EXPECT_EQ(AskWith(ann, OperationCode::BuildingTemplate, layout), EErrorCode::OperationDenied);
        EXPECT_EQ(AskWith(boss, OperationCode::BuildingTemplate, layout), EErrorCode::Ok);

        // The list is asked for by the TerraId the layout was sent with, so exactly one entry may
        // come back. Its key is what the later request uses to name the layout.
        const TemplateRequest list{ETemplateRequest::BuildingTemplates, layout.TerraId, {}};
        EXPECT_EQ(AskWith(ann, OperationCode::GetTemplate, list), EErrorCode::OperationDenied);
        EXPECT_EQ(AskWith(boss, OperationCode::GetTemplate, list), EErrorCode::Ok);
        const auto stored = boss.Event<Templates>(EventCode::Templates).Ids;
        ASSERT_EQ(stored.size(), 1U);

        // The map may hold ruins already, so only the growth by one and the last entry can be
        // credited to this layout.
        const auto before = MapOf(boss)->Buildings.OldBuildings.size();
        const TemplateRequest wanted{ETemplateRequest::Building, stored.begin()->first, MapPos(2, 2)};
        EXPECT_EQ(AskWith(boss, OperationCode::GetTemplate, wanted), EErrorCode::Ok);
        const auto ruins = MapOf(boss)->Buildings.OldBuildings;
        ASSERT_EQ(ruins.size(), before + 1);
        // The building was stored with X = 4 but must lie at (2, 2), so the place comes from the
        // request and not from the layout.
        EXPECT_EQ(PositionExt::GetMapPos(*ruins.back()), MapPos(2, 2));
    }

    TEST_F(DeveloperTest, TheSocialMapIsPeopledByCommands)
    {
        using C = EServerCommand;
        auto& boss = PlayOnMap("boss");
        EXPECT_EQ(AskWith(boss, OperationCode::SocialMap, SocialMapRequest()), EErrorCode::Ok);
        // Runs a command and returns the social map that the server sends for it. Each call
        // changes the state that the next one starts from, so the calls below must keep their
        // order.
        const auto after = [&](C command)
        {
            EXPECT_EQ(Command(boss, command), EErrorCode::Ok) << NameOf(command);
            return boss.Event<Ref<SocialMapInfo>>(EventCode::SocialMap);
        };
        const auto players = after(C::SocialMapVisibleMonster)->GetAllPlayers().size();
        EXPECT_EQ(after(C::AddPlayersToSocial)->GetAllPlayers().size(), players + 1);
        // Removing the monsters first makes the count of exactly one after the next command
        // meaningful.
        EXPECT_TRUE(after(C::SocialMapDeleteMonster)->Monsters.empty());
        EXPECT_EQ(after(C::SocialMapAddMonster)->Monsters.size(), 1U);
        const auto life = after(C::SocialMapVisibleMonster)->MineOrLair.front()->TimeLife;
        EXPECT_EQ(after(C::SocialDays10)->MineOrLair.front()->TimeLife, life - 10);
    }

    TEST_F(DeveloperTest, TheWordsToABoxWaitForWhoIsAway)
    {
        auto &boss = PlayOnMap("boss"), &ann = PlayOnMap("Ann");
        const auto id = ProfileOf(ann)._id;
        ann.Disconnect();
        // The box must be sent when the server has noticed that Ann is gone, otherwise the case of
        // an absent receiver would not be reached.
        ASSERT_TRUE(Until([&] { return !Server->In().Online.contains(id); }));
        ASSERT_EQ(AskWith(boss, OperationCode::LootSendTo, LootSendTo{MakeRef<Lootbox>(), id, "Thanks for playing!"}),
                  EErrorCode::Ok);

        Reconnect(ann);
        ASSERT_EQ(Login(ann, "Ann", "password"), EErrorCode::Ok);
        ASSERT_EQ(Command(ann, EServerCommand::GameStart), EErrorCode::Ok);
        EXPECT_EQ(ann.Event<InfoMessage>(EventCode::Info).Message, "Thanks for playing!");
    }

    TEST_F(DeveloperTest, WhoTypesAnEffectWrongIsToldWhat)
    {
        auto& boss = PlayOnMap("boss");
        EXPECT_EQ(Ask(boss, OperationCode::DialogEffect, {{ToNumber(EParameterCode::Effect), "Var Met 1"}}),
                  EErrorCode::Ok);
        // The same text without its number is refused, and the reply has to quote the text so that
        // the developer sees which input was meant.
        EXPECT_EQ(Ask(boss, OperationCode::DialogEffect, {{ToNumber(EParameterCode::Effect), "Var Met"}}),
                  EErrorCode::OperationInvalid);
        EXPECT_THAT(LastReply.DebugText, testing::HasSubstr("Var Met"));
    }

    TEST_F(DeveloperTest, OperationsArePeopledByCommands)
    {
        using C = EServerCommand;
        auto& boss = PlayOnMap("boss");
        EXPECT_EQ(Command(boss, C::ReOperations), EErrorCode::Ok); // the first one begins
        // Sums the parties of all operations, so it does not matter which of them the added
        // players joined.
        const auto parties = [&]
        {
            size_t count = 0;
            for (const auto& operation : Server->In().Operations.Read().Operations)
                count += operation->Parties.size();
            return count;
        };
        EXPECT_EQ(Command(boss, C::AddPlayers), EErrorCode::Ok);
        EXPECT_GE(parties(), 10U);
        EXPECT_EQ(Command(boss, C::Raund), EErrorCode::Ok) << "they fight like others";
        EXPECT_EQ(Command(boss, C::RemovePlayers), EErrorCode::Ok);
        EXPECT_EQ(parties(), 0U);
    }
}
