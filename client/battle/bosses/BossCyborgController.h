#pragma once

#include "client/battle/bosses/BossController.h"
#include "client/battle/bosses/FallenTopors.h"
#include "client/battle/props/IEffectFromAnimation.h"

namespace Trelvane::Common
{
    enum class EAttackType : int;
}

namespace Trelvane::Client
{
    // The Cyborg throws his two axes, by turns together and one after the other. He then fights weakly with bare hands
    // for a while, and goes to fetch them.
    struct BossCyborgController final : BossController, IEffectFromAnimation
    {
        enum ECyborgEffect
        {
            Right,
            Left,
            Top,
            Stamp,
            Block,
            LongIdleTick,
            Steps
        };

        static constexpr float NoToporWalkTime = 10; // seconds
        static constexpr int FindeToporTime = 10;    // seconds in which he must reach the pair

        Required<Object> ToporL, ToporR; // in his hands
        Required<Transform> HitTransform;
        Required<Object> ParticleHit; // templates, as the three below
        Required<FallenTopors> FallenPair, FToporL, FToporR;

        FIELDS_AFTER(BossController, ToporL, ToporR, HitTransform, ParticleHit, FallenPair, FToporL, FToporR)

        bool NoAxes() const { return noAxes_; }
        void Special(Person& target);
        void SpawnEffect(int number) override;

    private:
        void Updater() override;
        void BossOnDie() override;

        Routine TrowDouble(Link<Person> target);
        Routine TrowOneByOne(Link<Person> target);
        Routine LongIdle();
        Routine Approach(Link<FallenTopors> axe, float reach, int& attempts);
        Routine PickUp(Link<FallenTopors> axe, const char* motion, std::vector<Link<Object>> hands);

        void PrepareToTrow(const char* motion);
        void SetToporTransform(const Person* target);
        FallenTopors* Throw(const FallenTopors& original, Person* target, float radiusShare);
        void Walk();
        void StopWalk();
        void Recover();
        void NoWeaponBuf();
        void SetNormalStats();
        void DamageBonus(float share, EAttackType attack);
        void ShowHit(Vector3 position, Quaternion rotation);

        Vector3 trowPos_; // where the next axe lands
        Quaternion trowRotate_;
        bool noAxes_ = false;
        bool onDistAttack_ = false; // an axe is still out
        bool doubleTrow_ = false;   // the last throw was of both
    };
}
