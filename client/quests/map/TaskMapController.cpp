/*
 * Draws a hero's tasks as a tall map of stacked pictures, under an overlay of icons and ways that
 * moves along with it. A task list comes from the hero's profile or from the server, and ReloadMap
 * then picks LastTask and draws icons or bricks according to Status. Icons share their index with
 * TaskList, and the ways rely on that. The background grows on its own, and the number of children
 * below Content is the record of how many pictures are there.
 */
#include "client/quests/map/TaskMapController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/quests/TaskMapControllerSmall.h"
#include "client/quests/map/TaskBrick.h"
#include "client/quests/map/TaskTarget.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/Player.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/quests/tasks/Task.h"

namespace Trelvane::Client
{
    RECORDS(TaskMapController, TaskMapControllerSmall)

    void TaskMapControllerSmall::OnWake()
    {
        TaskMapController::OnWake();
        I = this;
    }

    // ---- its life ----

    void TaskMapController::OnWake()
    {
        if (MapSize == 0)
            MapSize = 1;
        LoadTasks();
        if (IsDrawn())
        {
            Content().GetTransform().SetScale({MapSize, MapSize, 0});
            OnScroll->GetTransform().SetScale({MapSize, MapSize, 0});
            Scroll->OnChange.Add(this, [this](Vector2) { OnMoveSlider(); });
            DrawMap(1, MapImagesInScreen);
        }
        if (ServerController::Game)
            ServerController::Game->OnGetTaskList.Add(this, [this](const auto& tasks) { OnGetTaskList(tasks); });
    }

    void TaskMapController::OnEnable()
    {
        if (PlayerModel::I)
            Listen(PlayerModel::I->OnUpdatePlayerProfile, [this] { OnGetTaskList(); });
        Listen(PlayerOptionsExt::OnLanguage, &TaskMapController::ReloadMap);
        OnGetTaskList();
    }

    void TaskMapController::OnDestroy()
    {
        Clear();
    }

    void TaskMapController::OnClickDestroyMap()
    {
        Status = MapStatus::Off;
        SetActive(false);
        if (OnCloseMap)
            OnCloseMap();
    }

    // ---- the chain ----

    void TaskMapController::OnGetTaskList(const std::vector<Ref<Common::Task>>& tasks)
    {
        TaskList = tasks;
        if (PlayerModel::I && !PlayerModel::I->Player->Characters.empty() && PlayerModel::I->Character)
        {
            // A reference, so filling an empty chain writes the received tasks into the hero's own
            // profile, where LoadTasks and the other overload find them later. A chain that
            // already has tasks wins over the received list.
            auto& chain = PlayerModel::I->Character->QuestProfile->TasksList;
            if (chain.empty())
                chain = tasks;
            TaskList = chain;
        }
        ReloadMap();
    }

    void TaskMapController::OnGetTaskList()
    {
        if (!PlayerModel::I || PlayerModel::I->Player->Characters.empty())
            return;
        const auto& current = PlayerModel::I->Character;
        // A current hero without a name is passed over for the first character.
        const auto& hero = current && !current->Name.empty() ? current : PlayerModel::I->Player->Characters.front();
        TaskList = hero->QuestProfile->TasksList;
        ReloadMap();
    }

    void TaskMapController::LoadTasks()
    {
        if (PlayerModel::I && !PlayerModel::I->Player->Characters.empty() && PlayerModel::I->Character)
            TaskList = PlayerModel::I->Character->QuestProfile->TasksList;
        else if (ServerController::Game)
            ServerController::Game->SendGetTaskList();
    }

    void TaskMapController::ReloadMap()
    {
        // LastTask is set before the test of IsDrawn, so it is right even when nothing can be
        // drawn. With no active task it is null here, and DrawIcons then puts the last of the list
        // in its place.
        const auto active = std::ranges::find_if(TaskList, [](const auto& task) { return task->IsActive(); });
        LastTask = active == TaskList.end() ? nullptr : *active;
        if (!IsDrawn())
            return;
        if (Status == MapStatus::FullMap)
            DrawIcons();
        else
            DrawBricks();
        if (LastTask)
            ChooseLvl(LastTask->Lvl);
    }

    // ---- drawing ----

    void TaskMapController::Clear()
    {
        SceneComponentsExt::DestroyAndClear(PathList);
        SceneComponentsExt::DestroyAndClearGO(TaskBrickList);
        SceneComponentsExt::DestroyAndClearGO(TaskIconsList);
        ClearSelectedTask();
    }

    void TaskMapController::ClearSelectedTask()
    {
        // The member is emptied first and the loop walks the old list, so nothing that Kill sets
        // off can change the list under it.
        for (const auto& blinking : std::exchange(SelectedTask, {}))
            blinking.Kill(true);
    }

    void TaskMapController::DrawIcons()
    {
        Clear();
        if (TaskList.empty())
            return;
        if (!LastTask)
            LastTask = TaskList.back();
        // All icons must stand before the ways are drawn, since DrawWay looks up their transforms
        // by the index of the task.
        for (const auto& task : TaskList)
            AddTaskIcon(task);
        DrawPath();
    }

    void TaskMapController::AddTaskIcon(const Ref<Common::Task>& task)
    {
        auto* icon = Clone(TaskTargetPref, {.Parent = &OnScroll->GetObject()});
        icon->Init(*task);
        // Stored before the early return below, or the icons would no longer match TaskList by
        // index.
        TaskIconsList.emplace_back(icon);
        // Comes after Init, which sets the picture of the task's type and could overwrite the
        // question mark.
        if (task->Status == ETaskStatus::UnStarted)
            icon->Icon->Sprite = Sprites::Get(&Sprites::NeonQuestion);
        if (task->Status != ETaskStatus::Start)
            return;
        if (task->Type == ETask::T2CreateCharacter)
            icon->MetallUnder->OnClick.Add(icon,
                                           []
                                           {
                                               if (const auto screen = UIObjects::HeroGenerator())
                                                   screen->SwitchCenterView(
                                                       CharacterCreationController::CenterViewE::PreCreateHero);
                                           });
        SelectedTask.push_back(SceneComponentsExt::DoBlink(icon->Icon->GetTransform(), 1, -1));
    }

    // Only between neighbours that have both begun.
    void TaskMapController::DrawPath()
    {
        const auto hasBegun = [this](size_t i) { return TaskList[i]->Status != ETaskStatus::UnStarted; };
        // Written as i + 1 < size because size - 1 would wrap round for an empty list. With a
        // completed, a started and an unstarted task only the way from 0 to 1 is drawn.
        for (size_t i = 0; i + 1 < TaskList.size(); ++i)
            if (hasBegun(i) && hasBegun(i + 1))
                DrawWay(i);
    }

    void TaskMapController::DrawWay(size_t from)
    {
        const auto place = [this](size_t i) -> Transform& { return TaskIconsList[i]->GetTransform(); };
        auto* way =
            UIImages::DrawPathPoint(place(from), place(from + 1), from > 0 ? &place(from - 1) : nullptr,
                                    OnScroll->GetObject(), *PointPref, StepValue, Amplytude, Angle, WaveCount, X, Y);
        if (!way)
            return;
        way->SetSiblingIndex(0); // below the icons
        const auto color = TaskList[from + 1]->IsCompleted() ? FinishTaskPointColor : Color::White;
        for (auto* point : way->GetComponentsBelow<Image>(true))
            point->Color = color;
        PathList.emplace_back(way);
    }

    void TaskMapController::DrawMap(int from, int to)
    {
        constexpr int beyond = 3;                                       // pictures above the task to be done
        constexpr int nextLeague = (MapImagesInLeague - 2) * MapHeight; // the height at which it is in sight

        if (!ImagePref)
            return;
        // A column of steps is higher than the way on the map.
        const float column = TaskBrickList.empty() ? 0 : TaskBrick::HeightOf(std::ssize(TaskBrickList));
        // Enough pictures to back the column of bricks, but no more than the caller asked for: a
        // column of 600 gives 600 / 256 + 2 = 4, thus pictures up to 3, which are 768 high.
        const int belowColumn = std::min(to, static_cast<int>(column) / MapHeight + 2);
        if (to > MapImagesInLeague)
        {
            to = MapImagesInLeague;
            // The bound stays at 21 until the task lies at 19 * 256 = 4864 or higher. At Y = 5000
            // it becomes 19 + 3 = 22, so picture 21 is drawn too and the cloud is placed at 21 *
            // 256 = 5376, where that picture ends.
            if (LastTask && LastTask->Y >= nextLeague)
            {
                to = LastTask->Y / MapHeight + beyond;
                if (CloudImage)
                    CloudImage->GetTransform().SetLocalPosition({0, static_cast<float>((to - 1) * MapHeight), 0});
            }
        }
        to = std::max(to, belowColumn);
        for (int n = from; n < to; ++n)
        {
            // Past picture 21 the numbers 13 to 21 repeat: 22 gives 9 % 9 + 13 = 13, 30 gives 21,
            // and 31 starts again at 13.
            const int number = n <= MapImagesInLeague ? n : (n - CicleStart) % CicleLength + CicleStart;
            const auto picture = ImageExt::Load("Base/Tasks/Map/map" + std::to_string(number));
            if (!picture)
                continue;
            auto* image = Clone(ImagePref, {.Parent = &Content().GetObject()});
            image->Sprite = picture;
            image->GetObject().Name = "map" + std::to_string(number);
            image->GetObject().SetSiblingIndex(0);
            image->Area().SetPosition({0, static_cast<float>((n - 1) * MapHeight)});
        }
        // Counted from the children and not from the bound, so it covers the pictures of earlier
        // calls too. Content must therefore hold nothing but pictures.
        Content().SetHeight(std::max(static_cast<float>(Content().GetObject().ChildCount() * MapHeight), column));
        OnScroll->SetSize(Content().Size());
    }

    // Else it grows as it is climbed, which it isn't where one jumps, or while another page hides it.
    void TaskMapController::DrawMapTo(float height)
    {
        const float top = height + Scroll->GetComponent<Rectangle>()->Height();
        // Starts after the pictures already there. A height of 3000 in a view of 1000 gives 4000 /
        // 256 + 2 = 17, so pictures up to 16 reach 4096.
        DrawMap(Content().GetObject().ChildCount() + 1, static_cast<int>(top) / MapHeight + 2);
    }

    void TaskMapController::OnMoveSlider()
    {
        OnScroll->SetPosition(Content().Position());
        const int drawn = Content().GetObject().ChildCount();
        if (Scroll->VerticalPosition() >= 1)
            DrawMap(drawn + 1, drawn + 1 + MapImagesInScreen);
    }

    // To the task that he is at, in the middle of the view.
    void TaskMapController::ScrollDown(float, int level, float delay)
    {
        constexpr float step = -178, seconds = 2;
        constexpr float forName = 19; // half of what stands below an icon

        if (!IsDrawn() || TaskList.empty())
            return;
        const auto& last = LastTask ? *LastTask : *TaskList.back();
        const auto view = Scroll->GetComponent<Rectangle>()->Size();
        const float x = view.X / 2 - static_cast<float>(last.X) * MapSize;
        const float y = view.Y / 2 + forName - static_cast<float>(last.Y) * MapSize;
        DrawMapTo(static_cast<float>(last.Y));
        Tweens::Kill(Content());
        // With MapSize 1, a view 800 wide and a task at X = 500, x is -100. The inner min keeps
        // the lower limit from exceeding 0 when the content is narrower than the view, as clamp
        // needs its limits in order.
        Content().SetPosition(
            {std::clamp(x, std::min(view.X - Content().Width(), 0.0F), 0.0F), static_cast<float>(level) * step});
        // The limit of 0 keeps a low task from lifting the bottom of the map into the view: at a
        // view height of 600, Y = 100 would give 219, and 0 is used.
        Tweens::Move(Content(), EAxis::Y, std::min(y, 0.0F), seconds).SetDelay(delay);
    }
}
