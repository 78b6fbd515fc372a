/*
 * Two independent tables, one mapping each player to a single code and one listing devices, both
 * answered straight from the database with nothing held in memory.
 */
#include "server/storage/ReferralCodes.h"

namespace Trelvane::Server
{
    ReferralCodes::ReferralCodes(Database& database) : database_(database)
    {
        database_.Execute("CREATE TABLE IF NOT EXISTS referralCodes("
                          "  player TEXT PRIMARY KEY, code TEXT NOT NULL UNIQUE COLLATE NOCASE) WITHOUT ROWID;"
                          "CREATE TABLE IF NOT EXISTS welcomedDevices(device TEXT PRIMARY KEY) WITHOUT ROWID;");
    }

    std::optional<std::string> ReferralCodes::FindPlayer(const std::string& code)
    {
        // The comparison takes the collation of the column, so "abc" finds a stored "ABC"; NOCASE
        // folds ASCII letters only.
        auto row = database_.Select("SELECT player FROM referralCodes WHERE code = ?", code);
        return row.Next() ? std::optional(row.Text(0)) : std::nullopt;
    }

    // A player's second code overwrites his first. The conflict clause covers only the player, so
    // a code held by somebody else still breaks the UNIQUE rule.
    void ReferralCodes::Set(const std::string& player, const std::string& code)
    {
        database_.Write("INSERT INTO referralCodes VALUES(?1, ?2) ON CONFLICT(player) DO UPDATE SET code = ?2", player,
                        code);
    }

    bool ReferralCodes::IsDeviceKnown(const std::string& device)
    {
        return database_.Select("SELECT 1 FROM welcomedDevices WHERE device = ?", device).Next();
    }

    // A plain insert: a device already listed violates the primary key, so ask IsDeviceKnown
    // first.
    void ReferralCodes::AddDevice(const std::string& device)
    {
        database_.Write("INSERT INTO welcomedDevices VALUES(?)", device);
    }
}
