/*
 * Turns layer names into the masks and the one number that Layers shares. Until Init has run they
 * are all 0, and a mask of 0 matches no layer.
 */
#include "client/toolkit/Layers.h"

#include "platform/physics/Layers.h"

namespace Trelvane::Client
{
    void Layers::Init()
    {
        using Names = Platform::Layers;
        TerraMask = CameraMask = static_cast<int>(Names::Mask({"TGL", "Default", "TerraBuilding", "Ground"}));
        AttackMask = ClickMask = static_cast<int>(
            Names::Mask({"Player", "TGL", "Default", "TerraBuilding", "Ground", "Dummy", "Body", "TransparentFX"}));
        BulletsMask = Names::Number("Bullet");
    }
}
