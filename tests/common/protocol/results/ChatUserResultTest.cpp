/*
 * Checks what other players get to see of a player and of a party on its way. The results are
 * built anew from the player or party for each check, so a change to the source shows in the next
 * one.
 */
#include "common/protocol/results/ChatUserResult.h"

#include "common/operations/OperationParty.h"
#include "common/player/Player.h"
#include "common/player/progress/League.h"
#include "common/protocol/results/PartyUserResult.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Common
{
    TEST(ChatUserResultTest, ShowsThePlayerAsHeWants)
    {
        Player player;
        player.Account.NickName = "Nick";
        auto hero = MakeRef<Character>();
        hero->Name = "Ann";
        hero->Level = 7;
        player.Characters.push_back(hero);
        EXPECT_EQ(ChatUserResult(&player).Login, "Nick");
        EXPECT_EQ(ChatUserResult(&player).Level, 7);
        // The player holds the same hero object, so hiding it here empties the login of the next
        // result.
        hero->IsHide = true;
        EXPECT_EQ(ChatUserResult(&player).Login, "");
        // Without a player the result is still built and bears the stranger's name.
        EXPECT_EQ(ChatUserResult(nullptr).HeroName, TextResource::Незнакомец);
    }

    TEST(ChatUserResultTest, APartyOnItsWayShowsWhereItGoes)
    {
        auto party = MakeRef<OperationParty>();
        // Going from 5 to 2 reads as Down and going from 5 to 6 as Up, while Time is handed on as
        // Result.
        party->Prev = 5;
        party->Next = 2;
        party->Time = 3;
        EXPECT_EQ(PartyUserResult(nullptr, party).Spec, ESpecInfo::Down);
        EXPECT_EQ(PartyUserResult(nullptr, party).Result, 3);
        party->Next = 6;
        EXPECT_EQ(PartyUserResult(nullptr, party).Spec, ESpecInfo::Up);
        party->SetEncounterPos(6);
        EXPECT_EQ(PartyUserResult(nullptr, party).Party, party);
    }
}
