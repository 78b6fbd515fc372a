/*
 * Defines the members of PlayerAlly with the macros of base/NotBuilt.h, NOT_BUILT_VALUE wherever a
 * result is returned by value. GetMobType returns a reference and so adds a static MobType, which
 * needs the full type from MobTypeList.h.
 */
#include "common/terra/PlayerAlly.h"

#include "base/NotBuilt.h"
#include "common/terra/MobTypeList.h"

namespace Trelvane::Common
{
    bool PlayerAlly::Add(int quantity)
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerAlly::Remove(int quantity)
    {
        NOT_BUILT_VALUE;
    }

    void PlayerAlly::AddRemove(int quantity)
    {
        NOT_BUILT;
    }

    bool PlayerAlly::MoveToBattle(int quantity)
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerAlly::AddXp(int add, int limit)
    {
        NOT_BUILT_VALUE;
    }

    int PlayerAlly::GetLevelForOpenNextForm() const
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerAlly::CanSetNextForm() const
    {
        NOT_BUILT_VALUE;
    }

    const MobType& PlayerAlly::GetMobType() const
    {
        NOT_BUILT;
        // The empty braces zero the object, so its Price is 0 and its CombatProfile function
        // pointer is null and must not be called. Being static, it outlives the call and keeps the
        // returned reference valid.
        static MobType none{};
        return none;
    }

    int PlayerAlly::GetBuyPrice(int league) const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerAlly::GetSellPrice(int league) const
    {
        NOT_BUILT_VALUE;
    }

    Ref<CombatProfile> PlayerAlly::GetCombatProfile() const
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerAlly::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
