#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/social/ESocialPacks.h"

namespace Trelvane::Common
{
    struct AnyItem;

    // A gift that one player sends to another.
    struct SocialPacks
    {
        ESocialPacks PacksName = ESocialPacks::Gold;
        int Price = 0;
        Ref<AnyItem> Name;    // what is in it
        std::string UserFrom; // of a received gift: the sender's id

        FIELDS(PacksName, Price, Name, UserFrom)
    };

    // The gifts there are.
    struct PacksList
    {
        static const Ref<SocialPacks>& LifeSocial();
        static const std::vector<Ref<SocialPacks>>& Packs();
        static Ref<SocialPacks> Get(ESocialPacks id); // none for an unknown one
    };
}
