/*
 * Runs the message box: loads a stored chat, adds what arrives for it and sends what the player
 * types. SetUser sets the target for all boxes; SetChat waits until its box is active, then swaps
 * the drafts, shows the messages and marks the chat as read. A sent text leaves the field at once
 * and queues for its reply, and a refused one returns to the draft of its chat. Target, title,
 * queue and drafts are shared by the boxes, while the shown chat and its cells belong to each.
 */
#include "client/chat/messages/ChatSendController.h"

#include <algorithm>

#include "base/Records.h"
#include "base/Trimmed.h"
#include "client/chat/messages/ChatCell.h"
#include "client/chat/messages/ChatCellData.h"
#include "client/core/Dock.h"
#include "client/core/player/ChatSaver.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/MessageBox.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/UIController.h"
#include "common/player/Times.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/people/ChatMessages.h"
#include "common/protocol/people/ChatMessagesList.h"
#include "common/protocol/people/News.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/util/Saver.h"
#include "platform/input/Input.h"

namespace Trelvane::Client
{
    RECORDS(ChatSendController)

    namespace
    {
        // Gives a list of its own, so that callers can cut and sort it without changing what
        // ChatSaver holds.
        ChatSendController::Messages Stored(const std::string& chat)
        {
            ChatSendController::Messages messages;
            for (const auto& [id, message] : ChatSaver::I().GetMessages(chat))
                messages.push_back(message);
            return messages;
        }
    }

    void ChatSendController::OnWake()
    {
        ServerController::Game->OnChatMessageEvent.Add(this, &ChatSendController::OnChatMessageEvent);
        // What was said while the connection was lost comes together.
        ServerController::Game->OnChatMessageListEvent.Add(
            this,
            [this](const ChatMessagesList& list)
            {
                const auto isHere = [this](const auto& message)
                { return message->GetChatPath(PlayerModel::Id()) == shown_; };
                // One message of the shown chat is enough: the chat is then loaded anew as a whole
                // instead of being added to piece by piece.
                if (IsActive() && !shown_.empty() && std::ranges::any_of(list.Messages, isHere))
                    SetChat(shown_);
            });
        // These handlers are static and work on a shared queue. If each waking box added them once
        // more, a single reply would take several texts off the queue. Removing first leaves one
        // handler, however many boxes wake.
        const auto hearOnce = [](auto& event, auto handler) // for all boxes
        {
            event.Remove(handler);
            event.Add(handler);
        };
        hearOnce(ServerController::Game->OnReply, &ChatSendController::OnReply);
        hearOnce(ServerController::Game->OnDisconnect, &ChatSendController::OnDisconnect);
        if (_scrollBtn)
        {
            _scrollBtn->SetActive(isPooloble);
            _scrollBtn->OnClick.Add(this, &ChatSendController::DoScroll);
        }
        const auto showWords = [this]
        {
            if (SendText)
                SendText->Content = LocalText::Get("ChatSend");
            if (EnterText)
                EnterText->Content = LocalText::Get("ChatEnterText");
        };
        showWords();
        PlayerOptionsExt::OnLanguage.Add(this, showWords);
        // Only the field that the player writes in ends so: another copy of the box sends nothing.
        Field->OnEnd.Add(this,
                         [this](const std::string&)
                         {
                             // Editing may end in other ways than by Return; only that key sends.
                             if (!Input::WentDown(EKey::Return))
                                 return;
                             SendMessage();
                             Field->Activate(); // at once: his next letter may come in this frame
                         });
    }

    void ChatSendController::OnEnable()
    {
        // The id is moved out of waiting_ first: SetChat takes it by reference and clears
        // waiting_, which would empty the id under its hands.
        if (const auto chat = std::exchange(waiting_, ""); !chat.empty())
            SetChat(chat);
    }

    // The screen may have been turned.
    void ChatSendController::OnFrame()
    {
        // Looks at the width in each frame, but goes on only when it has changed, say from 600 to
        // 900.
        if (const float room = Room(); std::exchange(room_, room) == room)
            return;
        // The cell gets a copy of its own reference, because Show assigns to the member that it
        // would otherwise be reading from. Links to cells that are gone are skipped.
        for (const auto& cell : chatCells_)
            if (cell)
                cell->Show(Ref(cell->Message));
        DoScroll();
    }

    // The neighbours' map and the operations have a box, too, and may be all that he has read in.
    void ChatSendController::OnDestroy()
    {
        if (Saver::I)
            ChatSaver::I().SaveUnreadCount();
    }

    // ---- sending ----

    // It is shown when it comes back from the server.
    void ChatSendController::SendMessage()
    {
        // Trimmed only for the test: blanks alone are not sent, but blanks around a real text go
        // with it.
        if (ChatID.empty() || Trimmed(Field->Content()).empty())
            return;
        // Outside the lobby the text stays in the field, and the player can try again.
        if (ServerController::Game->State() != Network::EClientState::JoinedLobby)
        {
            MessageBox::I().Show(LocalText::Get("ChatNotSent"), 10.0F);
            return;
        }
        ChatMessage message;
        message.Text = Field->Content();
        message.Reciver = ChatID;
        message.Time = Times::Now;
        message.Type = ChatType;
        ServerController::Game->SendChatMessage(message);
        // A reply names only its operation, not the text. Texts and replies are therefore matched
        // by order, and each sent message needs exactly one entry here.
        unanswered_.emplace_back(ChatID, Field->Content());
        Field->SetContent("");
    }

    void ChatSendController::OnReply(OperationCode code, bool isDone)
    {
        if (code != OperationCode::ChatMessage || unanswered_.empty())
            return;
        // Moved out before the pop, which destroys the entry.
        const auto [chat, text] = std::move(unanswered_.front());
        unanswered_.pop_front();
        if (isDone)
            return;
        GiveBack(chat, text);
        MessageBox::I().Show(LocalText::Get("ChatNotSent"), 10.0F);
    }

    // Nobody knows whether they have arrived: the player decides.
    void ChatSendController::OnDisconnect()
    {
        // The exchange empties the queue, so that a later reply cannot be matched with a text
        // already given back.
        for (const auto& [chat, text] : std::exchange(unanswered_, {}))
            GiveBack(chat, text);
    }

    void ChatSendController::GiveBack(const std::string& chat, const std::string& text)
    {
        // Several texts may come back for one chat: "Hello" and then "Anyone?" become "Hello
        // Anyone?".
        auto& draft = drafts_[chat];
        draft += (draft.empty() ? "" : " ") + text;
        // If the box opened last shows another chat, the draft stays in the map until ShowDraft
        // fetches it.
        if (open_ && open_->shown_ == chat)
            open_->ShowDraft();
    }

    void ChatSendController::ShowDraft()
    {
        // Extracting removes the draft from the map, so it gets into the field only once. Without
        // a draft the handle is empty.
        const auto draft = drafts_.extract(shown_);
        if (draft.empty())
            return;
        const auto& written = Field->Content();
        // The draft goes before what has been typed since: "one" and "two" give "one two".
        Field->SetContent(draft.mapped() + (written.empty() ? "" : " ") + written);
    }

    // What is written for one chat must not reach another.
    void ChatSendController::KeepDraft()
    {
        // An empty field writes nothing, so a draft already kept for this chat survives.
        if (!Field->Content().empty())
            drafts_[shown_] = Field->Content();
        Field->SetContent("");
    }

    // ---- opening ----

    void ChatSendController::SetUser(const std::string& chatId)
    {
        // Set even when the box is inactive, since SendMessage addresses its messages by it.
        ChatID = chatId;
        SetChat(chatId);
    }

    void ChatSendController::SetChat(const std::string& id)
    {
        // An inactive box only remembers the chat, and OnEnable comes back with it. An active one
        // forgets any earlier wait.
        waiting_ = IsActive() ? "" : id;
        if (!IsActive())
            return;
        open_ = this;
        // Must come before shown_ changes, because the draft is kept under the old chat. When the
        // same chat is shown again, the typed text stays in the field.
        if (id != shown_)
            KeepDraft();
        shown_ = id;
        ShowDraft();
        if (ChatTypeT)
            ChatTypeT->Content = Title;
        auto messages = Stored(id);
        // On the social map, messages from Argus and those to "System" are left out. This comes
        // before the cut, so that they take none of the 100 places.
        if (UIController::I && UIController::I->PageBelowHints() == ESubScreen::SocialMap)
            std::erase_if(messages, [](const auto& message)
                          { return message->OwnerId == ChatMessages::Argus || message->Reciver == "System"; });
        // Of 130 messages the first 30 are erased.
        if (messages.size() > MaxsMessagesCount)
            messages.erase(messages.begin(), messages.end() - MaxsMessagesCount);
        Log::Info("Messages " + std::to_string(messages.size()));
        ShowMessages(std::move(messages));
        ChatSaver::I().Read(id);
    }

    // Gathers the game's messages that name the player or one of the chosen persons, from three
    // stored chats: the world's, the location's and that under the map's own id. The result goes
    // straight to ShowMessages, so the limit of SetChat does not apply.
    void ChatSendController::GetHistory(const SocialMapPlayer& pl, SocialMapPlayers& pp)
    {
        ChatType = EMessageType::World;
        SetActive(true);
        std::vector names{pl.Name};
        for (const auto& person : pl.Persons)
            if (person->TypePerson < 2 || person->TypePerson > 4) // his heroes: no quest persons, officers, loyalists
                names.push_back(person->Name);
        // A message that names several of them is still added once per chat, as any_of only
        // answers yes or no.
        Messages found;
        for (const auto& chat : {std::string(ChatMessages::World), NameOf(pp.Location), pp.GetId()})
            for (const auto& message : Stored(chat))
                if (message->IsFromGame() &&
                    std::ranges::any_of(names, [&](const auto& name)
                                        { return message->Text.find(News::Named(name)) != std::string::npos; }))
                    found.push_back(message);
        ShowMessages(std::move(found));
    }

    void ChatSendController::ShowMessages(Messages messages)
    {
        // The history joins several chats and needs sorting by time. The sort is stable: messages
        // of equal time keep their order.
        std::ranges::stable_sort(messages, {}, [](const auto& message) { return message->Time; });
        All = std::move(messages);
        // The old links go before new cells are made; SetPrefab fills the list again.
        chatCells_.clear();
        // Noted now, so that OnFrame does not lay out the same cells a second time.
        room_ = Room();
        // The pooled list makes its own rows. chatCells_ holds only what SetPrefab has cloned and
        // stays empty here.
        if (isPooloble)
        {
            ShowPooled();
            return ListView->CreateItems();
        }
        Root->DestroyChildren();
        for (const auto& message : All)
            SetPrefab(message);
        ShowHideSystemMessages();
        DoScroll();
    }

    void ChatSendController::ShowPooled()
    {
        ChatCellData::MessagesToData(All, dataList_);
        ListView->SetUp(dataList_);
    }

    ChatCell& ChatSendController::SetPrefab(const Ref<ChatMessage>& message)
    {
        // Cloned under Root at once, because Show measures the width of the parent.
        auto& cell = *Clone(Prefab, {.Parent = Root});
        cell.ParentChat = this;
        cell.SetActive(true);
        cell.Show(message);
        chatCells_.emplace_back(&cell);
        return cell;
    }

    // ---- new messages ----

    void ChatSendController::OnChatMessageEvent(const ChatMessage& message)
    {
        // A box that waits for a chat adds nothing, since SetChat will load all messages anew when
        // it is enabled.
        if (shown_.empty() || message.GetChatPath(PlayerModel::Id()) != shown_ || !waiting_.empty())
            return;
        // The id is copied into the delayed call, as shown_ may have changed by the time it runs.
        if (IsActive()) // he sees it come
            Delay(0, [chat = shown_] { ChatSaver::I().Read(chat); });
        // The event only lends its message, so the box makes a copy that it can keep.
        All.push_back(MakeRef<ChatMessage>(message));
        if (isPooloble)
        {
            ChatCellData::MessagesToData(All, dataList_);
            ListView->Data = dataList_;
            ListView->Resise();
        }
        else
            SetPrefab(All.back());
        // SetPrefab makes every cell visible, so a new message from the game must be hidden again
        // if the player wants none.
        ShowHideSystemMessages();
        DoScroll();
    }

    void ChatSendController::SetHideSystemMessages(bool isShown)
    {
        // True shows the game's messages and false hides them. The flag is kept, so that later
        // messages follow it too.
        showSystemMessages_ = isShown;
        ShowHideSystemMessages();
    }

    void ChatSendController::ShowHideSystemMessages()
    {
        // Hidden cells stay in the list and can be shown again without loading the chat.
        for (const auto& cell : chatCells_)
            if (cell && cell->Message->IsFromGame())
                cell->SetActive(showSystemMessages_);
    }

    // ---- scrolling ----

    void ChatSendController::DoScroll()
    {
        Dock::I->Run(ScrollDown(this));
    }

    // The new rows get their heights first.
    Routine ChatSendController::ScrollDown(Link<ChatSendController> box)
    {
        for (int frame = 0; frame < 3; ++frame)
            co_await NextFrame();
        // The box may be destroyed during the three frames. The routine therefore holds a link
        // instead of being a member call, and does nothing when the link is empty.
        if (box)
            box->Scroll->ScrollToEnd();
    }
}
