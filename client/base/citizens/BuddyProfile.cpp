#include "client/base/citizens/BuddyProfile.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(BuddyProfile)

    auto BuddyProfile::SetState(EBuddyState) -> void { NOT_BUILT; }

    auto BuddyProfile::OnWake() -> void {  }

    auto BuddyProfile::OnEnable() -> void {  }

    auto BuddyProfile::OnFrame() -> void {  }
}
