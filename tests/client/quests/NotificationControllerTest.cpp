/*
 * Checks how the banner for news behaves once it is put off or closed. Put off, it may wait in
 * Attention and come back later, depending on whether its matter still stands, whether a lesson is
 * due and how long it could be read. Closed, it keeps taps from what lies beneath it for a moment.
 * The tests move the clock or run frames themselves, so no real time has to pass.
 */
#include "client/quests/NotificationController.h"

#include "client/ClientFixture.h"
#include "client/heroes/world/ArtBonusesController.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/ui/Attention.h"
#include "client/ui/UIController.h"
#include "common/player/Times.h"
#include "common/player/progress/EHelp.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/results/InfoMessage.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using NotificationControllerTest = ClientFixture;

    TEST_F(NotificationControllerTest, OnlyWhatIsNotOverComesBackAndAfterTheLessons)
    {
        const auto tryNext = []
        {
            // Attention is asked right after a screen change otherwise. Moving that change back by
            // more than DopDelay leaves the pause behind, so a banner that stays away has another
            // reason.
            UIController::I->LastScreenChange = Times::TimeFromStartup - UIPlayController::DopDelay - 1;
            Attention::LetNextCome();
        };
        const Input keys;
        const Interface screen{{1280, 720}};
        Clone(Templates::Find("UI/UIController"));
        Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        UIController::I->SetStatus(ESubScreen::OuterNormal);
        PlayerModel::SetTutorialStepLocal(ETutorialStep::T05Chests);
        auto& banner = *UIPlayController::I->Notification;
        for (const bool isPlanned : {true, false})
        {
            const auto attack = MakeRef<ReverseAttack>(MapPos(1, 1), MapPos(1, 2));
            attack->Time = Times::After(30);
            // A reference into the player's model: clearing it later calls the attack off for the
            // banner too.
            auto& plan = Model().TerraPlayer->Reverse.Attacks;
            plan = {attack};
            banner.Show(*attack);
            ASSERT_TRUE(banner.IsActive());
            banner.PutOff();
            EXPECT_FALSE(banner.IsActive());

            if (!isPlanned)
                plan.clear();
            // A waiting lesson goes first. Even the attack that is still planned must not come
            // back now, but on the next try, when the list of lessons is empty.
            TutorialHelper::NextHelps = {EHelp::Gold};
            tryNext();
            EXPECT_FALSE(banner.IsActive());
            TutorialHelper::NextHelps.clear();
            tryNext();
            EXPECT_EQ(banner.IsActive(), isPlanned);
        }
    }

    TEST_F(NotificationControllerTest, LongNewsComesBackUnlessItWasThereLongEnoughToBeRead)
    {
        const Input keys;
        const Interface screen{{1280, 720}};
        Clone(Templates::Find("UI/UIController"));
        Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        auto& banner = *UIPlayController::I->Notification;
        for (const float seconds : {4.0F, 11.0F})
        {
            // The list is static and the first round leaves its news there, which would spoil the
            // check of the second.
            Attention::Waiting.clear();
            banner.Show(InfoMessage{});
            // The label is filled after Show, so it is PutOff that meets the 120 letters. Four
            // seconds are too short for them and the news has to wait; after eleven it counts as
            // read.
            banner.MessageText->Content = std::string(120, 'a');
            Times::TimeFromStartup += seconds;
            banner.PutOff();
            EXPECT_EQ(Attention::Waiting.empty(), seconds > 10) << seconds;
        }
    }

    // On a wide screen its button lies over the slot for artefacts that costs crystals.
    TEST_F(NotificationControllerTest, ATapWhereTheAnswerHasJustBeenBuysNothing)
    {
        const Input keys;
        const Interface screen{{1280, 720}};
        Clone(Templates::Find("UI/UIController"));
        Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        auto& bar = *UIPlayController::I->ArtBonuses;
        // Without its own handlers the button buys nothing here, and the counter alone hears the
        // click.
        bar.BuyButton->OnClick.Clear();
        const auto bought = Count(bar.BuyButton->OnClick);
        const auto tap = [&bar]
        {
            // Both are switched on before the click, so that an uncounted tap can't be put down to
            // a hidden button.
            bar.BonusesRoot->SetActive(true);
            bar.BuyButton->SetActive(true);
            bar.BuyButton->Click();
        };
        UIPlayController::I->Notification->Show(InfoMessage{});
        UIPlayController::I->Notification->Close();
        tap();
        EXPECT_EQ(*bought, 0);

        FrameLoop::Current().RunFor(2);
        tap();
        EXPECT_EQ(*bought, 1);
    }
}
