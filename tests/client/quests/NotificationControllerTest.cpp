#include "client/quests/NotificationController.h"

#include "client/ClientFixture.h"
#include "common/player/Times.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/input/Input.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using NotificationControllerTest = ClientFixture;

    TEST_F(NotificationControllerTest, WhatIsOverDoesNotComeBack)
    {
        const Input keys;
        const Interface screen{{1280, 720}};
        Clone(Templates::Find("UI/UIController"));
        auto& canvas = Object::Create("Canvas").AddComponent<Canvas>().GetObject();
        auto& banner = *Clone(&Templates::Get<NotificationController>("UI/Quests/Notification"), {.Parent = &canvas});
        for (const bool isPlanned : {true, false})
        {
            const auto attack = MakeRef<ReverseAttack>(MapPos(1, 1), MapPos(1, 2));
            attack->Time = Times::After(30);
            auto& plan = Model().TerraPlayer->Reverse.Attacks;
            plan = {attack};
            banner.Show(*attack);
            ASSERT_TRUE(banner.IsActive());
            banner.PutOff();
            EXPECT_FALSE(banner.IsActive());

            if (!isPlanned)
                plan.clear();
            ASSERT_EQ(UIPlayController::ShowQueue.size(), 1U);
            std::exchange(UIPlayController::ShowQueue, {}).front()();
            EXPECT_EQ(banner.IsActive(), isPlanned);
        }
    }
}
