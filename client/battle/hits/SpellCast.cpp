#include "client/battle/hits/SpellCast.h"

#include "base/Records.h"

namespace Trelvane::Client
{
RECORDS(SpellCast)

auto SpellCast::StartCast(const Common::Spell& /*spell*/, Person& /*caster*/, Person& /*target*/) -> void { NOT_BUILT; }

auto SpellCast::Cast() -> void { NOT_BUILT; }

auto SpellCast::StopCast(bool /*ok*/) -> void { NOT_BUILT; }

auto SpellCast::OnFrame() -> void { NOT_BUILT; }
}
