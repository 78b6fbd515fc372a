#include "client/tutorial/DialogLogicExt.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    DialogLogicExt& DialogLogicExt::I()
    {
        static DialogLogicExt instance;
        return instance;
    }

    void DialogLogicExt::InitDialogParametrs()
    {
        NOT_BUILT;
    }

    void DialogLogicExt::AddEffect(const Ref<Common::DialogEffect>&)
    {
        NOT_BUILT;
    }
}
