#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/TargetsList.h"
#include "client/chat/ChatController.h"
#include "client/chat/messages/ChatSendController.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/player/ReportsSaver.h"
#include "client/core/server/ServerController.h"
#include "client/dev/DeveloperToggle.h"
#include "client/dev/actions/HeroActions.h"
#include "client/dev/actions/Routines.h"
#include "client/dev/actions/WorldActions.h"
#include "client/dev/console/Groups.h"
#include "client/dev/groups/Common.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/VideoRecord.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/EquipmentFactory.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/MainConstants.h"
#include "common/player/PlayerOptions.h"
#include "common/player/Times.h"
#include "common/player/heroes/EHeroRace.h"
#include "common/player/shop/Lot.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/EServerCommand.h"
#include "common/quests/reports/DayReport.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/holding/PlayerReverseAttacks.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/util/Util.h"
#include "platform/scenes/Scenes.h"
#include "platform/world/Camera.h"

namespace Trelvane::Client::Console
{
    namespace
    {
        using C = EServerCommand;

        // ---- pictures of the screen, one after another ----

        void RecordWithScreen()
        {
            auto& record = VideoRecord::I();
            record.IsRecord ? record.StopRecord() : record.StartRecord();
        }

        Row GrabberRow(const std::string& label, const Link<VideoRecordController>& grabber, bool inBackground)
        {
            return Switch(
                label, Green, [=] { return grabber && grabber->IsRecord && grabber->IsSaveThread == inBackground; },
                [=]
                {
                    if (!grabber)
                        return;
                    grabber->IsRecord = !grabber->IsRecord;
                    grabber->IsSaveThread = inBackground;
                });
        }

        Link<VideoRecordController> Grabber()
        {
            auto* camera = Camera::Main();
            return camera ? &camera->GetObject().GetOrAddComponent<VideoRecordController>() : nullptr;
        }

        // ---- columns ----

        Rows Hosts()
        {
            Rows rows;
            for (const auto host :
                 {EServerHosts::Azure, EServerHosts::LocalHost, EServerHosts::Develop, EServerHosts::Release})
                rows.push_back(Switch(
                    NameOf(host), Black, [host] { return ServerController::I->ServerHost == host; },
                    [host] { ServerController::I->ChangeRealm(host); }));
            return rows;
        }

        void AddAuctionReport()
        {
            const auto lot = MakeRef<Lot>();
            lot->Action = EItemCommand::None;
            if (Util::Rnd.NextDouble() > 0.5)
                lot->Entity = EquipmentFactory::GetArmorTypeByLuck(ERarety::Epic, ERarety::Epic, 1,
                                                                   Util::Rnd.Pick(ValuesOf<EHeroRace>()));
            else
                lot->Entity = Util::Rnd.Pick(BaseWeaponTypes::WeaponsList())->ToWeapon(ERarety::Epic, 1);
            ReportsSaver::AddReport(lot, ReportsSaver::Lots);
        }

        void AddAttackReport()
        {
            PlayerReverseAttacks attacks;
            attacks.LastOfflineAttak = MakeRef<OfflineAttakReport>();
            attacks.LastOfflineAttak->Attack = MakeRef<ReverseAttack>();
            attacks.LastOfflineAttak->Attack->Time = Times::Now;
            ReportsSaver::AddReversReport(attacks);
        }

        Rows Reports()
        {
            // clang-format off
            return {
                Plain("Добавить Аукциона",       White, &AddAuctionReport),
                Plain("Добавить DayReport",      White, [] { ReportsSaver::AddDayReport({}); }),
                Plain("Добавить ReverseAttacks", White, &AddAttackReport),
                Plain("Save",                    Red,   &ReportsSaver::Save),
                Plain("Load",                    Red,   &ReportsSaver::LoadReports),
            };
            // clang-format on
        }

        void ShowChat()
        {
            const bool wasShown = UIObjects::IsActive<ChatSendController>(); // a new one comes shown
            auto& chat = *UIObjects::ChatSendController();
            chat.SetActive(!wasShown);
            chat.SetUser("W");
        }

        void FlipChat()
        {
            if (auto* chat = Scenes::FindComponent<ChatController>(true))
                chat->SetActive(!chat->IsActive());
        }

        Rows Chat()
        {
            // clang-format off
            return {
                Command("Послать соощения по евентам", C::SendEventMessages),
                Command("Послать одно соощение",       C::SendSingleMessageDebug),
                Command("System соощение",             C::SendSystemMessage),
                Command("Послать сообщения",           C::SendDebugMessageAll),
                Command("DDoS",                        C::SendDebugDDoS),
                Command("Добавление в друзья",         C::SendTestAddFreands),
                Command("Сброс рейтенгов",             C::SendDropRatingCash),
                Plain  ("Чат",                         White, &ShowChat),
                Plain  ("ChatController",              White, &FlipChat),
                Group  ("Отчеты  ",                    White, &Reports),
            };
            // clang-format on
        }

        Rows Storages()
        {
            Rows rows;
            for (const auto type : TerraTrigger::TerraStorages)
                rows.push_back(Plain(NameOf(type), Red,
                                     [type]
                                     {
                                         const auto place =
                                             ClientPositionExt::InsideUnitCircle(PlayerLinks::PlayerPosition, 1);
                                         TerraTriggerController::Create(type, place, 1);
                                     }));
            return rows;
        }

        // ---- the main column ----

        void StrikeTarget()
        {
            constexpr float Deadly = 10'000;
            if (auto* target = PlayerLinks::PlayerPerson->TargetsList->MainPerson())
                CombatLogic2::DirectDamage(*target, PlayerLinks::PlayerPerson, Deadly);
        }

        void OpenMap()
        {
            UIController::I->SwitchScreen(EScreen::InnerUI, false, ESubScreen::InnerMap, true);
        }

        Row CameraRow()
        {
            return Switch(
                "Extra camera ", Green,
                [] { return CameraSystem::I && CameraSystem::I->ViewMode() == ECameraMode::ExtraMode; },
                [] { UIPlayController::I->SetCameraModeAndSave(ECameraMode::ExtraMode); });
        }

        Row SandboxRow()
        {
            return Switch(
                "Sandbox ", Blue, [] { return PlayerModel::TutorialStep() >= ETutorialStep::Finish; },
                [] { CharacterCreationController::SetTutorialStep(ETutorialStep::Finish, true); });
        }
    }

    Rows Admin()
    {
        const auto& record = VideoRecord::I();
        const auto grabber = Grabber();
        const auto hero = PlayerLinks::PlayerPerson;
        // clang-format off
        return {
            Switch ("Запись скриншотами 1 ",     Green, [&record] { return record.IsRecord; }, &RecordWithScreen),
            GrabberRow("Запись скриншотами 2 ",  grabber, false),
            GrabberRow("Запись скриншотами 3 ",  grabber, true),
            CameraRow(),
            Command("Логи с сервера",            C::SendLogsAll),
            Plain  ("+30 подключений к серверу", Red,    &Connects),
            Plain  ("Вкл кнопки",                Cyan,   &ButtonsOn),
            Switch ("Lock ",                     Cyan,   MainConstants::IsLockEnabled),
            FramesRow(),
            Plain  ("DevMod",                    Cyan,   [] { DevMod(true); }),
            Plain  ("GameMod",                   Cyan,   [] { DevMod(false); }),
            Switch ("IsAdmin",                   Cyan,   DeveloperToggle::IsAdmin),
            Plain  ("TargetDamage10000%",        Red,    &StrikeTarget),
            Switch ("Neuyazvimostj",             Yellow, [hero] { return hero && hero->IsNoDamage; }, [] { PlayerLinks::PlayerPerson->IsNoDamage = !PlayerLinks::PlayerPerson->IsNoDamage; }),
            Switch ("No damage",                 Yellow, MainConstants::NoDamage),
            Command("Save DB",                   C::SaveDB),
            Command("Save DB ToGlobal",          C::SaveDBToGlobal),
            Plain  ("Lobby ",                    Black,  [] { UIController::I->GoToLobby(ESubScreen::LobbyRegistration, 0.1F); }),
            Plain  ("Map ",                      Black,  &OpenMap),
            SandboxRow(),
            Group  ("Host " + NameOf(ServerController::I->ServerHost), Black, &Hosts),
            Plain  ("Удалить логин/пароль",      Black,  [] { ServerController::SaveLogin("", ""); }),
            Group  ("Чат",                       Green,  &Chat),
            Group  ("Storages",                  White,  &Storages),
            Group  ("Прочее",                    Grey,   &Miscellany),
            Group  ("Test",                      Black,  &Trials),
        };
        // clang-format on
    }
}
