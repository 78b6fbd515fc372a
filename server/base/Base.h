#pragma once

#include "common/equipment/abilities/EBuff.h"
#include "common/player/Times.h"
#include "common/protocol/EMeltType.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/BuildingTemplate.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/requests/Answers.h"

// What the handlers of a player's base share.
namespace Trelvane::Server
{
    constexpr int ShipFlight = 9000; // seconds until a cargo ship may land

    // The news of its landing may have been lost with the connection.
    inline bool HasLanded(const Common::Building& ship)
    {
        return ship.IsSpecOn() || ship.T + ShipFlight <= Common::Times::Now;
    }

    void SendBuilding(Request& request, const Ref<Common::Building>& building, Common::EBuildingComand what);
    void SendResearch(Request& request, Common::EBuilding kind);
    void GiveAllies(Request& request, Common::EMob kind, int count); // new ones; Any: of his first kind
    void TellNewAllies(Request& request, int count);                 // who have joined him

    // What drones learn and find when they are spent, and how many come home from a building that is taken down
    // (Drones.cpp).
    void CountDroneWork(Request& request, Common::ECurrency kind, int count);
    void TrainDrones(Request& request, Common::ECurrency kind, int experience);
    void TakeBackDrones(Request& request, const Common::Building& building);

    // The effects of tactic capsules on each other (Synergy.cpp); whether one has changed.
    bool UpdateSynergies(Request& request);
    void UpdateCapsules(Request& request); // also what follows from them: land has changed hands
    void SetLimits(Request& request);      // slots, lines and limits, as his capsules are now; the player is not told
    void GatherHarvest(Request& request, Common::Building& harvester); // gold and elements until now

    // After a building has come, changed or gone: the slots, limits and stores that follow from it.
    void UpdateHolding(Request& request, const Common::Building& building);
    // Only their place is stored: those whose turret has gone would sit on whatever is built there.
    void DropNanites(Request& request);

    // Ends the constructions, upgrades, melts and researches whose time is up. Without `tell` the player gets them with
    // his map.
    void FinishDueWork(Request& request, bool tell);
    void FinishBuilding(Request& request, const Ref<Common::Building>& building);
    void FinishUpgrade(Request& request, Common::EBuilding kind, int form);
    void FinishResearch(Request& request); // Research.cpp

    // Into a production slot, for so much gold a piece; it is fetched from there.
    Outcome Order(Request& request, Common::EOrderType type, const Common::AnyItem& item, int price);
    // Before a map is left: elements and collections stay with him, and those that he has ordered are paid for.
    void TakeOrdersAlong(Request& request);
    void TakeYields(Request& request); // what his buildings have made, and he has not fetched

    // What a request names by a number, if the player has it (Orders.cpp).
    bool IsDrone(Common::ECurrency kind);
    Ref<Common::ResearchLine> FindLine(const Common::TerraPlayer& holding, int kind);
    Ref<Common::OrderItemResult> FindOrder(const Common::TerraPlayer& holding, int slot);
    void SendStock(Request& request, Common::EMeltType type, int id); // his allies, his drones, or that line

    Outcome AddCitizen(Request& request); // when one is due
    Common::AnyItem FindInChest();        // a bonus
    Outcome GiveChest(Request& request);  // what a golden one holds
    // None for a bonus that does nothing to a base.
    std::optional<Outcome> UseBaseBonus(Request& request, Common::EBonus bonus, int target);

    // The commands that put a building onto the map (Landing.cpp).
    void PrepareEffects(Request& request, Common::Building& building); // of which the land makes use at once
    Outcome LandBuilding(Request& request, const Common::Building& asked);
    Outcome RestoreBuilding(Request& request, const Common::Building& asked);
    Outcome AddForm(Request& request, const Ref<Common::Building>& building, const Common::Building& asked);
    Outcome AddPlates(Request& request, const Ref<Common::Building>& building, const Common::Building& asked);
    Outcome SetWalls(Request& request, const Common::BuildingsContainer& walls);

    // Those that take what it has made (Yields.cpp); `asked` is the client's copy.
    Outcome TakeGold(Request& request, const Ref<Common::Building>& building, const Common::Building& asked);
    Outcome LootStorage(Request& request, const Common::Building& storage);
    Outcome AddGold(Request& request, const Ref<Common::Building>& building, const Common::Building& asked);
    Outcome SpeedUp(Request& request, const Ref<Common::Building>& building, const Common::Building& asked);
    Outcome UseSuper(Request& request, const Ref<Common::Building>& building, const Common::Building& asked);
    Outcome UseSphere(Request& request, const Ref<Common::Building>& building, const Common::Building& asked);
    Outcome UseTerra(Request& request, const Ref<Common::Building>& building, const Common::Building& asked);
}
