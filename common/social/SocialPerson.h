#pragma once

#include <string>

#include "base/Enum.h"
#include "base/Fields.h"
#include "base/Ref.h"
#include "common/social/map/EBiom.h"
#include "common/social/map/ESocMapBuilding.h"

namespace Trelvane::Common
{
    enum class EMob : int;
    struct SocMapTest;
    struct SocialMapBuilding;

    ENUM(EAchiverPersons, int, PersonCitizen, PersonLoyalist, PersonOfficer, PersonQuest)

    // The kinds of person, as TypePerson has them.
    ENUM(ESocialPerson, int, None, Hero, Quest, Officers, Soldiers)

    // Whom a player moves over the social map: a hero, a quest person, or his officers or soldiers as one stack.
    // He stands in a biome, travels to the next one, waits in the queue of a building or is inside it.
    struct SocialPerson
    {
        std::string IdPlayer;
        EMob Type{};
        EBiom Position = EBiom::None;
        int Cp = 0;
        std::string Name; // a player's persons are told apart by it
        int Count = 0;
        EAchiverPersons ForSprite = EAchiverPersons::PersonCitizen;
        int TypePerson = 0;       // an ESocialPerson
        EBiom Next = EBiom::None; // where he travels; where he is, when he does not
        EBiom Prev = EBiom::None;
        int Time = 0;               // rounds left of the journey
        bool Exchange = false;      // set while he travels, and in the round of his arrival
        std::string PositionInBiom; // the building that he is in; empty for none
        std::string Queue;          // the building that he waits for; empty for none
        Ref<SocMapTest> Test;
        int Level = 0;
        int Bricks = 0; // laid in the building that he is in

        FIELDS(IdPlayer, Type, Position, Cp, Name, Count, ForSprite, TypePerson, Next, Prev, Time, Exchange,
               PositionInBiom, Queue, Test, Level, Bricks)

        bool IsInBiom() const { return Position == Next; }
        bool IsFree() const { return Queue.empty() && PositionInBiom.empty(); } // of buildings
        bool IsKind(ESocialPerson kind) const { return TypePerson == ToNumber(kind); }

        // The same person in the same place: two such stacks become one.
        bool IsSameStack(const SocialPerson& other) const;

        void PersonMoveBiom(EBiom biom, int time);            // sets out; the rounds bring him there
        void PersonMoveEncounter(const std::string& build);   // joins the building's queue
        void PersonMoveInEncounter(const std::string& build); // enters the building
        void TestPassed(const SocialMapBuilding& build);
        void CreateSocTest(EMob p, ESocMapBuildingType type, int time);
    };
}
