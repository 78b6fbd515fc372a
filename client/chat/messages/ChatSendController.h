#pragma once

#include <deque>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "base/Ref.h"
#include "client/core/Statics.h"
#include "common/protocol/OperationCode.h"
#include "common/protocol/people/EMessageType.h"
#include "platform/interface/Button.h"
#include "platform/interface/ScrollView.h"
#include "platform/interface/TextInput.h"

namespace Trelvane::Common
{
    struct ChatMessage;
    struct SocialMapPlayer;
    struct SocialMapPlayers;
}

namespace Trelvane::Client
{
    struct ChatCell;
    struct IListVievModelData;
    struct PooledListView;

    // The message box: shows one chat, adds what is said there, and sends what the player writes. There are several
    // on the screens; which chat is open is one thing for all of them. Who opens a chat sets the kind of message
    // first, then calls SetUser.
    struct ChatSendController : Component
    {
        using Messages = std::vector<Ref<ChatMessage>>;

        static constexpr size_t MaxsMessagesCount = 100; // the latest ones

        static inline std::string ChatID; // of the open chat: a player's, or that of a room
        static inline std::string Title;  // what the player knows it by; who opens it says so

        bool isPooloble = false; // a pooled list, else a cell for each message
        Link<PooledListView> ListView;
        Required<TextInput> Field;
        Required<Object> Root; // the cells' parent
        Required<ScrollView> Scroll;
        Required<ChatCell> Prefab;
        Link<Button> _scrollBtn;
        Link<Text> ChatTypeT, SendText, EnterText; // the title, and two fixed words

        FIELDS_AFTER(Component, isPooloble, ListView, Field, Root, Scroll, Prefab, _scrollBtn, ChatTypeT, SendText,
                     EnterText)
        OPERATIONS(&ChatSendController::SendMessage, &ChatSendController::DoScroll)

        EMessageType ChatType = EMessageType::Private; // of what is sent
        Messages All;                                  // that are shown

        void SetUser(const std::string& chatId); // opens that chat
        void SetChat(const std::string& id);     // shows it, as soon as the box itself is seen, and marks it read
        void GetHistory(const SocialMapPlayer& pl, SocialMapPlayers& pp); // what is told about a player
        void SendMessage();
        void SetHideSystemMessages(bool isShown);
        void DoScroll(); // to the latest message

        void OnWake() override;
        void OnEnable() override;
        void OnFrame() override;
        void OnDestroy() override;

    private:
        float Room() const { return Root->GetComponent<Rectangle>()->Width(); }
        void OnChatMessageEvent(const ChatMessage& message);
        static void OnReply(OperationCode code, bool isDone);
        static void OnDisconnect();
        static void GiveBack(const std::string& chat, const std::string& text);
        void ShowDraft();
        void KeepDraft();
        void ShowMessages(Messages messages);
        void ShowHideSystemMessages();
        ChatCell& SetPrefab(const Ref<ChatMessage>& message);
        void ShowPooled();
        static Routine ScrollDown(Link<ChatSendController> box);

        static inline std::deque<std::pair<std::string, std::string>> unanswered_; // chats and texts
        static inline std::map<std::string, std::string> drafts_;                  // by chat: written, and not sent
        static inline Link<ChatSendController> open_;                              // which has shown a chat last
        static inline const Statics resets_{Statics::EScope::Player, ChatID, Title, unanswered_, drafts_, open_};

        std::vector<Ref<IListVievModelData>> dataList_;
        std::vector<Link<ChatCell>> chatCells_;
        std::string shown_;   // the chat that it is for
        std::string waiting_; // a chat that was opened while the box was not seen
        float room_ = 0;      // for which the cells have broken their lines
        bool showSystemMessages_ = true;
    };
}
