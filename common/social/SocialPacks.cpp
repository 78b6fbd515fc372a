/*
 * Holds the fixed list of gifts that can be sent, built on first use and looked up by name.
 */
#include "common/social/SocialPacks.h"

#include "base/Records.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/ECurrency.h"
#include "common/social/SocialReward.h"
#include "common/terra/EMob.h"
#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    RECORDS(SocialPacks, SocialReward)

    namespace
    {
        Ref<SocialPacks> Pack(ESocialPacks name, const AnyItem& content)
        {
            // Each gift of the list costs 10 and has no sender yet.
            return MakeRef<SocialPacks>(SocialPacks{name, 10, MakeRef<AnyItem>(content), {}});
        }
    }

    const Ref<SocialPacks>& PacksList::LifeSocial()
    {
        // Built on the first call; later calls return a reference to the same static.
        static const auto pack = Pack(ESocialPacks::LifeSocial, {ECurrency::LifeSocial, 1});
        return pack;
    }

    const std::vector<Ref<SocialPacks>>& PacksList::Packs()
    {
        // Calling LifeSocial() here builds that gift first if nobody has asked for it, so the
        // order of the first calls does not matter.
        static const std::vector packs{Pack(ESocialPacks::Drons, {ECurrency::Drons, 5}),
                                       Pack(ESocialPacks::Mobs, {EMob::Any, 5}), LifeSocial(),
                                       Pack(ESocialPacks::Gold, {ECurrency::Gold, 500})};
        return packs;
    }

    Ref<SocialPacks> PacksList::Get(ESocialPacks id)
    {
        return CollectionsExtensions::Find(Packs(), [id](const auto& pack) { return pack->PacksName == id; });
    }
}
