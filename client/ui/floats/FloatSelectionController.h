#pragma once

#include "client/ui/widgets/TextButtonController.h"
#include "platform/interface/Image.h"

namespace Trelvane::Client
{
    // A question over a thing of the world, with one or two answers.
    struct FloatSelectionController : Component
    {
        struct Answer
        {
            std::string Text;    // empty: there is no such button
            std::string Replica; // what the hero says to it
            std::function<void()> OnClick;
        };

        Required<Platform::Image> Fon, Image;
        Required<Platform::Text> Text;
        Required<TextButtonController> Button1, Button2;

        FIELDS_AFTER(Component, Fon, Image, Text, Button1, Button2)

        Link<Transform> Target;

        void Show(const Transform& target, const std::string& text, const Ref<Sprite>& sprite, Answer first,
                  Answer second = {});

        void OnFrame() override;

    private:
        void Offer(TextButtonController& button, Answer answer);

        bool hasBegun_ = false;
        bool wasShown_ = false;
    };
}
