/*
 * Translates between the names and numbers of layers by walking a list that is loaded on first use
 * and kept from then on. Masks for several names are put together from the single lookups.
 */
#include "platform/physics/Layers.h"

#include <array>

#include "base/Records.h"
#include "platform/files/EngineLog.h"
#include "platform/scenes/DataFile.h"

namespace Trelvane::Platform
{
    namespace
    {
        struct LayerList
        {
            OrderedMap<std::string, int> Numbers;

            FIELDS(Numbers)

            static constexpr std::string_view Ending = ".txt";
            static Result<Ref<LayerList>> Load(const ResourceFile& file) { return LoadRecord<LayerList>(file); }
        };
        RECORDS(LayerList)

        const OrderedMap<std::string, int>& Numbers()
        {
            // A failed load is kept too: the list then counts as empty and no name is found.
            static const auto list = Resources::Load<LayerList>("Layers");
            static const OrderedMap<std::string, int> none;
            return list ? list->Numbers : none;
        }
    }

    int Layers::Number(std::string_view name)
    {
        for (const auto& [known, number] : Numbers())
            if (known == name && number >= 0 && number < 32)
                return number;
        EngineLog::Once(ELogLevel::Error, "there is no layer " + std::string(name));
        return -1;
    }

    std::string_view Layers::Name(int number)
    {
        for (const auto& [name, known] : Numbers())
            if (known == number)
                return name;
        return "";
    }

    LayerMask Layers::Mask(std::initializer_list<std::string_view> names)
    {
        LayerMask mask = 0;
        for (const auto name : names)
            if (const int number = Number(name); number >= 0)
                mask |= Mask(number);
        return mask;
    }
}
