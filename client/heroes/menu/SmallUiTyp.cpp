/*
 * Fills a label with the name of a tip and, on a tap, hands that tip to the helper, turns the
 * label yellow and reports the tip's name.
 */
#include "client/heroes/menu/SmallUiTyp.h"

#include "base/Records.h"
#include "client/heroes/menu/HelperController.h"
#include "client/heroes/menu/InnerUIController.h"
#include "client/toolkit/GameEvents.h"
#include "common/texts/GameTexts.h"

namespace Trelvane::Client
{
    RECORDS(SmallUiTyp)

    void SmallUiTyp::Init(const std::string& tipname)
    {
        TipName = tipname;
        Tip = TextLocalExt::LoadTip(tipname);
        Label->Content = Tip.Name;
        auto& label = *GetComponent<Rectangle>(); // as wide as its words
        // Only ever narrows: at 100 wide with a text area of 80, words of 50 give 72, while words
        // of 90 would give 112 and leave it at 100.
        label.SetWidth(std::min(label.Width(), label.Width() - Label->Area().Width() + Label->PreferredSize(0).X + 2));
    }

    void SmallUiTyp::OnPointerUp()
    {
        InnerUIController::I->Helper->ShowHelper(Tip, false);
        Label->Color = Color::Yellow;
        GameEvents::OnShowInfo(TipName);
    }
}
