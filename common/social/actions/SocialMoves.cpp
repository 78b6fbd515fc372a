/*
 * Carries out the four commands that move a player's persons on the social map. Move first turns
 * the description inside the command into the player's own person through Find, then hands him to
 * Travel, Join, Swap or Leave. Each of these makes its checks before it changes anything, so a
 * refusal leaves persons and actions as they were. Travel and Join cost one action, which is spent
 * after the move; Swap and Leave cost none.
 */
#include "common/social/actions/SocialMoves.h"

#include <algorithm>
#include <functional>

#include "common/player/Player.h"
#include "common/social/SocMapTest.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/map/BiomInfo.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/social/requests/SocialMapCommand.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common::SocialMoves
{
    namespace
    {
        // Asked when a person queues at a tower and when he takes over another's place in a
        // building that GetBuilding knows: level 2 is refused, level 3 is enough.
        constexpr int LeastLevelAtTower = 3;

        // The player's person that a command means: of the name and in the biome that it gives.
        Ref<SocialPerson> Find(const SocialActor& who, const Ref<SocialPerson>& meant, auto fits)
        {
            // The tests that Move passes as fits read the command's person without a null check,
            // so this return has to come before any of them runs.
            if (!meant)
                return nullptr;
            const auto found = std::ranges::find_if(who.Me.Persons,
                                                    [&](const auto& person)
                                                    {
                                                        // Name and biome alone may fit several persons; fits
                                                        // decides between them, and the first that passes is
                                                        // taken. What comes back is the entry from
                                                        // who.Me.Persons and not the command's copy, so
                                                        // changes made to it reach the map.
                                                        return person->Name == meant->Name &&
                                                               person->Position == meant->Position &&
                                                               person->IsInBiom() && std::invoke(fits, *person);
                                                    });
            return found == who.Me.Persons.end() ? nullptr : *found;
        }

        bool IsInPlay(const SocialActor& who, const SocialPerson& person)
        {
            // Only heroes can be in play. Any other person, and a hero whom the player's list does
            // not have, leaves this null and counts as not in play.
            const auto hero =
                person.IsKind(ESocialPerson::Hero) ? who.Owner.Player->GetCharacterByName(person.Name) : nullptr;
            return hero && hero->State == EHeroState::Selected;
        }

        Ref<SocialMapBuilding> FindBuilding(const SocialMapInfo& map, const std::string& id)
        {
            // An id that GetBuilding knows but that is no tower ends the search with null; mines
            // and lairs are looked up only for ids that it does not know.
            if (const auto tower = map.GetBuilding(id))
                return IsTower(tower->building->TypeBuilding) ? tower->building : nullptr;
            return map.GetMineOrLair(id);
        }

        bool AreNeighbours(EBiom a, EBiom b)
        {
            // A link is listed with one end as From and the other as To but can be walked both
            // ways, so both orders are compared.
            return std::ranges::any_of(BiomInfo::linkBioms(),
                                       [&](const LinkBiom& link)
                                       {
                                           return (link.BiomFrom->Id == a && link.BiomTo->Id == b) ||
                                                  (link.BiomFrom->Id == b && link.BiomTo->Id == a);
                                       });
        }

        // Into the wild only where the group rules; at home always.
        bool IsOpen(const SocialActor& who, EBiom biom)
        {
            const auto open = who.Map.GetSocialMapBiomOpen(*who.Owner.Player, false);
            return biom == who.Me.PositionPlayer ||
                   std::ranges::any_of(open, [&](const auto& held) { return held->building->IdBiom == biom; });
        }

        Refusal Travel(SocialActor& who, const SocialPerson& sent, const Ref<SocialPerson>& person)
        {
            if (!person)
                return Failure{"the player has no such person there"};
            if (IsInPlay(who, *person))
                return Failure{"this hero is in play"};
            // The way has to be a direct link from where the person stands now; a biome two links
            // away takes two moves and two actions.
            if (!AreNeighbours(person->Position, sent.Next) || !who.IsExplored(sent.Next))
                return Failure{"there is no explored way to this biome"};
            if (!who.HasAction())
                return Failure{"the player has no action left"};
            person->PersonMoveBiom(sent.Next, BiomInfo::Type(sent.Next)->Difficult);
            who.SpendAction();
            return std::nullopt;
        }

        Refusal Join(SocialActor& who, const SocialPerson& sent, const Ref<SocialPerson>& person)
        {
            // For this command the Queue of the sent person holds the id of the building he wants
            // to wait for.
            const auto building = FindBuilding(who.Map, sent.Queue);
            if (!person || !building || building->IdBiom != person->Position)
                return Failure{"the player has nobody there, or there is no such building"};
            if (person->Type == EMob::Loyalist || IsInPlay(who, *person))
                return Failure{"this person cannot be sent"};
            const bool isTower = IsTower(building->TypeBuilding);
            // Towers ask for the level and not for who holds the biome; mines and lairs ask for an
            // open biome and not for the level.
            if (isTower ? person->Level < LeastLevelAtTower : !IsOpen(who, building->IdBiom))
                return Failure{"the person is too weak for the tower, or the biome belongs to others"};
            // One player can have only one person waiting at a building.
            if (who.Me.GetPersonByQueue(building->_id))
                return Failure{"another person of his waits there"};
            if (!who.HasAction())
                return Failure{"the player has no action left"};
            person->PersonMoveEncounter(building->_id);
            who.SpendAction();
            return std::nullopt;
        }

        Refusal Swap(const SocialActor& who, const Ref<SocialPerson>& person, const Ref<SocialPerson>& old)
        {
            // The null tests come first, as the later ones read both persons. A free old person
            // has no place to give away.
            if (!person || !old || person == old || person->Position != old->Position || old->IsFree())
                return Failure{"the player has no two such persons there"};
            // The old person may wait for a building or be inside it; his queue is looked at
            // first. Where GetBuilding finds nothing, the level is not asked.
            const auto building = who.Map.GetBuilding(old->Queue.empty() ? old->PositionInBiom : old->Queue);
            if (IsInPlay(who, *person) || (building && person->Level < LeastLevelAtTower))
                return Failure{"this person cannot take the place"};
            // The whole place changes hands, with its test and its count of bricks. If old has 2
            // bricks and the new person 0, the new one goes on with 2 and old is left with 0.
            std::swap(person->Queue, old->Queue);
            std::swap(person->PositionInBiom, old->PositionInBiom);
            std::swap(person->Test, old->Test);
            std::swap(person->Bricks, old->Bricks);
            return std::nullopt;
        }

        Refusal Leave(const Ref<SocialPerson>& person)
        {
            if (!person)
                return Failure{"the player has nobody inside"};
            // Unlike in Swap, nobody takes the place over, so the running test and the count of
            // bricks are dropped.
            person->Queue.clear();
            person->PositionInBiom.clear();
            person->Test = nullptr;
            person->Bricks = 0;
            return std::nullopt;
        }
    }

    Refusal Move(SocialActor& who, const SocialMapCommand& command)
    {
        const auto anybody = [](const SocialPerson&) { return true; };
        const auto& sent = command.Person;
        switch (command.Command)
        {
        case ESocialCommand::MoveTo:
        {
            const auto free =
                Find(who, sent, &SocialPerson::IsFree); // of two such stacks the one inside a building stays there
            return Travel(who, sent ? *sent : SocialPerson(), free ? free : Find(who, sent, anybody));
        }
        case ESocialCommand::MoveToQueue:
            return Join(who, sent ? *sent : SocialPerson(), Find(who, sent, &SocialPerson::IsFree));
        case ESocialCommand::ReMoveToHead:
        {
            const auto old = command.PersonOld;
            // Two persons may share name and biome, so the one to be replaced is known by where he
            // waits or stands.
            const auto isOld = [&](const SocialPerson& person)
            { return person.Queue == old->Queue && person.PositionInBiom == old->PositionInBiom; };
            // He is found before the newcomer, whose search then leaves him out. Otherwise two
            // persons of one name in one biome could both resolve to the same entry, and Swap
            // would refuse.
            const auto replaced = old ? Find(who, old, isOld) : nullptr;
            return Swap(who, Find(who, sent, [&](const SocialPerson& person) { return &person != replaced.get(); }),
                        replaced);
        }
        case ESocialCommand::ReMoveFromBuilding:
            return Leave(Find(who, sent,
                              [&](const SocialPerson& person)
                              {
                                  return !person.IsFree() && person.Queue == sent->Queue &&
                                         person.PositionInBiom == sent->PositionInBiom;
                              }));
        default: return Failure{"nobody moves so"};
        }
    }
}
