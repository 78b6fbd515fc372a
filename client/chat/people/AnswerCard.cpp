#include "client/chat/people/AnswerCard.h"

#include "base/Records.h"
#include "client/chat/people/Invitations.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/core/start/LoadingSystem.h"
#include "client/quests/NotificationPersonController.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "common/player/Player.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/people/News.h"
#include "common/protocol/people/SocialInvite.h"
#include "common/protocol/requests/FriendCommand.h"
#include "common/protocol/requests/UserListQuery.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/protocol/results/FriendChangeResult.h"
#include "common/protocol/results/UserListResult.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{
    RECORDS(AnswerCard)

    namespace
    {
        constexpr float NewsTime = 9; // of what needs no answer
        constexpr float FromTop = 100, UnderBanner = 340;
        constexpr float GrowTime = 0.2F, SmallAtFirst = 0.9F;

        EFriendState FriendshipWith(const std::string& id)
        {
            return FriendListExt::GetFriendState(PlayerModel::I->Friends.Friends, id);
        }
    }

    void AnswerCard::OnWake()
    {
        I = this;
        Card->SetActive(false);
        Close->OnClick.Add(this, [this] { Hide(); });
        ServerController::Game->OnUserListEvent.Add(this, &AnswerCard::OnUserList);
        ServerController::Game->OnFriendsEvent.Add(this, [] { AskForFriends(false); });
        ServerController::Game->OnSocialInvites.Add(&Invitations::Hear);
        GameEvents::OnBattleStart.Add(this, &AnswerCard::CallHome);
    }

    // ---- who calls ----

    void AnswerCard::Tell(Call call)
    {
        calls_.push_back(std::move(call));
    }

    void AnswerCard::Tell(const FriendChangeResult& change, EFriendState before)
    {
        if (!change.User || !change.Friend)
            return;
        const auto& user = *change.User;
        const auto state = change.Friend->State;
        if (change.Group == EFriendGroup::Friend && state == EFriendState::NeedApprove)
            AskFriendship(user);
        else if (change.Group == EFriendGroup::Friend && state == EFriendState::Friend &&
                 before == EFriendState::WaitApprove)
            Tell({.From = user.Hero, .Words = LocalText::Get("ChatIsFriend", News::Named(user.HeroName))});
        else if (change.Group == EFriendGroup::Invite && state != EFriendState::Removed)
            Invite(user, std::dynamic_pointer_cast<SocialInvite>(change.Friend));
    }

    void AnswerCard::Invite(const ChatUserResult& user, const Ref<SocialInvite>& invite)
    {
        if (invite)
            Tell({.From = user.Hero,
                  .Words = LocalText::Get("ChatInvited", News::Named(user.HeroName)),
                  .Yes = "ChatFollow",
                  .No = "ChatRefuse",
                  .OnYes = [invite] { Invitations::Follow(invite); },
                  .OnNo = [invite] { Invitations::Decline(invite); }});
    }

    // The land lives on below the neighbours' map.
    void AnswerCard::CallHome()
    {
        const auto isAway = []
        {
            const auto page = UIController::I ? UIController::I->SubScreen() : ESubScreen::None;
            return PlayerLinks::IsBattle && (page == ESubScreen::SocialMap || page == ESubScreen::SocialMapTitan);
        };
        if (!isAway())
            return;
        Call call{.From = EMob::Capitan,
                  .Words = LocalText::Get("SocialAttacked"),
                  .Yes = "SocialToLand",
                  .OnYes =
                      []
                  {
                      if (const auto& map = SocialMapUIController::I)
                          map->Close();
                  },
                  .IsOpen = isAway};
        Hide(false);
        calls_.push_front(std::move(call));
    }

    void AnswerCard::AskFriendship(const ChatUserResult& user)
    {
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

    // The list of friends has no names: the server is asked for them.
    void AnswerCard::AskForFriends(bool again)
    {
        if (again)
            heard_.clear();
        const auto isNew = [](const auto& known)
        { return known->State == EFriendState::NeedApprove && !heard_.contains(known->Id); };
        if (!I || std::ranges::none_of(PlayerModel::I->Friends.Friends, isNew))
            return;
        UserListQuery query;
        query.Group = ERatingOrder::Friends;
        query.Order = ERatingOrder::CP;
        ServerController::Game->SendGetUserList(query);
    }

    void AnswerCard::OnUserList(const UserListResult& list)
    {
        if (list.Group == ERatingOrder::Friends)
            for (const auto& user : list.Players)
                if (FriendshipWith(user->Id) == EFriendState::NeedApprove)
                    AskFriendship(*user);
    }

    // ---- the card ----

    // Everywhere but where the player sees no screen of his own yet, or plays the story.
    bool AnswerCard::IsQuiet()
    {
        return PlayerModel::IsPlayer && UIController::I && !LoadingSystem::I && !PlayerModel::IsTutorial();
    }

    void AnswerCard::OnFrame()
    {
        if (calls_.empty() || !IsQuiet())
            return Card->SetActive(false);
        const auto& call = calls_.front();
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
        hidesAt_ = Clock::UnscaledSeconds() + (call.Yes ? ShowTime : NewsTime);
        Portrait->Sprite = ImageExt::GetSprite(call.From);
        Words->Content = call.Words;
        const auto set = [this](Button& button, const char* words, const std::function<void()>& action)
        {
            button.SetActive(words);
            if (words)
                button.GetComponentBelow<Text>(true)->Content = LocalText::Get(words);
            SceneComponentsExt::SetOnClick(button, [this, action] { Answer(action); });
        };
        set(*Yes, call.Yes, call.OnYes);
        set(*No, call.No, call.OnNo);
        Yes->GetObject().Parent()->SetActive(call.Yes);
        // The captain's words stand at the top, too.
        const bool isUnder = UIObjects::IsActive<NotificationPersonController>();
        Card->SetPosition({Card->Position().X, isUnder ? -UnderBanner : -FromTop});
        Card->SetActive(true);
        Card->GetTransform().SetScale({SmallAtFirst, SmallAtFirst, 1});
        Tweens::Scale(Card->GetTransform(), 1, GrowTime);
        AudioCollection::UiOpenList();
    }

    void AnswerCard::Answer(const std::function<void()>& action)
    {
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
