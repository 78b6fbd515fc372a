/*
 * Runs one cloud at a time through one or two steps, each of which waits for something to happen
 * on certain cells of the board. CreateCloud clones the cloud and begins the first step; board
 * events reach OnCellDone, which strikes cells off open_, and when none is left EndStep begins the
 * second step or ends the cloud. Apart from this, clicks move the cloud between the middle, where
 * the game is paused, and the panel, where it goes on. CurStatus holds the place and is kept from
 * one cloud to the next, so DestroyCloud has to save it around the drop.
 */
#include "client/craft/quests/tips/CraftQuestTypsCloudController.h"

#include "base/Records.h"
#include "client/craft/quests/QuestScene.h"
#include "client/craft/quests/tips/CraftQuestTyps.h"
#include "client/craft/quests/tips/TipPlace.h"
#include "common/craft/ActionsController.h"

namespace Trelvane::Client
{
    RECORDS(CraftQuestTypsCloudController)

    using namespace QuestScene;

    namespace
    {
        constexpr float LockSeconds = 0.2f; // the tap that has opened a cloud does not close it

        bool IsAboutModules(TypsDestroyIssue issue)
        {
            return issue == TypsDestroyIssue::OnModuleCreate || issue == TypsDestroyIssue::OnModuleDestroy;
        }
    }

    void CraftQuestTypsCloudController::OnWake()
    {
        // Tips outside a cloud read their two places through I, so this has to run before their
        // Init.
        I = this;
    }

    void CraftQuestTypsCloudController::OnLateFrame()
    {
        if (CurStatus != Status::None)
            TipPlace::Keep(Cloud->Area(), PlaceOf(CurStatus == Status::InCenter));
    }

    Object* CraftQuestTypsCloudController::CreatePointer(TypsPointerType type, Position cell, Object& layer)
    {
        // Indexed by the number of the pointer type, so it must keep the order of that enum:
        // PointPlaceAdd is 4 and gives QuestPointerAddPref. The two plain kinds share the name
        // without a suffix.
        static constexpr const char* Kinds[] = {"", "", "", "Move", "Add", "MoveDown", "Hold"};
        if (type == TypsPointerType::NoPoint)
            return nullptr;
        auto& pointer = Make<Image>(fmt::format("Quests/QuestPointer{}Pref", Kinds[ToNumber(type)]), layer);
        CellCover::Put(*pointer.GetComponent<Rectangle>(), CellCover::LocalOf(cell));
        Pulse(pointer.GetObject(), 1.3f);
        return &pointer.GetObject();
    }

    void CraftQuestTypsCloudController::CreateCloud(const CraftQuestTypsCloud& original)
    {
        auto& cloud = *Clone(&original, {.Parent = &Cloud->GetObject()});
        CurrentCloud = &cloud;
        // Set before BeginStep, because Follow reads it to choose what OnClick waits for.
        isFirstRun_ = true;
        Cloud->SetActive(true);
        BeginStep(cloud.IssuteType, cloud.PointerType,
                  IsAboutModules(cloud.IssuteType) ? cloud.bindCells : std::vector{cloud.BindCell});
        if (cloud.CinematicController)
            cloud.CinematicController->Init(true);
        if (cloud.DestroyType == TypsDestroyType::OnTime)
            timeOut_ = Delay(cloud.DestroyTime, [this] { DestroyCloud(); });
    }

    void CraftQuestTypsCloudController::BeginStep(TypsDestroyIssue issue, TypsPointerType pointer,
                                                  std::vector<Position> cells)
    {
        // The old step goes first, with its pointers and listeners' owner. Then open_ is filled
        // before Follow, which takes its cell from the front of the list.
        Detach();
        for (const auto cell : cells)
            open_.emplace_back(cell, CreatePointer(pointer, cell, *Panel().TypsUI));
        step_ = &Object::Create("Step", &GetObject());
        issue_ = issue;
        Follow(issue);
        // In the middle this is left to ToRightPanel, so a step that is already done doesn't end
        // while the player is still reading.
        if (CurStatus == Status::InRightPanel)
            SkipFilled();
    }

    // What it asks for has been done already, or can't be done any more.
    void CraftQuestTypsCloudController::SkipFilled()
    {
        if (issue_ != TypsDestroyIssue::OnPlaceAdd && issue_ != TypsDestroyIssue::OnPlaceMove &&
            issue_ != TypsDestroyIssue::OnModuleCreate)
            return;
        // Walks a copy, since OnCellDone erases from open_.
        for (const auto& [cell, pointer] : std::vector(open_))
            if (Field().ElementAt(cell))
                OnCellDone(cell);
    }

    void CraftQuestTypsCloudController::Follow(TypsDestroyIssue issue)
    {
        auto& board = Field();
        auto* owner = step_.Get();
        // Takes whatever stands before and after the cell, so one handler fits events with
        // different arguments.
        const auto at = [this](const auto&, Position cell, auto...) { OnCellDone(cell); };
        // Copied into the handlers below, as open_ may have changed by the time they run. With no
        // cells it is a default position, which OnCellDone won't find.
        const auto cell = open_.empty() ? Position() : open_.front().first;
        switch (issue)
        {
        case TypsDestroyIssue::OnPlaceMove:
        case TypsDestroyIssue::OnPlaceAdd: // one that is moved there fills the cell, too
            board.OnMoveElementPlace.Add(owner, at);
            board.OnCreateElementTemp.Add(owner, at);
            break;
        case TypsDestroyIssue::OnPlaceMoveFrom: board.OnMoveElementTemp.Add(owner, at); break;
        case TypsDestroyIssue::OnThreeLine:
            ActionsController::OnThreeLine.Add(owner, [=, this](auto) { OnCellDone(cell); });
            break;
        case TypsDestroyIssue::OnPlaceFree:
            // The event names no cell, so the board is asked each time whether this one is still
            // occupied.
            board.OnRecalculate.Add(owner, [=, this]
                                    { Field().Has(cell, GridStatusTypes::Occupied) ? void() : OnCellDone(cell); });
            break;
        case TypsDestroyIssue::OnClick:
            // The same issue means two things: the first step waits for a click on the element in
            // the cell, the second for a spell, wherever it is used.
            if (!isFirstRun_)
                board.Ability.OnSpell.Add(owner, [=, this](const auto&) { OnCellDone(cell); });
            else if (auto* element = board.ElementView(cell))
                element->OnClickThisElement.Add(owner, [=, this](auto&) { OnCellDone(cell); });
            break;
        case TypsDestroyIssue::OnModuleCreate: // any chip will do, and an element leaves no room for the one asked for
            board.OnMoveElementPlace.Add(owner, at);
            board.OnCreateElementTemp.Add(owner, at);
            board.OnModule.Add(owner,
                               [this](Position, bool isThere)
                               {
                                   // Each turn erases the front cell, so one module clears the
                                   // whole list. EndStep is put off and can't refill it meanwhile.
                                   while (isThere && !open_.empty())
                                       OnCellDone(open_.front().first);
                               });
            break;
        case TypsDestroyIssue::OnModuleDestroy:
            board.OnModule.Add(owner, [this](Position place, bool isThere) { isThere ? void() : OnCellDone(place); });
            break;
        default: break;
        }
    }

    void CraftQuestTypsCloudController::OnCellDone(Position cell)
    {
        const auto done = std::ranges::find(open_, cell, &decltype(open_)::value_type::first);
        // Events come for the whole board; cells not asked for, or already struck off, end here.
        if (done == open_.end())
            return;
        if (done->second)
            done->second->Destroy();
        open_.erase(done);
        // EndStep destroys the owner of the listener that may be calling right now, so it is left
        // to Delay. By then the cloud may have been dropped or replaced, and the comparison keeps
        // an old call from ending the new cloud's step.
        if (open_.empty())
            Delay(0, [this, cloud = CurrentCloud] { cloud&& cloud == CurrentCloud ? EndStep() : void(); });
    }

    void CraftQuestTypsCloudController::EndStep()
    {
        using enum TypsDestroyIssue;
        const auto& cloud = *CurrentCloud;
        // Cleared at the end of the first step, so the end of the second falls through to
        // DestroyCloud.
        const bool isFirst = std::exchange(isFirstRun_, false);
        const bool wasCreating = cloud.IssuteType == OnModuleCreate;
        // Module steps take turns: after a creation the second list waits for a destruction, and
        // the other way round.
        if (isFirst && IsAboutModules(cloud.IssuteType) && !cloud.bindCells2.empty())
            BeginStep(wasCreating ? OnModuleDestroy : OnModuleCreate,
                      wasCreating ? TypsPointerType::PointPlaceAdd : TypsPointerType::PointHold, cloud.bindCells2);
        else if (isFirst && cloud.BindCell2.X != 0 && cloud.BindCell2.Y != 0)
            BeginStep(cloud.IssuteType == OnPlaceAdd ? cloud.IssuteType2 : cloud.IssuteType, cloud.PointerType2,
                      {cloud.BindCell2});
        else
            DestroyCloud();
    }

    void CraftQuestTypsCloudController::Detach()
    {
        if (step_)
            step_->DestroyNow();
        for (const auto& [cell, pointer] : std::exchange(open_, {}))
            if (pointer)
                pointer->Destroy();
    }

    void CraftQuestTypsCloudController::ToCenter()
    {
        Hear("Craft/talk_cloud");
        SetStatus(GameStatus::IsPause);
        // Opened at second 10, the cloud ignores a tap at 10.1 and takes one at 10.3.
        lockedUntil_ = Clock::Seconds() + LockSeconds;
        CurrentCloud->ToCenterPanel();
        MoveTo(Status::InCenter);
    }

    void CraftQuestTypsCloudController::ToRightPanel()
    {
        SetStatus(GameStatus::InProgress);
        CurrentCloud->ToRightPanel();
        MoveTo(Status::InRightPanel);
        // Comes after the move because BeginStep passes over this check in the middle; cells
        // filled before now are struck off here.
        SkipFilled();
    }

    void CraftQuestTypsCloudController::MakeRoom(bool isNeeded)
    {
        // A cloud in the middle is left as it is, since only one at the panel takes up the room.
        if (CurrentCloud && CurStatus == Status::InRightPanel)
            Cloud->SetActive(!isNeeded);
    }

    const Rectangle& CraftQuestTypsCloudController::PlaceOf(bool isInCenter) const
    {
        return isInCenter ? *CenterPanelCloudPosition : *RightPanelCloudPosition;
    }

    void CraftQuestTypsCloudController::MoveTo(Status place)
    {
        const bool isCenter = place == Status::InCenter;
        Cloud->SetActive(true);
        // A cloud with no place yet is put at the panel in no time, so that its way to the middle
        // starts there. One that follows another goes on from where that one stood.
        if (std::exchange(CurStatus, place) == Status::None)
            TipPlace::Take(Cloud->Area(), *RightPanelCloudPosition, 0);
        TipPlace::Take(Cloud->Area(), PlaceOf(isCenter), TipPlace::Seconds);
        Panel().ShowTypPlace(isCenter, !isCenter);
        if (const auto& play = CurrentCloud->CinematicController)
        {
            // Puts the play back even if it is hidden, but only an active one is started again.
            play->RestartAnimation();
            if (play->IsActive())
                play->StartAnimnation();
        }
    }

    void CraftQuestTypsCloudController::OnClick()
    {
        if (!CurrentCloud || Clock::Seconds() < lockedUntil_)
            return;
        // At the panel a click opens the cloud again. In the middle it sends a cloud that waits
        // for completion to the panel and ends one that lives on time.
        if (CurStatus == Status::InRightPanel)
            ToCenter();
        else if (CurrentCloud->DestroyType == TypsDestroyType::OnCompleted)
            ToRightPanel();
        else
            DestroyCloud();
    }

    void CraftQuestTypsCloudController::DestroyCloud()
    {
        if (!CurrentCloud)
            return;
        // DropCloud resets CurStatus, so the place is saved and put back before CheckTyps, which
        // may bring the next cloud. If none has come, None stops OnLateFrame from holding an empty
        // place.
        const auto place = CurStatus;
        Panel().DropTyps();
        CurStatus = place; // the next one begins where this one was
        Panel().CheckTyps();
        if (!CurrentCloud)
            CurStatus = Status::None;
    }

    void CraftQuestTypsCloudController::DropCloud()
    {
        // Emptied first, so a second call returns at once and a waiting EndStep no longer finds
        // its cloud.
        const auto cloud = std::exchange(CurrentCloud, nullptr);
        if (!cloud)
            return;
        // The timer ends whichever cloud is current, so left running it would cut the next one
        // short.
        timeOut_.Stop();
        Detach();
        cloud->DestroyCloud();
        cloud->SetActive(false);
        cloud->DestroyObject();
        Cloud->SetActive(false);
        // Only a cloud in the middle has paused the game, so only then is it set going again.
        if (std::exchange(CurStatus, Status::None) == Status::InCenter)
            SetStatus(GameStatus::InProgress);
    }
}
