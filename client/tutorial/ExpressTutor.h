#pragma once

#include <functional>
#include <vector>

#include "base/Event.h"
#include "base/Ref.h"
#include "client/toolkit/EBuildingAction.h"
#include "common/player/progress/ETutorialExpress.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EBonus : int;
    enum class EBuilding : int;
    enum class ECodex : int;
    enum class EMob : int;
    enum class EScreen : int;
    enum class ESubScreen : int;
    enum class ETask : int;
    enum class ETerraObject : int;

    struct Building;
    struct Daylik;
    struct DaylikAction;
    struct ReverseAttack;
    struct TerrainDataDescription;
}

namespace Trelvane::Client
{
    enum class EShipState : int;

    struct CenterMapImage;
    struct GridCell;
    struct InfoTitanImageController;
    struct Notif;
    struct TransportShip;

    // Behind the story's chapters: one hint for each thing that a player meets for the first time. A hint waits for its
    // moment at an event of the game, is given once, and is remembered by the server as a flag.
    class ExpressTutor : public Subscriber
    {
    public:
        using Step = ETutorialExpress;
        using DaylikTest = std::function<bool(const Daylik&)>;

        static constexpr int DayliksForTitan = 8;     // finished tasks after which the next one comes at once
        static constexpr int DayliksForTree = 7;      // loyalists
        static constexpr int DaysForStartSimuls = 10; // until then the captain's scene has attackers

        ExpressTutor() = default;
        ~ExpressTutor();

        ExpressTutor(const ExpressTutor&) = delete;
        ExpressTutor& operator=(const ExpressTutor&) = delete;

        static ExpressTutor& I(); // of the present player

        void Init(); // the player has entered the world
        void TutorOk(Step tutor);
        void TutorOkAddReplika(Step tutor, bool inUI); // the captain says something to it

        // Points at the citizen who has such a task.
        static bool TryShowDaylikCircle(const DaylikTest& test);
        void ShowDaylik(DaylikTest test);

    private:
        template <class Event, class Method>
        void Hook(Step step, Event& event, Method method);
        template <class Event, class Method>
        void Done(Step step, Event& event, Method method);
        static bool IsPending(Step step);
        bool Had(Step step) const; // when the world was entered

        void GreetNewSession();
        void Begin();
        void HookTasks();
        void HookItems();
        void HookLand();
        void HookTitan();
        void HookCaptain();
        void HookLevels();
        void OnLevel(int level);
        void HookPages();
        static void SetCaptainsScene();

        void OnMainTask(const DaylikAction& action);
        void OnLootboxes();
        void OnLootboxShow();
        void OnDronCurrency();
        void OnDronShip(TransportShip& ship, EShipState state);
        void CheckDelivery();
        void OnWeapon();
        void OnUpgrade();
        void OnArmor();
        void OnTargets();
        void OnCapture(const Ref<TerrainDataDescription>& terra);
        void OnFlag(const std::vector<Link<GridCell>>& cells);
        void OnAttack(const Ref<ReverseAttack>& attack);
        void OnCounters();
        void OnScreen(ESubScreen page, EScreen screen);
        void OnTitanInfo(InfoTitanImageController& image);
        void OnReplika(const Notif& line);
        void OnTitanTask(const DaylikAction& action);
        void OnCaptainsTask(const DaylikAction& action);
        void OnTeplica(const DaylikAction& action);
        void OnFirstBattleEnd();
        void OnCodex(ECodex page);
        void OnLeagueMap(CenterMapImage& map);
        void OnLocationMap(CenterMapImage& map);
        void OnOperations(ESubScreen page, EScreen screen);

        // The routines run on the hub (ExpressRoutines.cpp).
        Routine ShowStartDayliks();
        Routine WaitAttack();
        Routine WaitShip();
        static Routine ShowPath(std::vector<Link<GridCell>> cells);
        Routine ShowTitan();
        static Routine ButtonBlock(Link<Object> button);
        static void PointAtRock(ETerraObject kind);
        static Routine PointUntilTapped(Link<Object> target, std::function<bool()> isTime);
        static Routine LeadThroughMenu(EBuilding kind);
        Routine LeadToBuilding(Ref<Daylik> task);

        Step start_{}; // what was done when the world was entered
        int dayliks_ = 0;
        RoutineLink firstTasks_, attacks_, ship_, titan_;
    };
}
