/*
 * Plays the taking of a trigger as a chain of timed coroutines: puzzle, waiting for a turn,
 * approach, work, reward. Play makes its checks first and then builds a TakeScene, whose
 * constructor claims the static flags of TerraTriggerController and blocks the taker, and whose
 * destructor gives both back. The trigger and the taker are held by links, because either may
 * vanish during a wait; so IsOn is asked again after a wait before they are used. The reward is
 * given at the very end, so a scene that breaks off earlier gives none.
 */
#include "client/terrain/triggers/TakeScene.h"

#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/hits/animation/AnimationExt.h"
#include "client/battle/hits/animation/AnimationUseItemsExt.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/core/Dock.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/ArmorPart4Add.h"
#include "client/terrain/ITriggerTaker.h"
#include "client/terrain/triggers/TerraGoldRock.h"
#include "client/terrain/triggers/TerraStorage.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/tutorial/DialogLogicExt.h"
#include "client/ui/UIController.h"
#include "client/ui/floats/UIImages.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/player/MainConstants.h"
#include "common/terra/TerraTrigger.h"
#include "platform/animation/Animator.h"
#include "platform/navigation/NavAgent.h"
#include "platform/world/effects/ParticleSystem.h"

namespace Trelvane::Client
{
    // The timetable of one kind of storage, in seconds. Eggs, for instance, take 1 + 0.7 before
    // opening, then 0.3 + 5 in Work, so 7 in all before Finish begins.
    struct TakeScene::StorageSteps
    {
        ETerraTrigger Type;
        const char* Stand;   // the child at which he stands; none: as near as he gets
        const char* Inner;   // to which he steps on when it opens
        const char* Opening; // the trigger of its animator
        float WalkSeconds, UntilOpening, AnimTime, UntilTaken;
    };

    namespace
    {
        using Base = TerraTriggerController;

        constexpr float StepSeconds = 0.3F; // of a slide or a turn

        Routine AskForPuzzle(Link<TerraStorage> storage)
        {
            // No stands for "not answered yet", so it has to be set before the dialog is sent; an
            // answer left from an earlier storage would end the wait at once.
            Base::CanTakeNow = EPuzzleState::No;
            ServerController::Game->OnFinishPazzle.Set({storage.Get(), &TerraStorage::OpenKey});
            TerraStorage::LastOpen = storage;
            DialogLogicExt::I().UsedObject = storage;
            ServerController::Game->SendDialogAnswer("TerraStorage", true, EMob::No, std::nullopt);
            // An answer alone is not enough: the wait also lasts until the player is back in the
            // game view. If the storage goes, it ends without an answer, and Play stops there.
            while (storage && (Base::CanTakeNow == EPuzzleState::No || !UIController::IsInGame()))
                co_await NextFrame{};
        }

        // The hero, who has been sent to this trigger and stays beside it while a citizen takes another one.
        bool AwaitsHisTurn(const Link<TerraTriggerController>& trigger, const Link<Component>& taker)
        {
            // A taker without PlayerOriginal never waits: Play then finds IsTaking set and gives
            // up. The hero stops waiting as soon as he is sent elsewhere by a click or leaves the
            // activation radius.
            const auto* hero = taker ? taker->GetComponent<PlayerOriginal>() : nullptr;
            return trigger && hero && hero->MoveState != EMoveState::ToClick &&
                   PlayerLinks::IsNear(trigger->Position, Base::TriggerActivationRadius);
        }
    }

    Routine TakeScene::Play(Link<TerraTriggerController> trigger, Link<Component> taker)
    {
        if (auto* storage = dynamic_cast<TerraStorage*>(trigger.Get()); storage && !MainConstants::SkipPuzles)
        {
            co_await AskForPuzzle(storage);
            if (Base::CanTakeNow != EPuzzleState::True)
                co_return;
        }
        // The flag is shared by all triggers, so a take anywhere holds him up here.
        while (Base::IsTaking && AwaitsHisTurn(trigger, taker))
            co_await NextFrame{};
        // Somebody else may have been faster.
        if (!trigger || !taker || Base::IsTaking || trigger->Trigger->Stage != ETriggerStage::Danger ||
            !trigger->Trigger->IsGoldReady())
            co_return;

        // No wait lies between the test of IsTaking and this constructor, which sets it, so two
        // takes can't both get through. The scene lives in the coroutine's frame and is destroyed
        // with it, whichever way the routine ends.
        TakeScene scene(*trigger, *taker);
        co_await scene.Approach();
        if (scene.IsOn())
            co_await (trigger->Trigger->Type == ETerraTrigger::GoldRock ? scene.Mine() : scene.Work());
        // A cancelled gold rock skips the reward, and the destructor alone frees the taker.
        if (scene.IsOn() && !scene.isCancelled_)
            co_await scene.Finish();
    }

    TakeScene::TakeScene(TerraTriggerController& trigger, Component& taker)
        : trigger_(&trigger), taker_(&taker), look_(trigger.Position)
    {
        Base::IsTaking = true;
        Base::IsHeroTaking = taker.GetComponent<PlayerOriginal>();
        Taker().BlockMove(true);
    }

    TakeScene::~TakeScene()
    {
        Base::IsTaking = Base::IsHeroTaking = false;
        Release();
        // Finish may have destroyed the tool already; the link is then empty.
        if (tool_)
            tool_->DestroyObject();
        // Play accepts a trigger only at stage Danger, so one left at Take could not be taken
        // again.
        if (trigger_ && trigger_->Trigger->Stage == ETriggerStage::Take) // it was not emptied after all
            trigger_->Trigger->Stage = ETriggerStage::Danger;
    }

    ITriggerTaker& TakeScene::Taker() const
    {
        // Needs a living taker_. One that does not implement ITriggerTaker throws std::bad_cast.
        return dynamic_cast<ITriggerTaker&>(*taker_);
    }

    void TakeScene::Release()
    {
        // Finish releases him early and the destructor calls this again. Without the flag, the
        // second call would reset his animation seconds later, when he may be busy with something
        // else.
        if (!std::exchange(isHeld_, false) || !taker_)
            return;
        Taker().BlockMove(false);
        if (auto* agent = Taker().GetAgent())
            agent->SetEnabled(true);
        if (auto* animator = Taker().GetAnimator())
            AnimationExt::SetAnimation(*animator, ESpecialAnimation::Normal);
        if (UIImages::I)
            UIImages::I->RemoveProgress(taker_->GetTransform());
    }

    // ---- the approach ----

    Vector3 TakeScene::PointOf(const char* child) const
    {
        // A null name and a child that isn't found both give the trigger's own position.
        const auto* mark = child ? trigger_->GetObject().FindBelow(child) : nullptr;
        return mark ? mark->GetTransform().Position() : trigger_->Position;
    }

    void TakeScene::WalkTo(Vector3 point) const
    {
        if (auto* agent = Taker().GetAgent())
            SceneComponentsExt::MoveToPriorityEn(*agent, point);
    }

    void TakeScene::SlideTo(Vector3 point) const
    {
        Tweens::Move(taker_->GetTransform(), point, StepSeconds);
    }

    void TakeScene::Face() const
    {
        auto& place = taker_->GetTransform();
        // The target is put at his own height, so he turns about the vertical axis and doesn't
        // tilt towards a low or high trigger.
        Tweens::LookAt(place, {look_.X, place.Position().Y, look_.Z}, StepSeconds);
    }

    Routine TakeScene::Approach()
    {
        // clang-format off
        static constexpr StorageSteps storages[]{
            {ETerraTrigger::Tank,            nullptr,   nullptr,    "Collect", 1,    0,     3, 1},
            {ETerraTrigger::Storage,         "MovePos", nullptr,    "Up",      0.5F, 0,     2, 0},
            {ETerraTrigger::Eggs,            "MovePos", "MovePos2", "Collect", 1,    0.7F,  5, 2},
            {ETerraTrigger::CristalsCollect, "MovePos", nullptr,    "Collect", 1,    0.3F,  2, 0},
            {ETerraTrigger::FallenSoldier,   "MovePos", nullptr,    "Collect", 1,    0.31F, 2, 0},
        };
        // clang-format on

        const auto type = trigger_->Trigger->Type;
        // Kinds in the table bring their own times. The others keep animTime_ at 2 seconds unless
        // TakeTools or Mine changes it.
        if (const auto* steps = std::ranges::find(storages, type, &StorageSteps::Type); steps != std::end(storages))
            co_await ApproachStorage(*steps);
        else if (type == ETerraTrigger::Plant)
            co_await ApproachPlant();
        else
            TakeTools();
    }

    void TakeScene::TakeTools()
    {
        using Items = AnimationUseItemsExt;
        constexpr float spineSeconds = 8, untilSpineStays = 3.5F, handSeconds = 3, swarmSeconds = 5, cubeTime = 3;

        auto* animator = Taker().GetAnimator();
        // Without an animator there are no tools or effects, and a Parasit also keeps the 2
        // seconds instead of getting 3.
        if (!animator)
            return;
        switch (trigger_->Trigger->Type)
        {
        case ETerraTrigger::Parasit:
            animTime_ = cubeTime;
            // After 3.5 seconds the effect is moved from his spine to the common effects object,
            // so it no longer follows him.
            if (auto* effect = Items::ShowEffectInPart(*animator, EVisualEffect::TakeCubeSpine, ArmorParts4Add::Spine,
                                                       spineSeconds))
                Dock::SetDelay(effect, untilSpineStays,
                               [effect] { effect->GetObject().SetParent(EffectsDb::Effects()); });
            break;
        case ETerraTrigger::Radiant:
            Items::ShowEffectInPart(*animator, EVisualEffect::TakeRadiantRigthHand, ArmorParts4Add::RightHand,
                                    handSeconds);
            break;
        case ETerraTrigger::Radiacia: tool_ = Items::UseScanner(*animator); break;
        case ETerraTrigger::Nanits:
            tool_ = Items::UsePanel(*animator);
            PrefabExt::ShowEffect(EVisualEffect::TakeNanits, look_, swarmSeconds);
            Items::ShowEffectInPart(*animator, EVisualEffect::TakeNanitsRigthHand, ArmorParts4Add::RightHand,
                                    swarmSeconds);
            if (auto* panel = tool_ ? tool_->GetComponent<Animator>() : nullptr)
                panel->SetTrigger("Close");
            break;
        // He stays empty-handed; without this case the default would give him arms.
        case ETerraTrigger::Grass: break;
        default: tool_ = Items::UseArms(*animator, ESpecialAnimation::TakeHands);
        }
    }

    Routine TakeScene::ApproachPlant()
    {
        constexpr float effectSeconds = 2.7F, walkSeconds = 0.5F, untilSecondStage = 0.6F;

        // The effect comes in two stages, each a child of its own. The count is tested first,
        // because both children are used later.
        if (auto* effect = PrefabExt::ShowEffect(EVisualEffect::TakePlant, look_, effectSeconds);
            effect && effect->ChildCount() > 1)
            Dock::SetDelay(effect, untilSecondStage,
                           [effect]
                           {
                               effect->Child(0)->SetActive(false);
                               effect->Child(1)->SetActive(true);
                           });
        // He stands 1.5 along Z from the plant: for one at (10, 0, 20) that is (10, 0, 21.5).
        // look_ stays on the plant, so Face turns him back to it.
        const auto stand = look_ + Vector3{0, 0, 1.5F};
        WalkTo(stand);
        co_await Seconds{walkSeconds};
        if (IsOn())
            SlideTo(stand);
    }

    // The steps are passed by value and so stay in this routine's frame through its waits.
    Routine TakeScene::ApproachStorage(StorageSteps steps)
    {
        constexpr float untilOpenEffect = 0.5F;

        animTime_ = steps.AnimTime;
        // What he looks at may differ from where he stands; without a LookPos child it is the
        // trigger itself.
        look_ = PointOf("LookPos");
        WalkTo(PointOf(steps.Stand));
        co_await Seconds{steps.WalkSeconds};
        // The walk gets a fixed time, however far he is; the slide covers whatever is left. A kind
        // without Stand skips it, or he would be pulled into the trigger's centre.
        if (IsOn() && steps.Stand)
            SlideTo(PointOf(steps.Stand));
        co_await Seconds{steps.UntilOpening};
        if (!IsOn())
            co_return;

        if (auto* animator = trigger_->GetComponent<Animator>())
            animator->SetTrigger(steps.Opening);
        // Only now is the way in open, so the second step must follow the animator's trigger.
        if (steps.Inner)
            SlideTo(PointOf(steps.Inner));
        if (auto* particles = trigger_->OpenEffect ? trigger_->OpenEffect->GetComponent<ParticleSystem>() : nullptr)
            Dock::SetDelay(trigger_, untilOpenEffect, [particles] { particles->Play(); });
        trigger_->BeginOpening(steps.UntilTaken);
        trigger_->ShowTakeEffekt(Taker().GetAnimator());
    }

    // ---- the work ----

    Routine TakeScene::Work()
    {
        // A working taker must not be steered away. Release turns the agent on again, also when
        // the scene breaks off.
        if (auto* agent = Taker().GetAgent())
            agent->SetEnabled(false);
        Face();
        // Lets the turn end before the animation starts.
        co_await Seconds{StepSeconds};
        if (auto* animator = IsOn() ? Taker().GetAnimator() : nullptr)
            AnimationExt::SetAnimation(*animator, trigger_->GetTakeAnimation());
        co_await Seconds{animTime_};
    }

    // A gold rock takes long, so the player may walk away from it.
    Routine TakeScene::Mine()
    {
        constexpr float checkSeconds = 0.5F, walking = 0.01F;

        // The cast is unchecked: it relies on type GoldRock belonging to a TerraGoldRock alone.
        animTime_ = static_cast<TerraGoldRock&>(*trigger_).GetTakeTime();
        if (UIImages::I)
            UIImages::I->ShowProgress(taker_->GetTransform(), animTime_);
        // Kept as a link, since the agent is asked again after each wait and may be gone by then.
        const Link<NavAgent> agent = Taker().GetAgent();
        if (agent)
        {
            // Unlike in Work the agent stays on, because its speed is what shows that he leaves.
            // The old path and velocity are cleared, or the rest of his approach would count as
            // walking away.
            agent->SetEnabled(true);
            agent->ClearPath();
            agent->SetVelocity({});
        }
        Face();
        co_await Seconds{StepSeconds};
        if (auto* animator = IsOn() ? Taker().GetAnimator() : nullptr)
            AnimationExt::SetAnimation(*animator, trigger_->GetTakeAnimation());
        // Rounded up to whole checks: 7.3 seconds give 15 checks of 0.5, so the work lasts 7.5.
        // Walking away is noticed at the next check.
        for (int waits = ToIntUp(animTime_ / checkSeconds); waits > 0 && IsOn() && !isCancelled_; --waits)
        {
            co_await Seconds{checkSeconds};
            isCancelled_ = agent && agent->Velocity().Length() > walking;
        }
    }

    Routine TakeScene::Finish()
    {
        constexpr float untilToolGoes = 0.5F, afterStorage = 2, afterOther = 0.5F;

        // Read before the waits, after which the trigger may no longer exist.
        const bool isStorage = trigger_->TriggerGroup() == ETerraActiveElement::Storage;
        // He may move again from here on, but IsTaking stays set until the scene is destroyed, so
        // no other take starts before the reward.
        Release();
        co_await Seconds{untilToolGoes};
        if (tool_)
            tool_->DestroyObject();
        // With the half second above, a storage pays after 2.5 seconds and anything else after 1.
        co_await Seconds{isStorage ? afterStorage : afterOther};
        if (!IsOn())
            co_return;
        trigger_->TakeCollection(taker_->GetTransform());
        // Only a state of ToJoystik is cleared; another order he got since his release is kept.
        if (auto* hero = taker_->GetComponent<PlayerOriginal>(); hero && hero->MoveState == EMoveState::ToJoystik)
            hero->MoveState = EMoveState::No;
    }
}
