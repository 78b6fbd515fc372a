/*
 * Sets up a battle unit, gives it its combat profile and keeps its state and side. OnWake gathers
 * the neighbours on the object and picks the animation, and InitCastProfile relies on both. The
 * profile then brings energies, size, health and, for all but our own hero, installed weapons.
 * OnStart puts the unit on the lists and OnDestroy takes it off. The profile may still be missing
 * while the object wakes, so several methods test for it first. A dead unit leaves that state
 * through SetStateForce, as SetState refuses it.
 */
#include "client/battle/units/Person.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/buffs/IBuff.h"
#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/hits/MeleeCombatType.h"
#include "client/battle/hits/animation/CombatHumanoidAnimation.h"
#include "client/battle/units/EnemyHealthController.h"
#include "client/battle/units/PersonList.h"
#include "client/battle/units/TargetsList.h"
#include "client/core/server/Multiplayer.h"
#include "client/core/server/UpdateProfile.h"
#include "client/terrain/view/FogOfWar.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/Tags.h"
#include "common/equipment/CharacterEquipment.h"
#include "platform/animation/Animator.h"
#include "platform/animation/Joints.h"
#include "platform/navigation/NavAgent.h"
#include "platform/physics/Collider.h"
#include "platform/physics/RigidBody.h"
#include "platform/sound/SoundSource.h"
#include "platform/world/Renderer.h"

namespace Trelvane::Client
{
    RECORDS(Person)

    namespace
    {
        int personNumber = 0;
        RESETS(Run, personNumber)

        constexpr float LongIdleInterval = 10;
        constexpr float LeastAcceleration = 0.001f;

        // The count is tested before the name, so an animator with too few layers is never asked
        // for one that it lacks.
        bool HasLegs(const Animator* animator)
        {
            return animator && animator->LayerCount() > CombatHumanoidAnimation::LegsLayer &&
                   animator->LayerName(CombatHumanoidAnimation::LegsLayer) == "Legs";
        }

        // Goes by exclusion: whatever is not a place, figure, body or looks counts as a behaviour,
        // and so does Person itself.
        bool IsBehaviour(const Component& component)
        {
            return !dynamic_cast<const Transform*>(&component) && !dynamic_cast<const Animator*>(&component) &&
                   !dynamic_cast<const Collider*>(&component) && !dynamic_cast<const RigidBody*>(&component) &&
                   !dynamic_cast<const Renderer*>(&component);
        }
    }

    // ---- life ----

    void Person::OnWake()
    {
        auto& object = GetObject();
        Agent = GetComponent<NavAgent>();
        TargetsList = &object.GetOrAddComponent<Client::TargetsList>();
        if (!CurAnimator)
            CurAnimator = GetComponentBelow<Animator>();
        InitAnimator();

        timerEnergy_ = Times::TimeFromStartup;
        // The first tick falls due one second after waking, while the energies count from now.
        timer_ = timerEnergy_ + 1;
        longIdle_ = FrameSkiper(LongIdleInterval);
        // A hero leaves here, so he keeps his names and uses up no number; the first other unit
        // becomes E1 and its object's name ends in "_E1".
        if (object.Tag == Tags::MainPlayer)
        {
            IsPlayer = true;
            return;
        }
        NickName = fmt::format("E{0}", ++personNumber);
        object.Name += "_" + NickName;
    }

    void Person::OnEnable()
    {
        timerEnergy_ = Times::TimeFromStartup; // while the world is off, nobody tires
        if (CombatHumanoidAnim)
            CombatHumanoidAnim->SetBattleType();
        if (CombatProfile)
            ShowHealth();
    }

    void Person::OnStart()
    {
        if (IsDead() && !IsPlayer) // killed in the frame of its coming
            return;
        PersonList::I().Add(this);
        Multiplayer::I().Add(*this);
        if (CombatHumanoidAnim)
            CombatHumanoidAnim->Move(0);
        if (MeleeCombatPossible)
            MeleeCombat = &GetObject().GetOrAddComponent<MeleeCombatType>();
        Outline();
    }

    void Person::OnDisable()
    {
        if (healthViewer_)
            healthViewer_->SetActive(false);
    }

    void Person::OnDestroy()
    {
        // This runs also for a unit that OnStart turned away as dead, so both removals must bear
        // one that was never added. OnRemove comes last, when the unit is off the lists and its
        // bar is gone.
        PersonList::I().Remove(*this);
        Multiplayer::I().Remove(*this);
        dressing_.Stop();
        if (healthViewer_)
            healthViewer_->DestroyObject();
        OnRemove();
    }

    // ---- set-up ----

    void Person::InitAnimator()
    {
        // The animator may come after it on the object, and then has no layers yet.
        if (CurAnimator && CurAnimator->LayerCount() == 0)
            CurAnimator->Reset();
        if (HasLegs(CurAnimator))
            InitAnimator(MakeRef<CombatHumanoidAnimation>(*this));
        else
            InitAnimator(MakeRef<CombatAnimation>(*this));
    }

    void Person::InitAnimator(Ref<CombatAnimation> animation)
    {
        // The cast has to come before the move, which empties `animation`. For a plain
        // CombatAnimation it gives null, which is why callers test CombatHumanoidAnim but not
        // CombatAnim.
        CombatHumanoidAnim = std::dynamic_pointer_cast<CombatHumanoidAnimation>(animation);
        CombatAnim = std::move(animation);
    }

    void Person::Init(EMob type, Ref<Common::CombatProfile> combat, EFraction fraction)
    {
        // The race must be settled before the profile is taken, because TakeProfile distributes
        // the health by it.
        if (CurPersonRace == EPersonRace::None)
            CurPersonRace = EPersonRace::Humanoid;
        Id = type;
        SetFraction(fraction);
        InitCastProfile(std::move(combat), -1);
        if (CombatProfile)
            ShowHealth();
    }

    void Person::InitCastProfile(Ref<Common::CombatProfile> profile, float healthCoef)
    {
        if (!profile)
            return Log::Error("InitCastProfile " + GetObject().Name + ": CombatProfile == null");

        // The present profile still carries what buffs have laid on, unless it has been calculated since. Nothing
        // tells whether the hero's has, so it is calculated once more.
        const bool isFresh = profile != CombatProfile || IsMainPlayer;
        if (profile == CombatProfile && IsMainPlayer && !buffs_.empty())
            profile->Calculate(nullptr, ECombatProfileCalc::Full);
        // `profile` is empty after this move, so everything below reads CombatProfile.
        TakeProfile(std::move(profile));
        InitSize();
        // A profile with an acceleration of 0 leaves the agent the one it has.
        if (const float acceleration = CombatProfile->Common.Acceleration.GetValue();
            Agent && acceleration > LeastAcceleration)
            Agent->Acceleration = acceleration;
        // Only a negative value means "no coefficient"; 0 is a real one and goes to SetHealthCoef.
        if (healthCoef < 0)
            ReCalcTotalDurability();
        else
            SetHealthCoef(healthCoef);

        if (!IsMainPlayer)
        {
            InitInstalledWeapon();
            if (CombatHumanoidAnim)
                CombatHumanoidAnim->ChangeWeaponAnimation();
            InitSpellsMobs();
        }
        else if (FogOfWar::I)
            FogOfWar::I->SetVisionSize(CombatProfile->Common.Vision.GetValue());

        // A mob given the profile it already has skips this, or its buffs would count twice. Buffs
        // go on before the event, so that listeners see the profile with them.
        if (isFresh)
            LayBuffsAgain();
        OnUpdateProfile(*CombatProfile);
    }

    void Person::InitCastProfile(Ref<Common::CombatProfile> profile, const CharacterEquipment& equipment)
    {
        InitCastProfile(std::move(profile), -1);
        Equip(equipment);
    }

    void Person::InitCastProfile(const UpdateProfile& update)
    {
        InitCastProfile(update.Profile, *update.Equipment);
    }

    void Person::SetCombatProfile(Ref<Common::CombatProfile> profile)
    {
        // Lighter than InitCastProfile: size, acceleration, weapons and buffs are not touched, and
        // the same profile merely raises the event again. It must not be null, as nothing here
        // tests for it.
        if (profile != CombatProfile)
            TakeProfile(std::move(profile));
        OnUpdateProfile(*CombatProfile);
    }

    void Person::TakeProfile(Ref<Common::CombatProfile> profile)
    {
        // Stands before the comparison, so the health is distributed anew even when the same
        // profile comes back; the energies then stay the same objects.
        profile->DistributeHp(CurPersonRace);
        if (profile == CombatProfile)
            return;
        CombatProfile = profile;
        WatchArmorParts();
        auto& common = profile->Common;
        common.DefaultEnergiesCoef();

        // An energy points into its profile, so whoever holds it holds the profile too.
        const auto energyOf = [&](Atribute& shield, Atribute& energy, EEnergy type)
        {
            return Ref<PersonEnergy>(new PersonEnergy(shield, energy, type),
                                     [profile](const PersonEnergy* gone) { delete gone; });
        };
        // New objects replace the old ones here. Whoever kept an earlier Fury, Morale or Vitality
        // still reads the former profile and has to fetch it again.
        Fury = energyOf(common.FireShield, common.FuryEnergy, EEnergy::Fire);
        Morale = energyOf(common.IceShield, common.MoraleEnergy, EEnergy::Ice);
        Vitality = energyOf(common.ElectricityShield, common.VitalityEnergy, EEnergy::Electro);
    }

    void Person::InitSize()
    {
        // An agent's radius is scaled by X alone: 0.5 at a scale of 2 gives 1. Units without an
        // agent are measured by their mesh.
        Size = Agent ? Agent->Radius * GetTransform().Scale().X : SceneComponentsExt::GetMeshSize(GetObject());
    }

    void Person::SetActiveComponents(bool enable)
    {
        const auto components = GetObject().Components();
        for (const auto& component : components)
            if (IsBehaviour(*component))
                component->SetEnabled(enable);
    }

    // ---- state ----

    void Person::SetState(EPersonState state)
    {
        // Even Dead to Dead is refused and logged, and the state stays as it was.
        if (IsDead())
            return Log::Error(fmt::format("Change State blocked: {0}=>{1}", NameOf(state_), NameOf(state)));
        state_ = state;
    }

    void Person::SetStateForce(EPersonState state)
    {
        // The old state is tested before it is overwritten, so the rise plays just on the way out
        // of Dead, not from Dead to Dead.
        if (IsDead() && state != EPersonState::Dead)
            CombatAnim->AnRise();
        state_ = state;
    }

    void Person::SetFraction(EFraction newFraction)
    {
        // Without this, setting the same side again would move the unit to the end of its list.
        if (newFraction == fraction_)
            return;
        // Before its first frame it is on no list, and will join the right one by itself.
        if (std::erase(PersonList::I().GetFraction(fraction_).Persons, this) > 0)
            PersonList::I().GetFraction(newFraction).Persons.emplace_back(this);
        fraction_ = newFraction;
    }

    EnemyProfile* Person::Mob() const
    {
        // Found on first use and then kept. A miss is not remembered, so a unit without a brain is
        // searched again at each call.
        if (!mob_)
            mob_ = GetComponent<EnemyProfile>();
        return mob_;
    }

    Collider* Person::GetCollider() const
    {
        if (!collider_)
            collider_ = GetComponent<Collider>();
        return collider_;
    }

    int Person::CP() const
    {
        return CombatProfile ? ToIntTruncated(CombatProfile->Common.CombatPotential.GetValue()) : 0;
    }

    float Person::GetAttackDistance() const
    {
        // Needs a profile, unlike CP and IsRanged, which answer 0 and false without one.
        return CombatProfile->GetAttackDistance();
    }

    bool Person::IsRanged() const
    {
        return CombatProfile && CombatProfile->IsRanged();
    }

    std::string Person::DebugString() const
    {
        // TakeProfile sets the profile and the three energies together, so a unit with a profile
        // has all four to print.
        return fmt::format("{0}\n{1}\n{2}\n{3}", CombatProfile->ToString(), Fury->ToString(), Morale->ToString(),
                           Vitality->ToString());
    }
}
