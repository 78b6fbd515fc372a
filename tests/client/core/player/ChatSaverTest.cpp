/*
 * Feeds chat messages and reports to the savers and compares what they hold in memory with what
 * can be read back from storage. The chat tests deliver messages through one long-lived Saver,
 * then open a second ChatSaver over the same files to see what was really written. The report
 * tests use static functions, so they force a fresh read by switching the player and the folder
 * away and back. The tests take the current player to be "me", and that id decides which side of a
 * talk names the chat and which messages count as unread.
 */
#include "client/core/player/ChatSaver.h"

#include <gmock/gmock.h>

#include "ErrorWatch.h"
#include "client/ClientFixture.h"
#include "client/core/player/ReportsSaver.h"
#include "common/player/Times.h"
#include "common/player/shop/Lot.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/quests/reports/DayReport.h"
#include "common/terra/holding/PlayerReverseAttacks.h"
#include "platform/files/Files.h"

namespace Trelvane::Client
{
    namespace
    {
        class ChatSaverTest : public ClientFixture
        {
        protected:
            // The id is what marks a message as known: a second one with an id already kept is
            // dropped, so a test that wants two entries must pass two ids.
            static ChatSaver::Message Message(const std::string& id, const std::string& from, const std::string& to,
                                              EMessageType type = EMessageType::Private, const std::string& text = "Hi")
            {
                auto message = MakeRef<ChatMessage>();
                message->_id = id;
                message->OwnerId = from;
                message->Reciver = to;
                message->Type = type;
                message->Text = text;
                return message;
            }

            // As the next start of the game finds them.
            static std::vector<std::string> StoredTexts(const std::string& chat)
            {
                // A new saver has nothing in memory, so what it returns came from the files.
                // Asking Saver instead could hide a message that was never written.
                ChatSaver next;
                std::vector<std::string> texts;
                for (const auto& [id, message] : next.GetMessages(chat))
                    texts.push_back(message->Text);
                return texts;
            }

            ChatSaver Saver;
        };

        class ReportsSaverTest : public ClientFixture
        {
        };
    }

    TEST_F(ChatSaverTest, BothSidesOfATalkLieInOneHistory)
    {
        // Sent by "me", so it is filed under the receiver, Ann, and adds nothing to the unread
        // count. Semicolons and line breaks also divide the stored file, so a text containing them
        // must come back unchanged.
        Saver.OnReciveMessage(Message("1", "me", "Ann", EMessageType::Private, "one;two\nthree\t4"));
        EXPECT_EQ(Saver.UnreadCount("Ann"), 0);
        Saver.OnReciveMessage(Message("2", "Ann", "me", EMessageType::Private, "five"));
        // Same id as the message before: "five" stays, "again" is dropped and the count remains 1.
        Saver.OnReciveMessage(Message("2", "Ann", "me", EMessageType::Private, "again"));
        EXPECT_EQ(Saver.UnreadCount("Ann"), 1);
        EXPECT_THAT(StoredTexts("Ann"), testing::ElementsAre("one;two\nthree\t4", "five"));
        EXPECT_EQ(ChatSaver().UnreadCount("Ann"), 1);

        // This clears the count in memory only, so a fresh saver still reads the 1 that was
        // written along with message 2.
        Saver.Read("Ann");
        EXPECT_EQ(Saver.UnreadCount("Ann"), 0);
        EXPECT_EQ(ChatSaver().UnreadCount("Ann"), 1) << "it is stored with the next message";
    }

    TEST_F(ChatSaverTest, ABatchCountsOnceForEachChat)
    {
        ExpectError("ChatID==null");
        // World messages are filed under the receiver W, Bob's private one under its sender, and
        // the System one under its receiver "me". The fifth is a World message with an empty
        // receiver, which gives no chat to file it under and causes the expected error, without
        // holding up the other four.
        const std::vector batch{
            Message("1", "Ann", "W", EMessageType::World, "a"), Message("2", "Bob", "me", EMessageType::Private, "b"),
            Message("3", "me", "W", EMessageType::World, "c"), Message("4", "Argus", "me", EMessageType::System, "d"),
            Message("5", "Ann", "", EMessageType::World, "lost")};
        Saver.OnReciveMessage(batch);
        Saver.OnReciveMessage(batch); // the server sends again what may have been lost
        // W received "a" and "c", but "c" is the player's own, and the repeated batch brings only
        // known ids, so the count ends at 1.
        EXPECT_EQ(Saver.UnreadCount("W"), 1);
        EXPECT_EQ(Saver.UnreadCount("Bob"), 1);
        // A system message is kept in the history, as checked below, but does not count as unread.
        EXPECT_EQ(Saver.UnreadCount("me"), 0);
        EXPECT_THAT(StoredTexts("W"), testing::ElementsAre("a", "c"));
        EXPECT_THAT(StoredTexts("Bob"), testing::ElementsAre("b"));
        EXPECT_THAT(StoredTexts("me"), testing::ElementsAre("d"));

        EXPECT_EQ(Saver.GetSystemMessages().size(), 2U);
        ASSERT_EQ(Saver.GetNoFreandsMessages().size(), 1U);
        // The list is worked out against the friends of the moment: once Bob is among them his
        // message leaves it, although no new message has arrived.
        Model().Friends.Sosedy = {"Bob"};
        EXPECT_TRUE(Saver.GetNoFreandsMessages().empty());
    }

    TEST_F(ChatSaverTest, ABadLineCostsNoOther)
    {
        ExpectError("a chat message of 3 cells");
        Saver.OnReciveMessage(Message("1", "Ann", "me", EMessageType::Private, "first"));
        // Written past the saver, as a damaged file would be. The piece has three cells and no
        // line break at its end, so "second" would be lost too if it were glued to it.
        dynamic_cast<FolderSave&>(*Saver::I).AppendText(ChatSaver::FileName("Ann"), "\nhalf;a;line");
        Saver.OnReciveMessage(Message("2", "Ann", "me", EMessageType::Private, "second"));
        EXPECT_THAT(StoredTexts("Ann"), testing::ElementsAre("first", "second"));
    }

    TEST_F(ChatSaverTest, NoChatReachesAnotherFile)
    {
        Saver::I->SaveString("Opt", "options");
        // A World message goes under its receiver, so names such as "../Opt" and "a/b" become chat
        // names here. The files made from them must stay apart from "Opt", which holds something
        // else.
        for (const auto* name : {"Opt", "UnreadCount", "../Opt", "a/b", ".", ""})
        {
            Saver.OnReciveMessage(Message(name, "Ann", name, EMessageType::World));
            EXPECT_EQ(StoredTexts(name).size(), 1U) << name;
        }
        EXPECT_EQ(Saver::I->LoadString("Opt"), "options");
        // Merely turning the slash into an underscore would put two different chats into one file.
        EXPECT_NE(ChatSaver::FileName("a/b"), ChatSaver::FileName("a_b"));
    }

    TEST_F(ChatSaverTest, AnotherPlayerOfThisDeviceHasOtherChats)
    {
        Saver.OnReciveMessage(Message("1", "Ann", "me"));
        // The same saver is asked again after both the id and the folder have changed, so neither
        // histories nor counts held in memory may carry over to the next player.
        Model().Player->_id = "you";
        FolderSave::SetPathId("you");
        EXPECT_TRUE(Saver.GetMessages("Ann").empty());
        EXPECT_EQ(Saver.UnreadCount("Ann"), 0);
    }

    TEST_F(ReportsSaverTest, ReportsOfAllKindsAreKept)
    {
        DayReport report;
        report.Day = 12;
        ReportsSaver::AddDayReport(report);
        auto lot = MakeRef<Lot>();
        lot->Price = 70;
        ReportsSaver::AddReport(lot, ReportsSaver::Lots);

        // Another player, and back: everything is read anew.
        Model().Player->_id = "you";
        FolderSave::SetPathId("you");
        EXPECT_TRUE(ReportsSaver::GetReports(ReportsSaver::Days).empty());
        Model().Player->_id = "me";
        // The id and the folder are both put back, so the reports below must come from the files
        // written before the switch.
        FolderSave::SetPathId("");

        ASSERT_EQ(ReportsSaver::GetReports(ReportsSaver::Days).size(), 1U);
        // The report went in as a DayReport with the number 12 and comes back as a DayReportData,
        // which holds the day as text.
        EXPECT_EQ(dynamic_cast<DayReportData&>(*ReportsSaver::GetReports(ReportsSaver::Days).front()).Day, "12");
        ASSERT_EQ(ReportsSaver::GetReports(ReportsSaver::Lots).size(), 1U);
        EXPECT_EQ(dynamic_cast<Lot&>(*ReportsSaver::GetReports(ReportsSaver::Lots).front()).Price, 70);
    }

    TEST_F(ReportsSaverTest, AnAttackIsListedOnceAlsoWhenTheClockHasMoved)
    {
        // Builds a new attack object on each call and returns how many reports are listed, so a
        // repeat can be recognised only by its data, not by its pointer.
        const auto tell = [](int second)
        {
            PlayerReverseAttacks attacks;
            attacks.LastOfflineAttak = MakeRef<OfflineAttakReport>();
            attacks.LastOfflineAttak->Attack = MakeRef<ReverseAttack>();
            attacks.LastOfflineAttak->Attack->Time = second;
            ReportsSaver::AddReversReport(attacks);
            return ReportsSaver::GetReports(ReportsSaver::Revers).size();
        };
        EXPECT_EQ(tell(7000), 1U);
        // The same second 7000 now falls two minutes later on the clock. A comparison of the
        // resulting dates would take it for another attack and list two.
        Times::GlobalStart += 2 * Times::Minute;
        EXPECT_EQ(tell(7000), 1U);
        Times::GlobalStart -= 2 * Times::Minute;
        // Only ten seconds apart, yet a different attack, so a loose comparison of times would not
        // do either.
        EXPECT_EQ(tell(7010), 2U);

        ReportsSaver::GetReports(ReportsSaver::Revers).back()->_id.clear(); // stored by an older game
        // With the id gone, the stored report has to be recognised by its other data, or this call
        // would return 3.
        EXPECT_EQ(tell(7010), 2U);
    }
}
