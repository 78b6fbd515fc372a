#pragma once

#include "client/battle/hits/animation/CombatAnimation.h"
#include "client/battle/hits/animation/ESpecialAnimation.h"
#include "common/equipment/combat/EAttackType.h"
#include "common/equipment/weapons/EWeapon.h"

namespace Trelvane::Client
{
    struct WeaponParameters;

    // How a humanoid gets along. Hromanie is limping.
    ENUM(EMoveTypeAnimation, int, Normal, Target, Hromanie, Crawl)

    // For figures on two legs: their motions depend on what their hands hold, and their legs walk on a layer of their
    // own.
    struct CombatHumanoidAnimation : CombatAnimation
    {
        static constexpr int LegsLayer = 1;
        static constexpr float StopTime = 0.3f; // in which the legs come to rest

        // The triggers of blows that more than one table names.
        static constexpr const char *AttackTriggerNo = "AttackNo", *AttackTriggerSword = "AttackSword",
                                    *AttackTriggerSword2H = "AttackSword2H", *AttackTriggerGun = "AttackGun",
                                    *AttackTriggerStuff = "AttackStuff";

        bool IsMoving = true;
        bool IsStreif = false; // in a side step

        explicit CombatHumanoidAnimation(Client::Person& person);

        void SetMove(bool move);
        void Move(float speed); // every frame
        void DoNotMove();
        void SetMoveTypeBattle(EMoveTypeAnimation moveType);
        EMoveTypeAnimation GetMoveTypeBattle() const;

        // ---- the stance ----
        EBattleAnimation GetBattleAnimation() const; // that its weapons ask for
        EBattleAnimation GetBattleType() const { return anBattleType_; }
        void SetBattleType(EBattleAnimation animation);
        void SetBattleType() { SetBattleType(anBattleType_); }
        bool TrySetBattleType(EBattleAnimation animation);
        void ChangeWeaponAnimation() { SetBattleType(GetBattleAnimation()); }

        // ---- attacks ----
        using CombatAnimation::AnAttackMelee;
        void AnAttackMelee(EHand hand, bool manyTargets, bool dynamic);
        void AnAttackRangedMagic(EHand hand);
        void AnAttackRanged();
        void AnAttackMagic(EHand hand);
        void AnAttackInit(EHand, float time) { Lock(time); }
        void AnAbility(EHand hand, ESpecialAnimation animType, float time);
        void SetMagicShoot(int type);
        float SetAnimSpeed(float coef); // answers the seconds of a blow
        static void EmitTrail(const WeaponParameters& weapon, float seconds);

        // ---- answers and moves ----
        void AnBlock() override;
        void AnEvasion() override;
        void AnReload() override;
        void AnDamage(EHitSideAnimation side) override;
        void Evasion();
        void Block();
        int AnAimDirection() const;
        void SetAimDirection(int direction);
        void AnRobotDeath();
        void AnJump(bool jump);
        void AnJump(EHitSideAnimation side);
        void AnStreif(EHitSideAnimation side);
        void SetIdle();
        void StartGalop();

    private:
        bool IsBusy() const;
        WeaponParameters* WeaponOrComplain(EHand hand) const;

        float stopMoving_ = StopTime;
        EBattleAnimation anBattleType_ = EBattleAnimation::No;
    };
}
