/*
 * Draws one operation either as a distant card under clouds or as a near map, and a click switches
 * between the two. Show with an operation has to come first, because it stores operation_, from
 * which all the drawing reads. ShowOperationPath does the main work: it sets the party's panel
 * and, when near, draws the points, the lines, the dotted paths and the party's marker. The marker
 * comes last, since it may stand on a line that has just been placed. The time is refreshed
 * separately from OnFrame.
 */
#include "client/operations/calendar/OperationController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/operations/calendar/OperationInfoController.h"
#include "client/operations/calendar/OperationLineController.h"
#include "client/operations/calendar/OperationRewardController.h"
#include "client/operations/encounter/OperationEncounterController.h"
#include "client/operations/party/OperationPartyGroupController.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Materials.h"
#include "client/ui/LocalText.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/widgets/RotationController.h"
#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPoint.h"
#include "common/operations/PlayerOperation.h"
#include "common/operations/PlayerOperations.h"
#include "common/player/Times.h"
#include "common/texts/TextLocalExt.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(OperationController)

    namespace
    {
        constexpr int RoundSeconds = 600;

        // Compares by IsEqual, as the same path may come as separate copies from a point and from
        // the route.
        bool Has(const std::vector<OperationPath>& paths, const OperationPath& path)
        {
            return std::ranges::any_of(paths, [&path](const auto& known) { return known.IsEqual(path); });
        }
    }

    void OperationController::OnEnable()
    {
        Listen(ServerController::Game->OnOperationParty, [this](const Ref<OperationParty>& party) { Show(party); });
    }

    void OperationController::OnFrame()
    {
        // Until the first Show there is no operation whose time could be told.
        if (operation_ && second_.Frame())
            ShowTime();
    }

    OperationInfoController& OperationController::Info()
    {
        // Made at the first request and then kept, so later clicks fill the same window.
        if (!info_)
            info_ = Clone(InfoPrefab, {.Parent = &GetObject()});
        return *info_;
    }

    void OperationController::SetPos(Vector2 pos)
    {
        Pos = {pos.X, pos.Y, 0};
        GetComponent<Rectangle>()->SetPosition(pos);
    }

    void OperationController::OnClick()
    {
        IsNear = !IsNear;
        ShowOperationPath();
    }

    bool OperationController::IsEqual(const BaseOperation& o) const
    {
        // The start counts too: the same operation held at another time is a different one.
        return operation_ && operation_->Id == o.Id && operation_->Start == o.Start;
    }

    // ---- the card ----

    void OperationController::Show(const Ref<PlayerOperation>& operation)
    {
        operation_ = operation;
        ShowOperationPath();
        ShowTime();
        ShowClouds();
        SceneComponentsExt::SetOnClick(*InfoButton,
                                       [this]
                                       {
                                           // Reads operation_ at the click, so the window shows
                                           // the operation set last.
                                           Info().Show(operation_);
                                           AudioCollection::StandardClick();
                                       });
    }

    void OperationController::Show(const Ref<OperationParty>& party)
    {
        // One that comes home: the round's news follow at once, and would end its last fight before he has seen it.
        const bool hasFightToShow = party->IsDisable && party->FightHistory && !ServerComponentsExt::IsShown(*party);
        // The party given here only decides whether to redraw; what is drawn comes from
        // operation_.
        if (operation_ && operation_->IsPartyOfThisOperation(*party) && !hasFightToShow)
            ShowOperationPath();
    }

    void OperationController::ShowOther(const Ref<OperationParty>& party)
    {
        // Party is made only in ShowParty, which needs operation_ itself, so a party's view
        // implies an operation to compare with.
        if (Party && operation_->IsPartyOfThisOperation(*party))
            Party->ShowOther(party);
    }

    // They begin behind the farthest point that is known.
    void OperationController::ShowClouds()
    {
        constexpr float beyond = 50;

        // The first point counts even if it is hidden, which gives the search a value to start
        // from.
        float farthest = GetEncounterTransform(0).GetTransform().LocalPosition().X;
        for (int pos = 1; pos < std::ssize(operation_->Encounters); ++pos)
            if (operation_->GetEncounter(pos).State != EOperationEncounterState::Hide)
                farthest = std::max(farthest, GetEncounterTransform(pos).GetTransform().LocalPosition().X);
        const float width = GetComponent<Rectangle>()->Width();
        // The places are measured from the middle, so the right edge is at half the width: with a
        // width of 1000 and the farthest point at 200, the clouds take 500 - 200 - 50 = 250. Near
        // the edge the result would turn negative and is held at 0.
        CloudsImage->Area().SetWidth(std::max(0.0F, width / 2 - farthest - beyond));
    }

    void OperationController::ShowTime()
    {
        constexpr int hour = 3600;

        const auto name = TextLocalExt::Name(operation_->Id);
        const bool isOpen = operation_->IsOpen();
        OperButton->SetInteractable(isOpen || IsNear); // the way back from one that has ended
        Raund->SetActive(isOpen);
        // Without Materials a closed operation keeps the look of an open one.
        Fon->Material = isOpen ? nullptr : Materials::I ? Materials::I->BlackWhite : nullptr;
        if (!isOpen)
        {
            Title->Content = fmt::format(
                "{0} {1}", name,
                LocalText::Get("OperationHoursLeft", Times::GlobalSecondsFromNow(operation_->Start) / hour));
            return;
        }
        Title->Content = fmt::format(
            "{0} {1}", name, LocalText::Get("OperationRounds", operation_->GetRound(), operation_->GetRounds()));
        const int left = Times::GlobalSecondsFromNow(PlayerModel::I->Operations->NextRound);
        // The bar fills as the round runs out: with 150 of 600 seconds left it stands at 0.75.
        RaundProgress->FillAmount = 1 - static_cast<float>(left) / RoundSeconds;
    }

    // ---- the map ----

    Object& OperationController::GetEncounterTransform(int pos) const
    {
        // A position beyond the map is logged and answered with the last point, so drawing can go
        // on. Root needs at least one child for this.
        const int count = Root->ChildCount();
        if (pos < count)
            return *Root->Child(pos);
        Log::Error(fmt::format("GetEncounterTransform {0}: {1}/{2}", NameOf(operation_->Id), pos + 1, count));
        return *Root->Child(count - 1);
    }

    void OperationController::ShowOperationPath()
    {
        const auto& party = operation_->Party;
        // Called before the return below, because the distant card shows the party or the rewards
        // too.
        ShowParty(IsNear);
        for (const auto& part : {Root, LinesRoot, PointsRoot})
            part->SetActive(IsNear);
        PlayerPos->SetActive(party != nullptr);
        Tweens::Fade(*CloudsImage, IsNear ? 0 : 1, 2);
        if (!IsNear)
            return;
        // A child's index in Root is the position of its encounter, so the order of the children
        // must match the operation's points.
        for (int pos = 0; pos < Root->ChildCount(); ++pos)
            Root->Child(pos)->GetComponent<OperationEncounterController>()->Show(operation_, pos);
        // DrawPaths makes new dots each time; without this every redraw would lay another set over
        // the old one.
        PointsRoot->DestroyChildren();
        if (!party)
            return Lines.Hide();
        // Lines lead only from the point the party was at last, not over the whole map.
        const auto& paths = operation_->GetEncounterPoint(party->Prev).Paths;
        Lines.ShowAll(paths, *OperationLinePrefab, *LinesRoot,
                      [&](const OperationPath& path, OperationLineController& line)
                      {
                          line.Show(operation_, path, *party);
                          const auto placeOf = [this](int pos)
                          { return GetEncounterTransform(pos).GetComponent<Rectangle>()->Position(); };
                          // Halfway between both points: ends at x 100 and 300 put the line at
                          // 200. ShowPartyPos uses this place for a party on its way.
                          line.GetComponent<Rectangle>()->SetPosition((placeOf(path.Prev) + placeOf(path.Next)) / 2);
                      });
        DrawPaths();
        ShowPartyPos();
    }

    void OperationController::DrawPaths()
    {
        const auto& party = *operation_->Party;
        // Only a party with a target has a route. For the others the list stays empty and no path
        // is drawn as planned.
        const auto route =
            party.State == EOperationPartyState::Target ? operation_->FindPath(party) : std::vector<OperationPath>();
        // Starts with the ways open from the last point and adds the steps of the route that are
        // not among them. A path found in both is thus drawn once, with the closer dots of a
        // planned one.
        auto all = operation_->GetEncounterPoint(party.Prev).Paths;
        for (const auto& step : route)
            if (!Has(all, step))
                all.push_back(step);
        for (const auto& path : all)
            DrawPath(path, Has(route, path));
    }

    void OperationController::DrawPath(const OperationPath& path, bool isPlanned)
    {
        constexpr int step = 12, plannedStep = 6, dy = 15;
        constexpr float amplitude = 180, angel = 60;

        const int count = Root->ChildCount();
        // For the first point this is -1, which is never looked up, since prev stays null in that
        // case.
        int before = path.Prev - 1;
        if (before >= count)
        {
            Log::Error(fmt::format("Path is out of points {0}: {1} / {2}", NameOf(operation_->Id), before, count));
            before = count - 1;
        }
        const auto* prev = path.Prev == 0 ? nullptr : &GetEncounterTransform(before).GetTransform();
        // An even number and at least 2: a time of 10 gives 10 / 3 = 3 and so 6 waves, a time of 2
        // gives 0, raised to 1, and so 2.
        const int waves = std::max(1, path.Time / 3) * 2;
        auto* line = UIImages::DrawPathPoint(
            GetEncounterTransform(path.Prev).GetTransform(), GetEncounterTransform(path.Next).GetTransform(), prev,
            *PointsRoot, *PathPrefab, isPlanned ? plannedStep : step, amplitude, angel, waves, 1, dy);
        const auto& party = *operation_->Party;
        // The party's time counts down, so the way behind it is the path's time less what is left.
        // With 3 of 4 left, the progress is 1 and the next step 2.
        if (party.IsInPath(path))
            ShowPathPart(*line, path.Time - party.Time, path.Time - party.Time + 1, path.Time);
    }

    void OperationController::ShowPathPart(Object& points, int progress, int progressNext, int max)
    {
        const int count = points.ChildCount();
        // Multiplied before dividing, or whole numbers would lose the fraction: progress 1 of 4
        // over 12 dots gives 3 done and next 6. Dots 0 to 2 are then green, and 3 to 6 pulse as
        // the stretch being walked. A path without duration gives 0 for both, so only its first
        // dot pulses.
        const int done = max == 0 ? 0 : progress * count / max, next = max == 0 ? 0 : progressNext * count / max;
        for (int i = 0; i < count; ++i)
        {
            auto& dot = *points.Child(i)->GetComponent<Image>();
            dot.Color = i < done ? Color::Green : Color::White;
            if (done <= i && i <= next)
                Tweens::Tint(dot, Color::Green, 0.5F).SetLoops(-1, ELoop::BackAndForth);
        }
    }

    void OperationController::ShowPartyPos()
    {
        constexpr float grown = 1.1F, swing = 0.4F;
        constexpr int pulses = 3;

        const auto& party = operation_->Party;
        PlayerPos->SetActive(party != nullptr);
        if (!party)
            return;
        Object* anchor = nullptr;
        // A party at a point is marked there, one on its way at the line of its path. Only active
        // lines are asked, as hidden ones of the pool may still hold an earlier path.
        if (party->IsInEncounter())
            anchor = &GetEncounterTransform(party->Prev);
        else
            Lines.ForAllActive(
                [&](OperationLineController& line)
                {
                    if (line.Path && party->IsInPath(*line.Path))
                        anchor = &line.GetObject();
                });
        // With no matching line the marker stays where it was.
        if (!anchor)
            return;
        SceneComponentsExt::DOScaleAnimationSaveScale(anchor->GetTransform(), pulses, grown, swing);
        PlayerPos->GetTransform().SetPosition(anchor->GetTransform().Position());
        // This runs at each redraw, so a rotation added earlier has to be found again and not
        // doubled.
        PlayerPos->GetObject().GetOrAddComponent<RotationController>();
    }

    // ---- the party, or what can be won ----

    void OperationController::ShowParty(bool show)
    {
        // What can be won is shown only without a party, and then on the distant card or for an
        // operation that is not open. Near an open operation the party's panel appears even before
        // there is a party.
        const bool isForRewards = (!show || !operation_->IsOpen()) && !operation_->Party;
        // Switched off first, so that the rewards of an earlier state do not remain beside the
        // party's panel.
        Rewards->SetActive(false);
        if (Party)
            Party->SetActive(!isForRewards); // he may have looked at the operation without a party
        if (isForRewards)
            return Rewards->Show(*operation_);
        if (!Party)
            Party = Clone(PartyPrefab, {.Parent = &PartyRoot->GetObject()});
        Party->Show(operation_, show);
    }
}
