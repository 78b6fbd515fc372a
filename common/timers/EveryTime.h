#pragma once

namespace Trelvane::Common
{
    struct IEverySecond
    {
        virtual ~IEverySecond() = default;
        virtual void EverySecond() = 0;
    };

    struct IEveryMinute
    {
        virtual ~IEveryMinute() = default;
        virtual void EveryMinute() = 0;
    };
}

// Serves subscribers about once a second or once a minute, one a call, so that their work is spread. Subscribers
// stay for the life of the process.
namespace Trelvane::Common::EveryTime
{
    void OnEverySecond(IEverySecond& subscriber);
    void OnEveryMinute(IEveryMinute& subscriber);

    void Update(); // from the main loop of the program
}
