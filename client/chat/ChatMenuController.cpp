/*
 * Runs the buttons beside the selected row of a list of people, and what the wide part of the
 * panel shows: a talk, a hero or the choice of a new level. Init has to come first, since it
 * stores the panel and listens to the server. State holds what is wanted, not what is already
 * seen: Show asks the server for another player's hero, and the answer or refusal is judged by the
 * State of that moment. The player's own hero is at hand and takes the same path without a
 * request. Clear drops State and the wide part's content, so whoever opens something new sets
 * State after it.
 */
#include "client/chat/ChatMenuController.h"

#include <algorithm>

#include "base/Records.h"
#include "client/chat/ChatController.h"
#include "client/chat/growth/LevelupTakeController.h"
#include "client/chat/messages/ChatSendController.h"
#include "client/chat/people/ChatUserItemController.h"
#include "client/core/Dock.h"
#include "client/core/player/ChatSaver.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/outfit/HeroNameController.h"
#include "client/heroes/outfit/HeroUIController.h"
#include "client/heroes/outfit/WeaponSwitcherController.h"
#include "client/heroes/overview/OverviewController.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/Attention.h"
#include "client/ui/LocalText.h"
#include "client/ui/MessageBox.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/people/FriendList.h"
#include "common/protocol/people/UserCharacter.h"
#include "common/protocol/requests/FriendCommand.h"
#include "common/protocol/requests/JumpToTerraRequest.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/SocialPacks.h"
#include "platform/interface/UprightPlace.h"

namespace Trelvane::Client
{
    RECORDS(ChatMenuController)

    namespace
    {
        constexpr float FadeTime = 0.5F;

        // While the player has no map of members, nobody counts as one.
        bool IsInBrigade(const std::string& player)
        {
            const auto& own = PlayerModel::I->SocialMapPlayers;
            return own && std::ranges::any_of(own->Players, [&](const auto& member) { return member->Id == player; });
        }

        void LockForASecond(Button& button)
        {
            button.SetInteractable(false);
            Dock::SetDelay(&button, 1,
                           [&button]
                           {
                               // The order matters: SwichButtons works out anew whether the gift
                               // and invitation buttons may be pressed, and unlocking after it
                               // would undo that. The other buttons get no such check, so this
                               // line is what frees them.
                               button.SetInteractable(true);
                               if (auto* menu = ChatMenuController::I())
                                   menu->ShowHideButtons(); // it may stand beside another player by now
                           });
        }
    }

    // Can return null, after logging an error, until Init has run; callers check the result.
    ChatMenuController* ChatMenuController::I()
    {
        if (!i_)
            Log::Error("ChatMenuController.I == null");
        return i_.Get();
    }

    void ChatMenuController::Init(ChatController& panel)
    {
        i_ = this;
        panel_ = &panel;
        ServerController::Game->OnFriendEvent.Add(this,
                                                  [this](const FriendChangeResult&)
                                                  {
                                                      ShowHideButtons(); // others move up to his finger
                                                      for (auto* button : GetObject().GetComponentsBelow<Button>())
                                                          if (button != ButtonChat.Get()) // which does no harm
                                                              button->RestUnderFinger(Attention::Surprise);
                                                  });
        ServerController::Game->OnReply.Add(this,
                                            [this](OperationCode code, bool isDone)
                                            {
                                                // Has to stand before the return below: a request
                                                // for a hero leaves no notice, so its refusal would
                                                // otherwise be lost and the wait animation would go
                                                // on.
                                                if (code == OperationCode::GetUserCharacter && !isDone)
                                                    OnNoHero();
                                                // One notice waits at a time. If an invitation is
                                                // sent before the gift is answered, it replaces the
                                                // gift's notice, and the reply to the gift then
                                                // shows nothing.
                                                if (!notice_ || notice_->Of != code)
                                                    return;
                                                const auto* words = isDone ? notice_->Done : notice_->Refused;
                                                MessageBox::I().Show(LocalText::Get(words), 5.0F);
                                                notice_.reset();
                                            });
        ServerController::Game->OnConnectToServer.Add(this,
                                                      [this] // it answers nothing that was asked before
                                                      {
                                                          WaitLodingAnimation->SetActive(false);
                                                          notice_.reset();
                                                      });
        ButtonJumpToTerra->SetActive(false);
        SetActive(false);
    }

    void ChatMenuController::OnWake()
    {
        BindButtons();
    }

    void ChatMenuController::OnEnable()
    {
        // The number of trophies decides whether ButtonGift can be pressed, so a change of
        // currency has to refresh the buttons.
        Listen(ServerController::Game->OnUpdateCurrency, &ChatMenuController::ShowHideButtons);
        ShowHideButtons();
    }

    void ChatMenuController::BindButtons()
    {
        using enum ERatingOrder;
        // The last argument is the button to lock, which needn't be the one pressed: accepting a
        // request sends Add and locks ButtonFriendAdd, cancelling one sends Remove and locks
        // ButtonFriendRemove.
        const auto act = [this](Button& button, EFriendCommand command, ERatingOrder list, Button* locked)
        {
            SceneComponentsExt::SetOnClick(button, [this, command, list, locked = Link(locked)]
                                           { SendUserAct(command, list, locked.Get()); });
        };
        act(*ButtonFriendAdd, EFriendCommand::Add, Friends, ButtonFriendAdd);
        act(*ButtonAcceptFrend, EFriendCommand::Add, Friends, ButtonFriendAdd);
        act(*ButtonFriendRemove, EFriendCommand::Remove, Friends, ButtonFriendRemove);
        act(*ButtonCancelFrend, EFriendCommand::Remove, Friends, ButtonFriendRemove);
        act(*ButtonAddFavorite, EFriendCommand::Add, Favorite, ButtonAddFavorite);
        act(*ButtonRemoveFavorite, EFriendCommand::Remove, Favorite, ButtonRemoveFavorite);
        act(*ButtonInviteToBrigada, EFriendCommand::Add, TitanBrigady, ButtonInviteToBrigada);
        SceneComponentsExt::SetOnClick(*ButtonChat, [this] { OnChatButtonClick(); });
        SceneComponentsExt::SetOnClick(*ButtonOpenArmor, [this] { OpenArmorButtonClick(); });
        SceneComponentsExt::SetOnClick(*ButtonGift,
                                       [this]
                                       {
                                           if (!SelectedItem)
                                               return;
                                           ServerController::Game->SendGift(SelectedItem->User->Id,
                                                                            ESocialPacks::LifeSocial);
                                           // The listener to OnReply in Init shows the first text
                                           // if the gift went through and the second if it was
                                           // refused.
                                           notice_ = {OperationCode::Gift, "ChatGiven", "ChatNotGiven"};
                                           ButtonGift->RestFor(1); // the new number of trophies would unlock it
                                       });
        SceneComponentsExt::AddOnClick(*ButtonJumpToTerra,
                                       [this]
                                       {
                                           if (SelectedItem)
                                               ServerController::Game->SendJumpToTerra(EJumpToTerra::Land,
                                                                                       SelectedItem->User->Id);
                                       });
    }

    // ---- the selected row ----

    void ChatMenuController::SelectItem(ChatUserItemController& item)
    {
        // A second click on the same row takes the selection back. The player's own row keeps the
        // menu inactive, so clicking it again selects it anew instead.
        if (SelectedItem.Get() == &item && IsActive()) // a list that folded up may have hidden the buttons
        {
            SelectedItem = nullptr;
            return FadeButtons(0);
        }
        SelectedItem = &item;
        ChatSendController::Title = item.Title();
        Chat->SetUser(item.User->Id);
        if (panel_->IsBackOpened())
        {
            // An open back follows the selection: a talk or a hero is replaced by that of the new
            // row. ClearPrefabPlace also forgets a talk that waited behind a speaker's hero.
            const auto state = State;
            ClearPrefabPlace();
            Show(state == EState::Levelup ? EState::Armor : state); // the choice is the player's own
        }
        // None of these buttons is meant for oneself. SelectedItem stays set all the same, and
        // Show compares its id to find that the own hero is wanted.
        if (item.User->Id == PlayerModel::Id())
            return SetActive(false);
        SetActive(true);
        StandBeside(item);
        FadeButtons(1);
        // Going from one row to another leaves the menu active, so OnEnable can't be relied on to
        // set the buttons for the new player.
        ShowHideButtons();
    }

    void ChatMenuController::FadeButtons(float to)
    {
        // A fade to 0 that is still running would end by hiding the menu, though another row has
        // been selected meanwhile.
        fading_.Kill();
        // The last argument is the opposite end: 0 when the buttons fade in to 1, and 1 when they
        // fade out to 0.
        fading_ = Tweens::FadeAll(GetObject(), to, FadeTime, 1 - to)
                      .OnDone(this,
                              [this, to]
                              {
                                  if (to == 0)
                                      SetActive(false);
                              });
    }

    // Only the height follows the row. It may lie past an end of the panel here; OnLateFrame
    // brings it back.
    void ChatMenuController::StandBeside(const ChatUserItemController& row)
    {
        auto& place = GetTransform();
        auto position = place.Position();
        position.Y = row.GetTransform().Position().Y;
        place.SetPosition(position);
    }

    // A row near an end of the list doesn't push the buttons off the panel.
    void ChatMenuController::OnLateFrame()
    {
        auto& area = *GetComponent<Rectangle>();
        const auto& panel = *GetObject().Parent()->GetComponent<Rectangle>();
        constexpr float beside = 100; // the button that closes the panel
        // Heights count downwards from 0. With buttons 200 high in a panel of 1000, half is 100
        // and Y stays between -900 and -200: -50 becomes -200, and -950 becomes -900. In a panel
        // too short for both limits the lowest one wins, as max is applied last.
        const float half = area.Height() / 2, lowest = half - panel.Height(), highest = -half - beside;
        if (const float y = std::max(std::min(area.Position().Y, highest), lowest); y != area.Position().Y)
            area.SetPosition({area.Position().X, y});
    }

    void ChatMenuController::ShowHideButtons()
    {
        if (SelectedItem && SelectedItem->User)
            SwichButtons(SelectedItem->Order, *SelectedItem->User);
    }

    // Having exactly the price is enough.
    bool ChatMenuController::HasTrofey() const
    {
        return PlayerModel::I->GetMoney(ECurrency::Trofey) >= PacksList::LifeSocial()->Price;
    }

    // The order o comes from the row and matters only for ButtonAddFavorite; which list counts as
    // the circle is settled by SelectedGroup.
    void ChatMenuController::SwichButtons(ERatingOrder o, const ChatUserResult& u)
    {
        const auto& circle = PlayerModel::I->Friends;
        const auto friendship = FriendListExt::GetFriendState(circle.Friends, u.Id);
        const auto favour = FriendListExt::GetFriendState(circle.Favorits, u.Id);
        const bool isMe = u.Id == PlayerModel::Id();
        const bool isListed =
            std::ranges::any_of(circle.Favorits, [&](const auto& known) { return known->Id == u.Id; });
        // An entry can still be in the list after it was removed, so for others being listed isn't
        // enough: with the state Removed, the button to add is offered again.
        const bool isNotFavourite = !isListed || (!isMe && favour == EFriendState::Removed);
        const bool isAsked = friendship == EFriendState::NeedApprove;  // the other one waits for the player's answer
        const bool isAsking = friendship == EFriendState::WaitApprove; // which the player can only take back
        const bool isStranger = friendship == EFriendState::None;
        const bool ofFriends = SelectedGroup == ERatingOrder::Friends, ofClans = SelectedGroup == ERatingOrder::Clans;
        const bool ofCircle = ofFriends || ofClans;

        // The same player gets different buttons by group. One who waits for an answer has Accept
        // and Cancel among friends or clans, but only Remove elsewhere. One whom the player has
        // asked has Cancel alone in the circle, and again Remove elsewhere.
        ButtonFriendAdd->SetActive(!ofCircle && !isMe && isStranger);
        ButtonFriendRemove->SetActive(ofCircle ? friendship == EFriendState::Friend : isMe || !isStranger);
        ButtonAcceptFrend->SetActive(ofCircle && isAsked);
        ButtonCancelFrend->SetActive(ofCircle && (isAsked || isAsking));
        ButtonAddFavorite->SetActive(!ofCircle && isNotFavourite && o != ERatingOrder::Friends);
        ButtonRemoveFavorite->SetActive(!ofCircle && !isNotFavourite);
        ButtonInviteToBrigada->SetActive(ofFriends);
        // The button is seen beside everyone in the friends' group, but works only for a confirmed
        // friend who isn't in the brigade yet, and only if the player has a SocialMap himself.
        ButtonInviteToBrigada->SetInteractable(friendship == EFriendState::Friend &&
                                               !PlayerModel::I->Player->SocialMap.empty() && !IsInBrigade(u.Id));
        ButtonOpenArmor->SetActive(!ofFriends);
        for (const auto& button : {ButtonGift, ButtonChat})
            button->SetActive(!isMe);
        ButtonGift->SetInteractable(HasTrofey());
    }

    // ---- what the buttons send ----

    void ChatMenuController::SendUserAct(EFriendCommand command, ERatingOrder list, Button* button)
    {
        if (!SelectedItem)
            return;
        ServerController::Game->SendFriendCommand({SelectedItem->User->Id, command, list});
        // Only an invitation is answered by a message; after the other commands OnFriendEvent
        // changes the buttons, which shows the result.
        if (list == ERatingOrder::TitanBrigady)
            notice_ = {OperationCode::FriendCommand, "ChatInvitationSent", "ChatNotInvited"};
        if (button)
            LockForASecond(*button);
    }

    // ---- the wide part ----

    bool ChatMenuController::ChatActive() const
    {
        return Chat->IsActive() && Chat->IsEnabled();
    }

    void ChatMenuController::Clear()
    {
        // With None, a hero that is still on its way finds no branch in OnGetUserCharacter and
        // isn't put into the wide part.
        State = EState::None;
        ClearPrefabPlace();
    }

    // Leaves State alone, unlike Clear. The overviews are only hidden along with their place and
    // used again, while the choice of a level is destroyed, since TryShowLevelup clones a new one
    // each time.
    void ChatMenuController::ClearPrefabPlace()
    {
        hasTalkBehind_ = false;
        panel_->PrefabPlace->SetActive(false);
        CloseChat();
        SceneComponentsExt::DestroyChilds<LevelupTakeController>(*panel_->PrefabPlace);
    }

    void ChatMenuController::OpenChat()
    {
        Chat->SetActive(true);
    }

    void ChatMenuController::CloseChat()
    {
        Chat->SetActive(false);
        panel_->ShowHideFilters(false, 0);
    }

    // Goes one step back: an open talk closes together with the back, a speaker's hero gives way
    // to the talk behind it, and anything else closes the back.
    void ChatMenuController::CloseView()
    {
        if (ChatActive())
            return OnChatButtonClick();
        // Must be read before Clear, which resets it.
        const bool hasTalk = hasTalkBehind_;
        Clear();
        if (!hasTalk)
            return panel_->CloseChatPanel();
        State = EState::Chat;
        OpenChat();
        ChatSaver::I().Read(ChatSendController::ChatID); // what has come meanwhile is there, too
    }

    void ChatMenuController::Show(EState state)
    {
        WaitLodingAnimation->SetActive(true);
        State = state;
        const bool isInLobby = panel_->ChatInLobby;
        // Even a talk asks for the hero first and opens when the server answers or refuses. State
        // is set before the request, because both handlers decide by it.
        if (SelectedItem && SelectedItem->User->Id != PlayerModel::Id())
            ServerController::Game->SendGetUserCharacter(SelectedItem->User->Id, SelectedItem->User->HeroName);
        else
        {
            Clear();
            // For oneself any wanted state becomes Armor, even Chat. It is set again because Clear
            // has just dropped it.
            State = EState::Armor;
            if (isInLobby || !TryShowLevelup())
            {
                // The same handler as for an answer, so it also stops the wait animation started
                // above. If TryShowLevelup takes over, it stops the animation itself.
                OnGetUserCharacter(PlayerModel::I->Character);
                if (auto* plate = NamePlate())
                    plate->ShowOwn();
                PlayerModel::I->UpdateCharacter(PlayerModel::I->Character, true);
            }
        }
        LeftOverviewPlace->SetActive(!isInLobby);
    }

    // The answer counts for what is wanted now: meanwhile the player may have closed the panel.
    void ChatMenuController::OnGetUserCharacter(const Ref<Character>& character)
    {
        WaitLodingAnimation->SetActive(false);
        if (!character)
            return;
        // Brings the buttons back for another player's row. ShowSpeaker drops the selection, so
        // they stay hidden beside the hero it asks for.
        if (SelectedItem && SelectedItem->User->Id != PlayerModel::Id())
            SetActive(true);
        if (State == EState::Armor || State == EState::Profile)
        {
            // The place has to be visible before the name plate is looked for, as NamePlate
            // ignores an overview that isn't active.
            panel_->PrefabPlace->SetActive(true);
            SetActiveOverviews(true);
            ShowCenterOverview(character);
            if (!panel_->ChatInLobby)
                ShowLeftOverview(character);
        }
        else if (State == EState::Chat)
            ShowTalk();
    }

    // There is a talk with him all the same.
    void ChatMenuController::OnNoHero()
    {
        WaitLodingAnimation->SetActive(false);
        if (State == EState::Chat)
            ShowTalk();
        else if (hasTalkBehind_)
            CloseView();
    }

    // With a narrow back the talk waits for the slide and opens from its callback.
    void ChatMenuController::ShowTalk()
    {
        if (panel_->IsBackOpened())
            OpenChat();
        else
            panel_->ShowChatPanel([this] { OpenChat(); });
    }

    // The view may have come with this answer, too late to hear of it.
    void ChatMenuController::OnGetUserCharacter(const UserCharacter& other)
    {
        OnGetUserCharacter(other.Character);
        if (auto* plate = NamePlate())
            plate->ShowOther(other);
    }

    // Null before the first hero is shown and while the overview is hidden, as it is during a
    // talk, so callers check it.
    HeroNameController* ChatMenuController::NamePlate() const
    {
        return CenterOverviewInstance && CenterOverviewInstance->IsActive()
                   ? CenterOverviewInstance->GetComponentBelow<HeroNameController>()
                   : nullptr;
    }

    void ChatMenuController::ShowCenterOverview(const Ref<Character>& c)
    {
        // Built and rearranged on first use; later heroes are only filled in. The lifting must not
        // run twice, as it adds a component to each part.
        if (!CenterOverviewInstance)
        {
            CenterOverviewInstance = Clone(CenterOverviewPrefab, {.Parent = CenterOverviewPlace});
            // Here an upright page is too narrow for them: they stand above it.
            const auto lift = [](Object& part, float fromRight, Vector2 size)
            {
                // Remembered so that a part which was hidden stays hidden after its place is set.
                const bool isShown = part.IsActiveSelf();
                part.SetActive(false); // until it knows its place
                auto& place = part.AddComponent<UprightPlace>();
                place.Anchor = EAnchor::TopRight;
                place.Position = {-fromRight, 102};
                place.Size = size;
                part.SetActive(isShown);
            };
            lift(*CenterOverviewInstance->OwnTools, 0, {300, 82});
            auto& plate = *CenterOverviewInstance->GetComponentBelow<HeroNameController>(true);
            // The exchange hands over the present offset and then advances it, so the three
            // buttons stand at 312, 394 and 476 from the right. Each is 78 wide, which leaves 4
            // between them.
            float fromRight = 312;
            for (const auto& button : {plate.HeroesButton, plate.HeroesNextButton, plate.HeroesPrevButton})
                lift(button->GetObject(), std::exchange(fromRight, fromRight + 82), {78, 78});
        }
        // An upright screen has no room for it beside the modules.
        if (auto* second = CenterOverviewInstance->GetComponentBelow<WeaponSwitcherController>(true))
            second->SetActive(UIPlayController::IsHorisontal);
        CenterOverviewInstance->OnGetUserCharacter(c);
    }

    void ChatMenuController::ShowLeftOverview(const Ref<Character>& c)
    {
        if (!LeftOverviewForChatInstance)
            LeftOverviewForChatInstance = Clone(LeftOverviewForChatPrefab, {.Parent = LeftOverviewPlace});
        LeftOverviewForChatInstance->Show(c);
    }

    // Reads i_ directly, because I() would log an error, while here a missing menu just means that
    // there is nothing to switch.
    void ChatMenuController::ShowLeftOverview(bool show)
    {
        if (i_ && i_->LeftOverviewForChatInstance)
            i_->LeftOverviewForChatInstance->SetActive(show);
    }

    void ChatMenuController::SetActiveOverviews(bool active)
    {
        // In the lobby the left overview is left alone, as OnGetUserCharacter doesn't fill it
        // there either.
        if (!panel_->ChatInLobby)
            Client::Show(LeftOverviewForChatInstance, active);
        Client::Show(CenterOverviewInstance, active);
    }

    // Instead of his own hero, while points wait to be given.
    bool ChatMenuController::TryShowLevelup()
    {
        // True means that the choice has taken the wide part, and Show then leaves out the hero.
        if (!PlayerModel::I->Character->IsNeedLevelup())
            return false;
        // The choice shares PrefabPlace with the heroes, so an overview left on would appear
        // together with it.
        SetActiveOverviews(false);
        State = EState::Levelup;
        LevelupInstance = Clone(LevelupPrefab, {.Parent = panel_->PrefabPlace});
        LevelupInstance->Show();
        LevelupInstance->OnSelected = [this] { ShowArmor(); };
        // Show has started the animation, but nothing was asked of the server, so no answer would
        // stop it.
        WaitLodingAnimation->SetActive(false);
        panel_->PrefabPlace->SetActive(true);
        return true;
    }

    void ChatMenuController::ShowArmorForce(const Action& d)
    {
        // The callback may be empty, as when OpenArmorButtonClick passes nullptr, and calling an
        // empty std::function throws.
        const auto then = [d]
        {
            if (d)
                d();
        };
        Clear();
        State = EState::Armor;
        if (panel_->IsBackOpened())
        {
            Show(EState::Armor);
            return then();
        }
        // A narrow back widens first; the hero is asked for, and the callback run, only when the
        // slide has ended.
        panel_->ShowChatPanel(
            [this, then]
            {
                ShowArmor();
                then();
            });
    }

    // Shows the hero of someone known only by id, over a talk that is to come back. Show can't
    // serve here: without a selected row it would take the player's own hero.
    void ChatMenuController::ShowSpeaker(const std::string& id)
    {
        SelectedItem = nullptr;
        CloseMenu();
        Clear();
        // Set after Clear, which resets it. CloseView and OnNoHero use it to return to the talk.
        hasTalkBehind_ = true;
        State = EState::Armor;
        LeftOverviewPlace->SetActive(!panel_->ChatInLobby);
        WaitLodingAnimation->SetActive(true);
        ServerController::Game->SendGetUserCharacter(id, "");
    }

    // ---- buttons ----

    void ChatMenuController::OnChatButtonClick(const std::string& user, EMessageType ctype)
    {
        Chat->ChatType = ctype;
        Tweens::Kill(*BackImage);
        Clear();
        // Takes the id by value, since it may run only after the slide. Until then State stays
        // None from Clear, so a hero that arrives meanwhile doesn't cover the talk.
        const auto open = [this, user]
        {
            currentChat = user;
            Chat->SetUser(user);
            OpenChat();
            State = EState::Chat;
        };
        if (panel_->IsBackOpened())
            open();
        else
            panel_->ShowChatPanel(open);
    }

    void ChatMenuController::OnChatButtonClick()
    {
        Tweens::Kill(*BackImage);
        Chat->ChatType = EMessageType::Private;
        // Works as a switch: pressed during a talk, the button closes it together with the back
        // instead of asking for it again.
        if (ChatActive())
        {
            State = EState::None;
            CloseChat();
            return panel_->CloseChatPanel();
        }
        Clear();
        if (SelectedItem) // another chat may have been opened since
        {
            ChatSendController::Title = SelectedItem->Title();
            Chat->SetUser(SelectedItem->User->Id);
        }
        Show(EState::Chat);
    }

    void ChatMenuController::OpenArmorButtonClick()
    {
        LockForASecond(*ButtonOpenArmor); // as long as the panel slides; it may be closed before it is open
        // Goes by the wanted State, so a second click closes the back even if the hero hasn't
        // arrived yet.
        if (State != EState::Armor)
            return ShowArmorForce(nullptr);
        Clear();
        panel_->CloseChatPanel();
    }
}
