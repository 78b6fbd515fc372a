/*
 * Checks when SpawnSystem sends its RequestVictoryPrizes requests and how many points each of them
 * carries. Points are gathered in BattleResults, TakeBattleResults puts a result in line, and it
 * goes out some seconds later or at once through SendAllResults. A request without an answer is
 * sent again after the next login. The tests move time by running the frame loop and then read the
 * request counters or the payloads that reached the server.
 */
#include "client/battle/spawning/SpawnSystem.h"

#include <gmock/gmock.h>

#include "client/core/RequestsFixture.h"
#include "client/core/server/RequestCounts.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/UIController.h"
#include "common/player/rewards/ELootbox.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using SpawnSystemTest = RequestsFixture;

    TEST_F(SpawnSystemTest, EachResultHasWhatItsOwnBattleHasEarned)
    {
        auto& battles = Object::Create().AddComponent<SpawnSystem>();
        // BattleResults is looked up at each call, so the points go to whichever result is current
        // at that moment, also after a new battle has begun.
        const auto earn = [&](int points) { battles.BattleResults->CollectedCP += points; };

        earn(100);
        battles.TakeBattleResults(EGerb::Boss);
        FrameLoop::Current().RunFor(1);
        // These 20 come after the boss's result was taken but before it is sent, and they still
        // belong to it: 100 + 20 = 120. The capture that follows finds nothing left.
        earn(20);
        battles.TakeBattleResults(EGerb::CaptureTerra); // of the same battle: its boss has taken all
        FrameLoop::Current().RunFor(1);
        // The start of a battle separates the accounts. The 3 points earned after it go to the
        // next result and not to the boss's.
        GameEvents::RiseOnBattleStart();
        earn(3);
        FrameLoop::Current().RunFor(5);
        battles.TakeBattleResults(EGerb::CaptureTerra);
        FrameLoop::Current().RunFor(6);
        Game().OnConnectToServer(); // the answers are lost
        Game().OnLogged();

        std::vector<int> asked;
        const auto codes = Requests();
        // Both lists are in the order of sending, so the index of a code also finds the request
        // with its parameters.
        for (size_t i = 0; i < codes.size(); ++i)
            if (codes[i] == OperationCode::RequestVictoryPrizes)
            {
                const auto& payload =
                    *Network::Find<Network::Bytes>(server_->Requests[i].Parameters, ToNumber(EParameterCode::BsonData));
                asked.push_back(Serialization::FromBsonA<BattleResult>(payload)->CollectedCP);
            }
        // The boss has 120, the capture of the same battle 0, and the next battle 3. The second
        // half is the same three again, in the same order and with the same points, after the new
        // login.
        EXPECT_THAT(asked, testing::ElementsAre(120, 0, 3, 120, 0, 3));
    }

    TEST_F(SpawnSystemTest, ABattleThatEndsWhileTheConnectionIsLostIsPaidAfterIt)
    {
        static constexpr auto Code = OperationCode::RequestVictoryPrizes;
        const auto sent = [] { return RequestCounts::Counts[Code].Sent; };
        auto& battles = Object::Create().AddComponent<SpawnSystem>();

        battles.TakeBattleResults(EGerb::DefendTerra);
        FrameLoop::Current().RunFor(6);
        ASSERT_EQ(sent(), 1);
        Game().OnConnectToServer();
        Game().OnLogged();
        EXPECT_EQ(sent(), 2);

        // The count of answers is raised by hand to the two requests sent. With nothing left open,
        // the next login must not send a third.
        RequestCounts::Counts[Code].Answered = 2;
        Game().OnReply(Code, true);
        Game().OnLogged();
        EXPECT_EQ(sent(), 2);
    }

    TEST_F(SpawnSystemTest, WhoLeavesTheLandRightAfterAVictoryGetsItsPrizes)
    {
        const auto sent = [] { return RequestCounts::Counts[OperationCode::RequestVictoryPrizes].Sent; };
        const Input pointer;
        const Interface screen{{1280, 720}};
        Clone(Templates::Find("UI/UIController"));
        UIController::Game3d = &Object::Create("World");
        // The system hangs below the world, which is closed while the result still waits. The
        // request has to go out all the same.
        auto& battles = Object::Create("Battles", UIController::Game3d).AddComponent<SpawnSystem>();

        battles.TakeBattleResults(EGerb::CaptureTerra);
        FrameLoop::Current().RunFor(2);
        // Two seconds are too short for the result to have gone out by itself, so the one request
        // counted below was still pending when the land was closed.
        EXPECT_EQ(sent(), 0);
        UIController::I->CloseGame3d(false);
        FrameLoop::Current().RunFor(6);
        EXPECT_EQ(sent(), 1);
    }

    // So does who has fallen, whether he has another life or not.
    TEST_F(SpawnSystemTest, WhoLeavesTheLandInTheMiddleOfABattleGetsWhatItHasEarned)
    {
        const auto sent = [] { return RequestCounts::Counts[OperationCode::RequestVictoryPrizes].Sent; };
        auto& battles = Object::Create().AddComponent<SpawnSystem>();
        battles.BattleResults->CollectedCP = 50;
        battles.SendAllResults();
        EXPECT_EQ(sent(), 0) << "its result has been sent";
        // Outside a battle the 50 points above led to no request. From here on SendAllResults also
        // has to send what the running battle has earned.
        PlayerLinks::IsBattle = true;
        battles.TakeBattleResults(EGerb::Boss); // which takes all that was earned so far
        battles.SendAllResults();
        EXPECT_EQ(sent(), 1);
        // The boss had taken the earlier 50, so SendAllResults made one request and no empty
        // second one. With new points in the running battle, one more follows.
        battles.BattleResults->CollectedCP = 50;
        battles.SendAllResults();
        EXPECT_EQ(sent(), 2);
    }
}
