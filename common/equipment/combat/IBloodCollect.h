#pragma once

namespace Trelvane::Common
{
    // An item that counts the kills made with it.
    struct IBloodCollect
    {
        int KillCount = 0;

        virtual ~IBloodCollect() = default;
        virtual bool OnKill() = 0; // true when the kill opened a complect
    };
}
