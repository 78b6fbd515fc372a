/*
 * Reads the description of an animator into a plan that AnimatorLayer then plays. Load fails only
 * if the description itself cannot be read; PlanReader reports other faults with file and line,
 * leaves out the faulty item and goes on. It fills the plan from the top down: parameters, then
 * layers, their states, and the transitions with their conditions. The parameters have to come
 * first, because conditions are checked against them.
 */
#include "platform/animation/AnimatorPlan.h"

#include <charconv>

#include <fmt/format.h>

#include "base/Records.h"
#include "platform/files/EngineLog.h"
#include "platform/scenes/DataFile.h"
#include "platform/scenes/TemplateValues.h"

namespace Trelvane::Platform
{
    RECORDS(AnimatorPlan, AnimatorPlan::Way, AnimatorPlan::State, AnimatorPlan::Layer)

    namespace
    {
        // The whole text has to be a number: for "1.5x" reading stops at the x, short of the end,
        // and the fault is thrown.
        float ReadNumber(std::string_view text, int line)
        {
            float number = 0;
            const auto* end = text.data() + text.size();
            if (text.empty() || std::from_chars(text.data(), end, number).ptr != end)
                throw TemplateFault{line, fmt::format("'{}' is not a number", text)};
            return number;
        }

        // The parts are views into text, which must outlive them. They are not trimmed, but blank
        // ones are dropped: "Open, not IsLocked" split at commas gives "Open" and " not IsLocked",
        // and splitting the latter at spaces gives just "not" and "IsLocked".
        std::vector<std::string_view> Split(std::string_view text, char at)
        {
            std::vector<std::string_view> parts;
            while (!text.empty())
            {
                const auto part = text.substr(0, text.find(at));
                if (part.find_first_not_of(' ') != std::string_view::npos)
                    parts.push_back(part);
                // The last part has no separator after it, so the step is capped at what is left.
                text.remove_prefix(std::min(part.size() + 1, text.size()));
            }
            return parts;
        }

        class PlanReader
        {
        public:
            explicit PlanReader(AnimatorPlan& plan) : plan_(plan) {}

            void Read(const TemplateNode& top)
            {
                plan_.Name = top.Name;
                ReadFields(TypeOf<AnimatorPlan>(), &plan_, top);
                for (const auto& node : top.Children)
                    ReadLayer(node);
                // Only reported: the plan is still handed out, with no layers.
                if (plan_.Layers.empty())
                    Report(top.Line, "there is no layer with states");
            }

        private:
            using Fields = std::vector<TemplateField>;

            void Report(int line, const std::string& text) const
            {
                EngineLog::Error(fmt::format("{}:{}: {}", plan_.File, line, text));
            }

            // Wraps one field, clip or condition at a time, so a fault costs that item and not the
            // rest of its record.
            template <class Action>
            void Guard(Action action)
            {
                try
                {
                    action();
                }
                catch (const TemplateFault& fault)
                {
                    Report(fault.Line, fault.Text);
                }
            }

            void ReadFields(const Type& type, void* record, const TemplateNode& node)
            {
                for (const auto& field : node.Fields)
                    Guard([&] { values_.ReadRecordField(type, record, field.Name, field.Value); });
            }

            void ReadLayer(const TemplateNode& node)
            {
                AnimatorPlan::Layer layer;
                layer.Name = node.Name;
                ReadFields(TypeOf<AnimatorPlan::Layer>(), &layer, node);
                for (const auto& child : node.Children)
                    if (child.Name == "Any")
                        layer.AnyWays = ReadWays(child);
                    else
                        layer.States.push_back(ReadState(child));
                const auto check = [&](const TemplateNode& state)
                {
                    for (const auto& way : state.Children)
                        if (!layer.Find(way.Name))
                            Report(way.Line, fmt::format("there is no state {}", way.Name));
                };
                std::ranges::for_each(node.Children, check);
                // AnimatorLayer begins with the first state of its layer, so a layer without one
                // must not get into the plan.
                if (layer.States.empty())
                    Report(node.Line, fmt::format("the layer {} has no states", layer.Name));
                else
                    plan_.Layers.push_back(std::move(layer));
            }

            AnimatorPlan::State ReadState(const TemplateNode& node)
            {
                AnimatorPlan::State state;
                state.Name = node.Name;
                ReadFields(TypeOf<AnimatorPlan::State>(), &state, node);
                for (const auto& [number, clip] : state.Clips)
                    Guard([&] { state.Mixed.emplace_back(ReadNumber(number, node.Line), clip); });
                // AnimatorLayer::Mix needs rising numbers. Clips has texts as keys, so the order
                // is made here from the parsed values, where 2 comes before 10.
                std::ranges::sort(state.Mixed);
                state.Ways = ReadWays(node);
                // The fields are kept as text; each layer reads them when it creates its own
                // behaviours, because the values are read for the animator's object.
                for (const auto& component : node.Components)
                    if (const auto* known = StateBehaviourClass::Find(component.Name))
                        state.Behaviours.push_back({known, component.Fields});
                    else
                        Report(component.Line, fmt::format("there is no behaviour {}", component.Name));
                return state;
            }

            std::vector<AnimatorPlan::Way> ReadWays(const TemplateNode& node)
            {
                std::vector<AnimatorPlan::Way> ways;
                for (const auto& child : node.Children)
                {
                    AnimatorPlan::Way way;
                    way.To = child.Name;
                    ReadFields(TypeOf<AnimatorPlan::Way>(), &way, child);
                    for (const auto part : Split(way.When, ','))
                        Guard([&] { way.Conditions.push_back(ReadCondition(part, child.Line)); });
                    // With neither, IsOpen would hold at every step and the state would be left at
                    // once, so such a transition is dropped.
                    if (way.Conditions.empty() && !way.At)
                        Report(child.Line, fmt::format("nothing leads to {}: it needs When or At", way.To));
                    else
                        ways.push_back(std::move(way));
                }
                return ways;
            }

            // One word asks that a parameter is set, "not" and a word that it is 0, and three
            // words compare it with a number. For "Speed > 1" the sign is found at place 1 of
            // "<>=", which picks Greater from the array, with 1 as the value.
            AnimatorPlan::Condition ReadCondition(std::string_view text, int line) const
            {
                using enum AnimatorPlan::ETest;
                const auto words = Split(text, ' ');
                if (words.size() == 1)
                    return {Known(words[0], line), Is, 0};
                if (words.size() == 2 && words[0] == "not")
                    return {Known(words[1], line), Not, 0};
                const auto test = words.size() == 3 ? std::string_view("<>=").find(words[1]) : std::string_view::npos;
                if (test == std::string_view::npos)
                    throw TemplateFault{line, fmt::format("'{}' is no condition: Open, not Open, Speed > 1", text)};
                return {Known(words[0], line), std::array{Less, Greater, Equal}[test], ReadNumber(words[2], line)};
            }

            // Throws for a name that the plan does not declare, so a misspelt parameter is
            // reported when the plan is loaded rather than read as 0 while it plays.
            AnimatorName Known(std::string_view name, int line) const
            {
                const std::string text(name);
                if (std::ranges::find(plan_.Triggers, text) == plan_.Triggers.end() && !plan_.Bools.contains(text) &&
                    !plan_.Ints.contains(text) && !plan_.Floats.contains(text))
                    throw TemplateFault{line, fmt::format("there is no parameter {}", name)};
                return text;
            }

            AnimatorPlan& plan_;
            // TemplateValues needs an object, and a plan belongs to none, so an empty template
            // serves. It must stay declared before values_, which is built from it.
            Ref<Object> nowhere_ = Object::CreateTemplate("");
            TemplateValues values_{*nowhere_};
        };
    }

    Result<Ref<AnimatorPlan>> AnimatorPlan::Load(const ResourceFile& file)
    {
        const auto described = ReadDescription(file);
        if (!described)
            return Failure{described.Error()};
        auto plan = MakeRef<AnimatorPlan>();
        // Set before reading, because Report puts it in front of each message.
        plan->File = file.Whole();
        PlanReader(*plan).Read(*described);
        return plan;
    }

    // Null if there is none; of two states with the same name, the first is found. The pointer
    // leads into States, so it holds only as long as that list is left unchanged.
    const AnimatorPlan::State* AnimatorPlan::Layer::Find(std::string_view name) const
    {
        const auto found = std::ranges::find(States, name, &State::Name);
        return found == States.end() ? nullptr : &*found;
    }

    // Triggers and flags are both tested with Is, so only this list tells which parameters a
    // transition has to reset when it is taken.
    bool AnimatorPlan::HasTrigger(AnimatorName name) const
    {
        return std::ranges::any_of(Triggers, [&](const std::string& trigger) { return AnimatorName(trigger) == name; });
    }
}
