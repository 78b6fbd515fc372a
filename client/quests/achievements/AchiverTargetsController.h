/*
 * Declares the race for the location: the record for one rival, the portrait and tab views, and
 * the component that fills them. GetConkurents makes the records from the map, and Show spreads
 * them over portraits and bars. The same record is handed to the info card when a portrait is
 * clicked.
 */
#pragma once

#include "client/quests/AchiverProgressController.h"
#include "client/ui/PoolInstancer.h"
#include "common/terra/EMob.h"
#include "common/timers/FrameSkiper.h"
#include "platform/interface/Button.h"

namespace Trelvane::Common
{
    enum class EMainTarget : int;
    struct BossComand;
    struct ReportResult;
    struct TerraBoss;
    struct TerraPlayer;
}

namespace Trelvane::Client
{
    struct AchiverTargetsInfoController;
    struct StarsController;

    // A player or boss in the race for the location.
    struct Conkurent
    {
        std::string Id; // a player's
        Ref<Sprite> Portret;
        int Main = -1, Save = -1, Explore = -1; // below 0: not in that race
        // Qualified because the member has the name of the type; the same goes for Button, Image
        // and Text in the views below.
        Platform::Color Color = Platform::Color::White;
        // GetConkurents sets either Boss or Player, never both. Code that reads a record tells the
        // two kinds apart by which one is null.
        Ref<TerraBoss> Boss;
        Ref<TerraPlayer> Player;
        int Force = 0;

        // A race not taken part in counts as -1, so 5, -1, -1 gives 3. It is meant for sorting and
        // not for display.
        int Sum() const { return Main + Save + Explore; }
    };

    struct AchiverPortretController : Component
    {
        Required<Platform::Button> Button;
        Required<Image> Portret, Target, Info;
        Required<Text> Time;
        Required<Object> BossInfo;
        Required<StarsController> Stars;

        FIELDS_AFTER(Component, Button, Portret, Target, Info, Time, BossInfo, Stars)

        void Show(const Conkurent& c);
        void UpdateTime();

    private:
        // Kept for the timer, which is refreshed without a new record; null for a player.
        Ref<TerraBoss> boss_;
    };

    // One target, or what a day has done for it.
    struct AchiverTargetsTabController : Component
    {
        Required<Platform::Image> Tab, Image;
        Required<Platform::Text> Text, Count;
        Required<Platform::Image> Progress;
        Ref<Sprite> TabSprite, NoTabSprite;

        FIELDS_AFTER(Component, Tab, Image, Text, Count, Progress, TabSprite, NoTabSprite)

        void Show(EMainTarget target);
        // Shares the widgets with the other overload, but reads them as a result: text with the
        // amount done, signed count and progress.
        void Show(const ReportResult& r);
    };

    // The race on the map: who takes part, how far each has come, and what there is to win.
    struct AchiverTargetsController : Component
    {
        // The common scale of all three bars.
        static constexpr float TargetMax = 100;

        Required<AchiverTargetsInfoController> InfoPrefab;
        Required<AchiverTargetsTabController> TabPrefab;
        Required<Object> TabsRoot;
        Required<AchiverProgressController> ProgressMain, ProgressSave, ProgressExplore;
        Required<Object> PortretsRoot;
        // Serves as the prefab for every portrait, of players and bosses alike.
        Required<AchiverPortretController> MainPortret;
        Ref<Sprite> UnknownBoss;

        FIELDS_AFTER(Component, InfoPrefab, TabPrefab, TabsRoot, ProgressMain, ProgressSave, ProgressExplore,
                     PortretsRoot, MainPortret, UnknownBoss)

        PoolInstancer<EMainTarget, AchiverTargetsTabController> Tabs;
        PoolInstancer<Conkurent, AchiverPortretController> Portrets;

        void Show();
        std::vector<Conkurent> GetConkurents() const;
        AchiverTargetsInfoController& Info();

        void OnEnable() override;
        void OnFrame() override;

    private:
        // Empty until Info() is first called, so other code has to test it.
        Link<AchiverTargetsInfoController> info_;
        FrameSkiper second_{1};
    };
}
