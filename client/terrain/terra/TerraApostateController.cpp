/*
 * Sets up camps with a guarded chest for KillApostate tasks that cannot be completed yet. The
 * static SpawnApostates calls lead from the tasks to a mob and a level, then to a terra, where a
 * camp is cloned and Init fills it. Spawn enters its mobs in Mobs; OpenBox and OnEnable first drop
 * the fallen from that list, so that an empty one means a cleared camp.
 */
#include "client/terrain/terra/TerraApostateController.h"

#include "base/Records.h"
#include "client/battle/bosses/BugBossController.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/toolkit/widgets/Clicker.h"
#include "client/ui/LocalText.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "platform/animation/Animator.h"

namespace Trelvane::Client
{
    RECORDS(TerraApostateController)

    namespace
    {
        bool IsAlive(const Link<EnemyProfile>& mob)
        {
            // An empty link counts as dead, so a mob whose object is gone does not keep the chest
            // shut.
            return mob && !mob->Person->IsDead();
        }
    }

    void TerraApostateController::SpawnApostates()
    {
        if (const auto& tasks = PlayerModel::I->TerraPlayer->Dayliks)
            for (const auto& task : tasks->Dayliks)
                if (task->Id == ETask::KillApostate && !ServerComponentsExt::CanComplete(*task))
                    SpawnApostates(*task);
    }

    void TerraApostateController::SpawnApostates(const Daylik& task)
    {
        // The type of the first task serves as the mob, and the number of rewards as its level.
        SpawnApostates(static_cast<EMob>(task.FirstTask().Type), task.RewardsCount());
    }

    // Nothing happens if a person with this mob's id is already listed, so repeated calls do not
    // set up the same camp twice.
    void TerraApostateController::SpawnApostates(EMob mob, int lvl)
    {
        // They are predators, not of the bosses' side.
        if (std::ranges::any_of(PersonList::I().All, [mob](const auto& person) { return person && person->Id == mob; }))
            return;
        // A terra with a market is preferred; one with a spawn point is looked for only if there
        // is none. The first find ends the search.
        for (const auto kind : {ETerraTag::TerraMarket, ETerraTag::SpawnPoint})
            if (auto* terra = GlobalMapGenerator2::I->GetNearestTerraWithTag(kind, ""))
            {
                const auto& place = terra->PeekTerraTag(kind)->GetTransform();
                auto* camp =
                    Clone(PrefabExt::GetPrefab<TerraApostateController>(EEnviroment::TerraApostate),
                          {.Parent = &terra->GetObject(), .Position = place.Position(), .Rotation = place.Rotation()});
                return camp->Init(mob, lvl, *terra, place.Position());
            }
        Log::Error("No terras for apostates");
    }

    void TerraApostateController::Init(EMob bossType, int lvl, TerraDataBehaviour& terra, Vector3 pos)
    {
        constexpr int leastGuards = 4, levelsPerGuard = 4, leastForMage = 5, pulses = 8;
        constexpr float pulseScale = 1.1F, pulseSeconds = 0.4F;

        // Spawn reads Lvl, Pos and Terra, so they must be set before its first call.
        Lvl = lvl;
        Pos = pos;
        Terra = &terra;
        boss_ = Spawn(bossType);
        // The boss may fail to appear. The guards still come, and the chest then depends on them
        // alone.
        if (boss_)
            boss_->Person->OnDie.Add(this,
                                     [this](Person&, Person*)
                                     {
                                         // A pulse takes two loops, one out and one back: 16 loops
                                         // make 8 pulses, and the chest ends at its first size.
                                         Tweens::Scale(Box->GetTransform(), pulseScale, pulseSeconds)
                                             .SetLoops(2 * pulses, ELoop::BackAndForth);
                                     });
        if (lvl >= leastForMage)
            Spawn(EMob::SpecTechnoMage);
        // The division drops the remainder: a character of level 3 gives 0 + 4 + 1 = 5, one of
        // level 20 gives 5 + 4 + 1 = 10. The guards' level is the camp's and does not depend on
        // this.
        const int mostGuards = PlayerModel::I->Character->Level / levelsPerGuard + leastGuards + 1;
        for (int left = Chance::Source().Next(leastGuards, mostGuards + 1); left > 0; --left)
            Spawn(EMob::SpecCroc);
    }

    EnemyProfile* TerraApostateController::Spawn(EMob mobec)
    {
        auto* mob = Terra->SpawnPoint()->InstantiateMob(Pos, mobec, Lvl);
        if (!mob)
            return nullptr;
        if (auto* instinct = mob->GetComponent<BugBossController>()) // he guards the camp and wanders nowhere
            instinct->SetEnabled(false);
        mob->Person->SetFraction(EFraction::Predator);
        mob->IsNoHide = true;
        mob->Person->ShowName();
        return Mobs.emplace_back(mob);
    }

    void TerraApostateController::DropFallen()
    {
        // This removes dead mobs and empty links alike, and must run before the size of Mobs is
        // relied on.
        std::erase_if(Mobs, std::not_fn(&IsAlive));
    }

    void TerraApostateController::OnWake()
    {
        Box->DoOnClick = [this] { OpenBox(); };
    }

    // The level goes to the server as ~Lvl and not as -Lvl, because 5 becomes -6 and even 0
    // becomes -1, which is still below zero.
    void TerraApostateController::OpenBox()
    {
        constexpr float untilLoot = 2;

        DropFallen();
        // The boss is in Mobs too, so he is asked about first; otherwise the words about the
        // guards would hide his own.
        if (IsAlive(boss_))
            return PlayerLinks::ShowReplica(LocalText::Get("LandBossIsNear", TextLocalExt::Name(boss_->Person->Id)));
        if (!Mobs.empty())
            return PlayerLinks::ShowReplica(LocalText::Get("LandEnemiesAreNear"));
        // The chest is marked before the loot is asked for, so taps during the two seconds' delay
        // send no second request.
        if (std::exchange(isOpened_, true))
            return PlayerLinks::ShowReplica(LocalText::Get("LandChestIsEmpty"));

        // The animation is optional: a chest without an Animator still gives its loot.
        if (auto* lid = Box->GetComponent<Animator>())
            lid->SetTrigger("Open");
        AudioCollection::PlayOuterSoundBindTarget(Box->GetObject(), AudioCollection::GameChest);
        // A number below zero tells the server that this is no boss's chest.
        Dock::SetDelay(this, untilLoot, [this] { ServerController::Game->SendBoxBoss(static_cast<EMob>(~Lvl)); });
    }

    void TerraApostateController::OnEnable()
    {
        constexpr size_t few = 5;
        constexpr float reinforcementChance = 0.1F;

        DropFallen();
        // A cleared camp gets no reinforcements, and Pick below needs a list that is not empty.
        if (Mobs.empty())
            return;
        const auto stray = Chance::Source().Pick(Mobs);
        // The work is put off until after OnEnable. By then the chosen mob may be gone, so its
        // link is tested again. With five mobs or fewer there is one chance in ten of another
        // guard.
        Delay(0,
              [this, stray]
              {
                  if (Mobs.size() <= few && Chance::Source().NextDouble() < reinforcementChance)
                      Spawn(EMob::SpecCroc);
                  if (stray)
                      stray->MoveToBasePoint();
              });
    }
}
