/*
 * Fills the widgets of one task icon from a task and makes its button lead to the small map at
 * that task's level. The task is read once, so a later change shows only after another Init.
 */
#include "client/quests/map/TaskTarget.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/quests/TaskMapControllerBig.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/UIObjects.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/quests/tasks/Task.h"
#include "common/texts/InfoTexts.h"

namespace Trelvane::Client
{
    RECORDS(TaskTarget, TaskTargetDouble)

    namespace
    {
        // The landing counts as done from the start, but has a tick only once somebody was down there.
        bool HasPlayed()
        {
            // all_of is true for an empty list, so a player without characters hasn't played
            // either. One hero with some level or experience is enough.
            const auto isNew = [](const auto& hero) { return hero->Level == 0 && hero->Experience == 0; };
            return PlayerModel::IsPlayer && !std::ranges::all_of(PlayerModel::I->Player->Characters, isNew);
        }
    }

    void TaskTarget::Init(const Common::Task& task)
    {
        Check->SetActive(task.IsCompleted() && (task.Type != ETask::T1Landing || HasPlayed()));
        if (task.Status == ETaskStatus::Failed)
            Check->Sprite = Sprites::Get(&Sprites::Cancel);
        Icon->GetObject().Name = NameOf(task.Type);
        GetComponent<Rectangle>()->Refresh(); // a widget can be moved once it has stood somewhere
        GetTransform().SetLocalPosition({static_cast<float>(task.X), static_cast<float>(task.Y), 0});
        Label->Content = std::to_string(task.Lvl);
        FlagLabel->Content = TextLocalExt::GetName(task.Type);
        // Without a picture for the type the sprite stays as it is.
        if (const auto icon = ImageExt::GetSprite(task.Type))
            Icon->Sprite = icon;
        // Copies the level, since the task is only a reference and need not outlive the call. The
        // map is looked up at the click and may be missing then.
        SceneComponentsExt::SetOnClick(*Button,
                                       [level = task.Lvl]
                                       {
                                           if (const auto map = UIObjects::Loaded<TaskMapControllerBig>())
                                               map->ToSmallMap(level);
                                       });
    }
}
