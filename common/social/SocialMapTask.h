#pragma once

#include <string>

#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct AnyItem;
    struct SocialPerson;

    // A tower's task: so many pieces of one collection.
    struct SocialMapTask
    {
        Ref<AnyItem> Item;
        int CurrencyCount = 0; // pieces delivered
        int Time = 10;
        bool Done = false;
        bool Selected = false; // a player has taken it
        Ref<SocialPerson> IdPerson;
        std::string PlayerId;
        std::string PlayerName;

        FIELDS(Item, CurrencyCount, Time, Done, Selected, IdPerson, PlayerId, PlayerName)

        SocialMapTask() = default;
        explicit SocialMapTask(int i); // for slot 0, 1 or 2: the higher, the rarer the collection

        void DoingTask(int countItem);
        bool IsEqual(const SocialMapTask& other) const;
        void Raund() {}
    };
}
