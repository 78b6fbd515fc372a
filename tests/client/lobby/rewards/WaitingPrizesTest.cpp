/*
 * Tests what becomes of victory prizes that arrive late, when the player is already in another
 * battle or in his menu. The battle's end goes through SpawnSystem, the prizes come in as a
 * VictoryPrizes event, and WaitingPrizes holds them until they can be shown. The first test
 * compares what is held after two answers, the second looks at the window that opens in the end.
 */
#include "client/lobby/rewards/WaitingPrizes.h"

#include "client/ClientFixture.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/core/server/RequestCounts.h"
#include "client/lobby/rewards/LootboxUIController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/rewards/Lootbox.h"
#include "common/protocol/ESubScreen.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using WaitingPrizesTest = ClientFixture;

    TEST_F(WaitingPrizesTest, PrizesBelongToTheirOwnBattleHoweverLongTheyWait)
    {
        static constexpr auto Code = OperationCode::RequestVictoryPrizes;
        UIController::Game3d = &Object::Create("World");
        auto& battles = Object::Create().AddComponent<SpawnSystem>();
        // Plays one answer of the server from end to end: first the event with the prizes, then
        // the count of answered requests, then the reply. The count is raised by hand because no
        // real answer passes through here.
        const auto answer = [this]
        {
            Receive(EventCode::VictoryPrizes, Lootbox(), Key::VictoryPrizes);
            ++RequestCounts::Counts[Code].Answered;
            Game().OnReply(Code, true);
        };

        battles.TakeBattleResults(EGerb::Boss);
        // The second battle starts before the prizes of the first have come, which is the case
        // under test.
        GameEvents::RiseOnBattleStart();
        PlayerLinks::IsBattle = true;
        battles.BattleResults->CollectedCP = 50;
        battles.SendAllResults(); // he breaks off the second one
        answer();
        // A copy of what is held after the first answer, to compare with later.
        const auto ofFirst = WaitingPrizes::OfVictory;
        EXPECT_TRUE(ofFirst);
        answer();
        // The second answer comes after the battle that was broken off. It must leave the prizes
        // of the first victory as they were.
        EXPECT_EQ(WaitingPrizes::OfVictory, ofFirst);
    }

    TEST_F(WaitingPrizesTest, WhatComesWhileHeIsInHisMenuIsShownWhenHeIsBack)
    {
        AllowError("Heroes/Gold"); // the pictures of currencies come with the first scene
        const Input pointer;
        const Interface screen{{1280, 720}};
        Clone(Templates::Find("UI/UIController"));
        UIController::Game3d = &Object::Create("World");
        Object::Create().AddComponent<SpawnSystem>().TakeBattleResults(EGerb::DefendTerra);
        // Time passes between the victory and its prizes, while the outer interface doesn't exist
        // yet; the event therefore finds no place to show them.
        FrameLoop::Current().RunFor(6);
        Receive(EventCode::VictoryPrizes, Lootbox(), Key::VictoryPrizes);

        // He comes back: the outer interface is made and its normal state set, with no second
        // event. The window must open from what was kept.
        Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        UIController::I->SetStatus(ESubScreen::OuterNormal);
        FrameLoop::Current().RunFor(1);
        ASSERT_TRUE(UIObjects::IsActive<LootboxUIController>());
        // The title shows that the kept box is still known as that of a victory.
        EXPECT_EQ(UIObjects::Lootbox()->Title->Content, LocalText::Get("LootVictory"));
    }
}
