#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct DialogLine;

    // The next line of a dialog and the answers to it.
    struct DialogCommand
    {
        std::vector<Ref<DialogLine>> Answers;
        bool ImmidiateShow = false;
        Ref<DialogLine> Replica; // what is said

        FIELDS(Answers, ImmidiateShow, Replica)

        std::string GetDialog() const; // id of the dialog, or empty
        std::string ToString() const;
        std::string ToStringDebug() const;
    };
}
