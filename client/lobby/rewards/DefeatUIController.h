#pragma once

#include "client/lobby/rewards/BattleResultWindow.h"
#include "common/protocol/ERespawn.h"
#include "platform/interface/Button.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class EDefeat : int;

    enum class ERespawnPos : int;
}

namespace Trelvane::Client
{
    struct InfoController;

    // One way back to life.
    struct RespawnButton
    {
        Link<Platform::Button> Button;
        Link<Platform::Text> Text;
        Link<InfoController> Help;

        FIELDS(Button, Text, Help)

        void SetHelp(const std::string& help) const;
    };

    // The hero has fallen: the player chooses what his return is paid with, or time chooses a life. The server says
    // where he comes back.
    struct DefeatUIController : BattleResultWindow
    {
        static constexpr float Countdown = 35;
        static constexpr int CrystalPrice = 20;

        Required<Object> TimerRoot;
        Required<Text> TimerText, Until, Title;
        Required<Text> BlueCoinValue, XPCoinValue, GoldCoinValue; // what the battle has earned
        Required<Text> Cause;                                     // and what would have helped
        RespawnButton RespawnLife, RespawnSkill, RespawnCrystall, RespawnLike;

        FIELDS_AFTER(BattleResultWindow, TimerRoot, TimerText, Until, Title, BlueCoinValue, XPCoinValue, GoldCoinValue,
                     Cause, RespawnLife, RespawnSkill, RespawnCrystall, RespawnLike)
        OPERATIONS(&DefeatUIController::OnRespawnButtonClick)

        // How far the player is with his choice: time runs, or it stands still while he looks for what lacks, or the
        // server's answer is awaited. The window may go with its screen meanwhile, as when he is in the craft.
        enum class EFall
        {
            None,
            Counting,
            Stopped,
            Asked
        };
        static inline EFall Fall{};
        static inline EDefeat DefeatType{};                       // of the last fall
        static bool IsRespawned() { return Fall == EFall::None; } // or has not fallen
        static bool IsChoosing() { return Fall == EFall::Counting || Fall == EFall::Stopped; }

        void OnWake() override;
        void OnEnable() override;
        void OnFrame() override;
        void OnDisable() override;

        void Init(EDefeat defeat);
        void Show();
        void OnBlinkFinihed() override;
        void OnRespawnButtonClick(ERespawn id);
        void DefaultRespawn(bool buy);         // with a life; one that lacks may be bought, else the lobby follows
        void Respawn(ERespawnPos respawnType); // the server's answer
        void RespawnAtBase();
        void AfterRespawn();

    private:
        void ShowChoices();
        void Ask(ERespawn id);

        float timeout_ = 0;
        int prevTimeout_ = -1;
        bool hasLife_ = false; // when the choices were shown
    };
}
