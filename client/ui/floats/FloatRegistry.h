/*
 * Keeps at most one widget for each target, in maps that the callers own and pass in. GetOrCreate
 * fills an entry, Find reads it, and Remove and ForgetDead destroy widgets and drop their entries.
 * Creating needs OuterCanvases to be there already.
 */
#pragma once

#include "client/ui/OuterCanvases.h"
#include "client/ui/floats/UIImages.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    // What the float layer does alike with the widgets of every kind.
    struct FloatRegistry
    {
        template <class Widget>
        using Of = UIImages::Registry<Widget>;

        template <class Widget>
        static Widget* Find(const Of<Widget>& widgets, const Transform& target)
        {
            // A lookup by find adds no entry, as operator[] would. Null means either an unknown
            // target or a widget that is gone.
            const auto found = widgets.find(&target.GetTransform());
            return found == widgets.end() ? nullptr : found->second.Get();
        }

        template <class Widget>
        static Widget& Create(const Widget& original)
        {
            return *Clone(&original, {.Parent = &OuterCanvases::I->ButtonsCanvas->GetObject()});
        }

        // A widget that has destroyed itself is replaced.
        template <class Widget>
        static Widget& GetOrCreate(Of<Widget>& widgets, const Transform& target, const Widget& original)
        {
            // A new target gets an empty entry here, so it takes the same path as one whose widget
            // is gone; through the reference the new widget lands in that entry.
            auto& widget = widgets[&target.GetTransform()];
            if (!widget)
                widget = &Create(original);
            return *widget;
        }

        template <class Widget>
        static void Remove(Of<Widget>& widgets, const Transform& target)
        {
            // The entry leaves the map before its widget is destroyed. For an unknown target
            // extract gives an empty node, of which mapped() must not be asked.
            if (const auto entry = widgets.extract(&target.GetTransform()); entry && entry.mapped())
                entry.mapped()->DestroyObject();
        }

        // A widget goes with its target.
        template <class Widget>
        static void ForgetDead(Of<Widget>& widgets)
        {
            std::erase_if(widgets,
                          [](const auto& entry)
                          {
                              if (!entry.first && entry.second)
                                  entry.second->DestroyObject();
                              return !entry.first || !entry.second;
                          });
        }
    };
}
