/*
 * Declares a view that pairs a picture with a text and offers an overload of Show for each kind of
 * thing it can present.
 */
#pragma once

#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class EBuilding : int;
    struct AnyItem;
    struct Building;
    struct PlayerAlly;
    struct PlayerCollection;
    struct PlayerDron;
}

namespace Trelvane::Client
{
    struct InfoImage
    {
        // The qualifier is needed because the member takes the name of its own type.
        Ref<Platform::Sprite> Sprite;
        std::string Text;
    };

    // A picture with a text.
    struct InfoImageController : Component
    {
        Link<Platform::Image> Image;
        Link<Platform::Text> Text;

        FIELDS_AFTER(Component, Image, Text)

        void Show(const Ref<Sprite>& sprite, const std::string& text);
        // Lets a caller prepare picture and text as one value and show them later.
        void Show(const InfoImage& m) { Show(m.Sprite, m.Text); }
        void Show(EBuilding kind, const std::vector<Ref<Building>>& buildings); // how many, and their combat power
        void Show(const AnyItem& item);
        void Show(const PlayerCollection& collection);
        void Show(const PlayerDron& dron);
        void Show(const PlayerAlly& ally);
        void ShowMessage(bool show, const std::string& message); // with a blinking picture
    };
}
