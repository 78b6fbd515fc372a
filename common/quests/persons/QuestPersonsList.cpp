/*
 * Reads the tables of heroes and quest persons at the first use and serves them by EMob from then
 * on. Loaded() reads both together, so asking for one also needs the other to be sound. Each row
 * becomes either a pair of trait lines or a QuestPersonType, with the header of the persons table
 * telling which trait each factor column belongs to. Register() can add or replace persons
 * afterwards, while the methods at the end build people and ways in code, without storing them.
 */
#include "common/quests/persons/QuestPersonsList.h"

#include <array>
#include <stdexcept>

#include "common/texts/FileResource.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        using StringExtensions::Row;

        // What the two tables hold. One that does not read leaves nothing to work with: every use fails anew.
        struct Data
        {
            std::string TraitsNotFound; // set while the tables are read
            QuestPersonsList::Ways Heroes;
            QuestPersonsList::Persons Persons;
        };

        std::string traitsNotFound;

        std::string_view Cell(const Row& row, size_t index)
        {
            // A short row reads as if its missing cells were empty, so the parsers fall back to
            // their defaults. The view is good only as long as the row.
            return index < row.size() ? std::string_view(row[index]) : std::string_view();
        }

        std::string_view Trim(std::string_view text)
        {
            const auto first = text.find_first_not_of(' ');
            // Only spaces are cut. For "  Greed " the first letter is at 2 and the last at 6,
            // which gives a length of 5.
            return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(' ') - first + 1);
        }

        // The traits that stand in some cells of a row. Unknown names are noted.
        std::vector<ECharacterTrait> GetTraits(const Row& row, size_t from, size_t to)
        {
            std::vector<ECharacterTrait> traits;
            for (size_t i = from; i < std::min(to, row.size()); ++i)
            {
                const auto name = Trim(row[i]);
                if (name.empty())
                    continue;
                if (const auto trait = ParseEnum<ECharacterTrait>(name))
                    traits.push_back(*trait);
                else
                    traitsNotFound.append(name).append(", ");
            }
            return traits;
        }

        std::vector<RelationToTrait> GetTraitsRelation(const std::vector<ECharacterTrait>& traits, const Row& row,
                                                       size_t from)
        {
            std::vector<RelationToTrait> relations;
            // Trait i belongs to cell from + i, so the list must match the columns without gaps. A
            // factor that is 0 or does not read leaves no relation, and deeds with that trait then
            // leave trust as it is.
            for (size_t i = 0; i < traits.size(); ++i)
                if (const float factor = MathExtensions::TryParseToFloat(Cell(row, from + i), 0); factor != 0)
                    relations.push_back({traits[i], factor});
            return relations;
        }

        // Shared by the header and the rows of persons, which keeps names and factors in the same
        // columns.
        constexpr size_t FirstTraitCell = 8;

        Ref<const QuestPersonType> ParsePerson(EMob id, const Row& row, const std::vector<ECharacterTrait>& traits)
        {
            auto type = MakeRef<QuestPersonType>();
            type->Id = id;
            for (const auto& name : StringExtensions::SplitList(Cell(row, 1), ','))
                if (const auto title = Trim(name); !title.empty())
                    type->NextDialogs.emplace_back(std::string(title), "", "");
            // "30 Gold, 50 Luck" gives two rewards. An item without both words throws, and this
            // fails the whole table, not just the row.
            for (const auto& reward : StringExtensions::SplitList(Cell(row, 2), ','))
                type->Rewards.push_back(QuestPersonEvent::Parse(reward));
            // An unreadable cell leaves the default of 30.
            type->StartTrustToPlayer = MathExtensions::TryParseToInt(Cell(row, 3), type->StartTrustToPlayer);
            type->Race = MathExtensions::TryParseToEnum<EHeroRace>(Cell(row, 4));
            type->Class = MathExtensions::TryParseToEnum<EHeroClass>(Cell(row, 5));
            type->Traits = GetTraitsRelation(traits, row, FirstTraitCell);
            // Has to follow the rewards: with thresholds 15 and 50 it stores 50, and without
            // rewards it keeps the default of 200.
            type->MaxTrustToPlayer = type->GetMaxTrustToPlayer();
            return type;
        }

        // A table of the program, read. What is wrong with it is told under its name.
        template <class Parse>
        auto Read(const std::optional<std::string>& table, const char* what, Parse parse)
        {
            try
            {
                // Thrown inside the try, so a missing table is reported under its name just like
                // one that does not parse.
                if (!table)
                    throw std::runtime_error("there is no such table");
                return parse(*table);
            }
            catch (const std::exception& e)
            {
                throw std::runtime_error(std::string("QuestPersonsList - парсинг списка ") + what +
                                         " не удался: " + e.what());
            }
        }

        // Not const, because Register() writes into the same data that the getters show.
        Data& Loaded()
        {
            static Data data = []
            {
                Data read;
                read.Heroes = Read(FileResource::PHeroes(), "героев", &QuestPersonsList::ParseHeroes);
                read.Persons =
                    Read(FileResource::PQuestPersons(), "квестовых персонажей", &QuestPersonsList::ParseQuestPersons);
                read.TraitsNotFound = traitsNotFound;
                return read;
            }();
            return data;
        }
    }

    const QuestPersonsList::Ways& QuestPersonsList::Heroes()
    {
        return Loaded().Heroes;
    }

    const QuestPersonsList::Persons& QuestPersonsList::QuestPersons()
    {
        return Loaded().Persons;
    }

    const std::string& QuestPersonsList::TraitsNotFound()
    {
        return Loaded().TraitsNotFound;
    }

    std::span<const EQuestReward> QuestPersonsList::RewardsForRandom()
    {
        using enum EQuestReward;
        // Static, so that the span still points to live values after the return.
        static constexpr std::array rewards{Black, Gold, Luck, Mastery, Multykill};
        return rewards;
    }

    Ref<const QuestPersonType> QuestPersonsList::NoPerson()
    {
        static const auto none = []
        {
            auto type = MakeRef<QuestPersonType>();
            type->Class = EHeroClass::Warrior;
            // With no rewards the maximum is 200, so a person made from this type starts at 50000
            // times full trust. Id stays EMob::No.
            type->StartTrustToPlayer = 10'000'000;
            return type;
        }();
        return none;
    }

    Ref<const QuestPersonType> QuestPersonsList::GetQuestPersonType(EMob p)
    {
        const auto* type = QuestPersons().TryGet(p);
        return type ? *type : nullptr;
    }

    const CharacterDao& QuestPersonsList::GetDao(EMob p)
    {
        const auto* way = Heroes().TryGet(p);
        // A hero without a row gets the way of Geox, so the table of heroes must have that row.
        return way ? *way : Heroes().at(EMob::Geox);
    }

    void QuestPersonsList::Register(Ref<const QuestPersonType> type)
    {
        // Replaces a type already stored under this Id. A QuestPerson that has kept the earlier
        // type goes on using it.
        Loaded().Persons[type->Id] = std::move(type);
    }

    QuestPersonsList::Persons QuestPersonsList::ParseQuestPersons(std::string_view heroes)
    {
        const auto rows = StringExtensions::SplitTable(heroes);
        if (rows.empty())
            throw std::runtime_error("the table has no header");
        traitsNotFound.clear();
        const auto traits = GetTraits(rows.front(), FirstTraitCell, rows.front().size());
        // An unknown name cannot just be left out: the list would be one shorter, and the factors
        // of the traits after it would be read from the wrong columns.
        if (!traitsNotFound.empty())
            throw std::runtime_error("ParseQuestPersons - trait not found: " + traitsNotFound);

        Persons persons;
        for (size_t i = 1; i < rows.size(); ++i)
            if (const auto id = ParseEnum<EMob>(rows[i].front()))
                persons[*id] = ParsePerson(*id, rows[i], traits);
        return persons;
    }

    QuestPersonsList::Ways QuestPersonsList::ParseHeroes(std::string_view heroes)
    {
        Ways ways;
        for (const auto& row : StringExtensions::SplitTable(heroes))
            if (const auto id = ParseEnum<EMob>(row.front()))
                ways[*id] = {.DaoUp = {.Traits = GetTraits(row, 1, 6)}, .DaoDown = {.Traits = GetTraits(row, 6, 11)}};
        return ways;
    }

    Ref<QuestPersonType> QuestPersonsList::GenerateFraction(EMob id)
    {
        constexpr int firstTrust = 10, step = 15, count = 6;
        auto type = MakeRef<QuestPersonType>();
        type->Id = id;
        type->MaxTrustToPlayer = 100;
        type->StartTrustToPlayer = firstTrust;
        const auto rewards = RewardsForRandom();
        // The thresholds are 10, 25, 40, 55, 70 and 85. Trust starts at 10, so the first reward is
        // open at once, and GetMaxTrustToPlayer() gives 85, not the stored 100. Kinds may repeat.
        for (int i = 0; i < count; ++i)
            type->Rewards.push_back({firstTrust + i * step, MathExtensions::RandomS(rewards)});
        return type;
    }

    CharacterDao QuestPersonsList::Glingor()
    {
        using enum ECharacterTrait;
        // Both lines start with 0 points, which is enough for their first traits: Greed and
        // Indifference count from the beginning.
        return {.DaoUp = {.Traits = {Greed, Power, Protest}}, .DaoDown = {.Traits = {Indifference, Traditions}}};
    }

    Ref<QuestPersonType> QuestPersonsList::Cap()
    {
        using enum ECharacterTrait;
        auto type = MakeRef<QuestPersonType>();
        type->Id = EMob::Cap3;
        type->Class = EHeroClass::Warrior;
        type->Traits = {{Loyalty, 1}, {Control, 1}, {Traditions, 1}};
        // Trust starts at the default of 30, so both XP rewards are open at once and only Role, at
        // 50, has to be earned.
        type->Rewards = {{15, EQuestReward::XP}, {30, EQuestReward::XP}, {50, EQuestReward::Role}};
        return type;
    }
}
