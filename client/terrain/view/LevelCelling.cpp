/*
 * Switches the drawing of a ceiling through its linked renderer, or else through the one on its
 * own object; with neither, nothing happens.
 */
#include "client/terrain/view/LevelCelling.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(LevelCelling)

    void LevelCelling::Show(bool show) const
    {
        if (auto* renderer = MR ? MR.Get() : GetComponent<MeshRenderer>())
            renderer->SetEnabled(show);
    }
}
