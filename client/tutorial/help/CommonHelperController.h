#pragma once

#include <functional>

#include "client/toolkit/EPosition.h"
#include "client/tutorial/help/HelpOverlay.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // The bubble of the contextual help: what a control is for, said beside it and aloud, while the control blinks.
    struct CommonHelperController : HelpOverlay
    {
        using Action = std::function<void()>;

        static constexpr float HeightBorder = 50, WidthBorder = 35; // from the screen's edge, and to the control

        Required<Text> Info;
        Required<Image> Arrow, ArrowTop, ArrowLeft, ArrowRight;
        Required<Button> Back, FonButton;
        Required<Image> Fon; // as large as the text needs

        FIELDS_AFTER(Component, Info, Arrow, ArrowTop, ArrowLeft, ArrowRight, Back, FonButton, Fon)
        OPERATIONS(&CommonHelperController::Close)

        Link<Object> Target;
        Link<Object> Around; // what the control is a part of: it stays in sight
        Action OnClose;
        bool AutoStopBlink = false;
        EPosition Side = EPosition::Left;

        void Show(Object& target, EHelp help, bool autoStopBlink = true, Action onClose = nullptr,
                  EPosition side = EPosition::Left, Object* around = nullptr);
        void Show(Object& target, const std::string& info);
        void Show(EHelp info, Action onClose); // in the middle of the screen
        void Show(const std::string& info);
        void Show(float delaySeconds, Object& target, EHelp info, bool autoStopBlink = true, Action onClose = nullptr);
        void ShowWhenOpened(Object& target, EHelp info, bool autoStopBlink, float delaySeconds,
                            Action onClose = nullptr);
        void Close();
        void PutOff() override;
        void ComeToFront(); // of the rings and their shades
        void SetPos();
        void ShowArrow(const Object& target); // turns and stretches the long arrow towards it

        void OnWake() override;
        void OnEnable() override;
        void OnDisable() override;
        void OnFrame() override;

    private:
        void SetText(const std::string& info);
        void FitText(float most); // the bubble gets no wider
        void StartBlink();
        void StopBlink();
        void OnBack();
        Rect PlaceOf(const Object& target) const; // in the space of this widget

        float _openTime = 0; // engine time
        float seen_ = 0;     // what it points to
        Vector2 pointedAt_;
        float shade_ = 0; // of a bubble alone
        Link<Transform> blinking_;
        Vector3 scale_; // of what blinks, at rest
    };
}
