#include "client/toolkit/LogManager.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(LogManager)

    void LogManager::OnWake()
    {
        I = this;
        if (LogCellPrefabWorkingCopy)
            LogCellPrefabWorkingCopy->SetActive(false);
    }
}
