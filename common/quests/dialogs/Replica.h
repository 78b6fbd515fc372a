/*
 * Keeps the lines in ordered maps from enum keys to lists of alternatives, and parses those maps
 * from tab-separated tables. The parser for one key is lenient: it logs short or repeated rows and
 * goes on. The parsers for two keys throw on a missing cell or a repeated pair. They are
 * templates, so their bodies stand below the struct, while formatting and logging of the reports
 * is left to the source file.
 */
#pragma once

#include <array>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "base/OrderedMap.h"
#include "common/equipment/combat/EParamType.h"
#include "common/equipment/weapons/EWeapon.h"
#include "common/player/progress/ETutorialExpress.h"
#include "common/player/progress/ETutorialStep.h"
#include "common/quests/dialogs/EReplica.h"
#include "common/quests/persons/ECharacterTrait.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/EMob.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    // All short lines that heroes, mobs, citizens, the tutorial and the chat say of their own accord.
    struct Replica
    {
        using Texts = std::vector<std::string>; // alternatives
        template <class Key>
        using Table = OrderedMap<Key, Texts>;
        // A lookup takes two steps, first key and then second, and either may be absent.
        template <class Key, class SubKey>
        using Table2 = OrderedMap<Key, Table<SubKey>>;
        using CitizenTable = OrderedMap<ETask, std::array<Texts, 4>>; // by fraction

        Table<EMob> MobsReplicas;
        Table<EMob> BossFindMessages;
        // Index 0 holds only the text "NoFraction"; the table's columns fill 1 to 3.
        CitizenTable SimulyantReplicas;
        // AddReplicasFromCsv can replace the texts of single keys after loading.
        Table<EReplica> SpecReplicas;
        Table<EChatReplica> ChatReplicas;
        Table<EWeapon> ReplicasWeapon;
        Table<EBuilding> ReplicasBuild;
        Table<EParamType> ReplicasChar;
        // Steps whose row has no texts get no entry, so a lookup must allow for a missing step.
        Table<ETutorialStep> TutorialReplicas;
        Table<ETutorialExpress> VoiceReplicas;
        // Read from a grid, so each hero in it has an entry for every column of the header, unlike
        // the two tables below, which hold just the pairs listed.
        Table2<EMob, EReplica> HeroReplicas;
        Table2<EMob, ECharacterTrait> HeroTraitReplicas;
        Table2<EMob, ETask> QuestNotifications;

        // From the tables of the current language. A malformed table of two keys or of citizens throws.
        static Replica Default();

        // The text of each table in the current language.
        static std::string TReplicasMobs() { return GetGroupText("ReplicasMobs"); }
        static std::string TBossFindMessages() { return GetGroupText("BossFindMessages"); }
        static std::string TReplicasSymulyants() { return GetGroupText("ReplicasSymulyants"); }
        static std::string TReplicasSpec() { return GetGroupText("ReplicasSpec"); }
        static std::string TChatReplicas() { return GetGroupText("ChatReplicas"); }
        static std::string TReplicasWeapon() { return GetGroupText("ReplicasWeapon"); }
        static std::string TReplicasBuild() { return GetGroupText("ReplicasBuild"); }
        static std::string TReplicasChar() { return GetGroupText("ReplicasChar"); }
        static std::string TReplicasTutor() { return GetGroupText("ReplicasTutor"); }
        static std::string TReplicasVoice() { return GetGroupText("ReplicasVoice"); }
        static std::string TReplicasHero() { return GetGroupText("ReplicasHero"); }
        static std::string TReplicasHeroTrait() { return GetGroupText("ReplicasHeroTrait"); }
        static std::string TQuestNotifications() { return GetGroupText("QuestNotifications"); }
        // Returns a string of its own, so the view that a parser takes of it is valid only during
        // that call. The tables keep their own copies of the texts. A missing table gives an empty
        // string.
        static std::string GetGroupText(const char* table);

        void AddReplicasFromCsv(EReplica key, std::string_view csv, char separator);

        // "key <tab> one/two/three". A row without texts is skipped, a later one replaces an earlier one of its key.
        template <class Key>
        static Table<Key> ParseReplikas(std::string_view source);

        // "key <tab> second key <tab> one/two"
        template <class Key, class SubKey>
        static Table2<Key, SubKey> ParseReplikas(std::string_view source);

        // The first row names the second keys, each further row begins with a first key.
        template <class Key, class SubKey>
        static Table2<Key, SubKey> ParseMatrix(std::string_view source);

        // "task <tab> legate's one\two <tab> refugee's <tab> smuggler's"
        static CitizenTable ParseSimulyantReplikas(std::string_view source);

    private:
        // Citizens' lines are split by a backslash instead.
        static constexpr char Divider = '/'; // between alternatives

        static void ReportShortRow(const StringExtensions::Row& row);
        static void ReportDoubleKey(const std::string& key, const StringExtensions::Row& row, const Texts& known);
    };

    template <class Key>
    Replica::Table<Key> Replica::ParseReplikas(std::string_view source)
    {
        Table<Key> table;
        for (const auto& row : StringExtensions::SplitTable(source))
        {
            // Guards the access to row[1] below. Cells behind the second are ignored.
            if (row.size() < 2)
            {
                if constexpr (!std::is_same_v<Key, ETutorialStep>) // most steps say nothing
                    ReportShortRow(row);
                continue;
            }
            const auto key = MathExtensions::TryParseToEnum<Key>(row[0]);
            // The lookup has to come before the assignment, as the report shows the texts that are
            // about to be replaced.
            if (const auto* known = table.TryGet(key))
                ReportDoubleKey(NameOf(key), row, *known);
            // A row of "Levelup" and "Yes/Now" stores the alternatives "Yes" and "Now" under
            // Levelup. If the key comes again, the last row wins.
            table[key] = StringExtensions::SplitList(row[1], Divider);
        }
        return table;
    }

    template <class Key, class SubKey>
    Replica::Table2<Key, SubKey> Replica::ParseReplikas(std::string_view source)
    {
        Table2<Key, SubKey> table;
        for (const auto& row : StringExtensions::SplitTable(source))
        {
            // at(1) throws for a row without a second cell before anything is added to the table
            // for it.
            const auto subKey = MathExtensions::TryParseToEnum<SubKey>(row.at(1));
            // Finds the first key's inner table or creates it, so rows of one first key need not
            // stand together.
            auto& texts = table[MathExtensions::TryParseToEnum<Key>(row[0])];
            // Unlike the parser for one key, a repeated pair is an error here and ends the
            // parsing.
            if (!texts.Add(subKey, StringExtensions::SplitList(row.at(2), Divider)))
                throw std::runtime_error("a pair of keys comes again: " + row[0] + ", " + row[1]);
        }
        return table;
    }

    template <class Key, class SubKey>
    Replica::Table2<Key, SubKey> Replica::ParseMatrix(std::string_view source)
    {
        const auto rows = StringExtensions::SplitTable(source);
        Table2<Key, SubKey> table;
        // Without this return, front() would be called on an empty list, which is undefined.
        if (rows.empty())
            return table;
        const auto& header = rows.front();
        // With a header of "-", "StartBattle", "Levelup" and a row of "Glingor", "a/b", "c",
        // Glingor gets {a, b} for StartBattle and {c} for Levelup. The header's first cell is
        // never read.
        for (size_t i = 1; i < rows.size(); ++i)
        {
            Table<SubKey> texts;
            // The header sets the width: a shorter row makes at() throw, and cells beyond the
            // header are ignored.
            for (size_t column = 1; column < header.size(); ++column)
                if (!texts.Add(MathExtensions::TryParseToEnum<SubKey>(header[column]),
                               StringExtensions::SplitList(rows[i].at(column), Divider)))
                    throw std::runtime_error("a column comes again: " + header[column]);
            // The inner table is moved in only once it is complete, and a first key that comes
            // twice throws instead of merging.
            if (!table.Add(MathExtensions::TryParseToEnum<Key>(rows[i][0]), std::move(texts)))
                throw std::runtime_error("a row comes again: " + rows[i][0]);
        }
        return table;
    }
}
