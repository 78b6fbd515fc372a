#pragma once

#include "common/equipment/abilities/Spell.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct Person;

    // A spell while it is being cast: when its time is over it becomes a buff, unless damage has broken it.
    struct SpellCast final : Component
    {
        Common::Spell Spell;
        Link<Person> Caster, Target;
        float SpellBreakDamage = 0; // that it can still take
        float CurTime = 0;          // seconds left
        Link<Transform> CastEffect;

        FIELDS_AFTER(Component)

        void StartCast(const Common::Spell& spell, Person& caster, Person& target);
        void Cast();
        void StopCast(bool ok);

        void OnFrame() override;
    };
}
