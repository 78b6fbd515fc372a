/*
 * Stores one row for each quest and player and builds the top list from them. Note keeps the
 * better result, and Get ranks by hammers, then by the earlier time, then by player id. Places
 * count from 0.
 */
#include "server/storage/CraftTops.h"

#include "common/player/Times.h"

namespace Trelvane::Server
{
    using namespace Common;

    CraftTops::CraftTops(Database& database) : database_(database)
    {
        // The index has the order in which Get reads the best rows, so they need no sorting.
        database_.Execute("CREATE TABLE IF NOT EXISTS craft_tops(quest TEXT, player TEXT, hero TEXT NOT NULL,"
                          "  race INTEGER NOT NULL, hammers INTEGER NOT NULL, at INTEGER NOT NULL,"
                          "  PRIMARY KEY(quest, player));"
                          "CREATE INDEX IF NOT EXISTS craft_tops_best ON craft_tops(quest, hammers DESC, at, player)");
    }

    void CraftTops::Note(const std::string& quest, const TopPlayer& result)
    {
        // An equal result changes nothing, so the earlier time stays: 10 after 10 is ignored,
        // while 12 replaces hero, race, hammers and time.
        database_.Write(
            "INSERT INTO craft_tops VALUES(?, ?, ?, ?, ?, ?) ON CONFLICT DO UPDATE SET hero = excluded.hero,"
            "  race = excluded.race, hammers = excluded.hammers, at = excluded.at"
            "  WHERE excluded.hammers > hammers",
            quest, result.PlayerId, result.CharacterName, ToNumber(result.CharacterRace), result.Hammers, Times::Now);
    }

    CraftRecieptTopList CraftTops::Get(const std::string& quest, const std::string& asker)
    {
        CraftRecieptTopList top;
        top.Name = quest;
        const auto add = [&top](auto& row, int64_t place)
        {
            top.TopPlayers.push_back({row.Text(1), row.Text(0), static_cast<EMob>(row.Number(2)),
                                      static_cast<int>(row.Number(3)), static_cast<int>(place)});
        };
        // The place is the number of rows that rank before his own. Negated hammers let one
        // ascending comparison cover all three columns. With results of 9, 7 and a later 7, the
        // owner of the last has two before him and gets place 2.
        auto own = database_.Select("SELECT player, hero, race, hammers, (SELECT COUNT(*) FROM craft_tops other"
                                    "  WHERE other.quest = me.quest AND other.hammers >= me.hammers AND"
                                    "  (-other.hammers, other.at, other.player) < (-me.hammers, me.at, me.player))"
                                    "  FROM craft_tops me WHERE quest = ? AND player = ?",
                                    quest, asker);
        if (own.Next())
            add(own, own.Number(4));
        auto best = database_.Select("SELECT player, hero, race, hammers FROM craft_tops WHERE quest = ?"
                                     "  ORDER BY hammers DESC, at, player LIMIT ?",
                                     quest, Shown);
        // The place also advances over the asker's row, so the others keep their true places. If
        // he is at 2, the list reads 2, 0, 1, 3, 4. If he is below the first five, it has six
        // rows.
        for (int place = 0; best.Next(); ++place)
            if (best.Text(0) != asker)
                add(best, place);
        return top;
    }
}
