/*
 * Checks when Multiplayer passes a movement on to the server and how it takes in another player.
 * The steps build on each other: nothing is sent while alone, then Ann joins, and from there the
 * requests are counted for different bursts of orders. The map model is a global that OnAddPlayer
 * extends, so it is set at the start and cleared at the end.
 */
#include "client/core/server/Multiplayer.h"

#include "client/battle/units/Person.h"
#include "client/core/RequestsFixture.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "common/player/heroes/Character.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Client
{
    class MultiplayerTest : public RequestsFixture
    {
    };

    TEST_F(MultiplayerTest, MovementsAreToldOnceAnotherPlayerIsThere)
    {
        GlobalMapGenerator2::Model = MakeRef<BaseTerra>();
        auto& unit = Object::Create().AddComponent<Person>();
        Multiplayer others;
        // Even with the last argument true, nothing goes out while nobody else is there.
        others.SendMove(unit, {1, 0, 2}, true);
        EXPECT_TRUE(Requests().empty());

        const auto ann = MakeRef<Player>();
        ann->_id = "Ann";
        ann->Characters = {MakeRef<Character>()};
        const auto holding = MakeRef<TerraPlayer>();
        holding->_id = "Ann";
        const auto first = others.OnAddPlayer(ann, holding);

        const auto newer = MakeRef<TerraPlayer>();
        newer->_id = "Ann";
        newer->Counters.Citizens = 4;
        // Ann is known by her id, so the same object comes back and the newer values are copied
        // into the holding already on the map. Pointers to that holding stay good, and Players
        // keeps a single entry.
        EXPECT_EQ(others.OnAddPlayer(ann, newer), first);
        EXPECT_EQ(GlobalMapGenerator2::Model->Players, (std::vector{holding}));
        EXPECT_EQ(holding->Counters.Citizens, 4);

        server_->Requests.clear();
        for (int frame = 0; frame < 5; ++frame) // as the stick orders
            others.SendMove(unit, {1, 0, 2}, false);
        others.IsHost = false;
        others.SendMove(unit, {1, 0, 2}, false);
        // Six orders in quick succession, the last with IsHost off, make one request in all.
        EXPECT_EQ(Requests().size(), 1U);

        server_->Requests.clear();
        others.IsHost = true;
        // Each is a new Person, so a limit counted for every unit alone would let a hundred first
        // orders through.
        for (int fighter = 0; fighter < 100; ++fighter) // all run at once
            others.SendMove(Object::Create().AddComponent<Person>(), {1, 0, 2}, false);
        EXPECT_TRUE(Requests().empty());
        server_->Requests.clear();
        // With true as the last argument, an order is sent even right after such a burst.
        others.SendMove(Object::Create().AddComponent<Person>(), {1, 0, 2}, true);
        EXPECT_FALSE(Requests().empty());
        GlobalMapGenerator2::Model = nullptr;
    }
}
