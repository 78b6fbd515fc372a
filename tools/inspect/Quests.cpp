/*
 * Plays dialogs and daily quests for a player put on a new map and prints what comes of them. A
 * dialog is explored depth first: the list of chosen answer numbers is what passes from one level
 * to the next, and each replica is reached by replaying the conversation from its start. A daily
 * quest takes one straight path: it is built by hand, made harder until that is refused,
 * fulfilled, then handed in and completed. That order matters, since the steps change the same
 * quest, player and giver in place.
 */
#include "Quests.h"

#include <fmt/format.h>

#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/Times.h"
#include "common/player/rewards/Lootbox.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikTypeData.h"
#include "common/quests/dayliks/DaylikTypeDelivery.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/dialogs/DialogList.h"
#include "common/quests/dialogs/DialogLogic.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestPersonsList.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/Location.h"
#include "common/terra/generation/MapGenerator.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/MathExtensions.h"

using namespace Trelvane::Common;

namespace Trelvane::Inspect
{
    namespace
    {
        // The player on a new map of the first location.
        PlayerParams Landed(const Player& player)
        {
            // The caller's player is const while the quest code adds money and collections, so the
            // map gets a copy.
            const auto own = MakeRef<Player>(player);
            const auto terra = MapGenerator().CreateMap(*LocationTypeData::Type(ELocation::L5Kovcheg1));
            return {own, terra->GetAddPlayer(*own), terra};
        }

        // A new conversation, led by these answers.
        DialogLogic Talk(const Ref<Dialog>& dialog, const PlayerParams& pp, const std::vector<int>& answers)
        {
            // The character is copied because its profile and Dao are replaced here. With a new
            // profile for each conversation, what one replay notes in it is not found by the next.
            const auto hero = MakeRef<Character>(*pp.Player->GetCurrentCharacter());
            hero->QuestProfile = MakeRef<QuestProfile>();
            hero->Dao = MakeRef<CharacterDao>(QuestPersonsList::GetDao(hero->HeroType));
            DialogLogic logic;
            logic.Init(pp, hero);
            // The person is looked up through the logic, so Init has to come first, and the
            // context has to be set before the dialog starts.
            logic.SetContext(logic.GetNpc(dialog->GetPerson()));
            logic.DialogStart(dialog, true);
            // An answer is an index into the answers offered at that moment, so {1, 0} takes the
            // second answer and then the first of those that follow it. An index has no meaning
            // without the ones before it.
            for (const int answer : answers)
                logic.DialogSelectAnswer(answer);
            return logic;
        }

        // Called for an answer before it is chosen, so its effects appear under the answer itself
        // and not under the replica it leads to.
        void PrintEffects(DialogLogic& logic, const DialogLine& line, const std::string& indent)
        {
            for (const auto& effect : logic.SetEffectTest(line.Effect))
                fmt::print("{}    [{}]\n", indent, effect.ToString());
        }

        // Visits the replica that the way leads to, then calls itself for each answer. A replica n
        // answers deep costs a replay of n answers, but no step ever has to be undone. A branch
        // ends where there is no replica or no answer left.
        void PrintWays(const Ref<Dialog>& dialog, const PlayerParams& pp, std::vector<int>& way)
        {
            auto logic = Talk(dialog, pp, way);
            if (!logic.Current.Replica)
                return;
            const std::string indent(way.size() * 4, ' ');
            const auto replica = logic.Current.Replica;
            fmt::print("{}{}: {}\n", indent, TextLocalExt::Name(replica->GetPerson()),
                       logic.GetVisibleText(replica->Text, false));
            PrintEffects(logic, *replica, indent);
            // The recursive calls build their own logic, so this one stays at its replica and the
            // list remains right for the next answer.
            const auto answers = logic.Current.Answers;
            for (int i = 0; i < std::ssize(answers); ++i)
            {
                const auto& answer = *answers[static_cast<size_t>(i)];
                fmt::print("{}  > {}\n", indent, logic.GetVisibleText(answer.Text, false));
                PrintEffects(logic, answer, indent);
                // The way is shared by all levels, so each push needs its pop. From {0}, answer 2
                // is explored as {0, 2}, and the next answer starts from {0} again.
                way.push_back(i);
                PrintWays(dialog, pp, way);
                way.pop_back();
            }
        }

        void Print(const Daylik& d, const PlayerParams& pp)
        {
            fmt::print("  {} min, {:.0f}% done, {} award points, {} gold and {} black coins\n",
                       Times::GlobalSecondsFromNow(d.End) / 60, d.GetCompleteCoef(pp) * 100, d.Loot->GetAwardPoints(),
                       d.Loot->GoldCoins, d.Loot->BlackCoins);
            for (const auto& task : d.Tasks)
                fmt::print("    {} x {}\n", d.Type().GetTaskName(task), task.Count);
        }
    }

    namespace
    {
        // Gives the player what is still missing.
        void Fulfil(Daylik& d, PlayerParams& pp)
        {
            for (auto& task : d.Tasks)
            {
                // Progress is filled in first, so that the need asked for next is only what the
                // progress does not cover.
                task.Current = task.Count;
                const int need = d.GetCompleteNeed(task, pp);
                // Without this check a need below zero would be passed on to the calls that add
                // goods.
                if (need <= 0)
                    continue;
                // The type of the quest decides how the number in task.Type is read: as a mob, a
                // currency or a collection. For other quests it is not used, and the need goes to
                // the rating.
                if (dynamic_cast<const DaylikTypeAlly*>(&d.Type()))
                    pp.TerraPlayer->Allies.Add(static_cast<EMob>(task.Type), need);
                else if (dynamic_cast<const DaylikTypeCurrency*>(&d.Type()))
                    pp.Player->Currencies.AddMoney(static_cast<ECurrency>(task.Type), need);
                else if (dynamic_cast<const DaylikTypeCollection*>(&d.Type()))
                    pp.Player->Collections.AddCollection(static_cast<ECollection>(task.Type), need, true);
                else
                    pp.Player->Rating.TerraCP.Add(need);
            }
        }
    }

    void PrintDialog(std::string_view name, const Player& player)
    {
        DialogList::I.ServerLoadAllDialogs();
        // A name that finds no dialog falls through to the list, so a mistyped one shows the names
        // to choose from.
        if (const auto dialog = DialogList::I.GetDialog(std::string(name)))
        {
            std::vector<int> way;
            return PrintWays(dialog, Landed(player), way);
        }
        for (const auto& [known, dialog] : DialogList::I.Dialogs)
            fmt::print("  {:<28}{}\n", known, dialog->GetEditorText());
    }

    void PrintDaylik(std::string_view kind, const Player& player)
    {
        const auto type = DaylikTypeData::Types().TryGet(MathExtensions::TryParseToEnum<ETask>(kind, true));
        if (!type)
        {
            for (const auto& [id, known] : DaylikTypeData::Types())
                fmt::print("  {:<18}{}\n", NameOf(id), TextLocalExt::GetName(id));
            return;
        }

        auto pp = Landed(player);
        auto& quests = *pp.TerraPlayer->Dayliks;
        // There has to be at least one fraction. The giver is shared with the quests, so the trust
        // set here is what the later steps work with, and the change is read back from it.
        const auto giver = quests.Fractions.front();
        giver->TrustToPlayer = 100;

        // A duration other than Long becomes Short, whatever else the type allows.
        const auto d =
            MakeRef<Daylik>((*type)->Id, (*type)->Duration == EDuration::Long ? EDuration::Long : EDuration::Short);
        d->Giver = giver->Id;
        // A negative subject means that there is nothing to ask for, so it must not become a task.
        const int subject = (*type)->GetTaskType(*d, pp);
        if (subject < 0)
            return fmt::print("a new player has nothing that it could be about\n");
        d->Tasks = {{.Type = subject}};
        // At least 1, because a base count of 0 would make a task that asks for nothing.
        d->FirstTask().Count = std::max(1, d->GetBaseCount(*pp.TerraPlayer));
        d->InitBaseLoot(*pp.TerraPlayer);
        quests.Add(d);
        fmt::print("{}: {}\n", TextLocalExt::GetName(d->Id), TextLocalExt::LoadInfo(d->Id).Description);
        Print(*d, pp);

        // A success changes the quest in place, and the last of its rewards names what the step
        // was for. The first refusal ends the loop and leaves the quest at its hardest.
        while (d->AddDifficult(pp))
        {
            fmt::print("harder, for {}:\n", NameOf(d->Rewards->back()));
            Print(*d, pp);
        }

        Fulfil(*d, pp);
        // Has to follow Fulfil, which supplies the objects, and precede Complete: if they cannot
        // be taken, nothing is paid.
        if (!d->TryTakeObjects(pp))
            return fmt::print("it cannot be completed\n");
        // Kept as a number, since the giver is the same object before and after Complete.
        const int trust = giver->TrustToPlayer;
        quests.Complete(d);
        fmt::print("completed: {} XP, trust {} -> {}, {}\n",
                   d->GetXP(*pp.Player->GetCurrentCharacter(), *pp.TerraPlayer), trust, giver->TrustToPlayer,
                   d->Loot->GetInfo());
    }
}
