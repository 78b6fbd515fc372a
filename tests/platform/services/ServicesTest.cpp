/*
 * Checks the platform services against a temporary data folder, and the share sheet on a test
 * screen. The fixture points Folders at the temporary folder, so what Analytics and Notifications
 * store there can be read back, or written by hand, through Files. Account and link calls answer
 * through a callback and need a running frame loop, while logged events and notifications are
 * looked at directly after the call.
 */
#include <limits>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/files/Files.h"
#include "platform/files/Folders.h"
#include "platform/interface/TestScreen.h"
#include "platform/services/Analytics.h"
#include "platform/services/Cloud.h"
#include "platform/services/Links.h"
#include "platform/services/Notifications.h"
#include "platform/services/ShareSheet.h"

#include "TemporaryFolder.h"

namespace Trelvane::Platform
{
    using testing::HasSubstr;

    class ServicesTest : public testing::Test
    {
    protected:
        // Folder is a member, so it exists before this body runs. It also outlives the
        // destructor's body, so the data path is reset before the folder itself goes.
        ServicesTest() { Folders::SetData(Folder.Path()); }
        ~ServicesTest() override { Folders::SetData(""); }

        TemporaryFolder Folder;
    };

    TEST_F(ServicesTest, WhatIsMissingAnswersSoonAndNeverWithSuccess)
    {
        FrameLoop loop(0.1f);
        std::vector<EService> ends;
        // Generic, so that one lambda can take any answer that has a Reason and an End.
        const auto take = [&ends](const auto& answer)
        {
            EXPECT_FALSE(answer.Reason.empty());
            ends.push_back(answer.End);
        };
        Cloud::Prepare(take);
        Cloud::SignInWithToken("token", take);
        Cloud::SignInWithServerCode("code", take);
        PlatformAccount::SignIn(take);
        PlatformAccount::SignInSilently(take);
        Links::MakeShortLink({.Target = "https://example.org"}, take);
        EXPECT_TRUE(ends.empty()); // the caller isn't ready yet
        loop.RunFrame();
        loop.RunFrame();
        // Six calls must give exactly six answers, so a lost answer fails here as well as a
        // repeated one.
        EXPECT_EQ(ends, std::vector<EService>(6, EService::NotAvailable));
        EXPECT_FALSE(Cloud::User());
    }

    TEST_F(ServicesTest, EventsAreWrittenAsTheyAre)
    {
        // Twelve old files, 10 to 21. With the one that logging adds there would be thirteen, so
        // the three oldest go and ten stay; 2020-01-12 is the newest of those removed.
        for (int day = 10; day < 22; ++day) // of earlier runs; the oldest go
            ASSERT_EQ(Files::Write(Folder.Path("Analytics/2020-01-" + std::to_string(day) + ".log"), "old"), "");
        constexpr double Infinity = std::numeric_limits<double>::infinity();
        // Values are written as a list of pairs, so a repeated name keeps both values in their
        // order. The first number needs more than 32 bits, and infinity, which JSON has no number
        // for, becomes text.
        Analytics::Log("Бой",
                       {{"Level", int64_t{1} << 40}, {"Level", "a \"b\"\n"}, {"Share", -Infinity}, {"Share", 0.5}});
        Analytics::Log("Alone");
        Attribution::LogLevel(7);
        const auto text = Files::ReadText(Analytics::File());
        ASSERT_TRUE(text) << text.Error();
        EXPECT_THAT(*text, HasSubstr(R"("Event":"Бой","Values":[["Level",1099511627776],["Level","a \"b\"\n"],)"
                                     R"(["Share","-inf"],["Share",0.5]]})"));
        EXPECT_THAT(*text, HasSubstr(R"("Event":"Alone","Values":[]})"));
        EXPECT_THAT(*text, HasSubstr(R"("Attribution":"Level","Values":[["Level","7"]]})"));
        EXPECT_EQ(Files::List(Folder.Path("Analytics")).size(), 10u);
        EXPECT_FALSE(Files::Exists(Folder.Path("Analytics/2020-01-12.log")));
    }

    TEST_F(ServicesTest, NotificationsWaitInAFileForTheirTime)
    {
        // Added out of order on purpose. Taking at 99 gives nothing; taking at 200 includes what
        // is due at exactly 200, gives 100 before 200, and leaves only the one for 300.
        Notifications::Add({.Title = "Ship", .Text = "It \"landed\"", .Color = Color::Red, .Due = 100});
        Notifications::Add({.Title = "Slots", .Due = 300});
        Notifications::Add({.Title = "Late", .Due = 200});
        EXPECT_TRUE(Notifications::TakeDue(99).empty());
        const auto due = Notifications::TakeDue(200);
        ASSERT_EQ(due.size(), 2u);
        EXPECT_EQ(due[0].Text, "It \"landed\"");
        EXPECT_EQ(due[0].Color, Color::Red);
        EXPECT_EQ(due[1].Title, "Late");
        EXPECT_EQ(Notifications::Waiting().size(), 1u);
        Notifications::CancelAll();
        EXPECT_TRUE(Notifications::Waiting().empty());

        // Entries of a wrong shape must not spoil the reading: one of the three is still taken. As
        // the file is written by hand here, this also shows that the list comes from the file.
        ASSERT_EQ(Files::Write(Folder.Path("Notifications.json"), R"([5, {"Due": "x"}, {"Title": 7, "Due": 1}])"), "");
        EXPECT_EQ(Notifications::TakeDue(2).size(), 1u);
    }

    class ShareSheetTest : public TestScreen
    {
    };

    TEST_F(ShareSheetTest, ItShowsTheTextUntilItIsClosed)
    {
        // The link turns false once the sheet is gone, which is how closing is seen below.
        const Link<ShareSheet> sheet = &ShareSheet::Show("https://example.org/?code=5", "Hi", "Share");
        Frame(2);
        EXPECT_EQ(sheet->Text->Content, "https://example.org/?code=5");
        EXPECT_EQ(sheet->Title->Content, "Share");
        sheet->Close->Click();
        Frame();
        EXPECT_FALSE(sheet);
        EXPECT_FALSE(ShareSheet::OpenAddress("file:///etc/passwd"));
    }
}
