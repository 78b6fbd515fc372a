/*
 * Checks the Russian and English text tables against the enums they describe, against the keys of
 * TextResource and against each other. The parameterised tests run once per language: the fixture
 * loads the tables through FileResource, gathers the errors sent to CLog::OnError and fails the
 * test in its destructor if there were some. The subscribers and the current language outlive a
 * test, so the fixture clears and restores them. The last test does without the fixture and
 * compares the raw files of both languages.
 */
#include "common/texts/TextTables.h"

#include <algorithm>
#include <iterator>
#include <regex>
#include <set>

#include <fmt/ranges.h>
#include <gtest/gtest.h>

#include "common/equipment/EArmorType.h"
#include "common/equipment/abilities/EAbility.h"
#include "common/equipment/abilities/EBuff.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/equipment/combat/EEnergy.h"
#include "common/equipment/combat/EParamType.h"
#include "common/equipment/combat/ETrigger.h"
#include "common/equipment/modules/EModuleType.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/equipment/weapons/EWeapon.h"
#include "common/operations/EOperation.h"
#include "common/operations/EOperationEncounter.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/bonuses/EStartHeroBonus.h"
#include "common/player/bonuses/EStartMapBonus.h"
#include "common/player/goods/ECollection.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/heroes/EArchetype.h"
#include "common/player/heroes/EHeroRace.h"
#include "common/player/progress/EAchivement.h"
#include "common/player/progress/EHelp.h"
#include "common/player/progress/EZvanie.h"
#include "common/player/rewards/EWinResult.h"
#include "common/player/shop/EMarketWeapon.h"
#include "common/player/shop/EShopItem.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/dialogs/Replica.h"
#include "common/quests/goals/ECodex.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/ELocation.h"
#include "common/terra/EMob.h"
#include "common/terra/ETerraTrigger.h"
#include "common/terra/ETerraType.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/texts/Dialogs.h"
#include "common/texts/FileResource.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/TextGetters.h"
#include "common/texts/TextResource.h"
#include "common/timers/ETimer.h"
#include "common/util/CLog.h"
#include "common/util/EHeroCreatePage.h"

namespace Trelvane::Common
{
    namespace
    {
        // Runs with the tables of the game and hears every complaint about them.
        class TextTablesTest : public testing::TestWithParam<const char*>
        {
        protected:
            // The handler is added before Init and SetCurrentLanguage, so errors raised while the
            // tables load are kept too.
            TextTablesTest()
            {
                CLog::DropSubscribers();
                CLog::OnError.Add([this](const std::string& text, EColor) { complaints_.insert(text); });
                TextLocalExt::Init(&FileResource::Load);
                TextLocalExt::SetCurrentLanguage(GetParam());
            }

            // The handler holds this, so it must be dropped before the object is gone. English is
            // set again because other tests, such as the one for TextResource, expect it.
            ~TextTablesTest() override
            {
                EXPECT_TRUE(complaints_.empty()) << fmt::format("{}", fmt::join(complaints_, "\n"));
                CLog::DropSubscribers();
                TextLocalExt::SetCurrentLanguage(TextLocalExt::En);
            }

            // Members that only mark a range or the absence of a thing have no text.
            template <class E>
            static bool HasText(E member)
            {
                // Marks are known by their whole name, whatever the enum, so a real member must
                // not be given one of these names or its missing text goes unnoticed.
                static const std::set<std::string_view> marks{
                    "None", "No",      "Null",        "End",         "AllyEnd",   "EndHero",       "ZBegin",
                    "ZEnd", "PackEnd", "TargetBegin", "UnlockBegin", "UnlockEnd", "StartPiramida", "EndPiramida"};
                return !marks.contains(NameOf(member));
            }

            template <class E, class Load>
            static void ExpectTexts(Load load)
            {
                for (const auto member : ValuesOf<E>())
                    if (HasText(member))
                    {
                        const auto info = load(member);
                        EXPECT_FALSE(info.Name.empty() || info.Description.empty()) << NameOf(member);
                    }
            }

            template <class... E>
            static void ExpectInfos()
            {
                (ExpectTexts<E>([](E member) { return TextLocalExt::LoadInfo(member); }), ...);
            }

        private:
            std::set<std::string> complaints_;
        };

        // A table that is not found is read as empty text and raises no failure here; the caller
        // has to notice it, for instance by counting rows.
        std::vector<StringExtensions::Row> Rows(std::string_view table)
        {
            return StringExtensions::SplitTable(FileResource::Find(table).value_or(""));
        }
    }

    // The value serves both as the language to set and as the folder name in the table path.
    INSTANTIATE_TEST_SUITE_P(Languages, TextTablesTest, testing::Values("Ru", "En"));

    TEST_P(TextTablesTest, EveryMemberHasItsText)
    {
        ExpectInfos<EAbility, EAchivement, EArchetype, EArmorStructure, EBuff, ECodex, ECollection, ECurrency, EEnergy,
                    EEnergyType, EHelp, EHeroCreatePage, EHeroRace, ELocation, EMarketWeapon, EMob, EModuleType,
                    EOperation, EOperationEncounter, EParamType, EShopItem, ESpecialAttack, ESpecialTerra,
                    EStartHeroBonus, EStartMapBonus, ESubScreen, ETerraTrigger, ETimer, EZvanie, EBonus, EBuilding,
                    ETask>();
        // These two enums need their own loader: the texts of a trigger lie in the Weapon part of
        // its info, and a weapon is looked up by table and member name.
        ExpectTexts<ETrigger>([](ETrigger member) { return TextLocalExt::LoadInfo(member).Weapon; });
        ExpectTexts<EWeapon>([](EWeapon member) { return TextLocalExt::GetInfo("Info/Weapons", NameOf(member)); });
        for (const auto result : ValuesOf<EWinResult>())
        {
            const auto* info = TextLocalExt::LoadInfo(result);
            EXPECT_TRUE(info && !info->Replikas.empty() && !info->ReplikasDop.empty()) << NameOf(result);
        }
    }

    TEST_P(TextTablesTest, EveryGetterAnswersForEveryMember)
    {
        std::string last;
        // The callback runs for members that have a text, so after a failure last names the member
        // answered just before it. If last stays empty, no getter was asked at all.
        const auto failure = EnumsExtensions::ForAllEnumsGettersIn(TextLocalExt::Getters(),
                                                                   [&](const TextGetter& getter, int64_t member, auto&)
                                                                   { last = getter.Members.Text(member); });
        EXPECT_FALSE(last.empty());
        EXPECT_FALSE(failure) << failure->Text << ", after " << last;
    }

    TEST_P(TextTablesTest, HeroesAndClassesHaveTheirStories)
    {
        for (const auto heroClass : ValuesOf<EHeroClass>())
            if (HasText(heroClass))
                EXPECT_FALSE(TextLocalExt::LoadInfo(heroClass).AboutFull.empty()) << NameOf(heroClass);
        // Walks the numbers between two members, so the heroes must stay in one unbroken run from
        // Prisoner to Hermes.
        for (int hero = ToNumber(EMob::Prisoner); hero <= ToNumber(EMob::Hermes); ++hero)
        {
            EXPECT_FALSE(TextLocalExt::LoadInfoHero(static_cast<EMob>(hero)).Ultimate.empty()) << hero;
            EXPECT_TRUE(TextLocalExt::LoadInfoHeroDisc(static_cast<EMob>(hero))) << hero;
        }
    }

    TEST_P(TextTablesTest, TheInterfaceHasAllItsTextsWithTheSamePlaces)
    {
        const std::string table = "Texts/" + std::string(GetParam()) + "/All";
        std::map<std::string, std::string> english;
        for (const auto& row : Rows("Texts/En/All"))
            english[row[0]] = row.at(1);

        const auto places = [](const std::string& text)
        {
            // Finds places of one digit: "{0} {1} misses {2}." gives {0}, {1} and {2}. Being a
            // set, the result ignores order and repeats, so a translation may move its places
            // about but not lose or add one.
            static const std::regex place(R"(\{\d\})");
            std::set<std::string> found;
            for (std::sregex_iterator at(text.begin(), text.end(), place), end; at != end; ++at)
                found.insert(at->str());
            return found;
        };
        size_t texts = 0;
        for (const auto& row : Rows(table))
        {
            // These two stop the test, because the checks below read row[1] and follow the pointer
            // from Find.
            ASSERT_EQ(row.size(), 2u) << row[0];
            ASSERT_TRUE(TextResource::Find(row[0])) << row[0];
            // Find gives one text per key, so of two rows with the same key and different texts at
            // least one fails here.
            EXPECT_EQ(*TextResource::Find(row[0]), row[1]) << "a second row of this key: " << row[0];
            EXPECT_FALSE(row[1].empty()) << row[0];
            EXPECT_EQ(places(row[1]), places(english[row[0]])) << row[0];
            ++texts;
        }
        // The rows were all found among the known keys, so a smaller number means that a key has
        // no row in this language.
        EXPECT_EQ(texts, TextResource::Count);
    }

    TEST_P(TextTablesTest, LinesAndTalksAreReadWithoutComplaint)
    {
        // A line that cannot be read shows up as a complaint, which the destructor of the fixture
        // turns into a failure; here it is enough to read them and see that something came.
        const auto lines = Replica::Default();
        EXPECT_FALSE(lines.HeroReplicas.empty());
        EXPECT_FALSE(Dialogs::ParseDaylikDialogs().empty());
    }

    TEST(TextTablesTest, BothLanguagesHaveTheSameTablesKeysAndCells)
    {
        // Both prefixes are nine characters long, so cutting off russian.size() leaves the same
        // table name for either: "Texts/En/All" becomes "All".
        const std::string_view russian = "Texts/Ru/", english = "Texts/En/";
        std::map<std::string, std::vector<std::string>> keys[2];
        for (const auto* file = FileResource::Files; file->Name; ++file)
        {
            const std::string_view name = file->Name;
            const bool isRussian = name.starts_with(russian);
            if (!isRussian && !name.starts_with(english))
                continue;
            // Index 1 is Russian and 0 English. The entry is made for each file of a language,
            // even when its rows are not compared, so that a file present in one language alone
            // changes the sizes below.
            auto& own = keys[isRussian][std::string(name.substr(russian.size()))];
            if (name.find("/Info/") != name.npos || name.find("/Replicas/") != name.npos)
                for (const auto& row : StringExtensions::SplitTable({file->Begin, file->End}))
                    own.push_back(fmt::format("{} with {} cells", row[0], row.size())); // a semicolon ends one
            // The set difference needs both sides sorted; it also makes the order of rows in the
            // files irrelevant.
            std::ranges::sort(own);
        }
        ASSERT_FALSE(keys[0].empty());
        EXPECT_EQ(keys[0].size(), keys[1].size());
        for (const auto& [table, own] : keys[0])
        {
            std::vector<std::string> odd;
            // A key with 3 cells in one language and 4 in the other is listed twice, once with
            // each number. A table unknown to Russian is compared with an empty list, so its rows
            // are all odd.
            std::ranges::set_symmetric_difference(own, keys[1][table], std::back_inserter(odd));
            EXPECT_TRUE(odd.empty()) << table << ": " << fmt::format("{}", fmt::join(odd, ", "));
        }
    }
}
