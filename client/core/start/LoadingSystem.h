#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/Ref.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/scenes/Scenes.h"

namespace Trelvane::Common
{
    struct Building;
    struct MobType;
}

namespace Trelvane::Client
{
    struct GridCell;
    struct LoadingTargetController;
    struct PlayerOriginal;

    // The scene between the lobby and play: loads the world beside itself, waits until the map is built and the player
    // stands on it, and reveals the game when he touches the screen.
    struct LoadingSystem : Component
    {
        static constexpr const char* MainGameScene = "ServerLevel";
        static constexpr float LevelMaxProgress = 0.3F; // the share that elapsed time has in the progress

        static inline Link<LoadingSystem> I;
        static inline std::function<void()> OnLoadStart; // what to do with the world once it is loaded

        Link<Image> LoadImage; // turns; also shows the progress
        Link<Text> Status;
        Link<Text> Info; // a hint for the hero's level
        Link<Image> InfoBack;
        Link<Object> LogoRoot;
        Link<Object> TutorRoot; // goals, in place of the logo in a chapter of the story
        Link<Button> BackButton;
        Link<Text> ClickText; // asks to start
        Link<Text> TutorClickText;
        std::vector<std::string> StatusTexts; // by progress
        Link<Object> TargetsRoot;
        Link<LoadingTargetController> TargetPrefab;
        Link<LoadingTargetController> TargetPrefabBoss;

        FIELDS_AFTER(Component, LoadImage, Status, Info, InfoBack, LogoRoot, TutorRoot, BackButton, ClickText,
                     TutorClickText, StatusTexts, TargetsRoot, TargetPrefab, TargetPrefabBoss)
        OPERATIONS(&LoadingSystem::GoBack)

        // Other scenes in place of the present ones.
        static void LoadLoading(bool onReciveTerra); // then the terra that the server sent, or the player's own
        static SceneLoading LoadLoadingAsync();
        static void UnloadLoading();
        static void LoadLobby();
        static SceneLoading LoadLobbyAsync();
        static void LoadCraftMeltRoom();

        void GoBack(); // to the lobby, as soon as the world's scene is there

        // A map that he had asked for before he turned back is not to come over him in the lobby.
        static inline bool HasTurnedBack = false;
        void ShowLocationInfo();
        void ShowProgress();

        // A place near the landing for the player's first greenhouse; nullptr when there is none.
        static GridCell* AddTeplicaPos();

        void OnEnable() override;
        void OnStart() override;
        void OnFrame() override;
        void OnDestroy() override;

    private:
        void ShowTargets();
        void WatchWorld();
        void AskAgain();
        void MarkTargets();
        void AskToStart();
        Routine Finish();

        SceneLoading level_;
        std::vector<Link<LoadingTargetController>> targets_;
        float startTime_ = 0;
        bool isWorldLoaded_ = false;
        bool isMapReady_ = false;
    };
}
