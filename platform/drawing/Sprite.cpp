#include "platform/drawing/Sprite.h"

#include <algorithm>

namespace Trelvane::Platform
{
    Ref<Sprite> Sprite::Whole(std::string name, Ref<Texture> picture)
    {
        const RectInt area{0, 0, picture->Width(), picture->Height()};
        return MakeRef<Sprite>(Sprite{std::move(name), std::move(picture), area, {}, 1});
    }

    Ref<Sprite> Sprite::Whole(std::string name, Platform::Picture picture)
    {
        return Whole(std::move(name), MakeRef<Texture>(std::move(picture)));
    }

    Ref<Sprite> SpriteAtlas::Find(std::string_view name) const
    {
        const auto found = std::ranges::lower_bound(
            Sprites, name, {}, [](const auto& sprite) -> std::string_view { return sprite->Name; });
        return found != Sprites.end() && (*found)->Name == name ? *found : nullptr;
    }
}
