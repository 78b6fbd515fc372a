/*
 * Carries one log text with its level; a default-constructed one counts as Error, and ToString
 * puts the level's name before the text.
 */
#pragma once

#include <string>

#include "base/Fields.h"
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    // A line of the server's log.
    struct LogResponse
    {
        std::string Text;
        ELogType Log = ELogType::Error;

        FIELDS(Text, Log)

        LogResponse() = default;
        LogResponse(std::string txt, ELogType log) : Text(std::move(txt)), Log(log) {}

        std::string ToString() const;
    };
}
