/*
 * Starts the flash anew on every enabling: a running tint is killed first, so it can't disturb the
 * new one.
 */
#include "client/heroes/widgets/FadeImageOnEnableEffect.h"

#include "base/Records.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(FadeImageOnEnableEffect)

    void FadeImageOnEnableEffect::OnEnable()
    {
        Tweens::Kill(*Target);
        Target->Color = Color::Red.WithAlpha(StartAlpha);
        Tweens::Tint(*Target, Color::White, FateTime);
    }
}
