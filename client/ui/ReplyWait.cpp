/*
 * Keeps the waits of an object in one list and ends them by number. Begin notes how many requests
 * of the kind were sent, OnReply takes out the waits that the count of answers has reached, and
 * End frees their buttons before it runs their callbacks. A lost or new connection ends the whole
 * list as not done.
 */
#include "client/ui/ReplyWait.h"

#include "base/Records.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/RequestCounts.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/LobbyMessages.h"

namespace Trelvane::Client
{
    RECORDS(ReplyWait)

    void ReplyWait::Begin(Component& owner, OperationCode request, Then then, std::string refusal)
    {
        auto& self = owner.GetObject().GetOrAddComponent<ReplyWait>();
        auto* button = dynamic_cast<Button*>(&owner);
        // The count is read here, so the request must have been sent before. The third of its kind
        // gets number 3 and is over once Answered reaches 3.
        self.waits_.push_back(
            {request, RequestCounts::Counts[request].Sent, button, std::move(then), std::move(refusal)});
        if (button)
            button->SetWaiting(true);
        // The handlers are joined once for each component, or one reply would be handled several
        // times.
        if (std::exchange(self.isJoined_, true))
            return;

        // The new connection answers nothing that was asked before it, or while there was none.
        for (auto* change : {&ServerController::Game->OnDisconnect, &ServerController::Game->OnConnectToServer})
            change->Add(&self, [&self] { self.End(std::exchange(self.waits_, {}), false); });
        ServerController::Game->OnReply.Add(&self, &ReplyWait::OnReply);
    }

    void ReplyWait::During(Button& button, OperationCode request, const std::function<void()>& tap)
    {
        const int before = RequestCounts::Counts[request].Sent;
        tap();
        // A tap that sent nothing leaves the count as it was, and the button stays free.
        if (RequestCounts::Counts[request].Sent != before)
            Begin(button, request);
    }

    void ReplyWait::OnReply(OperationCode answered, bool isDone)
    {
        const auto isOver = [answered](const Wait& wait)
        { return wait.Request == answered && RequestCounts::Counts[answered].Answered >= wait.Number; };
        std::vector<Wait> over;
        std::ranges::copy_if(waits_, std::back_inserter(over), isOver);
        if (over.empty())
            return;
        // Taken out before End runs, so that End sees only the waits that remain and a callback
        // may begin a new one.
        std::erase_if(waits_, isOver);
        if (!isDone)
            LobbyMessages::Tell(over.front().Refusal);
        End(over, isDone);
    }

    void ReplyWait::End(const std::vector<Wait>& over, bool isDone)
    {
        // A callback may destroy this component; the link is then empty and the remaining
        // callbacks are skipped.
        const Link<ReplyWait> self = this;
        for (const auto& wait : over)
        {
            const auto isOfSame = [&wait](const Wait& other) { return other.Button.Get() == wait.Button.Get(); };
            // A button with another wait still open keeps its ring until the last one is over.
            if (wait.Button && std::ranges::none_of(waits_, isOfSame))
            {
                wait.Button->SetWaiting(false);
                wait.Button->RestFor(); // the answer may have changed what it does
            }
        }
        for (const auto& wait : over)
            if (self && wait.Then)
                wait.Then(isDone);
    }
}
