/*
 * Puts together the stored parts of one player and hands them to the rules as PlayerParams, for
 * writing or for reading. A missing player is an error, while a lost inventory or friend list is
 * replaced by an empty one and logged.
 */
#include "server/Profile.h"

#include "common/player/Player.h"
#include "server/LeagueScope.h"
#include "server/Log.h"
#include "server/storage/Profiles.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        void MendPlayer(Common::Player& player)
        {
            // The Ref has an empty owner: it only borrows the player, so the temporary params do
            // not delete him when they go.
            PlayerParams(Ref<Common::Player>(Ref<void>(), &player)).DataFix();
            for (const auto& hero : player.Characters)
            {
                const LeagueScope league(hero.get());
                hero->Update();
                hero->OwnerId = player._id; // heroes of an earlier server have none
            }
        }

        // Every player gets this part with his account.
        auto InPlaceOfLost(const char* part, const std::string& owner)
        {
            // The owner is copied into the lambda, but the part stays a bare pointer: pass a
            // literal, as below.
            return [part, owner](IEntity& made)
            {
                Log::Fault(fmt::format("the stored {} of {} is missing: an empty one takes its place", part, owner));
                made.NewId();
                made.OwnerId = owner;
            };
        }
    }

    // store_ and id_ must stay declared ahead of the parts. Members are built in that order, and
    // the parts read id_ when id has already been moved away.
    Profile::Profile(Documents& store, Profiles& list, std::string id)
        : store_(store),
          id_(std::move(id)),
          Player(store, id_, "player",
                 {.Make = [id = id_](auto&) { throw std::runtime_error("there is no player " + id); },
                  .Mend = &MendPlayer,
                  .Saved = [&list](auto& player) { list.SaveRow(player); }}),
          Inventory(store, id_, "inventory", {.Make = InPlaceOfLost("inventory", id_)}),
          Friends(store, id_, "friends", {.Make = InPlaceOfLost("friends", id_)})
    {
    }

    const Character* Profile::CurrentHero() const
    {
        return Player.Peek()->GetCurrentCharacter().get();
    }

    PlayerParams Profile::Params() const
    {
        // The results are dropped here: these calls only hand the parts out for writing, and
        // ReadParams then collects them.
        Player.Edit();
        Inventory.Edit();
        if (Map->Exists())
            Map->Edit();
        return ReadParams();
    }

    PlayerParams Profile::GoodsParams() const
    {
        return {Player.Edit(), nullptr, nullptr, Inventory.Edit()};
    }

    PlayerParams Profile::ReadParams() const
    {
        const auto& map = Map->Peek();
        // Without a map both its player and the map are null. A map must hold at least one player,
        // as front() needs one.
        return {Player.Peek(), map ? map->Players.front() : nullptr, map, Inventory.Peek()};
    }
}
