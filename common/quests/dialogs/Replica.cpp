/*
 * Fills a Replica with the spoken lines of the current language. Default fetches the text of each
 * table and passes it to the parser that fits its layout: the templates in the header, or
 * ParseSimulyantReplikas for citizens. The two report methods log rows that the one-key parser
 * skips or overrides.
 */
#include "common/quests/dialogs/Replica.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "common/texts/TextTables.h"
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    namespace
    {
        std::string Trim(const std::string& text)
        {
            // A text of nothing but whitespace has no first sign and gives an empty string.
            // Otherwise "  ab " has first 2 and last 3, so two signs are kept.
            const auto first = text.find_first_not_of(" \t\r\n");
            return first == std::string::npos ? "" : text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1);
        }
    }

    std::string Replica::GetGroupText(const char* table)
    {
        // A language may lack a table: that is reported there, and nobody says its lines.
        return TextLocalExt::GetGroupText(std::string("Replicas/") + table).value_or("");
    }

    Replica Replica::Default()
    {
        Replica r;
        r.MobsReplicas = ParseReplikas<EMob>(TReplicasMobs());
        r.BossFindMessages = ParseReplikas<EMob>(TBossFindMessages());
        r.SimulyantReplicas = ParseSimulyantReplikas(TReplicasSymulyants());
        r.SpecReplicas = ParseReplikas<EReplica>(TReplicasSpec());
        r.ReplicasWeapon = ParseReplikas<EWeapon>(TReplicasWeapon());
        r.ReplicasBuild = ParseReplikas<EBuilding>(TReplicasBuild());
        r.ReplicasChar = ParseReplikas<EParamType>(TReplicasChar());
        r.TutorialReplicas = ParseReplikas<ETutorialStep>(TReplicasTutor());
        r.VoiceReplicas = ParseReplikas<ETutorialExpress>(TReplicasVoice());
        // Two key types select the overload for three columns. The heroes' own lines come as a
        // grid with a header row, so ParseMatrix reads them.
        r.HeroTraitReplicas = ParseReplikas<EMob, ECharacterTrait>(TReplicasHeroTrait());
        r.QuestNotifications = ParseReplikas<EMob, ETask>(TQuestNotifications());
        r.HeroReplicas = ParseMatrix<EMob, EReplica>(TReplicasHero());
        r.ChatReplicas = ParseReplikas<EChatReplica>(TChatReplicas());
        return r;
    }

    void Replica::AddReplicasFromCsv(EReplica key, std::string_view csv, char separator)
    {
        // The new texts replace those the key already had, rather than being added to them.
        auto& texts = SpecReplicas[key];
        texts.clear();
        for (const auto& text : StringExtensions::SplitList(csv, separator))
            texts.push_back(Trim(text));
    }

    Replica::CitizenTable Replica::ParseSimulyantReplikas(std::string_view source)
    {
        constexpr char divider = '\\';
        CitizenTable table;
        for (const auto& row : StringExtensions::SplitTable(source))
        {
            // Slot 0 keeps a fixed text, so that column 1 of the row lands in slot 1 and the
            // fraction's number can serve as the index.
            std::array<Texts, 4> texts{Texts{"NoFraction"}};
            // A row needs the task and three further columns; a shorter one makes at() throw.
            for (size_t fraction = 1; fraction < texts.size(); ++fraction)
                texts[fraction] = StringExtensions::SplitList(row.at(fraction), divider);
            // Add refuses a key that is already there, so a repeated task stops the loading.
            if (!table.Add(MathExtensions::TryParseToEnum<ETask>(row[0]), std::move(texts)))
                throw std::runtime_error("a task comes again: " + row[0]);
        }
        return table;
    }

    void Replica::ReportShortRow(const StringExtensions::Row& row)
    {
        CLog::ActualInfo(fmt::format("ParseReplikas: {0}", fmt::join(row, ", ")));
    }

    void Replica::ReportDoubleKey(const std::string& key, const StringExtensions::Row& row, const Texts& known)
    {
        // Shows the new row first and then the texts it is about to replace.
        CLog::Error(fmt::format("ParseReplikas Error - double key: {0} ({1} => {2})", key, fmt::join(row, ", "),
                                fmt::join(known, ", ")));
    }
}
