/*
 * Records one player brought in by another's code, with his device and a date, and compares him by
 * id alone.
 */
#pragma once

#include "common/protocol/people/Friend.h"

namespace Trelvane::Common
{
    // Who came by the player's code.
    struct Referall : BaseFriend
    {
        std::string Device;
        int AddDate = 0;

        FIELDS_AFTER(BaseFriend, Device, AddDate)

        bool Equal(std::string_view id) const { return id == Id; }
        std::string ToString() const;
    };
}
