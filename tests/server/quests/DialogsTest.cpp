/*
 * Plays quest dialogs through a test client against the server and checks what they cost, give and
 * change. The helpers turn an opening or an answer into one request, and the tests read the
 * outcome back from the dialog event, the profile or the map. A dialog is begun before it is
 * answered, since what an answer does depends on the line that is waiting. Where the server has to
 * speak first, the tests arrange the profile, let time pass and wait for the event.
 */
#include "common/protocol/requests/DialogCommand.h"
#include "common/protocol/requests/DialogRequest.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/dialogs/DialogLine.h"
#include "common/quests/goals/PlayerGoals.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/quests/persons/CharacterDao.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    namespace
    {
        class DialogsTest : public ServerTest
        {
        protected:
            // Sends no answer and asks for the line at once, so it opens a dialog or shows the
            // waiting line again. Ok tells nothing about which line came; the tests ask Line for
            // that.
            EErrorCode Begin(TestClient& client, const std::string& dialog, EMob npc = EMob::No)
            {
                return Say(client, dialog, npc, std::nullopt, true);
            }

            // An empty answer is not the same as 0: 0 is a real choice, the first one, while
            // nullopt chooses nothing.
            EErrorCode Say(TestClient& client, const std::string& dialog, EMob npc, std::optional<int> answer,
                           bool immediately = false)
            {
                DialogRequest request;
                request.Dialog = dialog;
                request.Npc = npc;
                request.Answer = answer;
                request.ImmidiateShow = immediately;
                return AskWith(client, OperationCode::Dialog, request);
            }

            EErrorCode OpenChest(TestClient& client, const std::string& place)
            {
                return Ask(client, OperationCode::OpenBox, {{Key::Id, place}});
            }

            // A command without a replica gives an empty string, and that is how a test sees that
            // the dialog is over.
            static std::string Line(const TestClient& client)
            {
                const auto command = client.Event<DialogCommand>(EventCode::Dialog);
                return command.Replica ? command.Replica->Number : "";
            }

            // A person the character does not know yet gives -1, which keeps him apart from one
            // whose trust is 0. The profile is fetched anew on each call, so a value taken before
            // an answer can be compared with one taken after it.
            int Trust(TestClient& client, EMob person)
            {
                const auto profile = ProfileOf(client).GetCurrentCharacter()->QuestProfile;
                const auto known = profile->GetQuestPerson(person);
                return known ? known->TrustToPlayer : -1;
            }
        };
    }

    // Maseru: "Is there work for me?" brings his trust; then he has no more to say.
    TEST_F(DialogsTest, APersonsDialogPaysOnce)
    {
        auto& client = PlayOnMap("anna");
        ASSERT_EQ(Begin(client, "MaseruHello", EMob::Maseru), EErrorCode::Ok);
        EXPECT_EQ(Line(client), "1");
        ASSERT_EQ(Begin(client, "MaseruHello", EMob::Maseru), EErrorCode::Ok) << "he waits for an answer";
        // Taken after both openings, so that the gain measured below belongs to the answer alone.
        const int before = Trust(client, EMob::Maseru);

        EXPECT_EQ(Say(client, "MaseruHello", EMob::Maseru, 5), EErrorCode::OperationInvalid);
        ASSERT_EQ(Say(client, "MaseruHello", EMob::Maseru, 0), EErrorCode::Ok);
        EXPECT_EQ(Line(client), "1.1.1");
        const int after = Trust(client, EMob::Maseru);
        // A lower bound, not an exact sum: with 10 before, 15 or more will do.
        EXPECT_GE(after, before + 5);

        // Whoever comes back sees the line again, and nothing more.
        ASSERT_EQ(Begin(client, "MaseruHello", EMob::Maseru), EErrorCode::Ok);
        EXPECT_EQ(Line(client), "1.1.1");
        EXPECT_EQ(Trust(client, EMob::Maseru), after);

        // Answering the last line closes the dialog. After that it has no line, cannot be begun
        // again and pays no more trust.
        ASSERT_EQ(Say(client, "MaseruHello", EMob::Maseru, 0), EErrorCode::Ok);
        EXPECT_EQ(Line(client), "");
        EXPECT_NE(Begin(client, "MaseruHello", EMob::Maseru), EErrorCode::Ok);
        EXPECT_EQ(Trust(client, EMob::Maseru), after);
    }

    TEST_F(DialogsTest, NobodyGetsADialogThatWasNotOffered)
    {
        auto& client = PlayOnMap("anna");
        const int gold = Money(client);
        // The gold is compared once after the loop, so a payment by any of these dialogs would
        // show.
        for (const auto* dialog : {"LocationTargetComplete", "EstMine", "T10-3-EventBrutos", "TraderHello", "Nonsense"})
            EXPECT_NE(Begin(client, dialog), EErrorCode::Ok) << dialog;
        EXPECT_EQ(Money(client), gold);
    }

    // The key is taken by the dialog, and its chest opens without another one.
    TEST_F(DialogsTest, AChestTakesOneKey)
    {
        auto& client = PlayOnMap("anna");
        const int keys = Money(client, ECurrency::Keys);
        // Without a key to begin with, the steps below could not tell a taken key from a missing
        // one.
        ASSERT_GT(keys, 0);
        // This request carries an answer and the immediate flag together. It opens the dialog, but
        // the answer must not be paid for yet; the same answer without the flag takes the key.
        // Starting with 3 keys, the counts are 3, then 2 after the second request, and still 2
        // once the chest is open.
        ASSERT_EQ(Say(client, "Box", EMob::No, 0, true), EErrorCode::Ok);
        EXPECT_EQ(Money(client, ECurrency::Keys), keys);
        ASSERT_EQ(Say(client, "Box", EMob::No, 0), EErrorCode::Ok);
        EXPECT_EQ(Money(client, ECurrency::Keys), keys - 1);
        ASSERT_EQ(OpenChest(client, PlaceOfChest(client, 1)), EErrorCode::Ok);
        EXPECT_EQ(Money(client, ECurrency::Keys), keys - 1);
    }

    TEST_F(DialogsTest, WhatCannotBePaidChangesNothing)
    {
        auto& client = PlayOnMap("anna");
        ASSERT_EQ(Say(client, "Box", EMob::No, 0, true), EErrorCode::Ok);
        // The keys go after the dialog was opened, so it is the answer that fails and not the
        // opening. The test needs a player with at most three keys; with four, one would be left
        // to pay with.
        Arrange(client, [](Profile& profile) { profile.Player->Currencies.AddMoney(ECurrency::Keys, -3); });
        EXPECT_NE(Say(client, "Box", EMob::No, 0), EErrorCode::Ok);
        // A refused price must not push the balance below zero, and the chest stays shut because
        // nothing was paid for it.
        EXPECT_GE(Money(client, ECurrency::Keys), 0);
        EXPECT_NE(OpenChest(client, PlaceOfChest(client, 1)), EErrorCode::Ok);
    }

    TEST_F(DialogsTest, AChestWithoutALockOpensOnce)
    {
        auto& client = PlayOnMap("anna");
        // With the keys gone, a crate that opens in the first round has opened for free.
        Arrange(client, [](Profile& profile) { profile.Player->Currencies.AddMoney(ECurrency::Keys, -3); });
        // The first round expects success and the second refusal, so every check compares "was it
        // Ok" with "is this round 1". Beginning the dialog works in both rounds; in the second,
        // both answers and the chest itself are refused.
        for (const int metres : {1, 2})
        {
            ASSERT_EQ(Begin(client, "T05Box"), EErrorCode::Ok);
            for (int part = 0; part < 2; ++part) // first "Next", then "Open the crate"; the next one wants a key
                EXPECT_EQ(Say(client, "T05Box", EMob::No, 0) == EErrorCode::Ok, metres == 1);
            EXPECT_EQ(OpenChest(client, PlaceOfChest(client, metres)) == EErrorCode::Ok, metres == 1);
        }
        // One place is no set of coordinates and the other is three numbers; both must come back
        // as an error code.
        EXPECT_NE(OpenChest(client, "in the sky"), EErrorCode::Ok);
        EXPECT_NE(OpenChest(client, "90000,0,0"), EErrorCode::Ok);
    }

    // He has gone away in the middle of the first one.
    TEST_F(DialogsTest, WhatACitizenBringsBeginsAnewEachTime)
    {
        auto& client = PlayOnMap("anna");
        // Kept outside the lambda because the wait below looks the profile up on the server by its
        // id, not through the client.
        const auto id = ProfileOf(client)._id;
        const auto bring = [&]
        {
            // Zero serves as a mark: the server puts another value there when it has dealt with
            // the event. Waiting for that change keeps Begin from running too early.
            Arrange(client, [](Profile& profile) { profile.Ledger->NextEvent = 0; });
            Pass(200);
            EXPECT_TRUE(Until([&] { return Server->In().Profiles.Get(id)->Ledger.Read().NextEvent != 0; }));
            EXPECT_EQ(Begin(client, "StartInfo"), EErrorCode::Ok);
            return client.Event<DialogCommand>(EventCode::Dialog).Replica->Text;
        };
        const auto first = bring();
        // Two answers carry the dialog on to 1.1.1, away from its opening text. Only then does a
        // second visit that shows the first text prove that it starts over.
        for (int answer = 0; answer < 2; ++answer) // the first line has two parts
            ASSERT_EQ(Say(client, "StartInfo", EMob::No, 0), EErrorCode::Ok);
        EXPECT_EQ(Line(client), "1.1.1");
        EXPECT_EQ(bring(), first);
    }

    // He may go to the lobby, or close the game, before he has met the citizen.
    TEST_F(DialogsTest, TheCommandersWordsComeAgainUntilTheyAreHeard)
    {
        auto& client = PlayOnMap("anna");
        // Unlike the lambda of the test before, this one does not begin anything: it waits for the
        // server to send the dialog by itself. The old events are cleared first, or an earlier
        // line would pass for a new one. If nothing comes in time, the result is an empty string.
        const auto bring = [&]
        {
            client.Events.clear();
            Pass(1000);
            const auto told = [&] { return client.Event<DialogCommand>(EventCode::Dialog).Replica; };
            return Until([&] { return told() != nullptr; }) ? told()->Quest : "";
        };
        EXPECT_EQ(bring(), "StartInfo");
        // Nothing was begun in between, so merely being sent does not count as heard.
        EXPECT_EQ(bring(), "StartInfo");
        ASSERT_EQ(Begin(client, "StartInfo"), EErrorCode::Ok);
        EXPECT_EQ(bring(), "StartInfo") << "a battle has closed it";
        ASSERT_EQ(Begin(client, "StartInfo"), EErrorCode::Ok);
        // One answer of two is still not the end, so the dialog must come once more. Only the two
        // answers in a row further down finish it.
        ASSERT_EQ(Say(client, "StartInfo", EMob::No, 0), EErrorCode::Ok); // between the two parts of the first line
        EXPECT_EQ(bring(), "StartInfo");
        ASSERT_EQ(Begin(client, "StartInfo"), EErrorCode::Ok);
        for (int answer = 0; answer < 2; ++answer)
            ASSERT_EQ(Say(client, "StartInfo", EMob::No, 0), EErrorCode::Ok);

        const std::string victory = "LocationTargetComplete";
        Arrange(client,
                [&](Profile& profile)
                {
                    // The offer and the finish day are set together, and the farewell is expected
                    // on the next wait. It also shows that the opening words no longer come first.
                    profile.Ledger->Offers = {victory};
                    profile.Map->EditHolding().Targets->FinishDay = 1;
                });
        EXPECT_EQ(bring(), victory);
        ASSERT_EQ(Begin(client, victory), EErrorCode::Ok);
        // Choice 1 closes the dialog but leaves the farewell on offer, while choice 0 below
        // settles it. The last check accepts any other dialog, or none.
        ASSERT_EQ(Say(client, victory, EMob::No, 1), EErrorCode::Ok); // "Time for a new land."
        EXPECT_EQ(bring(), victory) << "the farewell was closed: he is still here";
        ASSERT_EQ(Begin(client, victory), EErrorCode::Ok);
        ASSERT_EQ(Say(client, victory, EMob::No, 0), EErrorCode::Ok);
        EXPECT_NE(bring(), victory);
    }

    // As a line of a dialog does it.
    // "Share the find with the camp" pleases the legate, whose trust opens his quests.
    TEST_F(DialogsTest, NewsOfTheCampMoveTheTrustOfAFraction)
    {
        auto& client = PlayOnMap("boss");
        // Reads the map again on each call, so the two values stand before and after the answer.
        const auto trust = [&]
        { return MapOf(client)->Players.at(0)->Dayliks->GetFraction(EMob::FractionLegat)->TrustToPlayer; };
        const int before = trust();
        // The goal list is replaced by a single goal, which makes index 0 in the last check
        // certain to be this one.
        Arrange(client, [](Profile& profile)
                { profile.Map->EditHolding().Goals->Goals = {MakeRef<Goal>(Goal{.Id = ETask::GoalTrust})}; });
        ASSERT_EQ(Begin(client, "EanGold"), EErrorCode::Ok);
        ASSERT_EQ(Say(client, "EanGold", EMob::No, 1), EErrorCode::Ok);
        // The same answer has two effects: the fraction's trust rises by 10 or more, say from 20
        // to at least 30, and the goal that counts trust moves too.
        EXPECT_GE(trust(), before + 10);
        EXPECT_GT(MapOf(client)->Players.at(0)->Goals->Goals.at(0)->Count, 0);
    }

    TEST_F(DialogsTest, ATraitMovesTheHerosWay)
    {
        auto& client = PlayOnMap("boss");
        // The way is removed first, so the check after GetTerra proves that asking for the map
        // creates it again.
        Arrange(client, [](Profile& profile) { profile.Player->GetCurrentCharacter()->Dao = nullptr; }); // an old one
        ASSERT_EQ(AskWith(client, OperationCode::GetTerra, GetTerraCommand{ProfileOf(client).CurrentTerra}),
                  EErrorCode::Ok);
        const auto way = [&] { return ProfileOf(client).GetCurrentCharacter()->Dao; };
        ASSERT_TRUE(way());
        // Copied before the effect is sent, because the name goes into the text and the value is
        // compared with Last afterwards.
        const auto trait = way()->DaoUp.Traits.at(0);
        ASSERT_EQ(Ask(client, OperationCode::DialogEffect,
                      {{ToNumber(EParameterCode::Effect), "Trait " + NameOf(trait) + " 2"}}),
                  EErrorCode::Ok);
        // The 2 at the end of the effect's text is found here unchanged, as the way was new and
        // had nothing in it.
        EXPECT_EQ(way()->DaoUp.Dao, 2);
        EXPECT_EQ(way()->Last, trait);
    }

    TEST_F(DialogsTest, EffectsGiveWhatTheyName)
    {
        auto& client = PlayOnMap("boss");
        const auto apply = [&](const std::string& effect)
        { return Ask(client, OperationCode::DialogEffect, {{ToNumber(EParameterCode::Effect), effect}}); };
        // Brings the gold to exactly 20, whatever was there: with 120 it gives -100.
        Give(client, ECurrency::Gold, 20 - Money(client));
        EXPECT_NE(apply("Currency Gold -50"), EErrorCode::Ok);
        // The plain loss of 50 is refused at 20 gold, but behind "Rnd" the same loss is accepted
        // and stops at 0 instead of -30.
        EXPECT_EQ(apply("Rnd 100 Currency Gold -50"), EErrorCode::Ok) << "bad luck takes what is there";
        EXPECT_EQ(Money(client), 0);

        const auto champion = MakeRef<TerraBoss>(EMob::BossBaron, MapPos(0, 0));
        champion->Target = EMainTargetGroup::Save;
        // Both numbers start equal, so a change to the wrong one would show. With the target set
        // to Save, -5 turns 50 into 45 there and leaves the main one alone.
        champion->TargetMain = champion->TargetSave = 50;
        Arrange(client, [&](Profile& profile) { profile.Map->Edit().Bosses = {champion}; });
        EXPECT_EQ(apply("BossProgress BossBaron -5"), EErrorCode::Ok);
        const auto heldUp = MapOf(client)->GetBoss(EMob::BossBaron);
        EXPECT_EQ(heldUp->TargetSave, 45) << "it is what he wins by";
        EXPECT_EQ(heldUp->TargetMain, 50);

        Arrange(client,
                [](Profile& profile)
                {
                    // A maximum of 2 leaves room above the one ally that is ordered, so the slot
                    // ends at 1, part full.
                    const auto& slot = profile.Map->EditHolding().Slots.Slots.at(0);
                    slot->Delivery = 0;
                    slot->DeliveryMax = 2;
                });
        EXPECT_EQ(apply("Order Ally 1"), EErrorCode::Ok);
        EXPECT_EQ(MapOf(client)->Players.at(0)->Slots.Slots.at(0)->Delivery, 1);
        Arrange(client, [](Profile& profile) { profile.Player->GetCurrentCharacter()->Level = 10; });
        // Counted after the level is set, so only the effect can account for the growth.
        const auto quests = ProfileOf(client).QuestReciepts.size();
        EXPECT_EQ(apply("Recept"), EErrorCode::Ok);
        EXPECT_GT(ProfileOf(client).QuestReciepts.size(), quests);
    }
}
