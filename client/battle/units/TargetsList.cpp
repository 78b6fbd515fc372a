/*
 * Keeps the enemies of one unit in targets_, with main_ as the index of the chosen one or -1, and
 * picks the kind of attack and its victims from them. The main target's own list names this unit
 * as a hunter, so two lists change together: SetMain does this, and a change of main person must
 * go through it. Erasing shifts places, so the main person is noted first and its index looked up
 * afterwards. Order matters, because searches take the first that fits.
 */
#include "client/battle/units/TargetsList.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/battle/hits/WeaponParameters.h"
#include "client/battle/units/Fraction.h"
#include "client/battle/units/Person.h"

namespace Trelvane::Client
{
    RECORDS(TargetsList)

    TargetDescription* TargetsList::MainTarget()
    {
        return main_ < 0 ? nullptr : &targets_[static_cast<size_t>(main_)];
    }

    Person* TargetsList::MainPerson() const
    {
        return main_ < 0 ? nullptr : targets_[static_cast<size_t>(main_)].Person.Get();
    }

    int TargetsList::IndexOf(const Person* person) const
    {
        const auto found =
            std::ranges::find_if(targets_, [person](const auto& target) { return target.Person == person; });
        // Null is refused, since an entry whose unit is gone could otherwise match it.
        return person && found != targets_.end() ? static_cast<int>(found - targets_.begin()) : -1;
    }

    bool TargetsList::Contains(const Person& person) const
    {
        return IndexOf(&person) >= 0;
    }

    // ---- who is after whom ----

    // The target's list is told, so that no blow has to search all units for those who are after its victim.
    void TargetsList::SetMain(int index)
    {
        // Must come first, as MainPerson reads it.
        main_ = index;
        const auto* person = MainPerson();
        TargetsList* hunted = person ? person->TargetsList.Get() : nullptr;
        // The same person at another index leaves the hunters untouched, so this unit is not
        // entered twice.
        if (hunted == hunted_)
            return;
        if (hunted_)
            std::erase(hunted_->hunters_, owner_.Get());
        hunted_ = hunted;
        if (!owner_)
            owner_ = GetComponent<Person>();
        if (hunted && owner_)
            hunted->hunters_.push_back(owner_);
    }

    const std::vector<Link<Person>>& TargetsList::Hunters()
    {
        RemoveDead(hunters_);
        return hunters_;
    }

    // ---- changes ----

    bool TargetsList::AddTarget(const Person& me, Person* target)
    {
        if (!target || target->IsDead() || FractionExt::IsFriendOf(me, *target) || Contains(*target))
            return false;
        // Emptiness is read before the entry goes in, so the first enemy becomes the main target
        // and later ones do not.
        Append({me, *target, me.GetDistance(*target), me.IsRanged()}, targets_.empty());
        return true;
    }

    void TargetsList::Append(const TargetDescription& target, bool isMain)
    {
        targets_.push_back(target);
        if (isMain)
            SetMain(static_cast<int>(targets_.size()) - 1);
    }

    void TargetsList::SetMainTarget(const Person& attacker, Person& target, float distance, bool isRange)
    {
        Clear();
        Append({attacker, target, distance, isRange}, true);
    }

    void TargetsList::SetMainTarget(const Person& attacker, Person* target)
    {
        // The answer is not needed: an enemy already in the list is refused but found by IndexOf.
        // One refused for another reason gives -1, and the unit is left without a main target.
        AddTarget(attacker, target);
        SetMain(IndexOf(target));
        MoveMainTargetTo0();
    }

    void TargetsList::MoveMainTargetTo0()
    {
        if (main_ <= 0)
            return;
        std::swap(targets_.front(), *MainTarget());
        // The main person is the same after the swap, so the index is set without SetMain.
        main_ = 0;
    }

    void TargetsList::SetPriorityMainTarget(std::span<const EPersonTarget> priority)
    {
        for (const auto level : priority)
        {
            const auto matches = [level](const Person* person)
            { return person && person->CombatProfile && HasAll(level, person->CombatProfile->PersonGroup); };
            // Levels are tried in order, and a main target that already fits keeps its place, even
            // if others fit too.
            if (matches(MainPerson()))
                return;
            for (size_t i = 1; i < targets_.size(); ++i)
                if (matches(targets_[i].Person))
                {
                    SetMain(static_cast<int>(i));
                    return MoveMainTargetTo0();
                }
        }
    }

    void TargetsList::Remove(const Person& person)
    {
        const auto* main = MainPerson();
        if (main == &person)
            return Clear();
        std::erase_if(targets_, [&person](const auto& target) { return !target.Person || target.Person == &person; });
        // With the main target at 2 and entry 0 erased, it is found again at 1.
        SetMain(IndexOf(main));
    }

    // Units come and go all the time: that is no fault.
    void TargetsList::RemoveMissing()
    {
        const auto* main = MainPerson();
        // If the main target itself was erased, IndexOf gives -1 and the unit has none.
        if (std::erase_if(targets_, [](const auto& target) { return !target.IsPresent(); }) > 0)
            SetMain(IndexOf(main));
    }

    void TargetsList::Clear()
    {
        SetMain(-1);
        targets_.clear();
    }

    // ---- attacks ----

    EAttackType TargetsList::GetAttackType(std::span<const Link<WeaponParameters>> parameters) const
    {
        const auto carries = [parameters](EAttackType kind)
        {
            return std::ranges::any_of(parameters, [kind](const WeaponParameters* weapon)
                                       { return weapon && weapon->AttackType == kind; });
        };
        // The whole list counts, not the main target alone. For each enemy in turn Melee wins
        // without a look at the weapons, while Magic and then Ranged need a weapon of that kind.
        // If the first enemy is out of reach and the second is open to a blow, the answer is
        // Melee.
        for (const auto& target : targets_)
        {
            if (!target.IsPresent())
                continue;
            if (target.AllowMeleeAttack)
                return EAttackType::Melee;
            for (const auto kind : {EAttackType::Magic, EAttackType::Ranged})
                if (target.Allows(kind) && carries(kind))
                    return kind;
        }
        return EAttackType::None;
    }

    std::vector<Link<Person>> TargetsList::GetTargetsByAttackType(EAttackType kind)
    {
        // Done first, so that the result holds neither dead nor missing units.
        RemoveMissing();
        std::vector<Link<Person>> found;
        for (const auto& target : targets_)
            if (target.Allows(kind))
                found.push_back(target.Person);
        return found;
    }

    Person* TargetsList::GetTargetByAttackType(EAttackType kind)
    {
        RemoveMissing();
        for (const auto& target : targets_)
            if (target.AllowMeleeAttack || target.Allows(kind))
                return target.Person;
        return nullptr;
    }

    std::string TargetsList::ToString() const
    {
        if (targets_.empty())
            return "No targets";
        const auto* person = MainPerson();
        // Without a main target the letters describe the first entry, while the name stays empty.
        const auto& main = targets_[static_cast<size_t>(std::max(main_, 0))];
        return fmt::format("All: {0}, Main={1}: {2}{3}{4}", targets_.size(), person ? person->GetObject().Name : "",
                           main.AllowRangeAttack ? "R" : "", main.AllowMagicAttack ? "S" : "",
                           main.AllowMeleeAttack ? "M" : "");
    }
}
