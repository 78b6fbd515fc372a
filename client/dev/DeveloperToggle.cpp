/*
 * Decides at the start whether this device gets the developer button, and opens the console on a
 * click. The two checks are separate: the environment or the device list brings the button, while
 * the logged-in account decides whether it opens anything.
 */
#include "client/dev/DeveloperToggle.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ConnectionSettings.h"
#include "client/core/server/ServerController.h"
#include "client/dev/console/DeveloperUIController.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/MessageBox.h"
#include "client/ui/UIObjects.h"
#include "common/player/Player.h"
#include "platform/device/DeviceInfo.h"

namespace Trelvane::Client
{
    RECORDS(DeveloperToggle)
    RESETS(Run, DeveloperToggle::IsAdmin)

    void DeveloperToggle::TryInitDev()
    {
        // A missing server controller counts as release, so the device list decides then.
        const bool isRelease = !ServerController::I || ServerController::I->ServerHost == EServerHosts::Azure;
        IsAdmin = !isRelease || TestById();
        if (IsAdmin)
            InitDev();
    }

    bool DeveloperToggle::TestById()
    {
        const auto& ids = ConnectionSettings::I().DeveloperDevices;
        // With an empty list no device matches.
        return !ids.empty() && std::ranges::find(ids, DeviceInfo::Get().Id) != ids.end();
    }

    void DeveloperToggle::InitDev()
    {
        auto& canvas = Dock::I->AdminCanvas->GetObject();
        // Looking first keeps a repeated call from adding a second button.
        if (!canvas.GetComponentBelow<DeveloperToggle>(true))
            PrefabExt::Instantiate<DeveloperToggle>(EEnviroment::DToggle, &canvas);
    }

    bool DeveloperToggle::HasRights()
    {
        return PlayerModel::I && PlayerModel::I->Player && PlayerModel::I->Player->Account.Admin != 0;
    }

    void DeveloperToggle::OnShowHideDevButtonsClick()
    {
        constexpr float seconds = 5;
        // Rights are asked for when opening but not when closing, so the console can still be
        // hidden after the account changes.
        if (!isOpen_ && !HasRights())
            return void(MessageBox::I().Show(NoRights, seconds));
        isOpen_ = !isOpen_;
        UIObjects::DeveloperButtons()->SetActive(isOpen_);
    }
}
