/*
 * Answers queries by field name for stats without a number, and logs arithmetic they can't take.
 */
#include "common/equipment/combat/EnumAtribute.h"

#include "common/util/CLog.h"

namespace Trelvane::Common
{
    AttributeField NamedAtribute::GetV(std::string_view field) const
    {
        if (field == "T")
            return ToNumber(T);
        if (field == "V")
            return ValueNumber();
        if (field == "P")
            return P;
        if (field == "M")
            return M;
        // An unknown name yields the empty alternative.
        return {};
    }

    float NamedAtribute::AddCoef(float)
    {
        // The stat stays as it was, and the caller gets 0.
        Refuse("AddCoef");
        return 0;
    }

    void NamedAtribute::Refuse(const char* operation) const
    {
        CLog::Error(std::string(operation) + " to " + NameOf(T));
    }
}
