/*
 * Checks who may claim the player's attention at a given moment, and in what order those who wait
 * are let in. The fixture builds the outer interface with one button and puts the clock far enough
 * from the last change of screen. The first test opens and closes one disturbance after another
 * and compares the list of guests that Attention::MayCome admits. The second queues callbacks with
 * Attention::Await and lets them in one at a time with LetNextCome. Screens, hints and the fallen
 * hero's state are shared statics, so whatever is opened must be closed again before the next
 * check.
 */
#include "client/ui/Attention.h"

#include "client/ClientFixture.h"
#include "client/lobby/rewards/DefeatUIController.h"
#include "client/lobby/rewards/LevelupController.h"
#include "client/lobby/rewards/LootboxUIController.h"
#include "client/quests/NotificationController.h"
#include "client/quests/NotificationPersonController.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/tutorial/help/CommonHelperController.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/windows/LootgetController.h"
#include "client/ui/world/RightCategoryButtonsContoller.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Times.h"
#include "common/player/progress/EHelp.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/results/InfoMessage.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/interface/Widgets.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    class AttentionTest : public ClientFixture
    {
    protected:
        AttentionTest()
        {
            Clone(Templates::Find("UI/UIController"));
            Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
            auto& canvas = Object::Create("Canvas").AddComponent<Canvas>().GetObject();
            Button = &Widgets::Add(canvas, "Button").GetObject().AddComponent<Platform::Button>();
            UIController::I->SetStatus(ESubScreen::OuterNormal);
            PlayerModel::SetTutorialStepLocal(ETutorialStep::T05Chests);
            // Has to come last, because the SetStatus above counts as a change of screen, after
            // which some guests are kept waiting.
            LetRest();
        }

        // Moves the last change of screen back instead of running the loop. With a delay of d at
        // time t it is set to t - d - 1, so the pause is over by one, and no frame has altered
        // anything else meanwhile.
        static void LetRest()
        {
            UIController::I->LastScreenChange = Times::TimeFromStartup - UIPlayController::DopDelay - 1;
        }

        // Asks for each guest in the order of the table and joins the names of those admitted with
        // blanks. The expected strings below are compared as a whole, so they must keep to this
        // order, and a new guest needs an entry both here and in them.
        static std::string WhoMayCome()
        {
            constexpr std::pair<EGuest, const char*> guests[] = {
                {EGuest::Prizes, "prizes"},   {EGuest::Window, "window"},     {EGuest::News, "news"},
                {EGuest::Lesson, "lesson"},   {EGuest::Sign, "sign"},         {EGuest::Words, "words"},
                {EGuest::Captain, "captain"}, {EGuest::Question, "question"}, {EGuest::Talk, "talk"},
                {EGuest::Boxes, "boxes"},     {EGuest::Forge, "forge"},       {EGuest::Scene, "scene"},
                {EGuest::Wave, "wave"},
            };
            std::string all;
            for (const auto& [who, name] : guests)
                if (Attention::MayCome(who))
                    all += (all.empty() ? "" : " ") + std::string(name);
            return all;
        }

        const Input Pointer;
        const Interface Screen{{1280, 720}};
        Link<Platform::Button> Button;
    };

    TEST_F(AttentionTest, EachWaitsForWhatHeWouldDisturb)
    {
        const std::string everybody =
            "prizes window news lesson sign words captain question talk boxes forge scene wave";
        // Gives back a function instead of changing the page at once, so that the table can hold
        // it for later. The page is captured by value, as the parameter is gone by the time the
        // function runs.
        const auto page = [](ESubScreen shown) { return [shown] { UIController::I->SetStatus(shown); }; };
        const auto backToWorld = page(ESubScreen::OuterNormal);
        const auto ring = [this](bool isBlocking)
        {
            return [this, isBlocking]
            {
                const auto circle = TutorialHelper::CircleHelper();
                circle->SetNotBlocking(!isBlocking);
                circle->Show(*Button);
            };
        };
        const auto endHints = [] { TutorialHelper::PutOff(); };
        auto& world = UIPlayController::I->GetObject();
        auto& banner = *UIPlayController::I->Notification;
        // Each Close has to undo all that its Open did. The cases run one after the other in the
        // same world, and the full list is expected again after each of them.
        const struct
        {
            const char* What;
            std::function<void()> Open, Close;
            const char* MayCome;
        } cases[] = {
            {"a window", page(ESubScreen::OuterMarket), backToWorld, "talk forge wave"},
            {"a battle", page(ESubScreen::OuterBattle), backToWorld, "captain talk forge wave"},
            {"the neighbours' map",
             [&]
             {
                 world.SetActive(false);
                 page(ESubScreen::SocialMap)();
             },
             [&]
             {
                 // Setting the status does not by itself undo SetActive(false), so the object is
                 // switched on by hand before the page goes back.
                 world.SetActive(true);
                 backToWorld();
             },
             "wave"},
            {"the choice of a fallen hero",
             [&]
             {
                 DefeatUIController::Fall = DefeatUIController::EFall::Counting;
                 page(ESubScreen::OuterDefeat)();
             },
             [&]
             {
                 // Fall is static and outlives the page. Left at Counting, it would still hold the
                 // guests back in the cases that follow.
                 DefeatUIController::Fall = {};
                 backToWorld();
             },
             "wave"},
            {"prizes", [] { UIObjects::Lootbox()->SetActive(true); }, [] { UIObjects::Lootbox()->SetActive(false); },
             "prizes"},
            {"a new level", [] { UIObjects::Levelup()->SetActive(true); },
             [] { UIObjects::Levelup()->SetActive(false); }, "wave"},
            {"a bubble", [] { TutorialHelper::CommonHelper()->Show("Look"); }, endHints, "prizes question talk forge"},
            {"a ring", ring(true), endHints, "question talk forge"},
            {"a ring in a window",
             [&]
             {
                 page(ESubScreen::OuterMarket)();
                 ring(true)();
             },
             [&]
             {
                 endHints();
                 backToWorld();
             },
             "talk forge"},
            {"a sign", ring(false), endHints, "prizes question talk forge"},
            {"a banner", [&banner] { banner.Show(InfoMessage{.Message = "News"}); }, [&banner] { banner.Close(); },
             "prizes words captain question talk forge wave"},
            {"a chest that came over a banner, and a fight below it",
             [&]
             {
                 // The banner is closed while the chest is open, and a battle comes and goes
                 // beneath it. At the end only the chest is left, and it must still keep everybody
                 // out: neither the banner's end nor the change of pages may lift its hold.
                 banner.Show(InfoMessage{.Message = "News"});
                 UIObjects::Lootget()->Show({});
                 banner.Close();
                 page(ESubScreen::OuterBattle)();
                 backToWorld();
             },
             []
             {
                 UIObjects::Lootget()->OnClickClose();
                 // The chest does not vanish with the click, so the loop runs on until it is gone,
                 // before the full list is expected.
                 FrameLoop::Current().RunFor(1.5F);
             },
             ""},
            {"an errand", [] { TutorialHelper::HoldBack(10); }, [] { TutorialHelper::HoldBack(0); },
             "prizes window words captain question talk boxes forge wave"},
            {"a lesson to come", [] { TutorialHelper::NextHelps = {EHelp::Gold}; },
             [] { TutorialHelper::NextHelps.clear(); },
             "prizes window lesson sign words captain question talk boxes forge scene"},
        };
        // Without this a guest barred from the start would show up as the fault of the first case.
        ASSERT_EQ(WhoMayCome(), everybody);
        for (const auto& [what, open, close, mayCome] : cases)
        {
            open();
            // Opening and closing may change the screen, which alone would bar some guests. The
            // pause is skipped each time, so that the list shows only the effect of the case
            // itself.
            LetRest();
            EXPECT_EQ(WhoMayCome(), mayCome) << what;
            close();
            LetRest();
            EXPECT_EQ(WhoMayCome(), everybody) << what << " is gone";
        }
        // Against the full list, window, news, lesson and scene are missing: these four want a
        // quiet moment after a change, while the others may come at once.
        const std::string afterAChange = "prizes sign words captain question talk boxes forge wave";
        page(ESubScreen::OuterMarket)();
        backToWorld();
        EXPECT_EQ(WhoMayCome(), afterAChange) << "a window has just gone";
        LetRest();
        // No status is set here, yet opening the menu has to start the pause just as a change of
        // page does.
        UIPlayController::I->ShowShopsButton->OnClick();
        EXPECT_EQ(WhoMayCome(), afterAChange) << "he has just opened the menu";
        LetRest();
        EXPECT_EQ(WhoMayCome(), everybody) << "it may stay open";
        RightCategoryButtonsContoller::I->ShowBuildButtonsButton->OnClick();
        EXPECT_EQ(WhoMayCome(), afterAChange) << "and its next page";
    }

    TEST_F(AttentionTest, WhoWaitsComesInHisOwnMomentAndNotOverAWindowThatHasJustOpened)
    {
        std::string came;
        // Clears the name first, so that the answer tells who came in this very call, and an empty
        // string means nobody. The pause is skipped beforehand, so it cannot be the reason for a
        // refusal.
        const auto next = [&came]
        {
            LetRest();
            came.clear();
            Attention::LetNextCome();
            return came;
        };
        TutorialHelper::NextHelps = {EHelp::Gold};
        UIObjects::Lootbox()->SetActive(true);
        // Queued as news, window, talk, but expected below as talk, window, news: each comes when
        // its own moment allows it, not by its place in the queue.
        for (const auto& [who, name] :
             {std::pair{EGuest::News, "news"}, {EGuest::Window, "window"}, {EGuest::Talk, "talk"}})
            Attention::Await(who, [&came, name] { came = name; });
        EXPECT_EQ(next(), "") << "he chooses his prizes";
        // No frame runs in this test, so the object has to go at once for the next call to find it
        // missing.
        UIPlayController::I->GetObject().DestroyNow();
        EXPECT_EQ(next(), "") << "he is in the hero's menu";
        Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        // Nothing is on view that bars the boxes; it is the waiting talk that does. Once the talk
        // has come they are admitted again.
        EXPECT_FALSE(Attention::MayCome(EGuest::Boxes)) << "the talk would close their list";
        EXPECT_EQ(next(), "talk");
        EXPECT_TRUE(Attention::MayCome(EGuest::Boxes));
        EXPECT_EQ(next(), "window");
        EXPECT_EQ(next(), "") << "a lesson is due";
        // Gold was queued at the start of the test. It bars news but not window, which is why the
        // window could come before this line and the news only after it.
        TutorialHelper::NextHelps.clear();
        EXPECT_EQ(next(), "news");
    }
}
