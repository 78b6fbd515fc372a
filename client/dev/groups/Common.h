#pragma once

#include <string>

#include "client/dev/console/Rows.h"

// Rows that stand in several groups.
namespace Trelvane::Client::Console
{
    void StopReverses(); // and none begin any more

    Row FramesRow(); // "FPS "
    Row CitizensRow(const std::string& label);
    Row SpeedRow(float percent); // of the game's time
    Rows DayRows();              // time that nearly stands still, day and night
}
