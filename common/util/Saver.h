#pragma once

#include "base/Ref.h"
#include "common/util/ISave.h"

namespace Trelvane::Common::Saver
{
    // Set by the program before any rule saves or loads.
    inline Ref<ISave> I;
}
