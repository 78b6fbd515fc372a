/*
 * Finds whom a unit can attack by gathering enemies within SearchDistance, thinning them out and
 * casting rays at the rest. FindEnemy first tries to keep the present main target and rebuilds the
 * list only if that fails. CheckTarget judges sight through CheckTargetInner, which measures along
 * one ray. The buffers are static and shared by all units, so a result of Candidates holds only
 * until its next call, and two threads must not search at once.
 */
#include "client/battle/hero/Detector.h"

#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/battle/units/TargetsList.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/Layers.h"
#include "common/terra/positions/MapPos.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Physics.h"

namespace Trelvane::Client
{
    namespace
    {
        // Compared with squared distances, which saves the roots. The small excess (625.001 for
        // 25) keeps rounding from shutting out one who stands right at the edge.
        constexpr float SearchSqrDistance = Detector::SearchDistance * Detector::SearchDistance + 0.001f;

        struct Candidate
        {
            Person* Enemy;
            float SqrDistance;
            size_t Number; // in the registry
        };

        // In a crowd a unit looks only at the nearest, and at those whom it attacks first, or a large battle would cost
        // rays of all against all.
        void KeepSome(std::vector<Candidate>& found, const Person& looker)
        {
            constexpr ptrdiff_t nearest = 12, ofAGroup = 2;

            if (std::ssize(found) <= nearest)
                return;
            auto kept = found.begin() + nearest; // behind the last one
            // Only splits the list: the 12 nearest come to stand before `kept`, in no order. With
            // 30 found, the other 18 wait behind it for the groups below.
            std::ranges::nth_element(found, kept, {}, &Candidate::SqrDistance);
            for (const auto group : looker.CombatProfile->Priority)
            {
                const auto isOfIt = [group](const Candidate& candidate)
                {
                    const auto& combat = candidate.Enemy->CombatProfile;
                    return combat && HasAll(group, combat->PersonGroup);
                };
                // Counts among all kept so far, those added for earlier groups included. If one of
                // the 12 belongs to the group, 2 - 1 = 1 is lacking, and the nearest other member
                // is added.
                const auto lacking = ofAGroup - std::count_if(found.begin(), kept, isOfIt);
                if (lacking <= 0)
                    continue;
                const auto others = std::partition(kept, found.end(), isOfIt);
                // Fewer members may be left than are lacking, so the smaller number counts.
                const auto taken = kept + std::min(lacking, others - kept);
                std::ranges::partial_sort(kept, taken, others, {}, &Candidate::SqrDistance);
                kept = taken;
            }
            found.erase(kept, found.end());
            // The steps above have shuffled the units. Back in registry order, a tie in distance
            // goes to the same enemy as it would in a small crowd.
            std::ranges::sort(found, {}, &Candidate::Number);
        }

        const std::vector<Candidate>& Candidates(const Person& p, const std::function<bool(const Person&)>& filter,
                                                 const MapPos* terra)
        {
            static std::vector<Candidate> found; // kept for its memory
            found.clear();
            const auto position = p.Position();
            PersonList::I().ForEachEnemy(p.GetEFraction(),
                                         [&](Person& enemy)
                                         {
                                             const auto there = enemy.Position();
                                             const float sqrDistance = Vector3::SqrDistance(position, there);
                                             // The cheap test of distance comes first, so that the
                                             // filter and the terra are asked only about those
                                             // near enough.
                                             if (sqrDistance <= SearchSqrDistance && !enemy.IsDead() &&
                                                 enemy.IsActive() && (!filter || filter(enemy)) &&
                                                 (!terra || ClientPositionExt::IsOnLand(*terra, there)))
                                                 found.push_back({&enemy, sqrDistance, found.size()});
                                         });
            if (!p.IsMainPlayer) // behind a dozen whom he can't see, the hero would overlook the one who strikes him
                KeepSome(found, p);
            return found;
        }

        // The first thing on the way that is not the looker's own body.
        std::optional<Hit> FirstOther(const Person& looker, const Ray& ray, float length)
        {
            const Search search{.Length = length, .Layers = static_cast<LayerMask>(Layers::AttackMask)};
            const auto isOther = [&looker](const Hit& hit) { return !hit.GetObject().IsBelow(looker.GetObject()); };
            // One cast is enough unless it meets the looker's own body; only then are all hits
            // gathered and his own passed over.
            if (auto hit = Physics::Cast(ray, search); !hit || isOther(*hit))
                return hit;
            static std::vector<Hit> hits;
            Physics::CastAll(ray, hits, search);
            const auto found = std::ranges::find_if(hits, isOther);
            return found == hits.end() ? std::nullopt : std::optional(*found);
        }

        // Spares the rays at all others while the main target is seen and can be attacked. On
        // success only his entry is refreshed and the rest of the list stays as it was; the
        // caller's filter is not asked.
        bool KeepsMainTarget(Person& p, bool isRange)
        {
            auto* main = p.TargetsList->MainTarget();
            if (!main || !main->IsPresent() || FractionExt::IsFriendOf(p, *main->Person))
                return false;
            const auto distance = Detector::CheckTarget(p, main->Person);
            if (!distance)
                return false;
            main->UpdateTargetDescription(p, *distance, isRange);
            return main->AllowAnyAttack();
        }
    }

    std::optional<float> Detector::CheckTargetInner(Person& attacker, Person& target, bool range)
    {
        // The ray runs from the fire point, or for melee from a point near the attacker on the
        // side of the target, to the target's centre. The result is the way to the surface it
        // meets: with the centre 10 away and a body reaching 1 towards him, it is 9.
        const auto aim = target.GetCenter();
        const auto from = range ? attacker.GetFireoutPos() : attacker.GetPositionNearPerson(aim, attacker.Size);
        const float length = Vector3::Distance(from, aim);
        if (const auto hit = FirstOther(attacker, {from, (aim - from).Unit()}, std::min(length, SearchDistance)))
            return hit->GetObject().IsBelow(target.GetObject()) ? std::optional(hit->Distance) : std::nullopt;

        // A ray that begins inside the target's body meets nothing.
        const auto* body = target.GetCollider();
        const bool isInside = body && body->IsEnabled() && body->IsActive() && body->Box().Contains(from);
        return isInside ? std::optional(0.0F) : std::nullopt;
    }

    std::optional<float> Detector::CheckTarget(Person& attacker, Person* target)
    {
        // A ranged attacker at height 3 needs one ray for a target at 3.5, as 3 > 2.5. For a
        // target at 5, 3 > 4 fails, and a second ray from the target's fire point must meet the
        // attacker too. Melee needs no ray back, but can't see those who are invisible for it.
        const bool isRanged = attacker.IsRanged();
        const auto distance = target ? CheckTargetInner(attacker, *target, isRanged) : std::nullopt;
        if (!distance)
            return std::nullopt;

        // From below he must be seen as well, or he would shoot through the edge above him.
        const bool isSeen =
            isRanged ? attacker.Position().Y > target->Position().Y - 1 || CheckTargetInner(*target, attacker, true)
                     : !target->IsInvisibleForMelee;
        return isSeen ? distance : std::nullopt;
    }

    void Detector::FindEnemy(Person* p, bool isRange, float directRadius,
                             const std::function<bool(const Person&)>& filtr, const MapPos* terra)
    {
        if (!p || KeepsMainTarget(*p, isRange))
            return;
        auto& list = *p->TargetsList;
        list.Clear();
        std::optional<float> nearest; // of those whom he sees
        for (const auto& candidate : Candidates(*p, filtr, p->IsRanged() ? nullptr : terra))
        {
            if (const auto distance = CheckTarget(*p, candidate.Enemy))
            {
                // The flag is set for each new nearest: distances 9, 7 and 8 give true, true,
                // false, so the last one flagged is the nearest. An unseen enemy gets it only
                // while nobody seen has come before him.
                const bool isNearest = !nearest || *distance < *nearest;
                if (isNearest)
                    nearest = distance;
                list.Append({*p, *candidate.Enemy, *distance, isRange}, isNearest);
            }
            else if (candidate.SqrDistance <= directRadius * directRadius)
                list.Append({*candidate.Enemy, false}, !nearest);
        }
        list.MoveMainTargetTo0();
    }

    // Casts no rays. The first one found may stand exactly at the attack distance, later ones must
    // be strictly nearer, so of two equally near the earlier in the registry wins. Null if nobody
    // is within reach.
    Person* Detector::FindTargetDirect(const Person& player)
    {
        Person* nearest = nullptr;
        float least = player.GetAttackDistance();
        PersonList::I().ForEachEnemy(player.GetEFraction(),
                                     [&](Person& enemy)
                                     {
                                         const float distance = player.GetDistance(enemy);
                                         if ((nearest ? distance < least : distance <= least) && !enemy.IsDead() &&
                                             enemy.IsActive())
                                         {
                                             least = distance;
                                             nearest = &enemy;
                                         }
                                     });
        return nearest;
    }
}
