/*
 * Fires the animation trigger of the arm, if it has an animator, and switches its effects.
 */
#include "client/battle/props/CatapultHelper.h"

#include "base/Records.h"
#include "platform/animation/Animator.h"

namespace Trelvane::Client
{
    RECORDS(CatapultHelper)

    void CatapultHelper::Show(bool show)
    {
        if (auto* animator = GetComponent<Animator>())
            animator->SetTrigger("Up");
        // Empty links in the list are passed over.
        for (const auto& effect : Effects)
            if (effect)
                effect->SetActive(show);
    }
}
