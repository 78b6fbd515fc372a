#include "client/battle/allies/NpcSpawnPointController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(NpcSpawnPointController)

    QuestPersonProfile* NpcSpawnPointController::GetNpc(bool)
    {
        NOT_BUILT_VALUE;
    }

    QuestPersonProfile* NpcSpawnPointController::GetNpc(EMob, bool)
    {
        NOT_BUILT_VALUE;
    }

    QuestPersonProfile* NpcSpawnPointController::InitCap()
    {
        NOT_BUILT_VALUE;
    }

    void NpcSpawnPointController::CapitanDoing()
    {
        NOT_BUILT;
    }

    void NpcSpawnPointController::GotoHero()
    {
        NOT_BUILT;
    }

    void NpcSpawnPointController::GotoBase()
    {
        NOT_BUILT;
    }

    void NpcSpawnPointController::OnWake()
    {
        NOT_BUILT;
    }

    void NpcSpawnPointController::OnFrame()
    {
        NOT_BUILT;
    }

    void NpcSpawnPointController::OnDestroy()
    {
        NOT_BUILT;
    }
}
