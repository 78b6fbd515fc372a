#pragma once

#include "server/quests/Quests.h"

namespace Trelvane::Server
{
    class RequestTable;
}

// What the files about daily quests share.
namespace Trelvane::Server::Quests
{
    void SendAll(Request& request);                              // with their counters and the fractions' trust
    bool IsCounted(Common::ETask kind);                          // by some deed
    void AddGivers(RequestTable& table);                         // who asks for something, and when (QuestGivers.cpp)
    void Pay(Request& request, const Ref<Common::Daylik>& done); // all that it brings (QuestPrizes.cpp)
}
