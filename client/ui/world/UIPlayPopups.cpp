/*
 * Brings up banners, quest windows and conversations over the world screen. What comes unasked is
 * queued in Attention, as News or as Window, and reads the current state when its turn comes,
 * since the screen or the quest may have changed by then. A conversation that is not yet open goes
 * through the ShowDialog that takes a function: in the horizontal layout it opens the task map and
 * passes the function on, otherwise it shows the panel alone and calls the function itself.
 * OpenDaylik sorts a quest's changes among these ways by duration and action.
 */
#include "client/ui/world/UIPlayController.h"

#include "client/base/info/InfoTitanImageController.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/RequestCounts.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/growth/CharacteristicUIController.h"
#include "client/lobby/rewards/DefeatUIController.h"
#include "client/lobby/rewards/LootBoxesUIController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/NotificationController.h"
#include "client/quests/NotificationPersonController.h"
#include "client/quests/ReportUIController.h"
#include "client/quests/TaskMapControllerBig.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/quests/achievements/AchiverController.h"
#include "client/quests/achievements/AchiverDayliksController.h"
#include "client/socialmap/center/MainTargetUIController.h"
#include "client/toolkit/GameEvents.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/ui/Attention.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/Times.h"
#include "common/player/bonuses/ArtBonuses.h"
#include "common/player/progress/PlayerAchivements.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/requests/DialogCommand.h"
#include "common/protocol/results/InfoMessage.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/dialogs/DialogList.h"
#include "common/quests/goals/ECodex.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/input/Input.h"

// What pops up by itself waits for a quiet moment; and the windows of quests.

namespace Trelvane::Client
{
    namespace
    {
        using Banner = Required<NotificationController> UIPlayController::*;

        // The banner is named by a pointer to a member, so nothing is held of the screen itself
        // while waiting. When the turn comes, the inner star gives the present screen and the
        // outer one the controller in its field. Whatever show needs has to be captured by value,
        // because its caller has long returned.
        template <class Show>
        void OnBanner(Banner banner, Show show)
        {
            Attention::Await(EGuest::News, [banner, show] { show(*(*UIPlayController::I.*banner)); });
        }

        // It has come by itself, under a finger that meant the land.
        void LetRest(const Component& window)
        {
            // A window inside the map puts the buttons of the whole map to rest, since the way out
            // lies beyond the window's own buttons. A window standing alone has just its own to
            // rest.
            const auto* map = window.GetComponentAbove<TaskMapControllerBig>(); // which has the way out, in a moment
            for (auto* button : (map ? map->GetObject() : window.GetObject()).GetComponentsBelow<Button>(true))
                button->RestFor(Attention::Surprise);
        }

        // What somebody is just asking the player would not be asked again.
        void ShowAfterTalk(UIPlayController& screen, const Ref<Daylik>& daylik)
        {
            using Panel = TaskMapQuestControllerSingle;

            // Over the neighbours' map it would wake the land behind that, and a fallen hero has to choose first.
            const bool isAway = !screen.IsActive() || !DefeatUIController::IsRespawned();
            const bool isTalking = Panel::IsDialogShown();
            const bool isOver = daylik->State == EDaylikState::Timeoted; // after a night away, with others at once
            // At once only on a free screen and for a quest that has not run out; a timed-out one
            // waits in the queue even when nobody is talking.
            if (!isAway && !isTalking && !isOver)
                return screen.ShowDialog(daylik, false);
            // The panel is asked only after isTalking has vouched for it. isOver does not count
            // here, so a quest that runs out during its own talk is shown in place, and the flag
            // for the way back is passed on unchanged.
            if (!isAway && isTalking && Panel::I->IsAbout(*daylik)) // made harder, it still leads back to the list
                return screen.ShowDialog(daylik, screen.IsDaylikOpenFromAchiver);
            Attention::Await(EGuest::Window, [daylik] { UIPlayController::I->ShowDialog(daylik, false); });
        }
    }

    // ---- banners ----

    // A window has its title where the banners are. What nobody had the time to read comes again after it.
    void UIPlayController::PutOffNews()
    {
        for (const auto& banner : {Notification, NotificationAchiv})
            if (banner->IsActive())
                banner->PutOff();
        if (UIObjects::IsActive<NotificationPersonController>())
            UIObjects::NotificationPerson()->MakeRoom();
        // The stamp passes the window off as a change of screen that has just happened.
        if (UIController::I) // nor does the next one come while the window is still on its way
            UIController::I->LastScreenChange = Times::TimeFromStartup;
    }

    void UIPlayController::ShowNotification(const std::string& message, EMob from)
    {
        ShowNotification(InfoMessage{.From = from, .Message = message});
    }

    void UIPlayController::ShowNotification(const InfoMessage& message)
    {
        OnBanner(&UIPlayController::Notification, [message](auto& banner) { banner.Show(message); });
    }

    void UIPlayController::ShowNotification(ECodex codex)
    {
        OnBanner(&UIPlayController::Notification, [codex](auto& banner) { banner.Show(codex); });
    }

    // Achievements go to the second banner; the other overloads share Notification.
    void UIPlayController::ShowNotification(const PlayerAchivement& achivement)
    {
        OnBanner(&UIPlayController::NotificationAchiv, [achivement](auto& banner) { banner.Show(achivement); });
    }

    void UIPlayController::ShowSelectedDaylikMessage()
    {
        OnBanner(&UIPlayController::Notification,
                 [](NotificationController& banner)
                 {
                     // The active quest is looked up when the banner's turn comes. If the player
                     // has switched quests meanwhile, the new one is shown; without an informer,
                     // or with a duration other than Main or Task, there is nothing to show.
                     const auto daylik = DaylikTaskInformer::I ? DaylikTaskInformer::I->ActiveDaylik : nullptr;
                     if (daylik && (daylik->Duration == EDuration::Main || daylik->Duration == EDuration::Task))
                         banner.ShowDaylikNonify(daylik);
                 });
    }

    // ---- windows ----

    void UIPlayController::ShowMainTarget()
    {
        if (!UIObjects::Exists<MainTargetUIController>())
            return;
        // Filled first and brought on afterwards, as in ShowReport and ShowChange. The dialog
        // panel further down needs the opposite order.
        const auto window = UIObjects::MainTarget();
        window->Show();
        ShowWindow(ESubScreen::OuterMainTarget, window->GetObject());
    }

    ReportUIController* UIPlayController::ShowReport(const DayReport& report)
    {
        const auto window = UIObjects::Report();
        window->Show(report);
        ShowWindow(ESubScreen::OuterReport, window->GetObject());
        return window;
    }

    void UIPlayController::ShowChange(const CharacterChange& change)
    {
        const auto window = UIObjects::Characteristic();
        window->Show(change);
        ShowWindow(ESubScreen::OuterCharacteristic, window->GetObject());
    }

    // Answers null when the map has no template, so callers have to check before they use it.
    TaskMapControllerBig* UIPlayController::OpenTaskMap(MapStatus status)
    {
        if (!UIObjects::Exists<TaskMapControllerBig>())
            return nullptr;
        const auto map = UIObjects::TaskMap();
        map->SwichView(status, 0);
        map->SetActive(true); // before its conversation is told what to show
        ShowWindow(ESubScreen::OuterMap, map->GetObject());
        // The map brings its own way out, so the screen's closer is taken away once the window is
        // up.
        ShowCloser(false);
        map->OnCloseMap = []
        {
            if (I)
                I->CloseCurrentUI();
            if (DaylikTaskInformer::I)
                DaylikTaskInformer::I->ShowTaskInfo();
        };
        return map;
    }

    TaskMapControllerBig* UIPlayController::OpenTaskMap()
    {
        // A map that is already open is returned as it stands, which keeps the view the player has
        // chosen. Otherwise it is opened with the status Off.
        return UIObjects::IsActive<TaskMapControllerBig>() ? UIObjects::Loaded<TaskMapControllerBig>().Get()
                                                           : OpenTaskMap(MapStatus::Off);
    }

    void UIPlayController::ShowMainDaylik()
    {
        // The informer learns of the quest at once, while the map waits for its turn.
        if (const auto daylik = PlayerModel::I->TerraPlayer->Dayliks->GetMain(); daylik && DaylikTaskInformer::I)
            DaylikTaskInformer::I->ShowTaskInfo(daylik);
        Attention::Await(EGuest::Window,
                         []
                         {
                             // A reference to the static pointer and not a copy: if the controller
                             // first comes into being with OpenTaskMap below, the second test sees
                             // it. A copy would still be null there, and the buttons would get no
                             // rest.
                             const auto& list = AchiverController::I;
                             if (list && list->Dayliks->HasShownStory()) // he has looked by himself
                                 return;
                             I->OpenTaskMap(MapStatus::Achiver);
                             if (list)
                                 LetRest(*list);
                         });
    }

    // ---- dialogs: on the task map where the screen is wide enough for both ----

    void UIPlayController::ShowDialog(std::function<void(TaskMapQuestControllerSingle&)> onOpen)
    {
        if (!UIController::Game3d) // the next land has come, and this screen goes: an upright talk would outlive both
            return;
        if (UIObjects::IsActive<LootBoxesUIController>()) // it is no window of this screen: both would be read at once
            UIObjects::Lootboxes()->SetActive(false);
        if (IsHorisontal)
        {
            // Without a map the conversation is dropped, and onOpen is never called.
            if (auto* map = OpenTaskMap())
                map->ShowDialog(std::move(onOpen));
        }
        else if (UIObjects::Exists<TaskMapQuestControllerSingle>())
        {
            const auto panel = UIObjects::Dialog();
            if (currentUI_ == &panel->GetObject()) // it would go and come back
            {
                // Forgotten before it is switched off, so that ShowWindow does not find this same
                // panel as the old window to be hidden. Going off and on again lets the panel
                // start afresh.
                currentUI_ = nullptr;
                panel->SetActive(false);
            }
            panel->SetActive(true); // before it is told what to show: it forgets that when it comes
            ShowWindow(ESubScreen::OuterMap, panel->GetObject());
            onOpen(*panel);
            ShowCloser(false);
        }
    }

    // The flag is set before the ways part, so it holds for both. A panel already open takes the
    // new quest directly; the longer way would open the map or the panel again.
    void UIPlayController::ShowDialog(const Ref<Daylik>& daylik, bool fromAchiver)
    {
        IsDaylikOpenFromAchiver = fromAchiver;
        if (TaskMapQuestControllerSingle::IsDialogShown())
            TaskMapQuestControllerSingle::I->ShowDialog(daylik);
        else
            ShowDialog([daylik](TaskMapQuestControllerSingle& panel) { panel.ShowDialog(daylik); });
    }

    void UIPlayController::ShowDialog(const std::string& dialog)
    {
        // The dialog is looked up by its name when the panel is ready for it, so the function
        // carries just a copy of the name.
        ShowDialog([dialog](TaskMapQuestControllerSingle& panel)
                   { panel.ShowDialog(DialogList::I.GetDialog(dialog)); });
    }

    void UIPlayController::ShowDialog(ECodex codex)
    {
        ShowDialog([codex](TaskMapQuestControllerSingle& panel) { panel.ShowCodexStart(codex); });
    }

    void UIPlayController::ShowCodex()
    {
        ShowDialog(ECodex::Codex);
    }

    // A talk already open takes the command at once; otherwise it goes through AfterChat. Whether
    // one is open is asked here and not again later. The flag IsDaylikOpenFromAchiver keeps its
    // value, as the command is no quest from the list.
    void UIPlayController::ShowDialog(const DialogCommand& dialog)
    {
        if (TaskMapQuestControllerSingle::IsDialogShown())
            TaskMapQuestControllerSingle::I->ShowDialog(dialog);
        else
            AfterChat(
                [this, dialog]
                {
                    TutorialHelper::PutOff(); // it would lie over the words
                    ShowDialog([dialog](TaskMapQuestControllerSingle& panel) { panel.ShowDialog(dialog); });
                });
    }

    // One tap has three outcomes: a quest that cannot be completed yet opens its talk, one that
    // can is sent to the server, and while an answer is awaited nothing happens.
    void UIPlayController::ShowDialogOrTryFinish(const Ref<Daylik>& daylik)
    {
        if (!ServerComponentsExt::CanComplete(*daylik))
            return ShowDialog(daylik, false);
        // The wait is counted by kind of operation and not by quest, so any unanswered
        // DaylikAction holds back a tap on another finished quest too.
        if (RequestCounts::IsAwaited(OperationCode::DaylikAction)) // the second tap of a nervous finger
            return;
        ServerController::Game->SendDaylikComand(daylik, EDaylikAction::Complete);
        UIImages::ShowUIAnimationGexaedr(Input::PointerPosition());
    }

    // Books the reward of a completed quest first and then chooses how the change is shown. An
    // action without a quest, or one that changes a task, ends before both.
    void UIPlayController::OpenDaylik(const DaylikAction& action)
    {
        constexpr float bannerSeconds = 5;
        const auto& daylik = action.Daylik;
        if (!daylik || action.Action == EDaylikAction::ChangeTask)
            return;
        if (action.Action == EDaylikAction::Complete && daylik->Bonus != EBonus::None) // missions have none
        {
            // The model is changed before the event is raised, so that listeners already find the
            // bonus there.
            PlayerModel::I->TerraPlayer->ArtBonuses->Add(daylik->Bonus, ERarety::Regular);
            GameEvents::OnArtBonusAdd(daylik->Bonus);
        }
        const bool isNew = action.Action == EDaylikAction::Add;
        // It captures by reference and so must be used only within this call. The functions handed
        // to Attention hold their own copy of the quest instead.
        const auto showDialog = [&]
        {
            if (action.Action != EDaylikAction::Take) // he has just closed it
                ShowAfterTalk(*this, daylik);
        };
        switch (daylik->Duration)
        {
        case EDuration::Task:
            if (!isNew)
                showDialog();
            else // it comes by itself: he may be fighting, or placing a building
                Attention::Await(EGuest::Window,
                                 [daylik]
                                 {
                                     // Looked up again, because the captured quest may be gone
                                     // from the list by now; then the answer is null and nothing
                                     // opens.
                                     const auto present = PlayerModel::I->TerraPlayer->Dayliks->GetDaylik(*daylik);
                                     if (!present || present->IsTaked()) // he may have found it in the list
                                         return;
                                     // This way goes past the overload that takes fromAchiver, so
                                     // the flag has to be cleared by hand, or the value of an
                                     // earlier talk would remain.
                                     I->IsDaylikOpenFromAchiver = false;
                                     I->ShowDialog(
                                         [present](TaskMapQuestControllerSingle& panel)
                                         {
                                             panel.ShowDialog(present);
                                             LetRest(panel);
                                         });
                                 });
            break;
        // A row of its own keeps new missions away from the default branch, which would give them
        // a banner.
        case EDuration::Mission: break;
        case EDuration::Main:
            isNew ? ShowMainDaylik() : showDialog();
            // This follows whatever action got this far, even Take, for which showDialog shows
            // nothing.
            if (daylik->Id == ETask::Titan && InfoTitanImageController::I)
                InfoTitanImageController::I->Show();
            break;
        default:
            // Other durations get a banner of five seconds when they are new. Their completion
            // shows nothing here, although its bonus has been added above.
            if (isNew)
                OnBanner(&UIPlayController::Notification,
                         [daylik](auto& banner) { banner.Show(daylik, bannerSeconds); });
        }
    }
}
