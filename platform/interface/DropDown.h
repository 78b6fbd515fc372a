/*
 * A pressable widget whose caption is the chosen text and whose click opens a list of the options
 * over the outer canvas.
 */
#pragma once

#include "platform/interface/Control.h"

namespace Trelvane::Platform
{
    // One of several texts; the list opens below it.
    class DropDown final : public Control
    {
    public:
        FIELDS_AFTER(Control, OnChange, Options, index_)
        OPERATIONS(&DropDown::SetIndex, &DropDown::Open, &DropDown::Close)

        Event<int> OnChange;
        // Writing here directly leaves the caption as it was; Add and Clear renew it.
        std::vector<std::string> Options;

        void Clear();
        void Add(const std::vector<std::string>& texts);

        int Index() const { return index_; } // -1 is none
        void SetIndex(int index);
        void SetSilently(int index);
        bool Select(std::string_view text); // false when there is no such option

        void Open();
        void Close();
        bool IsOpen() const { return list_; }

        void OnWake() override;
        void OnDisable() override;
        void OnPointerClick(const PointerEvent& event) override;

    protected:
        void Dress(float unit) override;

    private:
        void Show();

        int index_ = -1;
        // The cover that carries the open list; empty while it is closed.
        Link<Object> list_;
    };
}
