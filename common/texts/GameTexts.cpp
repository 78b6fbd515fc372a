/*
 * Picks the lines that persons, bosses and reports say, mostly by finding a list and drawing one
 * of its texts. The lists come from the shared Replicas tables, from group texts that are read
 * once, and from the info on a result. What a miss gives differs by method: an empty text, a name,
 * a diagnostic text or a general reminder. For the report of a day, Best weighs the strongest
 * result, and IsRecord and GetReportNotificationText both rely on it, so they agree on what a
 * record is.
 */
#include "common/texts/GameTexts.h"

#include <algorithm>
#include <array>

#include "common/player/heroes/Character.h"
#include "common/player/rewards/EWinResult.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dialogs/Replica.h"
#include "common/quests/persons/CharacterDao.h"
#include "common/quests/reports/DayReport.h"
#include "common/terra/ETerraTrigger.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/ReadOnce.h"
#include "common/texts/TextCaches.h"
#include "common/texts/TextResource.h"
#include "common/texts/TextTables.h"
#include "common/util/CLog.h"
#include "common/util/CollectionsExtensions.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common::TextLocalExt
{
    using CollectionsExtensions::TryGetValueOrDefaultLog;
    using MathExtensions::RandomOrDeafultS;

    namespace
    {
        using Texts = std::vector<std::string>;

        Texts Lines(const char* table)
        {
            return StringExtensions::SplitList(GetGroupText(table).value_or(""));
        }

        ReadOnce<Texts> heroNames([] { return Lines("GroupInfo/HeroNames"); });
        ReadOnce<Texts> brigadNames([] { return Lines("GroupInfo/BrigadNames"); });

        // Hints by the level of the player for whom they are meant.
        ReadOnce<OrderedMap<int, Texts>> levelHelps(
            []
            {
                OrderedMap<int, Texts> helps;
                // Rows without a second cell are skipped, and a level that is no number lands
                // under 0. LoadLevelHelp asks for 1 or more, so hints under 0 come out only
                // through its fallback.
                for (const auto& row : StringExtensions::SplitTable(LoadLocalText("GroupInfo/LevelHelp").value_or("")))
                    if (row.size() > 1)
                        helps[MathExtensions::TryParseToInt(row[0], 0)].push_back(row[1]);
                return helps;
            });

        // What a boss says of his doings, by the group of targets that he works on.
        using BossMessages = OrderedMap<EMainTargetGroup, Texts>;

        // Reads the boss from the first cell, the group from the second and the lines from the
        // third, where "/" parts them. Shorter rows are left out, and the rows of one boss gather
        // in one inner table.
        OrderedMap<EMob, BossMessages> ParseBossMessages(std::string_view text)
        {
            OrderedMap<EMob, BossMessages> bosses;
            for (const auto& row : StringExtensions::SplitTable(text))
                if (row.size() > 2)
                    bosses[MathExtensions::TryParseToEnum<EMob>(row[0])].Add(
                        MathExtensions::TryParseToEnum<EMainTargetGroup>(row[1]),
                        StringExtensions::SplitList(row[2], '/'));
            return bosses;
        }

        // IsRecord is set only together with Counts: a best value below the bar is no record.
        struct BestResult
        {
            EWinResult Stat;
            bool Counts; // worth a word in the report
            bool IsRecord;
        };

        BestResult Best(const DayReport& report, const TerraPlayer& player)
        {
            const auto stat = report.Stats.GetMaxStat();
            // The day's number and the old record are weighed by the same cost. With TerraForce 10
            // the bar is 280: 60 at a cost of 5 make 300 and count, and they are a record if the
            // old one is below 60. An equal value is none, and a player without Records has none.
            const int cost = ReportExt::GoldCost(stat), value = report.Stats.Get(stat) * cost;
            const bool counts = value >= player.Counters.TerraForce * 20 + 80;
            return {stat, counts, counts && player.Records && player.Records->Get(stat) * cost < value};
        }
    }

    std::string GetRandomName()
    {
        return RandomOrDeafultS(*heroNames);
    }

    const std::vector<std::string>& BrigadNames()
    {
        return *brigadNames;
    }

    std::string LoadLevelHelp(int level)
    {
        const auto& helps = *levelHelps;
        // Levels below 1 use the hints for 1. A level without hints of its own borrows: with hints
        // for 1 and 3, level 2 first draws one of these levels and then a hint from it.
        if (const auto* own = helps.TryGet(std::max(level, 1)))
            return RandomOrDeafultS(*own);
        return helps.empty() ? "" : RandomOrDeafultS(MathExtensions::RandomS(helps).second);
    }

    std::string GetBadReplika(EMob fraction)
    {
        switch (fraction)
        {
        case EMob::FractionLegat: return TextResource::МнеСрочноТребуетсяКлоносмесь;
        case EMob::FractionRefugee: return TextResource::ЯОстроНуждаюсьВСпеции;
        case EMob::FractionContrabandist: return TextResource::ПредоставьМнеПартиюТоваровИлиЯПокинуТвойЛагерьБро;
        default: return "-";
        }
    }

    // ---- replicas ----

    std::string GetRandomReplica(EMob mob)
    {
        return RandomOrDeafultS(TryGetValueOrDefaultLog(Replicas.MobsReplicas, mob));
    }

    std::string GetBossFindMessages(EMob boss)
    {
        return RandomOrDeafultS(TryGetValueOrDefaultLog(Replicas.BossFindMessages, boss));
    }

    std::string GetRandomReplica(EReplica kind)
    {
        return RandomOrDeafultS(TryGetValueOrDefaultLog(Replicas.SpecReplicas, kind));
    }

    std::string GetRandomReplica(EMob hero, EReplica kind)
    {
        return RandomOrDeafultS(TryGetValueOrDefaultLog(TryGetValueOrDefaultLog(Replicas.HeroReplicas, hero), kind));
    }

    std::string GetRandomReplica(const Character& hero)
    {
        using CollectionsExtensions::TryGetValueOrDefault;
        // Unless the draw is 0, the hero says one of his ordinary lines, which are kept under
        // EReplica::None. A 0 turns to the lines for his last trait.
        if (Util::Rand(5) != 0)
            return GetRandomReplica(hero.HeroType, EReplica::None);
        // A hero without Dao counts as having no trait. The lookups below are the ones without
        // Log, and nothing leads back to the ordinary lines if they find none.
        const auto trait = hero.Dao ? hero.Dao->Last : ECharacterTrait::None;
        return RandomOrDeafultS(
            TryGetValueOrDefault(TryGetValueOrDefault(Replicas.HeroTraitReplicas, hero.HeroType), trait));
    }

    std::string GetRandomReplica(EBuilding building)
    {
        return RandomOrDeafultS(TryGetValueOrDefaultLog(Replicas.ReplicasBuild, building));
    }

    std::string GetRandomReplica(EWeapon weapon)
    {
        return RandomOrDeafultS(TryGetValueOrDefaultLog(Replicas.ReplicasWeapon, weapon));
    }

    std::string GetRandomReplica(EParamType param)
    {
        return RandomOrDeafultS(TryGetValueOrDefaultLog(Replicas.ReplicasChar, param));
    }

    std::string GetRandomReplica(EChatReplica kind)
    {
        auto text = RandomOrDeafultS(TryGetValueOrDefaultLog(Replicas.ChatReplicas, kind));
        // Without a line the name of the kind is shown, so the gap can be seen in the chat.
        return text.empty() ? NameOf(kind) : text;
    }

    std::string GetRandomReplica(ETutorialStep step)
    {
        return RandomOrDeafultS(TryGetValueOrDefaultLog(Replicas.TutorialReplicas, step));
    }

    // Hands out the whole list instead of drawing from it. The reference is good only while that
    // list stays in place.
    const std::vector<std::string>& GetAllReplicas(ETutorialExpress step)
    {
        return TryGetValueOrDefaultLog(Replicas.VoiceReplicas, step);
    }

    std::string GetRandomReplica(ETask task, EMob fraction)
    {
        if (Replicas.SimulyantReplicas.empty())
            return "Replicas.SimulyantReplicas == null";
        const auto* fractions = Replicas.SimulyantReplicas.TryGet(task);
        if (!fractions)
            return NameOf(task) + " replicas == null";
        // The fraction's number is its place in the list. A negative one turns into a huge size_t
        // and so fails the range check too.
        const auto index = static_cast<size_t>(fraction);
        if (index >= fractions->size())
            return NameOf(task) + " replicas == null for " + NameOf(fraction);
        auto text = RandomOrDeafultS((*fractions)[index]);
        return text.empty() ? fmt::format("Нет реплики: {0}-{1} в {2}", NameOf(fraction), NameOf(task),
                                          Replicas.SimulyantReplicas.size())
                            : text;
    }

    std::string GetQuestNotification(EMob person, ETask target)
    {
        const auto* notifications = Replicas.QuestNotifications.TryGet(person);
        CLOG(Assert, notifications != nullptr, [&] { return "No person " + NameOf(person); });
        // Tests for null again: if the assertion lets the call go on, an unknown person ends in
        // the same reminder as an unknown target.
        if (const auto* texts = notifications ? notifications->TryGet(target) : nullptr)
            return RandomOrDeafultS(*texts);
        CLog::Error(fmt::format("No Quest messages for {0} {1}", NameOf(person), NameOf(target)));
        return TextResource::НеЗабывайОбСновнойЗадаче + ": " + GetName(target);
    }

    std::string GetQuestNotification(const Daylik& d)
    {
        return GetQuestNotification(d.Giver, d.Id);
    }

    std::string ReplicaTerraTrigger(ETerraTrigger trigger)
    {
        // Only the triggers in Old get one of the general openings below; the others are announced
        // by their own name.
        if (std::ranges::find(Old, trigger) == Old.end())
            return Name(trigger);
        const std::array starts = {&TextResource::ОбнаруженаАномалия, &TextResource::НоваяАномалия,
                                   &TextResource::АномалияНайдена, &TextResource::ЗамеченаАномалия,
                                   &TextResource::ОпятьАномалии};
        return *MathExtensions::RandomS(starts);
    }

    std::string GetBossMessage(const TerraBoss& boss, EBossPlan plan)
    {
        if (plan != EBossPlan::AddForce && plan != EBossPlan::Event)
            return "";
        const auto events =
            CacheSingle<EMob, BossMessages>::LoadInfoText("Replicas/BossMessages", boss.Id, ParseBossMessages);
        return RandomOrDeafultS(CollectionsExtensions::TryGetValueOrDefault(events, boss.Target));
    }

    // ---- the report of a day ----

    std::string GetText(EWinResult result)
    {
        return Name(result);
    }

    std::string GetReplika(EWinResult result)
    {
        const auto* info = LoadInfo(result);
        return info ? RandomOrDeafultS(info->Replikas) : "";
    }

    std::string GetReplikaRecord(EWinResult result)
    {
        const auto* info = LoadInfo(result);
        return info ? RandomOrDeafultS(info->ReplikasDop) : "";
    }

    bool IsRecord(const DayReport& report, const TerraPlayer& player)
    {
        // Can be true although the notification does not mention a record, because filled sections
        // take precedence there.
        return Best(report, player).IsRecord;
    }

    std::string GetReportNotificationText(const DayReport& report, const TerraPlayer& player)
    {
        // Sections 0, 1 and 2 have to exist even when they are empty, as at does not accept a
        // missing index.
        const auto has = [&](size_t section) { return report.Sections.at(section).GetTotalCount() >= 1; };
        const bool main = has(0), save = has(1), explore = has(2);
        // Two sections at most are spoken of: with all three filled this picks MainSave, and the
        // third goes unmentioned.
        if (main)
            return GetReplika(save ? EWinResult::MainSave : explore ? EWinResult::MainExplore : EWinResult::Main);
        if (save)
            return GetReplika(explore ? EWinResult::SaveExplore : EWinResult::Save);
        if (explore)
            return GetReplika(EWinResult::Explore);

        // Reached only when all three sections are empty. A best value below the bar then gets the
        // line for None.
        const auto best = Best(report, player);
        if (!best.Counts)
            return GetReplika(EWinResult::None);
        return best.IsRecord ? GetReplikaRecord(best.Stat) : GetReplika(best.Stat);
    }
}
