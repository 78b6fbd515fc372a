/*
 * Decides whether the conditions written for a line of a dialog hold at this moment. The text is
 * split into items which must all hold, and each item goes by its kind to the external hook, to
 * the hero, to the player's holding on the terra, to the Npc or to the player's own record. Where
 * the Npc or the holding is absent, conditions on them fail; a kind that no branch knows ends in
 * an exception.
 */
#include <algorithm>
#include <cstdlib>
#include <stdexcept>

#include <fmt/format.h>

#include "common/equipment/abilities/EHeroClass.h"
#include "common/player/Player.h"
#include "common/player/craft/CraftData.h"
#include "common/quests/dialogs/DialogLogic.h"
#include "common/quests/goals/AchiverTargets.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/quests/persons/CharacterDao.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/quests/tasks/Task.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/CLog.h"
#include "common/util/Util.h"

// When a line of a dialog can be said.
namespace Trelvane::Common
{
    // Stops at the first item that fails, so the later ones are neither rolled nor checked for an
    // unknown kind. With no items the answer is true.
    bool DialogLogic::IsCondition(const std::string& condition)
    {
        return std::ranges::all_of(DialogParams::SplitItems(condition),
                                   [&](const std::string& item) { return IsCondition(Condition(item)); });
    }

    bool DialogLogic::IsCondition(const Condition& c)
    {
        switch (c.Type)
        {
        // These are not answered from the data at hand but by ExternalCondition, which whoever
        // runs the dialog has to supply.
        case EDialogCondition::TimeFromStart:
        case EDialogCondition::HeroStat:
        case EDialogCondition::Item:
        case EDialogCondition::NpcNear:
        case EDialogCondition::NpcDistance: return ExternalCondition(c);

        case EDialogCondition::Var:
        case EDialogCondition::Task:
        case EDialogCondition::TaskEnded:
        case EDialogCondition::Hero:
        case EDialogCondition::HeroRace:
        case EDialogCondition::HeroClass:
        case EDialogCondition::HeroFirstClass:
        case EDialogCondition::HeroDao:
        case EDialogCondition::HeroTrait:
        case EDialogCondition::HeroActiveTrait: return IsHeroCondition(c);

        case EDialogCondition::Ally:
        case EDialogCondition::TerraForce:
        case EDialogCondition::TerraCount:
        case EDialogCondition::Slot:
        // Without a TerraPlayer the answer is false whatever the comparison, even one that a count
        // of 0 would meet.
        case EDialogCondition::PlayerProgress: return Params.TerraPlayer && IsHoldingCondition(c, *Params.TerraPlayer);

        case EDialogCondition::NpcTrust: return Npc && c.TestEquality(Npc->TrustToPlayer, 1, nullptr);
        case EDialogCondition::NpcDeathCount: return Npc && c.TestEquality(Npc->DeathCount, 1, nullptr);

        // The number has to be above the roll: with 30 a roll of 29 passes and a roll of 30 fails.
        case EDialogCondition::Rnd: return c.GetInt(1) > Util::Rand100();

        case EDialogCondition::BossProgress:
        {
            // Unlike an absent Npc, an absent terra or boss does not fail at once: the progress
            // counts as 0 and is still compared. The second argument of TestEquality moves past
            // the words already read: 1 where there are none, 2 after one name, 3 here after boss
            // and group.
            const auto boss = Params.Terra ? Params.Terra->GetBoss(c.GetSubCondition<EMob>(1)) : nullptr;
            const auto group = c.GetSubCondition<EMainTargetGroup>(2);
            return c.TestEquality(boss ? boss->GetProgress(group) : 0, 3, nullptr);
        }
        default: return IsPlayerCondition(c);
        }
    }

    namespace
    {
        // Looks only at the first "among" classes. The bound is cut to the size of the list, so a
        // hero without classes gives false instead of a search past the end.
        bool HasClass(const Character& hero, EHeroClass wanted, size_t among)
        {
            const auto end = hero.Classes.begin() + static_cast<ptrdiff_t>(std::min(among, hero.Classes.size()));
            return std::find(hero.Classes.begin(), end, wanted) != end;
        }
    }

    bool DialogLogic::IsHeroCondition(const Condition& c) const
    {
        // Searches from the back, so of several entries for the same task the last in the list
        // decides. The pointer belongs to the list and must not be kept beyond this call.
        const auto lastTask = [&](ETask id)
        {
            const auto& tasks = QuestProfile->TasksList;
            const auto found = std::find_if(tasks.rbegin(), tasks.rend(), [&](const auto& t) { return t->Type == id; });
            return found == tasks.rend() ? nullptr : found->get();
        };
        // Character has to be set for every kind handled here, even for Var and the tasks, which
        // do not look at the hero.
        const auto& hero = *Character;
        switch (c.Type)
        {
        case EDialogCondition::Var:
        {
            const auto& name = c.GetWord(1);
            const int value = QuestProfile->GetVar(name);
            CLOG(Info, fmt::format("EDialogCondition.Var {0} = {1}", name, value));
            return c.TestEquality(value, 2, nullptr);
        }
        case EDialogCondition::Task:
        {
            const auto status = c.GetSubCondition<ETaskStatus>(1);
            const auto* task = lastTask(c.GetSubCondition<ETask>(2));
            // A task that is not in the list fails for every status asked for.
            return task && task->Status == status;
        }
        case EDialogCondition::TaskEnded:
        {
            const auto* task = lastTask(c.GetSubCondition<ETask>(1));
            return task && task->IsCompleted();
        }
        case EDialogCondition::Hero: return hero.HeroType == c.GetSubCondition<EMob>(1);
        case EDialogCondition::HeroRace: return hero.RaceType == c.GetSubCondition<EHeroRace>(1);
        case EDialogCondition::HeroClass: return HasClass(hero, c.GetSubCondition<EHeroClass>(1), hero.Classes.size());
        case EDialogCondition::HeroFirstClass: return HasClass(hero, c.GetSubCondition<EHeroClass>(1), 1);
        // The sign is dropped: a dao of -30 and one of 30 pass the same test.
        case EDialogCondition::HeroDao: return c.TestEquality(std::abs(hero.GetDao()), 1, nullptr);
        case EDialogCondition::HeroTrait:
            // Any effect other than 0 counts, a negative one too. A hero without Dao has no
            // traits.
            return hero.Dao && hero.Dao->TraitEffect(c.GetSubCondition<ECharacterTrait>(1)) != 0;
        // Only HeroActiveTrait is left for the default. A new kind added to this group in
        // IsCondition needs its own case here, or it would be tested as an active trait.
        default: return hero.Dao && hero.Dao->TraitActiveEffect(c.GetSubCondition<ECharacterTrait>(1)) != 0;
        }
    }

    bool DialogLogic::IsHoldingCondition(const Condition& c, TerraPlayer& tp)
    {
        switch (c.Type)
        {
        // The only condition of this group that hands on the holding; the others compare with null
        // in its place.
        case EDialogCondition::Ally: return c.TestEqualityOrMore1(tp.Allies.CountAll(c.GetSubCondition<EMob>(1)), &tp);
        case EDialogCondition::TerraForce: return c.TestEquality(tp.Counters.TerraForce, 1, nullptr);
        case EDialogCondition::TerraCount: return c.TestEquality(tp.Counters.TerraCount, 1, nullptr);
        case EDialogCondition::Slot:
            return c.TestEqualityOrMore1(tp.Slots.GetFreeSlotsCount(c.GetSubCondition<ESlot>(1)), nullptr);
        // Only PlayerProgress arrives here, as IsCondition sends no other kind that lacks a case.
        default: return c.TestEquality(tp.Targets->GetProgress(c.GetSubCondition<EMainTargetGroup>(1)), 2, nullptr);
        }
    }

    bool DialogLogic::IsPlayerCondition(const Condition& c) const
    {
        const auto& player = *Params.Player;
        // Null when the player has no holding here; these conditions are tested all the same.
        const auto* tp = Params.TerraPlayer.get(); // amounts may grow with the terra force
        switch (c.Type)
        {
        case EDialogCondition::Tutorial:
            // The step is named in word 2 and handed over as a number, since the steps are
            // compared by their numbers.
            return c.TestEquality(ToNumber(player.Tutorial.TutorialStep), 1,
                                  ToNumber(c.GetSubCondition<ETutorialStep>(2)));
        case EDialogCondition::Bonus: return c.TestEquality(player.Bonuses.Count(c.GetSubCondition<EBonus>(1)), 2, tp);
        case EDialogCondition::Currency:
            return c.TestEquality(player.Currencies.GetFloatMoney(c.GetSubCondition<ECurrency>(1)), 2, tp);
        case EDialogCondition::Сollection:
            return c.TestEqualityOrMore1(player.Collections.GetCollectionCount(c.GetSubCondition<ECollection>(1)), tp);
        case EDialogCondition::TerraCountTotal: return c.TestEquality(player.Results.MaxTerraCount, 1, nullptr);
        case EDialogCondition::DayBoxChance: return player.CurrenciesNds.DayBoxOpenChance() > Util::Rand100();
        case EDialogCondition::Recept:
        {
            // CraftData gets the names of the recipes the player has and the hero's level; the
            // condition holds as long as it still finds a next one.
            std::vector<std::string> recipes;
            for (const auto& [name, result] : player.QuestReciepts)
                recipes.push_back(name);
            return !CraftData::GetNextQuest(recipes, Character->Level).empty();
        }
        // IsCondition sends every kind it does not list to this method, so one that is handled
        // nowhere is stopped here and does not pass for a condition that failed.
        default: throw std::runtime_error(fmt::format("Условие '{0}' не реализовано", c.ToString()));
        }
    }
}
