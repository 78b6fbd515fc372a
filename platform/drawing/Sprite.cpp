/*
 * Makes sprites from textures, pixels or PNG files and gathers those of a folder in an atlas.
 * SpriteAtlas::Load sorts them by name, and Find relies on that order for its binary search.
 * Whoever changes Sprites must therefore keep it sorted.
 */
#include "platform/drawing/Sprite.h"

#include <algorithm>

namespace Trelvane::Platform
{
    Ref<Sprite> Sprite::Whole(std::string name, Ref<Texture> picture)
    {
        // Taken before the next line, which moves picture away.
        const RectInt area{0, 0, picture->Width(), picture->Height()};
        return MakeRef<Sprite>(Sprite{std::move(name), std::move(picture), area, {}, 1});
    }

    Ref<Sprite> Sprite::Whole(std::string name, Platform::Picture picture)
    {
        return Whole(std::move(name), MakeRef<Texture>(std::move(picture)));
    }

    Result<Ref<Sprite>> Sprite::Load(const ResourceFile& file)
    {
        auto picture = Picture::LoadPng(file.File);
        if (!picture)
            return Failure{picture.Error()};
        return Whole(file.Name(), std::move(*picture));
    }

    Result<Ref<SpriteAtlas>> SpriteAtlas::Load(const ResourceFile& folder)
    {
        auto atlas = MakeRef<SpriteAtlas>(SpriteAtlas{folder.Name(), Resources::LoadAll<Sprite>(folder.Path)});
        std::ranges::sort(atlas->Sprites, {}, [](const auto& sprite) -> std::string_view { return sprite->Name; });
        return atlas;
    }

    Ref<SpriteAtlas> SpriteAtlas::StandIn(std::string name)
    {
        constexpr size_t Count = 50;
        constexpr int Side = 64;
        static const auto plain =
            Sprite::Whole("StandIn", Platform::Picture{Side, Side, std::vector<uint8_t>(size_t{Side} * Side * 4, 96)});
        // Fifty entries share one sprite, which is made at the first call and kept for later ones.
        // Each is named StandIn, so Find knows them under that name only.
        return MakeRef<SpriteAtlas>(SpriteAtlas{std::move(name), {Count, plain}});
    }

    Ref<Sprite> SpriteAtlas::Find(std::string_view name) const
    {
        // lower_bound gives the first name not less than the one sought, which may be a different
        // one; hence the comparison after it.
        const auto found = std::ranges::lower_bound(Sprites, name, {}, [](const auto& sprite) -> std::string_view
                                                    { return sprite->Name; });
        return found != Sprites.end() && (*found)->Name == name ? *found : nullptr;
    }
}
