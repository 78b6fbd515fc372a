/*
 * Plays a list of tween steps that shows the player one move, and carries the tip between the
 * middle of the screen and the panel. OpenQuest stops the script, moves the tip and starts the
 * script again on arrival; when the steps run out in the middle, a tip that asks for a move goes
 * to the panel, where the script repeats. Init has to come first, since RestartAnimation returns
 * to the values it records. Inside a cloud the tip neither moves nor takes clicks, and the cloud's
 * controller starts its play.
 */
#include "client/craft/quests/tips/CraftQuestTyps.h"

#include "base/Records.h"
#include "client/craft/quests/QuestScene.h"
#include "client/craft/quests/tips/CraftQuestTypsCloudController.h"
#include "client/craft/quests/tips/TipPlace.h"
#include "client/ui/LocalText.h"
#include "client/ui/ScreenParts.h"

namespace Trelvane::Client
{
    RECORDS(CraftQuestTyps, MoveScenario, FinishIssue)

    using namespace QuestScene;

    void CraftQuestTyps::Init(bool cloudOwner)
    {
        IsCloudOwner = cloudOwner;
        // Taken before anything plays, or a half-finished tween would become the state that every
        // restart returns to. Only X of the scale is kept and later set for the whole, so the
        // images need an even scale.
        for (auto& step : MoveScenarioList)
        {
            step.StartPosition = step.ActionObject->GetTransform().LocalPosition();
            step.StartFade = step.ActionObject->Alpha();
            step.StartSize = step.ActionObject->GetTransform().Scale().X;
        }
        if (!cloudOwner)
            TipPlace::Take(*GetComponent<Rectangle>(), *CraftQuestTypsCloudController::I->RightPanelCloudPosition, 0);
    }

    bool CraftQuestTyps::IsOnlyRead() const
    {
        return QuestType == QuestFinishType::WelcomeMessage || QuestType == QuestFinishType::OnRead;
    }

    void CraftQuestTyps::OpenQuest(bool state)
    {
        if (isFinished_)
            return;
        // A tip that is only read has nothing to repeat at the panel, so closing it ends it.
        if (!state && IsOnlyRead())
            return DestroyTyp(0);
        IsOpen = state;
        if (state)
            Hear("Craft/talk_cloud");
        // The exchange lets only the first opening start the timer; closing and opening again
        // doesn't prolong the tip's life.
        if (state && !std::exchange(IsSeen, true) && QuestLifeTimeTrigger == LifeTrigger::LifeTime)
            DestroyTyp(LifeTime);
        Panel().ShowTypPlace(state, !state);
        // Stops the old script before the move, so that its callback can't turn the page on the
        // way. The new one starts when the move is done.
        RestartAnimation();
        // In the middle the words stand beside the play; at the panel there is room for the play alone.
        Show(RightPart, state);
        Show(LeftPart, !state || !ShowOnlyTextWhenOpen);
        if (LeftPart)
            LeftPart->GetComponent<Rectangle>()->SetAnchor({state ? 0.2f : 0.5f, 0.5f});
        TipPlace::Take(*GetComponent<Rectangle>(), CraftQuestTypsCloudController::I->PlaceOf(state), TipPlace::Seconds)
            .OnDone(this, [this] { StartAnimnation(); });
        Check();
    }

    void CraftQuestTyps::Check()
    {
        Show(GreenPointer, !IsOpen && (StagePointerAppear == 0 || StagePointerAppear == Field().StageNumber));
    }

    void CraftQuestTyps::OnPointerClick(const PointerEvent&)
    {
        if (!IsCloudOwner)
            OpenQuest(!IsOpen);
    }

    void CraftQuestTyps::OnLateFrame()
    {
        if (!IsCloudOwner)
            TipPlace::Keep(*GetComponent<Rectangle>(), CraftQuestTypsCloudController::I->PlaceOf(IsOpen));
    }

    void CraftQuestTyps::StartAnimnation()
    {
        OnStartPlay();
        PlayAnimation();
    }

    // Steps that begin together are followed when the last of them ends, so a script never turns without time passing.
    void CraftQuestTyps::PlayAnimation()
    {
        if (MoveScenarioList.empty())
            return;
        const int last = static_cast<int>(MoveScenarioList.size()) - 1;
        // True after the last step, and at once for a script of one step only when that step has
        // been played: Index is -1 before the first, and last is 0.
        if (Index >= last)
        {
            if (IsOpen && !IsOnlyRead())
                return OpenQuest(false);
            RestartAnimation();
        }
        // With three steps and Flip on the first alone, the first pass starts steps 0 and 1 and
        // the next pass starts step 2.
        do
            tweenList_.push_back(Play(MoveScenarioList[static_cast<size_t>(++Index)]));
        while (Index < last && MoveScenarioList[static_cast<size_t>(Index)].Flip);
        tweenList_.back().OnDone(this, [this] { PlayAnimation(); });
    }

    Tween CraftQuestTyps::Play(const MoveScenario& step)
    {
        if (!step.DText.empty())
            MiniText->Content = LocalText::Get(step.DText);
        auto& image = *step.ActionObject;
        auto& place = image.GetTransform();
        const auto tween = [&]
        {
            switch (step.ScenarioType)
            {
            case EScenarioType::Move:
                return Tweens::MoveLocal(place, step.MoveTo->GetTransform().LocalPosition(), step.Speed);
            case EScenarioType::PunchScale:
                // Two loops, there and back, leave the size as it was.
                return Tweens::Scale(place, step.Size, step.Speed).SetLoops(2, ELoop::BackAndForth);
            case EScenarioType::Resize: return Tweens::Scale(place, step.Size, step.Speed);
            case EScenarioType::Blinking:
                // One blink is two loops, down to half and back, so a BlinkingNumber of 3 makes 6.
                return Tweens::Fade(image, 0.5f, step.Speed).SetLoops(2 * step.BlinkingNumber, ELoop::BackAndForth);
            default: return Tweens::Fade(image, step.Fade, step.Speed);
            }
        };
        return tween().SetDelay(step.Deley);
    }

    void CraftQuestTyps::RestartAnimation()
    {
        for (const auto& tween : std::exchange(tweenList_, {}))
            tween.Kill();
        // PlayAnimation adds one before it reads, so -1 makes step 0 the next.
        Index = -1;
        for (const auto& step : MoveScenarioList)
        {
            step.ActionObject->GetTransform().SetLocalPosition(step.StartPosition);
            step.ActionObject->GetTransform().SetScale(step.StartSize);
            step.ActionObject->SetAlpha(step.StartFade);
        }
    }

    void CraftQuestTyps::FinishQuest()
    {
        const bool isAsAsked = QuestCheckType == CheckType::Element ? Field().ElementAt(BindCell) != nullptr
                                                                    : !Field().CellAt(BindCell).Cell;
        if (isAsAsked)
            FinishQuestByTrigger();
    }

    void CraftQuestTyps::FinishQuestByTrigger()
    {
        DestroyTyp(0);
    }

    void CraftQuestTyps::DestroyTyp(float time)
    {
        // A positive time only books a second call with 0. The flag makes the real end happen
        // once, whether the timer or the board comes first, and the panel is asked to remove the
        // tip only while it is still the active one.
        if (time > 0)
            Delay(time, [this] { DestroyTyp(0); });
        else if (!std::exchange(isFinished_, true) && Panel().ActiveTyp == this)
            Panel().DestroyActiveTyp();
    }
}
