/*
 * Carries a building through its life in the scene. Land ties the record to this view through
 * Init, starts or resumes the construction and schedules AfterLand for effects, sounds and what is
 * special to the type. Construction runs either by a timed routine or by the citizens' deliveries,
 * and FinishBuild ends both. UnLand and DoDestroyWithEffect remove the building; they share
 * isLeaving_, so only the first of them takes effect, and both free the ground through MakeWay.
 * Health shown during construction passes through the unit, whose changes OnChangeHealth copies
 * back to the record.
 */
#include "client/base/buildings/BuildingFrontController.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingAnimator.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingList.h"
#include "client/base/buildings/HarvesterController.h"
#include "client/base/citizens/SimulyantsSystem.h"
#include "client/base/grid/DecalesControler.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/base/landing/StepAside.h"
#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/Dock.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/terrain/destroy/DroidDestroyTimer.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Blast.h"
#include "client/toolkit/looks/MeshHolder.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/OuterCanvases.h"
#include "client/ui/floats/UIImages.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/Construction.h"
#include "platform/animation/Animator.h"
#include "platform/navigation/Navigation.h"
#include "platform/physics/Collider.h"
#include "platform/sound/SoundSource.h"

namespace Trelvane::Client
{
    RECORDS(BuildingFrontController)

    namespace
    {
        constexpr float EffectSeconds = 10;
        constexpr float HealthOfADelivery = 0.05F;
    }

    void BuildingFrontController::Init(const Ref<Common::Building>& building)
    {
        // The record has to be set first: InitPerson takes the fraction, the profile and the
        // health from it.
        Building = building;
        BuildingExt::SetView(*building, this);
        GlobalGridController::SetBuild(building);
        InitPerson();
        Animator = GetComponentBelow<Platform::Animator>(true);
    }

    void BuildingFrontController::OnEnable()
    {
        // The component can be enabled before Init has given it a record.
        if (!Building)
            return;
        OnOff();
        // ContinueBuild only raises isRising_ when the object is inactive. The routine it left out
        // is started here.
        if (isRising_ && !construction_.IsRunning())
            construction_ = Run(BuildByTimer());
    }

    void BuildingFrontController::OnDestroy()
    {
        if (UIImages::I)
            UIImages::I->RemoveFloatImage(*this);
        if (countdown_)
            countdown_->Destroy();
        // Another view may have been set on the record since. Only its own entry is taken back.
        if (Building && Building->View == static_cast<Component*>(this))
            BuildingExt::SetView(*Building, nullptr);
    }

    Transform& BuildingFrontController::GetDoor()
    {
        return GetTransform();
    }

    // ---- landing ----

    void BuildingFrontController::Land(const Ref<Common::Building>& building, bool first)
    {
        constexpr int resumeFrom = 3, resumeUntil = 7; // seconds; not all at once

        Init(building);
        CheckUpgrade();
        if (!first && NeedsRepair()) // its sign was there when he left
            AddPickIfNoExist(EPicType::Repair);
        if (first)
        {
            if (Animator)
                Animator->SetTrigger(LandTriger);
            // A landing module pushes units aside only while GameEvents::IsPlayer holds, other new
            // buildings in any case.
            if (!building->IsLanding() || GameEvents::IsPlayer)
                StepAside(*building);
            TerraTriggerController::RemoveInRadius(building->GetTerraPos(), building->GetSize(), ETerraTrigger::Plant);
            const auto group = building->GetGroupType();
            // New walls, objects and bosses are done here: they get no landing sound, no
            // construction and no AfterLand. Loaded ones don't enter this block and go on below.
            if (group == EBuildingGroup::Walls || group == EBuildingGroup::Objects || group == EBuildingGroup::Boss)
                return;
            PlayLandSound();
        }

        if (building->IsBuild() && first)
            ContinueBuild();
        else if (building->IsBuild())
        {
            // ContinueBuild forbids the attack too, but it comes only some seconds after the
            // player has entered. Until then the unfinished building must not shoot.
            Person->IsCanAttack = false;
            const auto wait = static_cast<float>(Chance::Source().Next(resumeFrom, resumeUntil));
            GameEvents::DoOnPlayerEnter(this,
                                        [this, wait] { Dock::SetDelay(this, wait, [this] { ContinueBuild(); }); });
        }
        Dock::SetDelay(this, 1, [this, first] { AfterLand(first); });
    }

    void BuildingFrontController::PlayLandSound()
    {
        if (!IsActive()) // far from the hero
            return;
        // A landing module sounds the same whatever its Id, so the Id is replaced by Landing.
        if (Building->IsCapsule())
            Run(AudioCollection::BuildLandCapsule(Building->IsLanding() ? EBuilding::Landing : Building->Id,
                                                  &GetObject()));
        else if (Building->GetGroupType() == EBuildingGroup::Flags)
            AudioCollection::BuildLandFlag();
        else
            AudioCollection::Build();
    }

    void BuildingFrontController::AfterLand(bool first)
    {
        constexpr float workSoundAfter = 3;

        const auto* all = BuildingList::I().Model;
        // No decal where the list has a wall on the same position. Without a list nothing is known
        // of walls, and the decal is shown.
        if (DecalesControler::I && !(all && all->GetWall(Building->GetTerraPos())))
            DecalesControler::I->ShowDecal(*Building);
        StartSpecials();
        AudioCollection::PlaySBuildyngs(GetObject(), Building->Id);
        if (!Building->IsCapsule())
            return;
        if (first)
            LandSmoke();
        // LoopSource stays empty until this delay has passed, so whoever uses it has to test it
        // first, as ShowWorkingParts does.
        Dock::SetDelay(this, workSoundAfter,
                       [this] { LoopSource = &AudioCollection::BuildWorkCapsule(Building->Id, GetObject()); });
    }

    // Adds what a type needs beyond the common landing. It runs for loaded buildings as well as
    // new ones, because buffs, handlers and animators belong to the scene object and have to be
    // set up again with it. It needs Person and its profile, so Init must have run.
    void BuildingFrontController::StartSpecials()
    {
        constexpr Vector3 domeSize{6, 3, 6};
        constexpr float domeGrows = 9, acidDelay = 4, acidTime = 3;

        switch (Building->Id)
        {
        case EBuilding::LandingAegis:
            if (auto* dome = EffectsDb::ShowSphere(GetTransform().Position(), domeSize, domeGrows))
                dome->SetParent(&GetObject());
            break;
        case EBuilding::TacticHarvester:
            if (auto* harvester = GetComponent<HarvesterController>())
                harvester->OnLandFinish();
            break;
        case EBuilding::TerraTurret: Person->IsInvisibleForMelee = true; break;
        case EBuilding::SHowitzer:
        case EBuilding::SMachineGun: BuildingAnimator::Init(Person, BuildingAnimator::AnimeType::Howizer); break;
        case EBuilding::DTurretMinelayer: BuildingAnimator::Init(Person, BuildingAnimator::AnimeType::Minelayer); break;
        case EBuilding::EcoAmplifierExpl:
            // The handler is registered with this component as its owner, while the blast that it
            // starts has none.
            Person->OnDie.Add(this, [this](Client::Person&, Client::Person*) { ExplodeOnDeath(); });
            break;
        case EBuilding::EcoAmplifierAcid:
            Person->AddBuff(
                PersonBuff::DotDamageArea(Person->CombatProfile->Common.Vision.GetValue(), acidDelay, acidTime),
                Person);
            break;
        default: break;
        }
    }

    void BuildingFrontController::ExplodeOnDeath()
    {
        // Damage, reach and place are read now, because the building may be gone when the blast
        // comes a second later. For the same reason the delay is Ownerless and the lambda doesn't
        // capture this.
        const auto& profile = *Person->CombatProfile;
        Dock::SetDelay(Ownerless, 1,
                       [damage = profile.RightHand.RangeDamage.GetValue(), reach = profile.Common.Vision.GetValue(),
                        place = GetTransform().Position(), self = Person]
                       {
                           for (const auto& unit : PersonList::I().GetAllExceptBuildyngs(place, reach))
                               if (unit)
                                   CombatLogic2::DirectDamage(*unit, self, damage);
                       });
    }

    void BuildingFrontController::LandSmoke()
    {
        PrefabExt::ShowEffect(EVisualEffect::SmokeCircleBright, GetTransform().Position(), EffectSeconds);
    }

    // ---- construction ----

    void BuildingFrontController::ContinueBuild()
    {
        // A second call would start another routine beside the first, so a building that already
        // rises by the timer is left alone, as is a finished one.
        if (!Building->IsBuild() || isRising_)
            return;
        // Supers grow by what citizens bring, see OnBringCollection; the others grow by the clock.
        const bool isSuper = Building->GetGroupType() == EBuildingGroup::Supers;
        auto& meshes = GetObject().GetOrAddComponent<MeshHolder>();
        Person->IsCanAttack = false;
        meshes.DissolveBuildActivate(isSuper);
        meshes.SetDissolveCoef(Building->HP);
        if (!isSuper)
        {
            isRising_ = true;
            // A routine isn't started on an inactive object. OnEnable does it later, by the flag
            // set above.
            if (IsActive())
                construction_ = Run(BuildByTimer());
        }
        else if (SimulyantsSystem::I)
            SimulyantsSystem::I->AddTarget(*this);
    }

    // Raises the health in equal steps over the building time. Were whole 100, a time of 20 would
    // give steps of 5/100, one each second. A time of 200 makes the integer division 0, which is
    // lifted to 1: steps of 1/100, one every 2 seconds. Full health doesn't end the loop; that
    // takes a record that is no longer under construction, or FinishBuild stopping the routine.
    Routine BuildingFrontController::BuildByTimer()
    {
        constexpr int whole = Common::Building::MaxBuildProcent;

        // At least 1, since both the step and the share passed are divided by it.
        const int time = std::max(Building->GetBuildTime(), 1);
        const auto seconds = static_cast<float>(time), passed = static_cast<float>(Times::Now - Building->T);
        const float step = static_cast<float>(std::max(1, whole / time)) / whole;
        // A building met halfway starts where the clock says: 30 seconds of 120 give 0.25, unless
        // FirstHealth is higher. More time than planned is cut to 1.
        Person->SetHealthCoef(std::clamp(passed / seconds, Construction::FirstHealth, 1.0F));
        SceneComponentsExt::ShowParticleSystemsInChilds(&GetObject(), false);
        ShowCountdown(seconds, passed);

        while (Building->IsBuild())
        {
            // The look follows the record's health, which OnChangeHealth has copied from the unit
            // after the last step.
            GetComponent<MeshHolder>()->SetDissolveCoef(Building->HP);
            co_await Seconds{step * seconds};
            Person->AddHealthCoefOnePice(step);
        }
    }

    void BuildingFrontController::ShowCountdown(float seconds, float passed)
    {
        // One countdown at a time: when OnEnable starts the routine anew, the one already shown
        // goes on.
        if (countdown_ || !DestroySystem::I || !OuterCanvases::I)
            return;
        auto* timer = Clone(DestroySystem::I->DroidPrefab, {.Parent = &OuterCanvases::I->ButtonsCanvas->GetObject()});
        countdown_ = &timer->GetObject();
        // The callback passes on whether the timer was hurried. The timer's own clock is set below
        // by counting back: with 40 seconds passed at time 1000 it began at 960, so at 1010 it
        // reports 50.
        timer->Init(seconds, GetTransform().Position(), false, false,
                    Lifetime(this).Guard([this, timer] { OnCountdownEnd(timer->IsHurried()); }), EBonus::UskorBuild);
        // The server ends it by the real clock. The game's own may run faster, or stand still while the device sleeps.
        timer->Passed = [begun = Times::Now - ToIntTruncated(passed)]
        { return static_cast<float>(Times::Now - begun); };
    }

    // The server has to hear which building a speed-up was for.
    void BuildingFrontController::OnCountdownEnd(bool isHurried)
    {
        // This fills the health but doesn't finish the building: its state stays as it is until
        // FinishBuild. OnChangeHealth sends nothing meanwhile, as isRising_ is still set.
        Person->SetHealthCoef(1);
        if (Building->IsBuild() && isHurried)
            ServerController::Game->SendBuildingComand(Building, EBuildingComand::Speedup);
    }

    void BuildingFrontController::OnBringCollection()
    {
        if (Building->IsBuild())
        {
            // Each delivery adds 0.05, so 20 of them would fill a building from nothing. A
            // delivery after the end of construction only takes the building off the citizens'
            // targets.
            Person->AddHealthCoefOnePice(HealthOfADelivery);
            GetObject().GetOrAddComponent<MeshHolder>().SetDissolveCoef(Building->HP);
        }
        else if (SimulyantsSystem::I)
            SimulyantsSystem::I->RemoveTarget(*this);
    }

    void BuildingFrontController::FinishBuild()
    {
        // The state changes before the health and the profile do, because NeedsRepair and
        // ReinitPerson work from the record.
        Building->State = EBuildingState::Normal;
        isRising_ = false;
        // The routine is stopped before the health is set, so no further step of it can be added
        // on top.
        construction_.Stop();
        if (countdown_)
            countdown_->Destroy();
        if (SimulyantsSystem::I)
            SimulyantsSystem::I->RemoveTarget(*this);

        // Set before the health. With isRising_ lowered OnChangeHealth may report again, but it
        // now finds no difference from what was sent and keeps silent.
        _sentHP = 1;
        Person->SetHealthCoef(1);
        Person->IsCanAttack = true;
        GetObject().GetOrAddComponent<MeshHolder>().ResetMaterial();
        SceneComponentsExt::ShowParticleSystemsInChilds(&GetObject(), true);
        ShowEffectOnPlayerNear(EVisualEffect::SkillUp);
        ReinitPerson(); // a generator gives energy from now on
    }

    void BuildingFrontController::ShowEffectOnPlayerNear(EVisualEffect effect)
    {
        constexpr float near = 15;

        // The place is copied, so the condition and the effect need nothing from the component.
        // The player's distance is tested once a second until he is within 15.
        const auto place = GetTransform().Position();
        Dock::DoWhen(
            this, [place] { return PlayerLinks::IsNear(place, near); },
            [place, effect] { PrefabExt::ShowEffect(effect, place, EffectSeconds); }, Seconds{1});
    }

    // ---- at work ----

    void BuildingFrontController::Rotate(Vector3 angles)
    {
        AudioCollection::BuildRotate();
        Tweens::Rotate(GetTransform(), angles, 1);
    }

    void BuildingFrontController::OnOff()
    {
        // Only plants and outposts show by their particles and sound whether they work, and only
        // outposts by their animator as well.
        const bool isOn = Building->IsSpecOn();
        if (Building->Id == EBuilding::TacticPlant || Building->Id == EBuilding::TacticOutpost)
            ShowWorkingParts(isOn);
        if (Building->Id == EBuilding::TacticOutpost && Animator)
            Animator->SetBool(Work, isOn);
        // The new state is stored and compared with the old in one step, so the sound comes only
        // on a change. As prevState begins as false, a capsule that is on sounds at its first
        // call.
        if (std::exchange(prevState, isOn) != isOn && Building->IsCapsule())
            AudioCollection::BuildActivateCapsule(Building->Id, GetObject());
    }

    void BuildingFrontController::ShowWorkingParts(bool isOn)
    {
        SceneComponentsExt::ShowParticleSystemsInChilds(&GetObject(), isOn);
        AudioCollection::StopResumePlaySound(GetObject(), isOn);
        if (isOn)
            LoopSource = &AudioCollection::BuildWorkCapsule(Building->Id, GetObject());
        else if (LoopSource)
        {
            LoopSource->PlaysOnEnable = false; // nor when the world comes back
            LoopSource->Stop();
        }
    }

    // ---- the end ----

    void BuildingFrontController::UnLand()
    {
        // This comes before isLeaving_ is raised: without an animator the building stays as it was
        // and can still be removed by DoDestroyWithEffect.
        if (!Animator)
            return Log::Error("UnLand Animator == null");
        if (!std::exchange(isLeaving_, true))
            Run(TakeOff());
    }

    Routine BuildingFrontController::TakeOff()
    {
        constexpr float flight = 7;

        // The removal is scheduled at the start and covers the whole routine: 1 second before the
        // sound and 7 of flight, 8 in all.
        GetObject().Destroy(1 + flight);
        MakeWay();
        co_await NextFrame{};
        Animator->SetTrigger(Reverse);
        co_await Seconds{1};
        AudioCollection::PlayOuterSoundBindTarget(GetObject(), AudioCollection::BuildHarvesterFly,
                                                  AudioCollection::ActivateCapsuleDistance());
    }

    void BuildingFrontController::DoDestroyWithEffect()
    {
        constexpr float blast = 9, shrink = 0.2F;

        // The float image goes even when the building is already leaving; the rest happens once.
        if (UIImages::I)
            UIImages::I->RemoveFloatImage(*this);
        if (std::exchange(isLeaving_, true))
            return;
        MakeWay();
        const auto effect = PrefabExt::GetDeathEffect(*Building);
        // The building stays whole until the effect hides it, then shrinks and is removed as the
        // shrinking ends. If the effect covers it after 1.5 seconds, it is gone at 1.7.
        const float covered = PrefabExt::GetHalfTime(effect);
        Blast::Show(effect, GetTransform().Position(), blast);
        Tweens::Scale(GetTransform(), 0, shrink).SetDelay(covered);
        GetObject().Destroy(covered + shrink);
    }

    // While it is still seen it is in nobody's way; its cells are probed again once the ways have closed over it.
    void BuildingFrontController::MakeWay()
    {
        constexpr float waysHeal = 0.5F;

        Navigation::SetObstacles(GetObject(), false);
        for (auto* collider : GetComponentsBelow<Collider>())
            collider->SetEnabled(false);
        // Nothing may fight it any more, nor it them. Both callers raise isLeaving_ first, and
        // ProtectNewcomer relies on that: its delayed reset writes isLeaving_ into these flags and
        // so leaves them set.
        Person->IsCanAttack = false;
        Person->IsInvisibleForMelee = Person->IsInvisibleForRange = true;
        // The delay belongs to CapsuleManager and the lambda holds the record, because this
        // component may be destroyed before the half second is over.
        Dock::SetDelay(CapsuleManager::I, waysHeal,
                       [gone = Building]
                       {
                           const auto probe = [](int x, int z)
                           {
                               GlobalGridController::SetShowGridPoint(static_cast<float>(x), static_cast<float>(z));
                               return false;
                           };
                           GlobalGridController::ForAllBuildCells(*gone, probe);
                       });
    }
}
