/*
 * Stores each player's last device report as BSON and reads back the newest ones. A new report
 * replaces the old one, so the table grows with the number of players and not of reports.
 */
#include "server/storage/DeviceReports.h"

#include "common/protocol/Serialization.h"
#include "common/protocol/requests/DeviceStatistic.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr size_t LongestReport = 32u << 10; // bytes
        constexpr int Listed = 50;
    }

    DeviceReports::DeviceReports(Database& database) : database_(database)
    {
        database_.Execute("CREATE TABLE IF NOT EXISTS deviceReports("
                          "  number INTEGER PRIMARY KEY, player TEXT UNIQUE, document BLOB NOT NULL)");
    }

    bool DeviceReports::Save(const std::string& player, const DeviceStatistic& report)
    {
        const auto document = Serialization::ToBson(report);
        // Measured after serializing: 32768 bytes are still accepted, one more is not.
        if (document.size() > LongestReport)
            return false;
        // The replaced row gets a new highest number, which Latest sorts by. If A has 1 and B has
        // 2, A's next report becomes 3.
        database_.Write("INSERT OR REPLACE INTO deviceReports(player, document) VALUES(?, ?)", player, document);
        return true;
    }

    std::vector<Ref<DeviceStatistic>> DeviceReports::Latest()
    {
        std::vector<Ref<DeviceStatistic>> reports;
        auto rows = database_.Select("SELECT document FROM deviceReports ORDER BY number DESC LIMIT ?", Listed);
        // A document that cannot be read is skipped, so fewer than 50 may come back although more
        // are stored.
        while (rows.Next())
            if (auto report = Serialization::FromBson<Ref<DeviceStatistic>>(rows.Blob(0)))
                reports.push_back(*std::move(report));
        return reports;
    }
}
