/*
 * Queues what other players want of the player and shows it one card at a time. Calls come in
 * through Tell, from changes to the friend lists, and from OnUserList, which takes the reply to
 * AskForFriends; heard_ and invited_ keep the lists from queuing the same wish twice. OnFrame
 * drives the card: it brings a call that has room to the front of calls_, shows it, and drops it
 * when its time is up or it is settled elsewhere. The queue is static, so calls can be told before
 * a card exists.
 */
#include "client/chat/people/AnswerCard.h"

#include "base/Records.h"
#include "client/chat/ChatController.h"
#include "client/chat/ChatMenuController.h"
#include "client/chat/people/Invitations.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/core/start/LoadingSystem.h"
#include "client/heroes/growth/ChangeLeagueController.h"
#include "client/lobby/rewards/LevelupController.h"
#include "client/lobby/rewards/LootboxUIController.h"
#include "client/quests/NotificationController.h"
#include "client/quests/NotificationPersonController.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/people/News.h"
#include "common/protocol/people/SocialInvite.h"
#include "common/protocol/requests/FriendCommand.h"
#include "common/protocol/requests/UserListQuery.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/protocol/results/FriendChangeResult.h"
#include "common/protocol/results/UserListResult.h"
#include "platform/interface/Interface.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{
    RECORDS(AnswerCard)

    namespace
    {
        constexpr float NewsTime = 9; // of what needs no answer
        constexpr float GrowTime = 0.2F, SmallAtFirst = 0.9F;
        constexpr float LeastHeight = 84; // of the words, beside the portrait
        constexpr int MostWishes = 50;

        EFriendState FriendshipWith(const std::string& id)
        {
            return FriendListExt::GetFriendState(PlayerModel::I->Friends.Friends, id);
        }
    }

    void AnswerCard::OnWake()
    {
        I = this;
        Card->SetActive(false);
        // Closing without an answer drops the call but leaves the wish open. Its id stays in
        // heard_ or invited_, so the next list doesn't bring the card back.
        Close->OnClick.Add(this, [this] { Hide(); });
        ServerController::Game->OnUserListEvent.Add(this, &AnswerCard::OnUserList);
        ServerController::Game->OnFriendsEvent.Add(this, [] { AskForFriends(false); });
        ServerController::Game->OnSocialInvites.Add(&Invitations::Hear);
    }

    // ---- who calls ----

    void AnswerCard::Tell(Call call)
    {
        calls_.push_back(std::move(call));
    }

    // The new state alone can't tell a friendship just granted from one already there, so before
    // has to be WaitApprove for the news to be told. A change without a user or a friend only
    // clears out what was answered.
    void AnswerCard::Tell(const FriendChangeResult& change, EFriendState before)
    {
        ForgetAnswered();
        if (!change.User || !change.Friend)
            return;
        const auto& user = *change.User;
        const auto state = change.Friend->State;
        if (change.Group == EFriendGroup::Friend && state == EFriendState::NeedApprove)
            AskFriendship(user);
        else if (change.Group == EFriendGroup::Friend && state == EFriendState::Friend &&
                 before == EFriendState::WaitApprove)
            Tell({.From = user.Hero, .Words = LocalText::Get("ChatIsFriend", News::Named(user.HeroName))});
        else if (change.Group == EFriendGroup::Invite && state == EFriendState::NeedApprove)
            Invite(user);
    }

    void AnswerCard::Invite(const ChatUserResult& user)
    {
        invited_.insert(user.Id);
        // One card for each inviter: while his call is queued, a second invitation adds nothing,
        // and the queued buttons act on whatever invitation he has by then.
        if (std::ranges::find(calls_, user.Id, &Call::Inviter) != calls_.end())
            return;
        const auto answer = [id = user.Id](void (*action)(const Ref<SocialInvite>&))
        {
            return [id, action]
            {
                // Looked up when the button is pressed, as the list may have changed since the
                // card was queued. If the invitation is gone, the press only closes the card.
                if (const auto invite = Invitations::From(id))
                    action(invite);
            };
        };
        Tell({.From = user.Hero,
              .Words = LocalText::Get("ChatInvited", News::Named(user.HeroName)),
              .Yes = "ChatFollow",
              .No = "ChatRefuse",
              .OnYes = answer(&Invitations::Follow),
              .OnNo = answer(&Invitations::Decline),
              .IsOpen = [id = user.Id] { return Invitations::From(id) != nullptr; },
              .Inviter = user.Id});
    }

    void AnswerCard::AskFriendship(const ChatUserResult& user)
    {
        // insert tells whether the id is new, so a wish that comes both as a change and in a list
        // gets one card. The id stays until ForgetAnswered finds that the friendship no longer
        // waits.
        if (!heard_.insert(user.Id).second)
            return;
        const auto answer = [id = user.Id](EFriendCommand command) {
            return [id, command] { ServerController::Game->SendFriendCommand({id, command, ERatingOrder::Friends}); };
        };
        Tell({.From = user.Hero,
              .Words = LocalText::Get("ChatAsksFriendship", News::Named(user.HeroName)),
              .Yes = "ChatAccept",
              .No = "ChatRefuse",
              .OnYes = answer(EFriendCommand::Add),
              .OnNo = answer(EFriendCommand::Remove),
              .IsOpen = [id = user.Id] { return FriendshipWith(id) == EFriendState::NeedApprove; }});
    }

    // Who asks again later is heard again.
    void AnswerCard::ForgetAnswered()
    {
        std::erase_if(heard_, [](const auto& id) { return FriendshipWith(id) != EFriendState::NeedApprove; });
        std::erase_if(invited_, [](const auto& id) { return !Invitations::From(id); });
    }

    // Clears only the memory, not the queue: OnUserList can then call Invite for invitations still
    // open, and Invite skips those whose card is still queued.
    void AnswerCard::RepeatInvitations()
    {
        invited_.clear();
    }

    // The list of friends has no names: the server is asked for them. Who waits for an answer comes first there.
    void AnswerCard::AskForFriends(bool again)
    {
        ForgetAnswered();
        if (again)
        {
            heard_.clear();
            invited_.clear();
        }
        const auto isNew = [](const std::set<std::string>& heard)
        {
            return [&heard](const auto& known)
            { return known->State == EFriendState::NeedApprove && !heard.contains(known->Id); };
        };
        const auto& circle = PlayerModel::I->Friends;
        // Nothing is sent when no card is there to take the reply, or when all who wait were
        // heard. With again set, both sets are empty by now, so one who waits is enough.
        if (!I || (std::ranges::none_of(circle.Friends, isNew(heard_)) &&
                   std::ranges::none_of(circle.Invites, isNew(invited_))))
            return;
        UserListQuery query;
        query.Count = MostWishes;
        query.Group = ERatingOrder::Friends;
        query.Order = ERatingOrder::CP;
        ServerController::Game->SendGetUserList(query);
    }

    void AnswerCard::OnUserList(const UserListResult& list)
    {
        if (list.Group != ERatingOrder::Friends)
            return;
        // Who wants friendship and invites as well gets the friendship card; his invitation is
        // taken from a list that comes after that is settled. AskFriendship checks heard_ itself,
        // while Invite doesn't check invited_, so that is done here.
        for (const auto& user : list.Players)
            if (FriendshipWith(user->Id) == EFriendState::NeedApprove)
                AskFriendship(*user);
            else if (Invitations::From(user->Id) && !invited_.contains(user->Id))
                Invite(*user);
    }

    // ---- the card ----

    // Everywhere but where the player sees no screen of his own yet, or plays the story.
    bool AnswerCard::IsQuiet()
    {
        return PlayerModel::IsPlayer && UIController::I && !LoadingSystem::I && !PlayerModel::IsTutorial();
    }

    // It covers no choice, and nobody's talk. What asks for nothing waits until nothing else is read.
    bool AnswerCard::HasRoom(const Call& call)
    {
        const auto page = UIController::I->SubScreen();
        const auto chat = UIObjects::Loaded<ChatController>();
        const bool isChoosing =
            page == ESubScreen::MessageBox || page == ESubScreen::PremiumShop || page == ESubScreen::OuterWinner ||
            TaskMapQuestControllerSingle::IsDialogShown() || UIObjects::IsActive<LevelupController>() ||
            UIObjects::IsActive<LootboxUIController>() || UIObjects::IsActive<ChangeLeagueController>() ||
            (chat && chat->IsActive() && chat->ChatMenu->State == ChatMenuController::EState::Levelup);
        const auto isRead = [](const auto& banner) { return banner && banner->IsActive(); };
        const auto& world = UIPlayController::I;
        const bool isNothingRead = (page == ESubScreen::OuterNormal || page == ESubScreen::LobbyLobby) &&
                                   !(chat && chat->IsActive()) &&
                                   !UIObjects::IsActive<NotificationPersonController>() &&
                                   !(world && (isRead(world->Notification) || isRead(world->NotificationAchiv)));
        // A question only has to keep clear of choices, so it may lie over the chat. News, such as
        // a granted friendship, also waits until the chat and the banners are gone.
        return !isChoosing && (call.Yes || isNothingRead);
    }

    void AnswerCard::OnFrame()
    {
        if (calls_.empty() || !IsQuiet())
            return Card->SetActive(false);
        // Put away but not dropped: the call stays in front, and Show gives it its full time
        // again.
        if (Card->IsActive() && !HasRoom(calls_.front()))
            return Hide(false);
        if (!Card->IsActive())
        {
            // The first call that has room goes to the front, since Show, Hide and the checks
            // below work on the front alone. The others keep their order: with news A and B and a
            // question C while the chat is open, A B C becomes C A B.
            const auto next = std::ranges::find_if(calls_, &HasRoom);
            if (next == calls_.end())
                return;
            std::rotate(calls_.begin(), next, next + 1);
        }
        const auto& call = calls_.front();
        // Settled elsewhere: the call is dropped even if it was never shown, and the next one gets
        // its turn in a later frame.
        if (call.IsOpen && !call.IsOpen())
            return Hide();
        if (!Card->IsActive())
            Show();
        else if (Clock::UnscaledSeconds() > hidesAt_)
            Hide();
    }

    void AnswerCard::Show()
    {
        const auto& call = calls_.front();
        // Unscaled time, so a question goes after 25 seconds and news after 9 even when the game's
        // time is slowed or stopped.
        hidesAt_ = Clock::UnscaledSeconds() + (call.Yes ? ShowTime : NewsTime);
        Portrait->Sprite = ImageExt::GetSprite(call.From);
        Words->Content = call.Words;
        // Has to come before the words are measured, because it sets the card's width that the
        // next line reads.
        TakePlace();
        const float width = Card->Width() - Card->GetComponent<LayoutGroup>()->Padding.Sum().X;
        // The words can wrap, so their height follows from the width: 50 is raised to 84, 130
        // stays 130.
        Words->GetComponent<LayoutItem>()->PreferredHeight = std::max(LeastHeight, Words->PreferredSize(width).Y);
        const auto set = [this](Button& button, const char* words, const std::function<void()>& action)
        {
            button.SetActive(words);
            if (words)
                button.GetComponentBelow<Text>(true)->Content = LocalText::Get(words);
            // The action is copied into the handler, because the call it comes from is popped from
            // the queue later.
            SceneComponentsExt::SetOnClick(button, [this, action] { Answer(action); });
        };
        set(*Yes, call.Yes, call.OnYes);
        set(*No, call.No, call.OnNo);
        // The buttons' parent goes as well, or news would keep room for it.
        Yes->GetObject().Parent()->SetActive(call.Yes);
        Card->SetActive(true);
        Card->GetTransform().SetScale({SmallAtFirst, SmallAtFirst, 1});
        Tweens::Scale(Card->GetTransform(), 1, GrowTime);
        AudioCollection::UiOpenList();
    }

    // The lobby has its panels at the top, and what begins the game at the lower edge. An upright world has its
    // displays there: the card stands where the other banners do.
    void AnswerCard::TakePlace()
    {
        // Offsets from the corner chosen below, which is anchor and pivot at once. Y grows
        // upwards, so -284 lies below the top edge and 290 above the lower one.
        constexpr Vector2 top{60, -100}, underDisplays{14, -284}, underBanner{0, -240}, overButtons{-40, 290};
        constexpr float wide = 760, besideMap = 708;

        const bool isInLobby = UIController::I->ActiveUI() == EScreen::LobbyUI;
        const auto screen = Interface::Current().Size();
        const bool isUpright = UIController::IsInGame() && screen.Y > screen.X;
        const Vector2 corner = isInLobby ? Vector2{1, 0} : isUpright ? Vector2{0, 1} : Vector2{0.5F, 1};
        Card->SetAnchor(corner);
        Card->SetPivot(corner);
        Card->SetWidth(isUpright ? besideMap : wide);
        // The captain's words stand at the top, too.
        const bool isUnderBanner = !isInLobby && UIObjects::IsActive<NotificationPersonController>();
        // Under the captain's banner the card moves 240 further down: -100 becomes -340 on a wide
        // screen, -284 becomes -524 on an upright one. In the lobby it isn't moved.
        Card->SetPosition((isInLobby   ? overButtons
                           : isUpright ? underDisplays
                                       : top) +
                          (isUnderBanner ? underBanner : Vector2{}));
    }

    void AnswerCard::Answer(const std::function<void()>& action)
    {
        // The action runs while its call is still in front. Calls it may tell go to the back, so
        // Hide takes off the right one.
        if (action)
            action();
        Hide();
    }

    void AnswerCard::Hide(bool isOver)
    {
        Card->SetActive(false);
        if (isOver && !calls_.empty())
            calls_.pop_front();
    }
}
