/*
 * Runs one endless routine from OnEnable that waits until a spell may be cast, casts it and
 * pauses. Ready and NextSpell are asked again for each cast, so changes of option, target or
 * cooldown count at once.
 */
#include "client/battle/hero/PersonSpellsController.h"

#include "base/Records.h"
#include "client/battle/map/BattleAttackController.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/TargetsList.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/abilities/SpellButtonController.h"
#include "common/player/PlayerOptions.h"
#include "platform/interface/Button.h"

namespace Trelvane::Client
{
    RECORDS(PersonSpellsController)

    SpellButtonController* PersonSpellsController::NextSpell() const
    {
        // The battle panel has to be on the same object, as it is used without a check.
        const auto& panel = *GetComponent<BattleAttackController>();
        // The order is the preference: armor first, then right hand, then left.
        for (SpellButtonController* spell :
             {panel.ArmorSpell.Get(), panel.RightWeaponSpell.Get(), panel.LeftWeaponSpell.Get()})
            if (spell->Button->CanPress())
                return spell;
        return nullptr;
    }

    bool PersonSpellsController::Ready() const
    {
        const Person* hero = PlayerLinks::PlayerPerson;
        return PlayerOptions::I().AutoCast && PlayerLinks::IsBattle && hero && hero->TargetsList->MainPerson() &&
               !SpellButtonController::GlobalCollDown && NextSpell();
    }

    Routine PersonSpellsController::AutiCast()
    {
        constexpr Seconds pause{2}; // a target out of reach is tried again

        for (;;)
        {
            co_await Until{[this] { return Ready(); }};
            // Not null here: Ready has just found a spell.
            NextSpell()->Cast();
            co_await pause;
        }
    }
}
