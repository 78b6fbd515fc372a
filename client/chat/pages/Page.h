#pragma once

#include "client/ui/ScreenParts.h"
#include "common/util/EChatContent.h"
#include "platform/interface/Button.h"

namespace Trelvane::Client
{
    // A part of a section that folds out under its head.
    struct Page : Component
    {
        static constexpr float HighestView = 640;
        static constexpr int MostRowsSeen = 10;

        Required<Rectangle> ItemRoot;   // the rows' parent
        Required<Rectangle> ScrollView; // the window on them
        Required<Platform::Text> Text;

        FIELDS_AFTER(Component, ItemRoot, ScrollView, Text)

        EChatContent Type = EChatContent::None;
        float ItemHeight = 63;

        int CountItems() const; // rows that are seen
        bool IsOpen() const { return open_; }

        virtual void Show(EChatContent cc);
        virtual void ForceOpen();      // as a click, without its sound
        virtual void UpdateItems() {}  // before it folds out or up
        virtual void HUITA(bool open); // the height of the window
        virtual void Click();

        void OnWake() override;

    protected:
        void Click(bool sounded);

    private:
        Link<Button> button_;
        bool open_ = false;
    };
}
