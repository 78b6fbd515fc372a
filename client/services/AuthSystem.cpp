/*
 * Signs the player in by two routes that meet in OnAuth. The platform route, with or without
 * questions, gets an id token and trades it for a cloud user; the games route does the same with a
 * server code. Each route calls Configure before it asks, because the two want different answers
 * from the same PlatformAccount. OnAuth then keeps the email and raises the social sign-in event.
 * Progress goes through AddStatusText to the log and, if it is there, the start menu.
 */
#include "client/services/AuthSystem.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "client/lobby/StartMenuController.h"
#include "client/services/ServiceSettings.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/ui/LocalText.h"

namespace Trelvane::Client
{
    AuthSystem& AuthSystem::I()
    {
        if (!i_)
            i_ = MakeRef<AuthSystem>();
        return *i_;
    }

    void AuthSystem::Init()
    {
        Configure(false);
        // I() makes the instance before CheckCloudDependencies copies i_ into its callback, which
        // would otherwise hold an empty reference.
        I().CheckCloudDependencies();
    }

    void AuthSystem::Configure(bool isForGames)
    {
        // The flag chooses what the answer carries: false asks for the id token that
        // SignInWithToken takes, true for the code that SignInWithServerCode takes.
        PlatformAccount::Configure({.ClientId = ServiceSettings::I().WebClientId,
                                    .AsksForIdToken = !isForGames,
                                    .AsksForServerCode = isForGames,
                                    .IsForGames = isForGames});
    }

    // A system without a cloud is nothing that went wrong.
    void AuthSystem::CheckCloudDependencies()
    {
        Cloud::Prepare(
            [self = Ref<AuthSystem>(i_)](const ServiceAnswer<bool>& answer)
            {
                // Stays false until the answer has come, so a platform sign-in that finishes
                // earlier ends with the no-cloud line.
                self->isCloudReady_ = answer.End == EService::Done;
                if (answer.End == EService::Failed)
                    Log::Error("The cloud services: " + answer.Reason);
            });
    }

    // Lines never hold a token or an id: they are shown, and kept in the log.
    void AuthSystem::AddStatusText(const std::string& text, bool neu)
    {
        Log::Info("AuthStatus: " + text);
        // Keeps at most MostLines lines, which is 5: the sixth pushes out the oldest. With neu the
        // list starts again from this line.
        if (neu)
            messages_.clear();
        else if (messages_.size() >= MostLines)
            messages_.erase(messages_.begin());
        messages_.push_back(text);
        // Without a start menu the line is still kept, and appears with the next one added once
        // the menu is there.
        if (StartMenuController::I)
            StartMenuController::I->ShowHelp(fmt::format("{}", fmt::join(messages_, "\n")));
    }

    // ---- the account of the platform ----

    void AuthSystem::OnPlatformSignIn()
    {
        // Must come before SignIn: an earlier games sign-in may have left the account set to ask
        // for a server code.
        Configure(false);
        AddStatusText(LocalText::Get("AuthStart"), true);
        PlatformAccount::SignIn([self = Ref<AuthSystem>(i_)](const Identity& answer)
                                { self->OnAuthenticationFinished(answer); });
    }

    void AuthSystem::OnSignInSilently()
    {
        // Adds no starting line and leaves the old ones; the outcome is still told by
        // OnAuthenticationFinished.
        Configure(false);
        PlatformAccount::SignInSilently([self = Ref<AuthSystem>(i_)](const Identity& answer)
                                        { self->OnAuthenticationFinished(answer); });
    }

    void AuthSystem::OnAuthenticationFinished(const Identity& answer)
    {
        switch (answer.End)
        {
        case EService::Done:
            AddStatusText(LocalText::Get("AuthWelcome", answer.Value.Name));
            // The platform knows the player now, but the cloud does not: the id token has to be
            // exchanged before OnAuth can run.
            return SignInWithPlatformAccount(answer.Value.IdToken);
        case EService::Cancelled: return AddStatusText(LocalText::Get("AuthCancelled"));
        case EService::NotAvailable: return AddStatusText(LocalText::Get("AuthNotHere"));
        case EService::Failed: return AddStatusText(LocalText::Get("AuthFailed", answer.Reason));
        }
    }

    void AuthSystem::SignInWithPlatformAccount(const std::string& idToken)
    {
        // Ends the attempt; the token is not kept for later, so the player has to sign in again
        // once the cloud is ready.
        if (!isCloudReady_)
            return AddStatusText(LocalText::Get("AuthNoCloud"));
        Cloud::SignInWithToken(idToken,
                               [self = Ref<AuthSystem>(i_)](const User& answer)
                               {
                                   // Tested before the general case, which would otherwise tell a
                                   // cancelled sign-in as a failure.
                                   if (answer.End == EService::Cancelled)
                                       return self->AddStatusText(LocalText::Get("AuthCloudCancelled"));
                                   if (answer.End != EService::Done)
                                       return self->AddStatusText(LocalText::Get("AuthCloudFailed", answer.Reason));
                                   self->AddStatusText(LocalText::Get("AuthCloudDone", answer.Value.Name));
                                   self->OnAuth();
                               });
    }

    // ---- that of the games service ----

    void AuthSystem::OnGamesSignIn2()
    {
        Configure(true);
        AddStatusText(LocalText::Get("AuthGamesStart"), true);
        PlatformAccount::SignIn(
            [self = Ref<AuthSystem>(i_)](const Identity& answer)
            {
                if (answer.End == EService::Done)
                    return self->SignInWithPlatformGames(answer.Value.ServerCode);
                self->AddStatusText(
                    LocalText::Get(answer.End == EService::NotAvailable ? "AuthNotHere" : "AuthGamesFailed"));
            });
    }

    void AuthSystem::SignInWithPlatformGames(const std::string& serverCode)
    {
        Cloud::SignInWithServerCode(serverCode,
                                    [self = Ref<AuthSystem>(i_)](const User& answer)
                                    {
                                        if (answer.End == EService::Done)
                                            return self->OnAuth();
                                        self->AddStatusText(LocalText::Get(
                                            answer.End == EService::Cancelled ? "AuthCancelled" : "AuthGamesFailed"));
                                    });
    }

    // ---- the end ----

    void AuthSystem::OnAuth()
    {
        // Asks the cloud who is signed in instead of taking the user from an answer, so both
        // routes can end here without passing one.
        const auto user = Cloud::User();
        if (!user)
            return AddStatusText(LocalText::Get("AuthNobody"));
        // Stored before the event is raised, so a listener that calls Email() already finds the
        // new address.
        email_ = user->Email;
        AddStatusText(LocalText::Get("AuthDone", user->Name));
        GameEvents::RiseOnSocialAuth(user->Email, user->Id);
    }

    void AuthSystem::OnSignOut()
    {
        AddStatusText(LocalText::Get("AuthSignOut"));
        PlatformAccount::SignOut();
        Cloud::SignOut();
    }

    void AuthSystem::OnDisconnect()
    {
        AddStatusText(LocalText::Get("AuthDisconnect"));
        // Concerns the platform account alone; unlike OnSignOut, this makes no call to Cloud.
        PlatformAccount::Disconnect();
    }
}
