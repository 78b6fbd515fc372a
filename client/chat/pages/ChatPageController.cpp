/*
 * Asks the server for one group of players and shows them as rows while the page is open.
 * OpenClose drives it: opening closes the open neighbours and sends a query through GetUserList,
 * and the reply comes in through OnUserListEvent, which replaces the rows and fits the height.
 * Group and isOpened_ decide whether a reply is taken, while Order and isSearching_ carry the last
 * request over to it. Show must come before the first request, as it sets the group and the row
 * template. The player's own pinned row is shared by the pages through ChatController::MainPlayer.
 */
#include "client/chat/pages/ChatPageController.h"

#include <algorithm>

#include "base/Records.h"
#include "client/chat/ChatController.h"
#include "client/chat/ChatMenuController.h"
#include "client/chat/pages/ChatSortController.h"
#include "client/chat/people/ChatUserItemController.h"
#include "client/core/player/ChatSaver.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/ui/LocalText.h"
#include "common/player/Player.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/people/FriendList.h"
#include "common/protocol/people/Referer.h"
#include "common/protocol/requests/UserListQuery.h"
#include "common/protocol/results/FriendChangeResult.h"
#include "common/protocol/results/UserListResult.h"
#include "common/texts/MemberTexts.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Client
{
    RECORDS(ChatPageController)

    namespace
    {
        ChatController& Panel(const ChatPageController& page)
        {
            // The result is used unchecked, so a page has to stand somewhere below a
            // ChatController.
            return *page.GetComponentAbove<ChatController>();
        }
    }

    void ChatPageController::Show(ERatingOrder r, Object& root, const Link<ChatUserItemController>& chatUser)
    {
        Group = r;
        // Reads Group when it is called, so a change of language gives the title of the group that
        // the page has by then.
        const auto showTitle = [this] { Title->Content = StringExtensions::ToUpper(TextLocalExt::GetText(Group)); };
        showTitle();
        PlayerOptionsExt::OnLanguage.Add(this, showTitle);
        GroupRoot = &root;
        ChatUserItemPrefab = chatUser;
        // The pinned row is shared, so it is made just when none exists yet.
        if (r == ERatingOrder::Rating && !ChatController::MainPlayer)
            AddMainPlayerItem();
        CreateInformer();
    }

    void ChatPageController::OnEnable()
    {
        Listen(ServerController::Game->OnUserListEvent, &ChatPageController::OnUserListEvent);
        Listen(ServerController::Game->OnFriendEvent, &ChatPageController::OnFriendEvent);
        // The words still in the search field go along, so the list that comes back agrees with
        // what the field shows.
        if (isOpened_ && ChatUserItemRoot && Group != ERatingOrder::Rating) // whose section opens it anew
            GetUserList(Order, sortir_ ? sortir_->InputField->Content() : "", true);
    }

    // ---- the player's own row ----

    void ChatPageController::AddMainPlayerItem()
    {
        // Its parent is the page and not ChatUserItemRoot, so ClearUsers, which destroys all
        // children of that root, leaves it alone.
        auto& own = *Clone(ChatUserItemPrefab, {.Parent = &GetObject()});
        ChatController::MainPlayer = &own;
        own.ShowMainPlayer(ERatingOrder::CP, [this] { MainPlayer_OnClick(); });
        // Hidden until a reply has come and ShowHideMainPlayer can tell whether it is needed.
        own.SetActive(false);
        Panel(*this).ChatMenu->SelectItem(own);
    }

    void ChatPageController::MainPlayer_OnClick()
    {
        // Unlike the request made on opening, this one does not ask for the same level, and it
        // drops the search words.
        GetUserList(ChatSortController::CurrentSortOrder, "", false);
    }

    // In the rating he sees his place also when he is not among the best.
    void ChatPageController::ShowHideMainPlayer()
    {
        const auto isOwn = [](const auto& row) { return row->UserId == PlayerModel::Id(); };
        // The pinned row gives way when the list already has a row with his id, so he is not shown
        // twice.
        if (ChatController::MainPlayer)
            ChatController::MainPlayer->SetActive(Group == ERatingOrder::Rating &&
                                                  std::ranges::none_of(UserItems, isOwn));
    }

    void ChatPageController::HideMainPlayer()
    {
        if (ChatController::MainPlayer)
            ChatController::MainPlayer->SetActive(false);
    }

    void ChatPageController::CreateInformer()
    {
        const bool hasFriends = Group == ERatingOrder::Friends;
        auto* head = GetObject().Child("TopImage");
        if (head && (hasFriends || Group == ERatingOrder::Sosedy))
            Panel(*this).CreateInformer(*head, hasFriends ? EEventInformer::ChatFriends : EEventInformer::ChatSosedy);
    }

    // ---- folding ----

    void ChatPageController::SetOpened(bool isOpened)
    {
        // Listeners are told before the field changes: within the event IsOpened still gives the
        // old state, so they must go by the argument.
        OnOpenClose(isOpened);
        isOpened_ = isOpened;
    }

    void ChatPageController::OpenClose(bool open)
    {
        Body->SetActive(open);
        // Comes before Rotate, which reads the new state, and before the request, whose reply is
        // dropped by a page that is not open.
        SetOpened(open);
        Panel(*this).ChatMenu->CloseMenu();
        if (open)
            Open();
        else
            ForceClose();
        // Waits until the body is switched and, on closing, the rows are cleared, so that the
        // layout is worked out from the final state.
        LayoutGroup::Rebuild(GetObject());
        Rotate();
        AudioCollection::UiOpenList();
    }

    void ChatPageController::Open()
    {
        // Neighbours are found through the common parent. One that was never given a GroupRoot by
        // Show closes nobody.
        if (GroupRoot)
            for (const auto& neighbour : GroupRoot->Children())
                if (auto* page = neighbour->GetComponent<ChatPageController>(); page && page != this && page->isOpened_)
                    page->Close();
        if (ChatUserItemRoot)
            GetUserList(ERatingOrder::CP, "", true);
    }

    // The quiet way to fold, for a page that gives way to another: the menu, the layout and the
    // sound are left to the OpenClose of the page being opened.
    void ChatPageController::Close()
    {
        SetOpened(false);
        Body->SetActive(false);
        Rotate();
        ForceClose();
    }

    void ChatPageController::ForceClose()
    {
        // A page that is only a lid has no rows, no view and no pinned row to put away.
        if (!ChatUserItemRoot)
            return;
        ClearUsers();
        SetViewHeight(0);
        HideMainPlayer();
    }

    void ChatPageController::Rotate()
    {
        OpenButtonImage->GetTransform().SetLocalAngles({isOpened_ ? 180.0F : 0.0F, 0, 0});
    }

    void ChatPageController::SetViewHeight(float height)
    {
        if (ScrollView)
            ScrollView->SetHeight(height);
    }

    // ---- the players ----

    void ChatPageController::ClearUsers()
    {
        // The links go first, so that UserItems does not hold rows that are being destroyed.
        UserItems.clear();
        ChatUserItemRoot->DestroyChildren();
    }

    void ChatPageController::GetUserList(ERatingOrder order, const std::string& filtr, bool sameLvl)
    {
        Panel(*this).ChatMenu->SelectedGroup = Group;
        // Order and isSearching_ are kept because the handler of the reply reads them: the first
        // to show the rows, the second to decide on writers and on the text for an empty list.
        Order = order;
        isSearching_ = !filtr.empty();
        UserListQuery query;
        query.Count = UserLoadCount;
        query.SameLevel = sameLvl;
        query.Group = Group;
        query.Order = order;
        query.Filtr = filtr;
        ServerController::Game->SendGetUserList(query);
    }

    void ChatPageController::OnUserListEvent(const UserListResult& users)
    {
        // The event reaches all listening pages, so a reply for another group is passed over, as
        // is one that comes after the page was folded.
        if (users.Group != Group || !isOpened_ || !ChatUserItemRoot)
            return;
        auto& menu = *Panel(*this).ChatMenu;
        // The id is copied before ClearUsers destroys the row. It is the one thing by which the
        // same player can be found among the new rows.
        const auto selected = menu.SelectedItem ? menu.SelectedItem->UserId : "";
        // True at first just when the selected row is one of this page's. If the reply brings him
        // again, the selection moves to his new row; otherwise the menu is closed, as its row is
        // gone. A selection in another list is not lost.
        bool isLost = std::ranges::find(UserItems, menu.SelectedItem) != UserItems.end();
        ClearUsers();
        for (const auto& user : users.Players)
            if (auto& row = AddUserItem(user); row.UserId == selected)
            {
                menu.SelectedItem = &row;
                isLost = false;
            }
        // In a search, writers whose names do not fit the words would stand among the results.
        if (!isSearching_)
            AddWriters();
        if (isLost)
            menu.CloseMenu();
        if (users.MainPlayer && ChatController::MainPlayer)
            ChatController::MainPlayer->Show(users.MainPlayer, true, Order);
        // The bar is made at the first reply and must come before FitView, since it takes its own
        // height from the limit used there.
        if (!sortir_)
            CreateSortir();
        FitView();
        ShowNobody();
        // Looks through UserItems, so it has to wait until the new rows are in.
        ShowHideMainPlayer();
    }

    // The list holds the strongest only. Whoever has written something that is not read has to be found, too.
    void ChatPageController::AddWriters()
    {
        const auto& circle = PlayerModel::I->Friends;
        const auto isOfGroup = [&](const std::string& id)
        {
            const bool isFriend = FriendListExt::GetFriendState(circle.Friends, id) == EFriendState::Friend;
            // A neighbour who is also a friend counts as a friend only, so he is not added to both
            // lists. For other groups this is false, and nobody is added.
            return Group == ERatingOrder::Friends
                       ? isFriend
                       : Group == ERatingOrder::Sosedy && !isFriend && std::ranges::count(circle.Sosedy, id) > 0;
        };
        for (const auto& [chat, count] : ChatSaver::I().Unread())
        {
            const auto isHis = [&chat](const auto& row) { return row->UserId == chat; };
            // Skips those whom the server has already sent, so nobody gets a second row.
            if (count < 1 || !isOfGroup(chat) || std::ranges::any_of(UserItems, isHis))
                continue;
            // Ends as the last message in the chat's order that he wrote himself; the player's own
            // answers are passed over. Without one there is nothing to build a row from.
            Ref<ChatMessage> last;
            for (const auto& [id, message] : ChatSaver::I().GetMessages(chat))
                if (message->OwnerId == chat)
                    last = message;
            if (!last)
                continue;
            auto& row = *Clone(ChatUserItemPrefab, {.Parent = ChatUserItemRoot});
            row.Show(*last, [] {});
            row.CloseButton->SetActive(false);
            // Puts him on top of the list on the screen, while UserItems takes him at its end: the
            // two orders differ from here on.
            row.GetObject().SetSiblingIndex(0);
            UserItems.emplace_back(&row);
        }
    }

    void ChatPageController::ShowNobody()
    {
        if (!Nobody)
            return;
        Nobody->SetActive(UserItems.empty());
        // A search and the rating share one text. Otherwise the key is made from the group's name,
        // as "ChatNobodyFriends", so a group shown here needs a text of its own.
        if (UserItems.empty())
            Nobody->Content = LocalText::Get(
                isSearching_ || Group == ERatingOrder::Rating ? "ChatNobodyFound" : "ChatNobody" + NameOf(Group));
    }

    void ChatPageController::FitView()
    {
        // MinUserListHeight works as the upper limit. With the bar in place it is 640 - 104 = 536:
        // eight rows take 504, while nine would take 567 and are held to 536.
        SetViewHeight(
            static_cast<float>(std::min(MinUserListHeight, UserItemHeight * static_cast<int>(UserItems.size()))));
    }

    ChatUserItemController& ChatPageController::AddUserItem(const Ref<ChatUserResult>& user)
    {
        auto& row = *Clone(ChatUserItemPrefab, {.Parent = ChatUserItemRoot});
        // A click on his own row in the list does the same as one on the pinned row.
        if (ServerComponentsExt::IsMainPlayer(*user))
            row.OnClick.Add(this, &ChatPageController::MainPlayer_OnClick);
        row.Show(user, true, Order);
        UserItems.emplace_back(&row);
        const auto& inviter = PlayerModel::I->Player->Account.Referer;
        // This list can hold the one who invited the player as well as those he invited, and
        // purple sets the inviter apart.
        if (Group == ERatingOrder::Referrals)
            row.SetColor(inviter && inviter->Id == user->Id ? Colors::Purple : Colors::PinkColor);
        return row;
    }

    void ChatPageController::OnFriendEvent(const FriendChangeResult& user)
    {
        if (!user.User || !isOpened_ || !ChatUserItemRoot)
            return;
        // Looks for a row that he already has, so that news about a listed player changes it
        // instead of adding another.
        const auto known =
            std::ranges::find_if(UserItems, [&](const auto& row) { return row && row->UserId == user.User->Id; });
        const bool isListed = known != UserItems.end();
        auto& row = isListed ? **known : AddUserItem(user.User);
        if (isListed) // the news doesn't know his place here, nor what this list goes by
        {
            // Works on a copy, so the event's own data stays as it came. Rating and Result are
            // carried over from the old row before Show replaces what it displays.
            const auto shown = MakeRef<ChatUserResult>(*user.User);
            shown->Rating = row.User->Rating;
            shown->Result = row.User->Result;
            row.Show(shown, true, Order);
        }
        // A row may have been added, which changes the height and may end the empty state.
        FitView();
        ShowNobody();
        constexpr float pulse = 1.1F, time = 0.4F;
        SceneComponentsExt::DOScaleAnimation(row.Portret->GetTransform(), 3, pulse, time);
    }

    void ChatPageController::CreateSortir()
    {
        sortir_ = Clone(SortirowkaPrefab, {.Parent = &GetObject()});
        sortir_->GetObject().SetSiblingIndex(SortirPlace);
        sortir_->Init(*this);
        sortir_->SetActive(true);
        // Lowers the limit for good, so this must run once for a page; the caller sees to it by
        // checking sortir_.
        MinUserListHeight -= SortirSize;
        // Goes by the argument, as isOpened_ is still the old one during the event.
        OnOpenClose.Add(this, [this](bool isOpened) { sortir_->SetActive(isOpened); });
    }
}
