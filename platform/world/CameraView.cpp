/*
 * Ties a camera to a widget: the source is switched on and off with it, and each late frame its
 * target is matched to the widget's size in pixels and shown as the raw image's picture. A new
 * size also refits the camera's angle.
 */
#include "platform/world/CameraView.h"

#include <algorithm>
#include <cmath>

#include "platform/interface/Canvas.h"
#include "platform/interface/RawImage.h"
#include "platform/maths/Maths.h"

namespace Trelvane::Platform
{
    void CameraView::OnEnable()
    {
        if (Source)
            Source->SetEnabled(true);
    }

    void CameraView::OnDisable()
    {
        if (Source)
            Source->SetEnabled(false);
    }

    void CameraView::OnLateFrame()
    {
        auto& image = GetObject().GetOrAddComponent<RawImage>();
        image.SetEnabled(Source != nullptr); // without a picture it would be a white field
        if (!Source)
            return;
        const auto* canvas = image.Area().Canvas();
        const float unit = (canvas ? canvas->PixelsInUnit() : 1) * Sharpness;
        // At least one pixel, so that a collapsed widget leaves no zero height to divide by below.
        const auto length = [unit](float units)
        { return std::clamp(static_cast<int>(std::lround(units * unit)), 1, 4096); };
        const int width = length(image.Area().Width()), height = length(image.Area().Height());
        auto& target = Source->Target;
        if (!target || target->Width() != width || target->Height() != height)
        {
            target = MakeRef<RenderTarget>(width, height);
            FitSides(static_cast<float>(width) / static_cast<float>(height));
        }
        image.Picture = target->Picture();
    }

    void CameraView::FitSides(float shape)
    {
        // The first angle is kept, so that repeated resizing starts from it and does not widen the
        // view further each time.
        if (angle_ == 0)
            angle_ = Source->Angle;
        const float half = std::tan(angle_ / 2 * RadiansInDegree);
        // With 60 degrees, LeastShape 1 and a shape of 0.5, the half height 0.577 doubles to
        // 1.155, which makes 98.2 degrees; the width seen stays that of shape 1.
        Source->Angle = shape >= LeastShape ? angle_ : 2 * std::atan(half * LeastShape / shape) / RadiansInDegree;
    }
}
