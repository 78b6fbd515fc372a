#include "client/core/start/LoadingSystem.h"

#include <algorithm>
#include <cmath>
#include <string>
#include <utility>

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/citizens/SimulyantsSystem.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/hits/RTSTarget.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/core/start/GameReveal.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/lobby/LoadingTargetController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/audio/AudioTheme.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/tutorial/StoryRules.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/Player.h"
#include "common/player/PlayerOptions.h"
#include "common/player/Times.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/dialogs/DialogList.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/Location.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerraRewards.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextLocalExt.h"
#include "platform/input/Input.h"
#include "platform/navigation/NavAgent.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Resources.h"
#include "platform/time/FrameLoop.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(LoadingSystem)
    RESETS(Run, LoadingSystem::HasTurnedBack)

    namespace
    {
        constexpr const char* Loading = "Loading";
        constexpr float WaitingScale = 0.01F; // of time, until the player starts
        std::string lastLand;                 // that he has entered: he may be back within seconds
        RESETS(Player, lastLand)

        const Location* LocationOfMap()
        {
            return GlobalMapGenerator2::Model && GlobalMapGenerator2::Model->Location != ELocation::None
                       ? &GlobalMapGenerator2::Model->GetLocation()
                       : nullptr;
        }

        void Show(const auto& part, bool isShown)
        {
            if (part)
                part->SetActive(isShown);
        }

        void Write(const Link<Text>& label, const std::string& text)
        {
            if (label)
                label->Content = text;
        }

        // Makes one mob of a kind and drops it, so that the first real one comes without a pause.
        void Preinit(const MobType& type)
        {
            const Link<EnemyProfile> mob = Clone(PrefabExt::GetPrefab(type));
            if (!mob)
                return;
            if (auto* agent = mob->GetComponent<NavAgent>())
                agent->SetEnabled(false); // it stands nowhere
            mob->InitEnemy(type, 0, EFraction::Enemy);
            if (auto* person = mob->GetComponent<Person>())
                person->InitInstalledWeapon();
            mob->DestroyObject();
        }

        void PreLoadUnits()
        {
            const auto& mobs = MobTypeList::Get();
            for (const auto& type : mobs.Bugs.Enemies)
                Preinit(*type);
            Preinit(MobTypeList::GetMobType(EMob::Mahpella));
        }

        void CreateAvatar(Vector3 start)
        {
            Scenes::SetActive(LoadingSystem::MainGameScene);
            if (!PlayerModel::I->PlayerPrefab)
                return Log::Error("No player template");
            Clone(PlayerModel::I->PlayerPrefab,
                  {.Parent = UIController::Game3d, .Position = start, .Rotation = Quaternion()})
                ->InitMainPlayer();
            AudioTheme::Game();
            Resources::FreeUnused();
            PlayerLinks::SetActive(false);
            PreLoadUnits();
        }

        // A new base has to be looked after. Who comes back to it keeps what he has mended, and whose capsule is nearly
        // lost by then gets as much as on the first day.
        void DamageNewLanding(const Building& landing)
        {
            constexpr float inTutorial = 0.85F, later = 0.4F;
            constexpr int landingSeconds = 120;

            const auto* view = BuildingExt::GetView(landing);
            const auto& base = *PlayerModel::I->TerraPlayer;
            if (!base.Reverse.IsFirst() || !view || !view->Person)
                return;
            const float health = StoryRules::CapsuleIsHardlyDamaged() ? inTutorial : later;
            const auto& land = PlayerModel::I->Terra->_id;
            const bool hasJustLanded =
                std::exchange(lastLand, land) != land && base.Counters.Begin > Times::Now - landingSeconds;
            if (hasJustLanded || landing.HP < health)
                view->Person->SetHealthCoef(health);
        }
    }

    // ---- scenes ----

    void LoadingSystem::LoadLoading(bool onReciveTerra)
    {
        if (onReciveTerra)
            OnLoadStart = [] { GlobalMapGenerator2::I->OnLoad(); };
        else
            OnLoadStart = [] { GlobalMapGenerator2::I->GenerateOrLoadGlobalMap(); };
        LoadLoadingAsync();
    }

    SceneLoading LoadingSystem::LoadLoadingAsync()
    {
        return Scenes::Load(Loading);
    }

    void LoadingSystem::UnloadLoading()
    {
        Scenes::Unload(Loading);
    }

    void LoadingSystem::LoadLobby()
    {
        LoadLobbyAsync();
    }

    SceneLoading LoadingSystem::LoadLobbyAsync()
    {
        return Scenes::Load("Lobby");
    }

    void LoadingSystem::LoadCraftMeltRoom()
    {
        Scenes::Load("CraftMeltRoom");
    }

    // ---- the loading screen ----

    void LoadingSystem::OnStart()
    {
        constexpr float turns = -10'000, turningSeconds = 150; // degrees

        I = this;
        HasTurnedBack = false;
        PersonList::I().Clear();
        if (LoadImage)
            Tweens::RotateLocal(LoadImage->GetTransform(), {0, 0, turns}, turningSeconds, true);
        startTime_ = Clock::Seconds();
        CameraSystem::SetFPSLoad();
        if (Scenes::IsLoaded(MainGameScene))
            Scenes::Unload(MainGameScene);
        level_ = Scenes::Add(MainGameScene);

        if (UIController::I)
            UIController::I->SetStatus(ESubScreen::Loading);
        Write(ClickText, "");
        Write(TutorClickText, "");
        Write(Info, TextLocalExt::LoadLevelHelp(PlayerModel::I->Character->Level));
        Show(InfoBack, false);
        RTSTarget::IsControlBlocked = true;
        if (UIImages::I)
            UIImages::I->noCurrencies = true;
        const auto isMapThere = [this] // until then the model may be that of the land he has left
        { return isWorldLoaded_ && GlobalMapGenerator2::I && !GlobalMapGenerator2::I->Maps.empty(); };
        When(isMapThere, [this] { ShowLocationInfo(); });
    }

    void LoadingSystem::OnEnable()
    {
        if (ServerController::Game)
            Listen(ServerController::Game->OnLogged, &LoadingSystem::AskAgain);
    }

    // The connection was lost, and with it perhaps the answer.
    void LoadingSystem::AskAgain()
    {
        const auto* world = GlobalMapGenerator2::I.Get();
        if (isWorldLoaded_ && OnLoadStart && world && world->Maps.empty())
            OnLoadStart();
    }

    void LoadingSystem::GoBack()
    {
        if (I != this)
            return; // a tap that was meant for what stood here before: this screen has not started yet
        SetEnabled(false);
        if (!level_.IsDone())
        {
            if (BackButton)
                BackButton->SetInteractable(false);
            When([this] { return level_.IsDone(); }, [this] { GoBack(); });
            return;
        }
        HasTurnedBack = true;
        Scenes::SetActive(MainGameScene); // the lobby's screen would go with this one
        UnloadLoading();
        UIController::I->SwitchScreen(EScreen::LobbyUI, true, ESubScreen::LobbyLobby, false);
    }

    void LoadingSystem::ShowLocationInfo()
    {
        const auto* location = LocationOfMap();
        if (!location)
            return Log::Error("Location == null");
        const bool isChapter = location->Group == ELocationGroup::Chapter;
        if (isChapter)
        {
            Write(Info, "");
            ShowTargets();
        }
        Show(InfoBack, !isChapter);
        Show(LogoRoot, !isChapter);
        Show(TutorRoot, isChapter);
    }

    void LoadingSystem::ShowTargets()
    {
        const auto add = [this](const auto& original, EMainTarget target, int number)
        {
            auto* view = Clone(original, {.Parent = TargetsRoot});
            if (!view)
                return;
            view->SetActive(true);
            view->Show(target, number, false);
            targets_.emplace_back(view);
        };
        if (LocationOfMap()->Id == ELocation::T4Boss)
            return add(TargetPrefabBoss, EMainTarget::TBossHunt, 4);
        int number = 0;
        for (const auto target : {EMainTarget::TCaptureTerra, EMainTarget::TAdd2Loyalists, EMainTarget::TAdd4Builds})
            add(TargetPrefab, target, ++number);
    }

    void LoadingSystem::ShowProgress()
    {
        constexpr float pace = 0.125F, unknown = 0.95F;

        const float elapsed = std::sqrt(Clock::Seconds() - startTime_) * LevelMaxProgress * pace;
        float progress = level_.Progress() * elapsed;
        if (std::isnan(progress))
            progress = unknown;
        if (LoadImage)
            LoadImage->FillAmount = progress;

        const int count = static_cast<int>(StatusTexts.size());
        const int line = static_cast<int>(RoundHalfEven(progress * static_cast<float>(count)));
        Write(Status, count == 0 ? "" : StatusTexts[static_cast<size_t>(std::clamp(line, 0, count - 1))]);
    }

    void LoadingSystem::OnFrame()
    {
        if (!isMapReady_)
            return WatchWorld();
        if (!Input::AnythingPressed())
            return;
        SetEnabled(false); // once: the key may be held for many frames
        FrameLoop::Hub().Run(GameReveal::Run());
    }

    void LoadingSystem::WatchWorld()
    {
        if (!isWorldLoaded_)
        {
            if (!level_.IsDone())
                return;
            isWorldLoaded_ = true;
            if (OnLoadStart && GlobalMapGenerator2::I)
                OnLoadStart();
        }
        if (!GlobalMapGenerator2::I)
        {
            Log::Error("UnloadLoading");
            UnloadLoading();
        }
        else if (!GlobalMapGenerator2::I->IsWork)
        {
            isMapReady_ = true;
            Clock::SetScale(WaitingScale);
            Run(Finish());
        }
    }

    // Everything that makes the picture stand still, while nobody sees it.
    Routine LoadingSystem::Finish()
    {
        auto& model = *PlayerModel::I;
        model.Options->Mediumpoly = true;
        CharacterCreationController::IsNewTerra = false;
        GlobalGridController::_active = false;
        SetEnabled(false);
        co_await NextFrame{};

        MarkTargets();
        const auto start = ClientPositionExt::ToVector3(model.TerraPlayer->StartPosition);
        co_await NextFrame{};

        CreateAvatar(start);
        co_await NextFrame{};

        if (!model.Landing() && GlobalMapGenerator2::I)
            GlobalMapGenerator2::I->InitPlayerPosition();
        co_await NextFrame{};

        while (!model.Landing())
            co_await RealSeconds{0.3F};
        DamageNewLanding(*model.Landing());
        co_await NextFrame{};

        while (!PlayerLinks::PlayerTransform)
        {
            Log::Error("No player");
            co_await RealSeconds{0.1F};
        }
        if (SimulyantsSystem::I)
            SimulyantsSystem::I->StartInit();
        DialogList::I.LoadDialog("Main", false);
        co_await NextFrame{};

        // The next chapter comes unasked: the taps of the last battle must not start it unread.
        if (StoryRules::NamesChapterBeforeIt())
            co_await RealSeconds{1.5F};
        CameraSystem::SetFPSWait();
        SetEnabled(true);
        AskToStart();
    }

    void LoadingSystem::MarkTargets()
    {
        const auto* location = LocationOfMap();
        if (!location || !TutorRoot || !TutorRoot->IsActive())
            return;
        for (const auto& view : targets_)
        {
            constexpr float aside = 0.35F; // there is nothing to choose
            if (!view)
                continue;
            const bool isHis = std::ranges::find(location->Targets, view->Target) != location->Targets.end();
            Show(view->BorderImage, isHis);
            if (!isHis)
                Tweens::FadeAll(view->GetObject(), aside, 0.5F, 1);
        }
    }

    void LoadingSystem::AskToStart()
    {
        constexpr float grown = 1.1F, halfASecond = 0.5F * WaitingScale;

        Write(ClickText, LocalText::Get("LandClickToStart"));
        Show(LoadImage, false);
        Show(Status, false);
        Show(BackButton, false);
        const auto* location = LocationOfMap();
        const bool isChapter = location && location->Group == ELocationGroup::Chapter; // only those have titles
        const auto chapter = isChapter ? TextLocalExt::LoadInfoTutor(location->Id).Name : "";
        Write(TutorClickText,
              fmt::format("{0}\n{1}\n<size=26>{2}</size>", TextResource::РуководствоПоПредотвращениюРитуала, chapter,
                          LocalText::Get("LandClickToStart")));
        Show(ClickText, !StoryRules::NamesChapterBeforeIt());
        Show(TutorClickText, StoryRules::NamesChapterBeforeIt());
        if (const auto& prompt = StoryRules::NamesChapterBeforeIt() ? TutorClickText : ClickText)
            Tweens::Scale(prompt->GetTransform(), grown, halfASecond).SetLoops(-1, ELoop::BackAndForth);
    }

    GridCell* LoadingSystem::AddTeplicaPos()
    {
        constexpr int searchRadius = 15;

        Building probe;
        probe.Id = EBuilding::STeplica;
        const auto landing = PlayerModel::I->Landing();
        probe.X = landing->X;
        probe.Y = landing->Y;
        probe.Z = landing->Z;
        auto* cell = GlobalGridController::GetNearestCellForBuilding(probe, searchRadius);
        if (!cell)
        {
            Log::Error("No pos for Teplica");
            return nullptr;
        }
        cell->Reward = MakeRef<TerraReward>(ClientPositionExt::ToTerraPos(cell->Center), ETerraReward::Teplica);
        return cell;
    }

    void LoadingSystem::OnDestroy()
    {
        if (I == this)
            I = nullptr;
        if (UIImages::I)
            UIImages::I->noCurrencies = false;
    }
}
