#pragma once

#include <string>
#include <vector>

#include "base/Ref.h"
#include "platform/drawing/Texture.h"
#include "platform/maths/Edges.h"
#include "platform/scenes/Resources.h"

namespace Trelvane::Platform
{
    // A picture for widgets: a texture or a part of one.
    struct Sprite
    {
        static constexpr std::string_view Ending = ".png";
        static Result<Ref<Sprite>> Load(const ResourceFile& file);

        std::string Name; // of the asset
        Ref<Texture> Picture;
        RectInt Area;      // from the texture's lower left corner
        Edges Frame;       // these edges keep their width when the picture is drawn larger, in pixels
        float Density = 1; // pixels for one unit of the interface

        Vector2 Size() const
        {
            return Vector2{static_cast<float>(Area.Width), static_cast<float>(Area.Height)} / Density;
        }

        static Ref<Sprite> Whole(std::string name, Ref<Texture> picture);
        static Ref<Sprite> Whole(std::string name, Platform::Picture picture);
    };

    // Sprites that belong together: icons, or the frames of an animation.
    struct SpriteAtlas
    {
        static constexpr std::string_view Ending = "/";
        static Result<Ref<SpriteAtlas>> Load(const ResourceFile& folder);

        std::string Name;
        std::vector<Ref<Sprite>> Sprites; // by name, ascending

        Ref<Sprite> Find(std::string_view name) const; // none when it has no such sprite

        // In place of an animation that is missing: plain pictures, enough for every step that the game waits for.
        static Ref<SpriteAtlas> StandIn(std::string name);
    };
}

template <>
struct Trelvane::TypeTable<Trelvane::Ref<Trelvane::Platform::Sprite>>
    : Trelvane::Platform::ResourceTable<Trelvane::Platform::Sprite>
{
};

template <>
struct Trelvane::TypeTable<Trelvane::Ref<Trelvane::Platform::SpriteAtlas>>
    : Trelvane::Platform::ResourceTable<Trelvane::Platform::SpriteAtlas>
{
};
