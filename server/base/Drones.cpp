// What drones learn and find at their work, and how many come back from it.

#include "base/Rounding.h"
#include "common/player/Player.h"
#include "common/player/goods/CurrencyAmmout.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/util/Util.h"
#include "server/base/Base.h"
#include "server/maps/Claims.h"
#include "server/maps/Deeds.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // For each that is spent: red and blue ones cost two and three times as much. The second form comes after an
        // hour or two on a land.
        int ExperienceOf(ECurrency kind)
        {
            return kind == ECurrency::DronYellow ? 10 : kind == ECurrency::DronRed ? 20 : 30;
        }

        // Those of a higher form bring something from a job now and then, as many as they have been melted.
        void BringFinds(Request& request, const PlayerDron& drone)
        {
            const auto found = PlayerCollectionTypes::GetRandom(1).Id;
            if (drone.Melt > 0 && Util::Rand100() < drone.GetCollectionChance() &&
                Claims::TryPickUp(request, PlayerCollection{found, drone.Melt}.GetCost()))
                request.Send(EventCode::Collection, request.Player().Collections.AddCollection(found, drone.Melt));
        }
    }

    void CountDroneWork(Request& request, ECurrency kind, int count)
    {
        if (!IsDrone(kind) || count < 1 || request.ReadTerra().IsChapter())
            return;
        TrainDrones(request, kind, count * ExperienceOf(kind));
        BringFinds(request, request.ReadHolding().Drons.GetDronType(kind));
    }

    void TrainDrones(Request& request, ECurrency kind, int experience)
    {
        auto& drones = request.Holding().Drons;
        const bool hasRisen = drones.GetDronType(kind).AddXp(experience, drones.Block.Lvl);
        request.Send(EventCode::Drons, drones);
        if (hasRisen)
            CountDeed(request, EDeed::DroneLevel, ToNumber(kind));
    }

    void TakeBackDrones(Request& request, const Building& building)
    {
        constexpr int whole = 100; // percent

        const auto [kind, spent] = building.GetBuildCost();
        if (!IsDrone(kind) || kind == ECurrency::DronYellow || request.ReadTerra().IsChapter())
            return;
        // A ruin is raised for gold: none of them are in it.
        auto& raised = request.Me().Ledger->Raised;
        if (std::erase(raised, building.GetIntIdFromPos()) > 0)
            return;
        const float chance =
            static_cast<float>(request.ReadHolding().Drons.GetDronType(kind).GetReturnCostProcent()) * building.HP;
        int back = 0;
        for (int i = 0; i < spent; ++i)
            back += static_cast<float>(Util::Rand(whole)) < chance;
        if (back > 0)
            request.Player().AddMoney(kind, back, ECurrencySource::None);
    }
}
