/*
 * Moves the monsters one point a round, lets those that run off a way strike the building at that
 * end, removes them and merges the ones that meet. MoveMonsters indexes the crossings once, then a
 * short-lived Choice per monster weighs the targets and rewrites its Position, Coordinate and
 * direction. Coordinate counts the points down to the way's end: on a way of 10 points, Coordinate
 * 4 is index 6, 0 is past the end and 11 is before the start. RemoveSpentMonsters relies on those
 * out-of-range values, so it must follow MoveMonsters and precede MergeMonsters.
 */
#include <algorithm>
#include <map>

#include <fmt/format.h>

#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/util/CLog.h"

// Monsters walk the ways of the map toward its buildings. Every round each one takes the nearest worthwhile target
// that it can reach over the crossings, goes one point, and strikes when it runs off the end of a way.
namespace Trelvane::Common
{
    namespace
    {
        int CountOf(const WayMonster& way)
        {
            return static_cast<int>(way.Way.size());
        }

        bool IsRaised(const Ref<SocialMapBuildingBiom>& target)
        {
            return target && target->LevelBuilding >= 1;
        }

        // The higher a building, the further monsters come for it.
        int WeightOf(const SocialMapBuildingBiom& target)
        {
            // Level 3 counts as 4 points of road, so such a building draws monsters from one point
            // further than its level says; levels 1 and 2 count as they are.
            return target.LevelBuilding == 3 ? 4 : target.LevelBuilding;
        }

        int BlowOf(int strengthMax)
        {
            // Must stay sorted from high to low, as the first bound exceeded decides. A strength
            // of 46 fails 70 and 49, exceeds 45 and gives 25; exactly 45 gives 20.
            constexpr std::pair<int, int> blows[]{{70, 35}, {49, 30}, {45, 25}, {38, 20}, {30, 15}, {20, 10}};
            for (const auto& [above, blow] : blows)
                if (strengthMax > above)
                    return blow;
            return 5;
        }

        // Where ways meet. A crossing counts at its first point of a way.
        class Crossings
        {
        public:
            struct Place
            {
                int Way;
                int Index;
                int Number;
            };

            explicit Crossings(const std::vector<WayMonster>& ways) : ofWay_(ways.size())
            {
                for (int way = 0; way < static_cast<int>(ways.size()); ++way)
                    for (int index = 0; index < CountOf(ways[way]); ++index)
                    {
                        const int number = ways[way].Way[index].numberCross;
                        // A number of 0 or less marks a plain point. A number already noted on
                        // this way is skipped, so each way appears once per crossing.
                        if (number <= 0 || std::ranges::find(ofWay_[way], number, &Place::Number) != ofWay_[way].end())
                            continue;
                        ofWay_[way].push_back({way, index, number});
                        byNumber_[number].push_back({way, index, number});
                    }
            }

            const std::vector<Place>& Of(int way) const { return ofWay_[way]; }
            const std::vector<Place>& At(int number) const { return byNumber_.at(number); }

        private:
            std::vector<std::vector<Place>> ofWay_;
            std::map<int, std::vector<Place>> byNumber_;
        };

        // One monster's choice of its next step.
        class Choice
        {
        public:
            // HasWay must hold for the monster first: its Position is used here as an index
            // without a check.
            Choice(const std::vector<WayMonster>& ways, const Crossings& crossings, SocialMapBuilding& monster)
                : ways_(ways),
                  crossings_(crossings),
                  monster_(monster),
                  own_(monster.Position),
                  index_(CountOf(ways[own_]) - monster.Coordinate)
            {
            }

            void Step()
            {
                LookAlongOwnWay();
                for (const auto& crossing : crossings_.Of(own_))
                    for (const auto& onto : crossings_.At(crossing.Number))
                        LookAlong(crossing, onto);
                if (!best_ && !crossings_.Of(own_).empty())
                    TurnSomewhere();
                if (onto_)
                {
                    // Standing on the crossing, the monster changes ways before it steps. Turning
                    // onto index 3 of a way of 12 points sets Coordinate 9, and a step Forward
                    // leaves 8, index 4.
                    monster_.Position = onto_->Way;
                    monster_.Coordinate = CountOf(ways_[onto_->Way]) - onto_->Index;
                }
                monster_.direction = direction_;
                monster_.Coordinate += direction_ == ESocialMapWay::Forward ? -1 : 1;
            }

        private:
            using Place = Crossings::Place;

            void LookAlongOwnWay()
            {
                // Cost is the points to walk less the building's weight. On a way of 10 points
                // with Coordinate 4, an end of level 2 costs 2 and a start of level 1 costs 6 - 1
                // = 5, so the end wins and the direction stays Forward.
                const auto& way = ways_[own_];
                if (way.TargetEnd)
                    best_ = monster_.Coordinate - WeightOf(*way.TargetEnd);
                if (IsRaised(way.TargetStart))
                    if (const int cost = index_ - WeightOf(*way.TargetStart); !best_ || cost < *best_)
                    {
                        best_ = cost;
                        direction_ = ESocialMapWay::Back;
                    }
            }

            // The targets of a way that starts at a crossing of the own one.
            void LookAlong(const Place& crossing, const Place& onto)
            {
                // The own way is among those at its crossing, but its road over the crossing is
                // never cheaper than the direct one, so it cannot displace that.
                const auto& way = ways_[onto.Way];
                // From index 2 over a crossing at 5 onto index 4 of a way of 10 points, an end of
                // level 1 costs 3 + 10 - 4 - 1 = 8.
                const int distance = std::abs(index_ - crossing.Index);
                if (IsRaised(way.TargetEnd))
                    Offer(crossing, onto, distance + CountOf(way) - onto.Index - way.TargetEnd->LevelBuilding,
                          ESocialMapWay::Forward);
                if (IsRaised(way.TargetStart))
                    Offer(crossing, onto, distance + onto.Index - WeightOf(*way.TargetStart), ESocialMapWay::Back);
                // Once something is in reach, the second crossing is no longer looked at.
                if (!best_)
                    LookBeyond(crossing, onto, distance);
            }

            // The targets one crossing further. Their cost counts the whole road: with less, monsters would walk to
            // and fro between two ways for ever.
            void LookBeyond(const Place& crossing, const Place& onto, int distance)
            {
                for (const auto& second : crossings_.Of(onto.Way))
                {
                    if (second.Number == crossing.Number)
                        continue;
                    const int road = distance + std::abs(second.Index - onto.Index);
                    const auto toward = second.Index > onto.Index ? ESocialMapWay::Forward : ESocialMapWay::Back;
                    for (const auto& last : crossings_.At(second.Number))
                    {
                        const auto& way = ways_[last.Way];
                        if (IsRaised(way.TargetEnd))
                            Offer(crossing, onto, road + CountOf(way) - last.Index - WeightOf(*way.TargetEnd), toward);
                        if (IsRaised(way.TargetStart))
                            Offer(crossing, onto, road + last.Index - WeightOf(*way.TargetStart), toward);
                    }
                }
            }

            void Offer(const Place& crossing, const Place& onto, int cost, ESocialMapWay direction)
            {
                // On equal cost the earlier offer stays.
                if (best_ && cost >= *best_)
                    return;
                best_ = cost;
                // No plan is kept between rounds: away from the crossing the monster only walks
                // toward it, and the turn is chosen afresh once it stands there.
                if (index_ != crossing.Index)
                    return GoTo(crossing);
                onto_ = onto;
                direction_ = direction;
            }

            void GoTo(const Place& crossing)
            {
                // An earlier offer may have set a turn at the monster's own point; it must not
                // survive a cheaper one elsewhere.
                onto_.reset();
                direction_ = index_ > crossing.Index ? ESocialMapWay::Back : ESocialMapWay::Forward;
            }

            // Without a target: to the way's first crossing, and there back along another way.
            void TurnSomewhere()
            {
                const auto& first = crossings_.Of(own_).front();
                if (index_ != first.Index)
                    return GoTo(first);
                direction_ = ESocialMapWay::Back;
                const auto& ways = crossings_.At(first.Number);
                // If no other way meets here, the monster steps back along its own one.
                const auto other = std::ranges::find_if(ways, [this](const auto& onto) { return onto.Way != own_; });
                if (other != ways.end())
                    onto_ = *other;
            }

            const std::vector<WayMonster>& ways_;
            const Crossings& crossings_;
            SocialMapBuilding& monster_;
            // Declared before index_, whose initializer reads it.
            const int own_;   // the way on which the round began
            const int index_; // the point there
            std::optional<int> best_;
            std::optional<Place> onto_; // the way onto which it turns here
            // Forward also serves a way without targets or crossings: the monster walks off its
            // end.
            ESocialMapWay direction_ = ESocialMapWay::Forward;
        };
    }

    void SocialMapInfo::MoveMonsters()
    {
        // Moving a monster leaves the ways themselves unchanged, so one index serves them all.
        const Crossings crossings(WayOfMonsters);
        for (const auto& monster : Monsters)
        {
            monster->Visible = false;
            // Such a monster is logged and stays where it is; RemoveSpentMonsters passes it over
            // as well.
            if (!HasWay(*monster))
            {
                CLog::Error(fmt::format("SocialRaund: monster {0} on way {1}", monster->_id, monster->Position));
                continue;
            }
            Choice(WayOfMonsters, crossings, *monster).Step();
            // Read after Step, which may have changed Position.
            const auto& way = WayOfMonsters[monster->Position];
            if (monster->Coordinate <= 0)
                Strike(*monster, way.TargetEnd);
            if (monster->Coordinate > CountOf(way))
                Strike(*monster, way.TargetStart);
        }
    }

    bool SocialMapInfo::HasWay(const SocialMapBuilding& monster) const
    {
        return monster.Position >= 0 && monster.Position < static_cast<int>(WayOfMonsters.size());
    }

    void SocialMapInfo::Strike(const SocialMapBuilding& monster, const Ref<SocialMapBuildingBiom>& target)
    {
        // A way may end without a building; the monster is then gone without a blow.
        if (!target)
            return;
        // The ways of a map that was stored hold copies: the building itself is the map's.
        const auto struck = GetBuilding(target->building->_id);
        if (!struck)
            return CLog::Error("SocialRaund: no building " + target->building->_id);
        const int blow = BlowOf(monster.StrengthMax);
        if (struck->building->TypeBuilding == ESocMapBuilding::Spaceport)
            struck->LevelDownSpaceport(blow);
        else if (IsTower(struck->building->TypeBuilding))
            struck->CountStrengthDown(blow, *this);
    }

    void SocialMapInfo::RemoveSpentMonsters()
    {
        const auto isSpent = [this](const Ref<SocialMapBuilding>& monster)
        {
            return HasWay(*monster) &&
                   (monster->Coordinate < 1 || monster->Coordinate > CountOf(WayOfMonsters[monster->Position]));
        };
        // The lairs list their living monsters too, so they are cleared by id while Monsters still
        // holds the spent ones.
        for (const auto& monster : Monsters)
            if (isSpent(monster))
                for (const auto& lair : MineOrLair)
                    std::erase_if(lair->CountOfLivesMonster,
                                  [&](const auto& living) { return living->_id == monster->_id; });
        std::erase_if(Monsters, isSpent);
    }

    void SocialMapInfo::MergeMonsters()
    {
        const auto isSamePlace = [](const Ref<SocialMapBuilding>& a, const Ref<SocialMapBuilding>& b)
        { return a->Position == b->Position && a->Coordinate == b->Coordinate; };
        // Holds its own references, so the loop below can work on while Monsters changes. The
        // count includes the monster itself, hence more than 1.
        std::vector<Ref<SocialMapBuilding>> meeting;
        std::ranges::copy_if(Monsters, std::back_inserter(meeting),
                             [&](const auto& monster)
                             {
                                 return std::ranges::count_if(Monsters, [&](const auto& other)
                                                              { return isSamePlace(monster, other); }) > 1;
                             });
        while (!meeting.empty())
        {
            // Of three at one place with icons A, A and B, the first pass takes both A and the
            // next takes B alone. Each group contains at least the first, so the loop ends.
            std::vector<Ref<SocialMapBuilding>> group;
            std::ranges::copy_if(meeting, std::back_inserter(group), [&, first = meeting.front()](const auto& monster)
                                 { return isSamePlace(monster, first) && monster->IdIco == first->IdIco; });
            Monsters.push_back(SocialMapBuilding::MergerOfMonster(Monsters, group));
            std::erase_if(meeting,
                          [&](const auto& monster) { return std::ranges::find(group, monster) != group.end(); });
        }
    }
}
