#include "client/services/AnaliticsController.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    AnaliticsController& AnaliticsController::I()
    {
        static AnaliticsController instance;
        return instance;
    }

    void AnaliticsController::Init()
    {
        NOT_BUILT;
    }

    void AnaliticsController::Send(const std::string&, const std::map<std::string, std::string>&)
    {
        NOT_BUILT;
    }
}
