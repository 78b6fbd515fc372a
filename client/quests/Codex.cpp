/*
 * Keeps the list of explanations that the player has found, saves it, and shows them page by page
 * in the task window. The list is loaded by the first call of CodexTitles() and then held in
 * openTitles; both ways of adding change that copy and save it at once. Its order is also the
 * reading order: past the last page of an entry NextCodex() goes on to the one behind it, or
 * closes. ShowCodexDialog() notes the reader's place in LastCodex and CodexPage, from which the
 * two Next methods go on.
 */
#include "base/Records.h"
#include "client/core/player/SaveList.h"
#include "client/quests/NotificationController.h"
#include "client/quests/TaskMapControllerBig.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/quests/dialog/DialogRightPanelController.h"
#include "client/quests/map/TaskBrick.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioManager.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/protocol/results/ListContainer.h"
#include "common/quests/goals/ECodex.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/TextResource.h"
#include "common/util/Saver.h"
#include "common/util/StringExtensions.h"

// The book of explanations, which is read in the window of the dialogs.
namespace Trelvane::Client
{
    namespace
    {
        using Titles = std::vector<ECodex>;

        // Each player has his own, so they are read anew after a change of player.
        std::optional<Titles> openTitles;

        void Save()
        {
            // openTitles must be filled before this is called; both callers see to it by going
            // through CodexTitles(). Without a Saver the change lives in memory alone.
            if (Saver::I)
                Saver::I->Save(TaskMapQuestControllerSingle::CodexTitlesPath, ListContainer<ECodex>{*openTitles});
        }
    }

    RESETS(Player, openTitles)

    Titles& TaskMapQuestControllerSingle::CodexTitles()
    {
        if (!openTitles)
            openTitles = LoadCodex();
        return *openTitles;
    }

    Titles TaskMapQuestControllerSingle::LoadCodex()
    {
        const auto saved =
            Saver::I ? Saver::I->Load<ListContainer<ECodex>>(CodexTitlesPath) : std::optional<ListContainer<ECodex>>();
        // Nothing saved, or an empty list, gives a list with the one entry Codex, so a loaded list
        // has at least one title.
        return saved && !saved->List.empty() ? saved->List : Titles{ECodex::Codex};
    }

    bool TaskMapQuestControllerSingle::TryAddToCodexInner(ECodex codex)
    {
        auto& titles = CodexTitles();
        if (std::ranges::find(titles, codex) != titles.end())
            return false;
        titles.push_back(codex);
        Save();
        return true;
    }

    void TaskMapQuestControllerSingle::TryAddToCodexInner(const Titles& codex)
    {
        // The given entries come first, then the player's own, and a repeated one keeps its first
        // place: {A, B} merged into {B, C} gives {A, B, C}. The result is built apart, so both
        // sources stay whole while they are read.
        Titles all;
        for (const auto* list : {&codex, &std::as_const(CodexTitles())})
            for (const auto entry : *list)
                if (std::ranges::find(all, entry) == all.end())
                    all.push_back(entry);
        CodexTitles() = std::move(all);
        Save();
    }

    void TaskMapQuestControllerSingle::TryAddToCodex(ECodex codex, ECodexNotify notify)
    {
        // A new entry is announced unless notify is Off, and Immidiate opens the dialog in place
        // of the notification. A known entry is announced for EveryTime alone.
        if (TryAddToCodexInner(codex))
        {
            if (notify == ECodexNotify::Off)
                return;
            if (notify == ECodexNotify::Immidiate)
                return UIPlayController::I ? UIPlayController::I->ShowDialog(codex) : void();
        }
        else if (notify != ECodexNotify::EveryTime)
            return;
        UIPlayController::ShowNotification(codex);
    }

    // ---- reading ----

    void TaskMapQuestControllerSingle::ShowCodexStart(ECodex codex)
    {
        ShownCodex.clear();
        // The chosen entry gets the first brick, even if it is not among the titles; ShownCodex
        // then keeps the loop from drawing it twice.
        ShowCodexBrick(codex);
        for (const auto entry : CodexTitles())
            ShowCodexBrick(entry);
        ShowCodexDialog(codex, 0);
    }

    void TaskMapQuestControllerSingle::ShowCodexBrick(ECodex codex)
    {
        if (!ShownCodex.insert(codex).second)
            return;
        const auto map = UIObjects::Loaded<TaskMapControllerBig>();
        if (!map || !map->IsActive() || map->Status != MapStatus::SmallMap)
            return;
        auto& brick = map->DrawBrickResult(TextLocalExt::LoadInfo(codex).Name);
        SceneComponentsExt::SetOnClick(*brick.Button, [this, codex] { ShowCodexDialog(codex, 0); });
    }

    void TaskMapQuestControllerSingle::ShowCodexDialog(ECodex codex, int page)
    {
        CodexPage = page;
        LastCodex = codex;
        State = EViewState::Codex;
        const auto info = TextLocalExt::LoadInfo(codex);
        const auto pages = StringExtensions::SplitList(info.Description, '/');
        // Pages count from 0. A text of two parts has pages 0 and 1, so a call for page 2 passes
        // on to the next entry.
        if (page >= std::ssize(pages))
            return NextCodex();
        TaskName->Content = info.Name;
        ShowDialogText(pages[static_cast<size_t>(page)], ESpeak::Codex, "");
        const auto pictures = StringExtensions::SplitList(info.Back, ',');
        // Picture and page go by the same number, and pages without one take the first: with two
        // pictures, page 2 shows picture 0.
        const auto& picture = page < std::ssize(pictures) ? pictures[static_cast<size_t>(page)]
                              : pictures.empty()          ? info.Back
                                                          : pictures.front();
        ShowTask(false);
        ShowButtons(true);
        DialogImage->SetActive(false);
        ShowImage(picture.empty() ? nullptr : ImageExt::GetSpriteEvent(picture));
        DialogTextFon->SetActive(true);
        TrastProgressGroup->SetActive(false);
        DialogArrow->SetActive(false);
        if (const auto map = UIObjects::Loaded<TaskMapControllerBig>())
            map->CloseButton->SetActive(true);
        NextDialogButtonText->Content = TextResource::Далее;
        RightPanel->ShowEvent();
        // Raised for each page that is shown, not once for an entry.
        GameEvents::OnShowCodex(codex);
    }

    void TaskMapQuestControllerSingle::NextCodexPage()
    {
        ShowCodexDialog(LastCodex, CodexPage + 1);
    }

    void TaskMapQuestControllerSingle::NextCodex()
    {
        const auto& titles = CodexTitles();
        const auto last = std::ranges::find(titles, LastCodex);
        // An entry may be read without being in the list; it has no successor, so the reading ends
        // as after the last title.
        if (last == titles.end() || last + 1 == titles.end())
            return Close();
        ShowCodexDialog(*(last + 1), 0);
    }
}
