/*
 * Drives all canvases through a frame in three steps that Join subscribes: events go to the
 * pointers and to the active text input, then the layout is brought up to date, then, with a
 * window, the picture is drawn. Drawing and touching walk the same tree in opposite directions:
 * DrawTree paints a widget before its children, while FindAt asks the last child first, so that
 * the topmost one answers. The lock time is shared: both the input step and At heed it.
 */
#include "platform/interface/Interface.h"

#include <stdexcept>

#include "platform/files/EngineLog.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/interface/Mask.h"
#include "platform/interface/TextInput.h"
#include "platform/interface/Theme.h"
#include "platform/scenes/Resources.h"
#include "platform/screen/Window.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    namespace
    {
        // The newest one. Each remembers its forerunner in before_, so they must be destroyed in
        // reverse order.
        Interface* current = nullptr;

        // Such an object has its own turn in Canvas::Shown, so both tree walks leave it out of its
        // parent's; with its canvas disabled it counts as a plain child again.
        bool HasOwnCanvas(const Object& object)
        {
            const auto* canvas = object.GetComponent<Canvas>();
            return canvas && canvas->IsEnabled();
        }

        // The surface is passed by value: the shift added here reaches the children but not the
        // siblings.
        void DrawTree(const Object& object, Graphic::Surface surface)
        {
            auto* area = object.GetComponent<Rectangle>();
            const Mask* mask = nullptr;
            if (area)
            {
                area->Refresh();
                surface.Shift += area->Shift * surface.PixelsInUnit;
                mask = area->ActiveMask();
                if (!mask || mask->ShowsGraphic)
                    for (const auto* graphic : area->Graphics())
                        graphic->Draw(surface);
            }
            if (mask && mask->HasShape)
            {
                // The widget's graphics are drawn once more, now as the shape that limits the
                // children; ShowsGraphic has settled above whether they are also seen.
                surface.To.BeginMask();
                for (const auto* graphic : area->Graphics())
                    graphic->Draw(surface);
                surface.To.EndMask();
            }
            else if (mask)
            {
                auto corners = area->Corners();
                for (auto& corner : corners)
                    corner += surface.Shift;
                surface.To.PushClip(corners);
            }
            for (const auto& child : object.Children())
                if (child->IsActiveSelf() && !HasOwnCanvas(*child))
                    DrawTree(*child, surface);
            // Popped only after the children, and by the same choice as the push, so that masks
            // and clips stay paired.
            if (mask)
                mask->HasShape ? surface.To.PopMask() : surface.To.PopClip();
        }

        Graphic* FindAt(const Object& object, Vector2 pixel)
        {
            auto* area = object.GetComponent<Rectangle>();
            if (area)
                area->Refresh();
            const bool isInside = area && area->Contains(pixel);
            // A masked widget hides what lies outside its rectangle, so its children can't be
            // touched there; without a mask they can stick out and still be found.
            if (area && area->ActiveMask() && !isInside)
                return nullptr;
            const auto& children = object.Children();
            for (auto child = children.rbegin(); child != children.rend(); ++child)
                if ((*child)->IsActiveSelf() && !HasOwnCanvas(**child))
                    if (auto* found = FindAt(**child, pixel))
                        return found;
            if (isInside)
                for (auto* graphic : area->Graphics())
                    if (graphic->TakesTouches)
                        return graphic;
            return nullptr;
        }
    }

    Interface::Interface(Window& window) : before_(current), window_(&window), pointers_(*this)
    {
        const auto plain = Resources::Load<Shader>("shaders/Plain");
        // Thrown before Join, so current never points to an interface whose constructor failed.
        if (!plain)
            throw std::runtime_error("the assets are missing");
        painter_ = std::make_unique<Painter>(plain);
        Join();
    }

    Interface::Interface(Vector2 size) : before_(current), size_(size), pointers_(*this)
    {
        Join();
    }

    Interface::~Interface()
    {
        current = before_;
    }

    void Interface::Join()
    {
        current = this;
        Theme::Current(); // templates may use its names from here on
        FrameLoop::At(EFrameStep::Input).Add(this, &Interface::TakeInput);
        FrameLoop::At(EFrameStep::Layout).Add(this, &Interface::Arrange);
        if (window_)
            FrameLoop::At(EFrameStep::Draw).Add(this, &Interface::Draw);
    }

    Interface& Interface::Current()
    {
        if (!current)
            throw std::logic_error("there is no interface");
        return *current;
    }

    bool Interface::IsRunning()
    {
        return current;
    }

    Vector2 Interface::Size() const
    {
        return window_ ? Vector2{static_cast<float>(window_->Width()), static_cast<float>(window_->Height())} : size_;
    }

    void Interface::LockFor(float seconds)
    {
        auto& until = Current().lockedUntil_;
        // A shorter lock doesn't cut a longer one: locked until 10, a call at 7 for 2 seconds
        // leaves 10, and the infinity of Lock stays too.
        until = std::max(until, Clock::UnscaledSeconds() + seconds);
    }

    bool Interface::IsLocked()
    {
        return Clock::UnscaledSeconds() < Current().lockedUntil_;
    }

    void Interface::SetWriting(const Rectangle* widget)
    {
        if (!window_)
            return;
        if (!widget)
            return window_->SetWriting(nullptr);
        const auto corners = widget->Corners();
        const Rect place{corners[0].X, corners[0].Y, corners[2].X - corners[0].X, corners[2].Y - corners[0].Y};
        window_->SetWriting(&place);
    }

    void Interface::TakeInput()
    {
        auto& input = Input::Current();
        if (window_ && !window_->TakeEvents(&input))
            FrameLoop::Stop();
        input.BeginFrame(Size());
        if (IsLocked())
            pointers_.Release();
        else
            pointers_.Rest(!window_ || window_->HasMouse());
        for (const auto& event : input.Events())
        {
            // Asked again for each event, because the one before may have set the lock; the
            // widgets then get none of the frame's remaining events.
            if (IsLocked())
                break;
            pointers_.Take(event);
            // Looked up after the pointers had the event, as a press may have changed which input
            // is active.
            if (const Link<TextInput> writing = TextInput::Active())
                try
                {
                    writing->Take(event);
                }
                catch (...)
                {
                    // The link is tested again, since the input may have been destroyed by the
                    // very event that threw.
                    EngineLog::Exception(writing ? writing->ToText() : "a destroyed text input");
                }
        }
        input.EndFrame([this](int pointer) { return IsLocked() || pointers_.IsOnInterface(pointer); });
    }

    void Interface::Arrange()
    {
        const Vector2 size = Size();
        for (auto* canvas : Canvas::Shown())
        {
            // Only an outermost canvas is fitted to the screen.
            if (&canvas->Outer() == canvas)
                canvas->Fit(size);
            LayoutGroup::Rebuild(canvas->GetObject());
        }
    }

    Graphic* Interface::At(Vector2 pixel) const
    {
        if (IsLocked())
            return nullptr;
        const auto canvases = Canvas::Shown();
        for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas)
            if (auto* found = FindAt((*canvas)->GetObject(), pixel))
                return found;
        return nullptr;
    }

    void Interface::DrawCanvases()
    {
        const Vector2 size = Size();
        painter_->Begin(static_cast<int>(size.X), static_cast<int>(size.Y));
        for (const auto* canvas : Canvas::Shown())
            DrawTree(canvas->GetObject(), {*painter_, {}, canvas->PixelsInUnit(), canvas->ThemeScale()});
        painter_->End();
    }

    // Since the last picture.
    bool Interface::HasNewCanvas()
    {
        std::vector<const Canvas*> canvases;
        for (const auto* canvas : Canvas::Shown())
            if (&canvas->Outer() == canvas)
                canvases.push_back(canvas);
        const auto before = std::exchange(drawnCanvases_, canvases);
        return std::ranges::any_of(canvases, [&](const auto* canvas)
                                   { return std::ranges::find(before, canvas) == before.end(); });
    }

    // Two pictures in a row are never held back: if every frame brought a new canvas, every second
    // one would still be shown. A held back picture is drawn in full and OnDrawn runs; only
    // Window::Show is left out.
    void Interface::Draw()
    {
        if (!IsDrawing)
            return;
        // A new page fills itself at the beginning of the next frame: the picture of its bare template isn't shown.
        isHeldBack_ = HasNewCanvas() && !isHeldBack_;
        // While the size changes, the pictures of letters are stretched; at rest they are drawn anew.
        const bool wasResized = std::exchange(isResized_, Size() != drawnSize_);
        drawnSize_ = Size();
        // With widths of 800, 900 and 900 in three pictures, the second sets isResized_; the third
        // finds it set and the size at rest, and drops the letters once.
        if (wasResized && !isResized_)
            FontFace::ForgetPictures();
        painter_->Clear(Theme::Current().ColorOf("Night"));
        OnDrawWorld();
        DrawCanvases();
        OnDrawn();
        if (!isHeldBack_)
            window_->Show();
    }
}
