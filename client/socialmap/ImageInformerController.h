#pragma once

#include <functional>
#include <string>

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // An entry of many lists: a picture with a text, and a button while there is something to do.
    struct ImageInformerController : Component
    {
        using Action = std::function<void()>;

        Required<Image> InfoImage;
        Link<Text> InfoText;
        Link<Platform::Button> Button;
        Link<Text> PriceText, CountText;
        Link<Image> Fon;     // fills while the button cools down
        Link<Text> _subtext; // made when it is first needed
        int LastUseTime = 0; // global second
        bool Click = false;  // the button cools down
        bool visible = true; // and reacts again afterwards

        FIELDS_AFTER(Component, InfoImage, InfoText, Button, PriceText, CountText, Fon, _subtext)

        void Show(const Ref<Sprite>& sprite, Action onClick = nullptr);
        void Show(const std::string& val, const Ref<Sprite>& sprite, Action onClick = nullptr);
        void Show(const std::string& val, const Ref<Sprite>& sprite, Color col_text, Action onClick = nullptr);
        void Show(const Ref<Sprite>& sprite, const std::string& price, const std::string& count, bool vis,
                  Action onClick);
        void Updates(const std::string& val);
        Text& Subtext();
        float ProgressFill() const;

        void OnFrame() override;
    };
}
