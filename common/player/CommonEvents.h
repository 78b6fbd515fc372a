#pragma once

#include <vector>

#include "base/Event.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    enum class ECurrency : int;
    enum class ECurrencySource : int;
    struct ArchetypeParam;
    struct BaseElement;
    struct BaseEquipment;
    struct LocationWar;
    struct OperationEncounter;
    struct OperationParty;
    struct Player;
    struct PlayerInventory;
    struct SocialMapPlayer;
    struct SocialMapPlayers;
}

// What the rules tell after a change. The server listens; the client does not.
namespace Trelvane::Common::CommonEvents
{
    inline Event<Player&, ECurrency, int, ECurrencySource> OnAddMoney; // the amount is negative when money was taken
    inline Event<PlayerInventory&, const Ref<BaseElement>&> OnElementAdd;
    inline Event<PlayerInventory&, const Ref<BaseEquipment>&> OnEquipmentAdd;
    inline Event<SocialMapPlayers&, SocialMapPlayer&> OnBrigadLiderChange; // raised by no rule yet
    inline Event<LocationWar&> OnLocationWarStateChange;
    inline Event<OperationEncounter&, const std::vector<Ref<OperationParty>>&> OnOperationEncounterCapture;
    inline Event<Player&, const ArchetypeParam&> OnRatingArchetype; // raised by no rule yet
}
