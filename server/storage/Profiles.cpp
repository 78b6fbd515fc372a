/*
 * Opens and saves player profiles, and keeps the tables by which players are listed, ranked and
 * found by name. SaveRow derives three things from a player: his row in `players`, his values in
 * `ratings`, and the endings of his names in `nameEndings`. Lists walk `ratings` in order and
 * fetch the packed row from `players`. Places are counted with the same order, value first and
 * then player id, so that a place agrees with the position in the list.
 */
#include "server/storage/Profiles.h"

#include <algorithm>
#include <map>
#include <stdexcept>

#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/RatingPlace.h"
#include "common/player/rewards/Lootbox.h"
#include "common/protocol/Serialization.h"
#include "common/protocol/people/FriendList.h"
#include "common/protocol/results/ListContainer.h"
#include "common/terra/Location.h"
#include "common/util/ProfileLookups.h"
#include "common/util/StringExtensions.h"
#include "server/LeagueScope.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // Below zero, so a level range that begins at 0 or higher leaves out players without a
        // hero.
        constexpr int NoHero = -1; // in place of his level

        // By which a player is found, as the index has them.
        std::string NamesOf(const ChatUserResult& row)
        {
            // Both names in capitals, parted by a line break so that endings of one don't run into
            // the other. Without a hero name there is nothing to find him by.
            return row.HeroName.empty() ? "" : StringExtensions::ToUpper(row.HeroName + '\n' + row.Login);
        }

        ChatUserResult ReadRow(const Bytes& document)
        {
            const auto row = Serialization::FromBsonA<ChatUserResult>(document);
            // An unreadable row becomes an empty result, so one damaged entry doesn't fail a whole
            // list.
            return row ? *row : ChatUserResult();
        }

        ChatUserResult ReadRow(const Bytes& document, int64_t value)
        {
            auto row = ReadRow(document);
            // The packed row carries CP here; lists show the value they are ordered by instead.
            row.Result = static_cast<int>(value);
            return row;
        }

        // By what players are rated: each is a column. By `Rating` they stand in the order of their levels.
        constexpr ERatingOrder Ratings[] = {ERatingOrder::CP,     ERatingOrder::Rating, ERatingOrder::Day,
                                            ERatingOrder::Zvanie, ERatingOrder::Social, ERatingOrder::Main,
                                            ERatingOrder::Save,   ERatingOrder::Explore};

        // Several orders go by one value.
        ERatingOrder RatingOf(ERatingOrder order)
        {
            // Anything else without a column of its own falls back to CP, so the name put into a
            // query is a column that exists.
            if (order == ERatingOrder::Time || order == ERatingOrder::TimeAlly || order == ERatingOrder::TimeEnemy)
                return ERatingOrder::Day;
            return std::ranges::find(Ratings, order) != std::end(Ratings) ? order : ERatingOrder::CP;
        }

        int ValueOf(const PlaCha& pair, ERatingOrder order)
        {
            // These two are read from the hero directly, because a player without one must count
            // as 0.
            if (order == ERatingOrder::CP)
                return pair.Character ? pair.Character->CP : 0;
            if (order == ERatingOrder::Rating)
                return pair.Character ? pair.Character->Level : 0;
            return EnumsExtensions::GetOrder(order)(pair).Value;
        }

        // A query with that column in place of each "{0}". The database keeps it by its address.
        const char* QueryBy(const std::string& column, const char* pattern)
        {
            // The key holds the pattern's address and not its text, so a pattern must be a
            // constant that lives as long as the program. Map nodes don't move, so the returned
            // pointer stays valid as more queries are added.
            static std::map<std::pair<const char*, std::string>, std::string> made;
            auto& query = made[{pattern, column}];
            if (query.empty())
                query = fmt::format(fmt::runtime(pattern), column);
            return query.c_str();
        }

        const char* QueryBy(ERatingOrder order, const char* pattern)
        {
            return QueryBy(NameOf(RatingOf(order)), pattern);
        }

        constexpr int Everywhere = -1;

        // A place belongs to its hub, and a location without places to itself.
        struct Whereabouts
        {
            int Hub = Everywhere;
            int Place = Everywhere; // for who is looked for: any of the hub's

            explicit Whereabouts(ELocation where)
            {
                if (where == ELocation::None)
                    return;
                // A location with a parent gives the parent as Hub and itself as Place. One
                // without gives itself as Hub and leaves Place at Everywhere, which in a search
                // takes in all the hub's places.
                const auto& parent = LocationTypeData::Type(where)->Parent;
                Hub = ToNumber(parent == ELocation::None ? where : parent);
                Place = parent == ELocation::None ? Everywhere : ToNumber(where);
            }
        };
    }

    Profiles::Profiles(Database& database, Documents& documents) : database_(database), documents_(documents)
    {
        // The `ratings` table is altered here but not created, so it must exist before. The last
        // statement fills it from `players` only while it is empty, with the same -1 for a missing
        // hero that SaveRatings writes. NOCASE on `nick` is what makes IsNickTaken ignore the case
        // of ASCII letters.
        database_.Execute("CREATE TABLE IF NOT EXISTS nameEndings("
                          "  ending TEXT, player TEXT, PRIMARY KEY(ending, player)) WITHOUT ROWID;"
                          "CREATE INDEX IF NOT EXISTS nameEndingsByPlayer ON nameEndings(player);"
                          "CREATE TABLE IF NOT EXISTS players("
                          "  player TEXT PRIMARY KEY, nick TEXT COLLATE NOCASE, ownNick INT, hero TEXT COLLATE NOCASE,"
                          "  level INT, power INT, rank INT, row BLOB NOT NULL) WITHOUT ROWID;"
                          "CREATE INDEX IF NOT EXISTS playersByNick ON players(nick);"
                          "DROP INDEX IF EXISTS playersByLevel;" // of earlier servers
                          "DROP INDEX IF EXISTS playersByPower;"
                          "DROP INDEX IF EXISTS playersByRank;"
                          // What an earlier server doesn't know of a player comes when he is next stored.
                          "INSERT INTO ratings(player, level, CP, Rating, Day, Zvanie, Social, Main, Save, Explore) "
                          "SELECT player, CASE hero WHEN '' THEN -1 ELSE level END, power, level, 0,"
                          "  rank, 0, 0, 0, 0 FROM players WHERE NOT EXISTS(SELECT 1 FROM ratings);");
        // The columns follow the ORDER BY of List, so the rows can be read in order without
        // sorting, and `level` is at hand for the range test.
        for (const auto order : Ratings)
            database_.Execute(
                QueryBy(order, "CREATE INDEX IF NOT EXISTS ratingsBy{0} ON ratings({0} DESC, player, level)"));
        // Where a crowd has landed, each list would else be sorted anew.
        for (const auto contest : ValuesOf<EContest>())
            for (const auto* index :
                 {"CREATE INDEX IF NOT EXISTS ratingsOfHubBy{0} ON ratings(hub, {0} DESC, player)",
                  "CREATE INDEX IF NOT EXISTS ratingsOfPlaceBy{0} ON ratings(hub, place, {0} DESC, player)"})
                database_.Execute(QueryBy(NameOf(contest), index));
        // No endings at all means that the index has not been built yet, or that nobody has a
        // hero; in the second case the pass costs little.
        if (!database_.Select("SELECT 1 FROM nameEndings").Next())
            IndexAllNames();
    }

    Ref<Profile> Profiles::Open(const std::string& id)
    {
        // A weak reference: as long as somebody holds the profile all callers share one object,
        // and afterwards a new one is made.
        auto& held = held_[id];
        auto profile = held.lock();
        if (!profile)
            held = profile = MakeRef<Profile>(documents_, *this, id);
        return profile;
    }

    Ref<Profile> Profiles::Add(const Ref<Player>& player)
    {
        const auto owned = [&]<class T>(Ref<T> part)
        {
            // The player must have his _id already, since the parts take it as their owner and the
            // profile is opened by it.
            part->NewId();
            part->OwnerId = player->_id;
            return part;
        };
        auto profile = Open(player->_id);
        profile->Player.Replace(player);
        profile->Inventory.Replace(owned(MakeRef<PlayerInventory>()));
        profile->Friends.Replace(owned(MakeRef<FriendList>()));
        return profile;
    }

    Ref<Profile> Profiles::Get(const std::string& id)
    {
        // Null for an id without a player record, while Open returns a profile for any id.
        return documents_.Has(id, "player") ? Open(id) : nullptr;
    }

    void Profiles::Save(Profile&)
    {
        Database::Transaction transaction(database_);
        // Writes all marked documents, whichever profile is passed, so that changes to several
        // players in one request are stored together or not at all.
        documents_.Save();
        transaction.Commit();
        // Only after the commit: if that fails, the list of saved documents is still there for
        // OnRolledBack to forget.
        documents_.OnCommitted();
    }

    void Profiles::SaveRow(Player& player)
    {
        const auto hero = player.GetLeveledCharacter();
        const LeagueScope league(hero.get());
        // Before the comparison below, which may return early: a rating can change while the row
        // stays the same.
        SaveRatings(player);
        ChatUserResult row;
        row.Init(&player, hero.get());
        // One hidden hero is enough to keep the login out of the row, and thereby out of the name
        // index.
        const bool isHidden = std::ranges::any_of(player.Characters, [](const auto& any) { return any->IsHide; });
        if (isHidden || (!hero && !player.Account.NickIsChange)) // until he has a hero, his nickname is his login
            row.Login.clear();
        row.Result = hero ? hero->CP : 0;
        const auto bytes = Serialization::ToBsonA(row);
        Bytes before;
        if (auto stored = database_.Select("SELECT row, nick, ownNick FROM players WHERE player = ?", player._id);
            stored.Next())
        {
            before = stored.Blob(0);
            // The nickname is compared on its own, because a row whose Login was cleared doesn't
            // show that it has changed.
            if (before == bytes && stored.Text(1) == player.Account.NickName &&
                stored.Number(2) == player.Account.NickIsChange)
                return;
        }
        database_.Write("INSERT OR REPLACE INTO players VALUES(?, ?, ?, ?, ?, ?, ?, ?)", player._id,
                        player.Account.NickName, player.Account.NickIsChange, row.HeroName, row.Level, row.Result,
                        ToNumber(row.Zvanie), bytes);
        // Both sides come from packed rows or their source, not from the player, so a search finds
        // just the names that a list may show. Rebuilding the endings takes many writes and is
        // skipped while the names stay the same.
        if (const auto names = NamesOf(row); before.empty() || names != NamesOf(ReadRow(before)))
            IndexNames(player._id, names);
    }

    // Every ending of every name: who contains a text has an ending that begins with it.
    void Profiles::IndexNames(const std::string& player, const std::string& names)
    {
        // Old endings go first, or the player would still be found by a former name.
        database_.Write("DELETE FROM nameEndings WHERE player = ?", player);
        for (size_t i = 0; i < names.size(); ++i)
            if (const bool isInsideCharacter = (names[i] & 0xC0) == 0x80; !isInsideCharacter && names[i] != '\n')
                database_.Write("INSERT OR IGNORE INTO nameEndings VALUES(?, ?)",
                                names.substr(i, names.find('\n', i) - i), player);
    }

    void Profiles::IndexAllNames()
    {
        // All or nothing: a half-filled table would no longer be empty, and the constructor would
        // not build it again.
        Database::Transaction transaction(database_);
        for (auto rows = database_.Select("SELECT player, row FROM players WHERE hero <> ''"); rows.Next();)
            IndexNames(rows.Text(0), NamesOf(ReadRow(rows.Blob(1))));
        transaction.Commit();
    }

    // ---- ratings ----

    // Another hero who is in play for a while lowers nothing.
    int Profiles::PowerOnLand(const Player& player)
    {
        int best = 0;
        // All heroes are compared, not just the leveled one, and the result is at least 0.
        for (const auto& hero : player.Characters)
            best = std::max(best, hero->Rating.CpLocation.Value);
        return best;
    }

    // Most changes of a player touch none of them.
    void Profiles::SaveRatings(Player& player)
    {
        const auto pair = player.WithLeveledCharacter();
        // The index is a position in Ratings. value(0) to value(7) are bound as ?3 to ?10, so the
        // order of that array must match the column lists below.
        const auto value = [&](int index) { return ValueOf(pair, Ratings[index]); };
        const Whereabouts at(player.Location);
        // The closing WHERE compares all columns at once, so an unchanged player causes no write
        // and no work on the many indexes. A new column has to be added to each of the lists and
        // to the bound values.
        database_.Write(
            "INSERT INTO ratings(player, level, CP, Rating, Day, Zvanie, Social, Main, Save, Explore, CpMonth,"
            " CpLocation, hub, place) VALUES(?1, ?2, ?3, ?4, ?5, ?6, ?7, ?8, ?9, ?10, ?11, ?12, ?13, ?14)"
            " ON CONFLICT(player) DO UPDATE SET (level, CP, Rating, Day, Zvanie, Social, Main, Save, Explore, CpMonth,"
            " CpLocation, hub, place) = (?2, ?3, ?4, ?5, ?6, ?7, ?8, ?9, ?10, ?11, ?12, ?13, ?14)"
            " WHERE (level, CP, Rating, Day, Zvanie, Social, Main, Save, Explore, CpMonth, CpLocation, hub, place)"
            " <> (?2, ?3, ?4, ?5, ?6, ?7, ?8, ?9, ?10, ?11, ?12, ?13, ?14)",
            player._id, pair.Character ? pair.Character->Level : NoHero, value(0), value(1), value(2), value(3),
            value(4), value(5), value(6), value(7), player.Rating.CpMonth.Value, PowerOnLand(player), at.Hub, at.Place);
    }

    std::vector<ChatUserResult> Profiles::List(ERatingOrder order, const std::string& name, int skip, int count,
                                               const LevelRange& levels)
    {
        // CROSS JOIN makes SQLite keep this table order: `ratings` is walked by its index, and a
        // packed row is looked up for a player found there.
        constexpr const char* all =
            "SELECT row, {0} FROM ratings CROSS JOIN players USING(player) WHERE ratings.level BETWEEN ?1 AND ?2"
            " ORDER BY {0} DESC, player LIMIT ?4 OFFSET ?3";
        // A letter or two fit a crowd: the first thousand are enough to choose from. No character lies above U+10FFFF.
        constexpr const char* named =
            "SELECT row, {0} FROM"
            " (SELECT DISTINCT player FROM nameEndings WHERE ending >= ?5 AND ending < ?5 || char(1114111) LIMIT 1000)"
            " CROSS JOIN ratings USING(player) CROSS JOIN players USING(player)"
            " WHERE ratings.level BETWEEN ?1 AND ?2 ORDER BY {0} DESC, player LIMIT ?4 OFFSET ?3";
        auto rows = name.empty() ? database_.Select(QueryBy(order, all), levels.Least, levels.Most, skip, count)
                                 : database_.Select(QueryBy(order, named), levels.Least, levels.Most, skip, count,
                                                    StringExtensions::ToUpper(name));
        std::vector<ChatUserResult> players;
        while (rows.Next())
            players.push_back(ReadRow(rows.Blob(0), rows.Number(1)));
        return players;
    }

    int Profiles::PlaceOf(const std::string& id, ERatingOrder order, const LevelRange& levels)
    {
        // Counts who stands before him: a higher value, or the same value and a smaller id. With c
        // at 50 and a and b at 40, b is third. The bound with >= is implied by the line after it,
        // but gives the index a range to start from. An id without a rating compares with null and
        // comes out as 1.
        constexpr const char* before =
            "SELECT 1 + count(*) FROM (SELECT 1 FROM ratings WHERE level BETWEEN ?2 AND ?3"
            " AND {0} >= (SELECT {0} FROM ratings WHERE player = ?1)"
            " AND ({0} > (SELECT {0} FROM ratings WHERE player = ?1) OR player < ?1) LIMIT ?4)";
        // The limit ends the count early, so the result is at most LastCounted + 1, which stands
        // for any place beyond.
        auto rows = database_.Select(QueryBy(order, before), id, levels.Least, levels.Most, RatingPlace::LastCounted);
        rows.Next();
        return static_cast<int>(rows.Number(0));
    }

    std::vector<ChatUserResult> Profiles::ListBest(EContest contest, ELocation where, int skip, int count)
    {
        // Players with 0 have not taken part and are left out, in agreement with PlaceOf, which
        // gives them no place.
        constexpr const char* all = "SELECT row, {0} FROM ratings CROSS JOIN players USING(player) WHERE {0} > 0"
                                    " ORDER BY {0} DESC, player LIMIT ?2 OFFSET ?1";
        constexpr const char* ofHub = "SELECT row, {0} FROM ratings CROSS JOIN players USING(player)"
                                      " WHERE hub = ?3 AND {0} > 0 ORDER BY {0} DESC, player LIMIT ?2 OFFSET ?1";
        constexpr const char* ofPlace =
            "SELECT row, {0} FROM ratings CROSS JOIN players USING(player)"
            " WHERE hub = ?3 AND place = ?4 AND {0} > 0 ORDER BY {0} DESC, player LIMIT ?2 OFFSET ?1";
        const Whereabouts at(where);
        const auto name = NameOf(contest);
        // The three cases match the three sets of indexes made in the constructor. Parameters 1
        // and 2 mean the same in each, so the hub and the place are just added behind.
        auto rows = at.Hub == Everywhere     ? database_.Select(QueryBy(name, all), skip, count)
                    : at.Place == Everywhere ? database_.Select(QueryBy(name, ofHub), skip, count, at.Hub)
                                             : database_.Select(QueryBy(name, ofPlace), skip, count, at.Hub, at.Place);
        std::vector<ChatUserResult> players;
        while (rows.Next())
            players.push_back(ReadRow(rows.Blob(0), rows.Number(1)));
        return players;
    }

    // His own row may be older than his value.
    int Profiles::PlaceOf(const std::string& id, EContest contest, int value, ELocation where)
    {
        // Compares with the value passed in and leaves out his own row, which could otherwise be
        // counted as standing before him. With a value of 30 against others at 50, 30 with a
        // smaller id and 30 with a larger one, he is third.
        constexpr const char* all = "SELECT 1 + count(*) FROM (SELECT 1 FROM ratings WHERE {0} >= ?2"
                                    " AND player <> ?1 AND ({0} > ?2 OR player < ?1) LIMIT ?3)";
        constexpr const char* ofHub = "SELECT 1 + count(*) FROM (SELECT 1 FROM ratings WHERE hub = ?4 AND {0} >= ?2"
                                      " AND player <> ?1 AND ({0} > ?2 OR player < ?1) LIMIT ?3)";
        constexpr const char* ofPlace =
            "SELECT 1 + count(*) FROM (SELECT 1 FROM ratings WHERE hub = ?4 AND place = ?5 AND {0} >= ?2"
            " AND player <> ?1 AND ({0} > ?2 OR player < ?1) LIMIT ?3)";
        // 0 means no place; the places counted below begin at 1.
        if (value < 1)
            return 0;
        const Whereabouts at(where);
        const auto name = NameOf(contest);
        constexpr int most = RatingPlace::LastCounted;
        auto rows = at.Hub == Everywhere ? database_.Select(QueryBy(name, all), id, value, most)
                    : at.Place == Everywhere
                        ? database_.Select(QueryBy(name, ofHub), id, value, most, at.Hub)
                        : database_.Select(QueryBy(name, ofPlace), id, value, most, at.Hub, at.Place);
        rows.Next();
        return static_cast<int>(rows.Number(0));
    }

    void Profiles::EndContest(EContest contest)
    {
        // The condition spares rows that are 0 already. The players' own records stay as they are,
        // and a later SaveRatings writes what they hold.
        database_.Write(QueryBy(NameOf(contest), "UPDATE ratings SET {0} = 0 WHERE {0} <> 0"));
    }

    bool Profiles::HasName(const ChatUserResult& row, const std::string& name)
    {
        // The same match as the search in List, for a row already at hand. An empty text fits
        // everybody, even a row without names.
        return NamesOf(row).find(StringExtensions::ToUpper(name)) != std::string::npos;
    }

    std::optional<ChatUserResult> Profiles::Row(const std::string& id, ERatingOrder order)
    {
        // Needs the player in both tables, and puts the value of that order into Result, as the
        // lists do.
        auto rows = database_.Select(
            QueryBy(order, "SELECT row, {0} FROM players JOIN ratings USING(player) WHERE player = ?"), id);
        if (!rows.Next())
            return std::nullopt;
        return ReadRow(rows.Blob(0), rows.Number(1));
    }

    std::optional<ChatUserResult> Profiles::Row(const std::string& id)
    {
        auto rows = database_.Select("SELECT row FROM players WHERE player = ?", id);
        if (!rows.Next())
            return std::nullopt;
        // Without an order, Result stays the CP that SaveRow has packed.
        return ReadRow(rows.Blob(0));
    }

    int Profiles::Count()
    {
        // Includes players without a hero and hidden ones. A count yields a row even for an empty
        // table, so Next needs no check.
        auto rows = database_.Select("SELECT count(*) FROM players");
        rows.Next();
        return static_cast<int>(rows.Number(0));
    }

    bool Profiles::IsNickTaken(const std::string& nick, const std::string& byOtherThan)
    {
        // Only nicknames that players have chosen themselves count as taken. The player himself is
        // left out, so he may keep his own or change its case.
        return database_.Select("SELECT 1 FROM players WHERE nick = ? AND ownNick AND player <> ?", nick, byOtherThan)
            .Next();
    }
}
