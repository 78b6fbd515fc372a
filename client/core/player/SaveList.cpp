/*
 * Turns the opened chests into a set of save names; empty links and closed chests are left out.
 */
#include "client/core/player/SaveList.h"

#include "base/Records.h"
#include "client/base/chests/BoxController.h"

namespace Trelvane::Client
{
    RECORDS(SaveList)

    SaveList::SaveList(const std::vector<Link<BoxController>>& boxes)
    {
        for (const auto& box : boxes)
            if (box && box->IsOpen)
                List[box->ToStringSaveName()] = true;
    }
}
