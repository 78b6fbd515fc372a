/*
 * Records caster and target of a buff and offers what derived buffs build on them: the caster's
 * hand, an attack bonus, a saving throw and the conditions for casting. A derived buff that
 * overrides AddToPerson has to call this one before it uses Caster, Target or CasterHand.
 */
#include "client/battle/buffs/SpecialBuff.h"

#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/ShowInfoExt.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    void SpecialBuff::AddToPerson(Person& target, Person* caster)
    {
        Target = &target;
        Caster = caster ? caster : &target;
    }

    Hand& SpecialBuff::CasterHand() const
    {
        return Caster->GetHand(CasterEHand);
    }

    // Raises melee attack for a melee hand, ranged and magic attack for any other, and nothing for
    // a hand with no attack type. The caster must still exist.
    void SpecialBuff::AddAttackToCaster(float coef)
    {
        const auto type = CasterHand().AttackType;
        if (type == EAttackType::None)
            return;
        const auto& profile = Caster->CombatProfile;
        AddCoef(profile, type == EAttackType::Melee ? profile->Attack.MeleeAttack : profile->Attack.RangeMagicAttack,
                coef);
    }

    bool SpecialBuff::CheckSpas(EParamType castet, EParamType target, bool removeOnCheck)
    {
        // If either unit is gone, the target counts as not saved.
        if (!Caster || !Target ||
            !CombatLogic2::SpasBrosok(*Caster->CombatProfile->GetAttribute(castet),
                                      *Target->CombatProfile->GetAttribute(target)))
            return false;
        ShowInfoExt::ShowHitInfo(*Caster, *Target, TextResource::Cпасбросок, HitInfoTypeE::Block,
                                 HitIconInfoE::HalfSize);
        // RemoveBuff may drop the last reference to this buff; the copy keeps it alive until the
        // statement ends.
        if (const auto kept = shared_from_this(); removeOnCheck)
            Target->RemoveBuff(*this);
        return true;
    }

    bool BuffToEnemy::OnCondition(Person& caster, Person* target)
    {
        return target && caster.TargetInView(target->GetTransform(), ViewRadius);
    }

    bool BuffMeleeArea::OnCondition(Person& caster, Person* target)
    {
        return target && caster.TargetInMeleeArea(*target);
    }
}
