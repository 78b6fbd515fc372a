#include "client/ui/ReplyWait.h"

#include "base/Records.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/RequestCounts.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/LobbyMessages.h"

namespace Trelvane::Client
{
    RECORDS(ReplyWait)

    void ReplyWait::Begin(Component& owner, OperationCode request, Then then)
    {
        auto& wait = owner.GetObject().GetOrAddComponent<ReplyWait>();
        wait.request_ = request;
        wait.number_ = RequestCounts::Counts[request].Sent;
        wait.then_ = std::move(then);
        wait.button_ = dynamic_cast<Button*>(&owner);
        if (wait.button_)
            wait.button_->SetWaiting(true);
        if (std::exchange(wait.isJoined_, true))
            return;

        // The new connection answers nothing that was asked before it, or while there was none.
        for (auto* change : {&ServerController::Game->OnDisconnect, &ServerController::Game->OnConnectToServer})
            change->Add(&wait, [&wait] { wait.End(false); });
        ServerController::Game->OnReply.Add(&wait,
                                            [&wait](OperationCode answered, bool isDone)
                                            {
                                                if (answered != wait.request_ ||
                                                    RequestCounts::Counts[answered].Answered < wait.number_)
                                                    return;
                                                if (!isDone)
                                                    LobbyMessages::Tell("RequestRefused");
                                                wait.End(isDone);
                                            });
    }

    void ReplyWait::During(Button& button, OperationCode request, const std::function<void()>& tap)
    {
        const int before = RequestCounts::Counts[request].Sent;
        tap();
        if (RequestCounts::Counts[request].Sent != before)
            Begin(button, request);
    }

    void ReplyWait::End(bool isDone)
    {
        if (!std::exchange(request_, std::nullopt))
            return;
        if (button_)
            button_->SetWaiting(false);
        if (const auto then = std::exchange(then_, {}))
            then(isDone);
    }
}
