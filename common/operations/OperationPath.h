#pragma once

#include <string>
#include <string_view>

namespace Trelvane::Common
{
    struct OperationPoint;

    // One step between two points of an operation, in one direction.
    struct OperationPath
    {
        int Prev = 0; // number of the point that it leaves
        int Next = 0;
        int Time = 0;                       // rounds
        bool IsBack = false;                // the way back over a step of the operation
        const OperationPoint* To = nullptr; // the point at Next

        explicit OperationPath(std::string_view item); // "0-1-5": from 0 to 1 in 5 rounds
        OperationPath(int prev, int next, int time, bool isBack) : Prev(prev), Next(next), Time(time), IsBack(isBack) {}

        bool IsEqual(const OperationPath& p) const; // the same two points, in either direction
        std::string ToString() const;
    };
}
