/*
 * Names in RECORDS the containers that carry a list as a record of its own: first those with a
 * class of their own, then the kinds of ListContainer, by value and by Ref. Each kind is a
 * separate type to the compiler, so an entry for one element type does not cover another.
 */
#include "common/protocol/ListContainers.h"

#include "base/Records.h"
#include "common/equipment/BaseEquipment.h"
#include "common/player/Character.h"
#include "common/player/Lootbox.h"
#include "common/player/Lot.h"
#include "common/player/PlayerBonusDop.h"
#include "common/protocol/DeviceStatistic.h"
#include "common/protocol/ListContainer.h"
#include "common/protocol/PartyUserResult.h"
#include "common/protocol/ReceptPreview.h"
#include "common/protocol/SocialInvite.h"
#include "common/quests/Achivement.h"
#include "common/quests/Task.h"
#include "common/social/SocialMapBrigada.h"
#include "common/terra/Building.h"
#include "common/terra/PlayerSlots.h"

namespace Trelvane::Common
{
    // TypeNames.cpp has the same eleven names under "ListContainer."; a name missing there is
    // written without that part.
    RECORDS(AchivementListContainer, CharactersListContainer, CraftTopListContainer, ElementPackListContainer,
            ElementsPricesContainer, FirstBonusesContainer, InventoryListContainer, LotsListContainer,
            OrderListContainer, SimpleListContainer, TaksListContainer)
    RECORDS(TextPair, ListContainer<std::string>, ListContainer<TextPair>, ListContainer<AnyItem>,
            ListContainer<PlayerBonusDop>, ListContainer<ReceptPreview>, ListContainer<SocialMapBrigada>,
            ListContainer<SocialInviteInfo>)
    RECORDS(ListContainer<Ref<Building>>, ListContainer<Ref<IEntity>>, ListContainer<Ref<Lootbox>>,
            ListContainer<Ref<Lot>>, ListContainer<Ref<PartyUserResult>>)
    RECORDS(ListContainer<Ref<DeviceStatistic>>)
}
