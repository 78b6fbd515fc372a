/*
 * Shows dialog authors what a line requires and does, and collects the problems found in whole
 * dialogs. GetEditorText prefixes the visible text with the outcome of the line's condition and
 * effects, which GetEffectsEditorInfo gets by passing IsCondition and SetEffectTest as callbacks
 * to two formatters. ToTestString goes from a list to its dialogs and their lines, and TestQuest
 * tries each part of a line. Exceptions from those checks become report text. The checks work on
 * this DialogLogic's own Character and Npc, which TestInit can fill with test objects.
 */
#include <fmt/format.h>
#include <fmt/ranges.h>

#include "common/player/Player.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/quests/dialogs/DialogList.h"
#include "common/quests/dialogs/DialogLogic.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestPersonsList.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/Location.h"
#include "common/terra/generation/MapGenerator.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextResource.h"
#include "common/util/CLog.h"

// Dialogs seen by those who write them: what a line needs, does and says, and what is wrong with it.
namespace Trelvane::Common
{
    namespace
    {
        std::string Joined(const std::vector<DialogEffect>& effects)
        {
            std::vector<std::string> texts;
            for (const auto& effect : effects)
                texts.push_back(effect.ToString());
            return fmt::format("{0}", fmt::join(texts, ", "));
        }

        // Only spaces count as blank, and an empty cell is blank too; a tab or a line break makes
        // it count as filled.
        bool IsBlank(const std::string& cell)
        {
            return cell.find_first_not_of(' ') == std::string::npos;
        }
    }

    std::string DialogLogic::GetEditorText(const DialogLine& line)
    {
        try
        {
            // The condition and effects are tried before the text is rendered, so placeholders are
            // filled in afterwards.
            std::string text = "[" + GetEffectsEditorInfo(line) + line.Person + "]: ";
            // Each NewLine sign starts a new row under the speaker's name: with Person "A", two
            // parts x and y become "[A]: x" and "[A]: y". Only the first row carries the effects
            // info.
            for (const char sign : GetVisibleText(line.Text, false))
                text += sign == DialogLine::NewLine ? "\n[" + line.Person + "]: " : std::string(1, sign);
            return text;
        }
        catch (const std::exception& e)
        {
            return TextResource::ОШИБКА + e.what();
        }
    }

    std::string DialogLogic::GetEffectsEditorInfo(const DialogLine& line)
    {
        return (line.Trigger.empty() ? "" : line.Trigger + " | ") +
               GetConditionsEditor(line.Condition, [&](const std::string& c) { return IsCondition(c); }) +
               GetEffectsEditor(line.Effect, [&](const std::string& e) { return SetEffectTest(e); });
    }

    std::string DialogLogic::GetConditionsEditor(const std::string& condition,
                                                 const std::function<bool(const std::string&)>& isCondition)
    {
        if (IsBlank(condition))
            return "";
        try
        {
            // "?+" marks a condition that holds for the current hero, "?-" one that does not. One
            // that cannot be evaluated throws and is shown as an error instead.
            return (isCondition(condition) ? "?+ " : "?- ") + condition + " |";
        }
        catch (const std::exception& e)
        {
            return fmt::format("? ERROR: {0} | ", e.what());
        }
    }

    std::string DialogLogic::GetEffectsEditor(
        const std::string& effs, const std::function<std::vector<DialogEffect>(const std::string&)>& effects)
    {
        // Both values are read before the callback runs, because the effects may change them and
        // the report shows the difference. Character, its Dao and Npc must therefore be set even
        // when the effects are blank.
        auto& way = *Character->Dao;
        const int dao = way.GetDao();
        const int trust = Npc->TrustToPlayer;
        if (IsBlank(effs))
            return "";
        try
        {
            auto report = fmt::format("! {0} [{1}] | ", effs, Joined(effects(effs)));
            // Shows the change, not the total: trust going from 10 to 15 gives "RealTrast 5". An
            // unchanged value is left out.
            if (Npc->TrustToPlayer != trust)
                report += fmt::format("RealTrast {0} | ", Npc->TrustToPlayer - trust);
            if (way.GetDao() != dao)
                report += fmt::format("DAO {0} | ", way.GetDao() - dao);
            // Puts dao and trust back to fixed starting values, not to those read above, so that
            // the next line is measured from the same point.
            way.DaoUp.Dao = way.DaoDown.Dao = 0;
            Npc->TrustToPlayer = QuestPersonType::StartTrustToPlayerFraction;
            return report;
        }
        catch (const std::exception& e)
        {
            return fmt::format("! ERROR: {0} | ", e.what());
        }
    }

    // Tries the items one by one through ExternalEffectTest. An item without a result is still
    // logged, with nothing after the colon, but is left out of the returned list.
    std::vector<DialogEffect> DialogLogic::SetEffectTest(const std::string& effect)
    {
        std::vector<DialogEffect> results;
        for (const auto& item : GetEffectList(effect))
        {
            const auto result = ExternalEffectTest(item);
            CLOG(Info, item.ToString() + ": " + (result ? result->ToString() : ""));
            if (result)
                results.push_back(*result);
        }
        if (!results.empty())
            CLOG(Info, "SetEffect: " + Joined(results));
        return results;
    }

    std::string DialogLogic::TestQuest(const DialogLine& l)
    {
        std::string problems;
        // Runs one step and turns its exception into a row of the report, so that a failing
        // condition does not hide problems in the effect, text or options.
        const auto attempt = [&](const auto& step)
        {
            try
            {
                step();
            }
            catch (const std::exception& e)
            {
                problems += std::string(e.what()) + "\n";
            }
        };
        // The answer is dropped on purpose: a condition that is false is no problem, only one that
        // throws is.
        attempt([&] { IsCondition(l.Condition); });
        attempt([&] { SetEffect(l.Effect); });
        attempt([&] { GetVisibleText(l.Text, true); });
        // Options report their problems in Log as well as by throwing, so the log is added even
        // when nothing is thrown.
        attempt([&] { problems += l.ParseOptions().Log; });
        return problems;
    }

    std::string DialogLogic::ToTestString(const Dialog& d)
    {
        std::string report;
        // A line is listed only if it has problems. Each caught message ends with a line break, so
        // the line itself, in brackets, follows on the next row.
        for (const auto& line : d.GetAllLines())
            if (const auto problems = TestQuest(*line); !IsBlank(problems))
                report += fmt::format("-->{0} [{1}]\n", problems, line->ToString());
        return report;
    }

    std::string DialogLogic::ToTestString(const DialogList& dl)
    {
        std::vector<std::string> reports;
        // Dialogs without problems add nothing, so an empty result means that none were found in
        // the list.
        for (const auto& [name, dialog] : dl.Dialogs)
            if (auto report = ToTestString(*dialog); !report.empty())
                reports.push_back(std::move(report));
        return fmt::format("{0}", fmt::join(reports, "\n"));
    }

    void DialogLogic::TestInit()
    {
        // Common:: is needed because the members Character and QuestProfile hide the types of the
        // same names inside this class.
        auto hero = MakeRef<Common::Character>();
        hero->Name = "Test";
        hero->Classes = {EHeroClass::Warrior, EHeroClass::Hero};
        hero->Dao = MakeRef<CharacterDao>(QuestPersonsList::Glingor());
        hero->RaceType = EHeroRace::Admar;
        hero->HeroType = EMob::Glingor;
        hero->QuestProfile = MakeRef<Common::QuestProfile>();

        auto player = MakeRef<Player>();
        player->NewId();
        player->Characters = {hero};
        // The map comes before the TerraPlayer, which is built with the map's _id.
        const auto terra = MapGenerator().CreateMap(*LocationTypeData::Type(ELocation::L5Kovcheg1));
        Init({player, MakeRef<TerraPlayer>(*player, TerraPos(), terra->_id), terra, MakeRef<PlayerInventory>()}, hero);
        // GetEffectsEditor reads Npc without checking it, so the test state needs a person to talk
        // to.
        Npc = MakeRef<QuestPerson>(QuestPersonsList::GetQuestPersonType(EMob::Capitan));
    }
}
