/*
 * Runs the given step at once when CurrentTerra is empty, and otherwise hands it to a message box
 * together with the question.
 */
#include "client/socialmap/center/LeavingLand.h"

#include "client/core/player/PlayerModel.h"
#include "client/ui/LocalText.h"
#include "client/ui/MessageBox.h"
#include "common/player/Player.h"

namespace Trelvane::Client
{
    void LeaveLand(const std::function<void()>& go)
    {
        if (PlayerModel::I->Player->CurrentTerra.empty())
            return go();
        MessageBox::I().Show(LocalText::Get("CenterLeaveLand"), go, LocalText::Get("CenterLand"));
    }
}
