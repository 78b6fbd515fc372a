/*
 * Runs the life of a unit in ticks: OnFrame waits for the timer and lets Tick work for the living.
 * A tick settles the kind of attack, looks at the ground below, moves the energies, and ends with
 * a player's upkeep or another unit's attempt at a spell; turrets leave before the energies.
 * Spells go from TryCastSpell, through GetSpellTarget if no target is given, to CastSpell, which
 * keeps the running one in Cast. Several methods read CombatProfile without a test, so it must be
 * there before they are called.
 */
#include "client/battle/hits/RTSTarget.h"
#include "client/battle/hits/SpellCast.h"
#include "client/battle/hits/animation/CombatHumanoidAnimation.h"
#include "client/battle/turrets/StBase.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/battle/units/TargetsList.h"
#include "client/core/player/PlayerModel.h"
#include "client/terrain/ITerraActiveElement.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/toolkit/Layers.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/equipment/abilities/SpellList.h"
#include "common/player/MainConstants.h"
#include "common/terra/TerrainDataDescription.h"
#include "platform/physics/Physics.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float TickSeconds = 1;
        constexpr int BuildingRestTicks = 5;
        constexpr float FeelFromAbove = 3, FeelLength = 5;
        constexpr float VitalityAtHome = 2, VitalityAbroad = -1;
        constexpr float Percent = 0.01f;

        bool IsHurt(const CombatCommon& body)
        {
            return std::ranges::any_of(body.ArmorParts(), [](const auto* part) { return !part->IsMaxValue(); });
        }
    }

    void Person::OnFrame()
    {
        if (timer_ > Times::TimeFromStartup)
            return;
        // The next tick counts from now and not from the missed moment, so late frames are not
        // made up for: due at 10.0 and run at 10.3, it comes again at 11.3.
        timer_ = Times::TimeFromStartup + TickSeconds;
        if (!IsDead())
            Tick();
    }

    void Person::Tick()
    {
        RemoveOldBuffs();
        UpdateCombat();
        if (!healthViewer_ && CombatProfile) // bars go with the screen that holds them
            ShowHealth();
        if (CurPersonRace == EPersonRace::Turret)
        {
            // The old value is tested before it is lowered. Set to 5, it lets five ticks pass and
            // casts the ray on the sixth.
            if (timerBuilds_-- < 1)
            {
                SendRaycastToTerra();
                timerBuilds_ = BuildingRestTicks;
            }
            return;
        }

        SendRaycastToTerra();
        if (!CombatProfile)
            return Log::Error("CombatProfile == null " + GetObject().Name);
        EnergoState();
        // EnergoState can call Death, so life is asked again before anything is spent or cast.
        if (IsDead())
            return;
        if (IsPlayer)
            UpdatePlayerEnergies();
        else
            TryCastSpell();
        CombatProfile->CalcCP();
    }

    // ---- the kind of attack ----

    void Person::UpdateCombat()
    {
        if (CurWeaponParams.empty() || !CurWeaponParams.front())
            return;
        const auto kind = GetAllowedAttackType();
        if (CombatHumanoidAnim)
            HumanoidAnimation(kind);
        if (IsBlocked())
        {
            if (kind != EAttackType::None)
                SwitchToNoneType();
            return;
        }

        AllowedAttackType = kind;
        // Having nobody to attack is handled on each tick, while the branches below act only when
        // the kind differs from PrevAttackType, so effects are not set up anew every second.
        if (kind == EAttackType::None)
            SwitchToNoneType();
        else if (kind != PrevAttackType && kind == EAttackType::Melee)
        {
            if (CombatHumanoidAnim)
                CombatHumanoidAnim->SetMagicShoot(0);
            OnOffEffectsEnable(false);
        }
        else if (kind != PrevAttackType)
        {
            InitSt();
            if (kind == EAttackType::Magic && CombatHumanoidAnim)
                CombatHumanoidAnim->AnAttackMelee(EHand::Right, false, false);
        }
        PrevAttackType = kind;
    }

    void Person::SwitchToNoneType()
    {
        if (CombatHumanoidAnim)
            CombatHumanoidAnim->SetMagicShoot(0);
        AllowedAttackType = EAttackType::None;
        OnOffEffectsEnable(false);
        for (const auto& component : StComponents)
            if (component && component->IsArmed())
                component->ShotDown();
    }

    void Person::SendRaycastToTerra()
    {
        if (TerraTriggerController::IsTaking)
            return;
        // The ray starts 3 above the unit and is 5 long, so it ends 2 below its position: at
        // height 10 it covers 13 down to 8.
        const auto hit = Physics::Cast({Position() + Vector3::Up * FeelFromAbove, -Vector3::Up},
                                       {.Length = FeelLength, .Layers = static_cast<LayerMask>(Layers::TerraMask)});
        if (hit)
            if (auto* element = hit->GetObject().GetComponent<ITerraActiveElement>())
                element->OnPersonNear(*this);
    }

    // ---- energies and healing ----

    void Person::EnergoState()
    {
        // The exchange stores the present moment and yields the former one, so energies follow the
        // time that really passed, even if a tick came late.
        const float seconds = Times::TimeFromStartup - std::exchange(timerEnergy_, Times::TimeFromStartup);
        const float regenShields = CombatProfile->Common.RegenShields.GetValue() * Percent;
        for (const auto& energy : {Fury, Morale, Vitality})
            if (energy->Update(seconds, regenShields))
                Death(*energy);
    }

    void Person::UpdatePlayerEnergies()
    {
        if (Times::TimeFromStartup < secondsEnergy_)
            return;
        const auto& common = CombatProfile->Common;
        // Autonomy is the pause in seconds between two upkeeps, so a higher value makes them
        // rarer.
        secondsEnergy_ = Times::TimeFromStartup + common.Autonomy.GetValue();
        CombatProfile->DecreaseEnergies();
        ChangeVitality();
        if (CombatProfile->Recover != ERecover::No && IsHurt(common))
            Regen(common.Regen.GetValue() * Percent);
    }

    void Person::ChangeVitality()
    {
        const auto* terra = PlayerLinks::GetTerraUnderPlayer();
        // No terra under the player, or one without Data, counts as abroad, as does a terra of
        // another owner.
        const bool isAtHome = terra && terra->Data && terra->Data->Owner == PlayerModel::Id();
        Vitality->Add(isAtHome ? VitalityAtHome : VitalityAbroad);
    }

    // The coefficient is a share and not a percentage: a Regen value of 5 arrives here as 0.05.
    void Person::Regen(float coef)
    {
        for (auto* part : CombatProfile->Common.ArmorParts())
            part->AddCoefClamp(coef);
        ReCalcTotalDurability();
    }

    void Person::MobRegen()
    {
        if (!CombatProfile || IsDead())
            return;
        auto& common = CombatProfile->Common;
        if (const float coef = common.Regen.GetValue() * Percent; coef != 0 && IsHurt(common))
            Regen(coef);
        if (const float add = common.RegenEnergy.GetValue() * Percent; add != 0)
            for (const auto& energy : {Fury, Morale, Vitality})
            {
                energy->Energy.AddCoefClamp(add);
                // The flag can only be cleared here, once the share is above zero; a unit that did
                // not have it never gets it.
                energy->IsSubZero = energy->IsSubZero && energy->Energy.Coef <= 0;
            }
    }

    PersonEnergy& Person::GetEnergy(EEnergy type) const
    {
        return type == EEnergy::Fire ? *Fury : type == EEnergy::Ice ? *Morale : *Vitality;
    }

    // ---- spells ----

    void Person::InitSpellsMobs()
    {
        if (CombatProfile->Ability.empty())
            return;
        Spells.clear();
        // Abilities with no spell in SpellList are left out, so Spells gets no null and can be
        // read without a test.
        for (const auto ability : CombatProfile->Ability)
            if (const auto* spell = SpellList::Get(ability))
                Spells.push_back(spell);
    }

    bool Person::TryCastSpell()
    {
        if (MainConstants::NoSpells || CombatProfile->Ability.empty() || IsBlocked())
            return false;
        // The order of Spells is the order of preference. The search stops at the first that gives
        // a cast, so at most one spell starts per call, and a failed one passes the turn to the
        // next.
        return std::ranges::any_of(
            Spells, [this](const Spell* spell)
            { return spell->Condition == ESpellCondition::HasEnergy && TryCastSpell(*spell, nullptr); });
    }

    SpellCast* Person::TryCastSpell(const Spell& spell, Person* target)
    {
        if (spell.Energy != EAbilityEnergy::Morale && spell.Energy != EAbilityEnergy::Rage)
        {
            Log::Error("try spell: " + spell.ToString());
            return nullptr;
        }
        // Rage is paid from Fury. A stock equal to the cost is enough: 30 of 30 leaves 0.
        auto& energy = (spell.Energy == EAbilityEnergy::Morale ? Morale : Fury)->Energy;
        const auto cost = static_cast<float>(spell.EnergyCost);
        if (IsDead() || energy.GetValue() < cost)
            return nullptr;
        energy.SetValue(energy.GetValue() - cost);
        if (!target)
            target = GetSpellTarget(spell.Target, 0);
        return target ? CastSpell(spell, *target) : nullptr;
    }

    SpellCast* Person::CastSpell(const Spell& spell, Person& target)
    {
        // A unit keeps one cast at a time, so the old one is stopped before its pointer is
        // overwritten.
        if (Cast)
            Cast->StopCast(false);
        Cast = &GetObject().AddComponent<SpellCast>();
        Cast->StartCast(spell, *this, target);
        return Cast;
    }

    Person* Person::GetSpellTarget(ESpellTarget priority, float distance)
    {
        switch (priority)
        {
        case ESpellTarget::Self: return this;
        case ESpellTarget::Enemy:
        case ESpellTarget::EnemyNoVision:
        {
            auto* target = TargetsList->MainPerson();
            if (!target)
                return nullptr;
            // A given distance is counted from edge to edge, so 6 with sizes 1 and 2 becomes 9
            // between middles. Zero means the general spell distance, with no sizes added.
            const float reach = distance > 0 ? distance + Size + target->Size : GetSpellDistance();
            return GetDistance(*target) < reach ? target : nullptr;
        }
        case ESpellTarget::Ally:
        {
            const auto allies = PersonList::I().GetAllies(*this, Position(), GetSpellDistance());
            const auto nearest =
                std::ranges::min_element(allies, {}, [this](auto& ally) { return GetDistance(*ally); });
            return nearest == allies.end() ? nullptr : nearest->Get();
        }
        default: Log::Error("GetSpellTarget: " + NameOf(priority)); return nullptr;
        }
    }

    Person* Person::GetAbilityTarget(ESpellTarget priority, float distance)
    {
        auto* target = GetSpellTarget(priority, distance);
        if (target || priority != ESpellTarget::EnemyNoVision)
            return target;
        // Only EnemyNoVision falls back on the tapped unit, at whatever distance, but it must be
        // alive and no friend.
        Person* tapped = RTSTarget::SelectedTarget;
        return tapped && !tapped->IsDead() && !FractionExt::IsFriendOf(*this, *tapped) ? tapped : nullptr;
    }

    float Person::GetSpellDistance() const
    {
        return CombatProfile->Common.Vision.GetValue();
    }

    float Person::GetDistance(const Component& other) const
    {
        return GetDistance(other.GetTransform().Position());
    }

    float Person::GetDistance(Vector3 point) const
    {
        return Vector3::Distance(Position(), point);
    }
}
