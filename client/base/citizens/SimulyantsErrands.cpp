// Who carries what: the errands that others ask the citizens for.

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/citizens/SimulyantsSystem.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/RaycastExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/floats/UIImages.h"
#include "common/protocol/requests/TakeTriggerCommand.h"
#include "common/terra/buildings/PlayerBuildings.h"

namespace Trelvane::Client
{
    namespace
    {
        // The same reach is used for choosing where the carrier stops and for deciding that he has
        // arrived. If the second were smaller, he could halt just outside it and never count as
        // there.
        constexpr float ItemReach = 1.5F;

        SimulyantProfile* FindCarrier(std::vector<Link<SimulyantProfile>>& citizens, Vector3 place)
        {
            constexpr float farthest = 100;

            // The dead must go first, since the search below looks into each link.
            RemoveDead(citizens);
            const auto best =
                std::ranges::min_element(citizens, {}, [&](const auto& c) { return c->GetFreeDistance(place); });
            const bool isFit =
                best != citizens.end() && !(*best)->Bagage && (*best)->GetFreeDistance(place) <= farthest;
            // The walk is forced, so the usual limit of 30 does not apply and the 100 above takes
            // its place. It is asked for last, because it changes the citizen's state when it
            // succeeds.
            if (!isFit || !(*best)->GotoPoint(place, ESimulyantState::GotoTake, ItemReach, true))
                return nullptr;
            (*best)->OnTake = nullptr; // of a store that he has not reached
            return best->Get();
        }
    }

    void SimulyantsSystem::AddTarget(BuildingFrontController& building)
    {
        // Removing it first keeps a building from being listed twice and moves one that is added
        // again to the end.
        RemoveTarget(building);
        Targets.emplace_back(&building);
    }

    void SimulyantsSystem::RemoveTarget(const BuildingFrontController& building)
    {
        std::erase_if(Targets, [&](const auto& target) { return target.Get() == &building; });
    }

    Ref<Building> SimulyantsSystem::GetNearestSklad(Vector3 position)
    {
        // Stores and capsules compete on equal terms, and the nearest by squared distance wins.
        auto stores = PlayerModel::I->GetBuildings(EBuilding::ZBox);
        std::ranges::copy(PlayerModel::I->GetBuildings()->GetCapsules(), std::back_inserter(stores));
        const auto nearest =
            std::ranges::min_element(stores, {}, [&](const auto& b)
                                     { return Vector3::SqrDistance(ServerComponentsExt::GetPosition(*b), position); });
        return nearest == stores.end() ? PlayerModel::I->Landing() : *nearest; // none once its land is lost
    }

    Routine SimulyantsSystem::AnyFreeGoto(Link<Object> item, float distance,
                                          std::function<void(SimulyantProfile&)> onPlace)
    {
        constexpr float patience = 5;

        // The place is read once, so the item must exist at the call and is expected to stay where
        // it lies.
        const auto place = item->GetTransform().Position();
        Link<SimulyantProfile> carrier;
        // The wait stands in the loop header, so it also follows each continue: 1 while somebody
        // is on his way, 5 while nobody could be found. The loop ends by itself when the item or
        // the system is gone.
        for (bool stood = false; item && I; co_await Seconds{carrier ? 1 : patience})
        {
            if (!I->IsActive())
                continue;
            // A carrier who has died reads as null here too, so another is looked for. One who has
            // meanwhile picked up something else is let go, and the next pass finds a replacement.
            if (!carrier)
                carrier = FindCarrier(I->Simulyants, place);
            else if (carrier->Bagage)
                carrier = nullptr;
            else if (Vector3::Distance(carrier->GetTransform().Position(), place) < distance)
            {
                // The callback runs at most once, as the loop is left right after it.
                onPlace(*carrier);
                break;
            }
            else if (std::exchange(stood, carrier->IsStand()) && stood)
                std::exchange(carrier, nullptr)->State = ESimulyantState::Wait; // he is stuck
        }
    }

    void SimulyantsSystem::TakeCollection(ECollection collection, Object* item, std::optional<TerraPos> triggerPos)
    {
        // Without an item there is no place to send anybody to, so the call is only logged.
        if (!item)
            return Log::Error(fmt::format("Cant carry: collection={0}, item=, pos={1}", NameOf(collection),
                                          triggerPos ? triggerPos->ToString() : ""));
        RemoveDead(BoxesBebug);
        BoxesBebug.emplace_back(item);

        // The request is fixed now, while the item is sure to exist. Without a trigger position
        // the item's own is used, and the last field tells the two cases apart.
        const TakeTriggerCommand request{
            collection, triggerPos.value_or(ClientPositionExt::ToTerraPos(item->GetTransform().Position())),
            !triggerPos};
        // This runs when the carrier has reached the item. The store is chosen from where he
        // stands then, not from where he was when he set out.
        const auto carry = [request, load = Link(item)](SimulyantProfile& carrier)
        {
            const auto& place = carrier.GetTransform();
            FrameLoop::Hub().Run(SimulyantProfile::TakeRoutine(&carrier, load, GetNearestSklad(place.Position())));
            // The server hears of the item only when OnBring is called; until then nothing has
            // been credited. The captured transform belongs to the carrier, who also holds this
            // closure.
            carrier.OnBring = [request, &place]
            {
                if (UIImages::I)
                    UIImages::I->OnUpdate(request.Collection, 1,
                                          RaycastExt::WorldToScreenPoint(place.Position() + Vector3::Up).XY());
                ServerController::Game->SendTakeTrigger(request);
            };
        };
        FrameLoop::Hub().Run(AnyFreeGoto(item, ItemReach, carry));
    }
}
