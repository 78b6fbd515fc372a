#include "client/quests/map/TaskTarget.h"

#include "base/Records.h"
#include "client/quests/TaskMapControllerBig.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/UIObjects.h"
#include "common/quests/tasks/Task.h"
#include "common/util/InfoTexts.h"

namespace Trelvane::Client
{
    RECORDS(TaskTarget, TaskTargetDouble)

    void TaskTarget::Init(const Common::Task& task)
    {
        Check->SetActive(task.IsCompleted());
        if (task.Status == ETaskStatus::Failed)
            Check->Sprite = Sprites::Get(&Sprites::Cancel);
        Icon->GetObject().Name = NameOf(task.Type);
        GetComponent<Rectangle>()->Refresh(); // a widget can be moved once it has stood somewhere
        GetTransform().SetLocalPosition({static_cast<float>(task.X), static_cast<float>(task.Y), 0});
        Label->Content = std::to_string(task.Lvl);
        FlagLabel->Content = TextLocalExt::GetName(task.Type);
        if (const auto icon = ImageExt::GetSprite(task.Type))
            Icon->Sprite = icon;
        SceneComponentsExt::SetOnClick(*Button,
                                       [level = task.Lvl]
                                       {
                                           if (const auto map = UIObjects::Loaded<TaskMapControllerBig>())
                                               map->ToSmallMap(level);
                                       });
    }
}
