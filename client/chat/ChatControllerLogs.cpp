/*
 * Fills the combat log with hit results and keeps a table of parameters, where the hero's values
 * stand beside those of an ally and an enemy. InitParamPanelInfo has to build the rows first, as
 * the other methods only walk AllPanels and rewrite its texts. ShowParamPanelInfo is the refresh:
 * it fills or blanks two columns, then lets the hero's pass settle which rows are seen.
 */
#include "base/Records.h"
#include "client/battle/allies/AllyControlSystem.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/hits/CalcResult2.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/params/ParamDesc.h"
#include "client/battle/units/params/ParamPanel.h"
#include "client/chat/ChatController.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/texts/TextLocalExt.h"

// The combat log, and the hero's values beside those of an ally and of the enemy.

namespace Trelvane::Client
{
    void ChatController::AddCombatLogItem(const Ref<CalcResult2>& calcResult)
    {
        constexpr int dropped = 50;
        constexpr float rowHeight = 70;
        auto& rows = LogsLogSection->GetObject();
        auto& line = *Clone(MessageTextPrefab, {.Parent = &rows});
        line.Content = calcResult->GetOutputResultsText();
        line.SetActive(true);
        // The 100th row cuts the list down to 50, so the next cut comes 50 rows later. The old
        // rows must be gone at once: each pass takes child 0 anew, and the height below counts
        // what is left, 50 rows making 3500.
        if (rows.ChildCount() > MostLogRows)
            for (int i = 0; i < dropped; ++i)
                rows.Child(0)->DestroyNow();
        LogsLogSection->SetSize({LogsLogSection->Width(), rowHeight * static_cast<float>(rows.ChildCount())});
        LogsScroll->ScrollToEnd();
    }

    // A section without a case here throws, so a new one used in a parameter's description needs
    // its root added first.
    Rectangle& ChatController::SectionRoot(ChatSectionE section)
    {
        switch (section)
        {
        case ChatSectionE::LogsMainStats: return *LogsMainStatsSection;
        case ChatSectionE::LogsCloseCombat: return *LogsCloseCombatSection;
        case ChatSectionE::LogsRangeCombat: return *LogsRangeCombatSection;
        case ChatSectionE::LogsDefence: return *LogsDefenceSection;
        case ChatSectionE::LogsTactics: return *LogsTacticsSection;
        case ChatSectionE::LogsBattleLog: return *LogsLogSection;
        }
        throw std::out_of_range("section");
    }

    // Once; afterwards only the texts change.
    void ChatController::InitParamPanelInfo()
    {
        if (!AllPanels.empty())
            return;
        for (const auto& description : ParamDesc::AllSimpleParamDesc())
            for (const auto section : description.Section)
            {
                auto& row = *Clone(PanelPrefab2, {.Parent = &SectionRoot(section).GetObject()});
                row.SetActive(true);
                row.GetObject().Name = description.Name();
                row.Name->Content = description.Name();
                row.PlayerValue->Content = row.AllyValue->Content = row.EnemyValue->Content = "";
                // The row keeps only the address, so the descriptions must outlive the rows. A
                // parameter with two sections has two rows that point to the same description.
                row.ParamType = &description;
                AllPanels.emplace_back(&row);
            }
    }

    // The hero comes last: his pass decides which rows are seen, by the values of all three.
    void ChatController::ShowParamPanelInfo()
    {
        auto* ally = PlayerLinks::PlayerAllies ? PlayerLinks::PlayerAllies->GetSelectedAlly() : nullptr;
        if (ally)
            InitAllParams(ally, ECastProfileOwner::MainAlly);
        else
            ClearAllyValues();
        auto* enemy = PlayerLinks::Detector ? PlayerLinks::Detector->MainTarget() : nullptr;
        if (enemy)
            InitAllParams(enemy, ECastProfileOwner::MainTarget);
        else
            ClearEnemyValues();
        // Without a living hero this pass is skipped: his column and the set of visible rows stay
        // as they were.
        if (PlayerLinks::PlayerPerson && !PlayerLinks::PlayerPerson->IsDead())
            InitAllParams(PlayerLinks::PlayerPerson, ECastProfileOwner::Player);
    }

    void ChatController::InitAllParams(Person* person, ECastProfileOwner owner)
    {
        if (!person || !person->CombatProfile)
            return;
        // The column holds values again; with the flag still up, the next ClearAllyValues would
        // leave them standing.
        if (owner == ECastProfileOwner::MainAlly)
            allyPanelsCleared_ = false;
        if (owner == ECastProfileOwner::MainTarget)
            enemyPanelsCleared_ = false;
        for (const auto& row : AllPanels)
        {
            const auto value = person->CombatProfile->GetParamInfo(row->ParamType->Type, row->ParamType->Round);
            if (owner == ECastProfileOwner::MainAlly)
                row->AllyValue->Content = value;
            else if (owner == ECastProfileOwner::MainTarget)
                row->EnemyValue->Content = value;
            else if (owner == ECastProfileOwner::Player)
            {
                row->PlayerValue->Content = value;
                row->SetParamInfoColor(*person);
                // If only the enemy has a value, the row stays; with three empty texts it goes,
                // unless IsShowAllStats is set.
                row->SetActive(IsShowAllStats || !value.empty() || !row->AllyValue->Content.empty() ||
                               !row->EnemyValue->Content.empty());
            }
        }
    }

    void ChatController::ClearAllyValues()
    {
        ClearValues(&ParamPanel2::AllyValue, allyPanelsCleared_);
    }

    void ChatController::ClearEnemyValues()
    {
        ClearValues(&ParamPanel2::EnemyValue, enemyPanelsCleared_);
    }

    // The pointer to member picks the column. The exchange raises the flag and returns its old
    // value, so only the first of several calls walks the rows. Rows built later start empty, so
    // the flag holds for them too.
    void ChatController::ClearValues(Required<Text> ParamPanel2::* value, bool& isCleared)
    {
        if (!std::exchange(isCleared, true))
            for (const auto& row : AllPanels)
                ((*row).*value)->Content = "";
    }
}
