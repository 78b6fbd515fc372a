#pragma once

#include "platform/input/InputEvent.h"
#include "platform/interface/Control.h"

namespace Trelvane::Platform
{
    // A line that the player writes. While it is active it gets the keys, and the system's writing help opens.
    class TextInput final : public Control, public IDragHandler
    {
    public:
        FIELDS_AFTER(Control, OnChange, OnEnd, content_, Line, Placeholder, IsMasked, IsNumber, Longest, SelectsAll,
                     markSign_, selection_)
        OPERATIONS(&TextInput::SetContent, &TextInput::Activate, &TextInput::Deactivate)

        TextInput() { Style = "Field"; }

        Event<const std::string&> OnChange; // also when code changes it
        Event<const std::string&> OnEnd;    // return was pressed, or something else was touched
        Link<Text> Line;
        Link<Text> Placeholder; // seen while nothing is written
        bool IsMasked = false;  // dots in place of characters
        bool IsNumber = false;  // takes digits, and a minus at the front
        int Longest = 0;        // in characters; 0 is any
        bool SelectsAll = true; // when writing begins: the next key replaces it, which suits a name or a number

        const std::string& Content() const { return content_; }
        void SetContent(const std::string& text);

        static TextInput* Active();
        bool IsActivated() const { return Active() == this; }
        void Activate();
        void Deactivate();
        void SelectAll();

        void OnWake() override;
        void OnDisable() override;
        void OnLateFrame() override;
        void OnPointerDown(const PointerEvent& event) override;
        void OnDrag(const PointerEvent& event) override;

        // What the player writes reaches the active one.
        void Take(const InputEvent& event);

    protected:
        void Dress(float unit) override;

    private:
        void Write(std::u32string_view signs); // in place of what is selected
        void TakeKey(EKey key);
        void LeaveForNext();      // field of the page, as Tab does; backwards with Shift
        bool IsReachable() const; // by a tap
        void Copy() const;        // what is selected
        void Paste();
        void Show();
        int IndexAt(Vector2 pixel) const;

        std::string content_;
        int mark_ = 0;  // where the next character goes
        int other_ = 0; // the other end of the selection
        float markSince_ = 0;
        bool hasControl_ = false; // is held, as of the latest event: a frame may have several
        bool hasShift_ = false;
        bool placesMark_ = false; // this touch: the one that begins to write may select all, or go to the end
        Link<Rectangle> markSign_;
        Link<Rectangle> selection_;
    };
}
