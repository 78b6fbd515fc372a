/*
 * Fills the report of one day: the fixed numbers first, then a view for each group of targets,
 * then the daily quests from the largest sum down. ReportUIController::Show hands each piece to a
 * row or a section, and both kinds of row end in the same Show(now, record), which decides about
 * the gold bonus. Two things outlive the window: the player's Records and the static Last. Both
 * are changed after the old values have been read, so a new record can still be seen against them.
 * LastReportButton opens Last again.
 */
#include "client/quests/ReportUIController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/quests/achievements/AchiverTargetsController.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/WindowShowHideHelper.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/MemberTexts.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(ReportUIController, ReportSectionController, ReportButtonController, LastReportButton)
    RESETS(Player, ReportUIController::Last)

    void LastReportButton::OnWake()
    {
        GetComponent<Button>()->OnClick.Add(this,
                                            []
                                            {
                                                // Last is empty until a report has been stored in
                                                // this run. Then the tap is answered with a line of
                                                // text instead of a window.
                                                if (ReportUIController::Last)
                                                    UIPlayController::I->ShowReport(*ReportUIController::Last);
                                                else
                                                    PlayerLinks::ShowReplicaSystem(LocalText::Get("QuestNoReport"));
                                            });
    }

    void ReportUIController::Show(const DayReport& report)
    {
        constexpr float opened = 0.5F;

        auto& kept = PlayerModel::I->TerraPlayer->Records;
        // A copy, so the rows are compared with the records as they stood before this report is
        // added to them.
        auto records = kept ? *kept : ReportStats();
        // The enum runs one ahead of the index: Stats[0] shows the result with the value 1, but
        // reads number 0 of the report and of the records.
        for (size_t i = 0; i < Stats.size(); ++i)
            Stats[i]->Show(static_cast<EWinResult>(i + 1), report.Stats.Stats.at(i), records.Stats.at(i));
        if (kept)
            kept->AddToRecords(report.Stats);

        Sections.ShowAll(report.Sections, *SectionPrefab, *SectionRoot,
                         [](const ReportSection& section, ReportSectionController& view) { view.Show(section); });
        const bool isLast = Last && Last->Day == report.Day; // the banner has a copy, in which no record is paid yet
        auto quests = isLast ? Last->DayliksStata : report.DayliksStata;
        // quests is a copy, so neither the report nor Last is reordered. Equal sums keep their
        // order: 3, 7, 3 becomes 7, 3, 3 with the earlier 3 still in front.
        std::ranges::stable_sort(quests, std::greater(), &DaylikStata::Sum);
        Dayliks.ShowAll(quests, *DayliksPrefab, *DayliksRoot,
                        [](const DaylikStata& stata, ReportButtonController& row) { row.Show(stata); });
        StatTitle->Content = LocalText::Get("QuestDayResults");
        DayliksTitle->Content = LocalText::Get("QuestDone");
        // The day is captured by value, because the report is a reference and may be gone when the
        // half second is over.
        Dock::SetDelay(this, opened,
                       [this, day = report.Day]
                       {
                           if (auto* frame = GetComponent<WindowShowHideHelper>(); frame && frame->Title)
                               frame->Title->Content = TextResource::ОтчётДень + " " + std::to_string(day);
                       });
        // Runs after quests was copied, so the rows above still had the old Max. With Max 4 and
        // Day 6 this opening shows +2, then Max becomes 6, and the next one finds 6 < 6 false.
        if (isLast) // he can open it again, but a record is paid once
            for (auto& stata : Last->DayliksStata)
                stata.Max = std::max(stata.Max, stata.Day);
    }

    // ---- numbers ----

    void ReportButtonController::Show(EWinResult r, int now, int record)
    {
        Image->Sprite = ImageExt::GetSprite(r);
        Title->Content = TextLocalExt::Name(r);
        // The content must be set before the shared Show, which appends the surplus to it.
        Count->Content = std::to_string(now);
        Show(now, record);
    }

    void ReportButtonController::Show(const DaylikStata& m)
    {
        Image->Sprite = ImageExt::GetSprite(m.Id);
        Title->Content = TextLocalExt::GetName(m.Id);
        // The sum stands in front and the share of this day in brackets: Sum 12 and Day 3 give "12
        // (+3)". The record below is about the day alone, not the sum.
        Count->Content = m.Day == 0 ? std::to_string(m.Sum) + " " : fmt::format("{0} (+{1})", m.Sum, m.Day);
        Show(m.Day, m.Max);
    }

    void ReportButtonController::Show(int now, int record)
    {
        constexpr int gold = 200, textSize = 50;
        constexpr float swell = 1.1F, seconds = 0.4F;

        // A number without an earlier record does not count as one. A record of 5 and 8 now give
        // +3, while 0 and 8 or 8 and 8 give nothing.
        const bool isRecord = record > 0 && record < now;
        BonusButton->SetActive(isRecord);
        // The same row can be shown again with other numbers, so a swelling left from an earlier
        // record is stopped here.
        if (!isRecord)
            return Tweens::Kill(GetTransform());
        // Appends, so each call needs a freshly set Count, or the surplus would stand there twice.
        Count->Content += SceneComponentsExt::InSize(
            SceneComponentsExt::InColor(fmt::format(" +{0}!", now - record), Colors::TRYellow), textSize);
        SceneComponentsExt::DOScaleAnimation(GetTransform(), 3, swell, seconds);
        BonusGold->Content = std::to_string(gold);
        // The button goes as soon as the gold is asked for, so a second tap cannot ask again for
        // the same showing.
        SceneComponentsExt::SetOnClick(*BonusButton,
                                       [this]
                                       {
                                           ServerController::Game->SendChangeCurrency(gold, ECurrency::Gold);
                                           BonusButton->SetActive(false);
                                           UIImages::ShowUIFloatUpTakeAnimation(*BonusButton);
                                       });
    }

    // ---- a group of targets ----

    void ReportSectionController::Show(const ReportSection& section)
    {
        const bool isRace = section.Boss != EMob::No; // nobody else plays for it on a map without champions
        NextBossProgressFull->SetActive(isRace);
        if (isRace)
            ShowBossPlanTextInfo(section);
        // Without time left the background is hidden, though the texts have been written.
        NextBossProgressFon->SetActive(isRace && section.TimeToNextBossProgress > 0);
        Title->Content = TextLocalExt::GetText(section.Type);
        Progress->FillAmount = section.GetProgressCoef();
        const int total = section.GetTotalCount();
        ResultSumText->Content = "=" + std::to_string(total);
        // A zero is left out of the title, while the sum line still says "=0".
        TitleSum->Content = total == 0 ? "" : std::to_string(total);
        FonImage->Sprite = ImageExt::GetSprite(section);
        NextBonus->Sprite = ImageExt::GetSprite(section.NextBonus);
        Results.ShowAll(section.Results, *ResultPrefab, *ResultRoot,
                        [](const ReportResult& result, AchiverTargetsTabController& tab) { tab.Show(result); });
        // Show does not touch FullInfo itself, so a section that was unfolded stays so when it is
        // filled again.
        SceneComponentsExt::SetOnClick(*OpenButton, [this] { FullInfo->SetActive(!FullInfo->IsActive()); });
    }

    // Writes both texts about the champion and returns the long one. Which sentence is used
    // depends on who is ahead, and the wording on the champion's plan and the next bonus.
    std::string ReportSectionController::ShowBossPlanTextInfo(const ReportSection& section)
    {
        const auto mark = [](const std::string& text) { return SceneComponentsExt::InColor(text, Colors::TRYellow); };
        const bool grows = section.BossPlan == EBossPlan::AddForce;
        const auto time = mark(std::to_string(section.GetMinutesToBossProgress())) + " " + TextResource::Мин;
        const auto boss = mark(TextLocalExt::Name(section.Boss));
        const auto threat = mark(grows ? TextResource::СтанетСильнее : TextResource::Нападёт);
        const auto group = mark(TextLocalExt::GetTextIn(section.Type));
        const bool isOfficer = section.NextBonus == EAchiverBonus::Officer;
        const auto reward = mark(isOfficer ? TextResource::Офицера : TextResource::Союзника);
        // The patterns come from the text resources, so fmt cannot check them while compiling. A
        // placeholder without a value throws when the text is made.
        const auto fill = [](const std::string& text, const auto&... values)
        { return fmt::format(fmt::runtime(text), values...); };

        std::string full;
        switch (section.IsBossPervee())
        {
        case ETargetPervee::Boss:
            // The order of the values belongs to the pattern: the group comes first here, the
            // champion first in the next case.
            full = fill(TextResource::ДобейтесьБольшихРезультатовВ0ЧтобыУстроитьДиверсию, group, boss);
            break;
        case ETargetPervee::Player:
            // Two sentences in one: who leads, then what to do. For an officer or a personal quest
            // he is told to hold on, for other bonuses to widen the lead.
            full = fill(TextResource::ВыОпережаете0ВОчкахПобедыВ1, boss, group) + " " +
                   (isOfficer || section.NextBonus == EAchiverBonus::PersonQuest
                        ? LocalText::Get("QuestHoldAndGet") + " " + reward
                        : fill(TextResource::УвеличитеОтставание0ПроведяДивирсию, boss)) +
                   ".";
            break;
        // Neither side has won the lead for good, so this text needs the time and the threat as
        // well.
        default:
            full = fill(TextResource::Осталось0ЧтобыОпередить1В2ИПолучить3ВСлучаеНеудачиБосс4, time, boss, group,
                        reward, threat);
        }
        NextBossProgress->Content =
            (grows ? TextResource::Боссстанетсильнеечерез : TextResource::Боссготовитдиверсиючерез) + " " + time;
        NextBossProgressFull->Content = full;
        return full;
    }
}
