#pragma once

#include "platform/drawing/Material.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The land of the social map: a valley between mountains, coloured by its biomes, with the ways of the monsters,
    // and a levelled place under everything that stands on it. It is made from the rules' own tables.
    struct SocialMapLand final : Component
    {
        Ref<Platform::Material> Material;

        FIELDS_AFTER(Component, Material)

        void OnWake() override;
    };
}
