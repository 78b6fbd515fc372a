#include "client/base/grid/GridCell.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    auto GridCell::Terra() const -> TerraDataBehaviour* { NOT_BUILT_VALUE; }

    auto GridCell::ToString() const -> std::string { NOT_BUILT_VALUE; }
}
