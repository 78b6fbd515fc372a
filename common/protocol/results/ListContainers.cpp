/*
 * Registers the list wrappers that travel as messages of their own, both the containers with a
 * name and the uses of the ListContainer template. The many headers above bring in the element
 * types, several of which the lists hold through Ref.
 */
#include "common/protocol/results/ListContainers.h"

#include "base/Records.h"
#include "common/equipment/BaseEquipment.h"
#include "common/operations/OperationParty.h"
#include "common/player/bonuses/PlayerBonusDop.h"
#include "common/player/heroes/Character.h"
#include "common/player/rewards/Lootbox.h"
#include "common/player/shop/Lot.h"
#include "common/protocol/people/SocialInvite.h"
#include "common/protocol/requests/DeviceStatistic.h"
#include "common/protocol/results/ListContainer.h"
#include "common/protocol/results/PartyUserResult.h"
#include "common/protocol/results/ReceptPreview.h"
#include "common/quests/goals/Achivement.h"
#include "common/quests/goals/ECodex.h"
#include "common/quests/tasks/Task.h"
#include "common/social/SocialMapBrigada.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/PlayerSlots.h"

namespace Trelvane::Common
{
    // Each ListContainer<T> is a separate type to the compiler, so an entry for one element type
    // does nothing for another. A list of Ref<Lot>, for instance, is not covered by the one of
    // TextPair, and a new kind needs a line here.
    RECORDS(AchivementListContainer, CharactersListContainer, CraftTopListContainer, ElementPackListContainer,
            ElementsPricesContainer, FirstBonusesContainer, InventoryListContainer, LotsListContainer,
            OrderListContainer, SimpleListContainer, TaksListContainer)
    RECORDS(TextPair, ListContainer<std::string>, ListContainer<TextPair>, ListContainer<AnyItem>,
            ListContainer<PlayerBonusDop>, ListContainer<ReceptPreview>, ListContainer<SocialMapBrigada>,
            ListContainer<SocialInviteInfo>, ListContainer<ECodex>)
    RECORDS(ListContainer<Ref<Building>>, ListContainer<Ref<IEntity>>, ListContainer<Ref<Lootbox>>,
            ListContainer<Ref<Lot>>, ListContainer<Ref<OperationParty>>, ListContainer<Ref<PartyUserResult>>)
    RECORDS(ListContainer<Ref<DeviceStatistic>>)
}
