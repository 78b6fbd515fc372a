/*
 * Turns input events into calls on widgets. For pointer and wheel events Take first moves the
 * pointer, which finds the graphic below it, tells widgets of enter and exit and carries on a
 * drag; only then comes the press, the release or the wheel. Press decides who gets the down, the
 * click and the drag, and those links hold until LetGo clears them. A tap is also remembered in
 * last_, against which the next press of any pointer is checked. Handlers can change widgets and
 * pointers while they run, so LetGo clears its state before it calls them.
 */
#include "platform/interface/Pointers.h"

#include "platform/files/EngineLog.h"
#include "platform/interface/IAllButtons.h"
#include "platform/interface/Interface.h"
#include "platform/time/Clock.h"

namespace Trelvane::Platform
{
    namespace
    {
        // The nearest object from here on up that answers to a kind of event.
        template <class Handler>
        Object* FindAnswering(Object* from, bool (*answers)(const Handler&) = [](const Handler&) { return true; })
        {
            // A disabled handler, or one that declines, does not stop the search: the event goes
            // on to the parents. The handler interfaces are no components themselves, hence the
            // cast across.
            for (auto* object = from; object; object = object->Parent())
                for (auto* handler : object->GetComponents<Handler>())
                    if (dynamic_cast<Component&>(*handler).IsEnabled() && answers(*handler))
                        return object;
            return nullptr;
        }

        // All components of the object get the event; the failure of one is logged.
        template <class Handler>
        void Call(Object* object, void (Handler::*call)(const PointerEvent&), const PointerEvent& event)
        {
            if (!object || !object->IsActive())
                return;
            for (auto* handler : object->GetComponents<Handler>())
            {
                const Link<Component> component(dynamic_cast<Component*>(handler));
                if (!component || !component->IsEnabled())
                    continue;
                try
                {
                    (handler->*call)(event);
                }
                catch (...)
                {
                    // The link is empty if the handler destroyed its own component before it
                    // threw, so the name is not read from a dead object.
                    EngineLog::Exception(component ? component->ToText() : "a destroyed widget");
                }
            }
        }

        // What only follows the finger does so at once; on a button in a list a tap may be meant, and the finger slips.
        float DragStart(const Object& dragged, const Object* pressed)
        {
            return pressed && pressed != &dragged && pressed->IsBelow(dragged) ? Input::TapRoom() : Input::DragStart;
        }
    }

    Pointers::Pointer& Pointers::Find(int number)
    {
        // A new pointer may make the vector grow, which invalidates references that were returned
        // earlier.
        const auto known = std::ranges::find_if(pointers_, [&](const Pointer& p) { return p.Event.Pointer == number; });
        return known != pointers_.end() ? *known : pointers_.emplace_back(Pointer{.Event = {.Pointer = number}});
    }

    bool Pointers::IsOnInterface(int pointer) const
    {
        const auto known =
            std::ranges::find_if(pointers_, [&](const Pointer& p) { return p.Event.Pointer == pointer; });
        // During a press, and after a tap until the next move, the answer is the one from when it
        // went down, even if the tap has closed the widget. Otherwise it is what lies below now.
        return known != pointers_.end() &&
               (known->IsDown || known->IsTapped ? known->IsOnWidget : known->Event.Over != nullptr);
    }

    void Pointers::Take(const InputEvent& event)
    {
        auto& pointer = Find(event.Pointer);
        switch (event.Kind)
        {
        case InputEvent::EKind::PointerDown:
            // Before the press, so that Over is what lies at the new position.
            Move(pointer, event.Position);
            if (pointer.IsDown)
                return; // a second button changes nothing
            pointer.Event.Button = event.Button;
            Press(pointer);
            break;
        case InputEvent::EKind::PointerMove: Move(pointer, event.Position); break;
        case InputEvent::EKind::PointerUp:
            // The last stretch still counts for the drag, and Over becomes the place where it is
            // let go. Then only the button that began the press ends it.
            Move(pointer, event.Position);
            if (pointer.IsDown && event.Button == pointer.Event.Button)
                LetGo(pointer);
            break;
        case InputEvent::EKind::Wheel:
            Move(pointer, pointer.Event.Position); // what lies under a resting pointer may have changed
            pointer.Event.Wheel = event.Amount;
            Call(FindAnswering<IWheelHandler>(pointer.Event.Over, [](const auto& h) { return h.WantsWheel(); }),
                 &IWheelHandler::OnWheel, pointer.Event);
            // The event is kept between calls, so the steps must not show up in a later one.
            pointer.Event.Wheel = 0;
            break;
        case InputEvent::EKind::FocusLost: Release(); break;
        default: break;
        }
    }

    void Pointers::Move(Pointer& pointer, Vector2 position)
    {
        pointer.IsTapped = false;
        pointer.Event.Delta = position - pointer.Event.Position;
        pointer.Event.Position = position;
        for (auto& other : pointers_)
            other.IsThere = &other == &pointer; // who plays by finger has left the mouse
        LookBelow(pointer);
        if (pointer.IsDown)
            Drag(pointer);
    }

    void Pointers::LookBelow(Pointer& pointer)
    {
        // A pointer that is not there is over nothing, so Hover sends the exit to what it was
        // over.
        const auto* graphic = pointer.IsThere ? interface_.At(pointer.Event.Position) : nullptr;
        pointer.Event.Over = graphic ? &graphic->GetObject() : nullptr;
        Hover(pointer);
    }

    void Pointers::Hover(Pointer& pointer)
    {
        auto* now = FindAnswering<IPressHandler>(pointer.Event.Over);
        if (now == pointer.Hovered)
            return;
        // Stored before the calls, so that a handler that leads back here finds the new state and
        // does not send the same exit twice.
        const auto before = std::exchange(pointer.Hovered, now);
        Call(before.Get(), &IPressHandler::OnPointerExit, pointer.Event);
        Call(now, &IPressHandler::OnPointerEnter, pointer.Event);
    }

    // A neighbour of what was tapped may follow at once.
    bool Pointers::IsForWhatWasThere(const PointerEvent& press) const
    {
        // Before the first tap last_.Seconds is -DoubleTap, so at second 0 the difference is just
        // DoubleTap and the press goes through.
        if (Clock::UnscaledSeconds() - last_.Seconds >= Input::DoubleTap ||
            Vector2::Distance(last_.Place, press.Position) > 3 * Input::TapRoom())
            return false;
        // After a tap on a widget, an empty place or a different object counts as another; after a
        // tap beside the widgets, anything does. If the tapped object was destroyed, its link is
        // empty and equals nothing that is hit.
        const auto isAnother = [this](Object* over)
        {
            auto* answering = FindAnswering<IPressHandler>(over);
            const auto* hit = answering ? answering : over;
            return last_.WasOnWidget ? !hit || hit != last_.Hit : hit != nullptr;
        };
        // The old place is looked at too: if the tapped button is still there, a quick press on
        // its neighbour is meant and goes through.
        const auto* now = interface_.At(last_.Place);
        return isAnother(press.Over.Get()) && isAnother(now ? &now->GetObject() : nullptr);
    }

    void Pointers::Press(Pointer& pointer)
    {
        pointer.IsDown = true;
        if (IsForWhatWasThere(pointer.Event))
        {
            // Pressed and Dragged are still empty from the last LetGo, so this press gets no down,
            // drag or up. As it cannot click, it does not replace last_ either.
            pointer.IsOnWidget = true; // nor is it for the world
            pointer.CanClick = pointer.IsDragging = false;
            return;
        }
        pointer.IsOnWidget = pointer.Event.Over;
        pointer.CanClick = true;
        pointer.IsDragging = false;
        pointer.Event.Start = pointer.Event.Position;
        pointer.Event.Pressed = FindAnswering<IPressHandler>(pointer.Event.Over);
        pointer.Event.Dragged =
            FindAnswering<IDragHandler>(pointer.Event.Over, [](const auto& h) { return h.WantsDrags(); });
        // Taken before the changes below, so that last_ will know what really lay there, even when
        // a running list takes the press or the button is not the left one.
        pointer.Hit = pointer.Event.Pressed ? pointer.Event.Pressed : pointer.Event.Over;
        // A list that still runs takes the press from the button on it, so that stopping the list
        // does not press the button.
        if (auto* running =
                FindAnswering<IDragHandler>(pointer.Event.Over, [](const auto& h) { return h.IsRunning(); }))
            pointer.Event.Pressed = pointer.Event.Dragged = running;
        // Other buttons than the left one reach only objects with IAllButtons.
        for (auto* taker : {&pointer.Event.Pressed, &pointer.Event.Dragged})
            if (*taker && pointer.Event.Button != 0 && !(*taker)->GetComponent<IAllButtons>())
                *taker = nullptr;
        Call(pointer.Event.Pressed.Get(), &IPressHandler::OnPointerDown, pointer.Event);
    }

    void Pointers::Drag(Pointer& pointer)
    {
        auto* dragged = pointer.Event.Dragged.Get();
        if (!dragged)
            return;
        if (!pointer.IsDragging)
        {
            if (Vector2::Distance(pointer.Event.Start, pointer.Event.Position) <=
                DragStart(*dragged, pointer.Event.Pressed.Get()))
                return;
            pointer.IsDragging = true;
            // The first step covers the whole way since the press, so nothing is lost to the
            // threshold: from 100 by 104 to 112, where the drag begins, it is 12 and not 8.
            pointer.Event.Delta = pointer.Event.Position - pointer.Event.Start;
            if (dragged != pointer.Event.Pressed)
            {
                // A list that is moved is not a button that is pressed.
                pointer.CanClick = false;
                // The button gets its up now. LetGo sends none later, since CanClick is false.
                Call(pointer.Event.Pressed.Get(), &IPressHandler::OnPointerUp, pointer.Event);
            }
            Call(dragged, &IDragHandler::OnDragBegin, pointer.Event);
        }
        Call(dragged, &IDragHandler::OnDrag, pointer.Event);
    }

    void Pointers::LetGo(Pointer& pointer)
    {
        // Cleared first: if a handler calls Release, this pointer is no longer down and is not let
        // go a second time.
        pointer.IsDown = false;
        // A handler may remove widgets, or lock the interface: the event is a copy.
        const auto event = pointer.Event;
        const bool canClick = pointer.CanClick, wasDragging = std::exchange(pointer.IsDragging, false);
        pointer.IsTapped = !wasDragging;
        pointer.Event.Pressed = pointer.Event.Dragged = nullptr;
        if (canClick)
        {
            auto* pressed = event.Pressed.Get();
            // Decided before OnPointerUp, which may change what lies there. A click needs the same
            // answering object below the pointer at the end as at the start.
            const bool isClick = pressed && pressed == FindAnswering<IPressHandler>(event.Over);
            // A drag that ends further away than a tap may slip is no tap, and leaves last_ as it
            // was.
            const bool hasSlipped = wasDragging && Vector2::Distance(event.Start, event.Position) > Input::TapRoom();
            if (!hasSlipped) // what acts at the press may be gone by now, or have opened something
                last_ = {Clock::UnscaledSeconds(), event.Start, pointer.Hit, pointer.IsOnWidget};
            Call(pressed, &IPressHandler::OnPointerUp, event);
            // Through the link again, as OnPointerUp may have destroyed the widget.
            if (isClick)
                Call(event.Pressed.Get(), &IPressHandler::OnPointerClick, event);
        }
        if (wasDragging)
        {
            // The target takes the drop before the dragged widget hears of the end, so it still
            // finds that widget as it was during the drag.
            Call(FindAnswering<IDropHandler>(event.Over), &IDropHandler::OnDrop, event);
            Call(event.Dragged.Get(), &IDragHandler::OnDragEnd, event);
        }
        if (event.Pointer != InputEvent::Mouse) // a finger that is lifted is over nothing
        {
            // Found anew, because the handlers may have led to a new pointer and so moved the
            // others in memory.
            auto& finger = Find(event.Pointer);
            finger.Event.Over = nullptr;
            Hover(finger);
        }
    }

    void Pointers::Rest(bool isMouseThere)
    {
        constexpr float pause = 0.1f; // seconds; a full page takes a while to look through

        if (Clock::UnscaledSeconds() - lookedAt_ < pause)
            return;
        lookedAt_ = Clock::UnscaledSeconds();
        auto& mouse = Find(InputEvent::Mouse);
        // This can only take the mouse away; a move brings it back. So after play by finger a
        // resting mouse does not hover again by itself.
        mouse.IsThere &= isMouseThere;
        // While a button is held, Over stays as the last move left it.
        if (!mouse.IsDown)
            LookBelow(mouse);
    }

    void Pointers::Release()
    {
        // By index, since handlers may add pointers while this runs.
        for (size_t i = 0; i < pointers_.size(); ++i)
        {
            auto& pointer = pointers_[i];
            // With nothing below, LetGo finds no click and no target for a drop; the up and the
            // end of a drag still come. Hover then sends the exit.
            pointer.Event.Over = nullptr;
            if (pointer.IsDown)
                LetGo(pointer);
            Hover(pointers_[i]);
        }
    }
}
