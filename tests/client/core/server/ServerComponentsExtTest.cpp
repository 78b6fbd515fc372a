#include "client/core/server/ServerComponentsExt.h"

#include "client/ClientFixture.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "common/equipment/combat/EParamType.h"
#include "common/equipment/weapons/EWeapon.h"
#include "common/operations/OperationFightHistory.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPartyMember.h"
#include "common/operations/PlayerOperations.h"
#include "common/player/Times.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/Research.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Client
{
    using Ext = ServerComponentsExt;

    namespace
    {
        Building BuildingAt(int x, int z, EBuilding id = EBuilding::Landing)
        {
            Building building;
            building.Id = id;
            building.X = x;
            building.Z = z;
            return building;
        }

        class ServerComponentsExtTest : public ClientFixture
        {
        protected:
            // A round that was not watched: each test has its own player.
            static Ref<OperationParty> PartyAfterAFight(const std::string& player)
            {
                auto party = MakeRef<OperationParty>();
                party->PlayerId = player;
                party->Raund = 4;
                party->WinSeria = 2;
                party->Next = 7;
                party->MaxCp = 10;
                party->FightHistory = MakeRef<OperationFightHistory>();
                party->FightHistory->Party = MakeRef<OperationFightHistoryParty>();
                // Differs from the 10 of the party itself, so a test can tell which of the two
                // MaxCp values it was given.
                party->FightHistory->Party->MaxCp = 99;
                party->FightHistory->Enemy = MakeRef<OperationFightHistoryParty>();
                return party;
            }
        };
    }

    TEST_F(ServerComponentsExtTest, ATerraIsFoundByWhateverLiesOnIt)
    {
        auto& map = Object::Create().AddComponent<GlobalMapGenerator2>();
        auto& terra = Object::Create().AddComponent<TerraDataBehaviour>();
        terra.Data = MakeRef<TerrainDataDescription>();
        terra.Data->Owner = "Ann";
        map.Maps = {{nullptr, nullptr}, {nullptr, &terra}}; // the cell 1, 1
        GlobalMapGenerator2::I = &map;

        EXPECT_EQ(Ext::GetTerra(MapPos(1, 1)), &terra);
        // World z runs against the index of the cell: 31 and -29 lead to cell 1, 1, just as 30 and
        // -30 do below.
        EXPECT_EQ(Ext::GetTerra(Vector3{31, 0, -29}), &terra);
        // One step below the first index and one past the last of two: both must give null and not
        // read outside Maps.
        EXPECT_EQ(Ext::GetTerra(MapPos(-1, 0)), nullptr);
        EXPECT_EQ(Ext::GetTerra(MapPos(0, 2)), nullptr);
        EXPECT_EQ(Ext::GetOwner(BuildingAt(30, -30)), "Ann");
        // Far off the map there is no land, and the owner is then an empty text, not a failure.
        EXPECT_EQ(Ext::GetOwner(BuildingAt(300, -30)), "");
    }

    TEST_F(ServerComponentsExtTest, ABuildingTakesAPlaceOfTheWorld)
    {
        auto building = BuildingAt(0, 0);
        // Places go to the nearest whole number with halves away from zero, so 2.5 becomes 3 and
        // -2.5 becomes -3. The height stays as it is. The angle is cut, not rounded: 359.9 gives
        // 359 and never 360.
        Ext::SetPosition(building, Vector3{2.5F, 1.25F, -2.5F}, Quaternion::Euler(0, 359.9F, 0));
        EXPECT_EQ(building.X, 3);
        EXPECT_EQ(building.Y, 1.25F);
        EXPECT_EQ(building.Z, -3);
        EXPECT_EQ(building.RY, 359);

        // A quaternion may give back a little less than the angle put in. Cutting alone could then
        // turn 45 into 44, so every step of 15 degrees has to return exactly.
        for (int angle = 0; angle < 360; angle += 15)
        {
            Ext::SetPosition(building, {}, Quaternion::Euler(0, static_cast<float>(angle), 0));
            EXPECT_EQ(building.RY, angle);
        }
    }

    TEST_F(ServerComponentsExtTest, ABuildingOfAnEvenSizeIsSeenBesideItsPlace)
    {
        // These two show at the end that both kinds of size did occur; without them the loop could
        // pass with one branch never tried.
        bool wasEven = false, wasOdd = false;
        for (const auto id : ValuesOf<EBuilding>())
        {
            const auto building = BuildingAt(4, 7, id);
            const bool isOdd = building.GetSize() % 2;
            (isOdd ? wasOdd : wasEven) = true;
            // An even size has no middle cell, so the building is drawn 0.9 further on both axes:
            // 4 becomes 4.9 and 7 becomes 7.9. An odd size stays where it is.
            EXPECT_EQ(Ext::GetVisualPosition(building), isOdd ? (Vector3{4, 0, 7}) : (Vector3{4.9F, 0, 7.9F}));
        }
        EXPECT_TRUE(wasEven && wasOdd);
    }

    TEST_F(ServerComponentsExtTest, AskingForAResearchAddsNone)
    {
        // A missing research still gives an object with Up at 0, but the lookup must not leave
        // that object in the player's list.
        EXPECT_EQ(Ext::GetResearch(EBuilding::TacticRadar, 2)->Up, 0);
        EXPECT_TRUE(Model().TerraPlayer->Researches.Researchs.empty());
    }

    TEST_F(ServerComponentsExtTest, WhoHasWatchedAPartyFightHasNotSeenTheNextOne)
    {
        const auto lost = PartyAfterAFight("Ann"), next = PartyAfterAFight("Ann");
        // Player and round are the same in both, so only InitTime can keep the two fights apart.
        next->InitTime = lost->InitTime + 100;
        Ext::SetShown(*lost);
        EXPECT_TRUE(Ext::IsShown(*lost));
        EXPECT_FALSE(Ext::IsShown(*next));
    }

    TEST_F(ServerComponentsExtTest, TheOutcomeOfAFightIsSecretUntilItsTime)
    {
        const auto mine = PartyAfterAFight("me"), other = PartyAfterAFight("Ann");
        // Each row holds the seconds, then the answer for the player's own party and for
        // another's. Below 120 the own outcome may be shown, below 10 also that of others; 119 and
        // 120, 9 and 10 are the two edges.
        const std::tuple<int, bool, bool> times[] = {
            {9, true, true}, {10, true, false}, {119, true, false}, {120, false, false}};
        for (const auto& [seconds, isMine, isOther] : times)
        {
            EXPECT_EQ(Ext::IsTimeToShow(*mine, seconds), isMine) << seconds;
            EXPECT_EQ(Ext::IsTimeToShow(*other, seconds), isOther) << seconds;
        }

        Model().Operations = MakeRef<PlayerOperations>();
        // 1000 seconds are beyond both limits, so the outcome is still hidden. MaxCp then comes
        // from the history, while WinSeria and Next are those of the party.
        Model().Operations->NextRound = Times::Now + 1000;
        const auto before = Ext::GetToShow(other);
        EXPECT_EQ(before->MaxCp, 99);
        EXPECT_EQ(before->WinSeria, 2);
        EXPECT_EQ(before->Next, 7);

        // Once watched there is nothing to hide, and the very same object comes back instead of
        // one made from the history.
        Ext::SetShown(*other);
        EXPECT_EQ(Ext::GetToShow(other), other);
        EXPECT_EQ(Ext::GetToShow(nullptr), nullptr);

        auto fresh = PartyAfterAFight("Bob");
        EXPECT_FALSE(Ext::IsShown(*fresh));
        // In round 0 there has been no fight yet, so it counts as seen although SetShown was never
        // called for it.
        fresh->Raund = 0;
        EXPECT_TRUE(Ext::IsShown(*fresh));
    }

    TEST_F(ServerComponentsExtTest, EveryAnimationHasItsNumber)
    {
        // A new member of the enum without a number fails here by its name, before a screen asks
        // for it. A value outside the enum must throw, not yield some default number.
        for (const auto animation : ValuesOf<EBattleAnimation>())
            EXPECT_NO_THROW(Ext::ToAnimationId(animation)) << NameOf(animation);
        EXPECT_THROW(Ext::ToAnimationId(static_cast<EBattleAnimation>(-1)), std::out_of_range);
        EXPECT_THROW(Ext::ToIconType(EParamType::CommonXp), std::out_of_range);
    }
}
