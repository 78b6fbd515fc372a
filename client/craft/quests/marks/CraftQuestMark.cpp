/*
 * Enters the plain mark and its three derived kinds in the records under one list; the start of
 * the kind that blows charge changes nothing, so its fields keep the values they had.
 */
#include "client/craft/quests/marks/CraftQuestMark.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(CraftQuestMark, CraftQuestMarkMove, CraftQuestMarkBlock, CraftQuestMarkAppPowerUp)

    void CraftQuestMark::DestroyMark()
    {
        NOT_BUILT;
    }

    void CraftQuestMarkBlock::Recalculate()
    {
        NOT_BUILT;
    }

    void CraftQuestMarkAppPowerUp::Recalculate()
    {
        NOT_BUILT;
    }

    void CraftQuestMarkAppPowerUp::Check()
    {
        NOT_BUILT;
    }

    void CraftQuestMarkAppPowerUp::ForceActivate()
    {
        NOT_BUILT;
    }

    void CraftQuestMarkAppPowerUp::OnStart() {}
}
