#pragma once

#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct AnyItem;
}

namespace Trelvane::Client
{
    // What one row of rewards or figures says.
    struct TwoTextImage
    {
        Ref<Platform::Sprite> Sprite;
        std::string Name, Count;

        TwoTextImage() = default;
        explicit TwoTextImage(const AnyItem& item);
        TwoTextImage(Ref<Platform::Sprite> sprite, std::string name, std::string count)
            : Sprite(std::move(sprite)), Name(std::move(name)), Count(std::move(count))
        {
        }
    };

    struct ThreeTextImage
    {
        std::string Id;
        Ref<Platform::Sprite> Sprite;
        std::string Name, Count;
    };

    // An icon with a count and a name. A template has those parts that its users fill.
    struct TwoTextImageController : Component
    {
        Link<Platform::Image> Image;
        Link<Text> Count, Name, Info;

        FIELDS_AFTER(Component, Image, Count, Name, Info)

        void Show(const TwoTextImage& row);
        void Show(const AnyItem& item) { Show(TwoTextImage(item)); }
        void Show(const Ref<Sprite>& ico, const std::string& name, const std::string& count, const std::string& info);
    };
}
