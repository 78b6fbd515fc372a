#pragma once

#include <array>
#include <string_view>
#include <vector>

#include "common/operations/OperationPoint.h"

namespace Trelvane::Common
{
    enum class EBonus : int;
    enum class ELocation : int;
    enum class EMob : int;

    // A kind of operation: its points and the steps between them, and when it runs.
    struct OperationType
    {
        EOperation Id = EOperation::None;
        ELocation Location{};
        std::vector<int> StartDay;   // days of the week, 0 for Sunday
        int Time = 0;                // hours
        std::vector<EMob> SpecSlots; // units that every party takes along
        std::vector<EBonus> Bonuses;
        std::vector<OperationPoint> Points; // by number
        std::vector<OperationPath> Path;    // the steps forward
        EOperationMember Lider = EOperationMember::None;

        // path: the steps, "0-1-5,1-2-4". The points are those of the catalogue, after the start.
        OperationType(EOperation id, std::string_view path);
        OperationType(const OperationType&) = delete; // its steps point at its own points

        int GetTime() const { return Time * 3600; } // seconds
    };
}
