/*
 * Reports whether a module operation went through, with the reason or the displaced modules.
 */
#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct BaseModule;

    struct ModuleInsertRemoveOperationResult
    {
        bool Success = false;
        std::string Message;              // why not
        std::vector<Ref<BaseModule>> Old; // what had to make room

        FIELDS(Success, Message, Old)

        ModuleInsertRemoveOperationResult() = default;
        // Success keeps its false, so a result built from a text is a failure.
        explicit ModuleInsertRemoveOperationResult(std::string error) : Message(std::move(error)) {}
    };
}
