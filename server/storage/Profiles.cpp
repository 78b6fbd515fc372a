#include "server/storage/Profiles.h"

#include <stdexcept>

#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/player/rewards/Lootbox.h"
#include "common/protocol/Serialization.h"
#include "common/protocol/people/FriendList.h"
#include "common/protocol/results/ListContainer.h"
#include "common/util/StringExtensions.h"
#include "server/LeagueScope.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // By which a player is found, as the index has them.
        std::string NamesOf(const ChatUserResult& row)
        {
            return row.HeroName.empty() ? "" : StringExtensions::ToUpper(row.HeroName + '\n' + row.Login);
        }

        ChatUserResult ReadRow(const Bytes& document)
        {
            const auto row = Serialization::FromBsonA<ChatUserResult>(document);
            return row ? *row : ChatUserResult();
        }
    }

    Profiles::Profiles(Database& database, Documents& documents) : database_(database), documents_(documents)
    {
        database_.Execute("CREATE TABLE IF NOT EXISTS nameEndings("
                          "  ending TEXT, player TEXT, PRIMARY KEY(ending, player)) WITHOUT ROWID;"
                          "CREATE INDEX IF NOT EXISTS nameEndingsByPlayer ON nameEndings(player);"
                          "CREATE TABLE IF NOT EXISTS players("
                          "  player TEXT PRIMARY KEY, nick TEXT COLLATE NOCASE, ownNick INT, hero TEXT COLLATE NOCASE,"
                          "  level INT, power INT, rank INT, row BLOB NOT NULL) WITHOUT ROWID;"
                          "CREATE INDEX IF NOT EXISTS playersByNick ON players(nick);"
                          "CREATE INDEX IF NOT EXISTS playersByLevel ON players(level DESC, player);"
                          "CREATE INDEX IF NOT EXISTS playersByPower ON players(power DESC, player);"
                          "CREATE INDEX IF NOT EXISTS playersByRank ON players(rank DESC, player);");
        if (!database_.Select("SELECT 1 FROM nameEndings").Next())
            IndexAllNames();
    }

    Ref<Profile> Profiles::Open(const std::string& id)
    {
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
        return documents_.Has(id, "player") ? Open(id) : nullptr;
    }

    void Profiles::Save(Profile&)
    {
        Database::Transaction transaction(database_);
        documents_.Save();
        transaction.Commit();
        documents_.OnCommitted();
    }

    void Profiles::SaveRow(Player& player)
    {
        const auto hero = player.GetLeveledCharacter();
        const LeagueScope league(hero.get());
        ChatUserResult row;
        row.Init(&player, hero.get());
        if (!hero && !player.Account.NickIsChange)
            row.Login.clear(); // until he has a hero, his nickname is his login
        row.Result = hero ? hero->CP : 0;
        const auto bytes = Serialization::ToBsonA(row);
        Bytes before;
        if (auto stored = database_.Select("SELECT row, nick, ownNick FROM players WHERE player = ?", player._id);
            stored.Next())
        {
            before = stored.Blob(0);
            if (before == bytes && stored.Text(1) == player.Account.NickName &&
                stored.Number(2) == player.Account.NickIsChange)
                return;
        }
        database_.Write("INSERT OR REPLACE INTO players VALUES(?, ?, ?, ?, ?, ?, ?, ?)", player._id,
                        player.Account.NickName, player.Account.NickIsChange, row.HeroName, row.Level, row.Result,
                        ToNumber(row.Zvanie), bytes);
        if (const auto names = NamesOf(row); before.empty() || names != NamesOf(ReadRow(before)))
            IndexNames(player._id, names);
    }

    // Every ending of every name: who contains a text has an ending that begins with it.
    void Profiles::IndexNames(const std::string& player, const std::string& names)
    {
        database_.Write("DELETE FROM nameEndings WHERE player = ?", player);
        for (size_t i = 0; i < names.size(); ++i)
            if (const bool isInsideCharacter = (names[i] & 0xC0) == 0x80; !isInsideCharacter && names[i] != '\n')
                database_.Write("INSERT OR IGNORE INTO nameEndings VALUES(?, ?)",
                                names.substr(i, names.find('\n', i) - i), player);
    }

    void Profiles::IndexAllNames()
    {
        Database::Transaction transaction(database_);
        for (auto rows = database_.Select("SELECT player, row FROM players WHERE hero <> ''"); rows.Next();)
            IndexNames(rows.Text(0), NamesOf(ReadRow(rows.Blob(1))));
        transaction.Commit();
    }

    std::vector<ChatUserResult> Profiles::List(EOrder order, const std::string& name, int skip, int count)
    {
        static constexpr const char* all[] = {
            "SELECT row FROM players WHERE hero <> '' ORDER BY power DESC, player LIMIT ?2 OFFSET ?1",
            "SELECT row FROM players WHERE hero <> '' ORDER BY level DESC, player LIMIT ?2 OFFSET ?1",
            "SELECT row FROM players WHERE hero <> '' ORDER BY rank DESC, player LIMIT ?2 OFFSET ?1"};
        // A letter or two fit a crowd: the first thousand are enough to choose from. No character lies above U+10FFFF.
        static constexpr const char* named =
            "SELECT row FROM players WHERE player IN"
            " (SELECT player FROM nameEndings WHERE ending >= ?3 AND ending < ?3 || char(1114111) LIMIT 1000)"
            " ORDER BY CASE ?4 WHEN 0 THEN power WHEN 1 THEN level ELSE rank END DESC, player LIMIT ?2 OFFSET ?1";
        const auto index = static_cast<int>(order);
        auto rows = name.empty() ? database_.Select(all[index], skip, count)
                                 : database_.Select(named, skip, count, StringExtensions::ToUpper(name), index);
        std::vector<ChatUserResult> players;
        while (rows.Next())
            players.push_back(ReadRow(rows.Blob(0)));
        return players;
    }

    std::optional<ChatUserResult> Profiles::Row(const std::string& id)
    {
        auto rows = database_.Select("SELECT row FROM players WHERE player = ?", id);
        if (!rows.Next())
            return std::nullopt;
        return ReadRow(rows.Blob(0));
    }

    int Profiles::Count()
    {
        auto rows = database_.Select("SELECT count(*) FROM players");
        rows.Next();
        return static_cast<int>(rows.Number(0));
    }

    bool Profiles::IsNickTaken(const std::string& nick, const std::string& byOtherThan)
    {
        return database_.Select("SELECT 1 FROM players WHERE nick = ? AND ownNick AND player <> ?", nick, byOtherThan)
            .Next();
    }
}
