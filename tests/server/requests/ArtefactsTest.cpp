/*
 * Sends requests about a holding's artefacts to a test server: combining, removing, turning into
 * loot, buying slots, and the clearing done by GetTerra. Apart from the slot purchase, the state
 * is laid straight into the profile through Arrange. Requests name an artefact by its index in the
 * set's Bonuses, so an index counts only until the set changes. The reply code is checked first,
 * then the ArtBonuses event or the profile.
 */
#include "common/player/bonuses/ArtBonusData.h"
#include "common/player/bonuses/ArtBonuses.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    using ArtefactsTest = ServerTest;

    TEST_F(ArtefactsTest, ThreeEqualOnesBecomeARarerOne)
    {
        auto& ann = PlayOnMap("Ann");
        const auto kind = ArtBonusData::ProgressCost().begin()->first;
        const auto ask = [&](OperationCode code, int id) { return Ask(ann, code, {{Key::Id, id}}); };
        // Asks before it adds, so combining is refused with 0, 1 and 2 equal ones in the set; the
        // third is what lets the request after the loop succeed.
        for (int i = 0; i < 3; ++i)
        {
            EXPECT_EQ(ask(OperationCode::ArtBonusCombine, 0), EErrorCode::OperationFailed);
            Arrange(ann, [&](Profile& profile) { profile.Map->EditHolding().ArtBonuses->Add(kind, ERarety::Regular); });
        }
        // Index 1 names one of the three. All three are used up, and the single Rare one that is
        // left stands at index 0 from here on.
        EXPECT_EQ(ask(OperationCode::ArtBonusCombine, 1), EErrorCode::Ok);
        const auto set = ann.Event<ArtBonuses>(EventCode::ArtBonuses);
        ASSERT_EQ(set.Bonuses.size(), 1u);
        EXPECT_EQ(set.Bonuses[0].Rarety, ERarety::Rare);

        EXPECT_EQ(ask(OperationCode::ArtToLoot, 0), EErrorCode::OperationFailed) << "she has no spherite";
        EXPECT_EQ(ask(OperationCode::ArtBonusRemove, 1), EErrorCode::OperationFailed);
        EXPECT_EQ(ask(OperationCode::ArtBonusRemove, 0), EErrorCode::Ok);
        EXPECT_TRUE(ann.Event<ArtBonuses>(EventCode::ArtBonuses).Bonuses.empty());
        // Removal does not hand the piece over: nothing of its kind turns up in the player's own
        // Bonuses, which are kept apart from the set on the map.
        EXPECT_EQ(ProfileOf(ann).Bonuses.Count(kind), 0);
    }

    TEST_F(ArtefactsTest, ASpheriteGivesOneBackToTheCollection)
    {
        auto& ann = PlayOnMap("Ann");
        const auto kind = ArtBonusData::ProgressCost().begin()->first;
        Arrange(ann,
                [&](Profile& profile)
                {
                    auto spherite = MakeRef<Building>();
                    spherite->Id = EBuilding::SSpherite;
                    spherite->Owner = profile.Id();
                    profile.Map->EditBuildings().Add(spherite);
                    profile.Map->EditHolding().ArtBonuses->Add(kind, ERarety::Rare);
                });
        const int before = ProfileOf(ann).Unlock.Count(kind);
        EXPECT_EQ(Ask(ann, OperationCode::ArtToLoot, {{Key::Id, 1}}), EErrorCode::OperationFailed);
        EXPECT_EQ(Ask(ann, OperationCode::ArtToLoot, {{Key::Id, 0}}), EErrorCode::Ok);
        EXPECT_TRUE(ann.Event<ArtBonuses>(EventCode::ArtBonuses).Bonuses.empty());
        EXPECT_EQ(ann.Event<PlayerUnlock>(EventCode::Unlocks).Count(kind), before + 2) << "a rare one counts double";
    }

    TEST_F(ArtefactsTest, WhatHasRunOutWhileSheWasAwayDoesNotComeWithTheLand)
    {
        auto& ann = PlayOnMap("Ann");
        Arrange(ann,
                [&](Profile& profile)
                {
                    auto& set = *profile.Map->EditHolding().ArtBonuses;
                    for (int i = 0; i < ArtBonuses::Start + 2; ++i)
                        set.Add(ArtBonusData::ProgressCost().begin()->first, ERarety::Regular);
                    // Only the last of Start + 2 has run out, so Start + 1 must remain: what
                    // exceeds the starting number is not cut off.
                    set.Bonuses.back().Time = Times::Now - 1;
                    profile.Player->Bonuses.Activate(EBonus::B08RaidShield, nullptr, -1);
                    profile.Player->Account.LastExitGame = 0;
                });
        ASSERT_EQ(AskWith(ann, OperationCode::GetTerra, GetTerraCommand{ProfileOf(ann).CurrentTerra}), EErrorCode::Ok);
        EXPECT_EQ(MapOf(ann)->Players.at(0)->ArtBonuses->Bonuses.size(), size_t{ArtBonuses::Start + 1});
        EXPECT_EQ(ProfileOf(ann).Bonuses.GetActiveBonus(EBonus::B08RaidShield), nullptr);
    }

    TEST_F(ArtefactsTest, EachSlotCostsMoreThanTheLast)
    {
        auto& ann = PlayOnMap("Ann");
        // Gives the difference, so she holds exactly 29 whatever a new player starts with. The
        // first slot takes 10; the second is refused at 19, and the refusal costs nothing.
        Give(ann, ECurrency::Crystal, 29 - Money(ann, ECurrency::Crystal));
        EXPECT_EQ(Command(ann, EServerCommand::ArtBonusBuy), EErrorCode::Ok);
        EXPECT_EQ(ann.Event<ArtBonuses>(EventCode::ArtBonuses).Limit, ArtBonuses::Start + 1);
        EXPECT_EQ(Command(ann, EServerCommand::ArtBonusBuy), EErrorCode::OperationFailed);
        EXPECT_EQ(Money(ann, ECurrency::Crystal), 19);
    }
}
