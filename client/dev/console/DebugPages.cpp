/*
 * Turns the page chosen on the console into one string that describes the game. TextOf selects by
 * the page and either asks the owner of the data for its own debug text or calls one of the small
 * functions above it, which join several sources. Nothing is kept between calls, so each call
 * reads the state afresh. Several links are tested before use, and an empty string or a 0 then
 * stands where the data would be.
 */
#include "client/dev/console/DebugPages.h"

#include <fmt/ranges.h>

#include "client/base/buildings/BuildingList.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/terrain/navigation/EnemyPointerController.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/tutorial/ChapterController.h"
#include "client/tutorial/DialogLogicExt.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/ui/UIObjects.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/EHelp.h"
#include "common/player/progress/League.h"
#include "common/player/progress/LeagueData.h"
#include "common/quests/dialogs/DialogLogic.h"
#include "common/quests/persons/CharacterDao.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/buildings/BaseBuildings.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/PlayerReverseAttacks.h"
#include "common/timers/TimerRestore.h"
#include "common/timers/TimerRestoreSystem.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Client
{
    namespace
    {
        // An empty link gives an empty string, so callers can put the result straight into a
        // format without a test of their own.
        std::string NameOfTarget(const Link<Transform>& target)
        {
            return target ? target->Name() : "";
        }

        std::string Ping()
        {
            const auto& game = *ServerController::Game;
            // The time is multiplied by 1000 and printed without decimals: a PingTime of 0.0476
            // with a Count of 3 reads "48ms (3)".
            return fmt::format("{0:.0f}ms ({1})", game.PingTime * 1000, game.Ping.Count);
        }

        // Four texts, one under another. Without a hero the second is an empty line, so the order
        // of the others does not change.
        std::string Persons()
        {
            const auto& hero = PlayerLinks::PlayerPerson;
            return fmt::format("{}\n{}\n{}\n{}", PlayerModel::I->DebugString(), hero ? hero->DebugString() : "",
                               PersonList::I().DebugStringPersons(), ReverseAttackSystem::AttackList().ToDebugString());
        }

        std::string Buildings()
        {
            const auto* model = BuildingList::I().Model;
            // The list becomes JSON first, and JsonFormatAddLines then works on that finished
            // text. Without a model neither step runs and the page is empty.
            return model ? StringExtensions::JsonFormatAddLines(Serialization::ToJsonMin(model->Buildings)) : "";
        }

        // The two halves do not depend on each other: either can be empty while the other is
        // shown. The tests go from the outer link to the inner one, because Dao can be read only
        // through a hero and Npc only through a logic.
        std::string Dao()
        {
            const auto& hero = PlayerModel::I->Character;
            const auto& logic = DialogLogicExt::I().DialogLogic;
            return fmt::format("{}\n\n{}", hero && hero->Dao ? hero->Dao->ToDebugString() : "",
                               logic && logic->Npc ? logic->Npc->ToString() : "");
        }

        std::string League()
        {
            const auto& hero = PlayerModel::I->Character;
            const auto* current = LeagueData::CurrentLeague;
            // A 0 is printed both for a league of 0 and for a missing hero or current league, so
            // the page does not tell these apart.
            return fmt::format("CharacterLeague={0}\n\nCurrentLeague={1}", hero ? hero->League : 0,
                               current ? current->Index : 0);
        }

        // The lists are made into strings first, since fmt::join needs ranges it can print.
        // Targets of the chapter take a line each; helps are joined by commas, the waiting ones
        // above the opened ones.
        std::string Targets()
        {
            const auto& hero = PlayerLinks::PlayerOriginal;
            std::vector<std::string> chapter, waiting, opened;
            for (const auto& [place, task] : ChapterController::Targets)
                chapter.push_back(fmt::format("{} {}", NameOfTarget(place), NameOf(task)));
            // An empty entry still adds an empty string, so it shows as a gap between two commas
            // and the number of entries stays right.
            for (const auto& help : TutorialHelper::OpenedHelps)
                opened.push_back(help ? help->Name() : "");
            for (const auto help : TutorialHelper::NextHelps)
                waiting.push_back(NameOf(help));
            return fmt::format("Pointer: {}\nTask: {}\n\nChapter: {}\n\nHelps: {}\n{}",
                               hero && hero->Pointer ? NameOfTarget(hero->Pointer->Target) : "",
                               NameOfTarget(DaylikTaskInformer::ActiveTaskTarget), fmt::join(chapter, "\n"),
                               fmt::join(waiting, ", "), fmt::join(opened, ", "));
        }
    }

    // EDebug::No has no case and ends in the default, which gives an empty text. A page added to
    // EDebug needs a case here too, or it will look just as empty.
    std::string DebugPages::TextOf(EDebug page)
    {
        switch (page)
        {
        case EDebug::Ping: return Ping();
        case EDebug::Persons: return Persons();
        case EDebug::Buildings: return Buildings();
        case EDebug::MyBuildings: return PlayerModel::I->GetBuildings()->ToDebugString();
        case EDebug::Capsules: return PlayerModel::I->GetBuildings()->DebugStringCapsules(PlayerLinks::PlayerMapPos());
        case EDebug::UIObjects: return UIObjects::GetInitListString();
        case EDebug::Timers: return TimerRestoreSystem::I.DebugString() + "\n\n" + TimerRestore::I.DebugString();
        case EDebug::Dao: return Dao();
        case EDebug::League: return League();
        case EDebug::Reverse: return ReverseAttackSystem::I ? ReverseAttackSystem::I->ToDebugString() : "";
        case EDebug::Targets: return Targets();
        default: return "";
        }
    }
}
