/*
 * Runs the console: it builds the bar from Menu and turns rows into buttons, whose press runs
 * Click and then opens or closes a column filled by Fill. columns_ keeps the opened columns in
 * order, and a new button goes to the last one still alive, so AddColumn has to come before the
 * rows meant for it. Beside this, a repeated call redraws the chosen page, log messages pass
 * through a short queue, and server events add columns of templates or remember landed buildings.
 */
#include "client/dev/console/DeveloperUIController.h"

#include <fmt/ranges.h>

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/Base.h"
#include "client/dev/DeveloperToggle.h"
#include "client/dev/console/DebugPages.h"
#include "client/dev/console/DeveloperScroll.h"
#include "client/dev/console/Groups.h"
#include "client/terrain/map/TerrainLoader2.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/DeveloperSwitches.h"
#include "common/player/MainConstants.h"
#include "common/player/PlayerOptions.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/results/Templates.h"
#include "common/terra/buildings/BuildingComand.h"
#include "platform/physics/Physics.h"

namespace Trelvane::Client
{
    RECORDS(ConsoleButton, DeveloperUIController)

    using Console::Row;

    namespace
    {
        // The step between two calls of ShowInfo. It also limits how often ping_ is asked, so a
        // ping interval shorter than this would have no effect.
        constexpr float PageInterval = 0.5F;

        // Fill is a plain function pointer, which lets the whole table be constexpr. It is called
        // when a column opens, not when the bar is built.
        struct MenuRow
        {
            const char* Label;
            Color Mark;
            Console::Rows (*Fill)();
        };

        // clang-format off
        constexpr MenuRow Menu[] = {
            {"Велдор",       Color::Red,    &Console::Personal},
            {"Для видео",    Color::Red,    &Console::ForVideo},
            {"Админ",        Color::Black,  &Console::Admin},
            {"Операции",     Color::Red,    &Console::Operations},
            {"Время",        Color::Black,  &Console::Time},
            {"Графика",      Color::Green,  &Console::Graphics},
            {"Анимация",     Color::White,  &Console::Animations},
            {"Герой",        Color::White,  &Console::Hero},
            {"Оборудование", Color::White,  &Console::Equipment},
            {"Ресурсы",      Color::Yellow, &Console::Goods},
            {"Здания",       Color::Yellow, &Console::Buildings},
            {"Персонажи",    Color::Red,    &Console::Characters},
            {"Возвратки",    Color::Red,    &Console::Reverses},
            {"Боссы",        Color::Red,    &Console::Bosses},
            {"Земли",        Color::Red,    &Console::Lands},
            {"Информация",   Color::Gray,   &Console::Information},
            {"Задачи",       Color::Blue,   &Console::Tasks},
            {"Крафт",        Color::Blue,   &Console::Craft},
        };
        // clang-format on

        std::string FullLabel(const Row& row)
        {
            // The value is read once, when the button is made, and is not refreshed later: a label
            // "Speed: " with a value "3" stays "Speed: 3" until the column is opened again.
            if (!row.Value)
                return row.Label;
            try
            {
                return row.Label + row.Value();
            }
            catch (const std::exception& error)
            {
                // A value that cannot be read costs only its own text. The button is still made,
                // and so are the rows after it.
                Log::Error(fmt::format("InitButton {0}: {1}", row.Label, error.what()));
                return row.Label;
            }
        }
    }

    void DeveloperUIController::Cmd(EServerCommand command)
    {
        ServerController::Game->SendAddBonus(command);
    }

    // ---- its life ----

    void DeveloperUIController::OnWake()
    {
        I = this;
        GetObject().SetParent(&Dock::I->AdminCanvas->GetObject(), EPose::KeepLocal);
        OnShowHideDevButtonsClick();
        Log::OnShowLog.Add(this, &DeveloperUIController::LogStatus);
        LogInformer->Content.clear();
        Base::I->DevelopeConsole = LogInformer;
    }

    // IsDollarFree is static and follows this component: it is set here and set to false in
    // OnDisable, whatever it held before.
    void DeveloperUIController::OnEnable()
    {
        MainConstants::IsDollarFree = true;
        auto& game = *ServerController::Game;
        Listen(game.OnTemplates, &DeveloperUIController::OnTemplates);
        Listen(game.OnBuildingEvent, &DeveloperUIController::OnBuildingEvent);
        Repeat(0, PageInterval, [this] { ShowInfo(); });
    }

    void DeveloperUIController::OnDisable()
    {
        MainConstants::IsDollarFree = false;
    }

    // Called once, from OnWake. A second call would put the whole menu on the bar again.
    void DeveloperUIController::OnShowHideDevButtonsClick()
    {
        GameEvents::OnClickTerra.Add(this, &DeveloperUIController::AddTrees);
        if (UIPlayController::I)
            UIPlayController::I->SetCameraMode(ECameraMode::ExtraMode);
        Cmd(EServerCommand::SendLogs);
        DeveloperToggle::IsAdmin = true;
        // The label is given twice, as the caption and as the name of the column. Columns are
        // found by name, so labels have to differ, or one group would close the column of another.
        for (const auto& [label, mark, fill] : Menu)
            InitButtonMain(Console::Column(label, mark, label, fill));
    }

    // ---- columns and buttons ----

    Object* DeveloperUIController::FindColumn(const std::string& name) const
    {
        // A closed column stays in columns_ until the next one is made, so dead entries have to be
        // passed over here.
        for (const auto& column : columns_)
            if (column && !column->IsDestroyed() && column->Name == name)
                return column;
        return nullptr;
    }

    // Works as a switch: with the same name, one call opens the column and the next closes it.
    bool DeveloperUIController::AddColumn(const std::string& name)
    {
        if (auto* column = FindColumn(name))
        {
            column->Destroy();
            return false;
        }
        auto& columns = DevButtonsDop->Content->GetObject();
        auto& column = Clone(AdminButtonColumnPrefab, {.Parent = &columns})->GetObject();
        column.Name = name;
        column.SetActive(true);
        RemoveDead(columns_);
        // The column has to be in the list before the "X" is made, because InitButton puts it into
        // the current column; otherwise it would land in the one opened before.
        columns_.emplace_back(&column);
        InitButton(Console::Plain("X", Color::Black, [link = Link<Object>(&column)] { link->Destroy(); }));
        // The layout is rebuilt before the scroll moves, so that the end position already counts
        // the new column.
        LayoutGroup::Rebuild(columns);
        DevButtonsDop->SetPosition({1, 1}); // the newest is at the right
        return true;
    }

    // The one that was opened last of those that are still open.
    Object& DeveloperUIController::CurrentColumn()
    {
        const auto isOpen = [](const auto& column) { return column && !column->IsDestroyed(); };
        auto last = std::find_if(columns_.rbegin(), columns_.rend(), isOpen);
        if (last == columns_.rend())
        {
            // No column is alive here, so this call opens one and cannot close any. Inside it the
            // "X" asks for the current column again and finds the new entry, which ends the
            // recursion. The iterator is taken anew because the vector has changed.
            AddColumn("...");
            last = columns_.rbegin();
        }
        return (*last)->GetComponent<ScrollView>()->Content->GetObject();
    }

    ConsoleButton& DeveloperUIController::InitButton(Object& parent, const Row& row)
    {
        auto& button = *Clone(AdminButtonPrefab, {.Parent = &parent});
        button.SetActive(true);
        button.Button->SetCaption(FullLabel(row));
        button.Mark->Color = row.Mark;
        // The row is captured by value: the list it comes from is often a temporary result of
        // Fill, gone long before the press.
        button.Button->OnClick.Add(this, [this, row] { Press(row); });
        return button;
    }

    ConsoleButton& DeveloperUIController::InitButton(const Row& row)
    {
        return InitButton(CurrentColumn(), row);
    }

    ConsoleButton& DeveloperUIController::InitButtonMain(const Row& group)
    {
        return InitButton(*DevButtons, group);
    }

    void DeveloperUIController::AddRows(const Console::Rows& rows)
    {
        for (const auto& row : rows)
            InitButton(row);
    }

    // What a button needs may not be there now: that ends the press, not the game.
    void DeveloperUIController::Press(const Row& row)
    {
        if (!DeveloperToggle::HasRights()) // somebody else has logged in meanwhile
            return Log::Error(DeveloperToggle::NoRights);
        // An error in Click is logged and the press goes on, so a row that has both Click and Fill
        // still opens its column.
        try
        {
            if (row.Click)
                row.Click();
        }
        catch (const std::exception& error)
        {
            Log::Error(fmt::format("{0}: {1}", row.Label, error.what()));
        }
        // Fill runs only when a column was opened, not when the press closed one. It comes after
        // Click, so its rows show what Click has changed, and after AddColumn, so they go into the
        // new column.
        if (row.Fill && AddColumn(row.Column))
            AddRows(row.Fill());
    }

    // ---- texts ----

    void DeveloperUIController::LogStatus(const std::string& s, bool log)
    {
        // With log set the text is kept whole; otherwise only its first line is kept, in red: "No
        // link\nat Show" becomes "No link". Without a line break find returns npos, and substr
        // then takes everything.
        lastStatus_.push_back(log ? s : SceneComponentsExt::InColor(s.substr(0, s.find('\n')), Color::Red));
        // With a LogLength of 5, the sixth message pushes out the first.
        while (lastStatus_.size() > LogLength)
            lastStatus_.pop_front();
        LogInformer->Content = fmt::format("{}", fmt::join(lastStatus_, "\n"));
    }

    void DeveloperUIController::ShowInfo()
    {
        // The page is tested first, so on other pages ping_ is not asked and no ping is sent from
        // here.
        if (DebugPage == EDebug::Ping && ping_.Frame())
            ServerController::Game->SendPing();
        DebugInformer->Content = DebugPages::TextOf(DebugPage);
    }

    // The clone is not kept: each call opens another scroll, which goes away by its own close
    // button.
    void DeveloperUIController::ShowIcos()
    {
        Clone(ScrollPrefab, {.Parent = &Dock::I->AdminCanvas->GetObject()})->ShowAll();
    }

    void DeveloperUIController::ShowIcos(std::string_view enumeration)
    {
        Clone(ScrollPrefab, {.Parent = &Dock::I->AdminCanvas->GetObject()})->Show(enumeration);
    }

    // ---- what it hears ----

    void DeveloperUIController::OnBuildingEvent(const BuildingComand& command)
    {
        if (command.Action == EBuildingComand::Land)
            AddingBuildings.push_back(command.Building);
    }

    void DeveloperUIController::OnTemplates(const Common::Templates& templates)
    {
        // When the column is open, the first call closes it and returns false, and the second
        // opens an empty one. So a repeated list replaces the old buttons and does not just close
        // them.
        if (!AddColumn(templates.Name)) // a second list of the same name
            AddColumn(templates.Name);
        // The id is copied because templates is only a reference, while the press comes later. The
        // player's position is read at the press, not when the list arrives.
        for (const auto& [id, name] : templates.Ids)
            InitButton(Console::Plain(name, Color::Yellow, [id = id]
                                      { ServerController::Game->SendGetTemplate(id, PlayerLinks::PlayerMapPos()); }));
    }

    // Heard at each tap on the ground since OnWake, so AddsTrees decides whether anything happens.
    // Radius and delta are read from the loader each time, and a change to them works from the
    // next tap.
    void DeveloperUIController::AddTrees(const Hit& hit) const
    {
        const auto& loader = TerrainLoader2::I;
        if (AddsTrees && loader)
            loader->PlantTreesInCircle(hit.Point, loader->TreeRadius, loader->TreeDelta, hit.GetObject());
    }
}
