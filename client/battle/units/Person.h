#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "base/Event.h"
#include "client/battle/hits/HitInfoTypeE.h"
#include "client/battle/units/EPersonState.h"
#include "client/battle/units/IFractionist.h"
#include "client/terrain/ITriggerTaker.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/combat/EPersonRace.h"
#include "common/equipment/combat/PersonEnergy.h"
#include "common/terra/EMob.h"
#include "common/timers/FrameSkiper.h"
#include "platform/maths/Color.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EBuff : int;
    enum class EEnemyHard : int;
    enum class EHitSideAnimation : int;
    enum class EReplica : int;
    enum class ERarety : uint8_t;
    enum class ESpellTarget : int;
    struct BaseArmor;
    struct BaseWeapon;
    struct CharacterEquipment;
    struct Spell;
}

namespace Trelvane::Platform
{
    class Collider;
    class Material;
}

namespace Trelvane::Client
{
    struct BuildingFrontController;
    struct CalcResult2;
    struct CombatAnimation;
    struct CombatHumanoidAnimation;
    struct EnemyHealthController;
    struct EnemyProfile;
    struct HeroHealth;
    struct IBuff;
    struct MeleeCombatType;
    struct PersonBuff;
    struct PlayerInCalc;
    struct SpellCast;
    struct StBase;
    struct TargetsList;
    struct UpdateProfile;
    struct WeaponParameters;

    // The battle unit, which every fighter on a map has: hero, mob, ally, boss or building. It holds the combat profile
    // with the health of each armour part, three energies, weapons, buffs and targets. A brain moves it and picks the
    // targets; it strikes and shoots by itself.
    struct Person final : Component, IFractionist, ITriggerTaker
    {
        static constexpr float GalopTime = 1; // seconds of running before it gallops
        static constexpr float GalopSpeedCoefficient = 1.5f;
        static constexpr float AnimateDeathTime = 10; // seconds that a body lies and sinks
        static constexpr float JumpTime = 0.4f;
        static constexpr float MaxShieldShow = 0.5f; // a fuller energy shield takes its hits unseen

        // ---- events; those of a hit in their order ----
        Event<CalcResult2&> OnAttackCalc;
        Event<CalcResult2&> OnProtectCalc;
        Event<CalcResult2&> OnPreEnergyDamageAttacker;
        Event<CalcResult2&> OnPreEnergyDamageDefender;
        Event<CalcResult2&> OnPreDamageSelf;
        Event<CalcResult2&> OnPreDamageOther;
        Event<PlayerInCalc&, PlayerInCalc&> OnPreRecoverOther; // who recovers, and this unit's side
        Event<> OnPreDie;                                      // any armour part breaks, before death is decided
        Event<Person&, Person&> OnKill;                        // killed, killer; raised on the killer
        Event<Person&, Person*> OnDie;                         // killed, killer
        Event<> OnChangeHealth;
        Event<> OnRemove;       // its object is destroyed
        Event<bool> OnStopCast; // true: the spell came off
        Event<Common::CombatProfile&> OnUpdateProfile;
        Event<> OnInitWeapons;

        // ---- what it is ----
        EMob Id{};
        EPersonRace CurPersonRace = EPersonRace::None;
        std::string NickName;
        std::string Name; // on its bar; the object's is GetObject().Name
        int Level = 0;
        float Size = 1;                           // its radius
        bool IsPlayer = false;                    // a hero
        bool IsMainPlayer = false;                // ours
        Ref<Common::CombatProfile> CombatProfile; // none before Init; replaced by InitCastProfile or SetCombatProfile
        Ref<PersonEnergy> Fury, Morale, Vitality;

        // ---- its neighbours on the object ----
        Link<BuildingFrontController> Building; // set by the building that it fights for
        Link<NavAgent> Agent;
        Link<Animator> CurAnimator;
        Link<Client::TargetsList> TargetsList; // always there
        Link<MeleeCombatType> MeleeCombat;
        Link<SpellCast> Cast;
        Ref<CombatAnimation> CombatAnim;                 // always there
        Ref<CombatHumanoidAnimation> CombatHumanoidAnim; // the same, for a figure with a layer "Legs"

        // ---- what it carries ----
        Ref<BaseArmor> CurArmor;
        Ref<BaseWeapon> CurWeaponRight, CurWeaponLeft;
        std::vector<Link<WeaponParameters>> CurWeaponParams; // right hand, left hand, others
        std::vector<Link<StBase>> StComponents;              // one for each muzzle
        Link<Object> RightHandGO, LeftHandGO;
        std::vector<const Spell*> Spells;
        std::map<EBuff, int> BuffsImmune; // how often each kind was offered

        // ---- switches ----
        EAttackType AllowedAttackType = EAttackType::None; // what its targets allow
        EAttackType PrevAttackType = EAttackType::None;
        bool MeleeCombatPossible = true;
        bool IsCanAttack = true;
        bool IsRotateToTarget = true;
        bool IsInCalc = false; // a swing at it is being settled
        bool ImmunIsDisable = false;
        bool IsInvisibleForRange = false;
        bool IsInvisibleForMelee = false;
        bool IsNoDamage = false; // for a time: ShieldFor
        bool IsImmortal = false;
        bool IsNotMoveAnimate = false; // it rides
        bool IsEffectsOnOffEnabled = false;

        FIELDS_AFTER(Component, Id, CurPersonRace, fraction_, CurAnimator, MeleeCombatPossible, IsNotMoveAnimate,
                     IsImmortal, IsNoDamage, IsInvisibleForRange, IsInvisibleForMelee)

        // ---- set-up and state (Person.cpp) ----
        void Init(EMob type, Ref<Common::CombatProfile> combat, EFraction fraction); // anyone but a hero
        void InitCastProfile(Ref<Common::CombatProfile> profile, float healthCoef);  // below 0: health stays
        void InitCastProfile(Ref<Common::CombatProfile> profile, const CharacterEquipment& equipment);
        void InitCastProfile(const UpdateProfile& update);
        void SetCombatProfile(Ref<Common::CombatProfile> profile);
        void InitAnimator();
        void InitAnimator(Ref<CombatAnimation> animation);
        void InitSize();
        void SetActiveComponents(bool enable); // its behaviours; body and looks stay

        EPersonState State() const { return state_; }
        void SetState(EPersonState state); // refused to the dead
        void SetStateForce(EPersonState state);
        bool IsDead() const { return state_ == EPersonState::Dead; }
        bool IsBlocked() const { return state_ != EPersonState::Wait; }
        bool IsStun() const { return state_ == EPersonState::Stun; }

        EFraction GetEFraction() const override { return fraction_; }
        void SetFraction(EFraction newFraction) override;
        Animator* GetAnimator() override { return CurAnimator; }
        NavAgent* GetAgent() override { return Agent; }
        EnemyProfile* Mob() const; // its brain; a hero and a building have none
        Collider* GetCollider() const;
        int CP() const;
        float GetAttackDistance() const;
        bool IsRanged() const;
        std::string DebugString() const;

        // ---- armour and weapons (PersonEquipment.cpp) ----
        void Equip(const CharacterEquipment& equipment);
        void EquipArmor(const Ref<BaseArmor>& armor); // it is on after a frame
        void EquipWeapon(const Ref<BaseWeapon>& weapon, EHand hand);
        void UnEquipWeapon(EHand hand);
        void SetCurWeaponParams(EHand hand, WeaponParameters* parameters);
        std::vector<Link<WeaponParameters>> GetWeaponParams() const; // as found in the model
        void InitInstalledWeapon();
        void InitInstalledWeaponSt(WeaponParameters& parameters, EHand hand);
        void InitSt();
        void ArmorRaretyEffectsSetUp(ERarety rarity);
        Object* GetArmorRoot() const;
        bool IsChangingClothes() const { return dressing_.IsRunning(); }
        WeaponParameters* GetWeapon(EHand hand) const; // none for a unit without any
        Ref<BaseWeapon> GetBaseWeapon(EHand hand) const;
        Hand& GetHand(EHand hand) const;
        StBase* GetStComponent(EHand hand) const;
        bool HasLeftWeapon() const { return CurWeaponParams.size() > 1; }
        bool IsMeleeActive() const; // its next swing is ready
        bool NotNeedWeapon() const { return CurPersonRace != EPersonRace::Humanoid; }
        void ShowWeapons(bool show);
        void OnOffEffectsEnable(bool on);
        void OnOffEffectsEnableForce(bool on);

        // ---- every second: attack kind, energies, spells (PersonTick.cpp) ----
        void UpdateCombat();
        void SwitchToNoneType();
        void Regen(float coef); // of every armour part
        void MobRegen();
        PersonEnergy& GetEnergy(EEnergy type) const;
        bool TryCastSpell();
        SpellCast* TryCastSpell(const Spell& spell, Person* target); // without a target it finds one
        SpellCast* CastSpell(const Spell& spell, Person& target);
        Person* GetSpellTarget(ESpellTarget priority, float distance);
        Person* GetAbilityTarget(ESpellTarget priority, float distance);
        float GetSpellDistance() const;
        float GetDistance(const Component& other) const;
        float GetDistance(Vector3 point) const;

        // ---- health (PersonHealth.cpp) ----
        float GetHealthCoef() const; // of the weaker of chest and back
        float GetHumanoidHealthAvgCoef() const;
        float GetFullHealth() const;
        float GetCurrentHealth() const;
        void SetHealth(EArmorPart part, float hp);
        void SetHealth(const HeroHealth& health); // with what has healed since
        HeroHealth GetPartsHealth() const;
        void SetHealthCoef(float coef);
        void SetProfileHealthProcent(int percent);
        void AddHealthCoefOnePice(float coef);
        void AddHealthToMostDamagedPart(float add, HitIconInfoE icon);
        void ReCalcTotalDurability();
        void ShieldFor(float seconds); // IsNoDamage until the last such shield ends
        void Rescue();

        // Amounts are added: damage is below 0.
        void DamageVitality(float amount, HitIconInfoE icon = HitIconInfoE::No);
        void DamageEnergy(EEnergy type, float amount);
        void DamageEnergy(PersonEnergy& energy, float amount, HitInfoTypeE hitType, HitIconInfoE icon);
        // What the energy lost behind its shield; -1 when the hit was evaded.
        int EnergyDamage(EAttackType attackType, EEnergy type, Vector3 from, int damageShields, float damageEnergy);
        void ShowShields(int size, EAttackType attackType, EEnergy type, Vector3 from);

        // ---- death (PersonDeath.cpp) ----
        bool TryAvoidDeath();
        void Death(Person* killer, bool energy);
        void Death(PersonEnergy& energy);
        void DeathRemove(bool energy);
        void AnimateDeath(const Object* remains, const std::string& sound);
        static void AnimateDeathAndDestroy(Animator& animator, float size);
        void EnablePerson(bool enable);
        void Respawn(bool effect);
        int CalcXp(const Person& killed) const;
        void ShowXP(int xp);
        int CalkAndShowXP(const Person& killed);

        // ---- movement and places (PersonMovement.cpp) ----
        void SetMovement(float rot); // every frame, by its brain
        void AutoGalop(float speed);
        void StartGalop();
        void StopGalop();
        void InTransportGalop(bool on);
        void HumanoidAnimation(EAttackType attackType);
        void Jump(Vector3 to);
        void Streif(Vector3 to);
        void Teleport(Vector3 position);
        void Stun(float seconds); // until the last stun ends
        void ShowJetPack();
        void BlockMove(bool block) override;
        void DoImpact(Vector3 direction, float force);
        EHitSideAnimation GetSide(Vector3 to) const;

        Vector3 Position() const { return GetTransform().Position(); }
        Vector3 GetCenter() const;
        Vector3 GetTopPoint() const;
        Transform& GetChest() const; // for effects that cling to it; its feet when its figure has none
        Vector3 GetFireoutPos() const;
        Vector3 GetRandomFierout() const;
        Vector3 GetPositionNearPerson(Vector3 from, float size) const;
        Vector3 GetPositionNearEnemy(Vector3 enemy) const;
        Vector3 GetPositionNearEnemy(Vector3 enemy, float distance) const;
        static bool IsUnderTerra(Vector3 point);
        bool IsUnderTerra() const;
        bool IsInPodval() const; // in a cellar
        bool IsInPodval(float radius) const;

        // ---- what is drawn on it and over it (PersonDisplay.cpp) ----
        void Outline();
        void OutlineHit();
        void OutlineOff();
        void OutlineOld();
        Color GetOutlineColor() const;
        void SetOutlineColor(Color color);
        void SetMaterial(const Ref<Material>& material);
        void ResetMaterial();
        EShowHealth IsShowHealth() const { return isShowHealth_; }
        void SetIsShowHealth(EShowHealth mode);
        void ShowHealth();
        void ShowHealth(float hp);
        EnemyHealthController* GetHealthView() const { return healthViewer_; } // none until it is first shown
        void SetHealthViewerForTest(const EnemyHealthController& original);
        static int GetLevel(int force) { return 2 * force - 1; }
        void ShowLevelE(int force) { ShowLevel(GetLevel(force)); }
        void ShowLevel(int level);
        void ShowName();
        void ShowName(const std::string& name);
        void ShowReplica(const std::string& text);
        void ShowReplica(const std::string& text, Color color, float seconds);
        void ShowReplica(EReplica group); // a random line of it
        void ShowReplicaChance(EReplica group, float chance);
        void ShowReplicaDebug(const std::string&, bool /*log*/) {}
        void ShowReplicaDebugForce(const std::string& text, bool log);

        // ---- targets (PersonTargets.cpp) ----
        EAttackType GetAllowedAttackType() const;
        bool TargetInView(const Person& target, EAttackType kind) const;
        bool TargetInView(const Transform* target, float angle, float radius) const;
        bool TargetInView(const Transform& target, float angle) const;
        bool TargetInMeleeArea(const Person& target) const;
        void ForceAttak(Person& npc);
        void AddTargetsToGroup(Person& attacker);
        const std::vector<Link<Person>>& BoundedPersons();   // who has it as main target, within reach
        std::vector<Link<Person>> BoundedPersonsAll() const; // at any distance
        bool UnderSiege() const;
        EEnemyHard GetEnemyHardness(const Person& enemy) const;
        static bool IsDistancePriority(const Person& prior, const Person& over);

        // ---- buffs (PersonBuffs.cpp) ----
        const std::vector<Ref<PersonBuff>>& Buffs() const { return buffs_; }
        PersonBuff* FindBuff(EBuff type) const;
        // `actionToEffects` is called only when the buff takes hold.
        void AddBuff(const Ref<PersonBuff>& buff, Person* caster,
                     const std::function<void()>& actionToEffects = nullptr);
        bool TryImmuneBuff(const PersonBuff& buff);
        void RemoveBuff(EBuff type);
        void RemoveBuff(int index);
        void RemoveBuff(const IBuff& buff);
        void RemoveAllBuffs();
        void RemoveOldBuffs();
        int GetImmunCount() const; // kinds that it has become immune to

        void OnWake() override;
        void OnEnable() override;
        void OnStart() override;
        void OnFrame() override;
        void OnDisable() override;
        void OnDestroy() override;

    private:
        void TakeProfile(Ref<Common::CombatProfile> profile);
        void WatchArmorParts();
        Routine DressArmor(Ref<BaseArmor> armor, Link<Object> original);
        Object* AddWeapon(const Object& original, Object* hand, Link<Object>& slot);
        void Tick();
        void SendRaycastToTerra();
        void EnergoState();
        void UpdatePlayerEnergies();
        void ChangeVitality();
        void InitSpellsMobs();
        void SwitchCrawling(bool on);
        void LayBuffsAgain();
        void RemoveBuffs(const std::function<bool(const PersonBuff&)>& test);

        EPersonState state_ = EPersonState::Wait;
        EFraction fraction_ = EFraction::Player;
        EShowHealth isShowHealth_ = EShowHealth::Auto;
        bool isTransportGalop_ = false;
        mutable Link<EnemyProfile> mob_;
        mutable Link<Collider> collider_;
        Link<EnemyHealthController> healthViewer_;
        Link<Object> currentRight_, currentLeft_, currentArmor_; // models
        std::vector<Ref<PersonBuff>> buffs_;
        std::vector<Link<Person>> boundedPersons_;
        RoutineLink dressing_, stunEnd_, shieldEnd_;
        FrameSkiper longIdle_;
        float moveTime_ = 0;      // seconds of running without a stop
        float moveDirection_ = 0; // the slope of its way in the last frame
        int timerBuilds_ = 2;     // ticks until a building feels the ground again

        // Moments, in seconds since the start.
        float timer_ = 0;         // the next tick
        float timerEnergy_ = 0;   // the last step of the energies
        float secondsEnergy_ = 0; // the next drift of a hero's
        float stunnedUntil_ = 0;
        float shieldedUntil_ = 0;
    };
}
