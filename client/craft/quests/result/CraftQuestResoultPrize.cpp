/*
 * Holds no logic, only the RECORDS entry for CraftQuestResoultPrize.
 */
#include "client/craft/quests/result/CraftQuestResoultPrize.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(CraftQuestResoultPrize)

}
