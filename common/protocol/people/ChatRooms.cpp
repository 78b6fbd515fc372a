/*
 * Names the rooms of things and decides who may enter a room. OfThing joins a kind's prefix and
 * enum names into an id, and IsOfThing takes such an id apart with the same prefixes, so the two
 * must change together. IsMember tries the player's own places before the things, which are open
 * to everybody.
 */
#include "common/protocol/people/ChatRooms.h"

#include "common/equipment/BaseArmor.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/player/Player.h"
#include "common/player/goods/AnyItem.h"
#include "common/protocol/people/ChatMessages.h"
#include "common/protocol/people/EMessageType.h"
#include "common/social/map/EBiom.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/util/ProfileLookups.h"

namespace Trelvane::Common::ChatRooms
{
    namespace
    {
        constexpr std::string_view OfWeapon = "Weapon.", OfArmor = "Armor.", OfMob = "Mob.", OfBuilding = "Building.";

        template <class E>
        bool IsMemberOf(std::string_view name)
        {
            // The text must be the member's name to the letter. A number parses as well, so the
            // last comparison refuses "2" for the member numbered 2; otherwise one thing would
            // have several rooms.
            const auto member = ParseEnum<E>(name); // takes numbers too
            return member && !NamesOf(E{}).Find(ToNumber(*member)).empty() && NameOf(*member) == name;
        }

        bool IsArmor(std::string_view name)
        {
            // Splits at the first dot into type and race, the order in which OfThing writes them.
            const auto dot = name.find('.');
            return dot != name.npos && IsMemberOf<EArmorType>(name.substr(0, dot)) &&
                   IsMemberOf<EHeroRace>(name.substr(dot + 1));
        }

        bool IsOfThing(std::string_view room)
        {
            const auto names = [&](std::string_view kind, bool (*isOne)(std::string_view))
            { return room.starts_with(kind) && isOne(room.substr(kind.size())); };
            return names(OfWeapon, &IsMemberOf<EWeapon>) || names(OfArmor, &IsArmor) ||
                   names(OfMob, &IsMemberOf<EMob>) || names(OfBuilding, &IsMemberOf<EBuilding>);
        }

        // All of the neighbours' map, or a place on it: a biome, or what a brigade has for itself.
        bool IsNeighbours(const Player& player, std::string_view room)
        {
            // Every text starts with an empty one, so without the first test a player who has no
            // map would be let into a room named just like a biome.
            if (player.SocialMap.empty() || !room.starts_with(player.SocialMap))
                return false;
            // On the map "7" the room "72" leaves "2", which IsMemberOf refuses, so the longer id
            // isn't taken for a biome of this map.
            const auto place = room.substr(player.SocialMap.size());
            return place.empty() || IsMemberOf<EBiom>(place) || (!player.Brigada.empty() && place == player.Brigada);
        }
    }

    std::string OfThing(const AnyItem& thing)
    {
        switch (thing.Type)
        {
        case EVictoryPrizeType::Equipment:
            // A cast of an empty Item gives null too, so such a thing gets the blank result below,
            // like equipment that is neither weapon nor armour.
            if (const auto* weapon = dynamic_cast<const BaseWeapon*>(thing.Item.get()))
                return weapon->Type() ? std::string(OfWeapon) + NameOf(weapon->Type()->Id) : "";
            if (const auto* armor = dynamic_cast<const BaseArmor*>(thing.Item.get()))
                return std::string(OfArmor) + NameOf(armor->ArmorType) + "." + NameOf(armor->Race);
            return {};
        case EVictoryPrizeType::Mob: return std::string(OfMob) + NameOf(thing.GetMob());
        case EVictoryPrizeType::Building: return std::string(OfBuilding) + NameOf(thing.GetBuilding());
        default: return {};
        }
    }

    bool IsMember(const Player& player, std::string_view room)
    {
        // Must come first: a player without a brigade has a blank Brigada, which a blank room
        // would equal.
        if (room.empty())
            return false;
        return room == ChatMessages::World || room == EnumsExtensions::GetReciver(EMessageType::Location, player) ||
               room == player.Brigada || IsNeighbours(player, room) || IsOfThing(room);
    }
}
