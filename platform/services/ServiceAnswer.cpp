/*
 * Answers for a service that this system lacks. The reason is logged and copied into a delayed
 * call on the hub, so the handler runs after the asking call has returned.
 */
#include "platform/services/ServiceAnswer.h"

#include "platform/files/EngineLog.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    void AnswerNotAvailable(const std::string& service, std::function<void(const std::string& reason)> then)
    {
        const std::string reason = service + " is not available on this system";
        EngineLog::Once(ELogLevel::Info, reason);
        FrameLoop::Hub().Delay(0, [reason, then = std::move(then)] { then(reason); });
    }
}
