/*
 * Files each incoming scene edit under its node path, and prints a single edit as text in which a
 * vector that is not set shows as empty.
 */
#include "common/terra/TerraChanges.h"

#include <fmt/format.h>

#include "common/protocol/requests/TerraChangeCommand.h"
#include "common/terra/positions/Vector3Net.h"

namespace Trelvane::Common
{
    std::string ChangedTerraNode::ToString() const
    {
        const auto text = [](const Ref<Vector3Net>& v) { return v ? v->ToString() : std::string(); };
        return fmt::format("{0}: {1}, {2}, {3}", NameOf(C), text(P), text(R), text(S));
    }

    void TerraChanges::OnChange(const TerraChangeCommand& change)
    {
        Changes[change.Path] = change.Change;
    }
}
