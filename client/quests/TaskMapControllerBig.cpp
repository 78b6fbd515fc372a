/*
 * Runs the quest map in its three views: the wide map with icons, the achievements in its place,
 * and a narrow column of steps beside a conversation. As a rule Change stores the new status
 * first. Then ToBigMap or ToSmallMap hides the parts through Close and starts the movements in
 * Resize, whose end switches on what the new size needs. On an upright screen the sizes change at
 * once, and a task's conversation may go to UIPlayController instead. Many steps read Status, so
 * the order of the calls matters. Tasks come from TaskList, and Lvl remembers the one chosen last.
 */
#include "client/quests/TaskMapControllerBig.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/craft/Base.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/craft/quests/result/CraftQuestStageResoultWin.h"
#include "client/craft/session/CraftController.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/quests/achievements/AchiverController.h"
#include "client/quests/dialog/DialogRightPanelController.h"
#include "client/quests/map/TaskBrick.h"
#include "client/quests/map/TaskTarget.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/WindowShowHideHelper.h"
#include "client/ui/world/UIPlayController.h"
#include "common/craft/BaseReciept.h"
#include "common/protocol/EScreen.h"
#include "common/quests/dialogs/DialogEffect.h"
#include "common/quests/goals/ECodex.h"
#include "common/quests/tasks/Task.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/UprightPlace.h"

namespace Trelvane::Client
{
    RECORDS(TaskMapControllerBig)

    void TaskMapControllerBig::OnWake()
    {
        TaskMapControllerSmall::OnWake();
        // Also stores the present shape in isUpright_, so the first frame is not taken for a turn
        // of the screen.
        FitScreen();
        // What is moved must have stood somewhere before.
        for (auto* part : {CloseButton.Get(), TasksButton.Get(), &CodexButton->GetObject(), TotalMap.Get(),
                           &QuestPanel->GetObject()})
            part->GetComponent<Rectangle>()->Refresh();
    }

    void TaskMapControllerBig::OnLateFrame()
    {
        if (IsUpright() == isUpright_)
            return;
        // Comes before OnTurned and stores the new shape, so one turn is answered once and not
        // again in each frame.
        FitScreen();
        OnTurned();
    }

    // Its buttons would stand beyond the edge. On the land that closes what was open by itself.
    void TaskMapControllerBig::OnTurned()
    {
        if (UIController::I->ActiveUI() != EScreen::OuterUI)
            OnClickDestroyMap();
    }

    void TaskMapControllerBig::FitScreen()
    {
        constexpr int widest = 1420; // map and buttons

        isUpright_ = IsUpright();
        const auto* screen = GetObject().Parent() ? GetObject().Parent()->GetComponent<Rectangle>() : nullptr;
        // The width of the parent decides: 1136 on a lying screen gives 1136 / 1420 = 0.8. A width
        // of 1704 would give 1.2, which is cut to 1 below, as the map is shrunk but not enlarged.
        float scale = screen ? screen->Width() / static_cast<float>(IsUpright() ? UprightWidth : widest) : 1;
        const auto* canvas = GetComponent<Rectangle>()->Canvas();
        const auto* upright = GetComponent<UprightPlace>();
        if (canvas && upright && IsUpright()) // or the way out would stick out of a screen that is hardly upright
            scale = std::min(scale, canvas->Height() / upright->Size.Y);
        // A parent that has no size yet would press the map to nothing. The scale it had is kept
        // instead.
        if (scale <= 0)
            return;
        GetTransform().SetScale({std::min(scale, 1.0f), std::min(scale, 1.0f), 1});
        if (auto* helper = GetComponent<WindowShowHideHelper>()) // the screen may have had another shape before
            helper->TakeSize();
    }

    bool TaskMapControllerBig::IsUpright() const
    {
        const auto* screen = GetObject().Parent() ? GetObject().Parent()->GetComponent<Rectangle>() : nullptr;
        // A square screen counts as lying, and so does a map whose parent has no rectangle.
        return screen && screen->Height() > screen->Width();
    }

    float TaskMapControllerBig::OpenHeight() const
    {
        return static_cast<float>(IsUpright() ? UprightHeight : MaskSizeOpenY);
    }

    // ---- its status ----

    void TaskMapControllerBig::Change(MapStatus status)
    {
        // Setting the same status twice makes both fields equal, and the view before it is
        // forgotten. SwichMap chooses its way by PrevStatus, so an extra call changes where it
        // leads.
        PrevStatus = Status;
        Status = status;
    }

    void TaskMapControllerBig::SwichView(MapStatus status, int lvl)
    {
        // Must be read before SetActive below, after which a map that was closed looks like an
        // open one.
        const float seconds = IsActive() ? 1.0F : 0.0F; // one that only opens has its size at once
        Change(status);
        if (status != MapStatus::Off)
            SetActive(true);
        FitScreen();
        switch (status)
        {
        case MapStatus::SmallMap: ReloadMap(); return ToSmallMap(lvl);
        case MapStatus::FullMap: ReloadMap(); return ToBigMap(seconds, true);
        // ToBigMap has to go first: it calls Close, which would hide the achievements again.
        case MapStatus::Achiver: ToBigMap(seconds, false); return ShowAchiver();
        default: return;
        }
    }

    void TaskMapControllerBig::SwichMap()
    {
        // Kept aside, because Change overwrites PrevStatus before the last case asks for it.
        const auto before = PrevStatus;
        switch (Status)
        {
        case MapStatus::FullMap: return ShowAchiver();
        case MapStatus::Achiver: Change(MapStatus::FullMap); return ToBigMap(1, false);
        case MapStatus::SmallMap:
            if (before == MapStatus::Off || before == MapStatus::Achiver)
            {
                // The status is still SmallMap here, so ToBigMap resizes without drawing the
                // icons. ShowAchiver sets the status afterwards.
                ToBigMap(0, false); // the list is there at once
                return ShowAchiver();
            }
            Change(MapStatus::FullMap);
            // The sound is heard on the way back to a full map, when that was the view before the
            // conversation.
            return ToBigMap(1, before == MapStatus::FullMap);
        default: return;
        }
    }

    void TaskMapControllerBig::OpenBigMap(bool sounded)
    {
        Change(MapStatus::FullMap);
        ToBigMap(1, sounded);
    }

    void TaskMapControllerBig::ShowAchiver()
    {
        Change(MapStatus::Achiver);
        // The full map had its title on, and ToBigMapFinish may already have run. If it runs
        // later, it leaves the title off by the status set above.
        SceneComponentsExt::SetActive(TopPanel, false);
        UIObjects::Achiver(*MainTransform)->Show();
    }

    void TaskMapControllerBig::OnClickChooseButton()
    {
        // In the other views the tap does nothing. The 0 asks for the task that he is at.
        if (Status == MapStatus::FullMap)
            ToSmallMap(0);
    }

    void TaskMapControllerBig::OnClickDestroyMap()
    {
        TaskMapControllerSmall::OnClickDestroyMap();
        if (CraftQuestStageResoultWin::I)
            CraftQuestStageResoultWin::I->SetActive(true);
    }

    // An upright screen has no room for both: the conversation takes the place of the map.
    void TaskMapControllerBig::ToSmallMap(int tasklvl)
    {
        if (UIPlayController::I && !UIPlayController::IsHorisontal)
        {
            // Looked up here and held by the lambda, so the panel gets this task whenever it is
            // handed over. An empty list gives null, and then the panel opens without a task.
            const auto task = TaskOf(tasklvl);
            return UIPlayController::I->ShowDialog(
                [this, task](TaskMapQuestControllerSingle& panel)
                {
                    if (!task)
                        return;
                    SetButtonTrigger(*panel.CenterButton, task);
                    panel.ShowTask(task);
                });
        }
        ToSmallMap([this, tasklvl] { OpenQuestPanel(tasklvl); }, 1);
    }

    void TaskMapControllerBig::ShowInCraft()
    {
        SetActive(true);
        ToSmallMap(LastDone());
    }

    int TaskMapControllerBig::LastDone() const
    {
        // Searches from the end: with 1 and 2 completed out of three, the answer is 2. With none
        // completed it is 0, which TaskOf takes as the wish for the active task.
        const auto done = std::ranges::find_if(TaskList.rbegin(), TaskList.rend(),
                                               [](const auto& task) { return task->IsCompleted(); });
        return done == TaskList.rend() ? 0 : (*done)->Lvl;
    }

    // ---- its two sizes ----

    // Everything moves at once; the last movement tells when it is over.
    void TaskMapControllerBig::Resize(float seconds, float width, float panelWidth, Vector2 mask, float x,
                                      std::function<void()> then)
    {
        auto& view = *Scroll->GetComponent<Rectangle>();
        Tweens::MoveLocal(TotalMap->GetTransform(), EAxis::X, x, seconds);
        Tweens::Resize(*Mask->GetComponent<Rectangle>(), mask, seconds);
        Tweens::Resize(*MapBorder->GetComponent<Rectangle>(), {width, view.Height()}, seconds);
        Tweens::Resize(*TopPanel->GetComponent<Rectangle>(), EAxis::X, panelWidth, seconds);
        // Ends a resize of the view that is still under way, so two of them do not pull at its
        // width. The new one alone carries the call at the end, and it lasts as long as the
        // others.
        Tweens::Kill(view);
        Tweens::Resize(view, EAxis::X, width, seconds).OnDone(this, std::move(then));
    }

    void TaskMapControllerBig::ToBigMap(float duration, bool sounded)
    {
        // The caller must have set the status by now. Icons are drawn for the full map, while the
        // achievements need the size alone.
        if (Status == MapStatus::FullMap)
        {
            DrawIcons();
            if (!TaskList.empty())
                ScrollToTask(*TaskList.back());
            // ScrollToTask has just begun a movement of one second. It is brought to its end here,
            // so OnMoveSlider chooses its task by the final place.
            Tweens::Kill(Content(), true); // he sees no other land first
            OnMoveSlider();
        }
        if (IsUpright() || Scroll->GetComponent<Rectangle>()->Width() == static_cast<float>(OpenSize))
            duration = 0; // nothing widens: title and way out come at once
        // Hides the buttons, the title and the achievements until the movement is over.
        // ToBigMapFinish brings back those that belong to the wide map.
        Close();
        TotalMap->SetActive(true);
        QuestPanel->SetActive(false);
        if (sounded)
            AudioCollection::UiMetalWindowOpen();
        Resize(duration, static_cast<float>(OpenSize), static_cast<float>(OpenSizeTopPanel),
               {static_cast<float>(MaskSizeOpenX), OpenHeight()}, 0, [this] { ToBigMapFinish(); });
    }

    void TaskMapControllerBig::ToBigMapFinish()
    {
        constexpr Vector3 corner{664, 430, 0}, down{0, -100, 0};
        constexpr Vector3 uprightCorner{570, 750, 0}, left{-100, 0, 0}; // above the map

        // The three buttons stand in a row from the first place on. Lying, they go down: 430, 330,
        // 230 at X 664. Upright, they go left: 570, 470, 370 at Y 750.
        const auto first = IsUpright() ? uprightCorner : corner, step = IsUpright() ? left : down;
        CloseButton->SetActive(true);
        CloseButton->GetTransform().SetLocalPosition(first);
        // Asked again, because he may have changed the view while the map was widening.
        if (!TaskList.empty() && Status == MapStatus::FullMap)
            ScrollToTask(*TaskList.back());
        TasksButton->SetActive(true);
        TasksButton->GetTransform().SetLocalPosition(first + step);
        CodexButton->GetTransform().SetLocalPosition(first + step * 2);
        // Without a title to read, the codex has no button.
        CodexButton->SetActive(!TaskMapQuestControllerSingle::CodexTitles().empty());
        ShowGlass();
        TopPanel->SetActive(Status != MapStatus::Achiver);
    }

    // onComplete must hold a function, since it is called without a test and an empty one would
    // throw.
    void TaskMapControllerBig::ToSmallMap(std::function<void()> onComplete, float duration)
    {
        constexpr float aside = 640, tint = 0.05F;

        if (IsUpright()) // nothing would stand beside the words
            duration = 0;
        // Set before the bricks, because AddBrick and ScrollToTask act by the status: a step in
        // the column has another height than on the map.
        Change(MapStatus::SmallMap);
        DrawBricks();
        Close();
        TotalMap->SetActive(true);
        AudioCollection::UiMetalWindowOpen();
        Resize(duration, static_cast<float>(CloseSize), static_cast<float>(CloseSizeTopPanel),
               {static_cast<float>(MaskSizeCloseX), static_cast<float>(MaskSizeCloseY)}, aside,
               [this, duration, then = std::move(onComplete)]
               {
                   Glass->SetActive(true);
                   if (auto* glass = Glass->GetComponent<Image>())
                   {
                       // Starts unseen and fades in to a faint tint. With a duration of 0 there is
                       // nothing to wait for.
                       glass->SetAlpha(0);
                       Tweens::Fade(*glass, tint, duration);
                   }
                   ShowGlass();
                   // Comes last, because the conversation switches on the way out that Close has
                   // hidden.
                   then();
               });
    }

    void TaskMapControllerBig::ShowGlass()
    {
        TopPanelBigGlass->SetActive(Status != MapStatus::SmallMap);
    }

    // Clears what either size may have shown, so each can switch on its own parts. TotalMap and
    // QuestPanel are left to the callers.
    void TaskMapControllerBig::Close()
    {
        for (auto* part : {TopPanel.Get(), Glass.Get(), CloseButton.Get(), TasksButton.Get(), TopPanelBigGlass.Get()})
            part->SetActive(false);
        CodexButton->SetActive(false);
        if (const auto achievements = UIObjects::Loaded<AchiverController>())
            achievements->SetActive(false);
    }

    // ---- the conversation ----

    // The column of steps stands beside it as soon as there are any, where the screen has the room.
    void TaskMapControllerBig::PlaceQuestPanel()
    {
        constexpr Vector3 beside{-295, 0, 0}, corner{846, 396, 0}, ownCorner{650, 396, 0};
        constexpr Vector2 fromUprightCorner{57, 60}; // of the panel, which fills the screen there

        // On an upright screen the column stays hidden even if there are steps.
        const bool isUpright = IsUpright(), hasSteps = !isUpright && !TaskBrickList.empty();
        TotalMap->SetActive(hasSteps);
        if (!isUpright)
            QuestPanel->GetTransform().SetLocalPosition(hasSteps ? beside : Vector3());
        // Measured from the middle of the panel: one of 1000 by 1800 puts the button at 443, 840.
        // The result is used on upright screens, while the other two places are fixed.
        const auto own = QuestPanel->GetComponent<Rectangle>()->Size() / 2 - fromUprightCorner;
        CloseButton->GetTransform().SetLocalPosition(isUpright  ? Vector3{own.X, own.Y, 0}
                                                     : hasSteps ? corner
                                                                : ownCorner);
    }

    void TaskMapControllerBig::InstQuestPanel()
    {
        QuestPanel->SetActive(true);
        // The panel is placed for the steps there are now. If the first one comes later, AddBrick
        // places it again.
        PlaceQuestPanel();
        CloseButton->SetActive(true);
        QuestPanel->RightPanel->CloseButton->SetActive(false); // this one closes both
        QuestPanel->RightPanel->BackButton->SetActive(true);
    }

    // The one of that number, or the one that he is at.
    Ref<Common::Task> TaskMapControllerBig::TaskOf(int lvl) const
    {
        if (TaskList.empty())
            return nullptr;
        // 0 finds the first active task, another number the task with that Lvl.
        const auto wanted = std::ranges::find_if(TaskList, [lvl](const auto& task)
                                                 { return lvl == 0 ? task->IsActive() : task->Lvl == lvl; });
        // A number that is not in the list is logged, and the last task is taken in its place. If
        // 0 finds no active task, the last one is taken without a word.
        if (wanted == TaskList.end() && lvl != 0)
            Log::Error("No task: " + std::to_string(lvl));
        return wanted == TaskList.end() ? TaskList.back() : *wanted;
    }

    void TaskMapControllerBig::OpenQuestPanel(int lvl)
    {
        InstQuestPanel();
        const auto task = TaskOf(lvl);
        // The panel is already open at this point and stays open, just without a task.
        if (!task)
            return;
        Lvl = task->Lvl;
        SetButtonTrigger(*QuestPanel->CenterButton, task);
        QuestPanel->ShowTask(task);
        ScrollToTask(*task); // its step stands there now
        // While the win window is up, the panel is filled but kept out of sight.
        if (CraftQuestStageResoultWin::I && CraftQuestStageResoultWin::I->IsActive())
            QuestPanel->SetActive(false);
    }

    void TaskMapControllerBig::SetButtonTrigger(Button& b, const Ref<Common::Task>& task)
    {
        // Without a picture for this type the button keeps the one it has.
        if (const auto icon = ImageExt::GetSprite(task->Type); icon && b.Image)
            b.Image->Sprite = icon;
        // It begins a craft quest at once: not before the present one is over, and not without a life.
        const auto& board = CraftController::I;
        // No board means that no craft is running, so a life is enough then.
        const bool canCraft = PlayerModel::I->Player->Currencies.IsHasLife() &&
                              (!board || board->CurrentGameStatus == GameStatus::IsFinished);
        // The life and the board matter for craft tasks alone. Any other active task shows its
        // button, and a task that is not active hides it.
        b.SetActive(task->IsActive() && (task->Type != ETask::Craft || canCraft));
        // Type and name are copied, so the tap does not depend on the task still being in the
        // list.
        SceneComponentsExt::SetOnClick(b,
                                       [this, type = task->Type, name = task->RecieptName]
                                       {
                                           OnClickDestroyMap(); // which leads back to the present screen
                                           if (type == ETask::Craft && Base::I)
                                           {
                                               const auto& recipes = Base::I->ReceptsList;
                                               const auto recipe = std::ranges::find_if(
                                                   recipes, [&](const auto& known) { return known->Name == name; });
                                               // An unknown recipe name just closes the map.
                                               if (recipe != recipes.end())
                                                   CraftCommon::StartCraftFromTask(*recipe);
                                           }
                                       });
    }

    void TaskMapControllerBig::ShowDialog(std::function<void(TaskMapQuestControllerSingle&)> onOpen)
    {
        QuestPanel->SetActive(false);
        // Read before ToSmallMap, which changes the status. A wide map takes a second to shrink,
        // while one that is already small is ready at once.
        const bool isWide = Status == MapStatus::FullMap || Status == MapStatus::Achiver;
        ToSmallMap(
            [this, open = std::move(onOpen)]
            {
                // The panel was hidden above while the map moved, and must stand in its place
                // before it is filled.
                InstQuestPanel();
                open(*QuestPanel);
            },
            isWide ? 1 : 0);
    }

    void TaskMapControllerBig::ShowDialog(ECodex codex)
    {
        ShowDialog([codex](TaskMapQuestControllerSingle& panel) { panel.ShowCodexStart(codex); });
    }

    void TaskMapControllerBig::ShowCodex()
    {
        if (UIPlayController::I && !UIPlayController::IsHorisontal)
            return UIPlayController::I->ShowCodex();
        ShowDialog(ECodex::Codex);
    }

    // ---- bricks ----

    TaskBrick& TaskMapControllerBig::AddBrick()
    {
        auto& brick = *Clone(TaskBrickPref, {.Parent = &OnScroll->GetObject()});
        TaskBrickList.emplace_back(&brick);
        // A brick may have no path, so PathList can be shorter than the list of bricks and their
        // indexes need not agree.
        if (brick.Path)
            PathList.emplace_back(brick.Path);
        // Only an open conversation has to make room. The first brick moves it from the middle to
        // the side.
        if (Status == MapStatus::SmallMap && QuestPanel->GetObject().IsActiveSelf())
            PlaceQuestPanel();
        return brick;
    }

    void TaskMapControllerBig::DrawBricksQuests()
    {
        // Without tasks the steps already drawn, such as the results of a conversation, are left
        // alone.
        if (TaskList.empty())
            return;
        for (const auto& icon : TaskIconsList)
            icon->SetActive(false);
        SceneComponentsExt::DestroyAndClearGO(TaskBrickList);
        for (int i = 0; i < std::ssize(TaskList); ++i)
        {
            const auto& task = TaskList[static_cast<size_t>(i)];
            auto& brick = AddBrick();
            brick.Init(*task, i);
            // Holds the number and not the task, which TaskOf looks up again at the tap.
            SceneComponentsExt::SetOnClick(*brick.Button, [this, level = task->Lvl] { OpenQuestPanel(level); });
            brick.PrizeLeft->SetActive(true);
            // A task not yet begun shows a question mark in place of its prize, and an active one
            // blinks. Others keep what Init gave them.
            if (task->Status == ETaskStatus::UnStarted)
                brick.Prize().Sprite = Sprites::Get(&Sprites::NeonQuestion);
            else if (task->IsActive())
                SelectedTask.push_back(SceneComponentsExt::DoBlink(brick.PrizeLeft->GetTransform(), 1, -1));
        }
    }

    void TaskMapControllerBig::DrawBrickResult(const DialogEffect& effect)
    {
        // An effect that does nothing gets no brick, just a line in the log.
        if (effect.Effect == EResult::None)
            return Log::Error("DrawBrickResult: " + effect.ToString());
        auto& brick = AddBrick();
        // The new brick is already in the list, so the first one gets the number 1.
        brick.Init(effect, static_cast<int>(TaskBrickList.size()));
    }

    TaskBrick& TaskMapControllerBig::DrawBrickResult(const std::string& effect)
    {
        constexpr float step = 200, largest = 45;
        constexpr Vector2 border{20, 10};

        Tweens::Kill(Content());
        if (TaskBrickList.empty()) // the map may have been climbed far above it
            Content().SetPosition({Content().Position().X, 0});
        // Counted before the new brick is added: the first leaves the content at 0, the fourth
        // moves it to -600.
        Tweens::Move(Content(), EAxis::Y, -step * static_cast<float>(TaskBrickList.size()), 1);
        auto& brick = AddBrick();
        brick.Init(effect, static_cast<int>(TaskBrickList.size()));
        brick.PrizeLeft->SetActive(false);
        // Cuts a larger size down to the limit, while a smaller one stays as it is.
        brick.Label->Size = std::min(brick.Label->Size, largest);
        brick.Label->Align = EAlign::Middle;
        brick.Label->Area().Fill(border, border); // there is no picture beside it
        return brick;
    }

    // ---- the map ----

    void TaskMapControllerBig::ScrollToTask(const Common::Task& t)
    {
        constexpr float inSight = 600;

        // Beside a conversation they stand in a column, further apart than on the map.
        const auto step =
            std::ranges::find(TaskList, t.Lvl, [](const auto& task) { return task->Lvl; }) - TaskList.begin();
        const float height = Status == MapStatus::SmallMap ? TaskBrick::HeightOf(step) : static_cast<float>(t.Y);
        // The map is drawn up to that height first, and the height of the content is read after it
        // for the limit below.
        DrawMapTo(height);
        const float highest = std::max(Content().Height() - Scroll->GetComponent<Rectangle>()->Height(), 0.0F);
        Tweens::Kill(Content());
        // Keeps the step 600 above the lower edge, within the ends of the map. A content of 3000
        // in a view of 800 allows 2200: a height of 1500 moves it to -900, while 400 stays at 0.
        Tweens::Move(Content(), EAxis::Y, -std::clamp(height - inSight, 0.0F, highest), 1);
    }

    void TaskMapControllerBig::OnMoveSlider()
    {
        TaskMapControllerSmall::OnMoveSlider();
        // Follows the base class on each movement, so the highlighted task changes with the place
        // he has scrolled to.
        ChooseTargets();
    }

    void TaskMapControllerBig::ChooseTargets()
    {
        constexpr int ahead = 2;
        constexpr float questionScale = 2;

        if (TaskIconsList.empty() || Status != MapStatus::FullMap)
            return;
        const auto& view = *Scroll->GetComponent<Rectangle>();
        // The middle of the view, counted down from its position.
        const float line = view.GetTransform().Position().Y - view.Height() / 2;
        const auto distance = [line](const auto& icon) { return std::abs(icon->GetTransform().Position().Y - line); };
        const auto nearest = std::ranges::min_element(TaskIconsList, {}, distance) - TaskIconsList.begin();
        const auto chosen = static_cast<size_t>(nearest + ahead);
        // Only an even nearest icon chooses, and it takes the one two further on: 4 gives 6, 5
        // changes nothing. Near the end, 6 of 8 icons would give 8, which is past the list. A
        // choice that already stands is not made again.
        if (nearest % 2 != 0 || chosen >= TaskIconsList.size() || Lvl == static_cast<int>(chosen))
            return;
        Lvl = static_cast<int>(chosen);
        const auto question = Sprites::Get(&Sprites::NeonQuestion);
        // A task still hidden behind a question mark is remembered in Lvl, but the blinking stays
        // where it was.
        if (TaskIconsList[chosen]->Icon->Sprite == question)
            return;
        ClearSelectedTask();
        // The blinking works on the scale, so each icon is set back to its own size: 2 for a
        // question mark, 1 for the others.
        for (const auto& icon : TaskIconsList)
            icon->Icon->GetTransform().SetScale(icon->Icon->Sprite == question ? questionScale : 1);
        // Looks for the task by its Lvl and lets the icon at its index blink, so the icons must
        // follow the order of TaskList. If no task has that Lvl, nothing blinks.
        for (size_t i = 0; i < TaskList.size(); ++i)
            if (TaskList[i]->Lvl == Lvl)
            {
                SelectedTask.push_back(SceneComponentsExt::DoBlink(TaskIconsList[i]->Icon->GetTransform(), 1, -1));
                return;
            }
    }
}
