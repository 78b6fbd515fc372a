/*
 * Takes a list of help topics and shows them through a pool that pairs each topic with a row built
 * on InfosPrefab.
 */
#pragma once

#include "client/ui/PoolInstancer.h"
#include "client/ui/widgets/TwoTextImageController.h"

namespace Trelvane::Common
{
    enum class EHelp : int;
}

namespace Trelvane::Client
{
    // Topics of the help, each with its explanation.
    struct InfoListController : Component
    {
        Required<TwoTextImageController> InfosPrefab;

        FIELDS_AFTER(Component, InfosPrefab)

        PoolInstancer<EHelp, TwoTextImageController> Infos;

        void OnWake() override;
        void Show(const std::vector<EHelp>& helps);
    };
}
