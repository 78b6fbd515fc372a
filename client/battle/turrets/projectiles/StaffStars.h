#pragma once

#include "client/battle/turrets/projectiles/BulletProjectile.h"

namespace Trelvane::Client
{
    // To which side a star swings out.
    ENUM(EStarsDirect, int, Forward, Right, Left, Up)

    // A star that winds its way to one target and hurts nobody else.
    struct StaffStars : BulletProjectile
    {
        FIELDS_AFTER(BulletProjectile)

        void Init(Person& target, Person& caster, EStarsDirect direct, float damage); // 0: the caster's ability damage

        void OnFrame() override;

    private:
        EStarsDirect direct_ = EStarsDirect::Forward;
        Vector3 randomVector_;
        float damage_ = 0;
    };
}
