#include "client/lobby/rewards/WaitingPrizes.h"

#include "client/ClientFixture.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/lobby/rewards/LootboxUIController.h"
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
        auto& battles = Object::Create().AddComponent<SpawnSystem>();
        const auto ofVictory = MakeRef<Lootbox>(), ofDefeat = MakeRef<Lootbox>();

        battles.IsWon = true;
        WaitingPrizes::NoteBattle(ofVictory);
        battles.IsWon = false;
        WaitingPrizes::NoteBattle(ofVictory); // he can choose only now
        EXPECT_TRUE(WaitingPrizes::AreOfVictory(ofVictory));

        WaitingPrizes::NoteBattle(ofDefeat);
        battles.IsWon = true;
        WaitingPrizes::NoteBattle(ofDefeat);
        EXPECT_FALSE(WaitingPrizes::AreOfVictory(ofDefeat));
    }

    TEST_F(WaitingPrizesTest, WhatComesWhileHeIsInHisMenuIsShownWhenHeIsBack)
    {
        AllowError("Heroes/Gold"); // the pictures of currencies come with the first scene
        const Input pointer;
        const Interface screen{{1280, 720}};
        Clone(Templates::Find("UI/UIController"));
        UIController::Game3d = &Object::Create("World");
        Receive(EventCode::VictoryPrizes, Lootbox(), Key::VictoryPrizes);

        Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        UIController::I->SetStatus(ESubScreen::OuterNormal);
        FrameLoop::Current().RunFor(1);
        EXPECT_TRUE(UIObjects::IsActive<LootboxUIController>());
    }
}
