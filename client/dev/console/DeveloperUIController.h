#pragma once

#include <deque>
#include <string>
#include <vector>

#include "base/Ref.h"
#include "client/dev/console/EDebug.h"
#include "client/dev/console/Rows.h"
#include "common/timers/FrameSkiper.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/ScrollView.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class EServerCommand : int;
    struct Building;
    struct BuildingComand;
    struct Templates;
}

namespace Trelvane::Platform
{
    struct Hit;
}

namespace Trelvane::Client
{
    struct DeveloperScroll;

    // One button of the console; a mark at its side has the colour of the row.
    struct ConsoleButton : Component
    {
        Required<Platform::Button> Button;
        Required<Image> Mark;

        FIELDS_AFTER(Component, Button, Mark)
    };

    // The developers' console: a bar of groups, and beside it the columns of buttons that were opened (Console::Row).
    // It also shows a page about the state of the game, and the last errors.
    struct DeveloperUIController : Component
    {
        static constexpr int LogLength = 5;
        static constexpr float PingInterval = 3;

        static inline Link<DeveloperUIController> I;

        Required<Text> DebugInformer; // the page
        Required<Text> LogInformer;   // the last errors
        Required<Object> DevButtons;
        Required<ScrollView> DevButtonsDop; // the columns
        Required<ConsoleButton> AdminButtonPrefab;
        Required<ScrollView> AdminButtonColumnPrefab;
        Required<DeveloperScroll> ScrollPrefab;

        EDebug DebugPage = EDebug::Reverse;
        std::vector<Ref<Building>> AddingBuildings; // landed while the console was shown
        bool AddsTrees = false;                     // a tap on the ground plants some

        FIELDS_AFTER(Component, DebugInformer, LogInformer, DevButtons, DevButtonsDop, AdminButtonPrefab,
                     AdminButtonColumnPrefab, ScrollPrefab)

        static void Cmd(EServerCommand command); // nothing answers: what it changes arrives as events

        // False when the column was open: it is closed then. A new one is the current one, to which InitButton adds.
        bool AddColumn(const std::string& name);
        ConsoleButton& InitButton(const Console::Row& row);
        void AddRows(const Console::Rows& rows);

        void LogStatus(const std::string& s, bool log);
        void ShowInfo(); // the chosen page, as the game stands now
        void ShowIcos(); // all enumerations of the rules
        void ShowIcos(std::string_view enumeration);

        void OnWake() override;
        void OnEnable() override;
        void OnDisable() override;

    private:
        void OnShowHideDevButtonsClick();
        ConsoleButton& InitButton(Object& parent, const Console::Row& row);
        ConsoleButton& InitButtonMain(const Console::Row& group); // on the bar
        Object* FindColumn(const std::string& name) const;
        Object& CurrentColumn();
        void Press(const Console::Row& row);
        void OnBuildingEvent(const BuildingComand& command);
        void OnTemplates(const Common::Templates& templates);
        void AddTrees(const Hit& hit) const;

        std::vector<Link<Object>> columns_; // in the order of their opening
        std::deque<std::string> lastStatus_;
        FrameSkiper ping_{PingInterval};
    };
}
