#pragma once

#include "common/player/shop/Market.h"
#include "server/storage/Database.h"

namespace Trelvane::Server
{
    // The one market that all players buy from. A new one opens when its week is over.
    class WorldMarket
    {
    public:
        explicit WorldMarket(Database& database);

        // As it is stored; whoever sells something saves it inside his transaction.
        Common::Market Open(int players);
        void Save(const Common::Market& market);
        void Close(); // before its time

    private:
        Database& database_;
    };
}
