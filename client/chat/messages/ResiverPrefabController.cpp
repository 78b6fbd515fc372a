/*
 * Fills a bubble from one message and then sizes it. The name, the time and the words are set
 * before the width is worked out, because the width is measured from what those texts hold at that
 * moment.
 */
#include "client/chat/messages/ResiverPrefabController.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/player/Times.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/people/News.h"
#include "platform/interface/LayoutGroup.h"

namespace Trelvane::Client
{
    RECORDS(ResiverPrefabController)

    namespace
    {
        std::string MomentOf(int second)
        {
            const auto at = Times::GlobalSecondToDateTime(second).ToLocal().Split();
            return fmt::format("{:02}.{:02}.{:04} {:02}:{:02}", at.Day, at.Month, at.Year, at.Hour, at.Minute);
        }
    }

    void ResiverPrefabController::Show(const ChatMessage& message, float room)
    {
        SetActive(true);
        UserName->Content = message.Name;
        Portret->Sprite = ImageExt::GetSprite(message.Hero);
        Time->Content = MomentOf(message.Time);
        // Only the game itself may colour its words: what a player writes is shown as he wrote it.
        Text->HasTags = message.IsFromGame();
        Text->Content = message.IsFromGame() ? News::InLanguage(message.Text) : message.Text;

        constexpr float besideText = 200; // portrait, paddings and some air
        const float head = UserName->PreferredSize(0).X + Time->PreferredSize(0).X + 24;
        // The limit is applied last, so it wins over the words and over the head line. In a room
        // of 800, words of 300 under a head of 250 give 302, while words of 900 are cut down to
        // 600 wide.
        Text->GetObject().GetOrAddComponent<LayoutItem>().PreferredWidth =
            std::min(std::max(Text->PreferredSize(0).X + 2, head), room - besideText);
    }
}
