#pragma once

#include "client/ui/PoolInstancer.h"

namespace Trelvane::Client
{
    // A pool as a component, whose template says what its views are copies of and where they go. A class of lists
    // derives from it and names the fields: FIELDS_AFTER(Component, Prefab, Root).
    template <class TModel, class TView>
    struct PoolInstancerController : Component
    {
        PoolInstancer<TModel, TView> Pool;
        Link<TView> Prefab;
        Link<Object> Root;

        void Show(const std::vector<TModel>& models, typename PoolInstancer<TModel, TView>::Initer init)
        {
            Pool.ShowAll(models, *Prefab, *Root, std::move(init));
        }
    };
}
