// What the buildings of a base give each other: tactic capsules their neighbours, and emitters the capsule beside them.

#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/CapsulesConstants.h"
#include "common/terra/buildings/Footprint.h"
#include "server/base/Base.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        using Own = std::vector<Ref<Building>>;

        // The two must stand on different terras within one step of each other. A capsule on the
        // same terra adds nothing, nor does one still under construction.
        bool IsNeighbour(const Building& capsule, const Building& other)
        {
            return &capsule != &other && !other.IsBuild() && other.IsTactic() &&
                   capsule.IsNearTerra(other.GetMapPos(), 1) && !capsule.IsOnTerra(other.GetMapPos());
        }

        // A new emitter gives 1, one that was upgraded more, and a great one twice as much.
        float StrengthBeside(const Building& capsule, const Own& own)
        {
            // Widened by one step on each of its four sides, the footprint also overlaps an
            // emitter that only stands beside the capsule.
            Footprint around(capsule);
            around.MinX -= Footprint::Step;
            around.MaxX += Footprint::Step;
            around.MinZ -= Footprint::Step;
            around.MaxZ += Footprint::Step;

            // The strongest emitter counts, not the sum: beside two that give 1 and 1.5 the
            // capsule gets 1.5, and with none beside it gets 0.
            float best = 0;
            for (const auto& building : own)
            {
                const auto* type = building->Type();
                const bool isGreat = type && type->BaseId == EBuilding::EcoEmitterB;
                if ((isGreat || (type && type->BaseId == EBuilding::EcoEmitter)) && !building->IsBuild() &&
                    around.Overlaps(Footprint(*building)))
                    best = std::max(best, (isGreat ? 2 : 1) * building->GetMaxEnergy() / type->MaxEnergyBase);
            }
            return best;
        }

        // What has come in until now came at the old pace.
        void Settle(Request& request, Building& capsule)
        {
            // Must run while the capsule still holds its old values, because GatherHarvest reads
            // the old addition to reckon the time up to now. A plant that had no addition starts
            // its clock now, so the time before its first neighbour is not counted as time with
            // one.
            if (capsule.Id == EBuilding::TacticHarvester)
                GatherHarvest(request, capsule);
            else if (capsule.Id == EBuilding::TacticPlant && !capsule.HasSynergyAddition())
                capsule.Effects().Last = Times::Now;
        }
    }

    bool UpdateSynergies(Request& request)
    {
        const auto& all = request.ReadTerra().Buildings.Buildings;
        const auto& me = request.Me().Id();
        Own own;
        std::ranges::copy_if(all, std::back_inserter(own), [&](const auto& one) { return one->IsOwnedBy(me); });

        bool hasChanged = false;
        for (const auto& known : own)
        {
            if (!known->IsTactic() || known->IsBuild())
                continue;
            const auto neighbours = static_cast<float>(
                std::ranges::count_if(own, [&](const auto& other) { return IsNeighbour(*known, *other); }));
            const float strength = StrengthBeside(*known, own);
            // Exact comparison of floats works here, since an unchanged base yields the same count
            // and the same quotient again. An unchanged capsule is neither settled nor sent.
            if (known->GetSynergyAddition() == neighbours && known->GetSynergyAlternative() == strength)
                continue;
            const auto capsule = request.Buildings().GetByCoordinates(*known);
            Settle(request, *capsule);
            capsule->SetSynergyAddition(neighbours);
            capsule->SetSynergyAlternative(strength);
            SendBuilding(request, capsule, EBuildingComand::Change);
            hasChanged = true;
        }
        return hasChanged;
    }
}
