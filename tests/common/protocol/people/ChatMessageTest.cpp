/*
 * Checks the stored form of a chat message and the choice of the chat it belongs to. A row is
 * written by ToCsv, cut by SplitTable and read by FromCsv, so the three must agree on cell order
 * and escaping.
 */
#include "common/protocol/people/ChatMessage.h"

#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    TEST(ChatMessageTest, AStoredRowReadsBack)
    {
        ChatMessage message;
        message._id = "m1";
        message.OwnerId = "a";
        message.Name = "Ann";
        message.Reciver = "b";
        message.Type = EMessageType::Private;
        message.Time = 77;
        message.Text = "Hi";
        message.IsDelivered = true;
        EXPECT_EQ(message.ToCsv(), "m1;Private;77;Hi;a;Ann;No;b;True");

        // The text now holds the cell and row separators themselves, so it comes back as one row
        // only if they are escaped on writing and restored on reading.
        message.Text = "one; two\nthree\tfour";
        const auto rows = StringExtensions::SplitTable(message.ToCsv() + "\n");
        ASSERT_EQ(rows.size(), 1u);
        const auto read = ChatMessage::FromCsv(rows[0]);
        ASSERT_TRUE(read) << read.Error();
        EXPECT_EQ(read->Text, message.Text);
        EXPECT_EQ(read->Time, 77);
        EXPECT_TRUE(read->IsDelivered);
        // Three cells instead of nine give an error, not a half-filled message.
        EXPECT_FALSE(ChatMessage::FromCsv({"m1", "Private", "77"}));
    }

    TEST(ChatMessageTest, BelongsToTheChatWithTheOther)
    {
        ChatMessage message;
        message.OwnerId = "a";
        message.Reciver = "b";
        message.Type = EMessageType::Private;
        EXPECT_EQ(message.GetChatID("a"), "b");
        EXPECT_EQ(message.GetChatID("b"), "a");
        message.Type = EMessageType::World;
        // A world message belongs to its receiver's chat even when the receiver asks; a private
        // one would give "a" here.
        EXPECT_EQ(message.GetChatID("b"), "b");
    }
}
