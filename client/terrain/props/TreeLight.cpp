/*
 * Gives a tree, when it starts, one randomly picked light effect as its child, at the tree's own
 * position and with no rotation.
 */
#include "client/terrain/props/TreeLight.h"

#include "base/Records.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/combat/EVisualEffect.h"

namespace Trelvane::Client
{
    RECORDS(TreeLight)

    void TreeLight::OnStart()
    {
        constexpr int kinds = 3;

        Clone(PrefabExt::GetRandomPrefab(EVisualEffect::TreeLight1, kinds),
              {.Parent = &GetObject(), .Position = GetTransform().Position(), .Rotation = Quaternion()});
    }
}
