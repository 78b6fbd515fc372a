/*
 * Keeps one quest column on the screen in two sizes and lets a tap on a brick open the
 * conversation about its task. Open and Close set the status and hide what must not be seen during
 * the change, then both hand their measures to Fit, which moves, scales and resizes the same
 * objects. When that has ended, Fit shows the arrow, runs the caller's last step and chooses a
 * brick again. Taps on bricks and the next button meet in Tell, which opens the quest panel at a
 * level.
 */
#include "client/quests/TaskSmallMapControllerQuest.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/craft/quests/result/CraftQuestStageResoultWin.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/quests/dialog/DialogRightPanelController.h"
#include "client/quests/map/TaskBrick.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "common/player/heroes/Character.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/quests/tasks/Task.h"

namespace Trelvane::Client
{
    RECORDS(TaskSmallMapControllerQuest)

    namespace
    {
        // The window and its border share these places, so they travel together. The views are
        // sizes as seen on the screen, before Fit divides them by the scale.
        constexpr Vector3 OpenAt{-48, 34, 0}, ClosedAt{-143, 0, 0};
        constexpr Vector2 OpenView{500, 888}, ClosedView{222, 211};
    }

    void TaskSmallMapControllerQuest::ShowIn(Object& layer)
    {
        const auto& hero = PlayerModel::I->Character;
        if (!hero || !hero->QuestProfile || hero->QuestProfile->TasksList.empty())
            return;
        // A new map is put into its small shape at once, with a change that lasts zero seconds.
        Clone(Templates::Find<TaskSmallMapControllerQuest>("UI/Quests/CraftStory"), {.Parent = &layer})->Close(true);
    }

    void TaskSmallMapControllerQuest::OnWake()
    {
        TaskMapControllerBig::OnWake();
        I = this;
        for (const auto* part : {&Scroll->GetObject(), MapBorder.Get()}) // moved at once
            part->GetComponent<Rectangle>()->Refresh();
    }

    // ---- its two sizes ----

    // Small, it shows the same column from further away.
    void TaskSmallMapControllerQuest::Fit(Vector2 place, Vector2 border, Vector2 view, float scale, float seconds,
                                          std::function<void()> then)
    {
        // The target place follows from Status, so a caller has to set Status before it calls Fit.
        const auto at = Status == MapStatus::FullMap ? OpenAt : ClosedAt;
        auto& window = *Scroll->GetComponent<Rectangle>();
        auto& frame = *MapBorder->GetComponent<Rectangle>();
        // A change may begin while the last one still runs. Its tweens are stopped first, or two
        // of them would pull the same object to different places.
        for (auto* part : {&TotalMap->GetTransform(), &window.GetTransform(), &frame.GetTransform()})
            Tweens::Kill(*part);
        Tweens::Kill(window);
        Tweens::Kill(frame);
        Tweens::MoveLocal(TotalMap->GetTransform(), {place.X, place.Y, 0}, seconds);
        Tweens::MoveLocal(window.GetTransform(), at, seconds);
        Tweens::MoveLocal(frame.GetTransform(), at, seconds);
        Tweens::Scale(window.GetTransform(), scale, seconds);
        // The scale shrinks the window as well, so its own size has to be larger by the same
        // factor. Closed, the scale is 222 / 500 = 0.444, and a height of 211 / 0.444 = 475 units
        // is seen as 211.
        Tweens::Resize(window, view / scale, seconds);
        // All these tweens last equally long, so the end of this one serves as the end of the
        // whole change.
        Tweens::Resize(frame, border, seconds)
            .OnDone(this,
                    [this, show = std::move(then)]
                    {
                        Arrow->SetActive(true);
                        show();
                        // The brick is chosen last, when the window has its final size and the
                        // scroll can be set for it.
                        if (const auto task = TaskOf(0))
                            ChooseLvl(task->Lvl);
                    });
    }

    void TaskSmallMapControllerQuest::Open()
    {
        constexpr Vector2 beside{750, -34}, over{48, -34};

        Status = MapStatus::FullMap;
        Glass->SetActive(false);
        TopPanelBigGlass->SetActive(false);
        Arrow->SetActive(false);
        Fit(IsUpright() ? over : beside, {static_cast<float>(OpenWight), static_cast<float>(OpenHight)}, OpenView, 1, 1,
            [this] { TopPanel->SetActive(true); });
    }

    void TaskSmallMapControllerQuest::Close(bool instate)
    {
        constexpr Vector2 beside{843, 160}, below{143, -772}, border{246, 236};
        constexpr float tint = 0.05F;

        Status = MapStatus::SmallMap;
        // The top panel belongs to the large shape and stays hidden here, while Fit brings back
        // the arrow and the step below the glass.
        for (auto* part : {Glass.Get(), TopPanel.Get(), Arrow.Get()})
            part->SetActive(false);
        Fit(IsUpright() ? below : beside, border, ClosedView, ClosedView.X / OpenView.X, instate ? 0.0F : 1.0F,
            [this]
            {
                auto& glass = *Glass->GetComponent<Image>();
                Glass->SetActive(true);
                // The glass starts fully clear, so that the fade to its faint tint begins from
                // nothing.
                glass.SetAlpha(0);
                Tweens::Fade(glass, tint, 1);
            });
    }

    void TaskSmallMapControllerQuest::OnTurned()
    {
        // With a conversation open the map is ended. Otherwise it goes back to the small shape,
        // even if it was large.
        if (QuestPanel->IsActive())
            OnClickDestroyMap();
        else
            Close(true); // its place in the new shape
    }

    // ---- the column ----

    void TaskSmallMapControllerQuest::DrawBricks()
    {
        Clear();
        DrawBricksQuests();
        // Bricks and tasks are matched by index, so there must be a task for each brick. The level
        // is copied into the handler, which then does not depend on the list staying as it is.
        for (size_t i = 0; i < TaskBrickList.size(); ++i)
            SceneComponentsExt::SetOnClick(*TaskBrickList[i]->Button,
                                           [this, level = TaskList[i]->Lvl] { Tell(level); });
    }

    void TaskSmallMapControllerQuest::ChooseLvl(int lvl)
    {
        const auto task = std::ranges::find(TaskList, lvl, [](const auto& one) { return one->Lvl; });
        const auto index = static_cast<size_t>(task - TaskList.begin());
        // A level that is not found gives the index TaskList.size(). With five tasks and five
        // bricks that is 5, so this one check stops both an unknown level and a task that has no
        // brick.
        if (index >= TaskBrickList.size() || !Scroll->Viewport)
            return;
        ChooseBrick = TaskBrickList[index];
        DrawMapTo(TaskBrick::HeightOf(task - TaskList.begin()));
        // A scroll still under way would carry the content off the chosen brick.
        Tweens::Kill(Content());
        OnMoveSlider(); // the bricks follow the ground
        Scroll->ScrollTo(ChooseBrick->GetObject());
        // Only the height is taken from the brick; the arrow keeps its own X and Z.
        auto place = Arrow->GetTransform().LocalPosition();
        place.Y = ChooseBrick->GetTransform().LocalPosition().Y;
        Arrow->GetTransform().SetLocalPosition(place);
        // The blinking of the brick chosen before ends here, so that one prize blinks at a time.
        ClearSelectedTask();
        SelectedTask.push_back(SceneComponentsExt::DoBlink(ChooseBrick->PrizeLeft->GetTransform(), 1, -1));
    }

    // ---- the conversation ----

    void TaskSmallMapControllerQuest::OnClickNext()
    {
        Tell(LastDone());
    }

    // It takes the place of the result, which comes back with the end of the map.
    void TaskSmallMapControllerQuest::Tell(int lvl)
    {
        // The map can also be open without a result window, and then there is nothing to hide.
        if (CraftQuestStageResoultWin::I)
            CraftQuestStageResoultWin::I->SetActive(false);
        TopPanel->SetActive(false);
        OpenQuestPanel(lvl);
        ChooseLvl(lvl);
        // This comes after the panel has been opened, so that opening it cannot bring the button
        // back.
        QuestPanel->RightPanel->BackButton->SetActive(false);
    }
}
