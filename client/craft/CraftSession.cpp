/*
 * Defines the static functions of CraftSession; two take a recipe by constant reference, and none
 * needs an object.
 */
#include "client/craft/CraftSession.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    void CraftSession::LoadQuest(const Ref<Common::BaseReciept>&)
    {
        NOT_BUILT;
    }

    void CraftSession::StartCraft(const Ref<Common::BaseReciept>&)
    {
        NOT_BUILT;
    }

    void CraftSession::EndCraft()
    {
        NOT_BUILT;
    }
}
