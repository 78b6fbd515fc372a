#pragma once

#include <vector>

#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EBonus : int;
    enum class EMob : int;
}

namespace Trelvane::Client
{
    struct BuddyProfile;

    // Keeps as many crystallits on the map as the player has crystals that are not yet banked.
    struct CrystallitsSpawnSystem : Component
    {
        std::vector<Link<BuddyProfile>> Crystallits;

        FIELDS_AFTER(Component)

        void CristallitsSpawn();
        void AddMobs(EBonus id, int add);
        static BuddyProfile& Create(EMob kind, Object& parent, Vector3 place); // of any crystal, or of none

        void OnEnable() override;
    };
}
