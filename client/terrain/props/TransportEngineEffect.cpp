/*
 * Switches all effect roots of a ship on or off together, passing over empty links.
 */
#include "client/terrain/props/TransportEngineEffect.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(TransportEngineEffect)

    void TransportEngineEffect::SetShown(bool isShown)
    {
        for (const auto& root : EffectRoots)
            if (root)
                root->SetActive(isShown);
    }
}
