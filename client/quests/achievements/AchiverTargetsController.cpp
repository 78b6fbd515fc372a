/*
 * Gathers the bosses and players of the current map into one sorted list and shows them as
 * portraits, as marks on three progress bars and as tabs for the own targets. Server events and
 * enabling the component lead to Show, which rebuilds everything from the map model and
 * PlayerModel. A click on a portrait opens one shared info card, created on first use. Between
 * rebuilds only the boss timers on the active portraits are refreshed. The tab view also has a
 * second form that shows what a day's report has brought for a target.
 */
#include "client/quests/achievements/AchiverTargetsController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/quests/StarsController.h"
#include "client/quests/achievements/AchiverTargetsInfoController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/protocol/requests/BossComand.h"
#include "common/quests/goals/AchiverTargets.h"
#include "common/quests/goals/MainTargetExt.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/quests/reports/DayReport.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/MemberTexts.h"

namespace Trelvane::Client
{
    RECORDS(AchiverTargetsController, AchiverTargetsTabController, AchiverPortretController)

    void AchiverTargetsController::OnEnable()
    {
        constexpr float laidOut = 0.1F;

        auto& game = *ServerController::Game;
        Listen(game.OnUpdateTargets, [this] { Show(); });
        Listen(game.OnAchiverTargets, [this] { Show(); });
        Listen(game.OnUpdateBoss, [this](const BossComand&) { Show(); });
        // A card left open earlier is hidden. The link is tested directly, because Info() would
        // create a card just to hide it.
        if (info_)
            info_->SetActive(false);
        // The first fill waits for this delay, but an event that comes sooner already fills the
        // view.
        Delay(laidOut, [this] { Show(); });
    }

    void AchiverTargetsController::OnFrame()
    {
        // Only the time text changes between updates, so a full Show is not needed here.
        if (second_.Frame())
            Portrets.ForAllActive([](AchiverPortretController& portrait) { portrait.UpdateTime(); });
    }

    AchiverTargetsInfoController& AchiverTargetsController::Info()
    {
        // Cloned once under this object and then reused, so a click on another portrait changes
        // the same card.
        if (!info_)
            info_ = Clone(InfoPrefab, {.Parent = &GetObject()});
        return *info_;
    }

    std::vector<Conkurent> AchiverTargetsController::GetConkurents() const
    {
        std::vector<Conkurent> all;
        const auto& map = GlobalMapGenerator2::Model;
        // Without a map there are no rivals. Show copes with the empty list and still fills the
        // tabs of the own targets.
        if (!map)
            return all;
        for (const auto& boss : map->Bosses)
        {
            // Zero points mean "not in that race" unless it is the boss's own target. A boss that
            // aims at Main with 0, 0 and 4 points gets Main 0, Save -1 and Explore 4.
            const auto points = [&](int reached, EMainTargetGroup group)
            { return reached > 0 || boss->Target == group ? reached : -1; };
            const bool isKnown = boss->Knowing != EBossKnowing::None;
            all.push_back({.Portret = isKnown ? ImageExt::GetSprite(boss->Id) : UnknownBoss,
                           .Main = points(boss->TargetMain, EMainTargetGroup::Main),
                           .Save = points(boss->TargetSave, EMainTargetGroup::Save),
                           .Explore = points(boss->TargetExplore, EMainTargetGroup::Explore),
                           .Color = Colors::GetColor(*boss),
                           .Boss = boss,
                           .Force = boss->Force});
        }
        // Players get no colour here and keep the default white.
        for (const auto& player : map->Players)
            all.push_back({.Id = player->_id,
                           .Portret = ImageExt::GetSprite(player->Hero),
                           .Main = player->Targets->TargetMain,
                           .Save = player->Targets->TargetSave,
                           .Explore = player->Targets->TargetExplore,
                           .Player = player,
                           .Force = player->Counters.TerraForce});
        // False sorts before true, so players come before bosses, and the negated sum puts the
        // highest first. Players with 5 and 9 and a boss with 20 end up as 9, 5, 20. Equal sums
        // keep the order of the map.
        std::ranges::stable_sort(all, {}, [](const Conkurent& c) { return std::pair(!c.Player, -c.Sum()); });
        return all;
    }

    void AchiverTargetsController::Show()
    {
        auto rivals = GetConkurents();
        Portrets.ShowAll(rivals, *MainPortret, *PortretsRoot,
                         [this](const Conkurent& rival, AchiverPortretController& portrait)
                         {
                             portrait.Show(rival);
                             // The rival is captured by value: the list is local to Show and is
                             // gone by the time of the click.
                             SceneComponentsExt::SetOnClick(*portrait.Button, [this, rival] { Info().Show(rival); });
                         });
        const auto& own = *PlayerModel::I->TerraPlayer;
        // Has to follow the portraits: the own player keeps a portrait there, but must not appear
        // as a rival on the bars, where his progress is the main value.
        std::erase_if(rivals, [&](const Conkurent& c) { return c.Id == own._id; });
        // The pointer to member picks one of the three races, so a single lambda serves all bars.
        // Points of -1 are passed on unfiltered.
        const auto select = [&](int Conkurent::* points)
        {
            std::vector<AchiverProgressController::Rival> marks;
            for (const auto& rival : rivals)
                marks.emplace_back(rival.*points, rival.Color);
            return marks;
        };
        // The bars need the targets of the map; without them they keep what they showed before.
        if (const auto& map = GlobalMapGenerator2::Model; map && map->Targets)
        {
            const auto show = [&](AchiverProgressController& bar, EMainTargetGroup group, int Conkurent::* points)
            {
                bar.Show(group, map->Targets->GetTargetGroup(group),
                         static_cast<float>(own.Targets->GetProgress(group)), TargetMax, select(points));
            };
            show(*ProgressMain, EMainTargetGroup::Main, &Conkurent::Main);
            show(*ProgressSave, EMainTargetGroup::Save, &Conkurent::Save);
            show(*ProgressExplore, EMainTargetGroup::Explore, &Conkurent::Explore);
        }
        Tabs.ShowAll(own.Targets->Get9Targets(), *TabPrefab, *TabsRoot,
                     [](EMainTarget target, AchiverTargetsTabController& tab) { tab.Show(target); });
    }

    // ---- a rival ----

    void AchiverPortretController::Show(const Conkurent& c)
    {
        // Stored before UpdateTime runs at the end of Show, and read again at each later refresh.
        // For a player it becomes null, which also clears the boss of a reused portrait.
        boss_ = c.Boss;
        const bool isKnown = !c.Boss || c.Boss->Knowing != EBossKnowing::None;
        Portret->Sprite = c.Portret;
        Portret->Color = isKnown ? Color::White : c.Color;
        Info->SetActive(isKnown);
        Stars->Show(c.Force);
        BossInfo->SetActive(c.Boss != nullptr);
        if (c.Boss)
        {
            Target->Color = c.Color;
            Target->Sprite = ImageExt::GetSprite(c.Boss->Target);
        }
        UpdateTime();
    }

    void AchiverPortretController::UpdateTime()
    {
        Time->Content = boss_ ? Times::ToTimeStringHM(boss_->GetTimeToNextEvent()) : "-";
    }

    // ---- a target ----

    void AchiverTargetsTabController::Show(EMainTarget target)
    {
        // None is a valid entry: the tab stays in its place, with the other background, no text
        // and an invisible picture.
        const bool isThere = target != EMainTarget::None;
        Tab->Sprite = isThere ? TabSprite : NoTabSprite;
        Text->SetActive(isThere);
        Text->Content = isThere ? TextLocalExt::GetText(target) : "";
        Image->Sprite = isThere ? ImageExt::GetSprite(target) : Sprites::Get(&Sprites::Invisible);
        // Count and progress belong to the report form below and have no meaning for a bare
        // target.
        Count->SetActive(false);
        Progress->SetActive(false);
    }

    void AchiverTargetsTabController::Show(const ReportResult& r)
    {
        const int steps = MainTargetExt::GetSubProgress(r.Type), bonus = MainTargetExt::GetBonus(r.Type);
        // The guard avoids a division by zero, and the casts keep the fraction that integers would
        // lose.
        const float deeds = bonus == 0 ? 0 : static_cast<float>(r.Count) / static_cast<float>(bonus);
        // For a target in steps, the part under way is added before scaling: with a count of 10, a
        // bonus of 5, progress 0.5 and 4 steps, (2 + 0.5) * 4 = 10. With one step only the 2 is
        // shown.
        const float done = steps > 1 ? (deeds + r.Progress) * static_cast<float>(steps) : deeds;
        Tab->Sprite = TabSprite;
        Text->Content = fmt::format("{0} {1:g}", TextLocalExt::GetTextFinish(r.Type), done);
        Image->Sprite = ImageExt::GetSprite(r.Type);
        // Negative numbers bring their own sign, so only the others get a plus; zero reads "+0" in
        // the plus colour.
        Count->Content = r.Count < 0 ? std::to_string(r.Count) : "+" + std::to_string(r.Count);
        Count->Color = r.Count < 0 ? Colors::Minus : Colors::Plus;
        Progress->SetActive(steps > 1); // what is not counted in steps is always done
        Progress->FillAmount = r.Progress;
    }
}
