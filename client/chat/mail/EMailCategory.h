/*
 * Names the groups into which the letters are sorted.
 */
#pragma once

#include "base/Enum.h"

namespace Trelvane::Client
{
    ENUM(EMailCategory, int, None, Mail, Auction, Quest, Tasks, Achivments)
}
