/*
 * Shows the look of a shot at the muzzle and where it lands, by cloning the templates into the
 * effects dock. Both clones are given their end as they are made, so callers need not clear them
 * away; a missing template simply shows nothing.
 */
#include "client/battle/turrets/AttackEffectPrefabs.h"

#include <fmt/format.h>

#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/turrets/effects/Flashes.h"

namespace Trelvane::Client
{
    namespace
    {
        // Their particles are gone by then.
        constexpr float HitSeconds = 2, MuzzleSeconds = 0.6f;

        // An absent effect leaves its place empty but keeps the slashes, as in "Mortir: a//c" for
        // a shot without a hit effect.
        std::string NameOrNothing(const Object* original)
        {
            return original ? original->Name : "";
        }
    }

    Object* AttackEffectPrefabs::ShowHit(Vector3 position) const
    {
        auto* effect = Clone(HitEffect, {.Parent = EffectsDb::Effects(), .Position = position});
        if (effect)
            effect->Destroy(HitSeconds);
        return effect;
    }

    void AttackEffectPrefabs::ShowExt(const Transform& fireout) const
    {
        auto* effect =
            Clone(ExtEffect,
                  {.Parent = EffectsDb::Effects(), .Position = fireout.Position(), .Rotation = fireout.Rotation()});
        if (!effect)
            return;
        if (auto* flash = effect->GetComponentBelow<MuzzleFX>(true))
            flash->Shoot();
        effect->Destroy(MuzzleSeconds);
    }

    std::string AttackEffectPrefabs::ToString() const
    {
        return fmt::format("{0}: {1}/{2}/{3}", NameOf(ShotType), NameOrNothing(FlyEffect), NameOrNothing(HitEffect),
                           NameOrNothing(ExtEffect));
    }
}
