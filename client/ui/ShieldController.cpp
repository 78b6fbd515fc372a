/*
 * Moves the doors with tweens whose end callbacks start the next step. StartCloseAnimation brings
 * the parts in, calls OnCloseFinishedAction and sets a timer for StartOpenAnimation, which ends in
 * OnOpened, where Field is shown. Another path leads from ResetStateToRotatedView through
 * StartRotatedAnimation, from the small emblem to full size, and StartOpenHideAnimation sends the
 * shield out of view. While isAnimated_ is set, OnFrame fits the masks to the handles.
 */
#include "client/ui/ShieldController.h"

#include "base/Records.h"
#include "client/craft/melting/s_MeltController.h"
#include "client/craft/session/CraftController.h"
#include "client/craft/weapons/CraftWeaponController.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/UIController.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(ShieldController)

    namespace
    {
        // Where the parts stand: the distance of the handles from the middle, or a place on the x axis.
        constexpr float HandlesOpen = 1750, HandlesClosed = 757, HandlesOpened = 1133, HandlesSmall = 1132;
        constexpr float BackOpen = -1564, BackClosed = 340, BackAway = -2500;

        constexpr float SmallScale = 0.3f;
        constexpr Vector2 SmallPlace{-370, -48};

        constexpr float LongestBars = 1500;
        constexpr float NarrowBack = 1400, NarrowBy = 80;
        constexpr float Loudness = 0.65f;

        void SetX(Rectangle& part, float x)
        {
            part.SetPosition({x, part.Position().Y});
        }

        float X(const Rectangle& part)
        {
            return part.GetTransform().LocalPosition().X;
        }

        // The board of the craft that the doors reveal.
        bool InitWeaponCraft()
        {
            const auto& weapon = CraftWeaponController::I;
            // A board that is Initiated already is left as it stands.
            if (!weapon || weapon->Initiated)
                return false;
            weapon->Init();
            return true;
        }
    }

    // The animated background may show only where no backdrop is active and Game3d is not set. A
    // missing UIController counts as no backdrop.
    bool ShieldController::GetAnimBackAllow()
    {
        const auto& screens = UIController::I;
        const bool hasBackdrop = screens && screens->BackScreenShot && screens->BackScreenShot->IsActive();
        return !hasBackdrop && !UIController::Game3d;
    }

    void ShieldController::SetHandles(float distance)
    {
        SetX(*LeftHandle, -distance);
        SetX(*RightHandle, distance);
    }

    // The handles mirror each other: a distance of 757 sends the left one to -757 and the right
    // one to 757. Both take the same time, so the end of the returned tween stands for the pair.
    Tween ShieldController::MoveHandles(float distance, float seconds, EEase ease)
    {
        Tweens::Move(*LeftHandle, EAxis::X, -distance, seconds).SetEase(ease);
        return Tweens::Move(*RightHandle, EAxis::X, distance, seconds).SetEase(ease);
    }

    void ShieldController::ShowBars(bool isShown)
    {
        Header->SetActive(isShown);
        Footer->SetActive(isShown);
    }

    void ShieldController::MoveBars(float x, float seconds, float delay, EEase ease, std::function<void()> onDone)
    {
        Tweens::Move(*Header, EAxis::X, x, seconds).SetDelay(delay).SetEase(ease);
        // The callback hangs on the footer alone, so that it runs once for both bars.
        Tweens::Move(*Footer, EAxis::X, x, seconds).SetDelay(delay).SetEase(ease).OnDone(std::move(onDone));
    }

    void ShieldController::ResetState()
    {
        SetHandles(HandlesOpen);
        SetX(*MovedBack, BackOpen);
        SetX(*Header, HFStartPos);
        SetX(*Footer, HFStartPos);
        ShowBars(true);
        // Undoes the scale, turn and place that the emblem view gives the root.
        auto& root = Root->GetTransform();
        root.SetScale(1);
        root.SetLocalAngles({});
        Root->SetPosition({});
        BackMask->SetPosition({});
        BackMask->SetActive(true);
        Show(AnimBackGround, GetAnimBackAllow());
        if (!Field)
            return;
        if (!Field->GetComponent<CraftController>() &&
            !Field->GetComponent<CraftWeaponController>()) // they show themselves
            Tweens::FadeAll(*Field, 0, 0);
        Field->SetActive(false);
    }

    void ShieldController::ResetStateToRotatedView()
    {
        SetHandles(HandlesSmall);
        SetX(*Header, 0);
        SetX(*Footer, 0);
        ShowBars(true);
        auto& root = Root->GetTransform();
        root.SetScale(SmallScale);
        root.SetLocalAngles({0, 0, 90});
        Root->SetPosition(SmallPlace);
        BackMask->SetActive(false);
        Show(LeftBeyond, false);
        Show(RightBeyond, false);
        Show(AnimBackGround, GetAnimBackAllow());
    }

    void ShieldController::StartCloseAnimation()
    {
        if (ShieldProgress)
        {
            ShieldProgress->ShowHide(false, 0);
            ShieldProgress->LiftReward(HandleTime / 2);
        }
        // The emblem view hides these two, and closing brings them back.
        Show(LeftBeyond, true);
        Show(RightBeyond, true);
        isAnimated_ = true;
        // With the default times the plate arrives after 1 second, the bars after 0.5 + 1 = 1.5,
        // and the scaling ends after 1 + 1 = 2, just as the handles meet. What follows waits for
        // the handles alone, so a change to the other times does not delay it.
        Tweens::Move(*MovedBack, EAxis::X, BackClosed, MovedBackTime).SetEase(MovedBackEase);
        Tweens::Scale(Root->GetTransform(), ScaleFactor, ScaleTime).SetDelay(ScaleWaitTime).SetEase(RootScaleEase);
        MoveBars(0, HeaderFooterTime, HeaderFooterWaitTime, HeaderFooterEase);
        MoveHandles(HandlesClosed, HandleTime, HandleEase)
            .OnDone(
                [this]
                {
                    if (ShieldProgress)
                        ShieldProgress->ShowHide(true, 1);
                    isAnimated_ = false;
                    if (OnCloseFinishedAction)
                        OnCloseFinishedAction();
                    for (auto* animator : {LaserAnimator.Get(), ExplosionAnimator.Get()})
                        if (animator)
                            animator->Play();
                    // This pause is the time in which OnClickForceCloseShield works, since it asks
                    // whether opening_ is running. An early opening stops the timer, or the doors
                    // would be opened a second time.
                    opening_ = Delay(ClosedWaitStateTime, [this] { StartOpenAnimation(); });
                });
    }

    void ShieldController::StartOpenAnimation()
    {
        opening_.Stop(); // the player may have opened the doors himself
        // A prize that still awaits keeps the progress in view while the doors open.
        if (ShieldProgress && !ShieldProgress->IsPrizeAwaits)
            ShieldProgress->ShowHide(false, 1);
        // Called as the opening begins, before a handle moves; its end is told by
        // OnOpenFinishedAction.
        OnStartOpenFinishedAction();
        isAnimated_ = true;
        Tweens::Scale(Root->GetTransform(), 1, ScaleTime).SetDelay(ScaleWaitTime).SetEase(RootScaleEase);
        // The handles stop at 1133, short of the 1750 of the open state; StartOpenHideAnimation
        // takes them the rest of the way.
        MoveHandles(HandlesOpened, HandleTime, HandleEase).OnDone([this] { OnOpened(); });
    }

    void ShieldController::OnOpened()
    {
        isAnimated_ = false;
        Show(Field, true);
        // One screen gets its turn, the first that is there: CraftController, then the melting
        // screen if there is a Field, then the weapon board.
        if (CraftController::I)
            CraftController::I->Init();
        else if (Field && s_MeltController::I)
            Tweens::FadeAll(s_MeltController::I->GetObject(), 1, 1);
        else
            InitWeaponCraft();
        // Comes last, so that listeners find the field active and its screen started.
        OnOpenFinishedAction();
    }

    void ShieldController::StartRotatedAnimation(bool fullHide)
    {
        // HandlesOpen, at 1750, lies beyond this bound of 1133, while HandlesSmall, at 1132, lies
        // just inside it. The emblem therefore goes on to grow, and a shield that is fully open
        // ends here at once, without a tween.
        if (fullHide && X(*RightHandle) > HandlesOpened) // on the way back from the forge it is out of view already
        {
            ShowBars(false);
            if (OnRotatedAnimationFinished)
                OnRotatedAnimationFinished();
            return;
        }
        AudioCollection::PlayUIsound("shield_transform_small_to_large", Loudness);
        isAnimated_ = true;
        Show(AnimBackGround, GetAnimBackAllow());
        auto& root = Root->GetTransform();
        Tweens::Scale(root, 1, RotatedScaleTime);
        Tweens::RotateLocal(root, {}, RotatedRotateTime);
        auto growth = Tweens::Move(*Root, {}, RotatedMoveTime);
        const auto finish = [this]
        {
            if (OnRotatedAnimationFinished)
                OnRotatedAnimationFinished();
        };
        if (!fullHide)
        {
            growth.OnDone(
                [this, finish]
                {
                    // The emblem view switched this mask off; it returns only when the shield has
                    // its full size.
                    BackMask->SetPosition({});
                    BackMask->SetActive(true);
                    if (UIController::I && UIController::I->SelfCanvas)
                        UIController::I->SelfCanvas->Order = -1;
                    finish();
                });
            return;
        }
        // The bars wait for half of RotatedMoveTime and move for three quarters of it, and only
        // then do the handles leave, for one whole. With the default of 1 second
        // OnRotatedAnimationFinished comes after 0.5 + 0.75 + 1 = 2.25 seconds.
        MoveBars(HFStartPos, 0.75f * RotatedMoveTime, 0.5f * RotatedMoveTime, EEase::OutQuad,
                 [this, finish]
                 {
                     ShowBars(false);
                     MoveHandles(HandlesOpen, RotatedMoveTime).OnDone(finish);
                 });
    }

    void ShieldController::StartOpenHideAnimation()
    {
        isAnimated_ = true;
        Show(AnimBackGround, GetAnimBackAllow());
        AudioCollection::PlayUIsound("shield_move_part1", Loudness);
        // The plate leaves first, then the bars and handles together. By default that is 1 second
        // and then 2 for the handles, whose end calls OnOpenHideAnimationFinished.
        Tweens::Move(*MovedBack, EAxis::X, BackAway, MovedBackTime)
            .SetEase(MovedBackEase)
            .OnDone(
                [this]
                {
                    MoveBars(HFStartPos, 0.75f * RotatedMoveTime, 0, EEase::OutQuad);
                    AudioCollection::PlayUIsound("shield_move_part2", Loudness);
                    MoveHandles(HandlesOpen, HandleTime)
                        .OnDone(
                            [this]
                            {
                                if (OnOpenHideAnimationFinished)
                                    OnOpenHideAnimationFinished();
                            });
                });
    }

    void ShieldController::OnFrame()
    {
        if (isAnimated_)
            FitMasks();
    }

    // The masks end at the handles; what they show stays where it is.
    void ShieldController::FitMasks()
    {
        const std::array<Transform*, 3> kept{&Footer->GetTransform(), &Header->GetTransform(),
                                             &MovedBack->GetTransform()};
        // The places are noted before the widths change and put back afterwards, by the same
        // index; otherwise a resized mask could carry its contents along.
        std::array<Vector3, 3> places;
        std::ranges::transform(kept, places.begin(), &Transform::Position);

        const float right = X(*RightHandle), left = X(*LeftHandle);
        // With both anchors at 0, handles at 757 give 757 + 757 + 10 = 1524, which is kept. At 690
        // they give 1390, which is under the limit of 1400 and becomes 1310.
        float width = X(*MaskRightAnchor) + right - (X(*MaskLeftAnchor) + left - 10);
        if (width <= NarrowBack)
            width -= NarrowBy;
        BackMask->SetWidth(width);
        // The bars have no such step, only a longest width: with anchors at 0, handles at 757 give
        // 1514, cut to 1500.
        const float bars = X(*RightHeaderFooterAnchor) + right - (X(*LeftHeaderFooterAnchor) + left);
        HeaderMask->SetWidth(std::min(LongestBars, bars));
        FooterMask->SetWidth(std::min(LongestBars, bars));

        for (size_t i = 0; i < kept.size(); ++i)
            kept[i]->SetPosition(places[i]);
    }
}
