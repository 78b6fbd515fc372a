#include "platform/interface/Canvas.h"

namespace Trelvane::Platform
{
    void Canvas::OnWake()
    {
        area_ = &GetObject().GetOrAddComponent<Rectangle>();
    }

    void Canvas::Fit(Vector2 screen)
    {
        const Vector2 size = IsTurned ? Vector2{screen.Y, screen.X} : screen;
        scale_ = std::min(size.X / Reference.X, size.Y / Reference.Y);
        auto& transform = GetTransform();
        transform.SetScale(scale_);
        transform.SetAngles({0, 0, IsTurned ? 90.0f : 0.0f});
        area_->SetPivot({0.5f, 0.5f});
        area_->SetSize(size / scale_);
        transform.SetPosition({screen.X / 2, screen.Y / 2, 0});
    }
}
