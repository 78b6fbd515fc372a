#include "client/dev/DeveloperToggle.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/server/ConnectionSettings.h"
#include "client/core/server/ServerController.h"
#include "client/dev/console/DeveloperUIController.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/UIObjects.h"
#include "platform/device/DeviceInfo.h"

namespace Trelvane::Client
{
    RECORDS(DeveloperToggle)
    RESETS(Run, DeveloperToggle::IsAdmin)

    void DeveloperToggle::TryInitDev()
    {
        const bool isRelease = !ServerController::I || ServerController::I->ServerHost == EServerHosts::Azure;
        IsAdmin = !isRelease || TestById();
        if (IsAdmin)
            InitDev();
    }

    bool DeveloperToggle::TestById()
    {
        const auto& ids = ConnectionSettings::I().DeveloperDevices;
        return !ids.empty() && std::ranges::find(ids, DeviceInfo::Get().Id) != ids.end();
    }

    void DeveloperToggle::InitDev()
    {
        PrefabExt::Instantiate<DeveloperToggle>(EEnviroment::DToggle, &Dock::I->AdminCanvas->GetObject());
    }

    void DeveloperToggle::OnShowHideDevButtonsClick()
    {
        isOpen_ = !isOpen_;
        UIObjects::DeveloperButtons()->SetActive(isOpen_);
    }
}
