#pragma once

#include <optional>

#include "client/ui/PoolInstancer.h"
#include "common/quests/reports/DayReport.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    struct AchiverTargetsTabController;

    // A number of the day. A new record brings gold.
    struct ReportButtonController : Component
    {
        Required<Text> Title, Count;
        Required<Platform::Image> Image;
        Required<Text> BonusGold;
        Required<Button> BonusButton;

        FIELDS_AFTER(Component, Title, Count, Image, BonusGold, BonusButton)

        void Show(EWinResult r, int now, int record);
        void Show(const DaylikStata& m);
        void Show(int now, int record);
    };

    // What was done for one group of targets, and where its champion stands.
    struct ReportSectionController : Component
    {
        Required<Text> Title, TitleSum;
        Required<Button> OpenButton;
        Required<Object> FullInfo;
        Required<Image> Progress, FonImage;
        Required<Text> NextBossProgress, NextBossProgressFull;
        Required<Image> NextBossProgressFon, NextBonus;
        Required<Text> ResultSumText;
        Required<Object> ResultRoot;
        Required<AchiverTargetsTabController> ResultPrefab;
        PoolInstancer<ReportResult, AchiverTargetsTabController> Results;

        FIELDS_AFTER(Component, Title, TitleSum, OpenButton, FullInfo, Progress, FonImage, NextBossProgress,
                     NextBossProgressFull, NextBossProgressFon, NextBonus, ResultSumText, ResultRoot, ResultPrefab)

        void Show(const ReportSection& section);
        std::string ShowBossPlanTextInfo(const ReportSection& section);
    };

    // What a day has brought.
    struct ReportUIController : Component
    {
        Required<Text> StatTitle, DayliksTitle;
        Required<Object> SectionRoot;
        Required<ReportSectionController> SectionPrefab;
        Required<Object> DayliksRoot;
        Required<ReportButtonController> DayliksPrefab;
        std::vector<Link<ReportButtonController>> Stats; // in the order of the results, from Enemies on
        PoolInstancer<ReportSection, ReportSectionController> Sections;
        PoolInstancer<DaylikStata, ReportButtonController> Dayliks;

        FIELDS_AFTER(Component, StatTitle, DayliksTitle, SectionRoot, SectionPrefab, DayliksRoot, DayliksPrefab, Stats)

        static inline std::optional<DayReport> Last; // of this run

        void Show(const DayReport& report);
    };

    // The count of days: a tap shows the last report again.
    struct LastReportButton : Component
    {
        FIELDS_AFTER(Component)

        void OnWake() override;
    };
}
