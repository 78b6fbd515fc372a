#pragma once

#include <map>
#include <string>
#include <vector>

#include "client/ui/PoolInstancer.h"
#include "common/player/goods/AnyItem.h"
#include "common/social/map/EBiom.h"
#include "common/social/map/LinkBiom.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/world/Camera.h"

namespace Trelvane::Common
{
    enum class EMessageType : int;
    struct ChatMessage;
    struct SocialMapBiom;
    struct SocialMapBiomData;
    struct SocialMapBuilding;
    struct SocialMapBuildingBiom;
    struct SocialMapInfo;
    struct SocialMapPlayer;
    struct SocialMapPlayers;
    struct SocialPerson;
}

namespace Trelvane::Client
{
    struct BiomsInfoController;
    struct ChatSendController;
    struct EventInformerController;
    struct ExchangeItemController;
    struct InfoMessageController;
    struct LocationSocialMapControl;
    struct MenuBiomController;
    struct MenuExchangeController;
    struct MenuPersonsController;
    struct MenuResourceController;
    struct MenuTrofeyController;
    struct PersonMoveController;
    struct SocMapBuildingController;
    struct SocMapSpaceportController;
    struct SocialMapBungMonster;
    struct SocialMapCurrencyPanelController;
    struct SocialMapInfoPlayerController;
    struct SocialMapMineOrLairController;
    struct SocialMapMonster;
    struct SocialMapPlayerController;

    // The shared map of a location, seen from above: its biomes, the players of four groups, monsters on their ways.
    // The server owns the map and sends it whole after every change; this screen draws it, lets the player look at one
    // thing at a time, and sends what he does. Its parts: drawing, focus, selection, players and chats, each in its own
    // file.
    struct SocialMapUIController : Component
    {
        using MapEntry = Ref<SocialMapPlayer>;
        using Users = PoolInstancer<MapEntry, SocialMapPlayerController>;
        using Views = std::vector<Link<LocationSocialMapControl>>;

        // What a camera flight leads to: one of these, or none.
        struct Target
        {
            Link<SocialMapPlayerController> Player;
            Link<LocationSocialMapControl> Biom;
            Link<SocMapBuildingController> Building;
            Link<SocialMapMineOrLairController> MineOrLair;
            Link<SocialMapMonster> Monster; // every map that arrives makes new ones:
            std::string MonsterId;          // what is in focus is known by these
            int MonsterCoordinate = -1;
        };

        // Where the camera is on its way to one thing of the map and back.
        enum class EStep
        {
            Whole,
            FlyingIn, // also from one thing to the next
            InFocus,
            FlyingOut
        };

        // With what the player can strike a monster from where he is.
        struct Reach
        {
            bool Capsule = false, Tower = false, Spaceport = false;
            int TowerLevel = 0, SpaceportLevel = 0;
        };

        static inline Link<SocialMapUIController> I;
        static inline Link<Camera> camMain;   // of the world, to be switched on again
        static inline bool state = true;      // the whole map is shown, nothing is in focus; set by Enter alone
        static inline bool stateOne = true;   // a tap may begin a focus; likewise
        static inline MapEntry PlayerCurrent; // the player's own entry; none when he is not on the map

        // ---- the scene ----

        Required<Camera> cam;
        Required<Object> UsersRoot1, UsersRoot2, UsersRoot3, UsersRoot4;
        Required<Object> Canvas; // of the panels
        Required<Object> BiomRoot;
        Required<Object> MonstersRoot, BungsMonstersRoot;
        Required<SocialMapMonster> MonsterPrefab;
        Required<Object> MonsterShadowPrefab;
        Required<SocialMapBungMonster> BugMonster;

        // ---- always there ----

        Required<Object> MenuLocation; // the bar with the way out and home
        Required<Button> ButtonClose, ButtonLocation;
        Link<Button> ButtonTitan; // made when the template has none
        Required<Object> RaundRoot;
        Required<Image> RaundProgress;
        Required<InfoMessageController> message;
        Required<SocialMapCurrencyPanelController> CurrencyPanel;
        Required<Button> ChatButton, ChatCloseButton;
        Link<ChatSendController> Chat;
        Link<EventInformerController> ChatInformer;
        Required<Button> ButtonHistory, HistoryCloseButton;
        Link<ChatSendController> History;
        Link<Text> HistoryNothing; // in place of an empty one
        Required<SocialMapInfoPlayerController> InfoPlayer;

        // ---- a player in focus ----

        Required<Object> MenuRoot, MenuResourceRoot;
        Required<MenuResourceController> MenuResourceLeft, MenuResourceRight;
        Required<MenuTrofeyController> MenuTrofey;
        Required<MenuExchangeController> MenuExchange;
        Required<MenuPersonsController> MenuPersons;
        Link<Button> ButtonSetExchange;
        Required<ExchangeItemController> ExchangePrefab;
        Required<Object> ExchangeAnimationRoot;
        Required<Button> LeftTayer1, LeftTayer2, LeftTayer3, RightTayer1, RightTayer2, RightTayer3;

        // ---- a biome, a building, a mine, a lair or a monster in focus ----

        Required<Object> MenuBiomRoot, MenuEncounterRoot;
        Required<MenuPersonsController> MenuPersonsToBiom, PersonsInQueue, PersonsInEncounter;
        Required<MenuBiomController> MenuBiom;
        Required<PersonMoveController> Person; // who is being carried
        Required<Button> ButtonMoveBiom, ButtonMoveBiomTwo;
        Required<SocMapSpaceportController> MenuSpaceport;
        Required<Button> RewardButton;
        Required<Text> RewardButtonText;
        Required<Object> TimerEncouter;
        Required<Text> TimeEncounter;
        Link<Image> TimeProgressEncouter;
        std::vector<Link<Rectangle>> Bars; // no name lies below them

        FIELDS_AFTER(Component, cam, UsersRoot1, UsersRoot2, UsersRoot3, UsersRoot4, Canvas, BiomRoot, MonstersRoot,
                     BungsMonstersRoot, MonsterPrefab, MonsterShadowPrefab, BugMonster, MenuLocation, ButtonClose,
                     ButtonLocation, ButtonTitan, RaundRoot, RaundProgress, message, CurrencyPanel, ChatButton,
                     ChatCloseButton, Chat, ChatInformer, ButtonHistory, HistoryCloseButton, History, HistoryNothing,
                     InfoPlayer, MenuRoot, MenuResourceRoot, MenuResourceLeft, MenuResourceRight, MenuTrofey,
                     MenuExchange, MenuPersons, ButtonSetExchange, ExchangePrefab, ExchangeAnimationRoot, LeftTayer1,
                     LeftTayer2, LeftTayer3, RightTayer1, RightTayer2, RightTayer3, MenuBiomRoot, MenuEncounterRoot,
                     MenuPersonsToBiom, PersonsInQueue, PersonsInEncounter, MenuBiom, Person, ButtonMoveBiom,
                     ButtonMoveBiomTwo, MenuSpaceport, RewardButton, RewardButtonText, TimerEncouter, TimeEncounter,
                     TimeProgressEncouter, Bars)

        Vector3 pos_cam_old; // before the focus
        float time = 0;      // seconds of the last flight
        float zoom = 0;      // how far the wheel has led out

        // ---- what is looked at: set by Enter alone ----

        bool stateCloseOne = true; // a tap may end the focus
        bool isBiom = false;       // a building is in focus: taps on biomes don't count
        Link<SocialMapPlayerController> SelectedPlayer;
        Link<LocationSocialMapControl> BiomSelect;
        Link<SocMapBuildingController> BuildingSelect;
        Link<SocialMapMineOrLairController> MineOrLairSelect;
        std::string LairIdSelect; // the monster in focus
        int LairCoordinate = -1;

        int SelectLeftTayer = 0, SelectRightTayer = 1;
        std::vector<Link<Button>> listLeftButton, listRightButton;

        // ---- the map as it was drawn last ----

        Users Users1, Users2, Users3, Users4; // the four groups
        std::vector<Ref<SocialMapBiom>> socialMapBioms;
        std::vector<LinkBiom> linkBioms;
        Views listBiom;
        Ref<SocialMapBiom> BiomCurrent;
        EBiom BiomPlace = EBiom::None;                          // where the own group landed
        std::vector<Ref<SocialMapBuilding>> mapBuilding;        // mines and lairs
        std::vector<Ref<SocialMapBiomData>> socialMapBiomDatas; // of the own group
        std::vector<Ref<SocialMapBuildingBiom>> socialMapBuildingBiom;
        Ref<SocialMapPlayers> socialMapPlayers; // the own group, or the first one
        Ref<SocialMapInfo> socialMapPlayersData, mapPlayer;
        std::map<EBiom, std::string> nameLocation;
        std::vector<Link<SocialMapMonster>> ListMonsters;
        Vector3 StartPosition;
        bool IsUpdate = true; // the camera is not over the player's own place yet
        bool IsCapsule = false, IsTower = false, IsTitan = false, IsSubLider = false;

        void OnWake() override;
        void OnEnable() override;
        void OnFrame() override;
        void OnLateFrame() override;
        void OnDestroy() override;

        void Show(Camera* camera);
        void Close();
        void CloseObject(const Target& target);
        void CloseInterface(); // something else covers the map
        void ShowInterface();
        void Cover(bool isCovered); // nothing on it can be tapped meanwhile
        void ShowDetals();
        void OnSocialMapPlayer(const MapEntry& player);
        void OnGoods();
        void TellFor(const std::string& text);                           // some seconds
        void ExpectTrade(const AnyItem& received, const AnyItem& given); // just asked for
        static int NextRound();                                          // the global second
        static void Tint(Button& button, const Color& color);
        static void UnVisible(const std::vector<Link<Button>>& buttons);
        Ref<Sprite> CaptureScreenShoot();

        // ---- drawing (SocialMapDrawing.cpp) ----

        void Show(const Ref<SocialMapInfo>& map);
        void ShowBungs(const SocialMapBuilding& mineLairData);
        Reach ReachOf(const Vector3& monster) const;
        Ref<SocialMapBuildingBiom> BuildingOf(EBiom biom) const; // or none

        // ---- focus (SocialMapFocus.cpp) ----

        Routine ShowAnyObject(float seconds, Target to);
        Routine UnShowAnyObject(float seconds, Target from);
        Routine CheckCamera();

        // ---- selection and moves (SocialMapSelection.cpp) ----

        void CheckSelect();
        void CheckTayer(Button& button, int tier, bool isLeft);
        void SelectedBiom(const SocialMapPlayer& player);
        void SelectInfoPlayer(const Ref<SocialPerson>& person);
        void MoveBiom();
        void MoveFromToBiom(const std::string& name);
        void MovePersonToBiom(BiomsInfoController& biom);
        void MovePlayer(const MapEntry& player);
        void MoveToMy();
        void ClickExchange(const std::string& userId);

        // ---- players and chats (SocialMapPlayers.cpp, SocialMapChats.cpp) ----

        Link<SocialMapPlayerController> FindPlayerController(const SocialMapPlayer* player) const;
        void ShowHistoryOfPlayer();
        void ShowChatSocial();
        void ShowChatBiom();
        void ShowChatPlayer(const std::string& userId);
        void UnShowChatBiom();
        void UnShowChatSocial();
        void UnShowChatPlayer();
        void ShowChatSocialMessages();
        void ShowChatMessages();
        void ShowChatMessagesPlayers();
        void OnChatMessageSocialEvent(const ChatMessage&) { ShowChatSocialMessages(); }
        void OnChatMessageEvent(const ChatMessage&) { ShowChatMessages(); }
        void OnChatMessagePlayersEvent(const ChatMessage&) { ShowChatMessagesPlayers(); }

    private:
        void BindControls();
        void MakeTitanButton();
        void CloseSidePanel(bool isHistory);
        void ShowChests(bool isShown);
        bool IsTrading() const;
        void CheckOffer();
        void TellNotice(int limitBefore);
        void AimEye();
        Vector3 EyeOver(const Vector3& camp) const;
        void DrawGroups();
        void DrawMonsters();
        void DrawMonster(const Ref<SocialMapBuilding>& monster);
        void RefreshBuildingFocus();
        void RefreshMineFocus();
        void RefreshMonsterFocus();
        void ReadRole();
        void Enter(EStep step, const Target& at);
        void Enter(EStep step) { Enter(step, Target()); }
        Target InFocus() const;
        bool IsNear() const { return !state && step_ != EStep::FlyingOut; } // only one thing of the map is shown
        void LeaveBiom(LocationSocialMapControl& biom);
        void LeaveBuilding(SocMapBuildingController& building);
        void ShowQueues(EBiom biom, const Ref<SocialMapBuilding>& building);
        bool HasPersonAt(EBiom biom) const;
        Users* Groups(int index);
        void ForAllUsers(const std::function<void(SocialMapPlayerController&)>& action);
        void OpenPlayerFocus(SocialMapPlayerController& player);
        void OpenBiomFocus(LocationSocialMapControl& biom);
        void OpenBuildingFocus(SocMapBuildingController& building);
        void OpenMineFocus(SocialMapMineOrLairController& place);
        void OpenMonsterFocus(SocialMapMonster& monster);
        void ShowMonster(SocialMapMonster& view); // it alone, and what the player can do about it
        bool TryTakeGift(const std::string& sender);
        bool IsExplored(const Target& place) const;
        void FlyTo(const Target& to);
        void Fly(Vector3 to, Vector3 reference);
        void FlyToBiom(const LocationSocialMapControl& biom);
        void FlyToBuilding(const SocMapBuildingController& building);
        void OfferChat(EMessageType type, const std::string& id, const std::string& title);
        void WithdrawChat();
        void ShowUnread(const std::string& id);
        EBiom BiomInFocus() const;
        std::string NameOfBiom(EBiom biom) const;

        void OnTrade(bool isDone);

        std::map<int, std::pair<AnyItem, AnyItem>> trades_; // by the request that asks for it
        Tween flight_;
        RoutineLink told_; // the end of the message that is shown
        EStep step_ = EStep::Whole;
        bool isCovered_ = false;
        float lean_ = 0; // degrees down: on an upright screen the panels take the lower half
        bool isClosing_ = false;
    };
}
