/*
 * Writes the developer's overlay: a label whose text is built anew whenever its refresh timer
 * fires. Players who aren't admins get the build, language, screen and frame rate; admins get a
 * sheet of titled rows, and for them the client also pings the server. Some figures are
 * differences and rely on state kept between calls: collections_ is counted when the overlay is
 * enabled, memPrev_ is replaced with each sheet, and SocialInfo holds the text of the last social
 * map received. The statistics of devices are separate and appear in a message box.
 */
#include "client/dev/Fps.h"

#include "base/Records.h"
#include "client/base/citizens/SimulyantProfile.h"
#include "client/base/citizens/SimulyantsSystem.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/dev/DeveloperToggle.h"
#include "client/services/FPSCounter.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/audio/AudioManager.h"
#include "client/ui/Attention.h"
#include "client/ui/MessageBox.h"
#include "client/ui/UIController.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/OperationCode.h"
#include "common/protocol/requests/DeviceStatistic.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/StringExtensions.h"
#include "platform/device/Culture.h"
#include "platform/device/Device.h"
#include "platform/device/DeviceInfo.h"
#include "platform/device/Screen.h"
#include "platform/files/Files.h"
#include "platform/files/Folders.h"
#include "platform/sound/SoundSource.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{
    RECORDS(Fps)
    RESETS(Run, Fps::PlayersCount)

    namespace
    {
        // One line each; what cannot be told now says why, in red.
        struct SheetRow
        {
            // A function and not a finished text, so that the work is done inside the try of
            // TextOf and a failure stays within its row.
            const char* Title;
            std::function<std::string()> Value;
        };

        std::string TextOf(const std::vector<SheetRow>& rows)
        {
            std::string text;
            for (const auto& [title, value] : rows)
                try
                {
                    // The row is formatted in full before it is appended, so a value that throws
                    // leaves no half-written line. The title is kept and the loop goes on with the
                    // next row.
                    text += fmt::format("{}: {}\n", title, value());
                }
                catch (const std::exception& error)
                {
                    text += fmt::format("{}: {}\n", title, StringExtensions::InColor(error.what(), "f00"));
                }
            return text;
        }

        std::string Server()
        {
            const auto& game = *ServerController::Game;
            // The ping is held in seconds: 0.045 is shown as 45ms. The number in brackets is the
            // time since the last ping was sent, so it keeps growing while none goes out.
            return fmt::format("{0}, ping: {1:.0f}ms ({2:.0f})", NameOf(ServerController::I->ServerHost),
                               game.PingTime * 1000, Times::TimeFromStartup - game.Ping.SendTime);
        }

        std::string Page()
        {
            return fmt::format("{0}-{1}", NameOf(UIController::I->ActiveUI()), NameOf(UIController::I->SubScreen()));
        }

        std::string Skill()
        {
            const auto& hero = PlayerModel::I->Character;
            // Without a hero the rate is shown as 0, so a 0 here may mean either.
            return fmt::format("HeroWinRateCP={0} Player {1} ", hero ? hero->WinRateCP() : 0,
                               PlayerModel::I->Player->Skill->ToString());
        }

        std::string Music()
        {
            const auto& player = AudioManager::I->ThemePlayer;
            const auto clip = player ? player->Clip : nullptr;
            // Position and length are rounded to whole numbers, as in Theme (12/180). With no
            // player or no clip just the brackets and the slash are left.
            return clip ? fmt::format("{0} ({1:.0f}/{2:.0f})", clip->Name(), player->Position(), clip->Length())
                        : "(/)";
        }

        std::string Citizens()
        {
            if (!SimulyantsSystem::I)
                return "0/0";
            // A reference to the system's own list, so the dead are removed from it for good and
            // not just from a copy. That has to come before the count, which asks each citizen for
            // its position.
            auto& all = SimulyantsSystem::I->Simulyants;
            RemoveDead(all);
            const auto here = std::ranges::count_if(
                all, [](const auto& citizen) { return PlayerLinks::IsOnOneLand(citizen->GetTransform().Position()); });
            return fmt::format("{0}/{1}", here, all.size());
        }

        std::string Stage()
        {
            const auto& holding = PlayerModel::I->TerraPlayer;
            // The stage is left empty without a holding or its dayliks, but the number of events
            // comes from the account and is shown all the same.
            return fmt::format("{0}, PassingEvent(Inhour)={1}",
                               holding && holding->Dayliks ? holding->Dayliks->GetStadiyaString(PlayerModel::Params)
                                                           : "",
                               PlayerModel::I->Player->Account.LastEvents.size());
        }

        std::string Tutorial()
        {
            const auto* terra = PlayerLinks::GetTerraUnderPlayer();
            return fmt::format("{0}, земля: {1}", NameOf(PlayerModel::TutorialStep()), terra ? terra->ToString() : "");
        }
    }

    // ---- the statistics of devices ----

    void Fps::ShowStat()
    {
        // Only sends the request and shows nothing by itself; the overload below displays a list
        // of statistics once it is given one.
        ServerController::Game->Send(OperationCode::DeviceStatisticGet);
    }

    void Fps::ShowStat(const std::vector<Ref<DeviceStatistic>>& statistics)
    {
        std::string text;
        for (const auto& device : statistics)
            text += device->ToString() + "\n";
        MessageBox::I().Show(text, nullptr, "OK");
    }

    // ---- the overlay ----

    void Fps::OnStart()
    {
        CameraSystem::SetFPSNorm();
        // Without the file BuildDate keeps the value it had.
        if (auto stamp = Files::ReadText(Folders::Working() + "/" + BuildInfo))
            BuildDate = *std::move(stamp);
    }

    void Fps::OnEnable()
    {
        // The starting point for the difference in the goods row, taken again each time the
        // overlay is enabled. With no player yet it is 0, and the row then counts everything the
        // player owns as gained.
        collections_ = PlayerModel::I && PlayerModel::I->Player ? PlayerModel::I->Player->Collections.CountAll() : 0;
        if (ServerController::Game)
            Listen(ServerController::Game->OnSocialMap, &Fps::OnSocialMap);
    }

    void Fps::OnSocialMap(const Ref<SocialMapInfo>& map)
    {
        const auto isMine = [](const Ref<SocialMapPlayers>& group)
        { return std::ranges::find(group->Players, PlayerModel::Id(), &SocialMapPlayer::Id) != group->Players.end(); };
        // Finds the first group that has the player's own id among its members. If there is none,
        // the size of the brigade is left empty, while the rest of the line is still filled in.
        const auto group = std::ranges::find_if(map->Players, isMine);
        SocialInfo = fmt::format("{0} Вагон {1}, бригада {2}, день {3}, {4}", map->N, map->GetAllPlayers().size(),
                                 group == map->Players.end() ? "" : std::to_string((*group)->Players.size()),
                                 map->CountDays(), map->State == ESocialMapState::Open ? "на пероне" : "в пути");
    }

    void Fps::OnFrame()
    {
        // Nothing below runs on the frames between refreshes, so the server is asked at most once
        // per refresh, however short the ping timer is.
        if (!refresh_.Frame())
            return;
        if (!DeveloperToggle::IsAdmin)
        {
            Label->Content = BuildText();
            return;
        }
        Label->Content = Sheet();
        AskServer();
    }

    void Fps::AskServer()
    {
        // The order matters: while there is no connection the ping timer isn't even called.
        if (!ServerController::Game->IsConnected() || !ping_.Frame())
            return;
        ServerController::Game->SendPing();
        // This timer is called only after a ping has gone out, so an update is requested at most
        // as often as the pings.
        if (update_.Frame())
            ServerController::Game->SendAddBonus(EServerCommand::UpdateInfo);
    }

    std::string Fps::BuildText() const
    {
        const auto size = Screen::Size();
        return fmt::format("{}\nLang: {}/{}=>{}\n{}, {}x{}\nFPS: {:.0f}/{}, Average FPS: {:.0f}", BuildDate,
                           Culture::OfFormats(), Culture::OfTexts(), TextLocalExt::TextPath,
                           DeviceInfo::Get().GraphicsType, size.Width, size.Height, FPSCounter::I().FPS,
                           CameraSystem::MostFrames, FPSCounter::I().AvgFps);
    }

    std::string Fps::Sheet()
    {
        const int64_t memory = Device::MemoryInUse();
        const int64_t growth = memory - memPrev_;
        // Replaced on each call, so the growth is measured from the previous sheet. A second
        // caller of Sheet would split the growth between the two.
        memPrev_ = memory;
        // Done before the rows are built, as the goods row shows the size of this list.
        RemoveDead(SimulyantsSystem::BoxesBebug);
        const auto& player = *PlayerModel::I->Player;

        const auto ram = [=]
        {
            // A fall brings its own minus, so just the plus is added, and only from one byte up:
            // 2048 gives +2k, -3072 gives -3k, 0 gives 0k. Division drops the remainder, so a
            // growth of 500 bytes reads +0k. The total is divided by 1048576: 5242880 bytes are
            // 5M.
            return fmt::format("Ram avalible: {0}{1}k / {2}M, GC: {3}", growth >= 1 ? "+" : "", growth / 1024,
                               memory / 1048576, Device::FreeCount());
        };
        const auto goods = [this, &player]
        {
            // Reads as the count at the start, the change since then and the number of boxes: 100
            // at the start and 103 now give a change of 3.
            return fmt::format("{0} <- {1} <- {2}", collections_,
                               StringExtensions::ToStringPlusMinus(player.Collections.CountAll() - collections_),
                               SimulyantsSystem::BoxesBebug.size());
        };
        // Some rows hold a reference to player, a local name. That works because TextOf calls them
        // all before Sheet returns; the rows mustn't be stored for later.
        return TextOf({
            {"Социалка", [this, &player] { return player.SocialMap + ", " + SocialInfo; }},
            {"Сборка", [this] { return BuildText(); }},
            {"Сервер", &Server},
            {"Память", ram},
            {"Окно", &Page},
            {"Скилл", &Skill},
            {"Очередь", [] { return std::to_string(Attention::Waiting.size()); }},
            {"Звук", &Music},
            {"Материалы", goods},
            {"Симули", &Citizens},
            {"Стадия", &Stage},
            {"Тутор", &Tutorial},
        });
    }
}
