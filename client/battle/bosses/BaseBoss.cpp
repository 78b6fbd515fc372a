/*
 * Keeps a boss's unit, brain, routines and current run in step. OnWake finds the unit and brain
 * that the other methods use, and OnStart marks the brain as a boss's and subscribes to the death.
 * Routines begun through CorutineStart are remembered, so that death or destruction can stop them.
 * StartRun records a run in Runing, and BrakeRuning clears it and returns him to the fight.
 */
#include "client/battle/bosses/BaseBoss.h"

#include "base/Records.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "platform/objects/Clone.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    RECORDS(BaseBoss)

    void BaseBoss::OnWake()
    {
        person_ = GetComponent<Person>();
        enemy_ = GetComponent<EnemyProfile>();
        second_ = FrameSkiper(1);
    }

    void BaseBoss::OnStart()
    {
        person_->OnDie.Add(this, [this](Person&, Person*) { BossOnDie(); });
        enemy_->IsBoss = true;
        enemy_->IsNoHide = true;
    }

    void BaseBoss::BossOnDie()
    {
        IsDeath = true;
        StopBossCorutines();
        Runing.reset();
        if (runEffect_)
            runEffect_->Destroy();
    }

    RoutineLink BaseBoss::CorutineStart(Routine routine)
    {
        // Finished links are dropped at each start, so the list does not grow through a long
        // fight.
        std::erase_if(bossCoroutines_, [](const auto& started) { return started.IsDone(); });
        const auto started = FrameLoop::Hub().Run(std::move(routine));
        bossCoroutines_.push_back(started);
        return started;
    }

    void BaseBoss::StopBossCorutines()
    {
        // The list is emptied before the first Stop, so a routine started meanwhile cannot upset
        // the loop.
        for (const auto& routine : std::exchange(bossCoroutines_, {}))
            routine.Stop();
    }

    void BaseBoss::StartRun(EBossRuningType type, Routine run)
    {
        // Recorded before it starts, because the run's first stretch may already call BrakeRuning.
        // Runing is then empty, and storing the link would leave him running for ever with no run
        // behind it.
        Runing = BossRuning{type, {}};
        const auto started = CorutineStart(std::move(run));
        if (Runing) // it may be over before its first wait
            Runing->Runing = started;
    }

    void BaseBoss::BrakeRuning()
    {
        person_->StopGalop();
        person_->SetState(EPersonState::Wait);
        person_->IsCanAttack = true;
        enemy_->SetMoveTypeFreeMove();
        enemy_->IsRotateToTarget = true;
        if (const auto run = std::exchange(Runing, std::nullopt))
            run->Runing.Stop();
        if (runEffect_)
            std::exchange(runEffect_, nullptr)->Destroy();
    }

    void BaseBoss::ShowRunEffect()
    {
        if (!runEffect_)
            runEffect_ = Clone(PrefabExt::GetPrefab(EVisualEffect::FearSkull),
                               {.Parent = &GetObject(), .Position = person_->GetCenter(), .Rotation = Quaternion{}});
    }

    void BaseBoss::Play(const std::string& sound)
    {
        AudioCollection::PlayBattleSound(GetObject(), sound);
    }

    Vector3 BaseBoss::Position() const
    {
        return GetTransform().Position();
    }
}
