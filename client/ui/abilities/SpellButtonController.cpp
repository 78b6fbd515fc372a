/*
 * Runs one button that casts the special attack of a piece of equipment. Init takes spell,
 * recovery and energy from the equipment, and OnFrame counts down and shows whether the button is
 * ready. Cast checks target and condition before it pays, then Perform either applies the buff at
 * once or plays a swing first, and FinalCast puts it on the target. During a swing GlobalCollDown
 * blocks the other spell buttons too.
 */
#include "client/ui/abilities/SpellButtonController.h"

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/battle/bonuses/SkillsProgressSystem.h"
#include "client/battle/buffs/BuffExt.h"
#include "client/battle/buffs/IBuff.h"
#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/hits/MeleeCombatType.h"
#include "client/battle/hits/animation/CombatHumanoidAnimation.h"
#include "client/battle/turrets/StBase.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/TargetsList.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/EquipmentFeatureExt.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/combat/PersonEnergy.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/player/DeveloperSwitches.h"
#include "common/player/MainConstants.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/requests/UseAbiCommand.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{
    RECORDS(SpellButtonController)
    RESETS(Map, SpellButtonController::GlobalCollDown)

    namespace
    {
        constexpr float ArmorCoolDown = 50;
        // Added to the swing before the next spell may begin.
        constexpr float AfterSwing = 0.5f;

        // Accepts a missing hero or an empty hand, since it also runs after a delay in which
        // either may have gone.
        void EnableWeapon(const Person* hero, EHand hand, bool isEnabled)
        {
            if (auto* weapon = hero ? hero->GetStComponent(hand) : nullptr)
                weapon->SetEnabled(isEnabled);
        }
    }

    void SpellButtonController::Init(Client::Person& person, const BaseEquipment* equipment, EHand hand)
    {
        Person = &person;
        Hand = hand;
        const auto* attack = equipment ? equipment->SpecialAttack.get() : nullptr;
        // Equipment without a usable attack hides the button, and the fields below keep their old
        // values.
        const bool hasSpell = !EquipmentFeatureExt::IsNullOrBlocked(attack);
        SetActive(hasSpell);
        if (!hasSpell)
            return;

        Spell = attack->Id;
        // These are the values for armour; a weapon replaces them below.
        CoolDown = ArmorCoolDown;
        Energy = EEnergy::Ice;
        attackType_ = EAttackType::None;
        if (const auto* weapon = dynamic_cast<const BaseWeapon*>(equipment))
        {
            const auto& type = *weapon->Type();
            CoolDown = type.AbilityTimer;
            // A shield draws on the same energy as armour, and the other weapons on Fire.
            Energy = type.WeaponSize == EWeaponSize::Shield ? EEnergy::Ice : EEnergy::Fire;
            attackType_ = type.AttackType;
            // The figures of two staffs lie together there. Beside a blade, a staff has its own.
            if (attackType_ == EAttackType::Magic && person.GetHand(EHand::Right).AttackType == EAttackType::Magic)
                Hand = EHand::Right;
        }
        // A higher value shortens the recovery: armour with a value of 2 gets 50 / 2 = 25 seconds.
        CoolDown /= attack->GetValue();
        const auto icon = ImageExt::GetSprite(Spell);
        // A spell without a picture of its own borrows that of its equipment.
        Image->Sprite = icon ? icon : ImageExt::GetSprite(equipment);
        Glow->Color = Colors::GetColor(Energy);
        SceneComponentsExt::SetOnClick(*Button, [this] { Cast(); });
    }

    void SpellButtonController::OnStart()
    {
        // Starts with a full recovery, so the spell is not ready the moment the button appears.
        CastTimer = CoolDown;
    }

    float SpellButtonController::CountEnergy() const
    {
        // Counts as zero while the hero or his profile is missing, so OnFrame can run without
        // them.
        return Person && Person->CombatProfile ? Person->GetEnergy(Energy).Energy.GetValue() : 0;
    }

    void SpellButtonController::OnFrame()
    {
        const bool isFree = MainConstants::IsDollarFree;
        CastTimer = isFree ? 0 : std::max(CastTimer - Clock::FrameSeconds(), 0.0f);
        const bool isReady = isFree || (CastTimer <= 0 && CountEnergy() > EnergyToCast);
        // Shows the part still missing: with a quarter of the cost in hand it is |0.25 - 1| =
        // 0.75, and with exactly the cost it is 0.
        EnergyImage->FillAmount = std::abs(CountEnergy() / EnergyToCast - 1);
        // Fractions are cut off, so 4.9 seconds show as 4 and the last one as 0.
        CoolDownText->Content = CastTimer > 0 ? std::to_string(ToIntTruncated(CastTimer)) : "";
        Button->SetInteractable(isReady);
        Animation(isReady);
    }

    void SpellButtonController::Animation(bool show)
    {
        Glow->SetEnabled(show);
        Image->SetAlpha(show ? 1 : 0.45f);
    }

    void SpellButtonController::Cast()
    {
        if (GlobalCollDown || !Person || Person->IsDead())
            return;
        const auto buff = BuffExt::GetPersonBuff(Spell);
        if (!buff)
            return;
        const bool isShot = attackType_ == EAttackType::Ranged || attackType_ == EAttackType::Magic;
        // A shot reaches as far as the weapon in that hand, other attacks as far as the buff
        // allows.
        auto* target = Person->GetAbilityTarget(
            buff->Buff->PriorTarget(), isShot ? Person->GetHand(Hand).RangeAttackRange.GetValue() : buff->Distance);
        if (!target)
            return PlayerLinks::ShowReplica(TextResource::НетЦели);
        // A buff without a condition passes. Both this test and the search for a target come
        // before Pay, so a failed attempt costs neither energy nor recovery.
        if (auto* condition = dynamic_cast<IBuffCondition*>(buff->Buff.get());
            condition && !condition->OnCondition(*Person, target))
            return PlayerLinks::ShowReplica(TextResource::Мимо);
        if (!Pay(*buff))
            return PlayerLinks::ShowReplica(TextResource::НеХватаетЭнергии);
        ReportTraining();
        Perform(buff, *target);
    }

    bool SpellButtonController::Pay(const PersonBuff& buff)
    {
        // These cases cost no energy and do not restart the countdown either.
        if (MainConstants::IsDollarFree || buff.Type == EBuff::WeaponWall)
            return true;
        if (CountEnergy() < EnergyToCast)
            return false;
        CastTimer = CoolDown;
        Person->DamageEnergy(Energy, -EnergyToCast);
        return true;
    }

    void SpellButtonController::Perform(const Ref<PersonBuff>& buff, Client::Person& target)
    {
        if (Person->MeleeCombat)
            Person->MeleeCombat->ResetCharge();
        // Without a special animation there is no swing, so no lock is set and neither
        // OnSpellStart nor OnSpellStop is called.
        if (buff->Anima == ESpecialAnimation::Normal)
            return FinalCast(buff, target);

        // With a swing of 1.2 and a delay of 0.5 the spell lands after 0.6 seconds, and the lock
        // lifts after 1.2 + 0.5 = 1.7.
        const float swing = Person->CombatProfile->Attack.AttackSpeed.GetValue();
        GlobalCollDown = true;
        // The weapon is off during the swing; the delayed action below turns it on again, using
        // its own copies of hero and hand.
        EnableWeapon(Person, Hand, false);
        // The lock is lifted whatever becomes of the hero and of this button meanwhile.
        Dock::SetDelay(Ownerless, swing + AfterSwing,
                       [self = Link(this), hero = Person, hand = Hand]
                       {
                           GlobalCollDown = false;
                           EnableWeapon(hero, hand, true);
                           if (self && self->OnSpellStop)
                               self->OnSpellStop();
                       });
        if (OnSpellStart)
            OnSpellStart();
        if (Person->CombatHumanoidAnim)
            Person->CombatHumanoidAnim->AnAbility(Hand, buff->Anima, swing * buff->Delay);
        Dock::SetDelay(this, swing * buff->Delay,
                       [this, buff, aim = Link(&target)]
                       {
                           // Target or caster may be gone by the time the spell lands. It then has
                           // no effect, though it has been paid for.
                           if (aim && Person)
                               FinalCast(buff, *aim);
                       });
    }

    void SpellButtonController::FinalCast(const Ref<PersonBuff>& buff, Client::Person& target)
    {
        // Set before AddBuff, so that the buff knows the hand by the time it starts to work.
        if (auto* special = dynamic_cast<IBuffSpecial*>(buff->Buff.get()))
            special->CasterEHand = Hand;
        PlayerLinks::ShowReplica(TextLocalExt::LoadInfo(Spell).Name + "!");
        // The callback borrows buff and target by reference, so it is valid only while this call
        // lasts.
        target.AddBuff(buff, Person, [&] { buff->ShowEffects(*Person, target, Hand, BuffExt::EffectSeconds); });
    }

    // A spell in the face of an enemy trains one of the hero's characteristics.
    void SpellButtonController::ReportTraining()
    {
        const auto* enemy = Person->TargetsList->MainPerson();
        // No enemy gives None, so the return below also guards the dereference of enemy further
        // on.
        const auto line = enemy ? SkillsProgressSystem::GetRandomTarget() : ECharacteristic::None;
        if (line == ECharacteristic::None)
            return;
        // The hero's strength goes in as whole percent: a coefficient of 0.85 becomes 85.
        SkillsProgressSystem::Train(
            {.TargetLine = line,
             .EnemyHard = Person->GetEnemyHardness(*enemy),
             .HeroProcCP = ToIntHalfAway(Person->CombatProfile->Common.CombatPotential.Coef * 100)});
        // Read after Train, so the picture includes this use. A count of 3 out of 12 fills a
        // quarter; dividing whole numbers would give 0.
        const auto& trained = PlayerModel::I->Character->Characteristics->GetCharacteristic(line);
        CoolDownCharProgressImage->FillAmount =
            static_cast<float>(trained.AbiUseCount) / static_cast<float>(trained.GetTaerMod());
    }
}
