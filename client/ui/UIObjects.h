#pragma once

#include <map>
#include <string>

#include "platform/objects/Transform.h"
#include "platform/scenes/Templates.h"

// A getter needs its window's class only where it is called, so the caller includes that one header and this file none.
#define WINDOW(Getter, Class, Parent) \
    template <class T = struct Class> \
    static Link<T> Getter()           \
    {                                 \
        return Init<T>(Parent());     \
    }
#define WINDOW_BELOW(Getter, Class)     \
    template <class T = struct Class>   \
    static Link<T> Getter(Object& root) \
    {                                   \
        return Init<T>(&root);          \
    }

namespace Trelvane::Client
{
    struct DoNotDestroyedObjects;
    struct UIPlayController;

    // The windows of the game, each made when it is first asked for. One that was destroyed is made anew. Their
    // templates have the names of their classes. Showing and hiding is their own business.
    struct UIObjects
    {
        static constexpr const char* Path = "Prefabs/UIObjects/";
        static constexpr const char* InnerUIPath = "Prefabs/UIObjects/InnerUI/";

        // clang-format off
        // They go with the screen of the world, while there is one.
        WINDOW(Report,                   ReportUIController,             Default)
        WINDOW(MainTarget,               MainTargetUIController,         Default)
        WINDOW(Characteristic,           CharacteristicUIController,     Default)
        WINDOW(LootGenerator,            LootGeneratorController,        Default)
        WINDOW(BuildAll,                 BuildAllController,             Default)
        WINDOW(FastBonuses,              FastBonusesUIController,        Default)
        WINDOW(FastResources,            FastResourcesUIController,      Default)
        WINDOW(Capsules,                 CapsulesUIController,           Default)
        WINDOW(Allies,                   AllyUIController,               Default)
        WINDOW(Elements,                 ElementsUIController,           Default)
        WINDOW(Drones,                   DronsUIController,              Default)
        WINDOW(Unlock,                   UnlockUIController,             Default)
        WINDOW(Collections,              CollectionsUIController,        Default)
        WINDOW(CollectionsMelt,          CollectionsMeltUIController,    Default)
        WINDOW(Defence,                  DefenceUIController,            Default)
        WINDOW(Shop,                     ShopUIController,               Default)
        WINDOW(ShopPacks,                ShopPacksUIController,          Default)
        WINDOW(ShopPremium,              ShopPremiumUIController,        Default)
        WINDOW(ShopStarterPacks,         ShopStarterPacksUIController,   Default)
        WINDOW(Bonuses,                  BonusesUIController,            Default)
        WINDOW(Market,                   MarketUIController,             Default)
        WINDOW(LeftMenuSlots,            LeftMenuSlotsUIController,      Default)
        WINDOW(Slider,                   BuySellSliderUIController,      Default)
        WINDOW(TutorialSkip,             TutorialSkipController,         Default)
        WINDOW(Settings,                 SettingsController,             Default)
        WINDOW(Attack,                   BattleAttackController,         Default)
        WINDOW(Mail,                     MailUIController,               Default)
        WINDOW(Levelup,                  LevelupController,              Default)
        WINDOW(Defeat,                   DefeatUIController,             Default)
        WINDOW(Lootbox,                  LootboxUIController,            Default)
        WINDOW(Lootboxes,                LootBoxesUIController,          Default)
        WINDOW(ImperiumInfo,             ImperiumInfoUIController,       Default)
        WINDOW(ProgressTree,             ProgressTreeUIController,       Default)
        WINDOW(Operations,               OperationsUIController,         Default)
        WINDOW(EncounterInfo,            OperationEncounterInfoController, Default)

        // They go with the 3D world.
        WINDOW(DeveloperButtons,         DeveloperUIController,          Main)
        WINDOW(DeveloperStats,           DeveloperStatsGroupController,  Main)
        WINDOW(ChangeProfile,            ChangeProfileController,        Main)
        WINDOW(SoundSettings,            SoundSettingsController,        Main)
        WINDOW(ReferallRewardController, ReferallRewardController,       Main)
        WINDOW(ResolutionController,     ResolutionController,           Main)
        WINDOW(Logs,                     LogUIController,                Main)
        WINDOW(SocialMap,                SocialMapUIController,          Main)
        WINDOW(SocialMapClouds,          SocialCloudController,          Main)
        WINDOW(ChangeLeague,             ChangeLeagueController,         Main)
        WINDOW(ChatSendController,       ChatSendController,             Main)
        WINDOW(KristallBoxController,    KristallBoxController,          Main)
        WINDOW(CommonHelper,             CommonHelperController,         Main)
        WINDOW(CameraHelper,             CameraHelperController,         Main)

        // Over everything, for the whole run.
        WINDOW(Dialog,                   TaskMapQuestControllerSingle,   Cover)
        WINDOW(BuyButton,                BuyButtonController,            Cover)
        WINDOW(NotificationPerson,       NotificationPersonController,   Cover)
        WINDOW(Disconnect,               DisconnectController,           Cover)
        WINDOW(LobbyWin,                 LobbyWinController,             Cover)
        WINDOW(Winner,                   WinnerController,               Cover)
        WINDOW(Lootget,                  LootgetController,              Cover)

        // Over the buildings.
        WINDOW(ProgressSlots,            ProgressSlotsController,        BuildButtons)
        WINDOW(BuildInfo,                BuildInfoController,            BuildButtons)

        // Where the caller says, the first time.
        WINDOW_BELOW(Achiver,            AchiverController)
        WINDOW_BELOW(Opros,              OprosController)
        WINDOW_BELOW(TutorialSkipButton, TutorialSkipButton)
        WINDOW_BELOW(Titan,              TitanRatingController)
        WINDOW_BELOW(Options,            OptionsController)
        WINDOW_BELOW(Chat,               ChatController)
        WINDOW_BELOW(GetHeroGenerator,   CharacterCreationController)
        // clang-format on

        // Put to that place and size at every call.
        template <class T = struct TaskMapControllerBig>
        static Link<T> TaskMap(Vector2 position = {}, Vector2 scale = {1, 1})
        {
            const auto window = Init<T>(Main());
            window->GetTransform().SetScale({scale.X, scale.Y, 0});
            window->GetTransform().SetLocalPosition({position.X, position.Y, 0});
            return window;
        }

        template <class T = struct CircleHelperController>
        static Link<T> NewCircleHelper()
        {
            return Load<T>(Main());
        }

        // These make nothing.
        template <class T>
        static Link<T> Loaded()
        {
            return Find<T>();
        }
        template <class T = struct CharacterCreationController>
        static Link<T> HeroGenerator()
        {
            return Find<T>();
        }
        static Link<UIPlayController> PlayController();
        static bool HasLobbyWin();
        static bool HasDefeat();
        static bool IsDefeatActive();

        // Panels of the hero menu, loaded when they are first to be shown.
        static Object* AnimatedBackground(bool show, Object* parent);
        static void ShowLocationsMap(Object* centre, Object* left, bool show,
                                     bool animate); // and the rating at its left

        static Link<DoNotDestroyedObjects> InitDoNotDestroyed();

        template <class T>
        static bool IsActive()
        {
            const auto window = Find<T>();
            return window && window->GetObject().IsActiveSelf();
        }
        static bool IsAnyActive();

        // A window whose template is not among the assets is not offered.
        template <class T>
        static bool Exists()
        {
            return Templates::Exists(Path + ComponentClass::NameOf(typeid(T)));
        }

        // A window of the world's screen by the name of its class, for tables of pages.
        static Object& Named(const std::string& name);

        // The next one who asks gets a new one.
        static void Destroy(Component& window);

        // A copy that nobody keeps; without a parent, where most windows go.
        template <class T>
        static Link<T> Load(Object* parent)
        {
            return Load<T>(Path + ComponentClass::Of<T>().Name, parent);
        }
        template <class T>
        static Link<T> Load(const std::string& path, Object* parent)
        {
            return Clone(&Templates::Get<T>(path), {.Parent = parent ? parent : Default()});
        }

        // A copy with a canvas of its own.
        template <class T>
        static Link<T> GetCommonWindow(const std::string& name)
        {
            return Clone(&Templates::Get<T>("UI/" + name));
        }

        static std::string GetInitListString(); // the windows that are there, one a line

    private:
        using Kind = const ComponentClass*;

        template <class T>
        static Link<T> Find()
        {
            const auto found = activeUIObjects_.find(&ComponentClass::Of<T>());
            return found == activeUIObjects_.end() ? nullptr : static_cast<T*>(found->second.Get());
        }

        template <class T>
        static Link<T> Init(Object* parent)
        {
            if (const auto window = Find<T>())
                return window;
            const auto window = Load<T>(parent);
            activeUIObjects_[&ComponentClass::Of<T>()] = window.Get();
            return window;
        }

        static Object* Default();
        static Object* Main();
        static Object* Cover();
        static Object* BuildButtons();

        static inline std::map<Kind, Link<Component>> activeUIObjects_;
    };
}

#undef WINDOW
#undef WINDOW_BELOW
