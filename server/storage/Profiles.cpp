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

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // Each part is a document of its own, so that a change of money does not write the inventory again.
        template <class Visit>
        void ForEachPart(Profile& profile, Visit visit)
        {
            visit("player", profile.Player, profile.Stored[0]);
            visit("inventory", profile.Inventory, profile.Stored[1]);
            visit("friends", profile.Friends, profile.Stored[2]);
            visit("boxes", profile.Boxes, profile.Stored[3]);
        }

        size_t Fingerprint(const Bytes& document)
        {
            return std::hash<std::string_view>()({reinterpret_cast<const char*>(document.data()), document.size()});
        }

        ChatUserResult ReadRow(const Bytes& document)
        {
            const auto row = Serialization::FromBsonA<ChatUserResult>(document);
            return row ? *row : ChatUserResult();
        }
    }

    Profiles::Profiles(Database& database) : database_(database)
    {
        database_.Execute("CREATE TABLE IF NOT EXISTS profiles("
                          "  player TEXT, part TEXT, document BLOB NOT NULL, PRIMARY KEY(player, part)) WITHOUT ROWID;"
                          "CREATE TABLE IF NOT EXISTS players("
                          "  player TEXT PRIMARY KEY, nick TEXT COLLATE NOCASE, ownNick INT, hero TEXT COLLATE NOCASE,"
                          "  level INT, power INT, rank INT, row BLOB NOT NULL) WITHOUT ROWID;"
                          "CREATE INDEX IF NOT EXISTS playersByNick ON players(nick);"
                          "CREATE INDEX IF NOT EXISTS playersByLevel ON players(level DESC, player);"
                          "CREATE INDEX IF NOT EXISTS playersByPower ON players(power DESC, player);"
                          "CREATE INDEX IF NOT EXISTS playersByRank ON players(rank DESC, player);");
    }

    Ref<Profile> Profiles::Add(const Ref<Player>& player)
    {
        auto profile = MakeRef<Profile>();
        profile->Player = player;
        profile->Inventory = MakeRef<PlayerInventory>();
        profile->Inventory->NewId();
        profile->Inventory->OwnerId = player->_id;
        profile->Friends = MakeRef<FriendList>();
        profile->Friends->NewId();
        profile->Friends->OwnerId = player->_id;
        profile->Boxes = MakeRef<Profile::BoxList>();
        held_[player->_id] = profile;
        return profile;
    }

    Ref<Profile> Profiles::Get(const std::string& id)
    {
        if (const auto held = held_.find(id); held != held_.end())
        {
            if (auto profile = held->second.lock())
                return profile;
            held_.erase(held);
        }
        auto profile = MakeRef<Profile>();
        Load(*profile, id);
        if (!profile->Player)
            return nullptr;
        held_[id] = profile;
        return profile;
    }

    void Profiles::Load(Profile& profile, const std::string& id)
    {
        ForEachPart(profile,
                    [&]<class T>(const char* name, Ref<T>& part, size_t& stored)
                    {
                        auto row = database_.Select("SELECT document FROM profiles WHERE player = ? AND part = ?", id,
                                                    std::string_view(name));
                        if (!row.Next())
                            return;
                        const auto document = Serialization::Decompress(row.Blob(0));
                        auto value = document ? Serialization::FromBson<Ref<T>>(*document) : Failure{document.Error()};
                        if (!value || !*value)
                            throw std::runtime_error("the stored " + std::string(name) + " of " + id +
                                                     " cannot be read: " + value.Error());
                        part = *std::move(value);
                        stored = Fingerprint(*document);
                    });
        if (!profile.Player)
            return;
        profile.Params().DataFix();
        for (const auto& hero : profile.Player->Characters)
            hero->Update();
    }

    void Profiles::Save(Profile& profile)
    {
        bool isPlayerNew = false;
        ForEachPart(profile,
                    [&]<class T>(const char* name, Ref<T>& part, size_t& stored)
                    {
                        const auto document = Serialization::ToBson(*part);
                        const auto print = Fingerprint(document);
                        if (stored == print)
                            return;
                        database_.Write("INSERT OR REPLACE INTO profiles VALUES(?, ?, ?)", profile.Id(),
                                        std::string_view(name), Serialization::Compress(document));
                        stored = print;
                        isPlayerNew |= std::is_same_v<T, Player>;
                    });
        if (isPlayerNew)
            SaveRow(profile);
    }

    void Profiles::SaveRow(Profile& profile)
    {
        auto& player = *profile.Player;
        const auto hero = player.GetLeveledCharacter();
        ChatUserResult row;
        row.Init(&player, hero.get());
        if (!hero && !player.Account.NickIsChange)
            row.Login.clear(); // until then his nickname is his login
        row.Result = hero ? hero->CP : 0;
        database_.Write("INSERT OR REPLACE INTO players VALUES(?, ?, ?, ?, ?, ?, ?, ?)", player._id,
                        player.Account.NickName, player.Account.NickIsChange, row.HeroName, row.Level, row.Result,
                        ToNumber(row.Zvanie), Serialization::ToBsonA(row));
    }

    void Profiles::Restore(Profile& profile)
    {
        bool isStored = false, isChanged = false;
        ForEachPart(profile,
                    [&](const char*, const auto& part, size_t stored)
                    {
                        isStored |= stored != 0;
                        isChanged |= stored != Fingerprint(Serialization::ToBson(*part));
                    });
        if (isStored && isChanged)
            Reload(profile);
    }

    void Profiles::Reload(Profile& profile)
    {
        Profile stored;
        Load(stored, profile.Id());
        if (stored.Player)
            profile = std::move(stored);
        else
            profile.Stored = {};
    }

    std::vector<ChatUserResult> Profiles::List(EOrder order, const std::string& name, int skip, int count)
    {
        // instr, not LIKE: a player's text is no pattern.
        static constexpr const char* queries[] = {
            "SELECT row FROM players WHERE hero <> '' AND instr(lower(hero || char(10) || nick), lower(?1)) "
            "ORDER BY power DESC, player LIMIT ?3 OFFSET ?2",
            "SELECT row FROM players WHERE hero <> '' AND instr(lower(hero || char(10) || nick), lower(?1)) "
            "ORDER BY level DESC, player LIMIT ?3 OFFSET ?2",
            "SELECT row FROM players WHERE hero <> '' AND instr(lower(hero || char(10) || nick), lower(?1)) "
            "ORDER BY rank DESC, player LIMIT ?3 OFFSET ?2"};
        std::vector<ChatUserResult> players;
        auto rows = database_.Select(queries[static_cast<size_t>(order)], name, skip, count);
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
