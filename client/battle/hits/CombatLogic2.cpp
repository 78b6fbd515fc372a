/*
 * Starts attacks: finds who is struck, rolls a record for each target and passes it on to be
 * carried out. Damage is the path for one blow; the area attacks walk the enemies around a point
 * and pass the id of the first record to the next ones, so that the log can group them. Carrying
 * out a blow can kill or remove units, so the loops hold the attacker by a Link and check it and
 * each enemy again before striking. AoeDirectDamage leaves out records and contests and uses a
 * saving throw.
 */
#include "client/battle/hits/CombatLogic2.h"

#include "client/battle/hits/WeaponParameters.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/battle/units/ShowInfoExt.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RESETS(Map, CombatLogic2::Results)
    RESETS(Run, CombatLogic2::CanvasPlayerInfoOn)

    namespace
    {
        // Enemies may die, or go, while an area is struck.
        bool IsStanding(const Person* person)
        {
            return person && !person->IsDead();
        }

        // The angle counts only when the view is checked.
        bool IsReached(const Person& attacker, const Person* enemy, float angle, bool checkView)
        {
            return IsStanding(enemy) && (!checkView || attacker.TargetInView(enemy->GetTransform(), angle));
        }
    }

    CombatLogic2::Result CombatLogic2::InitDamage(Person& attacker, Person& target, EAttackType attackType, EHand hand,
                                                  int splashId)
    {
        auto result = MakeRef<CalcResult2>(attacker, target, hand, attackType, false);
        if (splashId != NoSplash)
        {
            // A blow that joins a running attack gives up its own new id and is marked as not the
            // main target.
            result->Id = splashId;
            result->FirstTarget = 1;
        }
        Popravka2(*result);
        result->TwoTargetVictim = true;
        return result;
    }

    CombatLogic2::Result CombatLogic2::Damage(Person& attacker, Person* target, EHand hand, EAttackType attackType,
                                              int splashId, int targetNumber, float damageCoef)
    {
        // The one case in which null is answered; callers that read the result must rule out a
        // null target first.
        if (!target)
        {
            Log::Error("InitDamage target == null, attacker=" + attacker.ToText());
            return nullptr;
        }
        // An empty hand strikes as melee.
        if (attackType == EAttackType::None)
        {
            const auto* weapon = attacker.GetWeapon(hand);
            attackType = weapon ? weapon->AttackType : EAttackType::Melee;
        }
        auto result = InitDamage(attacker, *target, attackType, hand, splashId);
        // The factor comes after the roll, which may still switch the attacker to its left blade,
        // and before the blow is carried out.
        result->Player1.Damage *= damageCoef;
        // Replaces the 1 that InitDamage has set for a splash, so the caller's count stands.
        result->FirstTarget = targetNumber;
        RealizeAndOutputResults(result);
        return result;
    }

    CombatLogic2::Result CombatLogic2::RangeDamage(Person& attacker, EHand hand, Vector3 attackPoint,
                                                   EAttackType attackType, float radius, Person* firstTarget,
                                                   float damageCoef)
    {
        // The first blow may remove either unit, and a plain pointer would not show it.
        const Link<Person> striker(&attacker), first(firstTarget);
        Result last;
        if (firstTarget)
            last = Damage(attacker, firstTarget, hand, attackType, NoSplash, 0, damageCoef);
        if (radius <= 1 || !striker)
            return last;

        // The first target keeps its place in the count, also when it has just died.
        int number = first && first->IsDead() ? 1 : 0;
        for (Person* enemy : PersonList::I().GetEnemies(attacker, attackPoint, radius))
        {
            // The id comes from the last blow struck. Without a first target the first enemy hit
            // opens a new one, and the rest join it.
            if (striker && IsStanding(enemy) && enemy != first)
                last = Damage(attacker, enemy, hand, attackType, last ? last->Id : NoSplash, number, damageCoef);
            // Skipped enemies count as well: a living first target at the head of the list uses up
            // 0, and the next two get 1 and 2.
            ++number;
        }
        return last;
    }

    void CombatLogic2::MagicDamage(Person& attacker, EHand hand, float radius, int countTargets,
                                   const std::function<void(CalcResult2&)>& onDamage)
    {
        const Link<Person> striker(&attacker);
        int id = NoSplash;
        for (Person* enemy : PersonList::I().GetEnemies(attacker, attacker.GetCenter(), radius))
        {
            // The allowance is used up by enemies looked at, not by blows: with 3 allowed and the
            // second enemy already fallen, two are struck.
            if (!striker || countTargets-- < 1)
                return;
            if (!IsStanding(enemy))
                continue;
            const auto result = Damage(attacker, enemy, hand, attacker.GetHand(hand).AttackType, id);
            // Not null here, since IsStanding has ruled out a null target.
            id = result->Id;
            // Called once the blow is carried out, so it can react to the result but no longer
            // change the damage.
            if (onDamage)
                onDamage(*result);
        }
    }

    void CombatLogic2::ConeAoeDamage(Person& attacker, EHand hand, Vector3 point, EAttackType attackType, float radius,
                                     float angl, float damage, bool checkViev)
    {
        const Link<Person> striker(&attacker);
        int id = NoSplash;
        for (Person* enemy : PersonList::I().GetEnemies(attacker, point, radius))
        {
            if (!striker || !IsReached(attacker, enemy, angl, checkViev))
                continue;
            const auto result = InitDamage(attacker, *enemy, attackType, hand, id);
            id = result->Id;
            // The fixed damage replaces that of the weapon, and has to be set between the roll and
            // the carrying out. Damage does both in one go, so it can't be used here.
            result->Player1.Damage = damage;
            RealizeAndOutputResults(result);
        }
    }

    void CombatLogic2::AoeDirectDamage(Person& attacker, EParamType atackerAtr, EParamType targetAtr, Vector3 point,
                                       float radius, float angl, float damage, bool checkViev)
    {
        const Link<Person> striker(&attacker);
        for (Person* enemy : PersonList::I().GetEnemies(attacker, point, radius))
        {
            // Without a profile an enemy has no attribute to save with and is passed over. The
            // attacker must have one, as it is read without a check.
            if (!striker || !IsReached(attacker, enemy, angl, checkViev) || !enemy->CombatProfile)
                continue;
            // A saved target takes nothing and only shows the notice; the others take the full
            // damage.
            if (SpasBrosok(*attacker.CombatProfile->GetAttribute(atackerAtr),
                           *enemy->CombatProfile->GetAttribute(targetAtr)))
                ShowInfoExt::ShowHitInfo(attacker, *enemy, TextResource::Cпасбросок, HitInfoTypeE::Block,
                                         HitIconInfoE::HalfSize);
            else
                DirectDamage(*enemy, &attacker, damage);
        }
    }
}
