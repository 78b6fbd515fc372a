#include "client/heroes/menu/SmallUiTyp.h"

#include "base/Records.h"
#include "client/heroes/menu/HelperController.h"
#include "client/heroes/menu/InnerUIController.h"
#include "client/toolkit/GameEvents.h"
#include "common/util/GameTexts.h"

namespace Trelvane::Client
{
    RECORDS(SmallUiTyp)

    void SmallUiTyp::Init(const std::string& tipname)
    {
        TipName = tipname;
        Tip = TextLocalExt::LoadTip(tipname);
        Label->Content = Tip.Name;
    }

    void SmallUiTyp::OnPointerUp()
    {
        InnerUIController::I->Helper->ShowHelper(Tip, false);
        Label->Color = Color::Yellow;
        GameEvents::OnShowInfo(TipName);
    }
}
