/*
 * Reads a name and description from a text of their own: LoadLocalText fetches it and Info::Parse
 * splits it. If either fails, one log line says which, and NoInfo supplies the result.
 */
#include "common/texts/InfoFiles.h"

#include "base/Records.h"
#include "common/texts/TextTables.h"
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    RECORDS(GenesisInf, ClassesStatClass)
}

namespace Trelvane::Common::TextLocalExt
{
    Info LoadInfoText(const std::string& folder, const std::string& name)
    {
        const auto text = LoadLocalText(folder + name);
        if (auto info = text ? Info::Parse(*text) : std::nullopt)
            return *std::move(info);
        CLog::Error(fmt::format("LoadText '{0}{1}': {2}", folder, name, text ? "no description" : "no such file"),
                    EColor::Load);
        return NoInfo(name, folder + name);
    }
}
