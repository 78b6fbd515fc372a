#pragma once

#include "platform/objects/Component.h"
#include "platform/time/Routine.h"

namespace Trelvane::Client
{
    struct BattleAttackController;
    struct SpellButtonController;

    // Beside the battle panel: casts the hero's spells by itself while the player has that option on.
    struct PersonSpellsController : Component
    {
        FIELDS_AFTER(Component)

        Routine AutiCast();
        bool Ready() const;

        void OnEnable() override { Run(AutiCast()); }

    private:
        SpellButtonController* NextSpell() const;
    };
}
