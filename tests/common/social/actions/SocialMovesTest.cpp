/*
 * Orders moves for persons on the social map and checks both the answer and what is left behind.
 * The fixture puts the player "me" into the first group of a sample map, and its helpers alter a
 * copy of one of his persons and hand that copy to SocialMoves::Move as the wish. A Refusal that
 * tests true means the move was turned down, so EXPECT_FALSE marks the moves that succeed. Results
 * are read from me.Persons, not from the copy.
 */
#include "common/social/actions/SocialMoves.h"

#include <gtest/gtest.h>

#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/map/SocialMapBiomData.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/social/map/SocialMapSample.h"
#include "common/social/requests/SocialMapCommand.h"
#include "common/terra/EMob.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Common
{
    namespace
    {
        // A player at the first landing site, with officers and a strong quest person.
        class SocialMovesTest : public testing::Test
        {
        protected:
            SocialMovesTest()
            {
                me.Id = owner.Player->_id = "me";
                // The tests name persons by index: 0 is the Scout of level 4, 1 the Recruit of
                // level 1.
                for (const auto& [name, level] : {std::pair("Scout", 4), {"Recruit", 1}})
                {
                    auto person = MakeRef<SocialPerson>();
                    person->Name = name;
                    person->Level = level;
                    person->TypePerson = ToNumber(ESocialPerson::Quest);
                    me.Persons.push_back(person);
                }
                // The empty owner makes a pointer that deletes nothing, because me is a member of
                // the fixture and must not be freed by the map.
                map->Players[0]->Players.push_back(Ref<SocialMapPlayer>(Ref<void>(), &me));
            }

            Refusal Try(ESocialCommand command, int person, auto change, Ref<SocialPerson> old = {})
            {
                // Without the copy, change would alter the stored person itself, and a refused
                // move would look as if it had been carried out.
                auto sent = MakeRef<SocialPerson>(*me.Persons[static_cast<size_t>(person)]);
                change(*sent);
                SocialActor who{*map, *map->Players[0], me, owner};
                return SocialMoves::Move(who, {sent, std::move(old), command});
            }
            Refusal Travel(int person, EBiom to)
            {
                return Try(ESocialCommand::MoveTo, person, [&](SocialPerson& sent) { sent.PersonMoveBiom(to, 1); });
            }
            Refusal Join(int person, const std::string& building)
            {
                return Try(ESocialCommand::MoveToQueue, person,
                           [&](SocialPerson& sent) { sent.PersonMoveEncounter(building); });
            }

            Ref<SocialMapInfo> map = SocialMapSample::Create(ELocation::L5Kovcheg, 1);
            SocialMapPlayer me;
            PlayerParams owner{MakeRef<Player>(), MakeRef<TerraPlayer>()};
        };

        TEST_F(SocialMovesTest, TravelsOnlyToAnExploredNeighbourAndForAnAction)
        {
            EXPECT_TRUE(Travel(0, EBiom::One)); // nobody has explored it
            map->Players[0]->GetBiom(EBiom::One).Explored = true;
            // With Eleven explored, the next refusal cannot come from the reason that stopped the
            // first trip.
            map->Players[0]->GetBiom(EBiom::Eleven).Explored = true;
            EXPECT_TRUE(Travel(0, EBiom::Eleven)); // it is no neighbour
            // One action pays for the Scout's trip and leaves none for the Recruit's.
            me.LimitOfAction = 1;
            EXPECT_FALSE(Travel(0, EBiom::One));
            EXPECT_EQ(me.Persons[0]->Next, EBiom::One);
            EXPECT_EQ(me.Persons[0]->Time, 1);
            EXPECT_TRUE(Travel(1, EBiom::One)); // no action is left
            EXPECT_TRUE(me.Persons[1]->IsInBiom());
        }

        TEST_F(SocialMovesTest, OnePersonWaitsForATowerAndAnotherTakesHisPlace)
        {
            const auto tower = map->GetBuilding(EBiom::One)->building;
            // Next equal to Position means that neither of them is on the way.
            for (const auto& person : me.Persons)
                person->Position = person->Next = EBiom::One;
            EXPECT_TRUE(Join(1, tower->_id)); // too weak
            EXPECT_FALSE(Join(0, tower->_id));
            EXPECT_EQ(me.Persons[0]->Queue, tower->_id);
            // He waits there already, so asking again is refused.
            EXPECT_TRUE(Join(0, tower->_id));

            me.Persons[1]->Level = 3;
            // Taken while the Scout is still queued: it tells Move whose place the Recruit is to
            // get.
            const auto old = MakeRef<SocialPerson>(*me.Persons[0]);
            EXPECT_FALSE(Try(ESocialCommand::ReMoveToHead, 1, [](SocialPerson&) {}, old));
            EXPECT_EQ(me.Persons[1]->Queue, tower->_id);
            EXPECT_TRUE(me.Persons[0]->Queue.empty());
            EXPECT_FALSE(Try(ESocialCommand::ReMoveFromBuilding, 1, [](SocialPerson&) {}));
            EXPECT_TRUE(me.Persons[1]->Queue.empty());
        }
    }
}
