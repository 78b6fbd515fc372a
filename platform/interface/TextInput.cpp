/*
 * Lets the player write one field at a time, which active names. Events come in through Take,
 * which hands text to Write and keys to TakeKey; these change content_, mark_ and other_, and Show
 * then brings the visible line, the mark and the selection into step. Both positions count
 * characters, not bytes, so content_ is decoded from UTF-8 wherever they are used, and they are
 * equal when nothing is selected. OnChange follows a real change of the content, OnEnd the end of
 * writing while the interface runs.
 */
#include "platform/interface/TextInput.h"

#include <memory>

#include <SDL.h>

#include "base/Utf8.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Interface.h"
#include "platform/interface/Mask.h"
#include "platform/interface/Widgets.h"
#include "platform/time/Clock.h"

namespace Trelvane::Platform
{
    namespace
    {
        Link<TextInput> active;

        bool BreaksLine(char32_t sign) // a tab, too
        {
            return (sign >= '\t' && sign <= '\r') || sign == 0x85 || sign == 0x2028 || sign == 0x2029;
        }

        bool IsControl(char32_t sign)
        {
            return sign < ' ' || (sign >= 0x7F && sign < 0xA0);
        }
    }

    void TextInput::OnWake()
    {
        Control::OnWake();
        if (!Line)
            return;
        Line->HasTags = false; // what is written is seen as it is
        if (markSign_)
            return Show(); // copied with the rest
        auto& selection = Widgets::AddFrame(Line->GetObject(), "Selection");
        auto& mark = Widgets::AddFrame(Line->GetObject(), "Mark");
        selection.Color = Theme::Current().ColorOf("Live");
        mark.Color = Theme::Current().ColorOf("Live");
        for (auto* image : {&selection, &mark})
        {
            image->TakesTouches = false;
            // Show gives the lower left corner as the position, and the pivot must match that.
            image->Area().SetPivot({0, 0});
            image->SetActive(false);
        }
        selection_ = &selection.Area();
        markSign_ = &mark.Area();
        Show();
    }

    void TextInput::Dress(float unit)
    {
        Image = &GetObject().AddComponent<Platform::Image>();
        auto& view = Widgets::Add(GetObject(), "View");
        view.GetObject().AddComponent<Mask>();
        view.Fill(Widgets::Inside * unit, Widgets::Inside * unit);
        Line = &Widgets::AddText(view.GetObject(), "");
        Placeholder = &Widgets::AddText(view.GetObject(), Label, "Quiet");
        for (auto* text : {Line.Get(), Placeholder.Get()})
        {
            text->Breaks = false;
            text->Area().Fill();
        }
    }

    void TextInput::OnDisable()
    {
        Deactivate();
        Control::OnDisable();
    }

    TextInput* TextInput::Active()
    {
        return active;
    }

    void TextInput::SetContent(const std::string& text)
    {
        // This ends the round when a handler of OnChange sets the same text again. Longest and
        // IsNumber are applied in Write, not here.
        if (text == content_)
            return;
        content_ = text;
        mark_ = other_ = static_cast<int>(FromUtf8(content_).size());
        Show();
        OnChange(content_);
    }

    void TextInput::Activate()
    {
        if (!CanPress() || IsActivated())
            return;
        // The other field ends first, so that its SetWriting(nullptr) comes before this field's
        // own call. The other way round it would end the writing that has just begun.
        if (auto* other = Active())
            other->Deactivate();
        active = this;
        // The keys may have gone down before this field got any event, so the flags start from the
        // present state.
        hasControl_ = Input::IsHeld(EKey::Control);
        hasShift_ = Input::IsHeld(EKey::Shift);
        SelectAll();
        if (!SelectsAll)
            other_ = mark_;
        if (Interface::IsRunning())
            Interface::Current().SetWriting(GetComponent<Rectangle>());
    }

    void TextInput::Deactivate()
    {
        if (!IsActivated())
            return;
        // This comes first, so that Show hides the mark, and so that a handler of OnEnd may
        // activate a field or call this again without a second OnEnd.
        active = nullptr;
        Show();
        if (!Interface::IsRunning()) // the program ends, and nobody has finished what he wrote
            return;
        Interface::Current().SetWriting(nullptr);
        OnEnd(content_);
    }

    void TextInput::SelectAll()
    {
        other_ = 0;
        mark_ = static_cast<int>(FromUtf8(content_).size());
        markSince_ = Clock::UnscaledSeconds();
        Show();
    }

    void TextInput::Take(const InputEvent& event)
    {
        switch (event.Kind)
        {
        case InputEvent::EKind::Text:
            if (!hasControl_) // under a Russian layout Ctrl+A comes with a letter, too
                Write(FromUtf8(event.Text));
            break;
        case InputEvent::EKind::KeyDown:
            hasControl_ |= event.Key == EKey::Control;
            hasShift_ |= event.Key == EKey::Shift;
            TakeKey(event.Key);
            break;
        case InputEvent::EKind::KeyUp:
            hasControl_ &= event.Key != EKey::Control;
            hasShift_ &= event.Key != EKey::Shift;
            break;
        // The release of a key may go to another window, and a Control flag left set would keep
        // all text out.
        case InputEvent::EKind::FocusLost: hasControl_ = hasShift_ = false; break;
        case InputEvent::EKind::PointerDown:
        {
            const auto* touched = Interface::Current().At(event.Position);
            if (!touched || !touched->GetObject().IsBelow(GetObject()))
                Deactivate();
            break;
        }
        default: break;
        }
    }

    void TextInput::Write(std::u32string_view signs)
    {
        // The braces make minmax return values, not references to mark_ and other_, so from and to
        // do not change when these two move below.
        const auto [from, to] = std::minmax({mark_, other_});
        auto whole = FromUtf8(content_);
        whole.erase(static_cast<size_t>(from), static_cast<size_t>(to - from));
        int at = from;
        for (const char32_t sign : signs)
        {
            const bool isDigit = sign >= '0' && sign <= '9';
            // A minus is taken only at position 0, so "5-3" pasted into an empty number field
            // becomes "53". The selection is already gone and leaves room: with Longest 4 and two
            // of four characters selected, two of three pasted ones go in and the last is dropped.
            const bool isTaken = !IsControl(sign) && (!IsNumber || isDigit || (sign == '-' && at == 0));
            if (isTaken && (Longest <= 0 || static_cast<int>(whole.size()) < Longest))
                whole.insert(whole.begin() + at++, sign);
        }
        mark_ = other_ = at;
        markSince_ = Clock::UnscaledSeconds();
        auto text = ToUtf8(whole);
        const bool isOther = text != content_;
        content_ = std::move(text);
        Show();
        if (isOther)
            OnChange(content_);
    }

    void TextInput::TakeKey(EKey key)
    {
        const int end = static_cast<int>(FromUtf8(content_).size());
        const bool hasSelection = mark_ != other_;
        // With 2 to 5 selected, Left goes to 2 and Right to 5, not one further. With Shift only
        // mark_ moves and other_ stays, so the selection grows or shrinks.
        const bool leaves = hasSelection && !hasShift_; // to the end of what is selected
        const auto moveTo = [&](int index)
        {
            mark_ = std::clamp(index, 0, end);
            if (!hasShift_)
                other_ = mark_;
            markSince_ = Clock::UnscaledSeconds();
            Show();
        };
        switch (key)
        {
        case EKey::Return:
        case EKey::Escape:
            if (Input::WentDown(key)) // one that is held repeats, and he may be writing the next line
                Deactivate();
            break;
        case EKey::Tab: LeaveForNext(); break;
        case EKey::Left: moveTo(leaves ? std::min(mark_, other_) : mark_ - 1); break;
        case EKey::Right: moveTo(leaves ? std::max(mark_, other_) : mark_ + 1); break;
        case EKey::Home: moveTo(0); break;
        case EKey::End: moveTo(end); break;
        // Without a selection the character before the mark is selected first, and Write with
        // nothing to insert removes it. At 0 the selection stays empty, and OnChange is not
        // raised.
        case EKey::Backspace:
            if (!hasSelection)
                other_ = std::max(0, mark_ - 1);
            Write({});
            break;
        case EKey::Delete:
            if (!hasSelection)
                other_ = std::min(end, mark_ + 1);
            Write({});
            break;
        case EKey::A:
            if (hasControl_)
                SelectAll();
            break;
        case EKey::C:
            if (hasControl_)
                Copy();
            break;
        case EKey::V:
            if (hasControl_)
                Paste();
            break;
        default: break;
        }
    }

    void TextInput::LeaveForNext()
    {
        auto fields = GetComponentAbove<Canvas>()->GetComponentsBelow<TextInput>();
        // This field stays in the list even if no tap reaches it, as the search below must find it
        // before one is added. The last field is followed by the first; if this is the only one,
        // Activate returns at once because it is active.
        std::erase_if(fields, [this](const auto* field) { return field != this && !field->IsReachable(); });
        if (hasShift_)
            std::ranges::reverse(fields);
        const auto next = std::ranges::find(fields, this) + 1;
        (next == fields.end() ? fields.front() : *next)->Activate();
    }

    bool TextInput::IsReachable() const
    {
        // The middle lies between two opposite corners: (60, 30) for (10, 10) and (110, 50). A
        // field whose middle is off the screen or under another widget does not count.
        const auto corners = GetComponent<Rectangle>()->Corners();
        const Vector2 middle = (corners[0] + corners[2]) / 2, screen = Interface::Current().Size();
        const auto* touched = Interface::Current().At(middle);
        return CanPress() && Rect{0, 0, screen.X, screen.Y}.Contains(middle) && touched &&
               touched->GetObject().IsBelow(GetObject());
    }

    // What a masked field hides it gives to nobody.
    void TextInput::Copy() const
    {
        const auto [from, to] = std::minmax({mark_, other_});
        if (from == to || IsMasked || !SDL_WasInit(SDL_INIT_VIDEO))
            return;
        const auto selected = FromUtf8(content_).substr(static_cast<size_t>(from), static_cast<size_t>(to - from));
        SDL_SetClipboardText(ToUtf8(selected).c_str());
    }

    void TextInput::Paste()
    {
        if (!SDL_WasInit(SDL_INIT_VIDEO))
            return;
        const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), &SDL_free);
        // Lines are joined by a blank. The last end goes: a password may have been copied with it.
        std::u32string line;
        // A break waits here until another character follows: "a\r\n\r\nb\n" becomes "a b". If the
        // clipboard holds nothing but breaks, Write is not called and the selection stays.
        bool isBroken = false;
        for (const char32_t sign : FromUtf8(text ? text.get() : ""))
            if (BreaksLine(sign))
                isBroken = !line.empty();
            else
            {
                if (std::exchange(isBroken, false))
                    line += U' ';
                line += sign;
            }
        if (!line.empty())
            Write(line);
    }

    int TextInput::IndexAt(Vector2 pixel) const
    {
        return Line ? Line->Layout().IndexAt(Line->Area().ToLocal(pixel) - Line->LayoutOrigin() - Line->Area().Shift)
                    : 0;
    }

    void TextInput::OnPointerDown(const PointerEvent& event)
    {
        Control::OnPointerDown(event);
        const bool wasActive = IsActivated();
        // Asked before Activate, whose Show may shift the line. If the same pixel is over another
        // character afterwards, the mark stays at the end and does not jump to a place nobody
        // touched.
        const int touched = IndexAt(event.Position);
        Activate();
        // A line that is longer than its place shows its end now, and is written on there.
        placesMark_ = wasActive || (!SelectsAll && IndexAt(event.Position) == touched);
        if (!placesMark_)
            return;
        mark_ = other_ = IndexAt(event.Position);
        markSince_ = Clock::UnscaledSeconds();
    }

    void TextInput::OnDrag(const PointerEvent& event)
    {
        if (!IsActivated() || !placesMark_)
            return;
        // No finger keeps still: a short way selects nothing.
        const bool isTap =
            event.Pointer != InputEvent::Mouse && Vector2::Distance(event.Start, event.Position) <= Input::TapRoom();
        // other_ keeps the place where the touch began, so a finger that returns there clears the
        // selection. OnLateFrame shows the change.
        mark_ = isTap ? other_ : IndexAt(event.Position);
    }

    void TextInput::OnLateFrame()
    {
        SetSelected(IsActivated());
        Control::OnLateFrame();
        if (IsActivated())
            Show();
    }

    void TextInput::Show()
    {
        if (!Line || !markSign_ || !selection_)
            return;
        constexpr std::string_view Dot = "•";
        std::string shown = content_;
        if (IsMasked)
        {
            // One dot for each character keeps mark_ and other_ valid as positions in the shown
            // line.
            shown.clear();
            for (size_t count = FromUtf8(content_).size(); count > 0; --count)
                shown += Dot;
        }
        Line->Content = shown;
        if (Placeholder)
            Placeholder->SetActive(content_.empty());

        constexpr float Blink = 1;
        // The mark is seen in the first half of each second: at 1.3 it is, at 1.7 it is not.
        // Writing and the arrow keys set markSince_ anew, so it is visible right after them.
        const float since = Clock::UnscaledSeconds() - markSince_;
        markSign_->SetActive(IsActivated() && since - std::floor(since / Blink) * Blink < Blink / 2);
        selection_->SetActive(IsActivated() && mark_ != other_);
        if (!IsActivated())
        {
            Line->Area().Shift = {};
            return;
        }

        const auto& layout = Line->Layout();
        const Vector2 origin = Line->LayoutOrigin();
        const float height = Line->Size * 1.2f, below = Line->Size * 0.25f, width = Line->Size / 12;
        const auto [from, to] = std::minmax({layout.PlaceOf(mark_).X, layout.PlaceOf(other_).X});
        const Vector2 at = origin + layout.PlaceOf(mark_) - Vector2{0, below};
        markSign_->SetPosition(at);
        markSign_->SetSize({width, height});
        selection_->SetPosition({origin.X + from, at.Y});
        selection_->SetSize({to - from, height});
        // A page that has faded in has made all of it solid.
        selection_->GetComponent<Platform::Image>()->SetAlpha(0.3f);

        // A line that is longer than its place is seen where it is written, and fills it.
        const Rect view = Line->Area().Local();
        // The clamp leaves no needless gap at either end, and the two lines after it keep the mark
        // in view. With a view from 0 to 100, a mark 2 wide and a line from 0 to 150, shift lies
        // between -52 and 0. With the mark at 150 it is -52; moving the mark to 10 raises it to
        // -10.
        const float start = origin.X + layout.PlaceOf(0).X, end = origin.X + layout.PlaceOf(layout.Count()).X;
        auto& shift = Line->Area().Shift.X;
        shift = std::clamp(shift, std::min(0.0f, view.Right() - width - end), std::max(0.0f, view.X - start));
        shift = std::min(shift, view.Right() - width - at.X);
        shift = std::max(shift, view.X - at.X);
    }
}
