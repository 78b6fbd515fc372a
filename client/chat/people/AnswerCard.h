#pragma once

#include <deque>
#include <functional>
#include <set>
#include <string>

#include "client/core/Statics.h"
#include "common/terra/EMob.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct ChatUserResult;
    struct FriendChangeResult;
    struct UserListResult;

    enum class EFriendState : int;
}

namespace Trelvane::Client
{
    // A card over every screen: the player hears at once what others want of him, and answers there.
    struct AnswerCard : Component
    {
        // What another player wants of the player, or has done for him.
        struct Call
        {
            EMob From = EMob::No;
            std::string Words;
            const char* Yes = nullptr; // what the buttons say, as keys
            const char* No = nullptr;  // none: there is nothing to decide
            std::function<void()> OnYes, OnNo;
            std::function<bool()> IsOpen; // until it is answered elsewhere
            std::string Inviter;          // his invitations have one card
        };

        static constexpr float ShowTime = 25; // then it goes; a badge still tells of what waits

        Required<Rectangle> Card;
        Required<Image> Portrait;
        Required<Text> Words;
        Required<Button> Yes, No, Close;

        FIELDS_AFTER(Component, Card, Portrait, Words, Yes, No, Close)

        static inline Link<AnswerCard> I;

        static void Tell(Call call);
        static void Tell(const FriendChangeResult& change, EFriendState before); // of the player's lists
        static void AskForFriends(bool again); // whose wishes wait for an answer, once or anew
        static void RepeatInvitations();       // with the next list of friends

        void OnWake() override;
        void OnFrame() override;

    private:
        static void AskFriendship(const ChatUserResult& user);
        static void Invite(const ChatUserResult& user);
        static void ForgetAnswered();
        static bool IsQuiet();
        static bool HasRoom(const Call& call);
        void OnUserList(const UserListResult& list);
        void Show();
        void TakePlace();
        void Answer(const std::function<void()>& action);
        void Hide(bool isOver = true); // else it comes back

        static inline std::deque<Call> calls_;
        static inline std::set<std::string> heard_;   // who asks for friendship
        static inline std::set<std::string> invited_; // who invites, and was heard
        static inline const Statics resets_{Statics::EScope::Player, calls_, heard_, invited_};

        float hidesAt_ = 0; // 0: no card is shown
    };
}
