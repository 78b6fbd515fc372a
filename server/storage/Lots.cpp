#include "server/storage/Lots.h"

#include <set>

#include "common/equipment/EEquipmentType.h"
#include "common/player/Times.h"
#include "common/player/shop/Auction.h"
#include "common/player/shop/Lot.h"
#include "common/player/shop/LotRequest.h"

namespace Trelvane::Server
{
    using namespace Common;

    Lots::Lots(Database& database) : database_(database)
    {
        database_.Execute("CREATE TABLE IF NOT EXISTS lots("
                          "  lot TEXT PRIMARY KEY, seller TEXT NOT NULL, kind INT, trait TEXT, shown INT,"
                          "  published INT, heldUntil INT, advertisedUntil INT, isTakenBack INT) WITHOUT ROWID;"
                          "CREATE INDEX IF NOT EXISTS lotsBySeller ON lots(seller);"
                          "CREATE INDEX IF NOT EXISTS lotsReturning ON lots(heldUntil) WHERE isTakenBack;");
    }

    void Lots::Save(const Lot& lot, int advertisedUntil)
    {
        database_.Write("INSERT OR REPLACE INTO lots VALUES(?, ?, ?, ?, ?, ?, ?, ?, ?)", lot._id, lot.OwnerId,
                        ToNumber(Auction::GetKind(lot)), Auction::GetTrait(lot), lot.Pokazi, lot.PublishDateTime,
                        lot.VidachaTime, advertisedUntil, lot.State == ELotState::TakeBack);
    }

    void Lots::Remove(const Lot& lot)
    {
        database_.Write("DELETE FROM lots WHERE lot = ?", lot._id);
    }

    void Lots::Advertise(const std::string& seller, int until)
    {
        database_.Write("UPDATE lots SET advertisedUntil = ? WHERE seller = ?", until, seller);
    }

    std::vector<Lots::Entry> Lots::Search(const LotRequest& search, const std::string& by, int most)
    {
        const auto kind = search.eqType == EEquipmentType::Prefabs ? EEquipmentType::Armor : search.eqType;
        const std::set traits(search.filters.List.begin(), search.filters.List.end());
        auto rows = database_.Select("SELECT lot, seller, trait FROM lots"
                                     " WHERE kind = ?1 AND seller <> ?2 AND heldUntil <= ?3 AND NOT isTakenBack"
                                     " ORDER BY advertisedUntil > ?3 DESC, shown, published",
                                     ToNumber(kind), by, Times::Now);
        std::vector<Entry> found;
        while (std::ssize(found) < most && rows.Next())
            if (traits.empty() || traits.contains(rows.Text(2)))
                found.push_back({rows.Text(0), rows.Text(1)});
        return found;
    }

    std::vector<Lots::Entry> Lots::Returning()
    {
        auto rows = database_.Select("SELECT lot, seller FROM lots WHERE isTakenBack AND heldUntil <= ?", Times::Now);
        std::vector<Entry> due;
        while (rows.Next())
            due.push_back({rows.Text(0), rows.Text(1)});
        return due;
    }
}
