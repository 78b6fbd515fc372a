/*
 * Runs the text functions against the tables that ship with the game, in English. Headlines, bonus
 * descriptions, weapon names, quest talks and chat places are each built from a game object plus
 * its table row, so the tests compare with rows loaded from the same tables and not with fixed
 * wording. That way a changed translation does not break them. Loader and language are static in
 * TextLocalExt, and the fixture sets both anew for each test.
 */
#include "common/texts/GameTexts.h"

#include <algorithm>

#include <gtest/gtest.h>

#include "common/equipment/EquipmentFeature.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/bonuses/ArtBonusData.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/rewards/EWinResult.h"
#include "common/player/shop/EMarketWeapon.h"
#include "common/protocol/people/EMessageType.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikDialog.h"
#include "common/quests/reports/DayReport.h"
#include "common/quests/tasks/ETask.h"
#include "common/social/PlayerSocialism.h"
#include "common/terra/ELocation.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/Dialogs.h"
#include "common/texts/FileResource.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/MemberTexts.h"
#include "common/texts/TextTables.h"
#include "common/util/ProfileLookups.h"

namespace Trelvane::Common
{
    namespace
    {
        // With the game's own tables.
        class GameTextsTest : public testing::Test
        {
        protected:
            GameTextsTest()
            {
                TextLocalExt::Init(&FileResource::Load);
                TextLocalExt::SetCurrentLanguage(TextLocalExt::En);
            }
        };

        // Builds a day with one section for each entry of done, each holding a single result, and
        // one number in the statistics. Passing {} for done gives three zeros, a day without a
        // finished target.
        DayReport Report(std::array<int, 3> done, EWinResult stat, int value)
        {
            DayReport report;
            for (const int count : done)
            {
                ReportResult result;
                result.Count = count;
                report.Sections.emplace_back().Results.push_back(result);
            }
            report.Stats.Set(stat, value);
            return report;
        }
    }

    TEST_F(GameTextsTest, TheHeadlineOfADayIsItsMainTargetsThenItsBestNumber)
    {
        // idle has no Records at all, while keen has a best of 1 for Drones, so the same report
        // can be ordinary for one and a record for the other.
        TerraPlayer idle, keen;
        keen.Records = MakeRef<ReportStats>();
        keen.Records->Set(EWinResult::Drones, 1);
        // A headline may be any of several lines in the row, so the check is whether the text is
        // among them. Records draw from ReplikasDop, ordinary days from Replikas.
        const auto isOf = [](const DayReport& report, const TerraPlayer& player, EWinResult result, bool isRecord)
        {
            const auto* info = TextLocalExt::LoadInfo(result);
            return std::ranges::count(isRecord ? info->ReplikasDop : info->Replikas,
                                      TextLocalExt::GetReportNotificationText(report, player)) > 0;
        };

        // The targets come before the numbers: with all three done the headline is MainSave,
        // without the middle one MainExplore, and with the middle one alone Save. The 9 drones
        // only count once no target is done.
        EXPECT_TRUE(isOf(Report({1, 1, 1}, EWinResult::Drones, 9), idle, EWinResult::MainSave, false));
        EXPECT_TRUE(isOf(Report({1, 0, 1}, EWinResult::Drones, 9), idle, EWinResult::MainExplore, false));
        EXPECT_TRUE(isOf(Report({0, 1, 0}, EWinResult::Drones, 9), idle, EWinResult::Save, false));
        EXPECT_TRUE(isOf(Report({0, 0, 0}, EWinResult::Drones, 9), idle, EWinResult::Drones, false));
        // Nine beats keen's record of 1, so the line now comes from the list for records.
        EXPECT_TRUE(isOf(Report({0, 0, 0}, EWinResult::Drones, 9), keen, EWinResult::Drones, true));
        // A single collection is too little for a headline of its own, so the text falls back to
        // the row for None.
        EXPECT_TRUE(isOf(Report({0, 0, 0}, EWinResult::Collections, 1), keen, EWinResult::None, false));

        // A hundred gold: enough for a beginner, too little for one who rules the land.
        EXPECT_TRUE(TextLocalExt::IsRecord(Report({}, EWinResult::Drones, 2), keen));
        // The report and the old record stay the same; the higher force alone raises the bar, and
        // 2 drones no longer count as a record.
        keen.Counters.TerraForce = 7;
        EXPECT_FALSE(TextLocalExt::IsRecord(Report({}, EWinResult::Drones, 2), keen));
    }

    TEST_F(GameTextsTest, ABonusShowsThePercentageThatItGives)
    {
        const auto text = TextLocalExt::LoadInfo(EBonus::USturdySole, 3).Description;
        // The level multiplies the percentage of one step, so at level 3 the text has to show
        // three times the value from ArtBonusData.
        const auto percent = std::to_string(3 * ArtBonusData::GetArtBonusProcent(EBonus::USturdySole));
        EXPECT_NE(text.find(percent), text.npos) << text;
        // The asterisk is the placeholder in the table; one left over would mean that the number
        // was not filled in everywhere.
        EXPECT_EQ(text.find('*'), text.npos) << text;
    }

    TEST_F(GameTextsTest, AMarketWeaponHasTheNameOfItsKind)
    {
        BaseWeapon weapon;
        weapon.Name = "SonicDagger";
        // Loaded before Market is set, because the weapon's own description is expected to stay,
        // with that of the market kind on a new line below it. The name, in contrast, is replaced.
        const auto plain = TextLocalExt::LoadInfo(weapon);
        weapon.Market = EMarketWeapon::Vision;
        const auto kind = TextLocalExt::LoadInfo(EMarketWeapon::Vision);
        EXPECT_EQ(TextLocalExt::LoadInfo(weapon).Name, kind.Name);
        EXPECT_EQ(TextLocalExt::LoadInfo(weapon).Description, plain.Description + "\n" + kind.Description);
    }

    TEST_F(GameTextsTest, ATalkFitsTheGiverAndTheSubjectOfTheQuest)
    {
        Daylik quest;
        quest.Id = ETask::KillMobs;
        quest.Giver = EMob::FractionLegat;
        // With -1 the talk is left open and may differ from call to call, hence the 20 rounds
        // below. A number from 0 up, like the 2 further down, fixes it.
        quest.Replika = -1;
        quest.Tasks.emplace_back().Type = 300;
        for (int i = 0; i < 20; ++i)
        {
            const auto talk = Dialogs::GetDialog(quest);
            EXPECT_EQ(talk.Fraction, EMob::FractionLegat);
            EXPECT_EQ(talk.Subtype, 300);
        }
        quest.Replika = 2;
        EXPECT_EQ(Dialogs::GetDialog(quest).N, 2);
    }

    TEST_F(GameTextsTest, APlaceToTalkHasANameAndAReceiver)
    {
        auto player = MakeRef<Player>("anna", "any");
        player->Location = ELocation::S5Hram;
        player->SocialMap = "17";
        player->Brigada = "b5";
        auto terra = MakeRef<TerraPlayer>();
        terra->Social = MakeRef<PlayerSocialism>();
        // The name of the brigade is in the holding, its id in the player. The receiver is thus
        // found from the player alone, but the name shown needs both.
        terra->Social->BrigadName = "Тихие ёлки";
        const struct
        {
            EMessageType Type;
            std::string Receiver, Name;
        } places[] = {
            {EMessageType::World, "W", TextLocalExt::GetText(EMessageType::World)},
            {EMessageType::SubLocation, "S5Hram", TextLocalExt::Name(ELocation::S5Hram)},
            {EMessageType::Sosedy, "17", "ЗОНА №17"},
            {EMessageType::Brigada, "b5", "ТИХИЕ ЁЛКИ"},
        };
        for (const auto& place : places)
        {
            EXPECT_EQ(EnumsExtensions::GetReciver(place.Type, *player), place.Receiver);
            EXPECT_EQ(TextLocalExt::GetText(place.Type, PlayerParams(player, terra)), place.Name);
        }
    }
}
