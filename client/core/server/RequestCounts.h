#pragma once

#include <map>

#include "common/protocol/OperationCode.h"

namespace Trelvane::Client
{
    // Every request gets one reply, and requests of one kind get theirs in order. So one is answered when as many of
    // its kind have been answered as were sent with it.
    struct RequestCounts
    {
        struct Count
        {
            int Sent = 0, Answered = 0;
        };

        static inline std::map<OperationCode, Count> Counts;

        static bool IsAwaited(OperationCode code)
        {
            const auto& count = Counts[code];
            return count.Answered < count.Sent;
        }

        // What a lost connection still owed never comes.
        static void Forget()
        {
            for (auto& [code, count] : Counts)
                count.Answered = count.Sent;
        }
    };
}
