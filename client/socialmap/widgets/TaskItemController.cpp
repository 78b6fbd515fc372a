/*
 * Fills a task row, either from ready texts or from a task. A task that nobody has taken offers
 * itself; a taken one shows its progress, and only its owner can press the row. Click actions pass
 * through BindClick, which shows a button only if it has an action. The player's own tasks are
 * read from PlayerModel each time.
 */
#include "client/socialmap/widgets/TaskItemController.h"

#include <algorithm>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/socialmap/menus/PersonsInfoController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/player/goods/AnyItem.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapTask.h"
#include "common/social/SocialPerson.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(TaskItemController)

    namespace
    {
        constexpr Vector3 CountBelow{0, -40, 0}; // of an offered task

        void BindClick(Button& button, TaskItemController::Action action)
        {
            // An empty action hides the button, so its earlier handler may stay in place unseen.
            button.SetActive(action != nullptr);
            if (action)
                SceneComponentsExt::SetOnClick(button, std::move(action));
        }

        bool IsMine(const SocialMapTask& task)
        {
            // Both the player's id and IsEqual must match. Without a map player no task counts as
            // own.
            const auto& me = PlayerModel::I->SocialMapPlayer;
            return me && std::ranges::any_of(me->Tasks, [&task](const auto& own)
                                             { return own->PlayerId == task.PlayerId && own->IsEqual(task); });
        }
    }

    void TaskItemController::Show(const std::string& taskValue, const std::string& taskCount, const Ref<Sprite>& sprite,
                                  Action onClick)
    {
        Task->Content = taskValue;
        Count->Content = taskCount;
        Image->Sprite = sprite;
        BindClick(*Button, std::move(onClick));
    }

    void TaskItemController::Show(const SocialMapTask& task, bool selectedAll, Action onClick, Action onClickExecute)
    {
        // Emptied first, as each branch below writes at most one of the two names.
        NamePerson->Content = "";
        NamePlayer->Content = "";
        Image->Sprite = ImageExt::GetSprite(*task.Item);
        if (!task.Selected)
        {
            ButtonPlus->SetActive(false);
            Button->SetInteractable(!selectedAll);
            Task->Content = TextResource::Взять;
            Count->Content = std::to_string(task.Item->Count);
            // ShowProgress puts the count elsewhere, so an offered row has to move it back.
            Count->GetTransform().SetLocalPosition(CountBelow);
            return BindClick(*Button, std::move(onClick));
        }
        ShowProgress(task);
        const bool isMine = IsMine(task);
        Button->SetInteractable(isMine);
        if (!isMine)
        {
            ButtonPlus->SetActive(false);
            NamePlayer->Content = task.PlayerName;
            return;
        }
        BindClick(*Button, std::move(onClick));
        // A done task passes no action, which hides the button for adding more.
        BindClick(*ButtonPlus, task.Done ? nullptr : std::move(onClickExecute));
        if (task.IdPerson)
            NamePerson->Content = PersonsInfoController::ShownName(*task.IdPerson);
    }

    void TaskItemController::ShowOne(const SocialMapTask& task, bool selected, Action)
    {
        if (selected)
            return;
        Button->SetInteractable(false);
        NamePlayer->Content = task.PlayerName;
        ShowProgress(task);
    }

    // Writes the delivered and the needed amount, such as 3/10, and moves the count to where the
    // emptied task text stands. The task must have an Item.
    void TaskItemController::ShowProgress(const SocialMapTask& task)
    {
        Task->Content = "";
        Count->Content = fmt::format("{}/{}", task.CurrencyCount, task.Item->Count);
        Count->GetTransform().SetPosition(Task->GetTransform().Position());
    }
}
