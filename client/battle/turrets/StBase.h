#pragma once

#include "base/Ref.h"
#include "client/battle/turrets/AttackEffectPrefabs.h"
#include "common/equipment/combat/EAttackType.h"

namespace Trelvane::Common
{
    struct Hand;
}

namespace Trelvane::Client
{
    struct BulletTargetV2;
    struct CalcResult2;
    struct Person;
    struct WeaponParameters;

    // One muzzle of a unit's weapon: its magazine, its pace and the three ways to fire. The kinds of weapon drive it
    // from their frame calls.
    struct StBase : Component
    {
        Link<Person> Player;
        Link<Client::WeaponParameters> WeaponParameters;
        int FireOutIndex = 0;
        AttackEffectPrefabs AttackEffect;
        Link<Person> MainTarget;
        int RicoshetCount = 0; // targets of one bullet in a row
        int BulletsUsed = 0;
        float Timer = 0; // seconds until the next shot
        bool ShotReady = false;
        bool BulletHit = true; // the last one has landed: a staff may fire again
        bool IsReloading = false;
        float ReloadTime = 0, ReloadTimeMax = 0;
        Vector3 TargetWithShift; // where the last bullet went

        FIELDS_AFTER(Component)

        virtual void Init(Person& player, Client::WeaponParameters& wp, int fireOutIndex, EHand hand);
        void Init();
        virtual void ShotDown(); // the weapon is put away
        virtual void ForceReload();
        virtual void ReloadingWeapon();
        virtual Ref<CalcResult2> Damage(Person* shoted, BulletTargetV2& bullet, Vector3 attackPoint, float damagecoef);
        virtual void MortirShot(Person& target);

        bool ShootReadyCheck(bool rotate); // every frame; true: fire now
        void CheckTimeBetweenShoots();
        BulletTargetV2* CurShot(bool animate, Person* target); // none: its main target
        BulletTargetV2* CreateBullet(Person* target);
        void DirectShot(int targets);
        Vector3 BulletShift(Transform& bullet, Vector3 from, Vector3 to, float attackRange) const; // answers its aim

        Person* GetMainTarget() const;
        Person* GetTargetInView() const;
        void RotateWeapon(Vector3 target); // while it is the one in use
        void RotateWeaponForce(Vector3 target);

        EHand HandType() const { return hand_; }
        Hand& GetHand() const;
        Transform& FireOut() const { return *fireout_; }
        bool IsArmed() const; // its unit and weapon are still there
        bool IsInUse() const; // the unit's targets allow its kind of attack
        float AttackRange() const;
        float Accuracy() const;
        int Holder() const;
        float TimeBetweenShots() const;
        float GetVelocity() const;
        int GetRicoshetParts() const;

    protected:
        void CountShot();
        BulletTargetV2* Launch(Object* parent, Person* target);

    private:
        bool Reloading();
        bool StuffReload();

        EHand hand_ = EHand::Right;
        Link<Transform> fireout_;
        bool isInit_ = false;
    };
}
