/*
 * Lets one player pay trophies for a pack that another receives. Check has to pass before Give or
 * Note, because these two use the pack's entry without testing that it exists. Note then books the
 * price in one player's friend list, so an exchange that both should see takes two calls.
 */
#include "common/social/Gifts.h"

#include <algorithm>

#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/ECurrencySource.h"
#include "common/protocol/people/FriendList.h"
#include "common/protocol/people/Trofeer.h"
#include "common/social/SocialPacks.h"

namespace Trelvane::Common
{
    std::optional<Failure> Gifts::Check(const PlayerParams& giver, const PlayerParams& receiver, ESocialPacks pack)
    {
        const auto gift = PacksList::Get(pack);
        if (!gift || giver.Player->_id == receiver.Player->_id)
            return Failure{"this is no gift"};
        if (giver.Player->Currencies.GetMoney(ECurrency::Trofey) < gift->Price)
            return Failure{"the player has not enough for this"};
        return std::nullopt;
    }

    void Gifts::Give(const PlayerParams& giver, PlayerParams& receiver, ESocialPacks pack)
    {
        const auto gift = PacksList::Get(pack);
        giver.Player->TryBuy(ECurrency::Trofey, gift->Price);
        receiver.AddItem(*gift->Name, ECurrencySource::Universal);
    }

    Ref<Trofeer> Gifts::Note(FriendList& list, const std::string& other, ESocialPacks pack, bool isGiver)
    {
        const auto known = std::ranges::find(list.Trofeers, other, [](const auto& entry) { return entry->Id; });
        // The entry is a shared reference, so the changes below reach the list whether it was
        // found or just added.
        const auto entry = known != list.Trofeers.end() ? *known : list.Trofeers.emplace_back(MakeRef<Trofeer>());
        entry->Id = other;
        // A known entry becomes a friend again too, and its sums go on growing.
        entry->State = EFriendState::Friend;
        (isGiver ? entry->Sent : entry->Recieved) += PacksList::Get(pack)->Price;
        return entry;
    }
}
