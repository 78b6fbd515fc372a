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

    void Person::SetHealthCoef(float health)
    {
        NOT_BUILT;
    }

    int Person::CalcXp(const Person* killer, const Person& killed) const
    {
        NOT_BUILT_VALUE;
    }

    void Person::AddBuff(const Ref<PersonBuff>& buff, Person* caster, std::function<void()> effects)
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

    void Person::DeathRemove(bool energy)
    {
        NOT_BUILT;
    }

    void Person::ShowHealth()
    {
        NOT_BUILT;
    }

    void Person::ShowXP(int xp)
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

    void Person::ShowReplica(const std::string& text)
    {
        NOT_BUILT;
    }

    void Person::ShowReplica(const std::string& text, Platform::Color color, float seconds)
    {
        NOT_BUILT;
    }

    void Person::ShowReplica(Common::EReplica group)
    {
        NOT_BUILT;
    }
}
