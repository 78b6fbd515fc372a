#pragma once

#include <string>

#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct Dialog;

    // A dialog that a quest person will offer.
    struct NextDialog
    {
        std::string Title = "---"; // the dialog's name
        std::string Conditions;
        std::string Triggers;

        FIELDS(Title, Conditions, Triggers)

        NextDialog() = default;
        explicit NextDialog(const Dialog& dialog);
        NextDialog(std::string title, std::string conditions, std::string triggers);

        Ref<Dialog> GetDialog() const; // none while it is not loaded
        std::string ToString() const;
    };
}
