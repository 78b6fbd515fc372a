/*
 * Gathers error and warning text from the CLog events for the lifetime of one object. Handlers are
 * bound to `this`, so the destructor must remove both.
 */
#pragma once

#include <string>

#include "common/util/CLog.h"

namespace Trelvane::Common
{
    // What the rules say while it lives, a line each.
    struct HeardLog
    {
        std::string Errors;
        std::string Warnings;

        HeardLog()
        {
            CLog::OnError.Add(this, &HeardLog::OnError);
            CLog::OnWarning.Add(this, &HeardLog::OnWarning);
        }
        ~HeardLog()
        {
            CLog::OnError.Remove(this, &HeardLog::OnError);
            CLog::OnWarning.Remove(this, &HeardLog::OnWarning);
        }
        // A copy would skip the registration above, yet its destructor would still try to remove
        // handlers.
        HeardLog(const HeardLog&) = delete;

        void OnError(const std::string& text, EColor) { Errors += text + "\n"; }
        void OnWarning(const std::string& text, EColor) { Warnings += text + "\n"; }
    };
}
