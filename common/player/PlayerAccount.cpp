#include "common/player/PlayerAccount.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    bool PlayerAccount::IsCanOpros() const
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerAccount::IsNewSession() const
    {
        NOT_BUILT_VALUE;
    }

    void PlayerAccount::SetPassword(const std::string& password)
    {
        NOT_BUILT;
    }

    bool PlayerAccount::IsPassword(const std::string& password) const
    {
        NOT_BUILT_VALUE;
    }

    void PlayerAccount::HideSecrets()
    {
        NOT_BUILT;
    }
}
