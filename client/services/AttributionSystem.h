#pragma once

namespace Trelvane::Client
{
    // Where players come from.
    struct AttributionSystem
    {
        static AttributionSystem& I();

        void Init();
    };
}
