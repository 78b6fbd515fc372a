/*
 * Leads from a tap on a trigger's button to the box with its collection. Take discards a trigger
 * that is still growing, or sends the hero to a ripe one by a coroutine that looks at his way each
 * frame and ends in TakeCorutine, which hands over to TakeScene. The other methods are steps for
 * such a take: animation, effect in the hand, change of stage, puzzle answer and box. The record's
 * stage steers it all: Init and Grow discard, Danger allows the errand, and at other stages a tap
 * does nothing.
 */
#include "client/terrain/triggers/TerraTriggerController.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/citizens/SimulyantProfile.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/hits/animation/AnimationUseItemsExt.h"
#include "client/battle/hits/animation/ESpecialAnimation.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/craft/ArmorPart4Add.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TakeScene.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/LocalText.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/terra/TerraTrigger.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/EnumsExtensions.h"
#include "platform/animation/Animator.h"
#include "platform/navigation/NavAgent.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    namespace
    {
        RoutineLink heroErrand; // he goes to one trigger at a time

        // Relies on the order of the enum: each kind numbered from Tank on counts as a store,
        // which gives it the longer reach and the LandStore line. The list in StorageOf has to
        // agree with it.
        bool IsStore(ETerraTrigger type)
        {
            return type >= ETerraTrigger::Tank;
        }

        // The trigger comes as a Link, because it can vanish while he walks; the loop tests it and
        // the hero again each frame. ToClick ends the errand, as he then has another order.
        Routine PlayerGotoTakeCorutine(Link<TerraTriggerController> trigger)
        {
            constexpr float nearBlock = 2.5F, nearThing = 1.5F, standing = 0.01F; // the last is a squared speed
            constexpr float patience = 5, rest = 1.5F; // seconds: he may be stunned, or wait until others let him pass

            const auto hero = PlayerLinks::PlayerOriginal;
            const auto type = trigger->Trigger->Type;
            const auto point = trigger->Position;
            // A store is as large as a block: from its corner he would never come nearer. Rocks can be larger still.
            const bool isRock = type == ETerraTrigger::Radiant || type == ETerraTrigger::GoldRock;
            const auto* body = isRock ? trigger->GetComponentBelow<MeshRenderer>() : nullptr;
            const auto size = body ? body->Box().Size : Vector3::Zero;
            const auto* building = trigger->GetComponent<BuildingFrontController>(); // with nanites on it
            // A rock of 6 by 8 has a diagonal of 10, so he may stop 6 from its middle: half of
            // that plus 1. A store has no measured size here and gets nearBlock, 2.5.
            const float reach = building                  ? SimulyantProfile::ReachOf(*building->Building)
                                : isRock || IsStore(type) ? std::max(nearBlock, size.XZ().Length() / 2 + 1)
                                                          : nearThing;
            // One unit short of the point, on his side of it: from 0 towards a thing at 10 he is
            // sent to 9. The target is then looked up on the navigation mesh within reach.
            const auto before = point - (point - PlayerLinks::PlayerPosition).Unit();
            hero->SetMovementTarget(GlobalGridController::GetNavMeshHit(before, reach), EMoveState::ToJoystik);

            const float start = Times::TimeFromStartup;
            float lastStep = start;
            while (hero && trigger && hero->MoveState != EMoveState::ToClick)
            {
                // On the ground: the middle of a block lies well above his feet.
                const auto way = point - PlayerLinks::PlayerPosition;
                if (way.XZ().Length() <= reach && std::abs(way.Y) <= std::max(nearBlock, size.Y))
                {
                    co_await trigger->TakeCorutine(*hero->Person);
                    co_return;
                }
                const float now = Times::TimeFromStartup;
                // Squared speed 0.01 is a speed of 0.1; anything slower counts as standing.
                if (hero->Agent->Velocity().SqrLength() >= standing)
                    lastStep = now;
                const bool isLedAway = CameraSystem::IsJoisticMove; // by keys, which give the same order as this errand
                // Nothing is given up in the first 5 seconds. Stuck since second 2, he stops just
                // after 5; stuck since second 4, just after 5.5. While he walks on by himself
                // there is no limit, but steering by keys ends it after 5 even if he moves.
                if (now - start > patience && (isLedAway || now - lastStep > rest))
                {
                    hero->MoveState = EMoveState::No;
                    co_return;
                }
                co_await NextFrame{};
            }
        }

        // Seconds until what was found is in the hand.
        float UntilFound(ESpecialAnimation animation)
        {
            switch (animation)
            {
            case ESpecialAnimation::TakeStorage: return 2.5F;
            case ESpecialAnimation::PlayerUseBox: return 2;
            case ESpecialAnimation::CrystallCollerct: return 1.5F;
            case ESpecialAnimation::EggCollect: return 2.8F;
            case ESpecialAnimation::CollectTankBatary: return 3.5F;
            default: return 0;
            }
        }

        // For the battery the time is split: after 0.3 and 1.5 seconds it appears in the hand,
        // then 3.5 - 1.5 = 2 remain, so the cloud comes at 3.8, shortly before the battery goes at
        // 4. Without the subtraction it would come 1.5 too late. The taker is tested after the
        // waits, since he may be gone by then.
        Routine ShowFind(Link<Animator> taker, ESpecialAnimation animation)
        {
            constexpr float untilReach = 0.3F, untilBattery = 1.5F, batterySeconds = 2.2F, belowHand = 0.5F;

            co_await Seconds{untilReach};
            float wait = UntilFound(animation);
            if (animation == ESpecialAnimation::CollectTankBatary)
            {
                co_await Seconds{untilBattery};
                wait -= untilBattery;
                if (taker)
                    AnimationUseItemsExt::ShowEffectInPart(*taker, EVisualEffect::TankBattary,
                                                           ArmorParts4Add::RightHand, batterySeconds);
            }
            co_await Seconds{wait};
            if (const auto* hand =
                    taker ? AnimationUseItemsExt::GetArmorPart(*taker, ArmorParts4Add::RightHand) : nullptr)
                PrefabExt::ShowEffect(EVisualEffect::BeamupCloudYellow,
                                      hand->GetTransform().Position() - Vector3::Up * belowHand, 1);
        }
    }

    RESETS(Map, heroErrand)

    void TerraTriggerController::Take()
    {
        // Not ripe yet: the record is removed and no collection is given. A plant goes with its
        // whole object, whereas for other kinds Destroy is called on the controller, which may sit
        // on a block or building.
        if (Trigger->Stage == ETriggerStage::Init || Trigger->Stage == ETriggerStage::Grow)
        {
            Remove();
            ReportTaken();
            RemoveTakenButton();
            Trigger->Stage = ETriggerStage::Off;
            return Trigger->Type == ETerraTrigger::Plant ? DestroyObject() : Destroy();
        }
        if (Trigger->Stage != ETriggerStage::Danger || IsHeroTaking || !PlayerLinks::PlayerOriginal)
            return;
        // The old errand is stopped first, otherwise two coroutines would steer the hero to
        // different targets.
        heroErrand.Stop();
        heroErrand = FrameLoop::Hub().Run(PlayerGotoTakeCorutine(this));
        if (IsStore(Trigger->Type))
            PlayerLinks::ShowReplica(LocalText::Get("LandStore", TextLocalExt::Name(Trigger->Type)));
        else
            PlayerLinks::ShowReplica(EnumsExtensions::ToReplika(Trigger->Type));
    }

    // The cast to a reference throws if it fails, so whatever implements ITriggerTaker and is
    // passed here must also be a Component.
    Routine TerraTriggerController::TakeCorutine(ITriggerTaker& taker)
    {
        return TakeScene::Play(this, &dynamic_cast<Component&>(taker));
    }

    // Until the delay is over the button and the old stage remain, so code that asks for the stage
    // in between still sees the trigger as not taken.
    void TerraTriggerController::BeginOpening(float delay)
    {
        Dock::SetDelay(this, delay,
                       [this]
                       {
                           RemoveTakenButton();
                           Trigger->Stage = ETriggerStage::Take;
                       });
    }

    // The answer goes into a static, which is shared by all triggers and holds one puzzle's result
    // at a time. A wrong answer leaves the stage alone but moves RT on and takes the button away.
    void TerraTriggerController::OpenKey(bool isOpen)
    {
        constexpr int untilNextTry = 600;

        CanTakeNow = isOpen ? EPuzzleState::True : EPuzzleState::False;
        if (isOpen)
            return;
        Trigger->RT = Times::After(untilNextTry);
        RemoveTakenButton();
    }

    // The result also sets the timing in UntilFound; an animation without a case there shows its
    // cloud after the first 0.3 seconds.
    ESpecialAnimation TerraTriggerController::GetTakeAnimation() const
    {
        switch (Trigger->Type)
        {
        case ETerraTrigger::Plant: return ESpecialAnimation::TakePlant;
        case ETerraTrigger::Parasit: return ESpecialAnimation::TakeCube;
        case ETerraTrigger::Radiant: return ESpecialAnimation::TakeRadiance;
        case ETerraTrigger::Grass:
        case ETerraTrigger::Radiacia: return ESpecialAnimation::TakeSkaner;
        case ETerraTrigger::Nanits: return ESpecialAnimation::TakePanel;
        case ETerraTrigger::TerraGold:
        case ETerraTrigger::Crystall:
        case ETerraTrigger::GoldRock: return ESpecialAnimation::TakeHands;
        case ETerraTrigger::Tank: return ESpecialAnimation::CollectTankBatary;
        case ETerraTrigger::Storage: return ESpecialAnimation::TakeStorage;
        case ETerraTrigger::Eggs: return ESpecialAnimation::EggCollect;
        case ETerraTrigger::CristalsCollect: return ESpecialAnimation::CrystallCollerct;
        case ETerraTrigger::FallenSoldier: return ESpecialAnimation::PlayerUseBox;
        default: return ESpecialAnimation::BindPose;
        }
    }

    // A null animator is allowed: ShowFind then waits and shows nothing.
    void TerraTriggerController::ShowTakeEffekt(Animator* animator)
    {
        if (IsActive())
            Run(ShowFind(animator, GetTakeAnimation()));
    }

    // Puts the box 0.6 in front of the taker and turned as he is: from (2, 0, 3), facing along Z,
    // it lands at (2, 0, 3.6).
    void TerraTriggerController::TakeCollection(const Transform& taker)
    {
        constexpr float ahead = 0.6F;
        TakeCollectionBase(taker.Position() + taker.Forward() * ahead, taker.Rotation());
    }

    void TerraTriggerController::TakeCollectionBase(Vector3 boxPos, Quaternion boxRot)
    {
        if (const auto* terra = ServerComponentsExt::GetTerra(Trigger->P))
            ++terra->Data->Collections;
        const auto collection = EnumsExtensions::GetCollection(*Trigger);
        // Being over the limit only brings the message; the box is dropped and the time of taking
        // noted all the same.
        if (PlayerModel::I->Player->Collections.IsOverLimit(collection, 2))
            PlayerLinks::ShowReplicaSystem(TextResource::Местозакончилось);
        DropBox(boxPos, boxRot, collection, &Trigger->P);
        Trigger->SetTimeTakedNow();
        RemoveTakenButton();
    }
}
