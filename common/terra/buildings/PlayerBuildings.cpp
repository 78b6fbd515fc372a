/*
 * Holds the buildings of one player and answers questions about them. The same shared objects are
 * kept twice, in BuildingsList for searches by place and in Buildings by kind, with Landing
 * pointing at the landing; a change to what the player owns must therefore reach both lists. Most
 * queries pick a kind, filter it by terra, form or mode through Where or FindAlternative, and then
 * count or sum the rest. The tactic capsule methods turn such sums into limits, times and costs.
 * Those that read the landing's own limits need Landing to be set.
 */
#include "common/terra/buildings/PlayerBuildings.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Rounding.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/player/MainConstants.h"
#include "common/player/Times.h"
#include "common/protocol/requests/DestroyRequest.h"
#include "common/terra/Location.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingRules.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/CapsulesConstants.h"
#include "common/terra/holding/Research.h"
#include "common/util/CLog.h"
#include "common/util/CollectionsExtensions.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        using List = PlayerBuildings::List;

        // The new list shares the buildings but not the order of storage, so it can be walked
        // while the player's own lists change.
        template <class Test>
        List Where(const List& buildings, Test test)
        {
            List found;
            std::ranges::copy_if(buildings, std::back_inserter(found),
                                 [&](const Ref<Building>& building) { return test(*building); });
            return found;
        }

        template <class Number, class Get>
        Number Sum(const List& buildings, Get get)
        {
            Number sum = 0;
            for (const auto& building : buildings)
                sum += get(*building);
            return sum;
        }

        // Empty when no building is in the wanted mode, so callers have to test the result.
        Ref<Building> FindAlternative(const List& buildings, bool isAlternative)
        {
            return CollectionsExtensions::Find(buildings, [&](const auto& building)
                                               { return building->IsAlternative() == isAlternative; });
        }
    }

    PlayerBuildings::PlayerBuildings(const std::string& owner, List buildings)
        : OwnerId(owner), BuildingsList(std::move(buildings))
    {
        // Searched in the member, since the parameter has already been moved from. Landing stays
        // empty if the list has none.
        Landing =
            CollectionsExtensions::Find(BuildingsList, [](const auto& building) { return building->IsLanding(); });
        for (const auto& building : BuildingsList)
            Buildings[building->Id].push_back(building);
    }

    // ---- changes ----

    void PlayerBuildings::AddBuilding(const Ref<Building>& building)
    {
        building->Owner = OwnerId;
        // A player has one landing at a time. The old one may be of another landing kind, so the
        // lists of all those kinds are cleared, and this must come before the new one is added or
        // it would be erased as well.
        if (building->IsLanding())
        {
            Landing = building;
            std::erase_if(BuildingsList, [](const auto& other) { return other->IsLanding(); });
            for (auto& [type, buildings] : Buildings)
                if (EnumsExtensions::IsLanding(type))
                    buildings.clear();
        }
        // Both lists take the same object. Nothing here looks for a duplicate, so adding a
        // building twice lists it twice.
        BuildingsList.push_back(building);
        Buildings[building->Id].push_back(building);
    }

    bool PlayerBuildings::RemoveBuilding(const Ref<Building>& building, bool byCoordinates)
    {
        auto* kind = Buildings.TryGet(building->Id);
        if (!kind)
            return false;
        const auto removed = building; // the caller's may lie in one of the lists
        // Here the very same object is meant, not one like it. The answer true says that the kind
        // has an entry, even if the building was not in it.
        if (!byCoordinates)
        {
            std::erase(*kind, removed);
            std::erase(BuildingsList, removed);
            return true;
        }
        const auto isThere = [&](const auto& other) { return other->EqualsByCoordinates(*removed); };
        std::erase_if(BuildingsList, isThere);
        // True only if exactly one of this kind matched. With two matches both are gone and the
        // answer is still false.
        return std::erase_if(*kind, isThere) == 1;
    }

    bool PlayerBuildings::UpdateBuildingByCoordinates(const Building& building)
    {
        // Only the same kind is searched, so a building whose kind has changed is not found and
        // the answer is false.
        for (const auto& own : GetAllBuildingsOfType(building.Id))
            if (own->EqualsByCoordinates(building))
            {
                // Copied into the existing object, not put in its place, because both lists and
                // perhaps Landing point to it.
                own->CopyFrom(&building);
                return true;
            }
        return false;
    }

    void PlayerBuildings::FinishUpgrade(const Building& building, const Research& research)
    {
        std::vector<std::string> changed;
        // One finished research lifts every building of that kind and form, not just the one
        // passed in.
        for (const auto& own : GetAllBuildingsOfTypeAndLevel(building))
        {
            BuildingRules::RaiseTo(*own, research.Up);
            own->Melt = research.Melt;
            // The result is dropped on purpose: the building keeps the profile it takes, so this
            // has to follow the new Up and Melt.
            own->GetCombatProfile(0, true, true);
            changed.push_back(fmt::format("{0}: {1}", NameOf(own->Id), own->Up));
        }
        CLOG(Info, fmt::format("Finish Upgrade - {0}: {1}", research.ToString(),
                               StringExtensions::ToStringJoin(changed, ", ")));
    }

    // ---- queries ----

    const List& PlayerBuildings::GetAllBuildingsOfType(EBuilding type) const
    {
        // A reference and not a copy. Whoever adds or removes buildings while walking it needs a
        // copy first, such as the filtered queries return.
        return CollectionsExtensions::TryGetValueOrDefault(Buildings, type);
    }

    List PlayerBuildings::GetActiveBuildingsOfType(EBuilding type, const MapPos& terra, int radiusInTerras) const
    {
        // Only nearness is asked here. A radius of 0 means the terra itself, which is what the
        // shorter overload passes.
        return Where(GetAllBuildingsOfType(type),
                     [&](const Building& building) { return building.IsNearTerra(terra, radiusInTerras); });
    }

    List PlayerBuildings::GetActiveBuildingsOfType(EBuilding type, const MapPos& terra) const
    {
        return GetActiveBuildingsOfType(type, terra, 0);
    }

    // The level in the name is the Form of the building; Up is not compared.
    List PlayerBuildings::GetAllBuildingsOfTypeAndLevel(EBuilding type, int form) const
    {
        return Where(GetAllBuildingsOfType(type), [&](const Building& building) { return building.Form == form; });
    }

    List PlayerBuildings::GetAllBuildingsOfTypeAndLevel(const Building& building) const
    {
        return GetAllBuildingsOfTypeAndLevel(building.Id, building.Form);
    }

    int PlayerBuildings::GetAllBuildingsOfTypeCount(EBuilding type) const
    {
        return static_cast<int>(GetAllBuildingsOfType(type).size());
    }

    // Without a test it takes every kind. The result is grouped by kind, so its order can differ
    // from that of BuildingsList.
    List PlayerBuildings::Join(bool (*isWanted)(EBuilding)) const
    {
        List all;
        for (const auto& [type, buildings] : Buildings)
            if (!isWanted || isWanted(type))
                all.insert(all.end(), buildings.begin(), buildings.end());
        return all;
    }

    List PlayerBuildings::GetCapsules() const
    {
        return Join(&EnumsExtensions::IsCapsule);
    }

    int PlayerBuildings::GetCapsulesCount() const
    {
        return static_cast<int>(GetCapsules().size());
    }

    List PlayerBuildings::GetTactics() const
    {
        return Join(&EnumsExtensions::IsTactic);
    }

    Ref<Building> PlayerBuildings::GetBuilding(const TerraPos& pos) const
    {
        return CollectionsExtensions::Find(BuildingsList,
                                           [&](const auto& building) { return building->IsNear(pos, 1); });
    }

    Ref<Building> PlayerBuildings::GetBuildingXZ(const TerraPos& pos) const
    {
        return CollectionsExtensions::Find(BuildingsList,
                                           [&](const auto& building) { return building->IsNearXZ(pos, 1); });
    }

    List PlayerBuildings::GetBuildingsFromTerra(const MapPos& terra, bool remove)
    {
        // Gathered into a list of its own first, because RemoveBuilding erases from BuildingsList,
        // which could not be walked meanwhile. The gathered references also keep the removed
        // buildings alive for the caller.
        auto there = Where(BuildingsList, [&](const Building& building) { return building.IsOnTerra(terra); });
        if (remove)
            for (const auto& building : there)
                RemoveBuilding(building, true);
        return there;
    }

    int PlayerBuildings::GetCount(const MapPos& terra) const
    {
        // Walls are left out, so this can be less than the number of buildings that
        // GetBuildingsFromTerra returns.
        return static_cast<int>(
            std::ranges::count_if(BuildingsList, [&](const auto& building)
                                  { return building->IsOnTerra(terra) && !EnumsExtensions::IsWall(building->Id); }));
    }

    int PlayerBuildings::CountCP() const
    {
        // Asked of a copy, a building does not keep the profile that this takes: 3 KB each, for all players of a
        // server.
        const auto potential = [](Building building)
        {
            // A profile that was kept may have the force of the land that such a building stands on.
            const auto profile = building.GetCombatProfile(0, building.IsForceAsEnemies(), true);
            // Cut to a whole number for each building before adding: two buildings of 10.6 make
            // 20, not 21.
            return ToIntTruncated(profile->Common.CombatPotential.V);
        };
        return Sum<int>(BuildingsList, potential);
    }

    int PlayerBuildings::GetUsedLimitForTerra(const MapPos& terra) const
    {
        // A building without a type adds nothing; the test also keeps its missing type from being
        // read.
        return Sum<int>(BuildingsList, [&](const Building& building)
                        { return building.IsOnTerra(terra) && building.Type() ? building.Type()->UsedLimit : 0; });
    }

    int PlayerBuildings::GetLimitForTerra(const Location& location, const MapPos& terra) const
    {
        // Only boxes on this very terra raise its limit, each by the same amount: two boxes add
        // BuildingLimitForBox twice.
        const auto boxes = GetActiveBuildingsOfType(EBuilding::ZBox, terra).size();
        return MainConstants::BuildingLimitOnTerra + location.DopBuilds +
               MainConstants::BuildingLimitForBox * static_cast<int>(boxes);
    }

    // ---- tactic capsules ----

    int PlayerBuildings::GetInTactical(EBuilding type, int all, int inLanding, int add) const
    {
        // What the landing cannot hold is shared evenly among the buildings of the type, with add
        // counted as further ones. Of 25 with 10 in the landing, three outposts and an add of 1
        // get 15 / 4 = 3 each, and the remainder of 3 is dropped.
        const int places = add + GetAllBuildingsOfTypeCount(type);
        // Without the first test a landing with room to spare would give a negative share; without
        // the second, no places would mean a division by zero.
        return inLanding >= all || places == 0 ? 0 : (all - inLanding) / places;
    }

    int PlayerBuildings::GetAlliesInOutpost(int allAllies, int add) const
    {
        // Landing is read without a test, so the player must have one before this or
        // GetDronesInZavod is called.
        return GetInTactical(EBuilding::TacticOutpost, allAllies, CapsulesConstants::LandingAllyLimit(*Landing), add);
    }

    int PlayerBuildings::GetDronesInZavod(int allDrones, int add) const
    {
        return GetInTactical(EBuilding::TacticPlant, allDrones, CapsulesConstants::LandingDronLimit(*Landing), add);
    }

    int PlayerBuildings::OutpostAdditionAllyLimit() const
    {
        return Sum<int>(GetAllBuildingsOfType(EBuilding::TacticOutpost), &CapsulesConstants::OutpostAdditionAllyLimit);
    }

    int PlayerBuildings::OutpostCreateDefenders(const MapPos& terra) const
    {
        const auto outposts = GetActiveBuildingsOfType(EBuilding::TacticOutpost, terra);
        // Several outposts on one terra do not add up: the first in the list alone sets the
        // number.
        return outposts.empty() ? 0 : CapsulesConstants::OutpostDefendersCount(*outposts.front());
    }

    float PlayerBuildings::OutpostDecreaseTerraCP(const MapPos& terra) const
    {
        // The outposts in alternative mode are taken from everywhere, not just from this terra;
        // the terra is handed on to the calculation.
        const auto outposts = Where(GetAllBuildingsOfType(EBuilding::TacticOutpost),
                                    [](const Building& outpost) { return outpost.IsAlternative(); });
        return CapsulesConstants::OutpostDecreaseTerraCPSpeed(outposts, terra);
    }

    Ref<Building> PlayerBuildings::GetRadarForDestroyCube() const
    {
        const auto radars = Where(GetAllBuildingsOfType(EBuilding::TacticRadar),
                                  [](const Building& radar) { return !radar.IsAlternative(); });
        // The smallest negated energy is the largest energy: of 3 and 8 it compares -3 and -8 and
        // picks the radar with 8. Empty if each radar is in alternative mode or there is none.
        return CollectionsExtensions::GetMin(radars, [](const auto& radar) { return -radar->GetEnergy(); });
    }

    int PlayerBuildings::RadarGoldCost(const DestroyRequest& dest) const
    {
        const auto radar = GetRadarForDestroyCube();
        if (!radar)
            return 0;
        // The radar with the most energy caps the gold that the cube would bring. The smaller
        // value is chosen first and then loses its fraction.
        return ToIntTruncated(
            std::min(CapsulesConstants::RadarGetAddLimit(*radar), CapsulesConstants::RadarGoldByCube(dest)));
    }

    int PlayerBuildings::RadarSpellTime(bool isAlternative) const
    {
        const auto radars = std::ranges::count_if(GetAllBuildingsOfType(EBuilding::TacticRadar), [&](const auto& radar)
                                                  { return radar->IsAlternative() == isAlternative; });
        // Radars in the same mode share the work, so two halve the time. The floor of 1 gives the
        // full time, not a division by zero, when there are none.
        return Times::RadarSpellTimeSeconds / std::max(static_cast<int>(radars), 1);
    }

    Ref<Building> PlayerBuildings::RadarInRadius(bool isAlternative) const
    {
        // No position comes in, so distance plays no part: a radar in the wanted mode counts
        // wherever it stands.
        return FindAlternative(GetAllBuildingsOfType(EBuilding::TacticRadar), isAlternative);
    }

    float PlayerBuildings::HarvesterSpellTime() const
    {
        constexpr float time = Times::HarvesterDestroyTerraSecondsBase;
        const auto effect = Sum<float>(GetAllBuildingsOfType(EBuilding::TacticHarvester),
                                       [](const Building& harvester) { return harvester.GetSynergyAlternative(); });
        // Below 0.1 the base time holds, which covers having no harvester and avoids dividing by
        // almost nothing. Above that the sum divides: 2 halves the time, while 0.5 doubles it.
        return effect < 0.1F ? time : time / effect;
    }

    Ref<Building> PlayerBuildings::HarvesterInRadius(const MapPos& terra, bool isAlternative) const
    {
        // Unlike RadarInRadius this does look at distance, up to one terra away.
        return FindAlternative(GetActiveBuildingsOfType(EBuilding::TacticHarvester, terra, 1), isAlternative);
    }

    int PlayerBuildings::ZavodAdditionDronLimit() const
    {
        return Sum<int>(GetAllBuildingsOfType(EBuilding::TacticPlant), &CapsulesConstants::ZavodAdditionDronLimit);
    }

    float PlayerBuildings::ZavodSpellTime() const
    {
        const auto effect = Sum<float>(GetAllBuildingsOfType(EBuilding::TacticPlant),
                                       [](const Building& plant) { return plant.GetSynergyAddition(); });
        // The added 1 leaves the base time unchanged without plants and keeps the divisor from
        // being zero then. A sum of 1 halves the time.
        return Times::ZavodSpellTimeSeconds / (effect + 1);
    }

    int PlayerBuildings::ZavodAbilitiesCount() const
    {
        // Each true adds 1, so the sum is the number of plants that have an addition.
        return Sum<int>(GetAllBuildingsOfType(EBuilding::TacticPlant),
                        [](const Building& plant) { return plant.HasSynergyAddition(); });
    }

    bool PlayerBuildings::ZavodTerraIsNotDestructable(const MapPos& terra) const
    {
        // One plant in alternative mode protects its own terra and those within one terra of it.
        return FindAlternative(GetActiveBuildingsOfType(EBuilding::TacticPlant, terra, 1), true) != nullptr;
    }

    OrderedMap<std::string, float> PlayerBuildings::GetEffectFlags(const List&)
    {
        return {};
    }

    // ---- texts ----

    PlayerBuildingsDebug PlayerBuildings::GetDebug() const
    {
        // The null test makes Join return all kinds.
        return {OwnerId, Landing, Join(nullptr)};
    }

    std::string PlayerBuildings::ToString() const
    {
        return fmt::format("Builds: {0}", Join(nullptr).size());
    }

    std::string PlayerBuildings::ToDebugString() const
    {
        std::vector<std::string> lines;
        // A kind whose last building was removed still gets a line, with nothing after the colon,
        // because removal empties its list but leaves the entry.
        for (const auto& [type, buildings] : Buildings)
        {
            std::vector<std::string> texts;
            for (const auto& building : buildings)
                texts.push_back(building->ToString());
            lines.push_back(NameOf(type) + ": " + StringExtensions::ToStringJoin(texts, "; "));
        }
        return StringExtensions::ToStringJoin(lines, "\n");
    }

    std::string PlayerBuildings::DebugStringCapsulesCount(EBuilding type) const
    {
        std::vector<std::string> effects;
        // A building without an effect record adds an empty text and is not skipped, since the
        // size of this list is printed as the number of buildings.
        for (const auto& building : GetAllBuildingsOfType(type))
            effects.push_back(building->E ? building->E->ToString() : std::string());
        return fmt::format("{0}: All = {1}, Batteries = {2}\n", NameOf(type), effects.size(),
                           StringExtensions::ToStringJoin(effects, ", "));
    }

    std::string PlayerBuildings::DebugStringCapsulesEnergy(EBuilding type) const
    {
        std::vector<std::string> energies;
        for (const auto& building : GetAllBuildingsOfType(type))
            energies.push_back(fmt::format("S={0}, E={1}", building->Synergy, building->GetEnergy()));
        return fmt::format("{0}: {1}\n", NameOf(type), StringExtensions::ToStringJoin(energies, "; "));
    }

    std::string PlayerBuildings::DebugStringCapsules(const MapPos& pos) const
    {
        // The radar searches below may find nothing, and such a result prints as an empty text.
        const auto text = [](const Ref<Building>& building) { return building ? building->ToString() : std::string(); };
        // None of the methods called here reads Landing, so the text can also be made for a player
        // without one. The gold cost is worked out for a default request and does not describe a
        // real cube.
        return DebugStringCapsulesCount(EBuilding::TacticOutpost) +
               fmt::format(
                   "OutpostAdditionAllyLimit = {0}, OutpostCreateDefenders = {1}, OutpostDecreaseTerraCP = {2}\n",
                   OutpostAdditionAllyLimit(), OutpostCreateDefenders(pos), OutpostDecreaseTerraCP(pos)) +
               DebugStringCapsulesCount(EBuilding::TacticPlant) + DebugStringCapsulesEnergy(EBuilding::TacticPlant) +
               fmt::format("ZavodAbilitiesCount = {0}, ZavodSpellTime = {1}, ZavodTerraIsNotDestructable = {2}\n",
                           ZavodAbilitiesCount(), ZavodSpellTime(), ZavodTerraIsNotDestructable(pos)) +
               DebugStringCapsulesCount(EBuilding::TacticRadar) + DebugStringCapsulesEnergy(EBuilding::TacticRadar) +
               fmt::format("RadarGoldCost = {0}, IsRadarMain = {1}, RadarSpellTime = {2}, IsRadarAlt = {3}, "
                           "RadarAltSpellTime = {4}\n",
                           RadarGoldCost({}), text(RadarInRadius(false)), RadarSpellTime(false),
                           text(RadarInRadius(true)), RadarSpellTime(true)) +
               DebugStringCapsulesCount(EBuilding::TacticHarvester) +
               DebugStringCapsulesEnergy(EBuilding::TacticHarvester);
    }
}
