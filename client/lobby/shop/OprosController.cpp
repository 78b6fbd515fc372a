/*
 * Builds a row of numbered balls, lets the player pick one and sends the score. Indexes start at 0
 * and scores at 1: the ball labelled 4 has index 3 and is sent as 4.
 */
#include "client/lobby/shop/OprosController.h"

#include "base/Records.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/world/UIPlayController.h"
#include "platform/objects/Clone.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(OprosController)

    void OprosController::Show(int max)
    {
        // Nothing can be sent until Select shows it again.
        Button->SetActive(false);
        // The balls are made once, so a later call does not double them.
        if (!Balls.empty())
            return;
        for (int i = 0; i < max; ++i)
        {
            const auto ball = Clone(BallPrefab, {.Parent = BallRoot});
            ball->Text->Content = std::to_string(i + 1);
            SceneComponentsExt::AddListener(*ball->Button, [this, i] { Select(i); });
            Balls.emplace_back(ball);
        }
    }

    void OprosController::Select(int index)
    {
        // The former ball is reset before the new one blinks, as stopping midway leaves it scaled.
        // Clicking the same ball again thus restarts it from 1.
        auto& before = Balls[static_cast<size_t>(std::exchange(BallSelected, index))]->GetTransform();
        Tweens::Kill(before);
        before.SetScale(1);
        Button->SetActive(true);
        SceneComponentsExt::DoBlinkMin(Balls[static_cast<size_t>(index)]->GetTransform(), 0.3f, -1);
    }

    void OprosController::Send()
    {
        Button->SetActive(false);
        ServerController::Game->SendOpros(BallSelected + 1);
        GameEvents::OnOpros(BallSelected + 1);
        // Closing comes last, because OnDisable destroys this object.
        UIPlayController::I->CloseCurrentUI();
    }
}
