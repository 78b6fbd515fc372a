/*
 * Declares the list that callers reach through I() and its link to the map's data.
 */
#pragma once

#include <vector>

#include "base/Ref.h"

namespace Trelvane::Common
{
    // With its underlying type given, the enum can be passed by value without its header.
    enum class EBuildingComand : int;

    struct BaseBuildings;
    struct Building;
    struct ResearchLine;
}

namespace Trelvane::Client
{
    enum class EBuildingAction : int;

    // The buildings of the loaded map.
    struct BuildingList
    {
        static BuildingList& I();

        // Null until it is set, and not owned by the list.
        Common::BaseBuildings* Model = nullptr;

        void OnChanges(const Ref<Common::Building>& building, Common::EBuildingComand command);
        void OnChanges(const Ref<Common::Building>& building, EBuildingAction action);
        void OnRemove(const Ref<Common::Building>& building);
        void InitResearchs(const Ref<Common::ResearchLine>& line);
        void SetWalls(const std::vector<Ref<Common::Building>>& walls);
    };
}
