/*
 * Moves a hero's two opposed lines of points when a deed shows a trait, and passes a share on as
 * trust to the person talked to. Both lines get the same deed, but one reacts only if it has
 * already unlocked the trait; the trust is then worked out from the new balance.
 */
#include "common/quests/persons/CharacterDao.h"

#include <algorithm>
#include <cstdlib>

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "base/Records.h"
#include "base/Rounding.h"
#include "common/quests/persons/QuestPerson.h"

namespace Trelvane::Common
{
    RECORDS(DaoLine, CharacterDao)

    bool DaoLine::IsCurrentTrait(ECharacterTrait trait) const
    {
        const size_t count = std::min(Traits.size(), TraitLevelDao.size());
        // With 15 points the levels 0, 5 and 15 are reached, so the first three traits count;
        // below 0 none does.
        for (size_t i = 0; i < count && Dao >= TraitLevelDao[i]; ++i)
            if (Traits[i] == trait)
                return true;
        return false;
    }

    void DaoLine::AddDao(ECharacterTrait trait, int dao, DaoLine& opposite)
    {
        constexpr int streak = 3;
        if (!IsCurrentTrait(trait))
            return;
        Dao += dao;
        if (dao <= 0)
        {
            Nonstop = 0;
            return;
        }
        ++Nonstop;
        opposite.Nonstop = 0;
        // While the opposite line has nothing to lose, the streak is kept rather than spent.
        if (Nonstop >= streak && opposite.Dao > 0)
        {
            --opposite.Dao;
            Nonstop = 0;
        }
    }

    std::string DaoLine::ToString() const
    {
        std::vector<std::string> names;
        for (const auto trait : Traits)
            names.push_back(NameOf(trait));
        return fmt::format("{0}, \nTraits=[{1}]", Dao, fmt::join(names, ", "));
    }

    void CharacterDao::AddDao(ECharacterTrait trait, int dao, QuestPerson* questPerson)
    {
        DaoUp.AddDao(trait, dao, DaoDown);
        DaoDown.AddDao(trait, dao, DaoUp);
        Last = trait;
        if (!questPerson)
            return;
        // Taken after both lines have moved. With dao 1, a balance of 4 gives 1.5 * 4 + 5 = 11,
        // and one of -4 gives 2 * 4 + 5 = 13.
        const int balance = GetDao();
        const float trust =
            (balance > 0 ? 1.5f : 2.0f) * static_cast<float>(dao * std::abs(balance)) + static_cast<float>(5 * dao);
        questPerson->AddDao(trait, static_cast<float>(ToIntTruncated(trust)));
    }

    int CharacterDao::TraitEffect(ECharacterTrait ht) const
    {
        // A trait held once by both lines comes out as 0.
        return static_cast<int>(std::ranges::count(DaoUp.Traits, ht) - std::ranges::count(DaoDown.Traits, ht));
    }

    int CharacterDao::TraitActiveEffect(ECharacterTrait ht) const
    {
        return DaoUp.IsCurrentTrait(ht) ? 1 : DaoDown.IsCurrentTrait(ht) ? -1 : 0;
    }

    std::string CharacterDao::ToDebugString() const
    {
        return fmt::format("DaoUp: {0} \nDaoDown: {1}", DaoUp.ToString(), DaoDown.ToString());
    }
}
