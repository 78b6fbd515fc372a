#pragma once

#include "common/protocol/requests/DialogCommand.h"

namespace Trelvane::Client
{
    // The server tells a dialog in its own language. The player reads the same lines in his.
    DialogCommand InOwnLanguage(const DialogCommand& told);
}
