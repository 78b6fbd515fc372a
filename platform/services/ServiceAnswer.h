#pragma once

#include <functional>
#include <string>

#include "base/Enum.h"

namespace Trelvane::Platform
{
    // How a service has ended what it was asked for.
    ENUM(EService, int, Done, Cancelled, Failed, NotAvailable)

    template <class T>
    struct ServiceAnswer
    {
        EService End = EService::NotAvailable;
        std::string Reason; // unless it is done
        T Value{};          // if it is done
    };

    // Gets the answer on the main thread, never inside the call that asks.
    template <class T>
    using ServiceHandler = std::function<void(const ServiceAnswer<T>&)>;

    // Raises an answer in the next frame; for a service that this system doesn't have.
    void AnswerNotAvailable(const std::string& service, std::function<void(const std::string& reason)> then);

    template <class T>
    void AnswerNotAvailable(const std::string& service, ServiceHandler<T> then)
    {
        AnswerNotAvailable(service, [then = std::move(then)](const std::string& reason)
                           { then({.End = EService::NotAvailable, .Reason = reason}); });
    }
}
