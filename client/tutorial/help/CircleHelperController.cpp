/*
 * Points at a control with a pulsing ring or frame, darkens the rest, and takes the tap in the
 * control's stead. Show binds the target, places the parts and sees to it that the ring is
 * registered with TutorialHelper, through which the rings find each other to share one shade.
 * OnFrame then decides whether to step aside, give up or take a tap, and otherwise follows the
 * control. Close presses the control and calls OnClose, while End calls OnClose without a press;
 * both mark the ring Closed first and destroy it last. Sizes are in overlay units, but taps and
 * Reach are in pixels.
 */
#include "client/tutorial/help/CircleHelperController.h"

#include "base/Records.h"
#include "client/chat/ChatController.h"
#include "client/core/Dock.h"
#include "client/quests/TaskMapControllerBig.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/CommonHelperController.h"
#include "client/tutorial/help/HintsAside.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/WindowShowHideHelper.h"
#include "client/ui/floats/ClearOfPanels.h"
#include "client/ui/floats/FloatRegistry.h"
#include "client/ui/floats/InfoMessageController.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Times.h"
#include "common/protocol/ESubScreen.h"
#include "platform/input/Input.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Interface.h"
#include "platform/interface/ScrollView.h"
#include "platform/time/Clock.h"
#include "platform/time/Tweens.h"
#include "platform/world/WorldPlace.h"

namespace Trelvane::Client
{
    RECORDS(CircleHelperController)

    namespace
    {
        constexpr float HudReturns = 15; // seconds
        constexpr float RingSize = 150;  // units
        constexpr float LineWidth = 5;   // its inner half lies over the edge of the shade

        std::string NameOfLink(const auto& link)
        {
            return link ? link->ToText() : "none";
        }
    }

    void CircleHelperController::OnWake()
    {
        constexpr float size = 1.2F;

        Tweens::Scale(*Circle, size, 1).SetLoops(-1, ELoop::BackAndForth);
        Circle->SetActive(false);
        Ukazatel->SetAlpha(0);
    }

    // One that waits for its control keeps nothing from the player: that may never open.
    void CircleHelperController::OnEnable()
    {
        if (state_ != EState::Awaited)
            Enter();
    }

    void CircleHelperController::Enter()
    {
        TutorialHelper::Opened(*this);
        if (UIController::I)
            UIController::I->LieOver(*this, ESubScreen::OuterHelp);
    }

    void CircleHelperController::OnDisable()
    {
        // Enter has not run for an Awaited ring, so there is nothing to take back.
        if (state_ == EState::Awaited)
            return;
        TutorialHelper::Closed(*this);
        ShareShade();
        if (UIController::I)
            UIController::I->Leave(*this);
        if (UIPlayController::I)
            UIPlayController::I->HideUiMode(HudReturns);
    }

    // _target must be set before the call, since the canvas comes from it. Outside the cover
    // canvas the ring moves only if the target's canvas has the higher order, say 5 over 3, where
    // it would lie beneath the control.
    void CircleHelperController::RiseTo(const Object& target)
    {
        const auto* canvas = _target ? _target->Canvas() : nullptr;
        const auto* own = GetComponent<Rectangle>()->Canvas();
        const auto* cover = Dock::I && Dock::I->CoverCanvas ? &Dock::I->CoverCanvas->GetObject() : nullptr;
        if (cover && target.IsBelow(*cover))
            GetObject().SetParent(&Dock::I->CoverCanvas->GetObject(), EPose::KeepLocal);
        else if (canvas && own && canvas->Order > own->Order)
            GetObject().SetParent(&canvas->GetObject(), EPose::KeepLocal);
    }

    // A topic that is shown again may find its own: one tap must not press the control twice.
    void CircleHelperController::Replace() const
    {
        // Rings over different controls stay side by side. The older ring over this one goes
        // without its OnClose being called.
        for (const auto& ring : TutorialHelper::Hints<CircleHelperController>())
            if (ring != this && ring->_target == _target)
                ring->GetObject().DestroyNow();
    }

    void CircleHelperController::ShareShade()
    {
        // The exchange yields false for the first ring with an active Back and true afterwards, so
        // that one keeps its shade and the others lose theirs. Rings whose Back is off are passed
        // over.
        bool isDark = false;
        for (const auto& ring : TutorialHelper::Hints<CircleHelperController>())
            if (ring->Back->IsActive())
                ring->Shade->SetEnabled(!std::exchange(isDark, true));
    }

    // What lies beyond the edge of a list could be neither seen nor scrolled to.
    static void BringIntoView(const Object& target)
    {
        auto* list = target.GetComponentAbove<ScrollView>();
        const auto* area = target.GetComponent<Rectangle>();
        if (!list || !list->Viewport || !area)
            return;
        const auto corners = area->Corners();
        if (!list->Viewport->Contains(corners[0]) || !list->Viewport->Contains(corners[2]))
            list->ScrollTo(target);
    }

    void CircleHelperController::Show(Object& target, Action onClose)
    {
        try
        {
            if (UIPlayController::I)
                UIPlayController::I->HideUiModeTryShow(target);
            BringIntoView(target);
            // Whatever the ring was before, it starts as New. Only an Awaited ring that is already
            // active enters here, since OnEnable passed it by; an inactive one enters through
            // SetActive(true) below.
            if (std::exchange(state_, EState::New) == EState::Awaited && IsActive())
                Enter();
            Circle->SetActive(true);
            Catcher->SetActive(true);
            _button = target.GetComponent<Button>();
            _target = target.GetComponent<Rectangle>();
            RiseTo(target);
            // Without a button there is nothing to press, so Back stays off and Catcher lets the
            // touches through.
            Back->SetActive(_button && !_notBlocking);
            Catcher->TakesTouches = _button;
            OnClose = std::move(onClose);
            Replace();
            SetActive(true);
            SetPos();
            ShareShade();
            // The new ring might cover an open bubble. ComeToFront also clears the bubble's own
            // shade while a ring exists, so the screen is not darkened twice.
            if (const auto bubble = UIObjects::Loaded<CommonHelperController>(); bubble && bubble->IsActive())
                bubble->ComeToFront();
        }
        catch (const std::exception& error)
        {
            Log::Error(fmt::format("Показ хелпа для '{0}' (кнопка: {1}) отвалился: {2}", target.Name,
                                   NameOfLink(_button), error.what()));
        }
    }

    void CircleHelperController::ShowWhenOpened(float delayAfterSeconds, Object& target, Action onClose)
    {
        SetActive(false);
        // The target may be destroyed during the wait, so it is held by a Link and tested again;
        // if it is gone, neither Show nor onClose is called.
        Dock::DoOnOpened(
            this, &target,
            [this, target = Link<Object>(&target), onClose]
            {
                if (target)
                    Show(*target, onClose);
            },
            delayAfterSeconds);
    }

    void CircleHelperController::SetNotBlocking(bool notBlocking)
    {
        _notBlocking = notBlocking;
        Back->SetActive(!notBlocking);
    }

    void CircleHelperController::PutOff()
    {
        // Goes without OnClose and without a press: the topic is to come again, so nobody may take
        // it for done.
        TutorialHelper::ComesAgain(Help);
        if (UIImages::I && PlayerLinks::PlayerTransform) // the words to it come again with it
            UIImages::I->RemoveReplika(*PlayerLinks::PlayerTransform);
        GetObject().DestroyNow();
    }

    void CircleHelperController::SetPos()
    {
        if (!_target)
            return;
        const auto target = PlaceOfTarget();
        const auto place = target.Center();
        for (const auto& part : {Circle->GetComponent<Rectangle>(), &Ukazatel->Area()})
            part->Refresh(); // a new one would go back to the middle of the screen
        Circle->SetLocalPosition({place.X, place.Y, 0});
        Ukazatel->GetTransform().SetLocalPosition({place.X, place.Y, 0});
        const auto* canvas = GetComponent<Rectangle>()->Canvas();
        // Reach is a radius in pixels, and the canvas scale turns it into units: 160 pixels at 2
        // pixels a unit make a diameter of 160 units.
        const float diameter = 2 * Reach() / (canvas ? canvas->PixelsInUnit() : 1);
        // Dividing by the pulse cancels the scale of Circle: a control 120 wide is set as 100 at
        // scale 1.2. A blocking ring catches taps around the control too; without a Dock canvas
        // the diameter is 0 and Catcher keeps its size.
        if (_notBlocking)
            Catcher->Area().SetSize(Vector2{target.Width, target.Height} / Circle->Scale().X);
        else if (diameter > 0)
            Catcher->Area().SetSize({std::max(diameter, target.Width), std::max(diameter, target.Height)});
        Surround(target);
        SpareTargets();
    }

    Rect CircleHelperController::PlaceOfTarget() const
    {
        const auto& own = *GetComponent<Rectangle>();
        const auto corners = _target->Corners();
        const auto a = own.ToLocal(corners[0]), b = own.ToLocal(corners[2]);
        return {std::min(a.X, b.X), std::min(a.Y, b.Y), std::abs(b.X - a.X), std::abs(b.Y - a.Y)};
    }

    bool CircleHelperController::IsRound(const Rect& target)
    {
        constexpr float largest = 110, longest = 1.4F; // else a ring would lie over the neighbours

        const auto [least, most] = std::minmax(target.Width, target.Height);
        // 80 by 100 is round, since 100 is within both 110 and 112; 70 by 100 gets a frame, since
        // 100 exceeds 98.
        return most <= largest && most <= least * longest;
    }

    // The pulse carries a ring with it; a frame only breathes, or a wide one would leap.
    void CircleHelperController::Surround(const Rect& target)
    {
        constexpr float room = 12, breath = 50; // units around the control

        const bool isRound = IsRound(target);
        const float pulse = Circle->Scale().X;
        Line->Sprite = isRound ? Round : Angular;
        if (isRound)
        {
            // The diagonal is the least diameter that holds all four corners: 110 by 110 needs
            // about 156, while 80 by 100 needs about 128 and gets the usual 150.
            const float size = std::max(RingSize, std::hypot(target.Width, target.Height));
            return Line->Area().SetSize({size, size});
        }
        // Circle scales the frame again, hence the division by the pulse. A control 300 wide is
        // framed at 324 at scale 1 and at 344 at 1.2, not at 389.
        const float margin = 2 * (room + breath * (pulse - 1));
        Line->Area().SetSize(Vector2{target.Width + margin, target.Height + margin} / pulse);
    }

    void CircleHelperController::SpareTargets()
    {
        if (!Shade->IsEnabled())
            return;
        Shade->Holes.clear();
        const auto toShade = [this](const Rectangle& area, float border) -> Rect
        {
            const auto corners = area.Corners();
            const auto a = Shade->Area().ToLocal(corners[0]), b = Shade->Area().ToLocal(corners[2]);
            // The area shrinks by the border on each side: a ring of 150 with a line of 5 gets a
            // hole of 140, so the line covers its rim.
            return {a.X + border, a.Y + border, b.X - a.X - 2 * border, b.Y - a.Y - 2 * border};
        };
        for (const auto& ring : TutorialHelper::Hints<CircleHelperController>())
            if (ring->_target && ring->Circle->IsActive())
                Shade->Holes.push_back({toShade(ring->Line->Area(), LineWidth), IsRound(ring->PlaceOfTarget())});
        // What the hero says meanwhile is what to do there. Its plate has two cut corners.
        constexpr float cut = 12;
        if (PlayerLinks::PlayerTransform && UIImages::I && UIController::IsInGame())
            if (const auto* words = FloatRegistry::Find(UIImages::I->Replikas, *PlayerLinks::PlayerTransform))
                Shade->Holes.push_back({toShade(*words->InfoTextBorder, cut)});
    }

    float CircleHelperController::Reach() const
    {
        if (!Dock::I || !Dock::I->Canvas)
            return 0;
        const auto corners = Dock::I->Canvas->Corners();
        // A canvas 1920 pixels wide gives a reach of 160. Without a canvas it is 0, and no tap
        // counts as near the ring.
        return (corners[2].X - corners[0].X) / 12;
    }

    void CircleHelperController::OnFrame()
    {
        // Close and End set Closed before they call out, and a frame that still comes must not act
        // a second time.
        if (state_ == EState::Closed)
            return;
        if (!_target) // what it pointed to is gone
            return DestroyObject();
        if (Times::TimeFromStartup >= nextLook_)
        {
            constexpr float pause = 0.2F;
            nextLook_ = Times::TimeFromStartup + pause;
            isUnderWindow_ = IsUnderWindow();
        }
        const auto corners = _target->Corners(); // of a sign over somebody who may have walked out of sight
        const bool isAway = _notBlocking && !CameraSystem::IsInScreenUI((corners[0] + corners[2]) / 2, 0);
        if (IsInVain(isAway))
            return End();
        StepAside(isUnderWindow_ || IsUnderDialog() || isAway || !_target->IsActive());
        if (state_ == EState::Aside)
            return;
        // The first frame after Show or after stepping aside only starts the clock: the tap that
        // brought the ring about may still be reported in it.
        const bool isNew = std::exchange(state_, EState::Shown) == EState::New;
        if (isNew)
            shownAt_ = Clock::UnscaledSeconds();
        // The second of two quick taps meant the ring before it, and would press this one's control.
        const bool isSecond = _button && Clock::UnscaledSeconds() - shownAt_ < Input::DoubleTap;
        // SetPos is skipped after a tap, because OnTap may have ended the ring.
        if (Input::PointerWentDown() && !isNew && !isSecond && !IsCovered(Input::PointerPosition()))
            OnTap(Input::PointerPosition());
        else
            SetPos();
    }

    // A sign over somebody who runs has moved with him.
    void CircleHelperController::OnLateFrame()
    {
        const bool isSeen = state_ == EState::New || state_ == EState::Shown;
        auto* sign = _target && isSeen ? _target->GetObject().GetComponentAbove<WorldPlace>() : nullptr;
        if (!sign)
            return;
        sign->Follow();
        SetPos();
    }

    // Its control does not come, though no window hides it, or cannot be pressed: who waits for the ring goes on
    // without.
    bool CircleHelperController::IsInVain(bool isAway)
    {
        constexpr float patience = 6;

        const bool isPutAside = UIPlayController::I && !UIPlayController::I->TopGroup->IsActive();
        const bool isDead = _button && !_button->IsInteractable;
        // A blocking ring still has hope if its control can be pressed and is either active or
        // hidden along with TopGroup. Lying under a window does not count as missed.
        const bool mayCome = _notBlocking ? !isAway : !isDead && (_target->IsActive() || isPutAside);
        // 0 stands for not missed. The time is set once and kept until the control may come:
        // missed since 40, it is given up after 46, while a return at 45 clears the count.
        if (mayCome || missedSince_ == 0)
            missedSince_ = mayCome ? 0 : Times::TimeFromStartup;
        return missedSince_ > 0 && Times::TimeFromStartup - missedSince_ > patience;
    }

    void CircleHelperController::End()
    {
        state_ = EState::Closed;
        if (const auto onClose = std::exchange(OnClose, nullptr))
            onClose();
        DestroyObject();
    }

    // A dialog opens by itself, over a ring that waits for something else than the dialog or its map.
    bool CircleHelperController::IsUnderDialog() const
    {
        const auto isPartOf = [this](const Component* window)
        { return window && _target && _target->GetObject().IsBelow(window->GetObject()); };
        return TaskMapQuestControllerSingle::IsDialogShown() && !isPartOf(TaskMapQuestControllerSingle::I.Get()) &&
               !isPartOf(UIObjects::Loaded<TaskMapControllerBig>().Get());
    }

    // A window that has opened over the control: the ring would point through it.
    bool CircleHelperController::IsUnderWindow() const
    {
        const HintsAside hints;
        const auto corners = _target->Corners();
        // The centre stands for the whole control: if what is touched there belongs to a window or
        // chat that does not hold the control, the control is hidden.
        const auto* touched = Interface::Current().At((corners[0] + corners[2]) / 2);
        if (!touched)
            return false;
        const auto hides = [this](const Component* window)
        { return window && !_target->GetObject().IsBelow(window->GetObject()); };
        return hides(touched->GetComponentAbove<WindowShowHideHelper>()) ||
               hides(touched->GetComponentAbove<ChatController>());
    }

    // It would darken the dialog, and point at what is behind it.
    void CircleHelperController::StepAside(bool isAside)
    {
        if (isAside == (state_ == EState::Aside))
            return;
        // Coming back makes the ring New, not Shown, so the tap that closed the window is not
        // taken for it and the double-tap pause runs again.
        state_ = isAside ? EState::Aside : EState::New;
        Circle->SetActive(!isAside);
        Catcher->SetActive(!isAside);
        Back->SetActive(!isAside && _button && !_notBlocking);
        ShareShade();
    }

    // A window may open over a ring that waits: what is tapped there is none of the ring's business.
    bool CircleHelperController::IsCovered(Vector2 pixel) const
    {
        const auto* touched = Interface::Current().At(pixel);
        if (!Back->IsActive()) // a sign over somebody may have walked beside a panel
        {
            const auto* panel = touched ? touched->GetComponentAbove<ScreenPanel>() : nullptr;
            return panel && _target && !_target->GetObject().IsBelow(panel->GetObject());
        }
        // With Back up, a touch should land on one of the open helps; anything else found there
        // lies above the ring. Nothing touched means not covered.
        return touched && std::ranges::none_of(TutorialHelper::OpenedHelps, [touched](const auto& help)
                                               { return help && touched->GetObject().IsBelow(help->GetObject()); });
    }

    void CircleHelperController::OnTap(Vector2 pixel)
    {
        const auto ring = Circle->Position();
        const bool isAround = !_notBlocking && Vector2::Distance(pixel, ring.XY()) < Reach();
        if (isAround || (_button && _target->IsActive() && _target->Contains(pixel)))
            return Close();
        if (!CameraSystem::IsInScreenUI(ring.XY(), 0))
        {
            const auto local = Circle->LocalPosition();
            const auto size = Dock::I->Canvas->Size();
            Log::Error(fmt::format("CircleHelper Out of screen: pos={0}, {1} localPos={2}, {3} s={4}, {5}", ring.X,
                                   ring.Y, local.X, local.Y, size.X, size.Y));
            // A blocking ring that cannot be seen would lock the player in, so it closes; one that
            // leaves the screen free stays.
            if (!_notBlocking)
                return Close();
        }
        // An inactive button cannot be hit by a better tap, so pointing at it would lead nowhere;
        // the ring closes instead.
        if (!_button || _button->IsActive())
            return ShowUkazatel();
        Log::Error("CircleHelper Button is off: " + NameOfLink(_button));
        Close();
    }

    void CircleHelperController::ShowUkazatel()
    {
        constexpr float size = 20, pause = 1;

        // Further misses within the pause do not restart the movement.
        if (Times::TimeFromStartup < NextUkazatel)
            return;
        NextUkazatel = Times::TimeFromStartup + pause;
        auto& place = Ukazatel->GetTransform();
        Tweens::Kill(place);
        Tweens::Kill(*Ukazatel);
        place.SetScale({size, size, 1});
        Ukazatel->Color = Color::White.WithAlpha(0);
        Tweens::Scale(place, 0.0F, pause);
        Tweens::Fade(*Ukazatel, 1, pause);
    }

    void CircleHelperController::Close()
    {
        if (std::exchange(state_, EState::Closed) == EState::Closed) // the click may close it again
            return;
        try
        {
            // The press comes before OnClose, so the callback runs after what the click did. A
            // control that cannot be pressed still ends the ring.
            if (_button && _button->IsInteractable)
                _button->OnClick();
            if (const auto onClose = std::exchange(OnClose, nullptr))
                onClose();
        }
        catch (const std::exception& error)
        {
            Log::Error(fmt::format("Try close circle help {0} error: {1}", NameOfLink(_button), error.what()));
        }
        // Reached after a caught exception too, so a failing click does not leave the ring on the
        // screen.
        DestroyObject();
        if (const auto bubble = UIObjects::Loaded<CommonHelperController>())
            bubble->Close();
    }
}
