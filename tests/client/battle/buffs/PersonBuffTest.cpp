/*
 * Buffs, abilities and spells are laid on units in the arena, and the units' numbers are compared
 * before, during and after. Some tests add a ready buff directly, others start one by its id
 * through BuffExt, and others go through CastSpell with its casting time. Buffs run out while the
 * clock is run by Wait or WaitUntil, so most checks depend on how long was waited. A common theme
 * is that nothing may stay behind: neither when a buff ends, nor when its caster disappears, nor
 * when the world is hidden for a while.
 */
#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/Arena.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/buffs/BuffExt.h"
#include "client/battle/buffs/kinds/SpellBuffs.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/hits/MeleeCombatType.h"
#include "client/heroes/overview/HeroFigures.h"
#include "common/equipment/ArmorPart.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/abilities/SpellList.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/player/heroes/Character.h"
#include "common/terra/MobTypeList.h"

namespace Trelvane::Client
{
    namespace
    {
        // An effect that changes nothing and counts how often it lies on somebody. The count is
        // static and so shared by all instances, which means that a case has to bring it back to 0
        // before the next one begins.
        struct Counted : IBuff
        {
            static inline int Laid = 0;

            void AddToPerson(Person&, Person*) override { ++Laid; }
            void RemoveFromPerson(Person&) override { --Laid; }
        };

        // All that buffs change and hits do not.
        std::vector<float> Numbers(const Person& unit)
        {
            // The order of the entries is fixed, so two snapshots can be compared as whole
            // vectors. Values are rounded to hundredths, 3.004 becoming 300, so that tiny float
            // differences left by adding and removing a modifier hardly ever count. Health is left
            // out because hits change it.
            auto& profile = *unit.CombatProfile;
            auto& common = profile.Common;
            auto& attack = profile.Attack;
            std::vector<float> numbers;
            for (const Atribute* attribute :
                 {&common.MeleeArmor, &common.RangeArmor, &common.MagicArmor, &common.Movement, &common.Charge,
                  &common.Regen, &common.KineticEvasion, &attack.MeleeAttack, &attack.RangeAttack, &attack.MagicAttack,
                  &attack.RangeMagicAttack, &attack.AttackSpeed, &profile.RightHand.MeleeDamage,
                  &profile.RightHand.RangeDamage, &profile.RightHand.RangeAttackSpeed,
                  &profile.RightHand.RangeDamageRadius})
                numbers.push_back(std::round(attribute->GetValue() * 100));
            for (const bool flag :
                 {unit.IsCanAttack, unit.IsImmortal, unit.IsNoDamage, unit.IsInvisibleForRange, unit.IsBlocked()})
                numbers.push_back(flag);
            return numbers;
        }
    }

    struct PersonBuffTest : Arena
    {
    };

    TEST_F(PersonBuffTest, ASecondOneOfAKind)
    {
        struct Case
        {
            EBuffStack Stack;
            // How many effects lie on the unit right after the second buff was added.
            int Laid;
            float Ends; // after the second has come
        };
        // The first buff lasts 10 and the second comes after 4, when 6 are left. No keeps the
        // first, so 6 remain, and AddTime makes 6 + 10 = 16. NewTime and Replace start again at
        // 10. Effect lets both lie side by side, so the count is 2 and the later one ends after
        // 10. Switchable takes the first off and lays nothing, so the end has come at once.
        for (const auto& [stack, laid, ends] : {Case{EBuffStack::No, 1, 6},
                                                {EBuffStack::AddTime, 1, 16},
                                                {EBuffStack::NewTime, 1, 10},
                                                {EBuffStack::Replace, 1, 10},
                                                {EBuffStack::Effect, 2, 10},
                                                {EBuffStack::Switchable, 0, 0}})
        {
            SCOPED_TRACE(NameOf(stack));
            auto& unit = Put(EFraction::Player, {});
            const auto add = [&]
            { unit.AddBuff(MakeRef<PersonBuff>(EBuff::Speedup, 10.0f, MakeRef<Counted>(), stack, false), nullptr); };
            add();
            Wait(4);
            add();
            EXPECT_EQ(Counted::Laid, laid);
            const float start = Clock::Seconds();
            // This also clears the shared count for the next case, so a buff that never ends must
            // stop the test here.
            ASSERT_TRUE(WaitUntil([] { return Counted::Laid == 0; }));
            // An end that falls due is noticed up to a second late. The middle of that span is
            // half a second, and the tolerance leaves a little on both sides: for No the end may
            // come between 5.8 and 7.2.
            EXPECT_NEAR(Clock::Seconds() - start, ends + 0.5f, 0.7f); // they are looked at once a second
            unit.GetObject().DestroyNow();
        }
    }

    TEST_F(PersonBuffTest, ReadyMadeOnesChangeAUnitAndLeaveItAsItWas)
    {
        auto& hero = *PutHero({}).Person;
        const auto before = Numbers(hero);
        for (const auto& buff : {PersonBuff::DamageX(2, 2), PersonBuff::ArmorX(20, 2), PersonBuff::ChargeX(2, 2),
                                 PersonBuff::MeleeAttack(5, 2), PersonBuff::Speedup(2, 2), PersonBuff::Immortal(2),
                                 PersonBuff::GrassInvisible()})
        {
            SCOPED_TRACE(NameOf(buff->Type));
            hero.AddBuff(buff, nullptr);
            const auto during = Numbers(hero);
            EXPECT_NE(during, before);
            // The profile is calculated anew while the buff still lies. Its change must be applied
            // exactly once to the fresh numbers.
            hero.InitCastProfile(hero.CombatProfile, -1);
            EXPECT_EQ(Numbers(hero), during) << "lost or doubled by a new calculation";
            // The timed ones last 2 and are looked at once a second, so by 3.2 they must be gone.
            // GrassInvisible is given no time here and must have ended by then as well.
            Wait(3.2f);
            EXPECT_EQ(Numbers(hero), before);
        }
    }

    // In the middle of a fight newer copies of the hero and of his gear arrive, he gains a level, and pages hide the
    // world or show his numbers.
    TEST_F(PersonBuffTest, WhatAFightHasDoneToTheHeroStaysWhateverComesBetween)
    {
        auto& hero = PutHero({});
        auto& unit = *hero.Person;
        // The wounds, the shifted energies and the weakened shield are made before any buff is
        // added. They form the state that must be found again at the very end, when the buffs have
        // been taken off.
        unit.SetHealth(EArmorPart::RightLeg, 0);
        unit.SetHealth(EArmorPart::Back, unit.GetFullHealth() * 0.3f);
        unit.Morale->Add(30);
        unit.Vitality->Add(-200);
        unit.CombatProfile->Common.FireShield.Coef = 0.5f;
        Wait(5.1f);
        // Takes the snapshot of Numbers and adds what hits and tiredness change. Energies are
        // rounded to tens, 987 becoming 99, because they drift a little while frames pass between
        // two snapshots.
        const auto wounded = [&]
        {
            auto numbers = Numbers(unit);
            const auto& common = unit.CombatProfile->Common;
            for (const auto* part : common.ArmorParts())
            {
                numbers.insert(numbers.end(), {std::round(part->V), std::round(part->Coef * 10), 0.0f + part->IsDamaged,
                                               0.0f + part->IsModulesDamaged, 0.0f + part->Part->IsModulesDamaged});
            }
            for (const auto& energy : {unit.Fury, unit.Morale, unit.Vitality})
                numbers.insert(numbers.end(), {std::round(energy->Energy.GetValue() / 10), 0.0f + energy->IsSubZero});
            numbers.push_back(std::round(common.FireShield.Coef * 10));
            return numbers;
        };
        const auto bare = wounded();
        EXPECT_TRUE(unit.CombatProfile->Common.Back.IsModulesDamaged);
        EXPECT_FLOAT_EQ(unit.CombatProfile->Common.Back.V, unit.CombatProfile->Common.LeftHand.V * 2.5f);

        // The last two buffs are built on attributes of the profile he has at this moment. Both
        // attributes are part of the snapshot, so a buff that lost its hold when the profile is
        // calculated anew would show. All of them last 600, far longer than the events take, so
        // none runs out by itself.
        auto& combat = *unit.CombatProfile;
        for (const auto& buff :
             {PersonBuff::DamageX(2, 600), PersonBuff::ArmorX(20, 600), PersonBuff::TotalDurability(1.5f, 600),
              PersonBuff::ProgressDamage(1.3f, 600), PersonBuff::MeleeAttack(5, 600), PersonBuff::Speedup(2, 600),
              PersonBuff::AddAttribute(combat.Common.KineticEvasion, 7, 600, EVisualEffect::None),
              PersonBuff::MulAttribute(combat.Attack.AttackSpeed, 1.5f, 600, EVisualEffect::None)})
            unit.AddBuff(buff, &unit);
        const auto fighting = wounded();
        // Had the buffs changed nothing, the comparisons below would say nothing about them.
        ASSERT_NE(fighting, bare);

        const auto newer = []
        {
            // The clone must be deep, or clearing the flags would mend the gear that the hero is
            // wearing. The snapshot reads the same flag from the part, so an update has to carry
            // the damage over to the copy.
            auto copy = Serialization::DeepClone(Model().Character);
            for (const auto& part : copy->Equipment->Armor->ArmorParts)
                part->IsModulesDamaged = false; // the server knows nothing of the fight
            return copy;
        };
        // The events happen one after another to the same unit, without a reset between them. A
        // change that is applied twice or lost in one of them therefore also spoils the
        // comparisons after it.
        const std::pair<const char*, std::function<void()>> events[]{
            {"a newer copy of him", [&] { Model().UpdateCharacter(newer(), false); }},
            {"newer gear", [&] { Model().SelfOnUpdateEquipment(newer()->Equipment); }},
            {"a page that hides the world",
             [&]
             {
                 unit.AddBuff(PersonBuff::DotDamage(5, 5, true), &unit); // burns only in the world
                 hero.SetActive(false);
                 // The hiding lasts 20, much longer than the fire's 5, and yet health must not
                 // have changed. The fire is taken off before a frame passes in the visible world,
                 // so it has no chance to burn there either.
                 Wait(20);
                 hero.SetActive(true);
                 unit.RemoveBuff(EBuff::BuffDotDamage);
                 hero.InitCastProfile();
             }},
            {"his numbers", [&] { HeroFigures::Of(*Model().Character); }},
            {"the end of another battle", [&] { hero.InitCastProfile(); }}};
        for (const auto& [name, happens] : events)
        {
            SCOPED_TRACE(name);
            happens();
            // The comparison comes before the next frame, so a state that would only be put right
            // a frame later fails. The frame afterwards shows that the event has not left him to
            // die.
            EXPECT_EQ(wounded(), fighting);
            Wait(FrameSeconds);
            EXPECT_FALSE(unit.IsDead());
        }
        // Only single frames pass after the last events, so a timer that one of them had started
        // anew could not have come this far.
        EXPECT_GT(unit.Vitality->Timer, 4) << "he has tired for seconds";
        unit.RemoveAllBuffs();
        // Once the buffs are off, the wounds from the beginning must still be there, neither
        // healed nor made worse.
        EXPECT_EQ(wounded(), bare);
    }

    TEST_F(PersonBuffTest, EveryAbilityIsCastInAFightAndLeavesNothingBehind)
    {
        int cast = 0;
        // The list comes from the enum itself, so a new member with a person buff is tested
        // without being entered here. DotDamageArea is left out and has its own test further down.
        for (const auto& member : NamesOf(EBuff{}).Members())
        {
            const auto id = static_cast<EBuff>(member.Value);
            if (!BuffExt::HasPersonBuff(id) || id == EBuff::DotDamageArea)
                continue;
            SCOPED_TRACE(NameOf(id));
            ++cast;
            auto& hero = *PutHero({}).Person;
            // The enemy has to outlive whatever is cast on it, so its durability is a million, and
            // its blows do no melee damage to the hero.
            auto tough = Plain();
            tough->Common.TotalDurability.V = 1e6f;
            tough->Common.Stamina.V = 0;
            tough->RightHand.MeleeDamage.V = 0;
            auto& enemy = Put(EFraction::Enemy, {0, 0, 1.6f}, tough);
            Engage(enemy);
            Wait(1.2f);
            // The snapshots are taken when the fight is already on, so that what fighting itself
            // changes is not blamed on the ability.
            const auto heroBefore = Numbers(hero), enemyBefore = Numbers(enemy);

            // The ability goes to the target it prefers, with one exception: WeaponFear is laid on
            // the enemy whatever it prefers.
            const bool isOwn = BuffExt::GetBuff(id)->PriorTarget() == ESpellTarget::Self && id != EBuff::WeaponFear;
            BuffExt::StartBuff(id, isOwn ? hero : enemy, hero, EHand::Right);
            Wait(0.3f);
            if (id == EBuff::WeaponWall || id == EBuff::WeaponParasite)
                Look(NameOf(id));
            Wait(2);
            EXPECT_TRUE(WaitUntil([&] { return hero.Buffs().empty() && enemy.Buffs().empty(); }, 35));
            // An ability may leave something behind after its buff has gone from the list. Two
            // more seconds give that time to end before the numbers are compared.
            Wait(2);
            EXPECT_EQ(Numbers(hero), heroBefore);
            EXPECT_EQ(Numbers(enemy), enemyBefore);
            hero.GetObject().DestroyNow();
            enemy.GetObject().DestroyNow();
        }
        // Guards against a filter that lets nearly everything drop out, in which case the loop
        // would pass without testing much.
        EXPECT_GT(cast, 30);
    }

    // What the texts promise, for round numbers: 100 hit points, blows of 10, 100 for an ability.
    TEST_F(PersonBuffTest, AbilitiesChangeTheNumbersThatTheirTextsName)
    {
        // Number is called twice on the same pair, before the ability and right after it has
        // started. It may strike a real blow to get its value, so it returns a difference in
        // health and not the health itself.
        struct Case
        {
            EBuff Id;
            float Before, During;
            std::function<float(Person& hero, Person& enemy)> Number;
        };
        // The blow is ordered directly, without waiting for the units to fight. The second that
        // follows gives it time to take effect before health is read again.
        const auto lostToABlow = [this](Person& striker, Person& struck)
        {
            const float before = struck.GetCurrentHealth();
            CombatLogic2::Damage(striker, &struck, EHand::Right);
            Wait(1);
            return before - struck.GetCurrentHealth();
        };
        const auto isHit = [&](Person& hero, Person& enemy) { return lostToABlow(enemy, hero); };
        const auto hits = [&](Person& hero, Person& enemy) { return lostToABlow(hero, enemy); };
        const Case cases[]{
            {EBuff::WeaponWall, 0, 15, [](auto& hero, auto&) { return hero.CombatProfile->Common.MeleeArmor.V; }},
            {EBuff::WeaponWall, 3, 0, [](auto& hero, auto&) { return hero.CombatProfile->Common.Movement.GetValue(); }},
            {EBuff::WeaponPower, 10, 15,
             [](auto& hero, auto&) { return hero.CombatProfile->RightHand.RangeAttackRange.GetValue(); }},
            {EBuff::WeaponOvercharge, 0, 500, [](auto& hero, auto&) { return hero.CombatProfile->Common.IceShield.V; }},
            {EBuff::WeaponProtection, 0, 100,
             [](auto& hero, auto&) { return static_cast<float>(hero.MeleeCombat->InitiativeBonus); }},
            {EBuff::WeaponBrakeShield, 5, 10, hits},
            {EBuff::WeaponPhantasm, 10, 0,
             [](auto&, auto& enemy) { return enemy.CombatProfile->Common.Vision.GetValue(); }},
            {EBuff::ArmorPlastmass, 3, 3.6f,
             [](auto& hero, auto&) { return hero.CombatProfile->Common.Movement.GetValue(); }},
            {EBuff::ArmorPlastmass, 10, 12, isHit},
            {EBuff::ArmorCristall, 10, 0, isHit}, // 3 % of 1000
            {EBuff::ArmorMetalCrist, 0, 2,
             [&](auto& hero, auto& enemy)
             {
                 // Here the enemy strikes and its own loss is measured. Without the ability it
                 // loses nothing, and with it 2 come back from a blow of 10.
                 const float before = enemy.GetCurrentHealth();
                 lostToABlow(enemy, hero);
                 return before - enemy.GetCurrentHealth();
             }},
            {EBuff::ArmorMetalPlast, 2, 4,
             [](auto& hero, auto&) { return hero.CombatProfile->Common.Regen.GetValue(); }},
            {EBuff::WeaponCeramics, 10, 0, isHit},
        };
        for (const auto& [id, before, during, number] : cases)
        {
            SCOPED_TRACE(NameOf(id));
            const auto make = [&](EFraction side, Vector3 place)
            {
                auto profile = Shooter();
                profile->WeaponCombination = EWeaponCombination::Sword;
                profile->Common.TotalDurability.V = 1000;
                profile->Common.Regen.V = 2;
                auto& unit = Put(side, place, profile);
                // Neither of them may attack by itself, or a blow that nobody ordered would fall
                // into a measurement.
                unit.IsCanAttack = false;
                MakeSure(unit);
                return &unit;
            };
            auto &hero = *make(EFraction::Player, {}), &enemy = *make(EFraction::Enemy, {0, 0, 1.5f});
            enemy.CombatProfile->Common.MeleeDefence.V = 0; // no saving throw
            // WeaponBrakeShield needs armour to break: 50 of it lets 5 of a blow of 10 through,
            // and with the ability the full 10 must arrive. In the other cases the enemy has none,
            // so a blow counts in full.
            enemy.CombatProfile->Common.MeleeArmor.V = id == EBuff::WeaponBrakeShield ? 50 : 0;
            Face(enemy, hero);
            Face(hero, enemy);
            EXPECT_NEAR(number(hero, enemy), before, 0.01f);
            const bool isOwn = BuffExt::GetBuff(id)->PriorTarget() == ESpellTarget::Self;
            BuffExt::StartBuff(id, isOwn ? hero : enemy, hero, EHand::Right);
            // No time is given between the start and this reading, so the ability has to work at
            // once.
            EXPECT_NEAR(number(hero, enemy), during, 0.01f);
            hero.GetObject().DestroyNow();
            enemy.GetObject().DestroyNow();
        }
    }

    TEST_F(PersonBuffTest, ASpellTakesItsTimeAndABlowBreaksIt)
    {
        Spell spell;
        spell.Buff = EBuff::Speedup;
        spell.Target = ESpellTarget::Self;
        // The mage needs no energy, so the cast cannot be refused for lack of it.
        spell.EnergyCost = 0;
        spell.Value = 2;
        for (const bool isStruck : {false, true})
        {
            auto& mage = Put(EFraction::Enemy, {});
            ASSERT_TRUE(mage.CastSpell(spell, mage));
            Wait(spell.CastTime / 2);
            // Halfway through the cast he is already blocked, but the buff has not come yet.
            EXPECT_TRUE(mage.IsBlocked());
            EXPECT_TRUE(mage.Buffs().empty());
            // The damage is one below the breaking point in the first pass and one above it in the
            // second. It has no striker.
            CombatLogic2::DirectDamage(mage, nullptr, spell.BreakDamage + (isStruck ? 1.0f : -1.0f));
            // The second half of the cast and a little more pass. In both cases he must be free
            // again, but the buff lies on him only if the cast was not broken.
            Wait(spell.CastTime / 2 + 0.5f);
            EXPECT_FALSE(mage.IsBlocked());
            EXPECT_EQ(mage.Buffs().empty(), isStruck);
        }
    }

    // Such wounds go by his shots.
    TEST_F(PersonBuffTest, NobodyWithoutAGunCastsWounds)
    {
        // This reads the mob list and lets nobody fight, so a new mob with an unfitting ability
        // fails here by name. Abilities for which the spell list has no entry are passed over.
        for (const auto& [id, mob] : MobTypeList::Get().Mobs)
            if (const auto fighter = mob->CombatProfile(); fighter->RightHand.RangeDamage.V <= 0)
                for (const auto ability : fighter->Ability)
                    if (const auto* spell = SpellList::Get(ability))
                        EXPECT_NE(spell->Buff, EBuff::BuffDotDamage) << NameOf(id) << " " << NameOf(ability);
    }

    TEST_F(PersonBuffTest, EverySpellEndsAlsoWhenItsCasterIsGoneMeanwhile)
    {
        for (const auto& spell : SpellList::List())
            for (const bool casterGoes : {false, true})
            {
                if (spell.Buff == EBuff::SpawnSwarm || spell.Buff == EBuff::PirateRisen)
                    continue; // they call creatures from a terra
                SCOPED_TRACE(NameOf(spell.Id));
                // Links are used because the mage may be destroyed in the middle of the test. The
                // link can then be asked whether he still exists, which a plain reference could
                // not tell.
                const Link<Person> mage = &Put(EFraction::Enemy, {}, Shooter()),
                                   victim = &Put(EFraction::Player, {0, 0, 3});
                victim->IsImmortal = true;
                mage->IsCanAttack = victim->IsCanAttack = false;
                mage->CastSpell(spell, spell.Target == ESpellTarget::Self ? *mage : *victim);
                // The cast is given time to finish, so the caster disappears when the spell is
                // already at work and not while he is casting.
                Wait(spell.CastTime + 0.3f);
                if (casterGoes)
                    mage->GetObject().DestroyNow();
                // A caster who is gone has no buffs to wait for, so then the victim alone decides.
                // The limit is the spell's own time and 3 more.
                EXPECT_TRUE(WaitUntil([&] { return victim->Buffs().empty() && (!mage || mage->Buffs().empty()); },
                                      spell.Time + 3));
                Wait(2);
                victim->GetObject().DestroyNow();
                if (mage)
                    mage->GetObject().DestroyNow();
            }
    }

    // The player looks into another screen, which switches the world off.
    TEST_F(PersonBuffTest, ALongCastGoesOnWhenTheWorldIsBack)
    {
        auto& prey = Put(EFraction::Player, {0, 0, 5});
        prey.IsImmortal = true;
        auto& flea = PutMob(EMob::EnemyBossFlea, EFraction::Boss, {});
        // The effect is a temporary and is gone after this statement. The cast that goes on
        // afterwards must therefore live by what was started on the units, not by the effect
        // object.
        BuffFleaAcid(ESpellTarget::Enemy).AddToPerson(prey, &flea);
        Wait(1);
        ASSERT_FALSE(flea.IsCanAttack);
        flea.SetActive(false);
        Wait(10);
        flea.SetActive(true);
        Wait(1);
        // The 10 seconds in hiding must not have used up the cast: a second after the return the
        // flea is still held by it. Nor may it be stuck, so it has to be able to attack again
        // within 10 more.
        EXPECT_FALSE(flea.IsCanAttack);
        EXPECT_TRUE(WaitUntil([&] { return flea.IsCanAttack && flea.State() != EPersonState::Cast; }, 10));

        auto& mother = PutMob(EMob::EnemyBossSharp, EFraction::Boss, {3, 0, 0});
        // She gets this order before the swarm begins, because it is the one that must come back
        // when the swarm is done. In between she stands still.
        mother.Mob()->SetMoveTypeFreeMove();
        BuffSharpSwarm().AddToPerson(prey, &mother);
        Wait(1);
        mother.SetActive(false);
        Wait(10);
        mother.SetActive(true);
        EXPECT_EQ(mother.Mob()->MoveType, EMoveType::NotMove); // seven eggs are still to come
        EXPECT_TRUE(WaitUntil([&] { return mother.Mob()->MoveType == EMoveType::FreeMove; }, 5));
    }

    TEST_F(PersonBuffTest, AFireBurnsOnWithoutItsCasterAndThenGoesOut)
    {
        // The wounds go by the shots of the caster, so he needs a profile with a gun.
        auto& caster = Put(EFraction::Player, {0, 0, -2}, Shooter());
        auto& victim = Put(EFraction::Enemy, {0, 0, 2});
        victim.AddBuff(PersonBuff::DotDamage(4, 4, true), &caster);
        Wait(1.5f);
        Look("burning");
        EXPECT_LT(victim.GetHealthCoef(), 1);
        caster.GetObject().DestroyNow();
        Wait(4);
        // The fire was to last 4, and 5.5 have passed since it was laid, so it should be out. From
        // here health may rise but not fall.
        const float left = victim.GetHealthCoef();
        Wait(3);
        EXPECT_TRUE(victim.Buffs().empty());
        EXPECT_GE(victim.GetHealthCoef(), left);
    }

    TEST_F(PersonBuffTest, AnAcidZoneHurtsThoseInsideItAsLongAsItsBuildingStands)
    {
        auto& owner = Put(EFraction::Player, {}, Shooter(), EPersonRace::Turret);
        auto profile = Plain();
        // The zone works on the one inside for more than half a minute, so he is given durability
        // enough to live through it.
        profile->Common.TotalDurability.V = 1e4f;
        auto &inside = Put(EFraction::Enemy, {0, 0, 2.5f}, profile), &outside = Put(EFraction::Enemy, {0, 0, -6});
        // Nobody may attack, so whatever harm is measured comes from the zone. One enemy stands
        // 2.5 from the owner, the other 6, and the farther one must keep exactly full health.
        owner.IsCanAttack = inside.IsCanAttack = outside.IsCanAttack = false;
        owner.AddBuff(PersonBuff::DotDamageArea(3, 4, 3), &owner);
        Wait(20);
        float before = inside.GetHealthCoef();
        // The loss is measured over a second span, after 20 have already passed, to show that the
        // zone goes on and was not a single burst.
        Wait(10);
        EXPECT_LT(inside.GetHealthCoef(), before);
        EXPECT_EQ(outside.GetHealthCoef(), 1);

        owner.GetObject().DestroyNow();
        // What still works on the victim gets 6 to run out. After that his health must not fall
        // any more.
        Wait(6);
        before = inside.GetHealthCoef();
        Wait(10);
        EXPECT_GE(inside.GetHealthCoef(), before);
    }

    TEST_F(PersonBuffTest, WhoIsStunnedOftenBecomesImmune)
    {
        auto& caster = Put(EFraction::Player, {});
        auto& victim = Put(EFraction::Enemy, {0, 0, 5});
        victim.CombatProfile->Common.Immunity.V = 2;
        // With an immunity of 2, two stuns take hold and the third and fourth do not. The pause of
        // 2 has to outlast a stun, or the second would still be seen in the third check, and yet
        // be short enough for the immunity to hold.
        for (const bool takes : {true, true, false, false})
        {
            BuffExt::StartBuff(EBuff::DisableStun, victim, caster, EHand::Right);
            EXPECT_EQ(victim.IsStun(), takes);
            Wait(2);
        }
    }
}
