#pragma once

namespace Trelvane::Network
{
    // The requests of this program's clients that have no reply yet, on connections that still stand.
    int CountUnanswered();
}
