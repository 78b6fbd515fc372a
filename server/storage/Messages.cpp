/*
 * Stores chat lines and tracks which private ones still wait for their reader. A line that is sent
 * keeps its waitsFor and is noted in memory with the second of sending; Confirm later clears the
 * column for those sent up to a given second. Forget drops the notes without touching the table,
 * so unconfirmed lines are sent again at the next TakeUndelivered. Add also limits how many lines
 * may wait and trims what is no longer waited for.
 */
#include "server/storage/Messages.h"

#include <algorithm>

#include "common/player/Times.h"
#include "common/protocol/Serialization.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // Two players share one chat, whoever writes.
        std::string ChatOf(const std::string& a, const std::string& b)
        {
            // The smaller id goes first: "a" and "b" give "a b" from either side.
            return std::min(a, b) + ' ' + std::max(a, b);
        }

        int64_t Count(Database::Rows row)
        {
            row.Next();
            return row.Number(0);
        }

        std::vector<Ref<ChatMessage>> ReadAll(Database::Rows rows)
        {
            std::vector<Ref<ChatMessage>> messages;
            // A document that cannot be decoded is left out, and the others are still returned.
            while (rows.Next())
                if (auto message = Serialization::FromBsonA<ChatMessage>(rows.Blob(0)))
                    messages.push_back(MakeRef<ChatMessage>(*std::move(message)));
            return messages;
        }
    }

    Messages::Messages(Database& database) : database_(database)
    {
        // Two of these are partial. SQLite uses them when a query implies their condition, which
        // is why queries repeat waitsFor <> '' beside waitsFor = ?.
        database_.Execute("CREATE INDEX IF NOT EXISTS messagesByChat ON messages(chat, number);"
                          "CREATE INDEX IF NOT EXISTS messagesWaiting ON messages(waitsFor) WHERE waitsFor <> '';"
                          "CREATE INDEX IF NOT EXISTS messagesUnread ON messages(writer) WHERE waitsFor <> '';");
    }

    bool Messages::Add(const ChatMessage& message)
    {
        const bool isPrivate = message.Type == EMessageType::Private;
        const auto chat = isPrivate ? ChatOf(message.OwnerId, message.Reciver) : message.Reciver;
        const auto countOf = [this](const char* query, const std::string& player)
        { return Count(database_.Select(query, player)); };
        // What was sent to a reader who hangs up before he confirms it waits like any other letter.
        if (isPrivate && countOf("SELECT count(*) FROM messages WHERE waitsFor = ? AND waitsFor <> ''",
                                 message.Reciver) >= MostForAReader)
            return false;
        // DropOldest stands last, so that a line is deleted only when the writer's limit is really
        // reached. If it finds none to delete, the new message is refused.
        if (isPrivate && !message.IsDelivered &&
            countOf("SELECT count(*) FROM messages WHERE writer = ? AND waitsFor <> ''", message.OwnerId) >=
                MostOfAWriter &&
            !DropOldest(message.OwnerId))
            return false;
        database_.Write("INSERT INTO messages(chat, waitsFor, writer, document) VALUES(?, ?, ?, ?)", chat,
                        isPrivate ? message.Reciver : std::string(), message.OwnerId, Serialization::ToBsonA(message));
        if (isPrivate && message.IsDelivered)
        {
            // Must be read before anything else is inserted on this connection.
            auto added = database_.Select("SELECT last_insert_rowid()");
            added.Next();
            NoteSent(message.Reciver, added.Number(0));
        }
        // With 101 lines numbered 1 to 101, the offset of 100 picks number 1, and it goes unless
        // it waits. With 100 lines or fewer the inner query yields null and nothing is deleted.
        database_.Write("DELETE FROM messages WHERE chat = ?1 AND waitsFor = '' AND number <= "
                        "(SELECT number FROM messages WHERE chat = ?1 ORDER BY number DESC LIMIT 1 OFFSET ?2)",
                        chat, Kept);
        return true;
    }

    // His oldest line to somebody who plays no longer.
    bool Messages::DropOldest(const std::string& writer)
    {
        // With no such line, min(number) is null, no row matches and the result is false.
        return database_.Write("DELETE FROM messages WHERE number = (SELECT min(number) FROM messages "
                               "WHERE writer = ?1 AND waitsFor <> '' AND NOT EXISTS"
                               "(SELECT 1 FROM visits WHERE visits.player = messages.waitsFor AND second >= ?2))",
                               writer, Times::Now - 4 * Times::Week) > 0;
    }

    std::vector<Ref<ChatMessage>> Messages::OfChat(const std::string& chat)
    {
        return ReadAll(database_.Select("SELECT document FROM messages WHERE chat = ? ORDER BY number", chat));
    }

    std::vector<Ref<ChatMessage>> Messages::OfChannel(const std::string& channel)
    {
        return OfChat(channel);
    }

    std::vector<Ref<ChatMessage>> Messages::Between(const std::string& player, const std::string& other)
    {
        return OfChat(ChatOf(player, other));
    }

    // ---- what waits for a player ----

    void Messages::NoteSent(const std::string& player, int64_t number)
    {
        auto& sent = sent_[player];
        sent.push_back({number, Times::Now});
        // Entries are appended as time passes, so the front is the oldest. With a Doubt of 60, one
        // sent at second 100 is confirmed by the first message noted from second 161 on.
        if (sent.front().Second < Times::Now - Doubt)
            Confirm(player, Times::Now - Doubt);
    }

    void Messages::Confirm(const std::string& player, int until)
    {
        const auto found = sent_.find(player);
        if (found == sent_.end())
            return;
        // The inclusive bound also confirms what was sent in the second `until` itself.
        for (auto& sent = found->second; !sent.empty() && sent.front().Second <= until; sent.pop_front())
            database_.Write("UPDATE messages SET waitsFor = '' WHERE number = ? AND waitsFor = ?", sent.front().Number,
                            player);
    }

    std::vector<Ref<ChatMessage>> Messages::TakeUndelivered(const std::string& player)
    {
        constexpr size_t mostBytes = 3u << 19; // unpacked; the rest waits for his next login
        Confirm(player, Times::Now - Doubt);   // he may come from another device, with the old connection still there
        // Younger notes are dropped while their lines still wait, so the query below picks them up
        // again and the player may get them twice.
        Forget(player);
        std::vector<Ref<ChatMessage>> messages;
        std::vector<int64_t> numbers;
        size_t bytes = 0;
        // The size is tested before a row is read, so the last message may go beyond the limit,
        // and one larger than the limit still gets through.
        for (auto rows = database_.Select(
                 "SELECT document, number FROM messages WHERE waitsFor = ? AND waitsFor <> '' ORDER BY number", player);
             bytes < mostBytes && rows.Next();)
        {
            // Noted even if the document turns out unreadable, so that it is confirmed with the
            // rest instead of coming up at every login.
            numbers.push_back(rows.Number(1));
            const auto document = Serialization::Decompress(rows.Blob(0));
            if (auto message = document ? Serialization::FromBson<ChatMessage>(*document) : Failure{})
            {
                bytes += document->size();
                messages.push_back(MakeRef<ChatMessage>(*std::move(message)));
            }
        }
        for (const auto number : numbers)
            NoteSent(player, number);
        return messages;
    }
}
