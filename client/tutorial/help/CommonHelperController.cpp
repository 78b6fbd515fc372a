#include "client/tutorial/help/CommonHelperController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioManager.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Times.h"
#include "common/player/progress/EHelp.h"
#include "common/util/InfoTexts.h"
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
        if (UIPlayController::I)
            UIPlayController::I->HideUiMode(HudReturns);
    }

    // ---- showing ----

    void CommonHelperController::Show(Object& target, EHelp help, bool autoStopBlink, Action onClose, EPosition side)
    {
        Help = help;
        Side = side;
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
        SetActive(true);
        ComeToFront();
        SetText(info);
        for (const auto& arrow : {ArrowTop, ArrowLeft, ArrowRight})
            arrow->SetActive(false);
        Fon->GetTransform().SetLocalPosition({});
    }

    void CommonHelperController::Show(float delaySeconds, Object& target, EHelp info, bool autoStopBlink,
                                      Action onClose)
    {
        Dock::SetDelay(this, delaySeconds,
                       [this, target = Link<Object>(&target), info, autoStopBlink, onClose]
                       {
                           if (target)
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
        const auto& open = TutorialHelper::OpenedHelps;
        const bool hasRing =
            std::ranges::any_of(open, [](const auto& overlay)
                                { return overlay && overlay->template GetComponent<CircleHelperController>(); });
        GetObject().SetSiblingIndex(std::numeric_limits<int>::max());
        Back->GetComponent<Image>()->SetAlpha(hasRing ? 0 : shade_);
    }

    void CommonHelperController::SetText(const std::string& info)
    {
        Info->Content = info;
        auto& plate = Fon->Area();
        const float most = std::min(TextWidth, GetComponent<Rectangle>()->Width() - 2 * HeightBorder);
        const float width = std::min(most, std::ceil(Info->PreferredSize(0).X) + 2 * Padding);
        const float needed = Info->PreferredSize(width - 2 * Padding).Y + 2 * Padding;
        plate.SetSize({width, std::max(SceneComponentsExt::GetTextHeight(info, TextWidth, FontSize), needed)});
    }

    // ---- the blinking control ----

    void CommonHelperController::StartBlink()
    {
        constexpr float size = 1.1F, seconds = 0.8F;

        auto& place = Target->GetTransform();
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

    Vector2 CommonHelperController::PlaceOf(const Object& target) const
    {
        const auto* area = target.GetComponent<Rectangle>();
        const auto corners = area ? area->Corners() : std::array<Vector2, 4>{};
        const auto pixel = area ? (corners[0] + corners[2]) / 2 : target.GetTransform().Position().XY();
        return GetComponent<Rectangle>()->ToLocal(pixel);
    }

    void CommonHelperController::SetPos()
    {
        constexpr float below = 90;

        const auto screen = GetComponent<Rectangle>()->Size();
        const auto plate = Fon->Area().Size();
        const auto* area = Target->GetComponent<Rectangle>();
        const auto p = PlaceOf(*Target);

        const float highest = screen.Y / 2 - (plate.Y / 2 + HeightBorder);
        float x = p.X, y = std::clamp(p.Y, -std::max(highest, 0.0F), std::max(highest, 0.0F));
        if (Side == EPosition::Top)
            y -= below;
        else
        {
            const float away = plate.X / 2 + WidthBorder + (area ? area->Width() / 2 : 0);
            Side = p.X > 0 ? EPosition::Right : EPosition::Left;
            x += p.X > 0 ? -away : away;
        }
        const float farthest = std::max((screen.X - plate.X) / 2, 0.0F);
        const bool hasRoom = std::abs(x) <= farthest; // else the bubble goes above or below the control
        if (!hasRoom)
        {
            const float away = (plate.Y + (area ? area->Height() : 0)) / 2 + 2 * WidthBorder;
            x = std::clamp(x, -farthest, farthest);
            const bool isBelow = Side == EPosition::Top || p.Y > 0;
            y = std::clamp(isBelow ? p.Y - away : p.Y + away, -std::max(highest, 0.0F), std::max(highest, 0.0F));
        }
        ArrowRight->SetActive(Side == EPosition::Right && hasRoom);
        ArrowLeft->SetActive(Side == EPosition::Left && hasRoom);
        ArrowTop->SetActive(Side == EPosition::Top);
        Fon->GetTransform().SetLocalPosition({x, y, 0});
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

        if (Times::TimeFromStartup - _openTime > readingSeconds)
            Close();
        else
            SceneComponentsExt::DOScaleAnimation(Fon->GetTransform(), pulses, size, pulse);
    }

    EHelp CommonHelperController::PutOff()
    {
        OnClose = nullptr;
        AutoStopBlink = true;
        Close();
        return Help;
    }

    void CommonHelperController::Close()
    {
        SetActive(false);
        if (AutoStopBlink)
            StopBlink();
        if (const auto onClose = std::exchange(OnClose, nullptr))
            onClose();
    }
}
