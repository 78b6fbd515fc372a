/*
 * Once a second the player's holding is turned into a list of running and idle jobs, and one bar
 * is drawn for each. Gather collects rows from buildings, workshops and refills and sorts them by
 * full duration. Refresh derives the width of a second from the first row, hands the rows to the
 * pool, which draws them through Show, and then fits the panel's height to the free space on the
 * screen. Show relies on coef_, so the scale has to be set before the rows are drawn.
 */
#include "client/ui/hud/TimersController.h"

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/quests/AchiverProgressController.h"
#include "client/ui/LocalText.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/TimesTable.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/buildings/CapsulesConstants.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/generation/EPicType.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"
#include "common/util/EnumsExtensions.h"
#include "platform/interface/Joystick.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/interface/Theme.h"

namespace Trelvane::Client
{
    RECORDS(TimersController)

    namespace
    {
        constexpr int GreenhouseSeconds = 10800, BarrelSecondsForOne = 120, LifeSeconds = 1200;

        // A row whose time left is not above zero counts as idle; Show then hides its bar and
        // ignores its length.
        struct Rows : std::vector<Timer>
        {
            void Add(std::string title, int left, int all)
            {
                push_back({std::move(title), static_cast<float>(left), static_cast<float>(all)});
            }
            // Takes the moment of the end on the global clock, not a duration, and turns it into
            // seconds left from now.
            void Until(std::string title, int end, int all)
            {
                Add(std::move(title), Times::GlobalSecondsFromNow(end), all);
            }
            // The kind of work is named only while it runs. An idle building keeps its bare name,
            // to which Show adds the word for idleness.
            void AddWork(const Building& building, const std::string& work, int left, int all)
            {
                const auto name = TextLocalExt::Name(building.Id);
                Add(left > 0 ? fmt::format("{0}: {1}", name, work) : name, left, all);
            }
        };

        void AddHarvester(Rows& rows, Building& harvester)
        {
            const auto& params = PlayerModel::Params;
            const auto limit = static_cast<float>(CapsulesConstants::HarvesterGoldLimit(harvester));
            const float gathered = CapsulesConstants::HarvesterGetAddCurrentGold(harvester, PlayerModel::I->Terra->Map,
                                                                                 *PlayerModel::I->Player);
            const int full = CapsulesConstants::GetHarvesterTimeToFull(harvester, params);
            // The time left is the missing share of the gold applied to the time a full load
            // takes: with 30 of 120 gathered and 3600 seconds to full, (1 - 0.25) * 3600 gives
            // 2700.
            rows.AddWork(harvester, TextResource::Добыча,
                         ToIntTruncated((1 - gathered / limit) * static_cast<float>(full)), full);
            // Gathering is therefore not a pure read: each pass also asks the harvester's view, if
            // it has one, for a gold pick.
            if (auto* view = BuildingExt::GetView(harvester))
                view->AddPickIfNoExist(EPicType::Gold);
        }

        void AddBuildings(Rows& rows, const PlayerBuildings& buildings)
        {
            const auto active = [&buildings](EBuilding kind) { return buildings.GetActiveBuildingsOfType(kind); };
            // A barrel's full time depends on its yield: an Alt of 2.5 makes 2.5 * 120 = 300
            // seconds. The greenhouse below has a fixed length instead.
            for (const auto& barrel : active(EBuilding::SBochka))
                rows.AddWork(*barrel, TextResource::Синтез, Times::GlobalSecondsFromNow(barrel->Effects().Last),
                             ToIntHalfAway(barrel->Effects().Alt * BarrelSecondsForOne));
            for (const auto& house : active(EBuilding::STeplica))
                rows.AddWork(*house, TextResource::Синтез, Times::GlobalSecondsFromNow(house->Effects().Last),
                             GreenhouseSeconds);
            for (const auto& harvester : active(EBuilding::TacticHarvester))
                AddHarvester(rows, *harvester);
            for (const auto& radar : active(EBuilding::TacticRadar))
                rows.AddWork(*radar, TextResource::Переработка,
                             Times::RadarLimitRestoreTime - CapsulesConstants::RadarGetTimeToFull(*radar),
                             Times::RadarLimitRestoreTime);
            // This goes through Until and not AddWork, so the title stays the same when the wait
            // is over.
            for (const auto& ship : active(EBuilding::TransportShip))
                rows.Until(TextResource::ТранспортныйКорабль, ship->T + Times::TitanTransportShipWait,
                           Times::TitanTransportShipWait);
        }

        void AddWorkshops(Rows& rows, const TerraPlayer& holding)
        {
            // A form gives a row only while it is upgrading, so resting research does not appear
            // as idle.
            for (const auto& line : holding.Researches.Researchs)
                for (const auto& form : line->Forms)
                    if (form->IsUpgrading())
                        rows.Until(fmt::format("{0}: {1}", TextResource::Апгрейд, TextLocalExt::Name(line->Id)),
                                   form->LastUpgrade, ToIntTruncated(form->GetUpgradeTime()));
            // A slot with an order shows its countdown. One without an order is still listed, with
            // zero times, so that the player sees it stand idle; one that is off is left out.
            for (const auto& slot : holding.Slots.Slots)
            {
                if (slot->HasOrder())
                    rows.Until(fmt::format("{0}: {1}",
                                           TextLocalExt::GetText(EnumsExtensions::GetSlotType(slot->Order->Type)),
                                           TextLocalExt::GetText(slot->Order->Type)),
                               slot->Order->Finish, slot->GetOrderTime());
                else if (!slot->IsOff())
                    rows.Add(slot->Delivery > 0 ? TextResource::СлотДоставки : TextResource::СлотСборки, 0, 0);
            }
            // Unlike a free slot, a block that is not being researched gives no row at all.
            const auto addBlock = [&rows](const ResearchBlock& block, const std::string& title)
            {
                if (block.IsInProcess())
                    rows.Until(title, block.ToNext, block.GetResearchTime());
            };
            addBlock(holding.Researches.Block, TextResource::ПовышениеЭффективностиЗданий);
            addBlock(holding.Allies.Block, TextResource::ПовышениеУровняНаёмников);
            addBlock(holding.Drons.Block, TextResource::ПовышениеУровняДронов);
        }

        void AddRefills(Rows& rows, const TerraPlayer& holding, const PlayerCurrencies& money)
        {
            // Counts whole intervals for the missing units: with 7 of 10 held and 60 seconds for
            // each, 180 of 600 seconds are left. The time already spent on the current unit is not
            // subtracted, so the row moves in steps of one interval. A full or overfull stock
            // gives no row.
            const auto addStock = [&rows](const std::string& title, int held, int limit, int interval)
            {
                if (held < limit)
                    rows.Add(title, (limit - held) * interval, limit * interval);
            };
            addStock(TextResource::РесурсыНаёмники, holding.Allies.CountAll(), holding.Allies.Limit,
                     holding.Allies.AddIterval);
            addStock(TextResource::РесурсыДроны, money.GetMoney(ECurrency::Drons), holding.Drons.Limit,
                     holding.Drons.AddIterval);
            // The whole bar stands for refilling from no lives at all: with a maximum of 5 it is 5
            // * 1200 = 6000 seconds.
            if (const int left = money.GetLifeRestoreFull(); left > 0)
                rows.Add(LocalText::Get("HudLives"), left, money.MaxLifes * LifeSeconds);
            // A giver is listed only while the next quest lies ahead and none of theirs is still
            // held.
            for (const auto& giver : holding.Dayliks->QuestPersons)
                if (giver.NextQuest > Times::Now && !holding.Dayliks->GetDaylik(giver.Id))
                    rows.Until(TextLocalExt::Name(giver.Id), giver.NextQuest, giver.GetInterval());
        }
    }

    std::vector<Timer> TimersController::Gather()
    {
        auto& model = *PlayerModel::I;
        Rows rows;
        AddBuildings(rows, *model.GetBuildings());
        AddWorkshops(rows, *model.TerraPlayer);
        AddRefills(rows, *model.TerraPlayer, model.Player->Currencies);
        // The longest must come first, since Refresh takes its scale from the front row. A stable
        // sort keeps rows of equal length in the order they were added, so they don't change
        // places from one second to the next.
        std::ranges::stable_sort(rows, std::greater{}, &Timer::Max);
        return rows;
    }

    void TimersController::OnEnable()
    {
        // Fills the panel on opening, without leaving that to the repeated call.
        Refresh();
        Repeat(1, 1, [this] { Refresh(); });
    }

    void TimersController::Refresh()
    {
        // Checked before Gather, which dereferences the player's model without testing it. Without
        // a map the last rows and height stay as they are.
        if (!HasMap())
            return;
        const auto rows = Gather();
        // With a Width of 750 and a longest row of 10800 seconds, a second is about 0.069 wide, so
        // a row of 1200 seconds gets a bar of about 83. An empty list has no front to read and
        // takes 1.
        coef_ = rows.empty() ? 1 : Share(Width, rows.front().Max);
        Timers.ShowAll(rows, *TimersPrefab, TimersRoot->GetObject(),
                       [this](const Timer& timer, auto& view) { Show(timer, view); });

        constexpr float row = 44, edges = 28, most = 364, abilities = 240, gap = 6;
        auto& area = *GetComponent<Rectangle>();
        auto& column = *GetObject().Parent();
        // The corners measured below are current only after the column has been laid out again.
        LayoutGroup::Rebuild(column); // it may open only now
        const auto& screen = *UIPlayController::I;
        // Gives a corner's height above the Y of OuterRoot's own rectangle, so that all corners
        // and the fixed height of the abilities share one origin.
        const auto heightOf = [&screen](Vector2 corner)
        { return screen.OuterRoot->ToLocal(corner).Y - screen.OuterRoot->Local().Y; };
        const float below = // upright the stick stands above the abilities
            UIPlayController::IsHorisontal ? abilities
                                           : heightOf(screen.Joystick->GetComponent<Rectangle>()->Corners()[2]);
        const float others = // that follow in the column
            heightOf(area.Corners()[0]) - heightOf(column.GetComponent<Rectangle>()->Corners()[0]);
        // What is left between the panel's top and the things beneath it. With the top at 700, 240
        // below, 100 for the others and the gap of 6, that is 354. It never falls under 72, the
        // height of one row with its edges.
        const float room = std::max(heightOf(area.Corners()[2]) - below - others - gap, edges + row);
        // The smallest of three wins: 3 rows need 28 + 132 = 160 and get it if there is room,
        // while 8 rows would need 380 and are cut to 364 or to the room.
        area.SetHeight(std::min({edges + row * static_cast<float>(rows.size()), most, room}));
    }

    void TimersController::Show(const Timer& timer, AchiverProgressController& view) const
    {
        const bool isRunning = timer.Time > 0;
        view.DeltaX = 0;
        // Replaces the tint but keeps the alpha the title has at the moment.
        view.Title->Color =
            (isRunning ? Color::White : Theme::Current().ColorOf("Worse")).WithAlpha(view.Title->Alpha());
        view.Title->Content =
            fmt::format("{0} — {1}", timer.Title,
                        isRunning ? Times::ToTimeStringHS(timer.Time) : std::string(TextResource::Простаивает));
        // Both bars are switched on each pass because the pool's views are reused, and one that
        // was idle may now serve a running job.
        view.ProgressBack->SetActive(isRunning);
        view.ProgressFront->SetActive(isRunning);
        if (!isRunning)
            return;
        // The background spans the job's full duration, which makes bars comparable with each
        // other; the longest reaches Width.
        view.ProgressBack->Area().SetSize({coef_ * timer.Max, Height});
        // The front shows time spent: with 300 of 1200 seconds left it gets 900 of 1200. Where the
        // full length is zero there is nothing to subtract from, and the time left is passed
        // instead.
        view.ShowProgress(timer.Max > 0 ? timer.Max - timer.Time : timer.Time, timer.Max);
    }
}
