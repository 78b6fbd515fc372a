#include "common/util/Util.h"

namespace Trelvane::Common::Util
{
    Random Rnd;

    std::optional<std::string> GetParam(std::string_view link, std::string_view par)
    {
        const auto query = link.find('?');
        if (query == std::string_view::npos)
            return std::nullopt;
        link = link.substr(query + 1);
        for (const auto& entry : StringExtensions::SplitTable(link.substr(0, link.find('#')), '&', '='))
            if (entry[0] == par)
                return entry.size() > 1 ? std::optional(entry[1]) : std::nullopt;
        return std::nullopt;
    }
}
