#pragma once

#include <vector>

#include "base/Event.h"
#include "base/Ref.h"
#include "common/protocol/people/ERatingOrder.h"
#include "platform/interface/Rectangle.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct ChatUserResult;
    struct FriendChangeResult;
    struct UserListResult;
}

namespace Trelvane::Client
{
    struct ChatSortController;
    struct ChatUserItemController;

    // A list of players that folds out under its head: one group of them, as the server orders them. Of a section only
    // one is open. A page without a place for rows is only a lid for what lies in it.
    struct ChatPageController : Component
    {
        static constexpr int UserItemHeight = 63;
        static constexpr int UserLoadCount = 20; // players in a request
        static constexpr int SortirSize = 104;   // height of the bar that orders them
        static constexpr int SortirPlace = 1;    // under the head

        Link<ChatSortController> SortirowkaPrefab;
        Required<Rectangle> OpenButtonImage; // the arrow of the head
        Required<Object> Body;
        Link<Object> ChatUserItemRoot;
        Link<Rectangle> ScrollView;
        Link<Text> Title;
        Link<Text> Nobody; // what to do while the list is empty
        ERatingOrder Group = ERatingOrder::None;

        FIELDS_AFTER(Component, SortirowkaPrefab, OpenButtonImage, Body, ChatUserItemRoot, ScrollView, Title, Nobody,
                     Group)
        OPERATIONS(&ChatPageController::OnOpenCloseButtonClick)

        Event<bool> OnOpenClose;
        ERatingOrder Order = ERatingOrder::None; // of the last request
        std::vector<Link<ChatUserItemController>> UserItems;
        int MinUserListHeight = 640;
        Link<Object> GroupRoot; // the parent of all pages of the section
        Link<ChatUserItemController> ChatUserItemPrefab;

        bool IsOpened() const { return isOpened_; }

        void Show(ERatingOrder r, Object& root, const Link<ChatUserItemController>& chatUser);
        void OpenClose(bool open);
        void OnOpenCloseButtonClick() { OpenClose(!isOpened_); }
        void Close();
        void GetUserList(ERatingOrder order, const std::string& filtr, bool sameLvl);

        void OnEnable() override;

    private:
        void SetOpened(bool isOpened);
        void Open();
        void ForceClose();
        void ClearUsers();
        void CreateInformer();
        void AddMainPlayerItem();
        void MainPlayer_OnClick();
        void ShowHideMainPlayer();
        void HideMainPlayer();
        void CreateSortir();
        void Rotate();
        void SetViewHeight(float height);
        void FitView();
        void AddWriters();
        void ShowNobody();
        ChatUserItemController& AddUserItem(const Ref<ChatUserResult>& user);
        void OnUserListEvent(const UserListResult& users);
        void OnFriendEvent(const FriendChangeResult& user);

        Link<ChatSortController> sortir_;
        bool isOpened_ = false;
        bool isSearching_ = false; // for a name
    };
}
