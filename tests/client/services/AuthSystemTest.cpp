/*
 * Checks signing in through the platform and the cloud, the link that invites a friend, and the
 * welcome notification. The fixture puts scripted services in place of the real ones, so that a
 * test chooses how each step ends, and it collects the log and the users handed on by
 * OnSocialAuth. Replies come with the frame loop, so a test lets time pass between a call and its
 * check.
 */
#include "client/services/AuthSystem.h"

#include <chrono>

#include <gmock/gmock.h>

#include "client/ClientFixture.h"
#include "client/services/AndroidNotificationManager.h"
#include "client/services/DeepSystem.h"
#include "client/services/ScriptedServices.h"
#include "client/services/TrelvanNotificationManager.h"
#include "client/toolkit/GameEvents.h"
#include "client/ui/LocalText.h"
#include "common/protocol/requests/SocialAuth.h"
#include "common/util/Util.h"
#include "platform/files/EngineLog.h"
#include "platform/services/Notifications.h"
#include "platform/services/ShareSheet.h"

namespace Trelvane::Client
{

    class AuthSystemTest : public ClientFixture
    {
    protected:
        AuthSystemTest()
        {
            ServiceProvider::Use(services_);
            Listen(EngineLog::OnLine, [this](ELogLevel, const std::string& line) { Log += line + "\n"; });
            Listen(GameEvents::OnSocialAuth, [this](const SocialAuth& user) { SignedIn.push_back(user.Email); });
        }
        // The provider is shared by the whole program. Resetting it keeps later tests from meeting
        // the services of this one.
        ~AuthSystemTest() override { ServiceProvider::Use(nullptr); }

        // One second of frames gives the scripted services time to answer.
        static void Pass() { FrameLoop::Current().RunFor(1); }

        std::string Log;
        std::vector<std::string> SignedIn;
        Ref<ScriptedServices> services_ = MakeRef<ScriptedServices>();
    };

    TEST_F(AuthSystemTest, OnlyWhoTheCloudKnowsIsHandedOn)
    {
        // The steps run in order: the cloud must be there, then the account, then the sign-in. The
        // rows with a failing account still have a sign-in that would succeed, which shows that
        // the first failure ends the way. A user is handed on in the first row alone.
        const struct
        {
            bool HasCloud;
            EService Account, SignIn;
            const char* Said;
            size_t SignedIn;
        } cases[] = {
            {true, EService::Done, EService::Done, "AuthDone", 1},
            {true, EService::Cancelled, EService::Done, "AuthCancelled", 0},
            {true, EService::Failed, EService::Done, "AuthFailed", 0},
            {true, EService::NotAvailable, EService::Done, "AuthNotHere", 0},
            {true, EService::Done, EService::Failed, "AuthCloudFailed", 0},
            {true, EService::Done, EService::Cancelled, "AuthCloudCancelled", 0},
            {false, EService::Done, EService::Done, "AuthNoCloud", 0},
        };
        ExpectError("The cloud services");
        for (const auto& one : cases)
        {
            SCOPED_TRACE(one.Said);
            services_->HasCloud = one.HasCloud;
            services_->Account = one.Account;
            services_->SignIn = one.SignIn;
            SignedIn.clear();
            Log.clear();
            // Started anew for each row, after its outcomes are set, so that a change of HasCloud
            // is noticed.
            AuthSystem::Init();
            Pass();
            AuthSystem::I().OnPlatformSignIn();
            Pass();
            const auto words = LocalText::Get(one.Said);
            // The text is compared up to its first placeholder, as the log has a value there.
            // Without a brace find returns npos and substr keeps the whole text.
            EXPECT_THAT(Log, testing::HasSubstr("AuthStatus: " + words.substr(0, words.find('{'))));
            EXPECT_EQ(SignedIn.size(), one.SignedIn);
            EXPECT_THAT(Log, testing::Not(testing::HasSubstr("u1"))) << "the id signs him in: no log may have it";
        }
    }

    TEST_F(AuthSystemTest, ACodeOfAnyCharactersSurvivesItsLink)
    {
        Model().Player->Account.ReferalCode = "a&b #1 ё";
        const auto address = DeepSystem::I().InvitationAddress();
        EXPECT_EQ(address.find_first_of(" #"), address.npos);
        // Unescaped, the & would end the parameter and the # the query. The last letter takes two
        // bytes in UTF-8 and so becomes two escapes, %D1%91.
        EXPECT_TRUE(address.ends_with("&ReferalCode=a%26b%20%231%20%D1%91")) << address;
        Model().Player->Account.ReferalCode = "plain7";
        EXPECT_TRUE(DeepSystem::I().InvitationAddress().ends_with("&ReferalCode=plain7"));
    }

    // A friend who can't come by the link has to know what to do with the code.
    TEST_F(AuthSystemTest, AnInvitationNamesTheCodeWhereNoLinkOpensTheGame)
    {
        Model().Player->Account.ReferalCode = "plain7";
        // The round without the cloud has to come first, since Init is not undone between them.
        // The link is in the text both times, the code at its end just in the first.
        for (const bool hasCloud : {false, true})
        {
            SCOPED_TRACE(hasCloud);
            if (hasCloud)
                DeepSystem::I().Init();
            Pass();
            DeepSystem::I().SendLink(true);
            Pass();
            const auto* sheet = FrameLoop::Hub().GetObject().GetComponentBelow<ShareSheet>(true);
            ASSERT_TRUE(sheet);
            EXPECT_THAT(sheet->Text->Content, testing::HasSubstr("https://short.example/1"));
            EXPECT_EQ(sheet->Text->Content.ends_with(" plain7"), !hasCloud);
            // Removed at once, so that the search in the next round can't find this sheet again.
            sheet->GetObject().Parent()->DestroyNow();
        }
    }

    TEST_F(AuthSystemTest, AWelcomeComesInTenSeconds)
    {
        const auto now = [] { return std::chrono::system_clock::to_time_t(std::chrono::system_clock::now()); };
        // The clock counts whole seconds and may tick during the call. Times taken before and
        // after it give the two bounds for Due.
        const auto before = now();
        AndroidNotificationManager::SendNotification();
        const auto after = now();
        TrelvanNotificationManager::I().Notify(ETimer::Slot, 5); // is not shown by itself
        const auto waiting = Notifications::Waiting();
        // One entry means that the slot timer has added none, and it makes the access to the first
        // element below valid.
        ASSERT_EQ(waiting.size(), 1u);
        EXPECT_EQ(waiting[0].Text, LocalText::Get("NotifyWelcome"));
        EXPECT_EQ(waiting[0].Color, Color::FromBytes(109, 172, 238));
        EXPECT_GE(waiting[0].Due, before + 10);
        EXPECT_LE(waiting[0].Due, after + 10);
    }
}
