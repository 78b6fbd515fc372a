/*
 * Keeps the static channels and the set of texts already written once.
 */
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    CLog::Channel CLog::OnInfo;
    CLog::Channel CLog::OnLocal;
    CLog::Channel CLog::OnWarning;
    CLog::Channel CLog::OnError;
    std::set<std::string, std::less<>> CLog::Onces;

    void CLog::WriteOnce(const std::string& text)
    {
        if (Onces.insert(text).second)
            ActualInfo(text);
    }

    // Onces stays as it is, so WriteOnce does not repeat old texts to later subscribers.
    void CLog::DropSubscribers()
    {
        OnInfo.Clear();
        OnLocal.Clear();
        OnWarning.Clear();
        OnError.Clear();
    }
}
