#pragma once

#include <optional>

#include "base/Enum.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    ENUM(EDoorAnimation, int, Line, Roll, Down, Broken)

    // A moving part of a door, a gate or a lift.
    struct DoorUnit
    {
        float MoveTime = 1;
        Link<Transform> Unit;
        EDoorAnimation Anima = EDoorAnimation::Line;
        float DownDeltaY = 2.2F;
        Link<Transform> End;           // where a Line part is open
        float position = 0;            // the local x at which
        Link<Transform> LocalMoveUnit; // this part of a Roll door is open

        FIELDS(MoveTime, Unit, Anima, DownDeltaY, End, position, LocalMoveUnit)

        void Animation(bool open);
        void OnEndMove() const; // the ways through it are found anew

    private:
        std::optional<Vector3> _startPos;
    };
}
