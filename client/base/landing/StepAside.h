#pragma once

namespace Trelvane::Common
{
    struct Building;
}

namespace Trelvane::Client
{
    // The hero leaves the place where something lands: its walls would shut him in.
    void StepAside(const Building& landed);
}
