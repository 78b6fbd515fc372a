/*
 * Switches the panel beside a conversation between its views and keeps State in step with the one
 * on show. The calls that open a view go through SwichView, which turns the other views and the
 * bonus picture off and sets the frame. Effects of the dialog arrive in OnEffect, where State
 * decides who takes them. Enabling the panel empties it for the next conversation.
 */
#include "client/quests/dialog/DialogRightPanelController.h"

#include "base/Records.h"
#include "client/quests/TaskMapControllerBig.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/quests/dialog/ApostateLevelController.h"
#include "client/quests/dialog/CongratuationWindowController.h"
#include "client/quests/dialog/DialogReplikaController.h"
#include "client/quests/dialog/DialogResultsController.h"
#include "client/quests/dialog/LootInfoController.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/tutorial/DialogLogicExt.h"
#include "client/ui/UIObjects.h"
#include "common/player/rewards/Lootbox.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dialogs/DialogEffect.h"
#include "platform/interface/Interface.h"

namespace Trelvane::Client
{
    RECORDS(DialogRightPanelController)

    void DialogRightPanelController::OnWake()
    {
        DialogLogicExt::I().OnEffect.Add(this, &DialogRightPanelController::OnEffect);
        CloseButton->OnClick.Add(this, [] { TaskMapQuestControllerSingle::Close(); });
        BackButton->OnClick.Add(this,
                                []
                                {
                                    if (const auto map = UIObjects::Loaded<TaskMapControllerBig>())
                                        map->SwichMap();
                                });
    }

    void DialogRightPanelController::OnEnable()
    {
        Clear();
    }

    void DialogRightPanelController::Clear()
    {
        // The state of an empty panel is Congratuation with its window hidden, so the first effect
        // that has a result opens that window. ShowFrame(false) must come last, because SwichView
        // turns the frame on for this state.
        SwichView(EState::Congratuation);
        Congratuation->Hide();
        ShowFrame(false);
    }

    bool DialogRightPanelController::IsFull()
    {
        return UIObjects::IsActive<TaskMapControllerBig>();
    }

    void DialogRightPanelController::SwichView(EState state)
    {
        // Event has no view of its own here: all five are turned off and the frame with them.
        State = state;
        Congratuation->SetActive(state == EState::Congratuation);
        Replika->SetActive(state == EState::Replika);
        Results->SetActive(state == EState::Results);
        Daylik->SetActive(state == EState::Daylik);
        Levels->SetActive(state == EState::Levels);
        BonusImage->SetActive(false); // only a daily quest has one
        ShowFrame(state != EState::Event);
        Show();
    }

    // While it is empty, the conversation takes its place.
    void DialogRightPanelController::ShowFrame(bool show)
    {
        constexpr float panel = 388, button = 94; // widths, with the gaps

        Frame->SetEnabled(show);
        const auto screen = Interface::Current().Size();
        // Only a wide screen moves the column: its right edge is set to -388 beside the panel and
        // to -94 without it, where just the buttons need room.
        if (Column && screen.X > screen.Y)
            Column->SetUpperRight({show ? -panel : -button, Column->UpperRight().Y});
    }

    void DialogRightPanelController::Show()
    {
        if (!GetObject().IsActiveSelf())
            SetActive(true);
    }

    void DialogRightPanelController::Hide()
    {
        SetActive(false);
        Log::Error("Hide " + Name());
    }

    void DialogRightPanelController::ShowDaylik(const Ref<Common::Daylik>& daylik)
    {
        Daylik->Show(daylik);
        SwichView(EState::Daylik);
        // Must follow SwichView, which hides the bonus picture whatever the state.
        ShowBonus(*daylik);
    }

    void DialogRightPanelController::ShowBonus(const Common::Daylik& daylik)
    {
        // A missing box and an empty one both leave the picture hidden, and front() is reached
        // only when there is an item.
        const bool hasPrize = daylik.Loot && !daylik.Loot->Items.empty();
        BonusImage->SetActive(hasPrize);
        if (hasPrize)
            BonusImage->Sprite = ImageExt::GetSprite(daylik.Loot->Items.front());
    }

    void DialogRightPanelController::ShowReplika(const std::string& text)
    {
        Replika->Show(text);
        SwichView(EState::Replika);
    }

    void DialogRightPanelController::ShowResults()
    {
        Results->Show();
        SwichView(EState::Results);
    }

    void DialogRightPanelController::ShowCongratuation(const DialogEffect& effect)
    {
        SwichView(EState::Congratuation);
        Congratuation->Show(effect);
    }

    void DialogRightPanelController::ShowCongratuation(const Common::Daylik& daylik)
    {
        SwichView(EState::Congratuation);
        Congratuation->Show(daylik);
    }

    void DialogRightPanelController::ShowLevels(int lvl)
    {
        Levels->Show(lvl);
        SwichView(EState::Levels);
    }

    void DialogRightPanelController::OnEffect(const DialogEffect& effect)
    {
        // Replika and Results share the history: an effect that comes during a replika is added
        // unseen and appears with the next ShowResults. Event draws on the task map if that is
        // loaded. Daylik and Levels ignore effects, so the quest or level on show is not replaced.
        switch (State)
        {
        case EState::Replika:
        case EState::Results: return Results->Show(effect);
        case EState::Event:
            if (const auto map = UIObjects::Loaded<TaskMapControllerBig>())
                map->DrawBrickResult(effect);
            return;
        case EState::Congratuation:
            if (effect.Effect != EResult::None) // a hint leaves nothing to show
                ShowCongratuation(effect);
            return;
        default: return;
        }
    }
}
