/*
 * Keeps the player's deed counts and the start bonuses picked from them. Levels are not stored:
 * GetLevel derives them from Count and the thresholds in AchivementTypeData, and stars, level text
 * and open bonuses all follow from it. A deed enters the list when it is first changed, and
 * AddFirstBonus then takes its bonus once the last level is reached.
 */
#include "common/player/progress/PlayerAchivements.h"

#include <algorithm>

#include "base/Records.h"
#include "common/operations/AchivementType.h"
#include "common/player/progress/AchivementTypeData.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    RECORDS(PlayerAchivement, PlayerAchivements)

    // ---- one deed ----

    int PlayerAchivement::GetLevel() const
    {
        // A kind without a row in the catalogue stays at level 0, so it never opens a bonus.
        const auto* type = AchivementTypeData::Type(Id);
        if (!type)
            return 0;
        // The position of the first threshold still above Count is the level. With thresholds of
        // 10, 50 and 200, a count of 9 gives 0, 10 gives 1, and 200 finds none and gives 3. The
        // thresholds must ascend.
        const auto next = std::ranges::find_if(type->Levels, [this](int count) { return Count < count; });
        return static_cast<int>(next - type->Levels.begin());
    }

    bool PlayerAchivement::OpenBonus() const
    {
        return GetLevel() == 3;
    }

    std::string PlayerAchivement::GetLevelStr() const
    {
        return std::string(static_cast<size_t>(std::min(GetLevel() + 1, 3)), 'I');
    }

    std::string PlayerAchivement::GetNameAndLevel() const
    {
        return TextLocalExt::Name(Id) + "  " + GetLevelStr();
    }

    std::string PlayerAchivement::ToString() const
    {
        return NameOf(Id) + ": " + std::to_string(Count);
    }

    // ---- all of them ----

    PlayerAchivement* PlayerAchivements::GetAchivement(EAchivement achivement)
    {
        const auto found = std::ranges::find(ListAchivements, achivement, &PlayerAchivement::Id);
        return found == ListAchivements.end() ? nullptr : &*found;
    }

    int PlayerAchivements::CountAchivement(EAchivement achivement) const
    {
        const auto* held = GetAchivement(achivement);
        return held ? held->Count : 0;
    }

    // Sets the count to the given value rather than adding to it, and keeps one entry per kind.
    void PlayerAchivements::ChangeAchivement(const PlayerAchivement& achivement)
    {
        if (auto* held = GetAchivement(achivement.Id))
            held->Count = achivement.Count;
        else
            ListAchivements.push_back(achivement);
    }

    // In force: StartBonusChoice::Choose, each once.
    bool PlayerAchivements::AddFirstBonus(EAchivement achivement)
    {
        const auto* held = GetAchivement(achivement);
        if (!held || !held->OpenBonus())
            return false;
        // Type cannot be null here: OpenBonus needs level 3, and a kind without a row has level 0.
        // A second call for the same deed appends its bonus again.
        FirstBonuses.push_back(AchivementTypeData::Type(achivement)->StartBonus);
        return true;
    }

    int PlayerAchivements::GetCount(EStartMapBonus firstBonus) const
    {
        return static_cast<int>(std::ranges::count(FirstBonuses, firstBonus));
    }

    // Counts the deeds whose bonus is open, whether or not it has been chosen into FirstBonuses.
    int PlayerAchivements::GetCountActivStartBonus() const
    {
        return static_cast<int>(std::ranges::count_if(ListAchivements, &PlayerAchivement::OpenBonus));
    }

    int PlayerAchivements::GetCountStarCurrency()
    {
        // Starts from zero on each call, so repeated calls do not pile up. The total is also
        // stored in the field, which is why the method is not const.
        CountStarCurrency = 0;
        for (const auto& held : ListAchivements)
            CountStarCurrency += held.GetLevel();
        return CountStarCurrency;
    }

    void PlayerAchivements::AchivementsClear()
    {
        // CountStarCurrency keeps its old total until GetCountStarCurrency is called again.
        ListAchivements.clear();
        FirstBonuses.clear();
    }

    // ---- for testers ----

    void PlayerAchivements::InitAchivement1()
    {
        AchivementsClear();
        // The third threshold is just enough for level 3, so this one deed has its bonus open.
        ListAchivements.push_back(
            {AchivementTypeData::Type(EAchivement::AidToFriend)->Levels[2], EAchivement::AidToFriend});
    }

    void PlayerAchivements::InitAchivementDebug()
    {
        AddRandom(200, "gogo 1");
    }

    void PlayerAchivements::AddRandom(int most, [[maybe_unused]] const char* note)
    {
        for (const auto& [id, type] : AchivementTypeData::Achivements())
        {
            if (auto* held = GetAchivement(id))
            {
                CLOG(Info, note);
                held->Count += Util::Rand(most);
            }
            else
                ListAchivements.push_back({Util::Rand(type.Levels[0]), id});
        }
    }

    void PlayerAchivements::AddStartBonusDebug(EStartMapBonus bonus)
    {
        for (int i = 0; i < 2; ++i)
            CLOG(Info, "LogsBonus + add start bonus + " + NameOf(bonus));
        // The new bonus takes the place of the last one, so the list grows only when it was empty.
        if (!FirstBonuses.empty())
            FirstBonuses.pop_back();
        FirstBonuses.push_back(bonus);
    }
}
