/*
 * Keeps a single market in row 0, handing out the stored one while it is still running and
 * otherwise creating and saving a successor.
 */
#include "server/storage/WorldMarket.h"

#include "common/player/Times.h"
#include "common/protocol/Serialization.h"

namespace Trelvane::Server
{
    using namespace Common;

    WorldMarket::WorldMarket(Database& database) : database_(database)
    {
        database_.Execute("CREATE TABLE IF NOT EXISTS market(id INTEGER PRIMARY KEY, document BLOB NOT NULL)");
    }

    Market WorldMarket::Open(int players)
    {
        {
            auto stored = database_.Select("SELECT document FROM market WHERE id = 0");
            // A market whose Date equals the present moment is already over; a document that
            // cannot be read is replaced in the same way.
            if (stored.Next())
                if (auto market = Serialization::FromBsonA<Market>(stored.Blob(0)); market && market->Date > Times::Now)
                    return *std::move(market);
        }
        const Market market(players);
        Save(market);
        return market;
    }

    // With the row gone, the next Open starts a new market.
    void WorldMarket::Close()
    {
        database_.Write("DELETE FROM market");
    }

    void WorldMarket::Save(const Market& market)
    {
        database_.Write("INSERT OR REPLACE INTO market VALUES(0, ?)", Serialization::ToBsonA(market));
    }
}
