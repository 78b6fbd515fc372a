#pragma once

#include "base/Ref.h"
#include "common/protocol/EFraction.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct Character;
    struct MobType;
}

namespace Trelvane::Client
{
    // The brain of a mob, an ally or a hostile hero.
    struct EnemyProfile : Platform::Component
    {
        FIELDS_AFTER(Component)

        void InitEnemy(const Common::MobType& type, int index, Common::EFraction fraction);
        void InitPlayer(const Ref<Common::Character>& character, Common::EFraction fraction);
        void AddForce(int terraForce, int nabeg);
    };
}
