/*
 * Runs one spell cast. StartCast copies the spell, puts the caster into the Cast state and sets
 * two limits, the seconds left and the damage the cast can still take; OnFrame watches both and
 * ends in Cast or in a break. Both ends pass through StopCast, which removes the component and
 * frees the caster. StartCast has to come before the first frame, because a countdown left at zero
 * runs out at once.
 */
#include "client/battle/hits/SpellCast.h"

#include "base/Records.h"
#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/hits/animation/CombatAnimation.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/ShowInfoExt.h"
#include "client/toolkit/looks/PrefabExt.h"

namespace Trelvane::Client
{
    RECORDS(SpellCast)

    namespace
    {
        constexpr float StageSeconds = 5;
        constexpr float UntilStopped = -1;
    }

    void SpellCast::StartCast(const Common::Spell& spell, Person& caster, Person& target)
    {
        Spell = spell;
        Caster = &caster;
        Target = &target;
        CurTime = spell.CastTime;
        // BreakDamage is a percentage of the caster's total durability: 20 with a durability of
        // 500 gives 100. It is worked out once, so a later change of durability does not move the
        // limit.
        SpellBreakDamage = spell.BreakDamage * caster.CombatProfile->Common.TotalDurability.GetValue() / 100;
        caster.SetState(EPersonState::Cast);
        if (spell.NoEffect)
            return;
        PrefabExt::ShowCastEffect(spell.Energy, caster, "Start", StageSeconds);
        CastEffect = PrefabExt::ShowCastEffect(spell.Energy, caster, "Cast", UntilStopped);
    }

    void SpellCast::OnFrame()
    {
        CurTime -= Clock::FrameSeconds();
        // Time is tested first, so a spell that runs out of both in the same frame is still cast.
        if (CurTime < 0)
            Cast();
        else if (SpellBreakDamage < 0)
            StopCast(false);
    }

    void SpellCast::Cast()
    {
        StopCast(true);
        if (!Caster || !Target)
            return;
        const auto buff = MakeRef<PersonBuff>(Spell);
        if (Spell.Animation.empty())
            Caster->CombatAnim->AnAttackRange();
        else
            Caster->CombatAnim->Animation(Spell.Animation);
        if (const auto& extension = Caster->CombatProfile->Common.Extension; extension.IsChance())
        {
            // The extension is a share of the spell's own time: 10 seconds with a Coef of 0.5 add
            // 5.
            const float longer = Spell.Time * extension.Coef;
            buff->Extend(longer);
            ShowInfoExt::ShowHitInfo(*Caster, *Target, "+" + Times::ToTimeStringHS(longer), HitInfoTypeE::Info,
                                     HitIconInfoE::Intellect);
        }
        Target->AddBuff(buff, Caster);
    }

    void SpellCast::StopCast(bool ok)
    {
        SetEnabled(false);
        Destroy();
        if (CastEffect)
            CastEffect->DestroyObject();
        // Only the cast that the caster holds at present may change his state; one that was
        // replaced just removes itself and its effect.
        if (!Caster || Caster->Cast != this)
            return;
        Caster->Cast = nullptr;
        if (Caster->State() == EPersonState::Cast) // he may have been stunned or killed meanwhile
            Caster->SetState(EPersonState::Wait);
        if (!Spell.NoEffect)
            PrefabExt::ShowCastEffect(Spell.Energy, *Caster, ok ? "Finish" : "Break", StageSeconds);
        Caster->OnStopCast(ok);
    }
}
