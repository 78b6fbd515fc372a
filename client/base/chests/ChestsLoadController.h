#pragma once

#include <string>
#include <vector>

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct BoxController;

    // Puts a chest on each of its empty children, and remembers on this device which of them are open.
    struct ChestsLoadController : Component
    {
        std::vector<Link<BoxController>> Boxes;

        FIELDS_AFTER(Component)

        void LoadState();
        void SaveState() const;

        void OnWake() override;
        void OnEnable() override { LoadState(); }
        void OnDisable() override { SaveState(); }

    private:
        std::string saveKey_; // of the map that it was made for: the player's may be another by its end
    };
}
