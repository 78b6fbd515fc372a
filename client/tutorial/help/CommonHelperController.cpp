/*
 * Shows a help text on a plate and, where there is a target, makes that blink and lays the plate
 * next to it with an arrow. The Show overloads that take a topic load its text, pass it to a plain
 * one and have the description read aloud; the plate is sized by its text first and placed
 * afterwards. OnFrame moves the plate after its target and closes it when the target stays
 * inactive. Taps, PutOff and a lost target all end in Close, which hides the bubble before it
 * calls OnClose.
 */
#include "client/tutorial/help/CommonHelperController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioManager.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Times.h"
#include "common/player/progress/EHelp.h"
#include "common/texts/InfoTexts.h"
#include "platform/input/Input.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(CommonHelperController)

    namespace
    {
        constexpr float TextWidth = 1000, FontSize = 30;
        constexpr float Padding = 34;    // around the text
        constexpr float HudReturns = 15; // seconds

        void Read(const std::string& text)
        {
            if (AudioManager::I)
                AudioManager::I->Speak(text, ESpeak::Normal);
        }
    }

    void CommonHelperController::OnWake()
    {
        // ComeToFront sets the alpha of Back to 0 while there is a ring, so the original is kept
        // here to go back to.
        shade_ = Back->GetComponent<Image>()->Color.A;
        SceneComponentsExt::SetOnClick(*FonButton, [this] { Close(); });
        SceneComponentsExt::SetOnClick(*Back, [this] { OnBack(); });
    }

    void CommonHelperController::OnEnable()
    {
        TutorialHelper::Opened(*this);
    }

    void CommonHelperController::OnDisable()
    {
        TutorialHelper::Closed(*this);
        if (AudioManager::I)
            AudioManager::I->StopSpeech();
        if (UIPlayController::I)
            UIPlayController::I->HideUiMode(HudReturns);
    }

    // A row of tabs may still slide in. Who waits for something else than what is gone reads of it in vain.
    void CommonHelperController::OnFrame()
    {
        constexpr float moved = 12; // more than its blinking does
        constexpr float patience = 2;

        // Without a target the time is renewed at each frame, so such a bubble does not close by
        // itself. A target inactive since 40 closes it after 42.
        if (!Target || Target->IsActive())
            seen_ = Times::TimeFromStartup;
        else if (Times::TimeFromStartup > seen_ + patience)
            return Close();
        if (Target && Vector2::Distance(PlaceOf(*Target).Center(), pointedAt_) > moved)
            SetPos();
    }

    // ---- showing ----

    void CommonHelperController::Show(Object& target, EHelp help, bool autoStopBlink, Action onClose, EPosition side,
                                      Object* around)
    {
        // Side and Around must be set before the inner Show, whose SetPos reads them. The OnClose
        // of a bubble still open is replaced without being called.
        Help = help;
        Side = side;
        Around = around;
        OnClose = std::move(onClose);
        AutoStopBlink = autoStopBlink;
        const auto info = TextLocalExt::LoadInfo(help);
        Show(target, info.FullInfoFormat());
        Read(info.Description);
    }

    void CommonHelperController::Show(Object& target, const std::string& info)
    {
        if (UIPlayController::I)
            UIPlayController::I->HideUiModeTryShow(target);
        Target = &target;
        seen_ = Times::TimeFromStartup;
        target.SetActive(true);
        SetActive(true);
        ComeToFront();
        StartBlink();
        SetText(info);
        SetPos();
        _openTime = Times::TimeFromStartup;
    }

    void CommonHelperController::Show(EHelp info, Action onClose)
    {
        Help = info;
        OnClose = std::move(onClose);
        const auto text = TextLocalExt::LoadInfo(info);
        Show(text.FullInfoFormat());
        Read(text.Description);
    }

    void CommonHelperController::Show(const std::string& info)
    {
        Target = nullptr;
        SetActive(true);
        ComeToFront();
        SetText(info);
        for (const auto& arrow : {ArrowTop, ArrowLeft, ArrowRight})
            arrow->SetActive(false);
        // It speaks of the window as a whole, whose lists are in its upper part.
        const auto screen = GetComponent<Rectangle>()->Size();
        Fon->Area().SetPosition({0, screen.X > screen.Y ? -252.0F : -408.0F});
    }

    void CommonHelperController::Show(float delaySeconds, Object& target, EHelp info, bool autoStopBlink,
                                      Action onClose)
    {
        Dock::SetDelay(this, delaySeconds,
                       [this, target = Link<Object>(&target), info, autoStopBlink, onClose]
                       {
                           // Neither a battle nor a lost target calls onClose; only the battle
                           // hands the topic back to come again.
                           if (PlayerLinks::IsBattle) // it has begun meanwhile
                               TutorialHelper::ComesAgain(info);
                           else if (target)
                               Show(*target, info, autoStopBlink, onClose);
                       });
    }

    void CommonHelperController::ShowWhenOpened(Object& target, EHelp info, bool autoStopBlink, float delaySeconds,
                                                Action onClose)
    {
        Dock::DoOnOpened(
            this, &target,
            [this, target = Link<Object>(&target), info, autoStopBlink, onClose]
            {
                if (target)
                    Show(*target, info, autoStopBlink, onClose);
            },
            delaySeconds);
    }

    void CommonHelperController::ComeToFront()
    {
        const bool hasRing = !TutorialHelper::Hints<CircleHelperController>().empty();
        GetObject().SetSiblingIndex(std::numeric_limits<int>::max());
        Back->GetComponent<Image>()->SetAlpha(hasRing ? 0 : shade_);
    }

    void CommonHelperController::SetText(const std::string& info)
    {
        Info->Content = info;
        FitText(std::min(TextWidth, GetComponent<Rectangle>()->Width() - 2 * HeightBorder));
    }

    void CommonHelperController::FitText(float most)
    {
        // A text 300.4 wide gets a plate of 369 and wraps at 301; rounding down could push its
        // last word onto a second line. One of 1500 with most at 1000 gets 1000 and wraps at 932.
        // The height depends on that width, so it is measured second.
        const float width = std::min(most, std::ceil(Info->PreferredSize(0).X) + 2 * Padding);
        const float needed = Info->PreferredSize(width - 2 * Padding).Y + 2 * Padding;
        Fon->Area().SetSize(
            {width, std::max(SceneComponentsExt::GetTextHeight(Info->Content, TextWidth, FontSize), needed)});
    }

    // ---- the blinking control ----

    void CommonHelperController::StartBlink()
    {
        constexpr float size = 1.1F, seconds = 0.8F;

        auto& place = Target->GetTransform();
        // scale_ is taken only when another control starts to blink. If the same one is shown
        // again at 1.05 in mid-movement, taking that as its size would raise the peak from 1.1 to
        // 1.155 and leave it too large afterwards.
        if (blinking_ != &place)
        {
            StopBlink();
            Tweens::Kill(place, true);
            blinking_ = &place;
            scale_ = place.Scale();
        }
        else
            Tweens::Kill(place);
        place.SetScale(scale_);
        Tweens::Scale(place, scale_ * size, seconds).SetLoops(-1, ELoop::BackAndForth);
    }

    // An endless movement has no last value: the control goes back to its own size.
    void CommonHelperController::StopBlink()
    {
        if (!blinking_)
            return;
        Tweens::Kill(*blinking_);
        blinking_->SetScale(scale_);
        blinking_ = nullptr;
    }

    // ---- the place ----

    Rect CommonHelperController::PlaceOf(const Object& target) const
    {
        const auto& own = *GetComponent<Rectangle>();
        const auto* area = target.GetComponent<Rectangle>();
        if (!area)
        {
            const auto place = own.ToLocal(target.GetTransform().Position().XY());
            return {place.X, place.Y};
        }
        const auto corners = area->Corners();
        const auto least = own.ToLocal(corners[0]);
        const auto size = own.ToLocal(corners[2]) - least;
        return {least.X, least.Y, size.X, size.Y};
    }

    // On the roomier side of the control, narrower if need be; where even that is too little, below or above it.
    void CommonHelperController::SetPos()
    {
        constexpr float below = 90, edge = 12, narrowest = 400, arrowSize = 40;

        for (const auto* area : GetComponentsBelow<Rectangle>(true)) // new ones would go back to the middle
            area->Refresh();
        const auto screen = GetComponent<Rectangle>()->Size();
        // The plate keeps clear of Around where there is one, while the arrow still points at
        // Target, so the two places are measured apart.
        const auto target = PlaceOf(Around ? *Around : *Target);
        pointedAt_ = PlaceOf(*Target).Center();
        const Vector2 p = target.Center(), half{target.Width / 2, target.Height / 2};
        const bool isRight = p.X > 0; // half of the screen
        // From the far edge of the screen to the near side of the control: on a screen 1920 wide,
        // a control 200 wide with its centre at 500 leaves 960 + 500 - 100 - 12 = 1348, less
        // WidthBorder.
        const float room = screen.X / 2 + std::abs(p.X) - half.X - WidthBorder - edge;
        const bool isBeside = Side != EPosition::Top && room >= narrowest;
        // Must come before the size is read below: narrowing can make the plate taller, and its
        // place depends on both.
        if (isBeside && Fon->Area().Width() > room)
            FitText(room);

        const auto plate = Fon->Area().Size();
        // For a plate larger than the screen farthest is negative; raised to 0 it gives the
        // middle, whereas std::clamp with reversed bounds is undefined.
        const auto clamp = [](float value, float farthest)
        { return std::clamp(value, -std::max(farthest, 0.0F), std::max(farthest, 0.0F)); };
        const float highest = screen.Y / 2 - (plate.Y / 2 + HeightBorder);
        if (isBeside)
        {
            Side = isRight ? EPosition::Right : EPosition::Left;
            const float away = plate.X / 2 + WidthBorder + half.X;
            const float x = isRight ? p.X - away : p.X + away, y = clamp(p.Y, highest);
            Fon->GetTransform().SetLocalPosition({x, y, 0});
            // The arrow keeps half its size from the corners: on a plate 200 high it moves at most
            // 80 from the middle.
            const float aside = plate.X / 2, level = clamp(pointedAt_.Y - y, (plate.Y - arrowSize) / 2);
            (isRight ? ArrowRight : ArrowLeft)->GetTransform().SetLocalPosition({isRight ? aside : -aside, level, 0});
        }
        else
        {
            // Top puts the plate below even a control in the lower half. One arrow serves both
            // cases, on the upper edge turned by 180 degrees or on the lower edge as it is.
            const bool isBelow = Side == EPosition::Top || p.Y > 0;
            const float away = std::max(below, half.Y + WidthBorder + plate.Y / 2);
            const float x = clamp(p.X, (screen.X - plate.X) / 2 - edge);
            const float y = clamp(isBelow ? p.Y - away : p.Y + away, highest);
            Fon->GetTransform().SetLocalPosition({x, y, 0});
            const float above = plate.Y / 2, column = clamp(pointedAt_.X - x, (plate.X - arrowSize) / 2);
            ArrowTop->GetTransform().SetLocalPosition({column, isBelow ? above : -above, 0});
            ArrowTop->GetTransform().SetLocalAngles({0, 0, isBelow ? 180.0F : 0.0F});
        }
        ArrowRight->SetActive(isBeside && isRight);
        ArrowLeft->SetActive(isBeside && !isRight);
        ArrowTop->SetActive(!isBeside);
    }

    void CommonHelperController::ShowArrow(const Object& target)
    {
        constexpr float width = 200, gap = 100;

        const auto to = target.GetTransform().Position(), from = Arrow->GetTransform().Position();
        Arrow->GetTransform().TurnAbout(Vector3::Forward, Vector3::Angle(to, from));
        Arrow->Area().SetSize({width, Vector3::Distance(to, from) - gap});
    }

    // ---- the end ----

    void CommonHelperController::OnBack()
    {
        constexpr float readingSeconds = 10, pulse = 0.4F, size = 1.1F;
        constexpr int pulses = 3;

        // "Tap here", it says: who does so has read it.
        const auto* area = Target && Target->IsActive() ? Target->GetComponent<Rectangle>() : nullptr;
        if (area && area->Contains(Input::PointerPosition()))
        {
            // The button is taken first and held by a Link, because Close calls OnClose, which may
            // destroy it or change the target.
            const Link<Button> button = Target->GetComponent<Button>();
            Close();
            if (button && button->CanPress())
                button->OnClick();
        }
        else if (Times::TimeFromStartup - _openTime > readingSeconds)
            Close();
        else
            SceneComponentsExt::DOScaleAnimation(Fon->GetTransform(), pulses, size, pulse);
    }

    void CommonHelperController::PutOff()
    {
        // Cleared before Close, so that nobody takes the postponed topic for finished. The
        // blinking stops even if Show was asked to leave it on.
        OnClose = nullptr;
        AutoStopBlink = true;
        Close();
        TutorialHelper::ComesAgain(Help);
    }

    void CommonHelperController::Close()
    {
        SetActive(false);
        // Left set, it would misplace the next bubble of a plain Show with a target, which does
        // not assign Around itself.
        Around = nullptr;
        // With AutoStopBlink off the control blinks on after the bubble, until StartBlink gets
        // another control or a later Close finds the flag on.
        if (AutoStopBlink)
            StopBlink();
        // Taken out first, since the callback may show this bubble again with an OnClose of its
        // own, which must not be lost.
        if (const auto onClose = std::exchange(OnClose, nullptr))
            onClose();
    }
}
