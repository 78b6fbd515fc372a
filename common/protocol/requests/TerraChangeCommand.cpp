/*
 * Converts a node's path between its text form, "3,0,12", and a list of sibling indices, keeping
 * the order as written.
 */
#include "common/protocol/requests/TerraChangeCommand.h"

#include "base/Records.h"
#include "common/protocol/requests/DestroyRequest.h"
#include "common/terra/ChangedTerraNode.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    RECORDS(TerraChangeCommand)

    std::vector<int> TerraChangeCommand::GetPath(std::string_view path)
    {
        std::vector<int> indices;
        // The 0 only lets the loop start. The break comes before remove_prefix, where npos + 1
        // would wrap to 0.
        for (size_t comma = 0; comma != std::string_view::npos; path.remove_prefix(comma + 1))
        {
            comma = path.find(',');
            // A part that isn't a number counts as 0 and keeps its place.
            indices.push_back(MathExtensions::TryParseToInt(path.substr(0, comma), 0));
            if (comma == std::string_view::npos)
                break;
        }
        return indices;
    }

    const std::string& TerraChangeCommand::SetPath(const std::vector<int>& path)
    {
        return Path = StringExtensions::ToStringJoin(path, ",");
    }

    std::string TerraChangeCommand::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }
}
