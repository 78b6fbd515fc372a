#include "client/battle/allies/QuestPersonProfile.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(QuestPersonProfile)

    void QuestPersonProfile::SetQuestPerson()
    {
        NOT_BUILT;
    }

    void QuestPersonProfile::ShowDialog()
    {
        NOT_BUILT;
    }

    std::string QuestPersonProfile::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
