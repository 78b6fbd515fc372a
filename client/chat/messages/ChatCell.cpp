/*
 * Draws one chat message in the player's own bubble or in that of others. For a pooled list,
 * MessagesToData wraps the messages as entries, and Show takes them out again; a box without a
 * pool hands the message over directly. A click on a portrait leads back through ParentChat to the
 * box, which opens the talk with the sender.
 */
#include "client/chat/messages/ChatCell.h"

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/chat/ChatController.h"
#include "client/chat/ChatMenuController.h"
#include "client/chat/messages/ChatCellData.h"
#include "client/chat/messages/ChatSendController.h"
#include "client/chat/messages/ResiverPrefabController.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/Colors.h"
#include "client/ui/UIObjects.h"
#include "common/protocol/people/ChatMessage.h"

namespace Trelvane::Client
{
    RECORDS(ChatCell)

    void ChatCellData::MessagesToData(const std::vector<Ref<ChatMessage>>& chats,
                                      std::vector<Ref<IListVievModelData>>& target)
    {
        target.clear();
        for (const auto& message : chats)
        {
            auto data = MakeRef<ChatCellData>();
            // The index is taken before the push, so it equals the place in the list and begins at
            // 0.
            data->Index = static_cast<int>(target.size());
            data->chatMessage = message;
            target.push_back(std::move(data));
        }
    }

    int ChatCell::ItemHeight() const
    {
        return ToIntUp(GetComponent<Rectangle>()->Height());
    }

    void ChatCell::Show(const IListVievModelData& data)
    {
        if (DebugText)
            DebugText->Content = std::to_string(data.Index);
        // Only ChatCellData may come here: the cast of a reference throws on any other type.
        Show(dynamic_cast<const ChatCellData&>(data).chatMessage);
    }

    void ChatCell::Show(const Ref<ChatMessage>& message)
    {
        // Kept because the click reads its owner and name later, and the box shows it again when
        // the width changes.
        Message = message;
        Type = message->Type;
        const bool isOwn = message->OwnerId == PlayerModel::Id();
        // The width comes from the parent, so the cell must already hang in its place when it is
        // shown.
        const float room = GetObject().Parent()->GetComponent<Rectangle>()->Width();
        (isOwn ? SenderPrefab : ResiverPrefab)->Hide();
        (isOwn ? ResiverPrefab : SenderPrefab)->Show(*message, room);
        LayoutGroup->Align = isOwn ? EAlign::End : EAlign::Start;
        LayoutGroup->Upright = isOwn ? EAlign::Start : EAlign::End;
        if (isOwn)
            return;
        SenderPrefab->TextCloud->Color = Colors::GetColor(*message);
        if (SenderPrefab->SenderBtton && !message->IsFromGame()) // behind the game's own news is no hero
            SceneComponentsExt::SetOnClick(*SenderPrefab->SenderBtton, [this] { ClickToAvatar(); });
    }

    void ChatCell::ClickToAvatar()
    {
        const auto panel = UIObjects::Loaded<ChatController>();
        if (!panel || !panel->IsActive() || !ParentChat)
            return;
        const auto sender = Message->OwnerId;
        ChatMenuController::I()->ShowSpeaker(sender); // hides the box: what he has written alone is not read yet
        // Set before SetUser, because SetChat copies the title into the box.
        ChatSendController::Title = Message->Name;
        if (ChatSendController::ChatID != sender)
            ParentChat->SetUser(sender);
    }
}
