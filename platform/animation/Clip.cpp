/*
 * Turns the description of a clip into curves and timed calls, and tells for a moment of play
 * where the clip stands, how far the figure has gone and which calls are due. The reader takes
 * length and looping first, wherever they stand in the file, because the smoothing needs them;
 * then the fields of each node become tracks. Times given to Place, WayAt and MakeCalls count on
 * over all rounds. ClipOrStandIn gives its caller a clip even where none can be loaded.
 */
#include "platform/animation/Clip.h"

#include <charconv>

#include <fmt/format.h>

#include "platform/files/EngineLog.h"
#include "platform/objects/Object.h"
#include "platform/scenes/DataFile.h"
#include "platform/scenes/TemplateValues.h"

namespace Trelvane::Platform
{
    namespace
    {
        float ReadTime(const std::string& text, int line)
        {
            float time = 0;
            const auto* end = text.data() + text.size();
            // from_chars stops at the first character that it cannot use, so "1.5s" leaves a rest
            // and is refused. An empty text leaves none and needs its own test.
            if (std::from_chars(text.data(), end, time).ptr != end || text.empty() || time < 0)
                throw TemplateFault{line, fmt::format("'{}' is not a moment: {{0 = ..., 1.5 = ...}}", text)};
            return time;
        }

        // Makes the curve pass its keys without going beyond them. At the ends it rests, or goes on into the next
        // round.
        void Smoothen(Curve& curve, float length, bool isLoop)
        {
            auto& keys = curve.Keys;
            const auto slope = [](const CurveKey& a, const CurveKey& b)
            { return b.Time > a.Time ? (b.Value - a.Value) / (b.Time - a.Time) : 0; };
            // The harmonic mean leans to the flatter side: slopes of 1 and 3 give 1.5, not 2.
            // Where the signs differ or one slope is 0, the key is a peak, a dip or the edge of a
            // level stretch, and is passed flat.
            const auto through = [](float before, float after)
            { return before * after <= 0 ? 0 : 2 * before * after / (before + after); };
            for (size_t i = 1; i + 1 < keys.size(); ++i)
                keys[i].In = keys[i].Out = through(slope(keys[i - 1], keys[i]), slope(keys[i], keys[i + 1]));
            // With keys at both 0 and the length, the first and the last key of a loop are the
            // same moment, so they share one slope, made of the last and the first stretch.
            if (isLoop && keys.size() > 2 && keys.front().Time == 0 && keys.back().Time == length)
                keys.front().Out = keys.back().In =
                    through(slope(keys[keys.size() - 2], keys.back()), slope(keys[0], keys[1]));
        }

        class ClipReader
        {
        public:
            ClipReader(Clip& clip, std::string file) : clip_(clip), file_(std::move(file)) {}

            void Read(const TemplateNode& top)
            {
                clip_.Name = top.Name;
                for (const auto& field : top.Fields)
                    Guard(field,
                          [&]
                          {
                              if (field.Name == "Length")
                                  values_.Read(TypeOf<float>(), &clip_.Length, field.Value);
                              else if (field.Name == "IsLoop")
                                  values_.Read(TypeOf<bool>(), &clip_.IsLoop, field.Value);
                              else if (field.Name == "IsShared")
                                  values_.Read(TypeOf<bool>(), &clip_.IsShared, field.Value);
                          });
                // Place, WayAt and MakeCalls divide by the length, so it must stay above 0.
                clip_.Length = std::max(clip_.Length, 0.001f);
                ReadNode(top, "");
                std::ranges::stable_sort(clip_.Events, {}, &ClipEvent::Time);
            }

        private:
            template <class Action>
            void Guard(const TemplateField& field, Action action)
            {
                // A fault is logged and the reading goes on with the next field. A faulty track is
                // left out whole, since it is added only after ReadTrack returns; events read
                // before a faulty one stay.
                try
                {
                    action();
                }
                catch (const TemplateFault& fault)
                {
                    EngineLog::Error(fmt::format("{}:{}: {}: {}", file_, fault.Line, field.Name, fault.Text));
                }
            }

            // The path grows with the depth: empty at the top, then "Body", then "Body/Arm".
            // Events and Way are special only at the top; further down such names are tracks like
            // others.
            void ReadNode(const TemplateNode& node, const std::string& path)
            {
                for (const auto& field : node.Fields)
                    if (!path.empty() || (field.Name != "Length" && field.Name != "IsLoop" && field.Name != "IsShared"))
                        Guard(field,
                              [&]
                              {
                                  if (path.empty() && field.Name == "Events")
                                      ReadEvents(field.Value);
                                  else if (path.empty() && field.Name == "Way")
                                      clip_.Way = ReadCurves(field.Value, 3, false);
                                  else
                                      clip_.Tracks.push_back({path, field.Name, ReadTrack(field)});
                              });
                for (const auto& child : node.Children)
                    ReadNode(child, path.empty() ? child.Name : path + "/" + child.Name);
            }

            void ReadEvents(const TemplateValue& value)
            {
                for (size_t i = 0; i < value.Items.size(); ++i)
                {
                    const auto& item = value.Items[i];
                    ClipEvent event{ReadTime(value.Names[i], item.Line), item.Text};
                    // Number stays empty without an argument, and MakeCalls tells the two forms of
                    // a call apart by that: Opened(3) sends 3, Creak sends nothing along.
                    if (!item.Items.empty())
                        values_.Read(TypeOf<int>(), &event.Number.emplace(), item.Items[0]);
                    clip_.Events.push_back(std::move(event));
                }
            }

            std::vector<Curve> ReadTrack(const TemplateField& field) const
            {
                if (field.Name == "Active")
                    return {ReadSwitch(field.Value)};
                const bool isPlace = field.Name == "Position" || field.Name == "Angles" || field.Name == "Scale";
                return ReadCurves(field.Value, isPlace ? 3 : 1, true);
            }

            std::vector<Curve> ReadCurves(const TemplateValue& value, size_t count, bool isSmooth) const
            {
                std::vector<Curve> curves(count);
                for (size_t i = 0; i < value.Items.size(); ++i)
                {
                    const auto& item = value.Items[i];
                    const float time = ReadTime(value.Names[i], item.Line);
                    // Each moment must be later than the last, or the straight slopes below would
                    // divide by 0. The first curve speaks for all, as each item adds a key to
                    // every one.
                    if (!curves[0].Keys.empty() && time <= curves[0].Keys.back().Time)
                        throw TemplateFault{item.Line, "the moments are not in their order"};
                    if (count > 1 && item.Items.size() != count)
                        throw TemplateFault{item.Line, fmt::format("{} numbers belong here", count)};
                    for (size_t n = 0; n < count; ++n)
                    {
                        CurveKey key{time};
                        values_.Read(TypeOf<float>(), &key.Value, count > 1 ? item.Items[n] : item);
                        curves[n].Keys.push_back(key);
                    }
                }
                if (curves[0].Keys.empty())
                    throw TemplateFault{value.Line, "values at their moments belong here: {0 = ..., 1.5 = ...}"};
                // Slopes need the neighbours of a key, so they wait until all keys are there.
                // Without smoothing, both ends of a stretch get its own slope: from 0 to 3 within
                // 2 seconds, 1.5 each.
                for (auto& curve : curves)
                    if (isSmooth)
                        Smoothen(curve, clip_.Length, clip_.IsLoop);
                    else
                        for (size_t i = 1; i < curve.Keys.size(); ++i)
                            curve.Keys[i - 1].Out = curve.Keys[i].In = (curve.Keys[i].Value - curve.Keys[i - 1].Value) /
                                                                       (curve.Keys[i].Time - curve.Keys[i - 1].Time);
                return curves;
            }

            // On or off, with nothing in between.
            Curve ReadSwitch(const TemplateValue& value) const
            {
                Curve curve;
                for (size_t i = 0; i < value.Items.size(); ++i)
                {
                    bool isOn = false;
                    values_.Read(TypeOf<bool>(), &isOn, value.Items[i]);
                    const float time = ReadTime(value.Names[i], value.Items[i].Line);
                    // Repeats the old value just before the new one, so that it holds until then:
                    // {0 = true, 1 = false} gives 1 at 0, 1 at 0.9999 and 0 at 1.
                    if (!curve.Keys.empty())
                        curve.Keys.push_back({time - 0.0001f, curve.Keys.back().Value});
                    curve.Keys.push_back({time, isOn ? 1.0f : 0.0f});
                }
                return curve;
            }

            Clip& clip_;
            std::string file_;
            // values_ is built upon this object, and members are made in the order of their
            // declaration, so this one must stay above it.
            Ref<Object> nowhere_ = Object::CreateTemplate("");
            TemplateValues values_{*nowhere_};
        };
    }

    Result<Ref<Clip>> Clip::Load(const ResourceFile& file)
    {
        const auto described = ReadDescription(file);
        if (!described)
            return Failure{described.Error()};
        auto clip = MakeRef<Clip>();
        ClipReader(*clip, file.Whole()).Read(*described);
        return clip;
    }

    float Clip::Place(double seconds) const
    {
        // Rounding down, not towards 0, also brings times before the start into the round: with a
        // length of 1.5, 3.5 becomes 0.5 and -0.5 becomes 1. Without a loop the time stops at the
        // nearer end.
        const auto length = static_cast<double>(Length);
        return static_cast<float>(IsLoop ? seconds - std::floor(seconds / length) * length
                                         : std::clamp(seconds, 0.0, length));
    }

    Vector3 Clip::WayAt(double seconds) const
    {
        if (Way.size() < 3)
            return {};
        const auto at = [this](float time) { return Vector3{Way[0].At(time), Way[1].At(time), Way[2].At(time)}; };
        // Each whole round adds the full way, so the figure does not jump back at the seam. With a
        // way of 3 in 1.5 seconds, 3.5 seconds are two rounds, which make 6, and 1 more: 7.
        const auto rounds = IsLoop ? std::floor(seconds / static_cast<double>(Length)) : 0;
        return (at(Length) - at(0)) * static_cast<float>(rounds) + at(Place(seconds));
    }

    void Clip::MakeCalls(Object& object, double from, double to) const
    {
        if (Events.empty())
            return;
        // A call may destroy the object, so the link is tested again before each event.
        const Link<Object> target(&object);
        const auto call = [&](const ClipEvent& event)
        {
            try
            {
                if (event.Number)
                    target->Send(event.Operation, *event.Number);
                else
                    target->Send(event.Operation);
            }
            catch (...)
            {
                EngineLog::Exception(fmt::format("{} in the clip {}", event.Operation, Name));
            }
        };
        const auto length = static_cast<double>(Length);
        // Begins in the round in which `from` lies and goes on until a round would start after
        // `to`. With a length of 1.5 and an event at 0.2, the stretch from 1.4 to 1.8 passes over
        // 0.2 and makes the call at 1.7, in the second round. Where `to` lies before `from`, as in
        // backward play, nothing is called.
        double round = IsLoop ? std::max(std::floor(from / length), 0.0) : 0;
        do
            for (const auto& event : Events)
                if (const double at = round * length + static_cast<double>(event.Time); at > from && at <= to && target)
                    call(event);
        while (IsLoop && ++round * length <= to);
    }

    Ref<const Clip> ClipOrStandIn(const std::string& path, const Object& object, float seconds)
    {
        if (!path.empty() && Resources::Exists<Clip>(path))
            if (auto clip = Resources::Load<Clip>(path))
                return clip;
        auto clip = MakeRef<Clip>();
        clip->Name = path;
        clip->Length = std::max(seconds, 0.001f);
        if (path.empty())
            return clip;
        EngineLog::Once(ELogLevel::Warning, "there is no clip " + path);
        for (const auto* listener : object.GetComponents<IClipListener>())
            for (auto event : listener->EventsOf(path))
            {
                event.Time *= clip->Length;
                clip->Events.push_back(std::move(event));
            }
        std::ranges::stable_sort(clip->Events, {}, &ClipEvent::Time);
        return clip;
    }
}
