/*
 * Drives a test server through a client and checks how quests are handed out, counted, made
 * harder, paid and removed. Arrange and ArrangeHolding rewrite the profile on the server to set a
 * scene, while Do, Kill, Ask and Command send requests that answer with an error code. The outcome
 * is read back from the server's profile with QuestsOf, or from events that reached the client.
 * Pass moves the clock, after which the server's chores add or remove quests. Which quests come up
 * varies from draw to draw, so the tests of what may be asked repeat the draw for many rounds.
 */
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/player/MainConstants.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/rewards/Lootbox.h"
#include "common/protocol/ETerraObject.h"
#include "common/protocol/requests/DaylikBonusCommand.h"
#include "common/protocol/requests/PersonKillRequest.h"
#include "common/protocol/requests/UseBonusRequest.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/terra/Location.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/Dialogs.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    namespace
    {
        // Each test gets a fixture object of its own, so id_ belongs to the one client that the
        // test plays with. Asked about a second client, QuestsOf would still return the quests of
        // the first.
        class DayliksTest : public ServerTest
        {
        protected:
            // Finds the profile by an id kept from the first call, so later calls do not go
            // through ProfileOf. The quests are those of the player at index 0 of the map.
            Ref<const PlayerDayliks> QuestsOf(TestClient& client)
            {
                if (id_.empty())
                    id_ = ProfileOf(client)._id;
                return Server->In().Profiles.Get(id_)->Map->Peek()->Players.at(0)->Dayliks;
            }

            void ArrangeHolding(TestClient& client, const std::function<void(TerraPlayer&)>& change)
            {
                Arrange(client, [&](Profile& profile) { change(profile.Map->EditHolding()); });
            }

            // A hunt for three beetles, ordered by a fraction.
            int GiveHunt(TestClient& client)
            {
                // The list is emptied first, so the new hunt stands at index 0, where several
                // tests reach for it, and no other quest shares its kills.
                ArrangeHolding(client, [](TerraPlayer& holding) { holding.Dayliks->Dayliks.clear(); });
                return AddHunt(client, EDuration::Long, 3, EMob::FractionLegat);
            }

            // Appends without clearing the list, so that two hunts can count the same kills. The
            // number it returns is what Do sends and what GetDaylik finds the quest by.
            int AddHunt(TestClient& client, EDuration duration, int count, EMob giver = EMob::No)
            {
                // Made outside the callback and captured by reference, so that its number can
                // still be read once it is in the list.
                const auto hunt = MakeRef<Daylik>(ETask::KillMobs, duration);
                ArrangeHolding(client,
                               [&](TerraPlayer& holding)
                               {
                                   hunt->Giver = giver;
                                   // Type has to match the number that Kill reports as killed, or
                                   // the kills would not be this quest's.
                                   hunt->Tasks = {{.Type = 300, .Count = count}};
                                   hunt->InitBaseLoot(holding);
                                   holding.Dayliks->Dayliks.push_back(hunt);
                               });
                return hunt->N;
            }

            // Sends a quest that carries little more than its number. Its one task claims 99 done
            // where 0 are asked, so if the server went by that, a Complete on an unfinished hunt
            // would pass and the tests that expect a refusal would fail.
            EErrorCode Do(TestClient& client, int number, EDaylikAction action)
            {
                const auto named = MakeRef<Daylik>();
                named->N = number;
                named->Tasks = {{.Count = 0, .Current = 99}}; // what the client says of it does not matter
                return AskWith(client, OperationCode::DaylikAction, DaylikAction{named, action});
            }

            // Reports the kills one by one, each as a request that has to be accepted. A failed
            // ASSERT_EQ ends Kill but not the test that called it.
            void Kill(TestClient& client, int count)
            {
                PersonKillRequest kill;
                kill.Killer = EMob::MainPlayer;
                kill.Killed = static_cast<EMob>(300);
                for (int i = 0; i < count; ++i)
                    ASSERT_EQ(AskWith(client, OperationCode::PersonKill, kill), EErrorCode::Ok);
            }

        private:
            std::string id_;
        };
    }

    // Complete is tried once too early and once too late, and both must be refused. The box count
    // after the late try shows that nothing is paid twice.
    TEST_F(DayliksTest, AQuestIsTakenMadeHarderDoneAndPaidOnce)
    {
        auto& client = PlayOnMap("anna");
        const int hunt = GiveHunt(client);
        // Reads the trust anew at each call. The first reading comes before Take, so the gain of 2
        // covers the whole course of the quest, the harder level included.
        const auto trust = [&] { return QuestsOf(client)->GetFraction(EMob::FractionLegat)->TrustToPlayer; };
        const int before = trust();

        ASSERT_EQ(Do(client, hunt, EDaylikAction::Take), EErrorCode::Ok);
        EXPECT_TRUE(client.Event<DaylikAction>(EventCode::Daylik).Daylik->IsTaked());
        ASSERT_EQ(Do(client, hunt, EDaylikAction::AddDifficult), EErrorCode::Ok);
        EXPECT_EQ(client.Event<DaylikAction>(EventCode::Daylik).Daylik->RewardsCount(), 1);
        EXPECT_NE(Do(client, hunt, EDaylikAction::Complete), EErrorCode::Ok);

        // A complication may have added a second task, which is another beetle.
        ArrangeHolding(client, [](TerraPlayer& holding) { holding.Dayliks->Dayliks.at(0)->Tasks.resize(1); });
        // The number to kill is read after the complication, as that may ask for more than the 3
        // of GiveHunt.
        Kill(client, QuestsOf(client)->GetDaylik(hunt)->FirstTask().Count);
        EXPECT_EQ(QuestsOf(client)->GetDaylik(hunt)->State, EDaylikState::Completed);

        const int boxes = ProfileOf(client).Lootboxes;
        ASSERT_EQ(Do(client, hunt, EDaylikAction::Complete), EErrorCode::Ok);
        EXPECT_EQ(ProfileOf(client).Lootboxes, boxes + 1);
        EXPECT_EQ(trust(), before + 2);
        EXPECT_EQ(QuestsOf(client)->Completed, 1);
        EXPECT_NE(Do(client, hunt, EDaylikAction::Complete), EErrorCode::Ok);
        EXPECT_EQ(ProfileOf(client).Lootboxes, boxes + 1);
    }

    // The box list is filled to its limit, and the loot is replaced by a fixed prize of two
    // HealBox. Complete must succeed all the same, with the prize going straight to the bonuses:
    // from 5 held, the count has to reach 7.
    TEST_F(DayliksTest, WhatAQuestPaysForSureNeedsNoRoomForABox)
    {
        auto& client = PlayOnMap("anna");
        const int hunt = GiveHunt(client);
        Arrange(client,
                [](Profile& profile)
                {
                    VictoryPrize sure(EBonus::HealBox, 2);
                    sure.Selected = EPrizeSelection::Blocked;
                    profile.Map->EditHolding().Dayliks->Dayliks.at(0)->Loot->Items = {sure};
                    // The Ref is copied into each added place, so the new places share one
                    // Lootbox. That is enough here, where only the number of boxes matters.
                    profile.Boxes->List.resize(MainConstants::LootboxesLimit, MakeRef<Lootbox>());
                });
        Kill(client, 3);
        const int held = ProfileOf(client).Bonuses.Count(EBonus::HealBox);
        ASSERT_EQ(Do(client, hunt, EDaylikAction::Complete), EErrorCode::Ok);
        EXPECT_EQ(ProfileOf(client).Bonuses.Count(EBonus::HealBox), held + 2);
    }

    // Both have ended while he was away.
    TEST_F(DayliksTest, AResearchThatEndedInTimeCountsForTheQuestThatIsOver)
    {
        // The quest is built by hand as one already taken: Started, with Rewards present and its
        // End three hours ahead. Pass then skips four hours, so the end is an hour past when the
        // chores get to it.
        auto& client = PlayOnMap("anna");
        ArrangeHolding(client,
                       [](TerraPlayer& holding)
                       {
                           const auto quest = MakeRef<Daylik>(ETask::PowerLimit, EDuration::Long);
                           // A single advance in the Ally block fulfils the quest, and that
                           // block's research is started below.
                           quest->Tasks = {{.Type = ToNumber(EResearchBlock::Ally), .Count = 1}};
                           quest->InitBaseLoot(holding);
                           quest->State = EDaylikState::Started;
                           quest->Rewards.emplace(); // he has taken it
                           quest->End = Times::After(3 * Times::Hour);
                           holding.Dayliks->Dayliks = {quest};
                           holding.Allies.Block.Start();
                       });
        const int quest = QuestsOf(client)->Dayliks.at(0)->N;
        Pass(4 * Times::Hour);
        const auto now = [&] { return QuestsOf(client)->GetDaylik(quest); };
        // Waits until the server has settled the quest either way, by removing it or by changing
        // its state. The next two checks tell these apart: a removed quest gives null, while one
        // that was credited is still there as Completed.
        ASSERT_TRUE(Until([&] { return !now() || now()->State != EDaylikState::Started; }));
        ASSERT_TRUE(now());
        EXPECT_EQ(now()->State, EDaylikState::Completed);
    }

    // "Complete tasks", says a mission that counts loyalists.
    TEST_F(DayliksTest, ADoneTaskWinsALoyalistThoughAllAreLoyalAlready)
    {
        auto& client = PlayOnMap("anna");
        const int hunt = GiveHunt(client);
        const auto counters = [&] { return MapOf(client)->Players.at(0)->Counters; };
        // With the three counters at 2, no citizen is left who could still turn loyal. The win
        // must therefore bring a new citizen who is loyal, which takes both counters to 3.
        ArrangeHolding(client, [](TerraPlayer& holding)
                       { holding.Counters.Loyalists = holding.Counters.Citizens = holding.Counters.TerraCount = 2; });
        Kill(client, 3);
        ASSERT_EQ(Do(client, hunt, EDaylikAction::Complete), EErrorCode::Ok);
        EXPECT_EQ(counters().Loyalists, 3);
        EXPECT_EQ(counters().Citizens, 3);
    }

    // One deed has done something for both.
    TEST_F(DayliksTest, AKillPaysOneOfTwoQuestsOfAKind)
    {
        // Both hunts ask for three of the same mob and reach Completed on the same three kills.
        // Handing in the first uses those kills up, so the second has to fall back to Started and
        // be refused.
        auto& client = PlayOnMap("anna");
        const int first = GiveHunt(client);
        const int second = AddHunt(client, EDuration::Long, 3);
        Kill(client, 3);
        ASSERT_EQ(QuestsOf(client)->GetDaylik(second)->State, EDaylikState::Completed);
        EXPECT_EQ(Do(client, first, EDaylikAction::Complete), EErrorCode::Ok);
        EXPECT_NE(Do(client, second, EDaylikAction::Complete), EErrorCode::Ok);
        EXPECT_EQ(QuestsOf(client)->GetDaylik(second)->State, EDaylikState::Started);
    }

    // With two hunts for three each, ten kills count only up to 3 + 3 = 6. Handing in the first
    // uses 3 and leaves 3 for the second, which is then full. One more kill changes nothing, as a
    // single quest for three is all that is left.
    TEST_F(DayliksTest, WhatIsDoneBeyondOneQuestIsLeftForTheOther)
    {
        auto& client = PlayOnMap("anna");
        const int first = GiveHunt(client);
        const int second = AddHunt(client, EDuration::Long, 3);
        const auto done = [&](int hunt) { return QuestsOf(client)->GetDaylik(hunt)->FirstTask().Current; };
        Kill(client, 10);
        EXPECT_EQ(done(first), 6) << "no more than both ask for";
        EXPECT_EQ(Do(client, first, EDaylikAction::Complete), EErrorCode::Ok);
        EXPECT_EQ(done(second), 3);
        Kill(client, 1);
        EXPECT_EQ(done(second), 3);
        EXPECT_EQ(Do(client, second, EDaylikAction::Complete), EErrorCode::Ok);
    }

    // The second hunt sees only the last three kills, just as many as it needs. If handing in the
    // first took three from it, it would stand at 0 and be refused. The three that came before it
    // have to be used first.
    TEST_F(DayliksTest, WhatWasDoneBeforeASecondQuestCameIsNotTakenFromIt)
    {
        auto& client = PlayOnMap("anna");
        const int first = GiveHunt(client);
        Kill(client, 3);
        const int second = AddHunt(client, EDuration::Long, 3);
        Kill(client, 3);
        EXPECT_EQ(Do(client, first, EDaylikAction::Complete), EErrorCode::Ok);
        EXPECT_EQ(Do(client, second, EDaylikAction::Complete), EErrorCode::Ok);
    }

    // The giver is a person instead of a fraction, and the trust grows by 5 where the fraction's
    // hunt gave 2. The new value is taken from the QuestProfile event, so the test also shows that
    // the client is told.
    TEST_F(DayliksTest, AStoryQuestWinsTheTrustOfItsPerson)
    {
        auto& client = PlayOnMap("anna");
        // Takes a profile instead of a client, so that it can read both the stored one and the one
        // in the event. It dereferences the person it finds, which is why the person is added
        // before the first reading.
        const auto trust = [](const QuestProfile& profile)
        { return profile.GetQuestPerson(EMob::Maseru)->TrustToPlayer; };
        Arrange(client, [](Profile& profile)
                { profile.Player->GetCurrentCharacter()->QuestProfile->GetAddQuestPerson(EMob::Maseru); });
        const int before = trust(*ProfileOf(client).GetCurrentCharacter()->QuestProfile);
        const int hunt = AddHunt(client, EDuration::Task, 1, EMob::Maseru);
        Kill(client, 1);
        ASSERT_EQ(Do(client, hunt, EDaylikAction::Complete), EErrorCode::Ok);
        EXPECT_EQ(trust(client.Event<QuestProfile>(EventCode::QuestProfile)), before + 5);
        EXPECT_EQ(ProfileOf(client).Achivements.CountAchivement(EAchivement::CompleteQuests), 1);
    }

    // The number of apostates beaten limits how hard the next quest can be made. At level 0
    // AddDifficult is refused. One finished quest makes the level 1, and the next quest then
    // accepts one step and refuses a second.
    TEST_F(DayliksTest, ApostatesAreFacedOneAfterTheOther)
    {
        auto& client = PlayOnMap("anna");
        // Replaces the whole list, so the new quest stands at index 0 and nothing of the one
        // before remains.
        const auto give = [&]
        {
            ArrangeHolding(client,
                           [](TerraPlayer& holding)
                           {
                               const auto quest = MakeRef<Daylik>(ETask::KillApostate, EDuration::Task);
                               quest->Giver = EMob::Capitan;
                               quest->Tasks = {{.Type = ToNumber(EMob::SpecCroc), .Count = 1}};
                               quest->InitBaseLoot(holding);
                               holding.Dayliks->Dayliks = {quest};
                           });
            return QuestsOf(client)->Dayliks.at(0)->N;
        };
        int quest = give();
        EXPECT_NE(Do(client, quest, EDaylikAction::AddDifficult), EErrorCode::Ok) << "he has beaten none yet";
        // No kill is reported here: the counter is set straight to the Count of 1, and Complete
        // has to be accepted on that.
        ArrangeHolding(client, [](TerraPlayer& holding) { holding.Dayliks->Dayliks.at(0)->FirstTask().Current = 1; });
        ASSERT_EQ(Do(client, quest, EDaylikAction::Complete), EErrorCode::Ok);
        EXPECT_EQ(ProfileOf(client).Results.ApostateLevel, 1);
        quest = give();
        EXPECT_EQ(Do(client, quest, EDaylikAction::AddDifficult), EErrorCode::Ok);
        EXPECT_NE(Do(client, quest, EDaylikAction::AddDifficult), EErrorCode::Ok);
    }

    // What it asks for only her client sees: so all of its prize counts as earned on the land.
    TEST_F(DayliksTest, AHarderQuestPaysNothingToWhoHasEarnedEnough)
    {
        // Three claims of 4000 gold, 12,000 together, come between the two prizes. The same quest
        // must pay more than 20 before them and less than 20 after.
        constexpr int beetles = 100, times = 6, claim = 4000, leastPrize = 20;

        auto& client = PlayOnMap("anna");
        // Plays one hard quest from an empty list to its pay and returns the money in the box.
        // Both runs take the same steps, so a difference in the prize comes from the claims made
        // in between.
        const auto prize = [&]
        {
            ArrangeHolding(client, [](TerraPlayer& holding) { holding.Dayliks->Dayliks.clear(); });
            const int hunt = AddHunt(client, EDuration::Long, beetles);
            // The answers are not looked at: the test wants a hard quest, not a certain number of
            // raises accepted.
            for (int i = 0; i < times; ++i)
                Do(client, hunt, EDaylikAction::AddDifficult);
            ArrangeHolding(client,
                           [](TerraPlayer& holding)
                           {
                               // Raises may add a second task and change the Count. So the list is
                               // cut to one task, and Current is taken from the Count as it stands
                               // now.
                               auto& tasks = holding.Dayliks->Dayliks.at(0)->Tasks;
                               tasks.resize(1);
                               tasks[0].Current = tasks[0].Count;
                           });
            EXPECT_EQ(Do(client, hunt, EDaylikAction::Complete), EErrorCode::Ok);
            // The last box in the list is taken for the one just won, so nothing else may add a
            // box between Complete and this line.
            return Server->In().Profiles.Get(ProfileOf(client)._id)->Boxes.Read().List.back()->GetPrizeMoney(0);
        };
        EXPECT_GT(prize(), leastPrize);
        for (int i = 0; i < 3; ++i)
            Ask(client, OperationCode::ChangeCurrency,
                {{EParameterCode::CurrencyValue, claim},
                 {EParameterCode::CurrencyType, int32_t{ToNumber(ECurrency::Gold)}}});
        EXPECT_LT(prize(), leastPrize);
    }

    // A quest comes while there are fewer quests than citizens, none comes beyond that, and an old
    // one goes after a day. With two citizens and the hunt in place, there is room for just one
    // more.
    TEST_F(DayliksTest, QuestsComeAndGoByTheClock)
    {
        auto& client = PlayOnMap("anna");
        const int hunt = GiveHunt(client);
        ArrangeHolding(client, [](TerraPlayer& holding) { holding.Counters.Citizens = 2; });
        Pass(200);
        EXPECT_TRUE(Until([&] { return QuestsOf(client)->Dayliks.size() == 2; }));
        Pass(1000);
        // Until would be content at once with a list that already holds two. Running the chores by
        // hand gives a third quest the chance to show up before the size is checked.
        for (int second = 0; second < 3; ++second)
            Server->DoChores();
        EXPECT_EQ(QuestsOf(client)->Dayliks.size(), 2U); // one for each citizen
        Pass(86'400);
        EXPECT_TRUE(Until([&] { return !QuestsOf(client)->GetDaylik(hunt); }));
    }

    // Draws quests under two delivery times. With seven days to wait, none of the five kinds may
    // come up in 20 rounds. With a minute to wait, each has to come up at least once within 200.
    TEST_F(DayliksTest, NobodyIsAskedForDronesOrAlliesThatComeTooLate)
    {
        auto& client = PlayOnMap("boss");
        Arrange(client,
                [](Profile& profile)
                {
                    auto& holding = profile.Map->EditHolding();
                    holding.Counters.TerraForce = 1;
                    holding.Allies.Allies.clear();
                    holding.Allies.Add(EMob::AllyDroidX1, 1);
                    // Adding the negative of what is held brings each drone currency to 0,
                    // whatever the profile began with: 7 and -7 make 0.
                    for (const auto drone : PlayerDrons::DronTypes)
                        profile.Player->AddMoney(drone, -profile.Player->Currencies.GetMoney(drone),
                                                 ECurrencySource::None);
                });
        constexpr std::array kinds{ETask::Building, ETask::Destroy, ETask::DisassembleLand, ETask::Dron, ETask::Ally};
        std::set<ETask> asked;
        // Empties the list first, so a kind found afterwards was drawn in this round. Finds are
        // gathered in asked over the rounds. A failed ASSERT_EQ leaves only the lambda, and the
        // loop around it goes on.
        const auto draw = [&](int untilDelivery)
        {
            ArrangeHolding(client,
                           [=](TerraPlayer& holding)
                           {
                               holding.Dayliks->Dayliks.clear();
                               for (const auto& citizens : holding.Dayliks->Fractions)
                                   citizens->TrustToPlayer = 50;
                               for (const auto& slot : holding.Slots.Slots)
                               {
                                   slot->Delivery = 0;
                                   slot->Restore = Times::After(untilDelivery);
                               }
                           });
            ASSERT_EQ(Command(client, EServerCommand::DaylikAddAll), EErrorCode::Ok);
            // GetDaylik goes by the type of its argument: an ETask finds a quest by its kind, an
            // int by its number and an EMob by its giver. Null means there is none.
            for (const auto kind : kinds)
                if (QuestsOf(client)->GetDaylik(kind))
                    asked.insert(kind);
        };
        for (int round = 0; round < 20; ++round)
            draw(7 * Times::Day);
        EXPECT_TRUE(asked.empty());
        Arrange(client, [](Profile& profile) { profile.Player->Tutorial.Addition = {}; });
        ASSERT_EQ(Command(client, EServerCommand::GameStart), EErrorCode::Ok);
        // The lesson has to come although the deliveries are still seven days off, so the rule
        // above does not hold for it. It adds nothing to asked, because draw clears the list
        // before it looks.
        EXPECT_TRUE(QuestsOf(client)->GetDaylik(ETask::Destroy)) << "his first lesson, which the first wave waits for";
        // Stops as soon as the five kinds have been seen. The bound of 200 makes a kind that does
        // not come fail the check below instead of keeping the loop running.
        for (int round = 0; round < 200 && asked.size() < kinds.size(); ++round)
            draw(60);
        EXPECT_EQ(asked.size(), kinds.size()) << "a delivery comes in time";
    }

    // Quests are drawn 100 times in each of two places. A defence must turn up in L5Kovcheg1 and
    // not once in T2Allies, while drone quests must turn up in both and ask for the yellow ones.
    TEST_F(DayliksTest, NobodyIsAskedForWhatIsNotToBeHadHere)
    {
        constexpr int rounds = 100;

        auto& client = PlayOnMap("boss");
        for (const auto place : {ELocation::T2Allies, ELocation::L5Kovcheg1}) // in the first one nobody strikes back
        {
            int defences = 0, drones = 0;
            for (int round = 0; round < rounds; ++round)
            {
                Arrange(client,
                        [=](Profile& profile)
                        {
                            profile.Map->Edit().Location = place;
                            auto& holding = profile.Map->EditHolding();
                            holding.Dayliks->Dayliks.clear();
                            for (const auto& citizens : holding.Dayliks->Fractions)
                                citizens->TrustToPlayer = 50;
                            holding.Drons.DronYellow().Open = true;
                            auto& held = profile.Player->Currencies;
                            // Leaves exactly one of each: with 5 held, 1 - 5 adds -4. He therefore
                            // owns red and blue drones, though only the yellow kind is opened
                            // here, and the quest has to go by what he can order.
                            for (const auto other : {ECurrency::DronRed, ECurrency::DronBlue})
                                held.AddMoney(other, 1 - held.GetMoney(other));
                        });
                ASSERT_EQ(Command(client, EServerCommand::DaylikAddAll), EErrorCode::Ok);
                const auto quests = QuestsOf(client);
                defences += quests->GetDaylik(ETask::DefendTerra) != nullptr;
                if (const auto quest = quests->GetDaylik(ETask::Dron))
                {
                    ++drones;
                    EXPECT_EQ(quest->FirstTask().Type, ToNumber(ECurrency::DronYellow)) << "he can order no others";
                }
            }
            // One comparison checks both ways: at least one defence in L5Kovcheg1, and none in the
            // other place.
            EXPECT_EQ(defences > 0, place == ELocation::L5Kovcheg1);
            EXPECT_GT(drones, 0);
        }
    }

    // Most kinds have several requests, and each its own thanks.
    TEST_F(DayliksTest, AQuestKeepsItsWords)
    {
        // A quest's words are kept as a number in Replika, which has to be the one
        // Dialogs::GetDialog gives for it. This is checked for fresh quests, and again after the
        // number was set to -1 and GetTerra was sent, which has to fill it in.
        auto& client = PlayOnMap("boss");
        ArrangeHolding(client, [](TerraPlayer& holding) { holding.Dayliks->Dayliks.clear(); });
        ASSERT_EQ(Command(client, EServerCommand::DaylikAddAll), EErrorCode::Ok);
        const auto expectWords = [&]
        {
            // The list is copied, so the loop does not depend on the temporary Ref that QuestsOf
            // returns. The check for an empty list keeps the loop from passing with nothing
            // compared.
            const auto quests = QuestsOf(client)->Dayliks;
            ASSERT_FALSE(quests.empty());
            for (const auto& quest : quests)
                EXPECT_EQ(quest->Replika, Dialogs::GetDialog(*quest).N) << NameOf(quest->Id);
        };
        expectWords();
        ArrangeHolding(client,
                       [](TerraPlayer& holding)
                       {
                           for (const auto& quest : holding.Dayliks->Dayliks) // as older saves have them
                               quest->Replika = -1;
                       });
        ASSERT_EQ(AskWith(client, OperationCode::GetTerra, GetTerraCommand{ProfileOf(client).CurrentTerra}),
                  EErrorCode::Ok);
        expectWords();
    }

    // Each would hold one of the few places until its time is over.
    TEST_F(DayliksTest, NobodyIsAskedForWhatHasRunOut)
    {
        // The second series of draws has to bring up each of these kinds. Without it, a kind that
        // cannot come up at all would also pass the first series, which wants none of them.
        constexpr std::array kinds{ETask::Destroy,      ETask::DisassembleLand, ETask::OpenBox,   ETask::Improvement,
                                   ETask::PowerLimit,   ETask::TechnoLevel,     ETask::LevelAlly, ETask::LevelDron,
                                   ETask::CaptureTerra, ETask::BuildingEffect};
        constexpr int rounds = 60, mostRounds = 400;

        auto& client = PlayOnMap("boss");
        std::set<ETask> asked;
        // Sets up both cases with one flag. What depends on the flag is written in either case, so
        // draw(false) undoes what draw(true) has left: for example, OpenBoxes goes from 100
        // entries back to 0.
        const auto draw = [&](bool hasRunOut)
        {
            Arrange(client,
                    [=](Profile& profile)
                    {
                        auto& map = profile.Map->Edit();
                        auto& holding = profile.Map->EditHolding();
                        holding.Dayliks->Dayliks.clear();
                        for (const auto& citizens : holding.Dayliks->Fractions)
                            citizens->TrustToPlayer = 50;
                        for (const auto& land : map.Map.GetTerras(profile.Player->_id))
                            land->Crashed = hasRunOut ? 30 : 0;
                        map.Map.OpenBoxes.resize(hasRunOut ? 100 : 0);
                        for (auto* line :
                             profile.Player->GetCurrentCharacter()->Characteristics->GetPrimaryCharacteristics())
                            line->Percent = hasRunOut ? 60 : 0;
                        const int level = hasRunOut ? 5 : 3; // the next one takes too long, or not
                        for (auto* block : {&holding.Researches.Block, &holding.Allies.Block, &holding.Drons.Block})
                            block->Lvl = level;
                        holding.Allies.Add(EMob::AllyDroidX1, 1);
                        for (const auto& ally : holding.Allies.Allies)
                        {
                            ally->Lvl = level;
                            ally->InBattle = 1;
                        }
                        for (const auto drone : PlayerDrons::DronTypes)
                        {
                            holding.Drons.GetDronType(drone).Lvl = level;
                            profile.Player->AddMoney(drone, 10, ECurrencySource::None);
                        }
                        // With TerraCount at the location's own limit, there is no land left for
                        // him to capture.
                        holding.Counters.TerraCount = hasRunOut ? map.GetLocation().MaxCapturedTerra : 1;
                        // Synergy and upgrades are set on the buildings that stand on the map, so
                        // the turrets have to be placed before the first draw.
                        for (const auto& standing : map.Buildings.Buildings)
                        {
                            if (standing->Id == EBuilding::DTurret)
                                standing->Synergy = hasRunOut ? 0.25F : 0;
                            holding.Researches.GetResearch(standing->Id, standing->Form)->Up = hasRunOut ? 4 : 0;
                        }
                    });
            ASSERT_EQ(Command(client, EServerCommand::DaylikAddAll), EErrorCode::Ok);
            for (const auto kind : kinds)
                if (QuestsOf(client)->GetDaylik(kind))
                    asked.insert(kind);
        };
        Arrange(client,
                [](Profile& profile)
                {
                    // The form also serves as X, so the two turrets differ in kind and stand at 0
                    // and 1.
                    for (const int form : {0, 1}) // two kinds, as far as upgrades go
                    {
                        const auto turret = MakeRef<Building>();
                        turret->Id = EBuilding::DTurret;
                        turret->Form = form;
                        turret->X = form;
                        turret->Owner = profile.Player->_id;
                        profile.Map->EditBuildings().Add(turret);
                        profile.Map->EditHolding().Researches.AddInstallCount(*turret);
                    }
                });
        for (int round = 0; round < rounds; ++round)
            draw(true);
        // Names each kind that came up although it had run out, where a check for an empty set
        // would tell only that some did.
        for (const auto kind : asked)
            ADD_FAILURE() << NameOf(kind);
        // Without this, a kind drawn in the first series would pass as found in the second.
        asked.clear();
        for (int round = 0; round < mostRounds && asked.size() < kinds.size(); ++round)
            draw(false);
        for (const auto kind : kinds)
            EXPECT_TRUE(asked.contains(kind)) << NameOf(kind);
    }

    // With better drones he could clear others, but hardly any lie on his lands. This one has no cube either.
    TEST_F(DayliksTest, StoryQuestsAskForBlocksThatLieThere)
    {
        constexpr int rounds = 60;

        auto& client = PlayOnMap("anna");
        // The commander refuses a newcomer, so some time has to go by before the first ask.
        Pass(200);
        for (int round = 0; round < rounds; ++round)
        {
            // Puts the same conditions back before each ask. NextQuest at 0 ends his pause, and
            // the list is emptied because he gives no second quest while his first is there.
            Arrange(client,
                    [](Profile& profile)
                    {
                        profile.Ledger->Stories = {};
                        for (const auto& land : profile.Map->Edit().Map.GetTerras(profile.Player->_id))
                            land->SetId("888-888-4P-4L_Y8");
                        auto& holding = profile.Map->EditHolding();
                        holding.Drons.DronYellow().Form = 2;
                        holding.Dayliks->Dayliks.clear();
                        holding.Dayliks->GetQuestPerson(EMob::GeneralArgus)->NextQuest = 0;
                    });
            ASSERT_EQ(Ask(client, OperationCode::SessionQuest, {{EParameterCode::Id, ToNumber(EMob::GeneralArgus)}}),
                      EErrorCode::Ok);
            const auto quest = QuestsOf(client)->GetDaylik(EMob::GeneralArgus);
            ASSERT_TRUE(quest);
            // The commander may give other kinds too, and those name no block to check. The rounds
            // are repeated so that a Destroy quest has many chances to come up.
            if (quest->Id == ETask::Destroy)
                EXPECT_EQ(quest->FirstTask().Type, ToNumber(ETerraObject::RockBrown));
        }
    }

    // The ship takes hours, and he may be back the next evening.
    TEST_F(DayliksTest, TheTitansQuestWaitsForWhoHasOrderedTheShip)
    {
        // GameStart comes before the day passes, because a Main quest outlasts the day for a
        // player who has not started. Without it the quest could stay in both runs, whatever the
        // ship does.
        auto& client = PlayOnMap("anna");
        ASSERT_EQ(Command(client, EServerCommand::GameStart), EErrorCode::Ok);
        for (const bool hasShip : {true, false})
        {
            const auto quest = MakeRef<Daylik>(ETask::Titan, EDuration::Main);
            quest->Giver = EMob::GeneralArgus;
            quest->Tasks = {{.Count = 20}};
            Arrange(client,
                    [&](Profile& profile)
                    {
                        auto& buildings = profile.Map->EditBuildings();
                        const auto ship = MakeRef<Building>();
                        ship->Id = EBuilding::TransportShip;
                        ship->Owner = profile.Id();
                        hasShip ? buildings.Add(ship) : buildings.Remove(ship);
                        profile.Map->EditHolding().Dayliks->Dayliks = {quest};
                    });
            Pass(Times::Day);
            // A quest that stays cannot be waited for, so the chores are run by hand before
            // looking. Both runs take the same steps, and only the ship may change the outcome.
            for (int second = 0; second < 2; ++second)
                Server->DoChores();
            EXPECT_EQ(QuestsOf(client)->GetDaylik(quest->N) != nullptr, hasShip);
        }
    }

    // Six kills finish both hunts for three, only one of which was taken on, and leave the one for
    // 90 undone. After a day the undone one is gone. The finished ones can still be handed in one
    // after the other, each using three of the six.
    TEST_F(DayliksTest, WhatIsDoneWaitsToBeHandedIn)
    {
        auto& client = PlayOnMap("anna");
        ASSERT_EQ(Command(client, EServerCommand::GameStart), EErrorCode::Ok);
        const int hunt = GiveHunt(client);
        ASSERT_EQ(Do(client, hunt, EDaylikAction::Take), EErrorCode::Ok);
        const int open = AddHunt(client, EDuration::Task, 90);
        const int never = AddHunt(client, EDuration::Long, 3); // that he has taken on
        Kill(client, 6);
        Pass(86'400);
        EXPECT_TRUE(Until([&] { return !QuestsOf(client)->GetDaylik(open); }));
        EXPECT_EQ(Do(client, hunt, EDaylikAction::Complete), EErrorCode::Ok);
        EXPECT_EQ(Do(client, never, EDaylikAction::Complete), EErrorCode::Ok);
    }

    // What his client is told before his land is up, he never sees.
    TEST_F(DayliksTest, AStoryQuestRunsOutInSightOfWhoHasBeenAway)
    {
        constexpr int firstLook = 3; // seconds

        auto& client = PlayOnMap("anna");
        const int small = GiveHunt(client);
        const int story = AddHunt(client, EDuration::Main, 90, EMob::GeneralArgus);
        // Runs the chores before it looks, so each question also gives the server an occasion to
        // remove the quest.
        const auto has = [&](int hunt)
        {
            Server->DoChores();
            return QuestsOf(client)->GetDaylik(hunt) != nullptr;
        };
        // After a day the plain hunt goes, but the story quest has to stay through three steps:
        // before GameStart, after it, and after some seconds in the lobby. Once the client reports
        // OuterUI, the next chores may remove it.
        Pass(Times::Day);
        EXPECT_TRUE(has(story));
        EXPECT_FALSE(has(small));
        ASSERT_EQ(Command(client, EServerCommand::GameStart), EErrorCode::Ok);
        EXPECT_TRUE(has(story));
        ASSERT_EQ(AskWith(client, OperationCode::GameStatus, GameState{EScreen::LobbyUI}), EErrorCode::Ok);
        Pass(firstLook);
        EXPECT_TRUE(has(story));
        ASSERT_EQ(AskWith(client, OperationCode::GameStatus, GameState{EScreen::OuterUI}), EErrorCode::Ok);
        EXPECT_FALSE(has(story));
    }

    // He has done nothing since the connection came back.
    TEST_F(DayliksTest, AQuestRunsOutForWhoHasComeBack)
    {
        auto& client = PlayOnMap("anna");
        const int hunt = GiveHunt(client);
        // This first call also stores the id in the fixture, so the lookups after the new login do
        // not depend on the connection.
        ASSERT_TRUE(QuestsOf(client)->GetDaylik(hunt));
        client.Disconnect();
        ASSERT_TRUE(Until([&] { return client.State() == Network::EClientState::Disconnected; }));
        Reconnect(client);
        ASSERT_EQ(Login(client, "anna", "password"), EErrorCode::Ok);
        ASSERT_EQ(Command(client, EServerCommand::AwakeTimerEvent), EErrorCode::Ok);
        Pass(86'400);
        EXPECT_TRUE(Until([&] { return !QuestsOf(client)->GetDaylik(hunt); }));
    }

    // The commander's quest: one at a time, and the next one after his pause or for a charge.
    TEST_F(DayliksTest, TheCommanderGivesAQuest)
    {
        auto& client = PlayOnMap("anna");
        const auto ask = [&](EMob who)
        { return Ask(client, OperationCode::SessionQuest, {{EParameterCode::Id, ToNumber(who)}}); };
        const auto quest = [&] { return QuestsOf(client)->GetDaylik(EMob::GeneralArgus); };
        EXPECT_NE(ask(EMob::Maseru), EErrorCode::Ok);
        EXPECT_NE(ask(EMob::GeneralArgus), EErrorCode::Ok) << "a newcomer looks round first";
        Pass(200);
        ASSERT_EQ(ask(EMob::GeneralArgus), EErrorCode::Ok);
        ASSERT_TRUE(quest());
        EXPECT_EQ(quest()->Duration, EDuration::Main);
        EXPECT_TRUE(quest()->Loot->Items.at(0).Item);
        // Refused because his first quest is still in the list.
        EXPECT_NE(ask(EMob::GeneralArgus), EErrorCode::Ok);

        const auto take = [&](EBonus bonus)
        { return AskWith(client, OperationCode::DaylikBonus, DaylikBonusCommand(quest()->N, bonus)); };
        // A bonus of the quest can be taken ahead of its end, but only once. The count of 1 for
        // each of the three after Complete shows that the one taken early is not paid again.
        EXPECT_EQ(take(EBonus::DaylikXpAlly), EErrorCode::Ok);
        EXPECT_NE(take(EBonus::DaylikXpAlly), EErrorCode::Ok);
        EXPECT_EQ(ProfileOf(client).Bonuses.Count(EBonus::DaylikXpAlly), 1);
        ArrangeHolding(client,
                       [](TerraPlayer& holding)
                       {
                           for (auto& task : holding.Dayliks->GetDaylik(EMob::GeneralArgus)->Tasks)
                               task.Current = task.Count;
                       });
        ASSERT_EQ(Do(client, quest()->N, EDaylikAction::Complete), EErrorCode::Ok);
        for (const auto bonus : {EBonus::DaylikXpAlly, EBonus::DaylikXpDron, EBonus::DaylikXpBuilding})
            EXPECT_EQ(ProfileOf(client).Bonuses.Count(bonus), 1) << "those that are left come with the rest";

        ArrangeHolding(client,
                       [](TerraPlayer& holding)
                       {
                           holding.Dayliks->Dayliks.clear();
                           holding.Dayliks->SpeedUps = 4;
                       });
        // Each turn asks before it spends a charge, so the fourth refusal shows that three charges
        // are not enough. After the fourth, Pass(2) covers what little may be left of the pause.
        for (int hour = 0; hour < 4; ++hour)
        {
            EXPECT_NE(ask(EMob::GeneralArgus), EErrorCode::Ok);
            EXPECT_EQ(Ask(client, OperationCode::DaylikSpeedup, {{EParameterCode::Id, ToNumber(EMob::GeneralArgus)}}),
                      EErrorCode::Ok);
        }
        Pass(2);
        EXPECT_EQ(ask(EMob::GeneralArgus), EErrorCode::Ok);

        // A hint behind the story calls him for who has yet to meet the titan.
        EXPECT_NE(Command(client, EServerCommand::DaylikSpeedup), EErrorCode::Ok) << "he has been here";
        // The quest just given has started a new pause, so he refuses even with the list empty.
        // Now the command is accepted and ends that pause, where it was refused while his quest
        // was still there.
        ArrangeHolding(client, [](TerraPlayer& holding) { holding.Dayliks->Dayliks.clear(); });
        EXPECT_NE(ask(EMob::GeneralArgus), EErrorCode::Ok);
        EXPECT_EQ(Command(client, EServerCommand::DaylikSpeedup), EErrorCode::Ok);
        EXPECT_EQ(ask(EMob::GeneralArgus), EErrorCode::Ok);
    }

    // The commander's Quests is a stock that shrinks by one with each quest given. Starting from
    // 20, he has to stop giving before it is used up, and to give again an hour later.
    TEST_F(DayliksTest, WhoHasHadManyStoryQuestsGetsTheRestLater)
    {
        constexpr int held = 20;

        auto& client = PlayOnMap("anna");
        Pass(200);
        const auto commander = [](TerraPlayer& holding) { return holding.Dayliks->GetQuestPerson(EMob::GeneralArgus); };
        ArrangeHolding(client, [&](TerraPlayer& holding) { commander(holding)->Quests = held; });
        // The request is answered with Ok whether or not a quest comes, so only the list tells. It
        // is then cleared, since a quest left there would stand in the way of the next. EXPECT_EQ
        // is used because ASSERT_EQ does not compile in a function that returns a value.
        const auto isGiven = [&]
        {
            EXPECT_EQ(Ask(client, OperationCode::SessionQuest, {{EParameterCode::Id, ToNumber(EMob::GeneralArgus)}}),
                      EErrorCode::Ok);
            const bool isThere = QuestsOf(client)->GetDaylik(EMob::GeneralArgus) != nullptr;
            ArrangeHolding(client, [](TerraPlayer& holding) { holding.Dayliks->Dayliks.clear(); });
            return isThere;
        };
        int given = 0;
        // The bound is tested first, so a commander who does not stop ends the loop at 20, and
        // ASSERT_LT then fails.
        while (given < held && isGiven())
            ++given;
        ASSERT_LT(given, held);
        // The ask that brought nothing must not cost any of the stock: after 6 quests given, 20 -
        // 6 = 14 have to be left.
        ArrangeHolding(client, [&](TerraPlayer& holding) { EXPECT_EQ(commander(holding)->Quests, held - given); });
        Pass(3600);
        EXPECT_TRUE(isGiven());
    }

    // Her client may call one quest after the other done.
    TEST_F(DayliksTest, QuestsHurryTheCommanderAndTeachOnlySoMuch)
    {
        constexpr int tries = 20, ofALongEvening = 5, anHour = 3600;

        auto& client = PlayOnMap("anna");
        // Gives back the full charges and an hour's pause before each try, so that neither a lack
        // of charges nor a missing pause can explain a refusal.
        const auto hurry = [&]
        {
            ArrangeHolding(client,
                           [](TerraPlayer& holding)
                           {
                               holding.Dayliks->SpeedUps = PlayerDayliks::MaxSpeedUps;
                               holding.Dayliks->GetQuestPerson(EMob::GeneralArgus)->NextQuest = Times::After(anHour);
                           });
            return Command(client, EServerCommand::AutoSpeedUpDaylik) == EErrorCode::Ok;
        };
        int came = 0;
        // A success adds 1 to came, a refusal 0. Of the 20 tries, from 5 to 9 have to succeed, and
        // after an hour the next one has to succeed again.
        for (int i = 0; i < tries; ++i)
            came += hurry();
        EXPECT_GE(came, ofALongEvening);
        EXPECT_LT(came, tries / 2);
        Pass(anHour);
        EXPECT_TRUE(hurry());

        for (const auto duration : {EDuration::Short, EDuration::Long, EDuration::Task})
        {
            const auto knows = [&] { return ProfileOf(client).Characters[0]->GetTotalExperience(); };
            const int hunt = AddHunt(client, duration, 1, EMob::FractionLegat);
            Kill(client, 1);
            // Read after the kill, so that whatever the kill itself teaches is not put down to the
            // quest.
            const int before = knows();
            Arrange(client,
                    [](Profile& profile)
                    {
                        auto& learning = profile.Ledger->Learning; // all that fights and quests teach in some hours
                        learning.Used = 1'000'000;
                        learning.At = Times::After(anHour);
                    });
            ASSERT_EQ(Do(client, hunt, EDaylikAction::Complete), EErrorCode::Ok);
            EXPECT_EQ(knows() > before, duration == EDuration::Task) << "a story quest teaches in any case";
        }
    }

    // UskorTask works on a hunt with nothing done and takes it off the list. PDiplomaticPact
    // depends on progress: it is refused at 0 of 3 and accepted at 9 of 10, where it completes the
    // quest.
    TEST_F(DayliksTest, BonusesReplaceAQuestOrEndItEarly)
    {
        auto& client = PlayOnMap("anna");
        Arrange(client,
                [](Profile& profile)
                {
                    for (const auto bonus :
                         {EBonus::UskorTask, EBonus::PDiplomaticPact, EBonus::B09QuestScroll, EBonus::PAddCitizens})
                        profile.Player->Bonuses.Add(bonus, 1);
                });
        // The second argument is the number of the quest that the bonus is used on. The bonuses
        // that concern no quest are sent with 0.
        const auto use = [&](EBonus bonus, int quest)
        { return AskWith(client, OperationCode::UseBonus, UseBonusRequest{bonus, quest}); };
        const auto citizens = [&] { return MapOf(client)->Players.at(0)->Counters.Citizens; };
        const int before = citizens();
        EXPECT_EQ(use(EBonus::PAddCitizens, 0), EErrorCode::Ok);
        // The bonus is worth ten citizens, split between those who move in at once and
        // UskorCitizen bonuses for the rest. If 4 find room, the count has to be 6.
        EXPECT_EQ(citizens() - before + ProfileOf(client).Bonuses.Count(EBonus::UskorCitizen), 10)
            << "who finds no room comes when he is called";

        int hunt = GiveHunt(client);
        EXPECT_NE(use(EBonus::PDiplomaticPact, hunt), EErrorCode::Ok) << "nothing is done yet";
        EXPECT_EQ(use(EBonus::UskorTask, hunt), EErrorCode::Ok);
        EXPECT_FALSE(QuestsOf(client)->GetDaylik(hunt));

        hunt = GiveHunt(client);
        ArrangeHolding(client, [](TerraPlayer& holding)
                       { holding.Dayliks->Dayliks.at(0)->Tasks = {{.Type = 300, .Count = 10, .Current = 9}}; });
        EXPECT_EQ(use(EBonus::PDiplomaticPact, hunt), EErrorCode::Ok);
        // Two hunts have left their place by now, but the one that UskorTask removed does not
        // count as completed.
        EXPECT_EQ(QuestsOf(client)->Completed, 1);

        const auto persons = QuestsOf(client)->QuestPersons.size();
        EXPECT_EQ(use(EBonus::B09QuestScroll, 0), EErrorCode::Ok);
        EXPECT_EQ(QuestsOf(client)->QuestPersons.size(), persons + 1);
    }
}
