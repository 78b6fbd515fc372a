/*
 * Finds the name and description for a kind of timer and hands them to the overload for plain
 * texts, whose empty body does nothing with them.
 */
#include "client/services/TrelvanNotificationManager.h"

#include "common/texts/InfoTexts.h"

namespace Trelvane::Client
{
    TrelvanNotificationManager& TrelvanNotificationManager::I()
    {
        static TrelvanNotificationManager instance;
        return instance;
    }

    void TrelvanNotificationManager::Notify(ETimer notification, double seconds) const
    {
        const auto info = TextLocalExt::LoadInfo(notification);
        Notify(info.Name, info.Description, seconds);
    }

    void TrelvanNotificationManager::Notify(const std::string&, const std::string&, double) const {}
}
