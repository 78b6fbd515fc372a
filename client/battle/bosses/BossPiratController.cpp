/*
 * Runs one of two linked bosses, each of whom can bring the other back. The one with IsFirst
 * spawns the second in OnStart, links both ways, and alone decides for the pair how they keep
 * apart. Updater starts a spell through Aby, which leaves its effect in special_ until OnStopCast
 * runs or drops it; EndSpecial then gives movement back. A fatal blow passes through PreDamage,
 * which swaps the unit for a corpse while the other stands, and RiseSinc on the standing one
 * undoes that.
 */
#include "client/battle/bosses/BossPiratController.h"

#include "base/Records.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hits/SpellCast.h"
#include "client/battle/hits/animation/CombatAnimation.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/TargetsList.h"
#include "client/core/Dock.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "common/equipment/abilities/Spell.h"
#include "common/equipment/abilities/SpellList.h"
#include "common/terra/BaseTerra.h"
#include "platform/animation/Animator.h"
#include "platform/animation/Joints.h"
#include "platform/maths/Chance.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    RECORDS(BossPiratController, PiratesRisenSincHelper)

    namespace
    {
        constexpr int HealMotion = 0, RaiseMotion = 1;
        constexpr const char* Casting = "Special";
    }

    void BossPiratController::OnWake()
    {
        constexpr float secondsBetweenSpells = 5;

        BossController::OnWake();
        IsDontEscape = true;
        ReloadTime = secondsBetweenSpells;
    }

    // Rise relies on this: it sets IsAlive before it activates the object, and the enabling that
    // follows takes back the immortality given in PreDamage.
    void BossPiratController::OnEnable()
    {
        if (IsAlive)
            person_->IsImmortal = false;
    }

    void BossPiratController::OnStart()
    {
        BossController::OnStart();
        person_->OnPreDie.Add(this, &BossPiratController::PreDamage);
        person_->OnStopCast.Add(this, &BossPiratController::OnStopCast);
        person_->CombatAnim->OnAttack = Lifetime(this).Guard([this] { Play(AudioCollection::PiratCut); });
        // IsFirst has to be off on the spawned BossPirat2, or each new pirate with a spawn point
        // would bring yet another.
        if (!IsFirst || !enemy_->SpawnPoint)
            return;
        OtherPirat =
            enemy_->SpawnPoint->InstantiateMob(Position(), EMob::BossPirat2, -1)->GetComponent<BossPiratController>();
        OtherPirat->OtherPirat = this;
        // When one is taken off the map alive, the other goes with him, also if he lies and waits to be raised.
        const auto bind = [](BossPiratController& one, BossPiratController& other)
        {
            one.person_->OnRemove.Add(&other,
                                      [&other]
                                      {
                                          if (!other.IsDeath)
                                              other.DestroyObject();
                                      });
        };
        bind(*this, *OtherPirat);
        bind(*OtherPirat, *this);
    }

    Ref<TerraBoss> BossPiratController::CheckCastle() const
    {
        // Both pirates ask for EMob::BossPirat, so the second one shares the entry of the first.
        return GlobalMapGenerator2::Model ? GlobalMapGenerator2::Model->GetBoss(EMob::BossPirat) : nullptr;
    }

    void BossPiratController::Updater()
    {
        constexpr float wounded = 0.6f;

        // One of them handles the pair, so the two do not give each other conflicting orders.
        if (IsFirst)
            KeepDistance();
        if (!CanSpecial() || person_->State() == EPersonState::Cast)
            return;
        // Spent even if neither spell is needed, so a fresh wound may wait up to 5 seconds for the
        // next look. Raising goes before healing: at 0.5 health with the other down, he raises.
        SpecAttackTimer = ReloadTime;
        if (OtherIsDeath())
            Aby(EAbility::PirateRisen, [this] { Resurection(); });
        else if (person_->GetHealthCoef() < wounded)
            Aby(EAbility::PirateHeal, [this] { HealSelf(); });
    }

    void BossPiratController::SpawnEffect(int number)
    {
        if (number == Steps)
            BossStepsSound(AudioCollection::GetPyratSteps());
    }

    // ---- keeping apart ----

    void BossPiratController::KeepDistance()
    {
        constexpr float tooClose = 3;

        // While either of them is moving off, casting or running, his movement belongs to that
        // action, and the orders below would break it.
        if (!OtherPirat || OtherIsDeath() || isMoveAway_ || isAnimateCast_ || !CameraSystem::IsInScreen(Position(), 0))
            return;
        if (OtherPirat->isMoveAway_ || OtherPirat->isAnimateCast_ || OtherPirat->IsRuningNow())
            return;
        if (Vector3::Distance(Position(), OtherPirat->Position()) < tooClose)
            return SwichBehevior();
        enemy_->SetMoveTypeFreeMove();
        OtherPirat->enemy_->SetMoveTypeFreeMove();
    }

    void BossPiratController::SwichBehevior()
    {
        if (CompareTargets())
            return SetRangerAndMelee();
        // Without a common target a coin decides. Exactly one of the two becomes the shooter, and
        // he is the one who moves off.
        const bool isRanged = Chance::Source().NextDouble() > 0.5;
        enemy_->IsRange = isRanged;
        OtherPirat->enemy_->IsRange = !isRanged;
        (isRanged ? this : OtherPirat.Get())->MoveAway();
    }

    bool BossPiratController::CompareTargets() const
    {
        const auto* target = person_->TargetsList->MainPerson();
        // False also when neither has a target, so SetRangerAndMelee may dereference both main
        // targets without a check.
        return target && target == OtherPirat->person_->TargetsList->MainPerson();
    }

    // The farther one shoots.
    void BossPiratController::SetRangerAndMelee()
    {
        const auto& target = *person_->TargetsList->MainPerson();
        // At 6 and 4 from the target, the one at 6 shoots. At equal distances the other one does.
        const bool isFarther = person_->GetDistance(target) > OtherPirat->person_->GetDistance(target);
        (isFarther ? this : OtherPirat.Get())->SwichToRange();
        (isFarther ? OtherPirat.Get() : this)->SwichToMelee();
    }

    void BossPiratController::SwichToMelee()
    {
        SetAttack(false);
    }

    void BossPiratController::SwichToRange()
    {
        SetAttack(true);
        MoveAway();
    }

    void BossPiratController::SetAttack(bool isRanged)
    {
        // Needs a main target, which holds because the only way here is through CompareTargets.
        // The permissions belong to this one target entry, while IsRange and AttackInMove apply to
        // the pirate himself.
        auto& entry = *person_->TargetsList->MainTarget();
        entry.AllowMeleeAttack = !isRanged;
        entry.AllowRangeAttack = isRanged;
        enemy_->IsRange = isRanged;
        person_->CombatProfile->AttackInMove = !isRanged;
    }

    void BossPiratController::MoveAway()
    {
        constexpr float shootingDistance = 7;
        CorutineStart(AttackAfterMoveAway(shootingDistance));
    }

    Routine BossPiratController::AttackAfterMoveAway(float distance)
    {
        constexpr int tries = 30, checks = 20;
        constexpr float arrived = 0.5f;
        constexpr Seconds interval{0.1f};

        // Set before the first wait, so that KeepDistance does not start a second retreat over
        // this one.
        isMoveAway_ = true;
        const auto point = ClientPositionExt::TryOnUnitCircle(OtherPirat->Position(), distance, tries);
        enemy_->SetMoveTypeToPointNoFight(point);
        // Gives up after 20 checks of 0.1 seconds, about 2 seconds, so an unreachable point cannot
        // hold him for long; within 0.5 of it he counts as arrived.
        for (int i = 0; i < checks && Vector3::Distance(Position(), point) >= arrived; ++i)
            co_await interval;
        isMoveAway_ = false;
        // A cast or a run may have begun during the waits and set its own way of moving, which
        // must not be overwritten.
        if (!isAnimateCast_ && !IsRuningNow())
            enemy_->SetMoveTypeFreeMove();
    }

    // ---- spells ----

    void BossPiratController::Aby(EAbility ability, std::function<void()> special)
    {
        if (person_->TryCastSpell(*SpellList::Get(ability), nullptr))
            DifferentlySpecial(std::move(special));
    }

    void BossPiratController::DifferentlySpecial(std::function<void()> special)
    {
        constexpr float sphereDelay = 0.5f;

        isAnimateCast_ = true;
        special_ = std::move(special);
        person_->CombatAnim->Animation(Casting, true);
        enemy_->SetMoveTypeNotMove();
        RevivalEffect->Play();
        Delay(sphereDelay,
              [this]
              {
                  Sphere->Play();
                  Play(AudioCollection::PiratResurectionSphere);
              });
    }

    void BossPiratController::OnStopCast(bool hasComeOff)
    {
        RevivalEffect->Stop();
        // Emptied before it is called, so one cast cannot run its effect twice. The effects call
        // EndSpecial themselves, a second later; a cast broken off gets there at once.
        const auto special = std::exchange(special_, nullptr);
        if (hasComeOff && special)
            special();
        else
            EndSpecial();
    }

    void BossPiratController::HealSelf()
    {
        Heal->Play();
        Play(AudioCollection::PiratTreat);
        person_->CombatAnim->AnSpecAttack(HealMotion);
        person_->Regen(1);
        Dock::SetDelay(this, 1, [this] { EndSpecial(); });
    }

    void BossPiratController::Resurection()
    {
        // The other may have risen or gone while the cast lasted. This method does not raise him
        // itself: the motion started below leads to the animation state whose
        // PiratesRisenSincHelper calls RiseSinc.
        if (!OtherIsDeath())
            return EndSpecial();
        FlyExpl->Play();
        Play(AudioCollection::PiratResurectionExplosion);
        person_->CombatAnim->AnSpecAttack(RaiseMotion);
        Dock::SetDelay(this, 1, [this] { EndSpecial(); });
    }

    void BossPiratController::EndSpecial()
    {
        person_->CombatAnim->Animation(Casting, false);
        if (!IsDeath)
            RefreshState();
    }

    void BossPiratController::RefreshState()
    {
        // Cleared here as well as in AttackAfterMoveAway, because PreDamage may stop that
        // coroutine before its end. A flag left on would keep KeepDistance idle for both pirates
        // after Rise.
        isMoveAway_ = false;
        isAnimateCast_ = false;
        enemy_->IsRotateToTarget = true;
        Release();
    }

    // ---- falling and rising ----

    void BossPiratController::PreDamage()
    {
        // With the other missing, down or dead there is nobody to raise him, so nothing is held
        // back and the blow takes its course. IsAlive keeps a pirate who is already down from
        // falling again.
        if (!OtherPirat || OtherIsDeath() || OtherPirat->IsDeath || !IsAlive)
            return;
        constexpr float lastBreath = 0.1f;

        // Stopped with false, so OnStopCast drops the pending effect instead of running it.
        if (person_->Cast)
            person_->Cast->StopCast(false);
        StopBossCorutines();
        Runing.reset();
        IsAlive = false;
        person_->IsImmortal = true; // the blow that has come is dropped
        person_->SetState(EPersonState::Dead);
        for (const auto& attacker : person_->BoundedPersonsAll())
            attacker->TargetsList->Remove(*person_);
        person_->SetHealthCoef(lastBreath);
        LeaveCorpse();
        SetActive(false);
    }

    // His likeness, without anything that acts.
    void BossPiratController::LeaveCorpse()
    {
        // Cloned inactive, so that the copied controller and the other acting parts do not start
        // before they are removed.
        auto& corpse = *Clone(&GetObject(), {.Parent = GetObject().Parent(), .IsInactive = true});
        // Walks over a copy of the list, since DestroyNow takes parts out of the original during
        // the loop.
        for (const auto& part : std::vector(corpse.Components()))
            if (!dynamic_cast<Transform*>(part.get()) && !dynamic_cast<Animator*>(part.get()) &&
                !dynamic_cast<Joints*>(part.get()))
                part->DestroyNow();
        corpse.SetActive(true);
        Person::AnimateDeathAndDestroy(*corpse.GetComponent<Animator>(), person_->Size);
        AudioCollection::PlayBattleSound(corpse, AudioCollection::PiratDeath);
        corpse_ = &corpse;
    }

    void BossPiratController::RiseSinc(Vector3 position)
    {
        if (!OtherIsDeath())
            return;
        // Moved while still inactive, so he does not show up first where he fell.
        OtherPirat->GetTransform().SetPosition(position);
        OtherPirat->Rise();
    }

    void BossPiratController::Rise()
    {
        if (corpse_)
            corpse_->Destroy();
        IsAlive = true;
        person_->SetStateForce(EPersonState::Wait);
        SetActive(true);
        person_->SetHealthCoef(1);
        person_->CombatAnim->Animation("Descent");
        RefreshState();
    }

    void BossPiratController::BossOnDie()
    {
        BossController::BossOnDie();
        Play(AudioCollection::PiratDeath);
        if (OtherIsDeath()) // nobody is left to raise him
            OtherPirat->DestroyObject();
    }

    void PiratesRisenSincHelper::OnEnter(Animator& animator, const StateMoment&)
    {
        // The animator is that of the pirate who casts, so the fallen one gets up at the caster's
        // root position.
        if (auto* pirate = animator.GetComponent<BossPiratController>())
            pirate->RiseSinc(animator.RootPosition());
    }
}
