/*
 * Keeps a searchable table of lots beside the inventories that hold them, with one row for each
 * lot. Save, PutBack, Advertise and Remove keep the rows up to date. Search merges the results of
 * several indexed queries into one order of showing, and Returning lists the lots taken back whose
 * holding time is over. Both compare the stored times with Times::Now.
 */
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
        // Search names three of these indexes in INDEXED BY, and SQLite refuses such a query when
        // the index is missing, so a rename must be made in both places.
        database_.Execute("CREATE TABLE IF NOT EXISTS lots("
                          "  lot TEXT PRIMARY KEY, seller TEXT NOT NULL, kind INT, trait TEXT, shown INT,"
                          "  published INT, heldUntil INT, advertisedUntil INT, isTakenBack INT) WITHOUT ROWID;"
                          "CREATE INDEX IF NOT EXISTS lotsBySeller ON lots(seller);"
                          "CREATE INDEX IF NOT EXISTS lotsInTurn ON lots(kind, shown, published);"
                          "CREATE INDEX IF NOT EXISTS lotsOfTrait ON lots(kind, trait, shown, published);"
                          "CREATE INDEX IF NOT EXISTS lotsAdvertised ON lots(kind, advertisedUntil);"
                          "CREATE INDEX IF NOT EXISTS lotsReturning ON lots(heldUntil) WHERE isTakenBack;");
    }

    void Lots::Save(const Lot& lot, int advertisedUntil)
    {
        // Replaces the whole row, so the lot's own count of showings takes the place of what
        // PutBack has set.
        database_.Write("INSERT OR REPLACE INTO lots VALUES(?, ?, ?, ?, ?, ?, ?, ?, ?)", lot._id, lot.OwnerId,
                        ToNumber(Auction::GetKind(lot)), Auction::GetTrait(lot), lot.Pokazi, lot.PublishDateTime,
                        lot.VidachaTime, advertisedUntil, lot.State == ELotState::TakeBack);
    }

    void Lots::Remove(const Lot& lot)
    {
        database_.Write("DELETE FROM lots WHERE lot = ?", lot._id);
    }

    void Lots::PutBack(const std::string& lot)
    {
        // The largest count sorts last by `shown`, and without the 0 an advertised lot would still
        // come before the others.
        database_.Write("UPDATE lots SET shown = ?, advertisedUntil = 0 WHERE lot = ?", INT32_MAX, lot);
    }

    void Lots::Advertise(const std::string& seller, int until)
    {
        database_.Write("UPDATE lots SET advertisedUntil = ? WHERE seller = ?", until, seller);
    }

    // Advertised lots come first; then those that were shown least, then the oldest. Each query reads its first few
    // from an index.
    std::vector<Lots::Entry> Lots::Search(const LotRequest& search, const std::string& by, int most)
    {
        const int kind = ToNumber(search.eqType == EEquipmentType::Prefabs ? EEquipmentType::Armor : search.eqType);
        // A set, so that a trait named twice is queried once. An empty one lets all traits
        // through.
        const std::set traits(search.filters.List.begin(), search.filters.List.end());
        std::map<std::tuple<bool, int64_t, int64_t, std::string>, std::string> sellers; // in the order of showing
        const auto take = [&](Database::Rows rows)
        {
            // The count is tested before Next, and rows that don't fit the traits don't use it up.
            for (int count = 0; count < most && rows.Next();)
                if (traits.empty() || traits.contains(rows.Text(2)))
                {
                    // False sorts before true, so an advertised lot shown 7 times precedes an
                    // unadvertised one shown 0 times. A lot found by two queries gives the same
                    // key and stays one entry.
                    sellers[{rows.Number(5) <= Times::Now, rows.Number(3), rows.Number(4), rows.Text(0)}] =
                        rows.Text(1);
                    ++count;
                }
        };
#define LOTS(index, condition)                                                                 \
    "SELECT lot, seller, trait, shown, published, advertisedUntil FROM lots INDEXED BY " index \
    " WHERE kind = ?1 AND seller <> ?2 AND heldUntil <= ?3 AND NOT isTakenBack" condition " ORDER BY shown, published"
        take(database_.Select(LOTS("lotsAdvertised", " AND advertisedUntil > ?3"), kind, by, Times::Now));
        if (traits.empty())
            take(database_.Select(LOTS("lotsInTurn", ""), kind, by, Times::Now));
        // Up to `most` lots are taken for each trait, because all of the first places may belong
        // to a single one.
        for (const auto& trait : traits)
            take(database_.Select(LOTS("lotsOfTrait", " AND trait = ?4"), kind, by, Times::Now, trait));
#undef LOTS
        std::vector<Entry> found;
        for (const auto& [place, seller] : sellers)
            if (std::ssize(found) < most)
                found.push_back({std::get<std::string>(place), seller});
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
