#pragma once

#include <string>
#include <vector>

#include "platform/drawing/Sprite.h"
#include "platform/objects/Component.h"
#include "platform/world/SpriteRenderer.h"

namespace Trelvane::Client
{
    // Stands pictures up in the world, one behind the other: for scenes in which artists compare them.
    struct SpriteShower : Component
    {
        static inline Link<SpriteShower> I;

        Link<SpriteRenderer> SpriteHolder; // copied for each picture
        Ref<SpriteAtlas> MainAtlas;        // becomes the game's

        FIELDS_AFTER(Component, SpriteHolder, MainAtlas)

        void OnWake() override;
        void OnEnable() override;

        // What can't be made is left out, and told to the log with `exeptionInfo`.
        std::vector<Object*> GenerateSprites(float x, float y, float z, float scale, const std::string& exeptionInfo,
                                             const std::vector<Ref<Sprite>>& sprites);
    };
}
