/*
 * Records where a person goes: to another biome, into a building's queue or into the building. The
 * three move methods leave at most one of PositionInBiom and Queue filled, which IsFree and the
 * counting of persons in a building build on.
 */
#include "common/social/SocialPerson.h"

#include "base/Records.h"
#include "common/social/SocMapTest.h"
#include "common/social/map/SocialMapBuilding.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    RECORDS(SocialPerson)

    bool SocialPerson::IsSameStack(const SocialPerson& other) const
    {
        return Name == other.Name && Position == other.Position && PositionInBiom == other.PositionInBiom &&
               Queue == other.Queue;
    }

    void SocialPerson::PersonMoveBiom(EBiom biom, int time)
    {
        Time = time;
        Prev = Position;
        // Position stays as it is, so IsInBiom turns false when the target is another biome.
        Next = biom;
        Exchange = true;
        // A test does not survive the departure.
        Test = nullptr;
        PositionInBiom.clear();
        Queue.clear();
    }

    void SocialPerson::PersonMoveEncounter(const std::string& build)
    {
        Queue = build;
        // Bricks belong to one building, so the count starts anew.
        Bricks = 0;
        PositionInBiom.clear();
    }

    void SocialPerson::PersonMoveInEncounter(const std::string& build)
    {
        Bricks = 0;
        PositionInBiom = build;
        Queue.clear();
    }

    // In force: PersonMoveInEncounter, which also ends the queue.
    void SocialPerson::TestPassed(const SocialMapBuilding& build)
    {
        PositionInBiom = build._id;
    }

    void SocialPerson::CreateSocTest(EMob p, ESocMapBuildingType type, int time)
    {
        Test = MakeRef<SocMapTest>(type, p, time);
    }
}
