/*
 * Declares the button of one way, together with the path it stands for.
 */
#pragma once

#include "common/operations/OperationPath.h"
#include "platform/interface/Button.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct OperationParty;
    struct PlayerOperation;
}

namespace Trelvane::Client
{
    // A way that leaves the point where the party stands.
    struct OperationLineController : Component
    {
        // The members bear the names of their types, so the types are qualified to keep them
        // apart.
        Required<Platform::Button> Button;
        Required<Platform::Text> Text;
        // Empty until the first Show.
        std::optional<OperationPath> Path;

        FIELDS_AFTER(Component, Button, Text)

        void Show(const Ref<PlayerOperation>& operation, const OperationPath& path, const OperationParty& party);
    };
}
