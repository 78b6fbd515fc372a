/*
 * Keeps the list of enabled canvases and scales the outermost one of a tree to the screen.
 * OnEnable and OnDisable maintain the list, which Shown copies and sorts. Fit derives scale,
 * angle, size and position together from the screen, Reference and IsTurned.
 */
#include "platform/interface/Canvas.h"

#include "platform/interface/Interface.h"

namespace Trelvane::Platform
{
    namespace
    {
        std::vector<Canvas*> enabled; // in the order of their appearance
    }

    void Canvas::OnWake()
    {
        GetObject().GetOrAddComponent<Rectangle>();
    }

    void Canvas::OnEnable()
    {
        enabled.push_back(this);
        if (Interface::IsRunning() && &Outer() == this) // what is laid out in this very frame needs its size
            Fit(Interface::Current().Size());
    }

    void Canvas::OnDisable()
    {
        std::erase(enabled, this);
    }

    std::vector<Canvas*> Canvas::Shown()
    {
        auto shown = enabled;
        // Stable, so that of canvases with equal Order the one enabled last comes last.
        std::ranges::stable_sort(shown, {}, &Canvas::Order);
        return shown;
    }

    const Canvas& Canvas::Outer() const
    {
        const auto* parent = GetObject().Parent();
        const auto* above = parent ? parent->GetComponentAbove<Canvas>() : nullptr;
        return above ? above->Outer() : *this;
    }

    void Canvas::Fit(Vector2 screen)
    {
        // Nothing to do while these three inputs stay the same.
        if (screen == fitted_[0] && Reference == fitted_[1] && IsTurned == isFittedTurned_)
            return;
        fitted_[0] = screen;
        fitted_[1] = Reference;
        isFittedTurned_ = IsTurned;
        const Vector2 size = IsTurned ? Vector2{screen.Y, screen.X} : screen;
        // A nearly square screen shows the upright pages, too, and they need some height.
        constexpr float WideShape = 16.0f / 9, UprightShape = 1.28f;
        const Vector2 least = size.X > size.Y ? Vector2{std::max(Reference.X, Reference.Y * WideShape), Reference.Y}
                                              : Vector2{Reference.X, std::max(Reference.Y, Reference.X * UprightShape)};
        // The tighter side decides: a reference of 1920 by 1080 on a screen of 2400 by 1080 gives
        // min(1.25, 1) = 1, and the area becomes 2400 by 1080 units.
        scale_ = std::min(size.X / least.X, size.Y / least.Y);
        auto& transform = GetTransform();
        transform.SetScale(scale_);
        transform.SetAngles({0, 0, IsTurned ? 90.0f : 0.0f});
        Area().SetPivot({0.5f, 0.5f});
        Area().SetSize(size / scale_);
        transform.SetPosition({screen.X / 2, screen.Y / 2, 0});
    }
}
