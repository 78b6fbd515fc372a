#pragma once

namespace Trelvane::Client
{
    // The short tutorial: hints at their moment.
    struct ExpressTutor
    {
        static ExpressTutor& I();

        void Init();
    };
}
