// A citizen carries loads and breaks stones.

#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/citizens/SimulyantsSystem.h"
#include "client/battle/hits/animation/AnimationUseItemsExt.h"
#include "client/battle/hits/animation/ESpecialAnimation.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/craft/ArmorPart4Add.h"
#include "client/terrain/destroy/DestroyInfo.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/toolkit/RaycastExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/toolkit/looks/Sprites.h"
#include "client/ui/floats/UIImages.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/terra/buildings/CapsulesConstants.h"
#include "platform/animation/Animator.h"
#include "platform/navigation/NavAgent.h"

namespace Trelvane::Client
{
    bool SimulyantProfile::TryStartBuild()
    {
        auto& targets = SimulyantsSystem::I->Targets;
        // Links to buildings that are gone must leave before the search reads their positions, and
        // the minimum needs a list that is not empty.
        RemoveDead(targets);
        if (targets.empty())
            return false;
        const auto way = [this](const auto& target)
        { return Vector3::SqrDistance(target->GetTransform().Position(), GetTransform().Position()); };
        StartBuild(*std::ranges::min(targets, {}, way));
        return true;
    }

    // Only sets the errand up: a walk to the store and two callbacks that carry it on. OnArrived
    // fires OnTake at the store, TakeRoutine brings the load to the site, and DropBagage fires
    // OnBring.
    void SimulyantProfile::StartBuild(BuildingFrontController& building)
    {
        constexpr int firstMaterial = 4, afterLastMaterial = 10;

        const auto store = SimulyantsSystem::GetNearestSklad(GetTransform().Position());
        GoToBuilding(*store, ESimulyantState::GotoTake);
        OnTake = [this, store, site = building.Building]
        {
            const auto material = static_cast<ECollection>(Chance::Source().Next(firstMaterial, afterLastMaterial));
            auto* load = Clone(PrefabExt::GetContainerPrefab(material),
                               {.Parent = &GetObject(), .Position = ServerComponentsExt::GetPosition(*store)});
            FrameLoop::Hub().Run(TakeRoutine(this, &load->GetObject(), site));
        };
        OnBring = Lifetime(&building).Guard([&building] { building.OnBringCollection(); });
    }

    // Static, with links in place of this: it runs on the hub, and the citizen may vanish during
    // either wait, so he is tested again after both.
    Routine SimulyantProfile::TakeRoutine(Link<SimulyantProfile> carrier, Link<Object> item, Ref<Building> storage)
    {
        constexpr float turn = 0.3F, lift = 0.5F, straighten = 0.7F;
        constexpr Vector3 onTheBack{0, -0.1F, -0.15F};

        // This puts him in External, so neither the step nor a near enemy sends him off while he
        // bends down.
        carrier->BlockMove(true);
        carrier->Face(item->GetTransform().Position(), turn);
        carrier->SetPose(ESpecialAnimation::Take);
        co_await Seconds{lift};
        // The load is gone but he is not: without this he would be left in External, where the
        // step finds him nothing to do.
        if (carrier && !item)
            carrier->StopAnimation();
        if (!carrier || !item)
            co_return;

        const auto* back = AnimationUseItemsExt::GetArmorPart(*carrier->animator_, ArmorParts4Add::Spine);
        // The parent comes before the tweens, as their goal is local to it. Without a spine part
        // the load hangs on the citizen himself.
        item->SetParent(back ? &back->GetObject() : &carrier->GetObject());
        Tweens::MoveLocal(item->GetTransform(), onTheBack, lift);
        Tweens::RotateLocal(item->GetTransform(), {}, lift);
        if (carrier->Bagage)
        {
            Log::Error(fmt::format("TakeCoroutine: {0} OldBaggage == {1}", carrier->Name(), carrier->Bagage->Name));
            carrier->Bagage->Destroy();
        }
        carrier->Target = nullptr;
        carrier->Bagage = item;
        co_await Seconds{straighten};

        if (!carrier)
            co_return;
        carrier->State = ESimulyantState::Wait;
        carrier->GoToBuildingWithBagage(*storage);
    }

    void SimulyantProfile::GoToBuildingWithBagage()
    {
        // Target still tells where the load was going, so a broken walk can be taken up again. If
        // it is gone or no building, the nearest store gets the load.
        const auto* view = Target ? Target->GetComponentAbove<BuildingFrontController>() : nullptr;
        GoToBuildingWithBagage(view ? *view->Building : *SimulyantsSystem::GetNearestSklad(GetTransform().Position()));
    }

    void SimulyantProfile::GoToBuildingWithBagage(const Building& storage)
    {
        GoToBuilding(storage, ESimulyantState::GotoBuilding);
        // He walks at 0.7 instead of 1 under a load; AnimateNearTarget sets the usual speed again
        // on arrival.
        agent_->Speed = SpeedTake;
    }

    bool SimulyantProfile::DropBagage()
    {
        constexpr float glitter = 3;

        if (!Bagage)
            return false;
        // The callback is cleared before it runs, so one load is counted once.
        if (OnBring)
            std::exchange(OnBring, nullptr)();
        State = ESimulyantState::Wait;
        std::exchange(Bagage, nullptr)->Destroy();
        PrefabExt::ShowEffect(EVisualEffect::TakeEffect, GetTransform().Position(), glitter);
        return true;
    }

    // State is what keeps the job alive: anything that takes him out of UseHummer, such as the
    // draw in UseAnimate, ends it at the next second without gold.
    Routine SimulyantProfile::DestroyStone(Link<Object> stone)
    {
        constexpr int goldOfADrone = 20;
        constexpr float rise = 300;

        // Cost and place are read while the stone still stands; the place is needed after the
        // block is destroyed.
        const DestroyInfo work(*stone);
        const int gold = work.GetDestroyCost() * goldOfADrone;
        UseStartAnimate(ESimulyantState::UseHummer);
        // Counts whole seconds, rounding up: a time of 2.5 waits three times, at 2.5, 1.5 and 0.5.
        // A cost of 3 is worth 60 gold.
        for (float left = CapsulesConstants::RadarDroidDestroyTime(work.GetDestroyCost(), static_cast<float>(gold));
             left > 0; --left)
        {
            co_await Seconds{1};
            if (State != ESimulyantState::UseHummer)
                co_return; // he has gone to something else
            // The stone went by some other hand, so he stands up and earns nothing.
            if (!stone || !stone->IsActive())
                co_return StopAnimation();
        }

        DestroySystem::DestroyTerraBlock(*stone, false);
        ServerController::Game->SendChangeCurrency(gold, ECurrency::Gold);
        // The gold has been sent by now; without the UI only the flying picture is missing.
        if (UIImages::I)
        {
            UIImages::I->FlyVertical(Sprites::Get(&Sprites::Gold), gold, RaycastExt::WorldToScreenPoint(work.Pos).XY(),
                                     rise);
            UIImages::I->NoCurrenciesFor(1);
        }
        StopAnimation();
    }
}
