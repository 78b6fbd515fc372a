/*
 * Animates a humanoid: the legs by their own layer, the fighting by a stance that depends on the
 * weapons held. SetBattleType keeps the stance in anBattleType_, where attacks, blocks and reloads
 * look it up; GetBattleAnimation only works one out from the weapons and stores nothing, so a
 * change of weapons has no effect here until the stance is set. Blocks, evasions and hits are held
 * back by the lock of the base class and also by crawling. Walking and strafing share the legs
 * layer through SetMove and IsStreif.
 */
#include "client/battle/hits/animation/CombatHumanoidAnimation.h"

#include <fmt/format.h>

#include "client/battle/hits/WeaponParameters.h"
#include "client/battle/hits/animation/AnimationExt.h"
#include "client/battle/hits/animation/MeleeMotion.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/navigation/PathShowerSystem.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "platform/animation/Animator.h"
#include "platform/navigation/NavAgent.h"
#include "platform/world/effects/Trail.h"

namespace Trelvane::Client
{
    namespace
    {
        const AnimatorName MoveTypeName("MoveType");

        constexpr float LeastSpeed = 0.001f;
        constexpr float StreifTime = 0.4f;
        // The number of the side is added to the base: side 2 gives 102 for a strafe and 112 for a
        // jump. The two ranges stay apart as long as the sides are numbered below ten.
        constexpr int FirstStreif = 100, FirstJump = 110; // numbers of "EvasionType", for each side
        constexpr float AnswerPace = 2;                   // a block or an evasion takes half the time of a blow

        // The numbers of "BlockType" that suit a stance: the first, and the end.
        std::pair<int, int> BlocksOf(EBattleAnimation stance)
        {
            using enum EBattleAnimation;
            // The end is not drawn itself: Sword picks from 10 to 14, and StuffShield, with 40 and
            // 41, has only 40. A stance without a range of its own takes 0 to 2.
            switch (stance)
            {
            case Sword: return {10, 15};
            case SwordTwoHand:
            case StaffTwoHand: return {20, 24};
            case SwordShield: return {30, 32};
            case StuffShield: return {40, 41};
            case RiffleShield: return {50, 51};
            case SwordSword: return {60, 61};
            default: return {0, 3};
            }
        }

        std::optional<int> ReloadOf(EBattleAnimation stance)
        {
            using enum EBattleAnimation;
            // No value means that the stance shows no reloading. Zero could not say this, since it
            // is the number for crawling.
            switch (stance)
            {
            case Staff:
            case Spear:
            case Bow:
            case HalberdTwoHand:
            case StuffStuff: return std::nullopt;
            case RiffleRiffle: return 1;
            case RiffleShield:
            case RiffleSword: return 3;
            case SwordRiffle: return 4;
            case Crawl: return 0;
            default: return 5;
            }
        }

        // The number of "MagicShoot"; none leaves it.
        std::optional<int> MagicPoseOf(EBattleAnimation weapon, EBattleAnimation stance)
        {
            using enum EBattleAnimation;
            // The weapon that casts decides first, and the stance matters only for Sword and
            // Staff: a Staff gives 3 in StuffStuff and 2 in any other stance.
            switch (weapon)
            {
            case Sword: return stance == SwordHalberd ? 6 : stance == SwordStuff ? 5 : std::optional<int>();
            case Staff: return stance == StuffStuff ? 3 : 2;
            case Spear:
            case Halberd:
            case HalberdTwoHand: return 1;
            case Bow: return 4;
            default: return 2;
            }
        }
    }

    CombatHumanoidAnimation::CombatHumanoidAnimation(Client::Person& person) : CombatAnimation(person)
    {
        // If the animator is already there, the figure begins with the legs layer off and root
        // motion on.
        SetMove(false);
    }

    // ---- walking ----

    void CombatHumanoidAnimation::SetMove(bool move)
    {
        IsMoving = move;
        if (auto* animator = GetAnimator())
        {
            // The legs layer and root motion exclude each other: while the legs walk on their
            // layer, the animation must not push the figure as well. A strafe or a crawl keeps
            // root motion, even when the unit is moving.
            const bool legsWalk = move && !IsStreif && GetMoveTypeBattle() != EMoveTypeAnimation::Crawl;
            animator->SetLayerWeight(LegsLayer, legsWalk ? 1 : 0);
            animator->UsesRootMotion = !legsWalk;
        }
    }

    void CombatHumanoidAnimation::Move(float speed)
    {
        // A stop is not shown at once, so that a short halt does not make the legs flicker. Each
        // frame with a speed above 0.001 sets the count back to zero, and only after StopTime
        // without such speed does SetMove end the walk.
        if (speed > LeastSpeed)
        {
            SetMove(true);
            stopMoving_ = 0;
        }
        else if (stopMoving_ >= StopTime)
            SetMove(false);
        else if (auto* animator = GetAnimator())
        {
            stopMoving_ += Clock::FrameSeconds();
            // The weight stays full until the last quarter of a second and then falls: with 0.1
            // seconds left it is at most 0.4. Taking the smaller value means that this can only
            // lower the weight, so legs that a strafe has switched off stay off.
            animator->SetLayerWeight(LegsLayer,
                                     std::min(animator->LayerWeight(LegsLayer), Clamp01((StopTime - stopMoving_) * 4)));
        }
    }

    void CombatHumanoidAnimation::DoNotMove()
    {
        // A unit that is still walking is left alone, and an agent is stopped only while it stands
        // on the mesh.
        if (NavAgent* agent = Person->Agent; !IsMoving && agent && agent->IsOnMesh())
            agent->IsStopped = true;
    }

    void CombatHumanoidAnimation::SetMoveTypeBattle(EMoveTypeAnimation moveType)
    {
        SetInt(MoveTypeName, ToNumber(moveType));
    }

    EMoveTypeAnimation CombatHumanoidAnimation::GetMoveTypeBattle() const
    {
        // The animator holds the only copy of the move type, so a unit without one reads as type
        // 0.
        const auto* animator = GetAnimator();
        return static_cast<EMoveTypeAnimation>(animator ? animator->GetInt(MoveTypeName) : 0);
    }

    // ---- the stance ----

    EBattleAnimation CombatHumanoidAnimation::GetBattleAnimation() const
    {
        using EStance = EBattleAnimation;
        const auto* profile = Person->CombatProfile.get();
        // For mixed pairs the right hand decides: a gun there gives RiffleSword, and otherwise the
        // same pair is SwordRiffle. Without a profile or a known pair, the weapon in the right
        // hand names the stance, and an empty hand gives No.
        switch (profile ? profile->WeaponCombination : EWeaponCombination::None)
        {
        case EWeaponCombination::SwordRiffle:
            return profile->RightHand.AttackType == EAttackType::Ranged ? EStance::RiffleSword : EStance::SwordRiffle;
        case EWeaponCombination::SwordStaff:
            return profile->RightHand.AttackType == EAttackType::Magic ? EStance::StuffSword : EStance::SwordStuff;
        case EWeaponCombination::SwordShield: return EStance::SwordShield;
        case EWeaponCombination::RiffleShield: return EStance::RiffleShield;
        case EWeaponCombination::StaffShield: return EStance::StuffShield;
        case EWeaponCombination::SwordSword: return EStance::SwordSword;
        case EWeaponCombination::RiffleRiffle: return EStance::RiffleRiffle;
        case EWeaponCombination::StaffStaff: return EStance::StuffStuff;
        default: const auto* weapon = Person->GetWeapon(EHand::Right); return weapon ? weapon->BattleType : EStance::No;
        }
    }

    void CombatHumanoidAnimation::SetBattleType(EBattleAnimation animation)
    {
        // Who crawls goes on crawling, whatever he takes into his hands.
        anBattleType_ = Person->State() == EPersonState::Crawl ? EBattleAnimation::Crawl : animation;
        // For a dead unit the stance is stored but not shown, because this form of Animation turns
        // the dead away.
        Animation("Equip", "BattleType", ServerComponentsExt::ToAnimationId(anBattleType_));
    }

    bool CombatHumanoidAnimation::TrySetBattleType(EBattleAnimation animation)
    {
        // Asking for the stance that is already stored does nothing, so "Equip" is not played
        // again.
        if (animation == anBattleType_)
            return false;
        SetBattleType(animation);
        return true;
    }

    // ---- attacks ----

    float CombatHumanoidAnimation::SetAnimSpeed(float coef)
    {
        // AttackSpeed is used as the seconds one blow takes, and the animator gets the inverse: 2
        // seconds give a speed of 0.5 with a coef of 1, and 1 with a coef of 2. At zero or below
        // the speed is left as it was, which avoids the division. The seconds go back to the
        // caller, who times the trail with them.
        const float seconds = Person->CombatProfile->Attack.AttackSpeed.GetValue();
        if (auto* animator = GetAnimator(); animator && seconds > 0)
            animator->SetFloat("AnimSpeed", coef / seconds);
        return seconds;
    }

    // A unit that is armed wrongly says so, for whoever made its template.
    WeaponParameters* CombatHumanoidAnimation::WeaponOrComplain(EHand hand) const
    {
        // A hand beyond the end of the list and an empty place in it both give null, with a
        // different complaint for each. Callers have to stop on null.
        const auto& weapons = Person->CurWeaponParams;
        const auto index = static_cast<size_t>(hand);
        if (index < weapons.size() && weapons[index])
            return weapons[index];
        const auto complaint = index < weapons.size() ? "У меня не указано оружие в руке " + NameOf(hand)
                               : weapons.empty()      ? "У меня не настроены оружия!"
                                                      : "У меня не настроена рука: " + NameOf(hand);
        if (index < weapons.size())
            Log::Error(
                fmt::format("{0}: {1}.Person.CurWeaponParams[{2}] == null", complaint, Person->ToText(), NameOf(hand)));
        else
            Log::Error(fmt::format("{0} {1}.CurWeaponParams.Length={2}, hand={3}", complaint, Person->ToText(),
                                   weapons.size(), NameOf(hand)));
        Person->ShowReplica(complaint);
        return nullptr;
    }

    void CombatHumanoidAnimation::AnAttackMelee(EHand hand, bool manyTargets, bool dynamic)
    {
        // The lock and the sound come before the tests below, so a blow that ends early, for a
        // change of clothes or a missing weapon, still holds back reactions.
        Lock(AttackTime);
        AudioCollection::PlayAttackSound(*Person, hand);
        if (Person->IsChangingClothes())
            return;
        const auto* weapon = WeaponOrComplain(hand);
        if (!weapon)
            return;

        const float seconds = SetAnimSpeed(1);
        // With a left weapon present, the last entry of the list is taken for it. The motion is
        // chosen from the struck weapon, this one and the stance together.
        const WeaponParameters* last = Person->HasLeftWeapon() ? Person->CurWeaponParams.back().Get() : nullptr;
        if (const auto motion = MeleeMotion::Of(weapon->BattleType,
                                                last ? std::optional(last->BattleType) : std::nullopt, anBattleType_))
        {
            if (motion->IsMakeshift)
                EngineLog::Once(ELogLevel::Warning, "Не задана анимация на тип боя: " + NameOf(anBattleType_));
            // Mirroring lets one set of motions serve both hands. The flag is written for either
            // hand, since a right blow after a left one has to clear it.
            Animation("Mirror", hand == EHand::Left);
            Animation(motion->Trigger, "AttackType", motion->Pick(manyTargets, dynamic));
        }
        // What follows concerns only the player's own unit: the trail of the blade, standing still
        // for the blow, and removing the path that was shown.
        if (!Person->IsMainPlayer)
            return;
        // A blade beside something in the other hand.
        if (last && (weapon->BattleType == EBattleAnimation::Dagger || weapon->BattleType == EBattleAnimation::Sword))
            EmitTrail(*weapon, seconds);
        DoNotMove();
        if (PathShowerSystem::I)
            PathShowerSystem::I->ClearAndHide();
    }

    void CombatHumanoidAnimation::EmitTrail(const WeaponParameters& weapon, float seconds)
    {
        auto* trail = weapon.GetComponentBelow<Trail>();
        if (!trail)
            return;
        trail->Emits = true;
        // The seconds come from SetAnimSpeed, so the trail is switched off when the blow should be
        // over.
        Dock::SetDelay(trail, seconds, [trail] { trail->Emits = false; });
    }

    void CombatHumanoidAnimation::AnAttackRangedMagic(EHand hand)
    {
        Lock(AttackTime);
        // A magic attack begins only while "MagicShoot" is 0, so a pose that is still set is not
        // replaced halfway. The lock has been taken by then, whether or not an attack is shown.
        if (Person->AllowedAttackType == EAttackType::Ranged)
            AnAttackRanged();
        else if (const auto* animator = GetAnimator(); animator && animator->GetInt("MagicShoot") == 0)
            AnAttackMagic(hand);
    }

    void CombatHumanoidAnimation::AnAttackRanged()
    {
        // The stances listed here have triggers of their own; the rest share "AttackRanged" with a
        // random choice of two.
        switch (anBattleType_)
        {
        case EBattleAnimation::RiffleRiffle: return Animation("Attack2Guns");
        case EBattleAnimation::RiffleShield:
        case EBattleAnimation::RiffleSword: return Animation("AttackGunSwordRange");
        case EBattleAnimation::SwordRiffle: return Animation("AttackSwordGunRange");
        default: AnimationRandom("AttackRanged", "AttackType", 2);
        }
    }

    void CombatHumanoidAnimation::AnAttackMagic(EHand hand)
    {
        const auto* weapon = WeaponOrComplain(hand);
        if (!weapon)
            return;
        // The pose is written before the trigger, and when there is none for this weapon and
        // stance the attack goes out with the number already set.
        if (const auto pose = MagicPoseOf(weapon->BattleType, anBattleType_))
            SetMagicShoot(*pose);
        Animation("AttackMagic");
    }

    void CombatHumanoidAnimation::SetMagicShoot(int type)
    {
        SetInt("MagicShoot", type);
    }

    void CombatHumanoidAnimation::AnAbility(EHand hand, ESpecialAnimation animType, float time)
    {
        Animation("Mirror", hand == EHand::Left);
        // The lock lasts as long as the caller says, so that reactions wait for the whole ability
        // and not just for AttackTime.
        Lock(time);
        if (auto* animator = GetAnimator())
            AnimationExt::SetAnimation(*animator, animType);
    }

    // ---- answers ----

    bool CombatHumanoidAnimation::IsBusy() const
    {
        // Crawling counts as busy because the motions of blocks, evasions and hits would pull the
        // figure out of it.
        return IsAttackAnimating() || GetMoveTypeBattle() == EMoveTypeAnimation::Crawl;
    }

    void CombatHumanoidAnimation::Evasion()
    {
        // Type 0 is the plain evasion, apart from the numbers of strafes and jumps. The method is
        // not virtual in the base class, so a call through CombatAnimation gets the version there,
        // which also plays a sound.
        Animation("EvasionTrigger", "EvasionType", 0);
    }

    void CombatHumanoidAnimation::Block()
    {
        // Takes one of the common blocks whatever the stance is, and does not ask whether the unit
        // is busy; AnBlock does both.
        AnimationRandom("BlockTrigger", "BlockType", BlocksOf(EBattleAnimation::No).second);
    }

    void CombatHumanoidAnimation::AnBlock()
    {
        if (IsBusy())
            return;
        // The faster pace stays in the animator until the next SetAnimSpeed, which is why blows
        // and hits set it back to 1.
        SetAnimSpeed(AnswerPace);
        AudioCollection::PlayBlockSound(*Person);
        const auto [first, end] = BlocksOf(anBattleType_);
        Animation("BlockTrigger", "BlockType", Chance::Source().Next(first, end));
    }

    void CombatHumanoidAnimation::AnEvasion()
    {
        if (IsBusy())
            return;
        SetAnimSpeed(AnswerPace);
        Evasion();
    }

    void CombatHumanoidAnimation::AnDamage(EHitSideAnimation side)
    {
        constexpr int hitsFromFront = 7, stepOfSides = 10;
        if (IsBusy())
            return;
        SetAnimSpeed(1);
        // A hit pins a unit that stands; one that is moving walks on.
        DoNotMove();
        // From the front one of 0 to 6 is drawn. Other sides have a single motion each, at ten
        // times their number, so side 2 gives 20.
        Animation("DamageTrigger", "HitSide",
                  side == EHitSideAnimation::Front ? Chance::Source().Next(hitsFromFront)
                                                   : stepOfSides * ToNumber(side));
    }

    void CombatHumanoidAnimation::AnReload()
    {
        // The sound is heard even for stances that show no reloading, and neither the lock nor
        // crawling is asked.
        AudioCollection::PlayBattleSound(Person->GetObject(), AudioCollection::BattleReload);
        if (const auto type = ReloadOf(anBattleType_))
            Animation("Reload", "ReloadType", *type);
    }

    // ---- moves ----

    int CombatHumanoidAnimation::AnAimDirection() const
    {
        const auto* animator = GetAnimator();
        return animator ? animator->GetInt("AimDirection") : 0;
    }

    void CombatHumanoidAnimation::SetAimDirection(int direction)
    {
        SetInt("AimDirection", direction);
    }

    void CombatHumanoidAnimation::AnRobotDeath()
    {
        // The legs layer has to be off first, or the legs would go on walking over the death
        // motion.
        SetMove(false);
        Animation("RobotDeath");
    }

    void CombatHumanoidAnimation::AnJump(bool jump)
    {
        Animation("Jump", jump);
    }

    void CombatHumanoidAnimation::AnJump(EHitSideAnimation side)
    {
        Animation("EvasionTrigger", "EvasionType", FirstJump + ToNumber(side));
    }

    void CombatHumanoidAnimation::AnStreif(EHitSideAnimation side)
    {
        // While the flag is set, Move can still report walking, but SetMove keeps the legs layer
        // off, so the strafe has the whole body for 0.4 seconds.
        IsStreif = true;
        SetMove(false);
        Animation("EvasionTrigger", "EvasionType", FirstStreif + ToNumber(side));
        Dock::SetDelay(Person, StreifTime,
                       [person = Person.Get()]
                       {
                           // The animation is looked up again through the unit, because by the
                           // time the delay ends the unit may no longer have one.
                           if (person->CombatHumanoidAnim)
                               person->CombatHumanoidAnim->IsStreif = false;
                       });
    }

    void CombatHumanoidAnimation::SetIdle()
    {
        Animation("Idle");
    }

    void CombatHumanoidAnimation::StartGalop()
    {
        Animation("Galop");
    }
}
