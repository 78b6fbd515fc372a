#include "client/core/start/DoNotDestroyedObjects.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(DoNotDestroyedObjects)

    void DoNotDestroyedObjects::Add(Object& object)
    {
        if (I)
            object.SetParent(&I->GetObject());
        else
            object.Keep();
    }

    void DoNotDestroyedObjects::OnWake()
    {
        if (I)
        {
            GetObject().DestroyNow();
            return;
        }
        I = this;
        GetObject().Keep();
        for (const auto& object : AutoCreatedObjects)
            if (object)
                object->SetActive(true);
    }
}
