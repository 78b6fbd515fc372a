#pragma once

#include <vector>

#include "base/Event.h"
#include "client/base/landing/ButtonControllerE.h"
#include "client/terrain/IClick.h"
#include "common/terra/generation/EPicType.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EVisualEffect : int;

    struct Atribute;
    struct Building;
    struct CombatProfile;
    struct CurrencyAmmout;
    struct Player;
}

namespace Trelvane::Platform
{
    class Animator;
    class Material;
    class SoundSource;
}

namespace Trelvane::Client
{
    struct Person;

    // A building in the scene: it lands, is built, fights as a unit, shows what waits on it, and goes.
    struct BuildingFrontController : Component, IClick
    {
        // Parameters of its animator.
        static constexpr const char *Reverse = "Reverse", *LandTriger = "Land", *Work = "Work", *Up = "Up",
                                    *Down = "Down";
        static constexpr EPicType UskorUp = EPicType::Uskor;

        Ref<Common::Building> Building; // set by Init
        Event<> OnBuildingClick, OnBuildingChange;
        bool IsLocal = false; // on an enemy's terra: the server knows nothing of it
        Link<Client::Person> Person;
        Link<Platform::Animator> Animator;
        bool CanUpgrade = false; // the upgrade is offered now
        ButtonControllerE NowBcSelect = ButtonControllerE::None;
        Link<SoundSource> LoopSource;
        std::vector<EPicType> NowPics; // what waits on it
        bool IsAttacking = false;
        float RealSynergy = 0; // before the research caps it

        FIELDS_AFTER(Component, Person)

        // ---- its life ----

        void Init(const Ref<Common::Building>& building);
        virtual void Land(const Ref<Common::Building>& building, bool first); // first: not loaded, but new
        void ContinueBuild();
        virtual void OnBringCollection(); // a citizen has brought material
        void FinishBuild();
        void ShowEffectOnPlayerNear(EVisualEffect effect);
        void LandSmoke();
        void Rotate(Vector3 angles);
        void OnOff();
        void UnLand(); // a capsule takes off
        void DoDestroyWithEffect();
        virtual Transform& GetDoor(); // where citizens go

        // ---- health and combat (BuildingHealth.cpp); health is a share from 0 to 1 ----

        void InitPerson();
        void ReinitPerson();
        void SetEnergyFromGenerators();
        const Atribute& GetTotalDurability() const;
        float GetHealth() const; // in points
        bool IsDamaged() const;
        int GetDamage() const;
        bool Damage(float coef); // true when that was its end
        void OnChangeHealth();
        void SetHealthRepair(float hp);
        void AddHealthRepair(float hp); // in points
        void RepairByGold(const Player& player);
        void DestroyBuildingToGold();
        void ShowDym();
        void HideDym();

        // ---- marks, selection and taps (BuildingMarks.cpp) ----

        void AddPick(EPicType pic);
        void AddPickIfNoExist(EPicType pic);
        void RemovePick(EPicType pic);
        void ChangePick(EPicType old, EPicType now);
        bool HasPick(EPicType pic) const;
        void UpdatePics();
        void Select(const Ref<Material>& tint, ButtonControllerE action);
        void UnSelect();
        void ResetLook(); // after any that was laid over it
        void OnClick() override;
        void Action_Click(); // a tap while buildings are selected for an action
        void CheckUpgrade();
        void ShowUpgrade(bool upgradingNow);
        int GetUpgradeTime() const; // seconds left
        void AddLine(const Common::Building& target);
        void ClearLines();

        void OnEnable() override;
        void OnFrame() override;
        void OnDestroy() override;

    private:
        void PlayLandSound();
        void AfterLand(bool first);
        void StartSpecials();
        void ExplodeOnDeath();
        void ShowWorkingParts(bool isOn);
        Routine BuildByTimer();
        void ShowCountdown(float seconds, float passed);
        void OnCountdownEnd(bool isHurried);
        Routine TakeOff();
        void MakeWay();

        void TakeEnergy();
        void ApplyBuffs(CombatProfile& profile, int& damageBonus);
        bool NeedsRepair() const;
        void OnDamage();
        void ProtectNewcomer();
        void ShowRepairEffects(const char* sound);
        void AskForRepair();
        void SearchTargets();
        void MarkStocks();
        bool TakePick(EPicType pic);
        void CopyToBuild();

        std::vector<Link<Object>> _lines;
        Link<Object> _dym;
        float _sentHP = 0;
        float SearchTime = 0;
        RoutineLink construction_;
        Link<Object> countdown_;
        bool isRising_ = false; // by the timer
        bool isInReinit_ = false;
        bool hasUnshownPics_ = false;
        bool prevState = false;
        bool isLeaving_ = false;
        bool isRepairAwaited_ = false;
    };
}
