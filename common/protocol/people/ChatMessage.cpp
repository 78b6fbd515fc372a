/*
 * Turns chat messages into rows of the local history and back, and tells which chat a message
 * falls into. ToCsv passes each free text through ToCell, so that a row splits into nine cells,
 * and FromCsv undoes that with FromCell. The order of the cells is the whole agreement between the
 * two, so they must change together. The text forms of the other chat records stand here too.
 */
#include "common/protocol/people/ChatMessage.h"

#include <algorithm>
#include <cctype>

#include "base/Records.h"
#include "common/protocol/Serialization.h"
#include "common/protocol/people/ChatInfo.h"
#include "common/protocol/people/ChatMessages.h"
#include "common/protocol/people/ChatMessagesList.h"
#include "common/protocol/people/ChatUnreadMessages.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    RECORDS(ChatMessage, ChatMessages, ChatMessagesList, ChatUnreadMessagesByPlayer, ChatUnreadMessages, ChatInfo)

    namespace
    {
        constexpr size_t CellsInRow = 9;

        // What would end a cell or a row is stored as a control character that nobody can type.
        constexpr std::pair<char, char> Stored[]{{';', '\x1f'}, {'\n', '\x1e'}, {'\t', '\x1d'}, {'\r', '\x1c'}};

        std::string ToCell(std::string text)
        {
            // Works on its own copy. Without the swap a text such as "hi;all" would fall into two
            // cells and shift those after it.
            for (const auto& [plain, stored] : Stored)
                std::ranges::replace(text, plain, stored);
            return text;
        }

        std::string FromCell(std::string text)
        {
            // The same pairs read the other way round. No character stands in two pairs, so their
            // order is free.
            for (const auto& [plain, stored] : Stored)
                std::ranges::replace(text, stored, plain);
            return text;
        }

        bool IsTrue(std::string_view text)
        {
            // The cell is lowered before the comparison, so "True", as ToCsv writes it, and "true"
            // both count; anything else is false.
            return std::ranges::equal(text, std::string_view("true"), {},
                                      [](unsigned char c) { return std::tolower(c); });
        }
    }

    bool ChatMessage::IsFromGame() const
    {
        return OwnerId == ChatMessages::Argus || OwnerId == ChatMessages::System;
    }

    std::string ChatMessage::ToCsv() const
    {
        return fmt::format("{0};{1};{2};{3};{4};{5};{6};{7};{8}", ToCell(_id), NameOf(Type), Time, ToCell(Text),
                           ToCell(OwnerId), ToCell(Name), NameOf(Hero), ToCell(Reciver),
                           IsDelivered ? "True" : "False");
    }

    Result<ChatMessage> ChatMessage::FromCsv(const std::vector<std::string>& cells)
    {
        // Must come first, as the cells below are read by index up to 8. Extra cells are ignored.
        if (cells.size() < CellsInRow)
            return Failure{fmt::format("a chat message of {0} cells", cells.size())};
        ChatMessage message;
        message._id = FromCell(cells[0]);
        message.Type = MathExtensions::TryParseToEnum<EMessageType>(cells[1]);
        message.Time = MathExtensions::TryParseToInt(cells[2], 0);
        message.Text = FromCell(cells[3]);
        message.OwnerId = FromCell(cells[4]);
        message.Name = FromCell(cells[5]);
        message.Hero = MathExtensions::TryParseToEnum<EMob>(cells[6]);
        message.Reciver = FromCell(cells[7]);
        message.IsDelivered = IsTrue(cells[8]);
        return message;
    }

    const std::string& ChatMessage::GetChatID(std::string_view player) const
    {
        // A private message from "a" to "b" is in chat "b" for "a", and in chat "a" for "b". The
        // result refers to a field of this message, so it must not outlive the message.
        return Type == EMessageType::Private && OwnerId != player ? OwnerId : Reciver;
    }

    std::string ChatMessage::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }

    std::string ChatMessagesList::ToString() const
    {
        return fmt::format("ChatMessagesList {0}: {1}", UserId, Messages.size());
    }

    std::string ChatUnreadMessages::ToString() const
    {
        return "ChatUnreadMessages: " + Serialization::ToJsonMin(*this);
    }

    std::string ChatUnreadMessagesByPlayer::ToString() const
    {
        return "ChatUnreadMessagesByPlayer: " + StringExtensions::ToStringAll(*this);
    }

    std::string ChatInfo::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }
}
