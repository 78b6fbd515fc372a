/*
 * Sends drones to destroy stones and buildings and keeps account of their price until the server
 * has taken it. DestroyStone starts PayForStone, which shows the price while the player holds on
 * and then buys; DestroyTargetByDrone starts the timer and the flight, and FinishDrone removes the
 * block and sends the request. A job is counted first in Destroieds, while its drone works, and
 * then in unpaid_, once it is sent. BusyPrices reads both, so every check of the player's drones
 * includes those that are promised already. Buildings take a shorter way without a timer.
 */
#include "client/terrain/destroy/DestroySystem.h"

#include <numeric>

#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/battle/spawning/SpawnCircle.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/destroy/DroidDestroyTimer.h"
#include "client/terrain/destroy/DronFlight.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraNanits.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/Materials.h"
#include "client/ui/LocalText.h"
#include "common/player/bonuses/EBonus.h"
#include "common/protocol/ETerraObject.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/buildings/CapsulesConstants.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/texts/TextLocalExt.h"
#include "platform/input/Input.h"
#include "platform/interface/Ring.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr ECurrency Drones = ECurrency::DronYellow;

        // What a radar adds to a drone's work.
        struct RadarPay
        {
            Ref<Building> Radar = PlayerModel::I->GetBuildings()->GetRadarForDestroyCube();
            float Gold = 0;
            bool IsLowLimit = true;

            // Works out the gold when the request is made. The radar can pay no more than its
            // limit: with 30 wanted and a limit of 20 the gold is 20 and the limit is low; with a
            // limit of 20 and 20 wanted it is not. Without a radar the gold stays 0 and the limit
            // counts as low.
            explicit RadarPay(const DestroyRequest& request)
            {
                if (!Radar)
                    return;
                const float wanted = CapsulesConstants::RadarGoldByCube(request), limit = Radar->Effects().Limit;
                IsLowLimit = limit < wanted;
                Gold = std::min(wanted, limit);
            }
        };
    }

    RoutineLink DestroySystem::DestroyStone(Object& target, float delay)
    {
        return Run(PayForStone(DestroyInfo(target), delay));
    }

    // The server takes the drones when their work is done; until then they must not be sent out a second time.
    int DestroySystem::BusyDrones() const
    {
        const auto prices = BusyPrices();
        return std::accumulate(prices.begin(), prices.end(), 0);
    }

    // Takes the busy prices out of the given money one by one and stops at the first that it can't
    // cover. What was taken before that stays taken: with 5 drones and prices of 2 and 4 it
    // returns false and leaves 3.
    bool DestroySystem::TryPayBusy(PlayerCurrencies& money) const
    {
        for (const int price : BusyPrices())
        {
            if (money.GetFloatMoney(Drones) < price)
                return false;
            money.AddMoney(Drones, -price);
        }
        return true;
    }

    // Lists the price of every job that is not yet settled, sent ones first. No job is counted
    // twice, because FinishDrone takes it out of Destroieds before it enters unpaid_.
    std::vector<int> DestroySystem::BusyPrices() const
    {
        std::vector<int> prices;
        for (const auto& order : unpaid_)
            prices.push_back(order.Cost);
        // An entry whose target or timer has gone no longer counts.
        for (const auto& [target, timer] : Destroieds)
            if (target && timer)
                prices.push_back(timer->Cost);
        return prices;
    }

    // Runs while the player presses on a stone. The description is taken by value, since the
    // routine outlives the call that started it.
    Routine DestroySystem::PayForStone(DestroyInfo dest, float delay)
    {
        const int cost = dest.GetDestroyCost();
        const RadarPay pay(dest.Request);
        DronCostText->Content = std::to_string(cost);
        // The price turns red when the drones that are not yet promised don't cover it: with 5
        // drones, a cost of 3 and 2 busy it stays white, with 3 busy it turns red.
        DronCostText->Color = PlayerModel::I->GetMoney(Drones) < cost + BusyDrones() ? Color::Red : Color::White;
        DronImage->SetActive(true);
        // The gold sign is shown only if the radar's limit covers the full gold.
        DronGoldImage->SetActive(!pay.IsLowLimit);

        co_await Seconds{delay / 2};
        if (!PlayerModel::I->TryUseDron(Drones, dest.Request.GetDronForm()))
            co_return;
        // The second half of the wait is for a player who can pay; one who can't goes straight on
        // to TryBuy.
        if (PlayerModel::I->Player->Currencies.GetFloatMoney(Drones) >= cost + BusyDrones())
            co_await Seconds{delay / 2};
        HideProgress();
        // The conditions are tested when the purchase goes through, not when it is asked for: the
        // block may have gone, or another drone may have taken it on. The gold is the amount
        // worked out when the press began.
        PlayerModel::I->TryBuy(cost, Drones,
                               [dest, pay]
                               {
                                   if (I && dest.Target && !I->Destroieds.contains(dest.Target))
                                       I->DestroyTargetByDrone(dest, pay.Radar, pay.Gold, pay.IsLowLimit);
                               });
    }

    // Puts a drone to work on a target that is paid for in the player's eyes but not yet on the
    // server. FinishDrone is called by the timer, not by the flight, which is for show.
    void DestroySystem::DestroyTargetByDrone(const DestroyInfo& dest, const Ref<Building>& radar, float gold,
                                             bool lowLimit)
    {
        const auto target = dest.Target;
        const float timeout = CapsulesConstants::RadarDroidDestroyTime(dest.GetDestroyCost(), gold);
        // Not on the world's screen, which goes when the hero menu opens: the drone works on.
        auto& timer = *Clone(DroidPrefab, {.Parent = TapProgress->GetObject().Parent()});
        // BusyPrices reads the cost from the timer, so it is set before the timer is entered. The
        // entry also keeps a second drone off the same target until FinishDrone erases it.
        timer.Cost = dest.GetDestroyCost();
        Destroieds[target] = &timer;
        timer.Init(
            timeout, dest.Pos, gold > 0, lowLimit, [this, dest, radar] { FinishDrone(dest, radar); },
            EBonus::UskorDestroy);
        // The flight ends early when the target is deleted or switched off, as it is after
        // sinking.
        DronFlyAnimation(dest.Pos, dest.Request.Size, timeout, true,
                         [target] { return !target || !target->IsActiveSelf(); });
        ShowDestroyEffect(*target, timeout);
        GameEvents::OnDestroyStone(timer);
    }

    // Ends the work of a drone. A target that has gone or been switched off meanwhile is neither
    // sent nor charged, but its entry is erased in any case, so its drones are free again.
    void DestroySystem::FinishDrone(const DestroyInfo& dest, const Ref<Building>& radar)
    {
        Destroieds.erase(dest.Target);
        if (dest.Target && dest.Target->IsActiveSelf())
        {
            // What has grown on a block since the press goes with it: the player has paid for the block.
            auto* trigger = dest.Request.TerraObject == ETerraObject::Trigger
                                ? dest.Target->GetComponent<TerraTriggerController>()
                                : nullptr;
            // The order is entered before the request goes out, so the price stays counted while
            // the server has not answered. It keeps the trigger's data too, from which PutBack can
            // load the trigger again.
            unpaid_.push_back({dest.GetDestroyCost(), dest.Target, trigger ? trigger->Trigger : nullptr});
            ServerController::Game->SendDestroy(dest.Request);
            if (trigger)
            {
                // The name is read before the trigger is taken away. In this branch the block
                // stays and the player has to send another drone for it.
                const auto cleared = TextLocalExt::Name(trigger->Trigger->Type);
                trigger->Remove();
                trigger->DestroyByDron();
                Dock::SetDelay(this, 0,
                               [target = dest.Target, cleared]
                               {
                                   if (target) // the block itself is still there
                                       PlayerLinks::ShowReplicaSystem(LocalText::Get("LandClearedFirst", cleared));
                               });
            }
            else
                DestroyTerraBlock(dest, radar);
        }
        SpawnCircle::CircleSpawnMob(dest);
    }

    // Lets a target dissolve while the drone works on it. Triggers other than plants are left as
    // they are, as is a target with nothing to draw.
    void DestroySystem::ShowDestroyEffect(Object& target, float timer)
    {
        constexpr float spare = 3; // with twice the time, so that half of it is left when the drone is done

        const auto* trigger = target.GetComponent<TerraTriggerController>();
        auto* renderer = target.GetComponentBelow<MeshRenderer>(true);
        if (!renderer || (trigger && trigger->Trigger->Type != ETerraTrigger::Plant))
            return;
        // A fort's cube can be bought back, and needs its own look then.
        Dock::DoWhen(
            renderer, [renderer] { return !renderer->GetObject().IsActiveSelf(); },
            [renderer, own = renderer->Materials] { renderer->Materials = own; });
        // A timer of 5 seconds gives a dissolve of 13, so the block is still partly there when it
        // starts to sink.
        Materials::I->Dissolve(*renderer, 2 * timer + spare, true);
    }

    // Work shorter than a second gets no flight, as there would be no time to see it; exactly 1
    // second still does.
    void DestroySystem::DronFlyAnimation(Vector3 pos, float radius, float time, bool destroy,
                                         std::function<bool()> endTest)
    {
        if (time >= 1)
            DronFlight::Start(pos, radius, time, destroy, std::move(endTest));
    }

    // ---- buildings ----

    Routine DestroySystem::DestroyBuilding(Link<BuildingFrontController> building, float delay)
    {
        // The same signs serve stones, so a price left from PayForStone is cleared before the
        // wait.
        DronImage->SetActive(false);
        DronGoldImage->SetActive(false);
        DronCostText->Content.clear();
        co_await Seconds{delay};
        HideProgress();
        // The building may have been removed during the wait.
        if (!building)
            co_return;

        // The place is read first, since the building may be gone by the time the flight starts.
        const auto position = building->GetTransform().Position();
        // A swarm in its dangerous stage costs one drone, and is tested again when the purchase
        // goes through. All other buildings are turned into gold without a price in drones.
        if (const Link<TerraNanits> swarm = building->GetComponent<TerraNanits>();
            swarm && swarm->Trigger->Stage == ETriggerStage::Danger)
            PlayerModel::I->TryBuy(1, Drones,
                                   [swarm]
                                   {
                                       if (I && swarm)
                                           I->DestroyCrystallBuilding(*swarm);
                                   });
        else
            building->DestroyBuildingToGold();
        DronFlyAnimation(position, 1, 1, true);
    }

    // Removes a swarm at once, without a timer: the cell's count of crashed ones goes up, the
    // radar is charged, and the order waits in unpaid_ like that of a stone.
    void DestroySystem::DestroyCrystallBuilding(TerraTriggerController& nanits)
    {
        if (const auto* terra = ServerComponentsExt::GetTerra(nanits.Position))
            ++terra->Data->Crashed;
        // The request is built while the trigger is still in place, with size 1.
        const DestroyRequest request(ETerraObject::Trigger, 1, nanits.Trigger->P);
        if (const auto radar = PlayerModel::I->GetBuildings()->GetRadarForDestroyCube())
        {
            CapsulesConstants::RadarDestroyCube(*radar, request);
            BuildingList::I().OnChanges(radar, EBuildingAction::Update);
        }
        nanits.Remove();
        nanits.Destroy();
        // There is no block to bring back, so the order carries the trigger alone, and PutBack
        // goes by that.
        unpaid_.push_back({request.GetDestroyCost(), nullptr, nanits.Trigger});
        ServerController::Game->SendDestroy(request);
    }

    // ---- for scripted scenes: nothing is paid ----

    void DestroySystem::DestroyForVideo()
    {
        OnPointerDownHandler(Input::PointerPosition(), [](const Hit& hit) { DestroyForVideo(hit.GetObject()); });
    }

    // Destroys a block as an explosion would and lets it dissolve as it sinks, over 2 * 0.5 + 3 =
    // 4 seconds. It has no timer and enters no order, so the busy drones are not touched.
    void DestroySystem::DestroyForVideo(Object& target)
    {
        constexpr float seconds = 0.5F;

        DestroyTerraBlock(target, true);
        ShowDestroyEffect(target, seconds);
    }

    // Makes objects vanish one after another as if drones had done it. The links are taken by
    // value, because the routine waits between objects and one may be gone before its turn.
    Routine DestroySystem::FakeDestroyByDrones(std::vector<Link<Renderer>> renderers, float destroyTime,
                                               float deltaTime)
    {
        constexpr float radius = 2;

        for (const auto& renderer : renderers)
            if (renderer)
            {
                // With a destroyTime under 1 no drone is seen, but the object still goes. The
                // starts lie deltaTime apart: with 0.2 the fourth object is begun after 0.6
                // seconds.
                DronFlyAnimation(renderer->Box().Center, radius, destroyTime, false);
                renderer->GetObject().Destroy(destroyTime);
                co_await Seconds{deltaTime};
            }
    }
}
