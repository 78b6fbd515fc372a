/*
 * Publishes the scene's atlas on waking and makes a row of scaled sprite copies on request, each a
 * fixed step behind the one before.
 */
#include "client/toolkit/widgets/SpriteShower.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/looks/ImageExt.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{

    RECORDS(SpriteShower)

    void SpriteShower::OnEnable()
    {
        I = this; // each scene for comparisons has one
    }

    void SpriteShower::OnWake()
    {
        if (MainAtlas)
            ImageExt::MainAtlas = MainAtlas;
    }

    std::vector<Object*> SpriteShower::GenerateSprites(float x, float y, float z, float scale,
                                                       const std::string& exeptionInfo,
                                                       const std::vector<Ref<Sprite>>& sprites)
    {
        constexpr float Gap = 2;
        std::vector<Object*> made;
        for (size_t i = 0; i < sprites.size(); ++i)
        {
            // With z 10, three pictures stand at 10, 12 and 14. A copy that fails leaves its place
            // empty, and the returned list is then shorter than sprites, so the two can't be
            // matched by index.
            const Vector3 place{x, y, z + Gap * static_cast<float>(i)};
            auto* holder =
                Clone(SpriteHolder.Get(), {.Parent = &GetObject(), .Position = place, .Rotation = Quaternion{}});
            if (!holder)
            {
                Log::Error(fmt::format("GenerateSprites: {0}", exeptionInfo));
                continue;
            }
            holder->Sprite = sprites[i];
            // The scale multiplies the prefab's own: 0.5 times 3 gives 1.5.
            holder->GetTransform().SetScale(holder->GetTransform().Scale() * scale);
            made.push_back(&holder->GetObject());
        }
        return made;
    }
}
