/*
 * Sets up a tower's task with a random collection and tracks the pieces delivered until it is
 * done.
 */
#include "common/social/SocialMapTask.h"

#include "base/Records.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/social/SocialPerson.h"

namespace Trelvane::Common
{
    RECORDS(SocialMapTask)

    SocialMapTask::SocialMapTask(int i)
    {
        constexpr int counts[]{50, 10, 1};
        // Slot 1 asks for 10 pieces; a slot outside 0 to 2 asks for none.
        const int count = i >= 0 && i < 3 ? counts[i] : 0;
        Item = MakeRef<AnyItem>(PlayerCollectionTypes::GetRandom(i + 1).Id, count);
    }

    void SocialMapTask::DoingTask(int countItem)
    {
        // Item must be set here. Surplus pieces stay counted.
        CurrencyCount += countItem;
        if (CurrencyCount >= Item->Count)
            Done = true;
    }

    bool SocialMapTask::IsEqual(const SocialMapTask& other) const
    {
        // Progress and player are left out; tasks without an Item are unequal, even to each other.
        return Item && other.Item && Item->IsEqual(*other.Item) && Done == other.Done && Selected == other.Selected;
    }
}
