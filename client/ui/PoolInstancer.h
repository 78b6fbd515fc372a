#pragma once

#include <functional>
#include <string>
#include <vector>

#include <fmt/format.h>

#include "client/toolkit/Log.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    // Shows a list as a row of small views, one for each entry. The views are made once and used again: a shorter list
    // hides those that are left over.
    template <class TModel, class TView>
    class PoolInstancer
    {
    public:
        using View = Link<TView>;
        using Maker = std::function<TView*()>;
        using Initer = std::function<void(const TModel&, TView&)>;

        std::vector<TModel> Sources; // as they were shown last
        std::vector<View> Instances; // the view of each, then the hidden ones

        void ShowAll(const std::vector<TModel>& sources, const TView& original, Object& root, Initer init)
        {
            const auto create = [original = View(const_cast<TView*>(&original)), root = Link(&root)]
            { return Clone(original, {.Parent = root}); };
            ShowAll(sources, create, std::move(init));
        }

        void ShowAll(const std::vector<TModel>& sources, Maker create, Initer init)
        {
            Sources = sources;
            create_ = std::move(create);
            init_ = std::move(init);
            for (size_t i = 0; i < Sources.size(); ++i)
            {
                auto& view = ViewAt(i);
                view.SetActive(true);
                init_(Sources[i], view);
            }
            for (size_t i = Sources.size(); i < Instances.size(); ++i)
                if (Instances[i])
                    Instances[i]->SetActive(false);
        }

        // In the views that lie below an object already. Those left over are hidden, or handed to initOver.
        void ShowInExists(const std::vector<TModel>& sources, Object& root, Initer init,
                          const std::function<void(TView&)>& initOver = nullptr)
        {
            const auto views = root.GetComponentsBelow<TView>(true);
            Instances.assign(views.begin(), views.end());
            Sources = sources;
            init_ = std::move(init);
            for (size_t i = 0; i < Sources.size(); ++i)
            {
                if (i == Instances.size())
                    return Log::Error(fmt::format("Pool overflow: {0}/{1} in {2} {1}", Sources.size(), Instances.size(),
                                                  root.ToText()));
                Instances[i]->SetActive(true);
                init_(Sources[i], *Instances[i]);
            }
            for (size_t i = Sources.size(); i < Instances.size(); ++i)
                if (initOver)
                    initOver(*Instances[i]);
                else
                    Instances[i]->SetActive(false);
        }

        // The first view that fits, hidden or not; else a new one for a new entry, which the caller shows.
        TView& GetAdd(const std::function<bool(TView&)>& filter, const std::function<TModel()>& add,
                      const Initer& initNew = nullptr)
        {
            for (const auto& view : Instances)
                if (view && filter(*view))
                    return *view;
            auto& view = *create_();
            Sources.push_back(add());
            Instances.push_back(&view);
            (initNew ? initNew : init_)(Sources.back(), view);
            return view;
        }

        void Hide()
        {
            for (auto view = Instances.rbegin(); view != Instances.rend(); ++view)
                if (*view)
                    (*view)->SetActive(false);
        }

        void Clear()
        {
            for (const auto& view : std::exchange(Instances, {}))
                if (view)
                    view->DestroyObject();
        }

        // The views of the list that was shown last, hidden or not.
        void ForAllActive(const std::function<void(TView&)>& action) const
        {
            for (size_t i = 0; i < std::min(Sources.size(), Instances.size()); ++i)
                if (Instances[i])
                    action(*Instances[i]);
        }

        // Fills the row up to a length with views that stand for nothing.
        void AddFake(size_t max, const std::function<void(TView&)>& action = nullptr)
        {
            for (size_t i = Sources.size(); i < max; ++i)
            {
                auto& view = ViewAt(i);
                view.SetActive(true);
                if (action)
                    action(view);
            }
        }

    private:
        // One that was destroyed is made anew.
        TView& ViewAt(size_t index)
        {
            if (index == Instances.size())
                Instances.emplace_back();
            if (!Instances[index])
                Instances[index] = create_();
            return *Instances[index];
        }

        Maker create_;
        Initer init_;
    };
}
