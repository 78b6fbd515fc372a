#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "base/Event.h"
#include "platform/input/InputEvent.h"

namespace Trelvane::Platform
{
    // A finger on the screen, or the mouse while a button is down.
    struct Touch
    {
        int Pointer;
        Vector2 Position;
        Vector2 Delta; // its offset since the last frame
        Vector2 Start;
        int Button = 0;
        bool WentDown = true;        // in this frame
        bool WentUp = false;         // in this frame: its last one
        bool WasOnInterface = false; // it went down on a widget that takes touches
        bool IsDrag = false;         // it has moved too far for a tap
    };

    // What the player does, as it stands in this frame. There is one at a time: the newest.
    class Input
    {
    public:
        static constexpr float DragStart = 3; // pixels
        static float TapRoom();               // the same where a tap may be meant: no finger keeps still

        // Seconds. Many tap twice: within them a second tap means what the first has hit.
        static constexpr float DoubleTap = 0.45f;

        Input();
        ~Input();
        Input(const Input&) = delete;

        static Input& Current();

        // ---- the primary pointer: the mouse or the first finger ----

        static bool PointerWentDown();
        static bool IsPointerHeld();
        static bool PointerWentUp();
        static Vector2 PointerPosition();
        static bool IsPointerOnInterface(); // over a widget that takes touches, or pressed there

        static const std::vector<Touch>& Touches() { return Current().touches_; }
        static bool AnythingPressed(); // any key, button or finger in this frame

        // ---- keys and wheel ----

        static bool WentDown(EKey key) { return Current().down_.contains(key); }
        static bool IsHeld(EKey key) { return Current().held_.contains(key); }
        static bool WentUp(EKey key) { return Current().up_.contains(key); }

        // "Mouse ScrollWheel", or "Horizontal" and "Vertical" from arrows, letters and an on-screen stick: -1 to 1.
        static float Axis(std::string_view name);
        static void SetAxis(std::string_view name, float value); // as a stick does

        // Two fingers or the wheel: positive to come nearer, in tenths of the screen's height or steps.
        static float Zoom();

        // ---- handlers for the whole screen, whatever lies below the pointer ----

        static Event<const Touch&>& OnDown() { return Current().onDown_; }
        static Event<const Touch&>& OnDrag() { return Current().onDrag_; } // from three pixels on

        // ---- for the window, or a test in its place ----

        void Add(InputEvent event) { waiting_.push_back(std::move(event)); }
        void BeginFrame(Vector2 screen);                                      // what has been added counts from here on
        const std::vector<InputEvent>& Events() const { return events_; }     // of this frame, in order
        void EndFrame(const std::function<bool(int pointer)>& isOnInterface); // calls the handlers

    private:
        void Take(const InputEvent& event);
        void TakePointer(const InputEvent& event);
        Touch* Find(int pointer);
        const Touch* Primary() const;

        Input* before_;
        std::vector<InputEvent> waiting_;
        std::vector<InputEvent> events_;
        std::vector<Touch> touches_;
        std::set<EKey> held_, down_, up_;
        std::map<std::string, float, std::less<>> axes_;
        Vector2 position_;
        Vector2 screen_{1280, 720};
        float wheel_ = 0;
        float zoom_ = 0;
        bool isOnInterface_ = false;
        Event<const Touch&> onDown_, onDrag_;
    };
}
