/*
 * Fills one brick of the column from a task, a result or a plain text. Each Init calls ShowPath,
 * which places the brick by its index and turns it to its side, and then sets the check and the
 * label.
 */
#include "client/quests/map/TaskBrick.h"

#include "base/Records.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/quests/dialogs/DialogEffect.h"
#include "common/quests/tasks/Task.h"
#include "common/texts/TextResource.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Client
{
    RECORDS(TaskBrick)

    Image& TaskBrick::Prize() const
    {
        return *PrizeLeft->GetComponent<Image>();
    }

    void TaskBrick::ShowPath(int i)
    {
        constexpr float x = 250;

        const bool isOdd = i % 2 != 0;
        // Even steps are turned half round and mirrored, odd ones are not, so neighbours lead to
        // opposite sides.
        if (Path)
            Path->GetTransform().SetLocalRotation(Quaternion::Euler({0, isOdd ? 0.0F : 180.0F, 0}));
        const Vector3 side{isOdd ? 1.0F : -1.0F, 1, 0};
        Check->GetTransform().SetScale(side);
        for (const auto& sign : Check->Children())
            sign->GetTransform().SetScale(side); // turned twice, it reads the same on both sides
        GetComponent<Rectangle>()->Refresh();    // a widget can be moved once it has stood somewhere
        // Steps 0, 1 and 2 stand at heights of 250, 450 and 650.
        GetTransform().SetLocalPosition({x, HeightOf(i), 0});
    }

    void TaskBrick::Init(const Common::Task& task, int i)
    {
        Check->SetActive(task.IsCompleted());
        ShowPath(i);
        Label->Content = std::to_string(i + 1);
        if (const auto icon = ImageExt::GetSprite(task.Type))
            Prize().Sprite = icon;
    }

    void TaskBrick::Init(const DialogEffect& effect, int i)
    {
        ShowPath(i);
        Check->SetActive(false);
        const auto count = StringExtensions::ToStringPlusMinus(effect.Count);
        // A change of trust shows its word and the signed count, held on one line by a no-break
        // space. A task shows its word alone, the others the count alone.
        Label->Content = effect.Effect == EResult::Trast  ? TextResource::Отношение + "\u00a0" + count
                         : effect.Effect == EResult::Task ? TextResource::Задача
                                                          : count;
        // Without an icon the former picture stays.
        if (const auto icon = ImageExt::GetSprite(&effect))
            Prize().Sprite = icon;
    }

    void TaskBrick::Init(const std::string& text, int i)
    {
        ShowPath(i);
        Check->SetActive(false);
        Label->Content = text;
    }
}
