/*
 * Checks which allies the control system brings onto the field, when it replaces them and which
 * deaths the server hears of. The land's allies are records in TerraPlayer; SpawnAllAllies and
 * StartBattle turn them into units, and each unit keeps a link to its record in AllyCounter. The
 * tests change the records, call one of the two and compare the units, the InBattle counts and the
 * number of requests sent.
 */
#include "client/battle/allies/AllyControlSystem.h"

#include "client/battle/Arena.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/core/server/Multiplayer.h"
#include "client/core/server/RequestCounts.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPartyMember.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Client
{
    namespace
    {
        class AllyControlSystemTest : public Arena
        {
        protected:
            // Only the kind is set; each test adds the numbers it needs.
            Ref<PlayerAlly> Kind(EMob id)
            {
                auto ally = MakeRef<PlayerAlly>();
                ally->Id = id;
                return ally;
            }

            // Made anew for each test, after the constructor of Arena has set up the stage and the
            // model.
            AllyControlSystem& Allies = Object::Create("Hero").AddComponent<AllyControlSystem>();
        };
    }

    TEST_F(AllyControlSystemTest, TheServerHearsOfTheDeathOfHisTroopsAndOfNobodyElses)
    {
        const auto soldier = Kind(EMob::AllyDroidX1), trader = Kind(EMob::Marketer);
        // Only the soldier is in the land's list. The trader is spawned by the same system but
        // belongs to nobody's troops, so two deaths must give one request.
        Model().TerraPlayer->Allies.Allies = {soldier};
        for (const auto& kind : {soldier, trader})
            Allies.SpawnAlly(kind)->Person->Death(nullptr, false);
        EXPECT_EQ(RequestCounts::Counts[OperationCode::AllyKilled].Sent, 1);
    }

    TEST_F(AllyControlSystemTest, TheReserveIsSentOnlyAtABattlesStartAndHisLinesFirst)
    {
        const auto prisoners = Kind(EMob::AllyPrisoner), soldiers = Kind(EMob::AllyDroidX1);
        // Prisoners have no slot, so the player can't choose them himself. They stand first in the
        // list, which shows that the order of sending does not come from there.
        prisoners->Slot = PlayerAllies::NotInSlot;
        prisoners->InStack = soldiers->InStack = 20;
        Model().TerraPlayer->Allies.Allies = {prisoners, soldiers};
        Allies.SpawnAllAllies(); // as whenever the player changes something
        EXPECT_EQ(prisoners->InBattle + soldiers->InBattle, 0);
        Allies.StartBattle();
        EXPECT_EQ(prisoners->InBattle, 0);
        EXPECT_GT(soldiers->InBattle, 0);
        // Each one counted in InBattle is a unit on the field.
        EXPECT_EQ(std::ssize(Allies.Allies), soldiers->InBattle);

        const int sent = soldiers->InBattle;
        // The new place does not go to the soldiers, though some of their 20 may be left. It goes
        // to one prisoner.
        Model().Player->Achivements.FirstBonuses.push_back(EStartMapBonus::Mercenaries); // one more place
        Allies.StartBattle();
        EXPECT_EQ(soldiers->InBattle, sent) << "as he has set it";
        EXPECT_EQ(prisoners->InBattle, 1) << "whom he can't send himself";
    }

    TEST_F(AllyControlSystemTest, WhoHasRisenToAnotherFormComesAnew)
    {
        const auto kind = Kind(EMob::AllyDroidX1);
        kind->InBattle = 2;
        Model().TerraPlayer->Allies.Allies = {kind};
        Allies.SpawnAllAllies();
        ASSERT_EQ(Allies.Allies.size(), 2U);

        // A new record of the same kind, with the same two in battle and only the form changed.
        // The units must be replaced, not added to: still 2, and both linked to form 1.
        const auto risen = MakeRef<PlayerAlly>(*kind); // as the server sends it
        risen->Form = 1;
        Model().TerraPlayer->Allies.Allies = {risen};
        Allies.SpawnAllAllies();
        ASSERT_EQ(Allies.Allies.size(), 2U);
        for (const auto& unit : Allies.Allies)
            EXPECT_EQ(unit->AllyCounter->Form, 1);
    }

    TEST_F(AllyControlSystemTest, APartysMercenariesFightForItsLeaderAndAreNoneOfTheLands)
    {
        auto& hero = PutHero({});
        // PutHero takes the hero's own system away, so he gets a new one here.
        auto& troops = hero.GetObject().AddComponent<AllyControlSystem>();
        const auto kind = Kind(EMob::AllyDroidX1);
        Model().TerraPlayer->Allies.Allies = {kind};
        OperationParty party;
        party.Members = {MakeRef<OperationPartyMember>(kind->Id, 4, 2)};
        // Whoever leads, the party takes his side. StartBattle must not count its fighters among
        // the land's troops, or it would send them away as too many.
        for (const auto side : {EFraction::Player, EFraction::Enemy})
        {
            hero.Person->SetFraction(side);
            const auto fighters = Multiplayer::SpawnParty(party, hero);
            ASSERT_EQ(fighters.size(), 2U);
            troops.StartBattle();
            for (const auto& fighter : fighters)
            {
                ASSERT_TRUE(fighter && fighter->IsActive()) << "sent away as one too many";
                EXPECT_EQ(fighter->Person->GetEFraction(), side);
            }
            // One dies on each side, and neither death may be reported, though the land has an
            // ally of the same kind.
            fighters[0]->Person->Death(nullptr, false);
        }
        EXPECT_EQ(RequestCounts::Counts[OperationCode::AllyKilled].Sent, 0);
    }

    TEST_F(AllyControlSystemTest, WhoHasLearntComesStrongerIntoTheNextFightButStaysInThisOne)
    {
        const auto kind = Kind(EMob::AllyDroidX1);
        kind->InBattle = 1;
        Model().TerraPlayer->Allies.Allies = {kind};
        // Looks the unit up at each call, since spawning may have put another in its place; at(0)
        // throws if there is none.
        const auto damage = [this] { return Allies.Allies.at(0)->Person->CombatProfile->RightHand.MeleeDamage.V; };
        Allies.SpawnAllAllies();
        const float first = damage();
        // An active unit is in the fight and must keep its numbers, however often the allies are
        // spawned again.
        Allies.Allies[0]->Activate();
        kind->Lvl = 3; // the record itself rises
        kind->Melt = 2;
        Allies.SpawnAllAllies();
        EXPECT_EQ(damage(), first);
        // Out of the fight, the same unit may be replaced by one with the numbers of the risen
        // record.
        Allies.Allies[0]->Deactivate(false);
        Allies.SpawnAllAllies();
        ASSERT_EQ(Allies.Allies.size(), 1U);
        EXPECT_GT(damage(), first);
    }
}
