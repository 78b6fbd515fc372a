#pragma once

#include <memory>

#include "platform/interface/Canvas.h"
#include "platform/interface/Graphic.h"
#include "platform/interface/Pointers.h"

namespace Trelvane::Platform
{
    class Window;

    // Joins all canvases to the frames of the game: hands them what the player does, lays them out and draws them.
    // There is one at a time: the newest. Without a window nothing is drawn and a test plays the input.
    class Interface : public Subscriber
    {
    public:
        explicit Interface(Window& window);
        explicit Interface(Vector2 size);
        ~Interface();
        Interface(const Interface&) = delete;

        static Interface& Current();
        static bool IsRunning();

        Vector2 Size() const; // of the screen, in pixels

        // The topmost graphic at a pixel that takes touches.
        Graphic* At(Vector2 pixel) const;

        // No widget reacts until the lock is released, or for so many seconds of real time.
        static void Lock() { Current().lockedUntil_ = std::numeric_limits<float>::infinity(); }
        static void LockFor(float seconds);
        static void Unlock() { Current().lockedUntil_ = 0; }
        static bool IsLocked();

        // Asks the system for written text while a widget takes it; nullptr ends that.
        void SetWriting(const Rectangle* widget);

        // For what draws the world below the canvases, and for what wants the finished picture.
        Event<> OnDrawWorld;
        Event<> OnDrawn;

        bool IsDrawing = true; // a run that nobody watches is much faster without

        // All canvases over what is drawn on now.
        void DrawCanvases();
        int Calls() const { return painter_ ? painter_->Calls() : 0; } // to the GPU for them

        void Arrange(); // sizes and places, now instead of at the frame's end

    private:
        void Join();
        void TakeInput();
        void Draw();
        bool HasNewCanvas();

        Interface* before_;
        Window* window_ = nullptr;
        Vector2 size_;
        Pointers pointers_;
        std::unique_ptr<Painter> painter_;
        float lockedUntil_ = 0;
        Vector2 drawnSize_ = Size(); // at the last picture
        bool isResized_ = false;     // it was another one at the picture before
        std::vector<const Canvas*> drawnCanvases_;
        bool isHeldBack_ = false; // the present picture
    };
}
