/*
 * Gives a boss his beat and his flight. OnFrame counts down the special attack's timer on every
 * frame, but only once a second lets a derived class act through Updater and then checks whether
 * he should flee. ForceRun decides whether a new run may replace the current one, and TryRun
 * carries it out, waiting first for the timer. A run suspends Updater for as long as Runing is
 * set. The remaining methods are helpers for the attacks of derived classes.
 */
#include "client/battle/bosses/BossController.h"

#include "base/Records.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hero/Detector.h"
#include "client/battle/hits/animation/CombatAnimationBosses.h"
#include "client/battle/units/Person.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/audio/AudioManager.h"
#include "common/terra/BaseTerra.h"
#include "platform/maths/Chance.h"
#include "platform/sound/SoundSource.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{
    RECORDS(BossController)

    void BossController::OnWake()
    {
        constexpr float toMesh = 3;

        BaseBoss::OnWake();
        runPoint_ = GlobalGridController::GetNavMeshHit(Position(), toMesh);
    }

    void BossController::OnStart()
    {
        BaseBoss::OnStart();
        person_->InitAnimator(MakeRef<CombatAnimationBosses>(*person_));
    }

    void BossController::OnFrame()
    {
        // Counted before the once-a-second gate, or the timer would lose the time of the skipped
        // frames.
        SpecAttackTimer -= Clock::FrameSeconds();
        if (!second_.Frame() || IsDeath)
            return;
        // CanEscape reads the profile without a check of its own, so nothing below may run without
        // one.
        if (!person_->CombatProfile)
            return Log::Error("CombatProfile IS NULL!!!!!!!! " + Name());
        if (person_->IsCanAttack && !person_->IsDead() && !IsRuningNow())
            Updater();
        // After Updater on purpose of order: if a leap has just begun, its timer is already set
        // and the flight waits for it to end.
        TryEscape();
    }

    void BossController::TryEscape()
    {
        if (CanEscape())
            ForceRun(EBossRuningType::LowHp);
    }

    bool BossController::InCastle(Vector3 position)
    {
        const auto* terra = ServerComponentsExt::GetTerra(position);
        // Where no terra is found, the place counts as outside a castle.
        return terra && terra->Data->GetSpecialTerraType() == ESpecialTerra::Castle;
    }

    Ref<TerraBoss> BossController::CheckCastle() const
    {
        return GlobalMapGenerator2::Model ? GlobalMapGenerator2::Model->GetBoss(person_->Id) : nullptr;
    }

    bool BossController::CanEscape() const
    {
        // The limit itself is not enough: at 0.30 of his health he stays, at 0.29 he flees. In the
        // castle he has nowhere better to go.
        return !IsRuningNow() && !IsDontEscape && person_->CombatProfile->IsEscape &&
               person_->GetHealthCoef() < RuninigHpLimit && !InCastle();
    }

    void BossController::ForceRun(EBossRuningType type)
    {
        if (IsDeath || person_->IsDead())
            return;
        if (Runing)
        {
            // A return home yields to nothing, and a flight is not begun twice. Only a return home
            // may replace a flight, which is ended first.
            if (Runing->RuningType == EBossRuningType::Vosvratka || type == EBossRuningType::LowHp)
                return;
            BrakeRuning();
        }
        StartRun(type, TryRun(type));
    }

    Routine BossController::TryRun(EBossRuningType type)
    {
        constexpr float lookInterval = 0.5f;

        // A special attack is never cut short.
        co_await Until{[this] { return CanSpecial(); }};
        // Asked after the wait, since the answer may have changed by then. A boss without land
        // here goes straight back to the fight.
        if (!CheckCastle())
            co_return BrakeRuning();
        ShowRunEffect();
        if (type == EBossRuningType::Vosvratka)
            co_return co_await enemy_->TryRunBossVozvratka();
        co_await enemy_->TryRunBossLowHP(
            runPoint_, [this] { return InCastle(); }, [this] { BrakeRuning(); }, lookInterval);

        // He has got away unseen. Where his way ends he is ready to fight again.
        co_await Until{[this] { return enemy_->Agent->Velocity() == Vector3::Zero; }};
        BrakeRuning();
    }

    bool BossController::Sees(Person& target) const
    {
        return Detector::CheckTarget(*person_, &target).has_value();
    }

    Vector3 BossController::GroundAt(Vector3 point)
    {
        Vector3 ground;
        return SceneComponentsExt::GetPositionOnTerra(point, ground) ? ground : point;
    }

    void BossController::SwichStateIfNotDeath(EPersonState state)
    {
        // A dead person keeps his state, even if a routine still asks for another.
        if (!person_->IsDead())
            person_->SetState(state);
    }

    void BossController::Hold()
    {
        // This also keeps OnFrame from calling Updater until Release.
        person_->IsCanAttack = false;
        SwichStateIfNotDeath(EPersonState::Cast);
        enemy_->SetMoveTypeNotMove();
    }

    void BossController::Release()
    {
        enemy_->SetMoveTypeFreeMove();
        person_->IsCanAttack = true;
        SwichStateIfNotDeath(EPersonState::Wait);
    }

    void BossController::BossStepsSound(const std::string& sound)
    {
        constexpr float pitchSpread = 0.1f, volume = 2;

        if (!AudioManager::I)
            return;
        // Made at the first step and used again for the later ones. The pitch varies between 0.9
        // and 1.1, so the steps do not all sound alike.
        if (!walkSource_)
            walkSource_ = &GetObject().AddComponent<SoundSource>();
        walkSource_->Pitch = 1 + Chance::Source().Between(-pitchSpread, pitchSpread);
        AudioCollection::Set3dParametrs(*walkSource_, AudioCollection::CombatDistance());
        AudioManager::I->Play3DSound(sound, *walkSource_, volume, EChannel::FX);
    }
}
