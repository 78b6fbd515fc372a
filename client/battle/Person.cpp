/*
 * Holds the RECORDS entry of Person and the definitions of its methods. Each body is one macro:
 * NOT_BUILT_VALUE where a result is returned, NOT_BUILT where there is none.
 */
#include "client/battle/Person.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(Person)

    bool Person::IsInPodval() const
    {
        NOT_BUILT_VALUE;
    }

    float Person::GetHealthCoef() const
    {
        NOT_BUILT_VALUE;
    }

    float Person::GetCurrentHealth() const
    {
        NOT_BUILT_VALUE;
    }

    void Person::SetHealthCoef(float)
    {
        NOT_BUILT;
    }

    int Person::CalcXp(const Person*, const Person&) const
    {
        NOT_BUILT_VALUE;
    }

    // The default for the last argument stands in the header alone; giving it a second time here
    // would not compile.
    void Person::AddBuff(const Ref<PersonBuff>&, Person*, std::function<void()>)
    {
        NOT_BUILT;
    }

    void Person::InitInstalledWeapon()
    {
        NOT_BUILT;
    }

    Ref<Common::BaseWeapon> Person::GetBaseWeapon(Common::EHand) const
    {
        NOT_BUILT_VALUE;
    }

    void Person::EquipArmor(const Ref<Common::BaseArmor>&)
    {
        NOT_BUILT;
    }

    void Person::DeathRemove(bool)
    {
        NOT_BUILT;
    }

    void Person::ShowHealth()
    {
        NOT_BUILT;
    }

    void Person::ShowXP(int)
    {
        NOT_BUILT;
    }

    void Person::Outline()
    {
        NOT_BUILT;
    }

    void Person::OutlineOff()
    {
        NOT_BUILT;
    }

    // A call with a string literal can only reach the text overloads, since an enum class takes no
    // implicit conversion; the number of arguments then decides between the two.
    void Person::ShowReplica(const std::string&)
    {
        NOT_BUILT;
    }

    void Person::ShowReplica(const std::string&, Platform::Color, float)
    {
        NOT_BUILT;
    }

    void Person::ShowReplica(Common::EReplica)
    {
        NOT_BUILT;
    }
}
