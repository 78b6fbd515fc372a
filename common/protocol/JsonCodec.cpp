/*
 * Converts between typed values and JSON text with RapidJSON. For writing, an Encoder drives a
 * JsonOut, which turns each call into a key and a value on a RapidJSON writer that fills a buffer.
 * For reading, the whole text is first parsed into a document, then a Decoder walks it through
 * JsonIn, a light view of one node. Those views point into the document and are valid only while
 * it exists.
 */
#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

// Must come before the RapidJSON headers: it switches on their std::string overloads, which Text
// relies on.
#define RAPIDJSON_HAS_STDSTRING 1
#include <rapidjson/document.h>
#include <rapidjson/error/en.h>
#include <rapidjson/prettywriter.h>
#include <rapidjson/stringbuffer.h>

#include "base/Base64.h"
#include "common/protocol/Decoder.h"
#include "common/protocol/Encoder.h"
#include "common/protocol/WholeJson.h"

namespace Trelvane::Common::Codec
{
    namespace
    {
        // The output side of an Encoder. Each value writes its key first; the two Key overloads
        // tell a member's text name from a list index.
        template <class Writer>
        class JsonOut
        {
        public:
            explicit JsonOut(Writer& writer) : writer_(writer) {}

            template <class Name>
            void Bool(const Name& name, bool value)
            {
                Key(name);
                writer_.Bool(value);
            }

            // The width flag is ignored, since a JSON number has the same form for every size.
            template <class Name>
            void Integer(const Name& name, int64_t value, bool)
            {
                Key(name);
                writer_.Int64(value);
            }

            // The shortest digits that read back as the same number, with a point also in a whole one.
            template <class Name, class Number>
            void Real(const Name& name, Number value)
            {
                Key(name);
                // JSON has no number for these, so they go out as strings, the same three words
                // that JsonIn accepts for a double.
                if (!std::isfinite(value))
                    return void(writer_.String(std::isnan(value) ? "NaN" : value > 0 ? "Infinity" : "-Infinity"));
                char digits[40];
                // Two characters are held back for the ending added below. Number stays float for
                // a float, so 0.1f gives 0.1 and not the longer digits of its double.
                auto* end = std::to_chars(digits, digits + sizeof(digits) - 2, value).ptr;
                // 3 becomes 3.0, while 0.5 and 1e+22 already show that they are real and stay as
                // they are.
                if (std::string_view(digits, end).find_first_of(".e") == std::string_view::npos)
                {
                    *end++ = '.';
                    *end++ = '0';
                }
                // Written raw, because the writer's own Double would format the number again.
                writer_.RawValue(digits, static_cast<size_t>(end - digits), rapidjson::kNumberType);
            }

            template <class Name>
            void Text(const Name& name, const std::string& value)
            {
                Key(name);
                writer_.String(value);
            }

            template <class Name>
            void Bytes(const Name& name, const std::vector<uint8_t>& value)
            {
                Text(name, ToBase64(value));
            }

            template <class Name>
            void Date(const Name& name, DateTime value)
            {
                Text(name, value.ToText());
            }

            template <class Name>
            void Null(const Name& name)
            {
                Key(name);
                writer_.Null();
            }

            template <class Name>
            void BeginObject(const Name& name)
            {
                Key(name);
                writer_.StartObject();
            }

            template <class Name>
            void BeginList(const Name& name)
            {
                Key(name);
                writer_.StartArray();
            }

            void EndObject() { writer_.EndObject(); }
            void EndList() { writer_.EndArray(); }

        private:
            // The length is passed along because a view need not end in a null character.
            void Key(std::string_view name) { writer_.Key(name.data(), static_cast<unsigned>(name.size())); }
            void Key(size_t) {} // items of a list, and the root, have no names

            Writer& writer_;
        };

        // The input side for a Decoder. Each Get returns false and leaves the target unchanged
        // when the node does not hold a fitting value.
        class JsonIn
        {
        public:
            explicit JsonIn(const rapidjson::Value& value) : value_(value) {}

            bool IsNull() const { return value_.IsNull(); }
            bool IsObject() const { return value_.IsObject(); }
            bool IsList() const { return value_.IsArray(); }

            bool Get(bool& value) const
            {
                if (value_.IsBool())
                    value = value_.GetBool();
                return value_.IsBool();
            }

            bool Get(int64_t& value) const
            {
                // 3.0 is refused, as RapidJSON stores it as a double; so is a whole number outside
                // the int64_t range.
                if (value_.IsInt64())
                    value = value_.GetInt64();
                return value_.IsInt64();
            }

            bool Get(double& value) const
            {
                // Whole numbers are accepted too, so 3 reads as 3.0.
                if (value_.IsNumber())
                    value = value_.GetDouble();
                else if (value_ == "NaN")
                    value = std::numeric_limits<double>::quiet_NaN();
                else if (value_ == "Infinity" || value_ == "-Infinity")
                    value = value_.GetString()[0] == '-' ? -HUGE_VAL : HUGE_VAL;
                else
                    return false;
                return true;
            }

            bool Get(std::string& value) const
            {
                if (value_.IsString())
                    value.assign(value_.GetString(), value_.GetStringLength());
                return value_.IsString();
            }

            bool Get(std::vector<uint8_t>& value) const
            {
                std::string text;
                // A node that is no string and a string that is not Base64 both end as nullopt.
                auto bytes = Get(text) ? FromBase64(text) : std::nullopt;
                if (bytes)
                    value = std::move(*bytes);
                return bytes.has_value();
            }

            bool Get(DateTime& value) const
            {
                std::string text;
                const auto moment = Get(text) ? DateTime::Parse(text) : std::nullopt;
                if (moment)
                    value = *moment;
                return moment.has_value();
            }

            bool GetTypeName(std::string_view& name) const
            {
                // The node must be an object, so check IsObject first; FindMember asserts on other
                // kinds.
                const auto member = value_.FindMember("$type");
                if (member == value_.MemberEnd() || !member->value.IsString())
                    return false;
                // The view points at characters held by the document, not at a copy.
                name = {member->value.GetString(), member->value.GetStringLength()};
                return true;
            }

            template <class Visit>
            bool EachMember(Visit visit) const
            {
                // Needs an object. The first visit that returns false ends the walk and makes the
                // result false; an empty object gives true.
                for (const auto& member : value_.GetObject())
                    if (!visit(std::string_view(member.name.GetString(), member.name.GetStringLength()),
                               JsonIn(member.value)))
                        return false;
                return true;
            }

            template <class Visit>
            bool EachItem(Visit visit) const
            {
                // Needs a list, and stops at the first false in the same way.
                for (const auto& item : value_.GetArray())
                    if (!visit(JsonIn(item)))
                        return false;
                return true;
            }

        private:
            const rapidjson::Value& value_;
        };

        template <class Writer>
        std::string WriteWith(const Type& type, const void* value, ETypeNames names, bool withZeros = false)
        {
            rapidjson::StringBuffer buffer;
            Writer writer(buffer);
            JsonOut<Writer> out(writer);
            // The root gets an index as its name, which selects the Key overload that writes
            // nothing; a text name would put a key outside any object.
            Encoder(out, names, withZeros).Write(size_t(0), type, value);
            return {buffer.GetString(), buffer.GetSize()};
        }
    }

    std::string WriteJson(const Type& type, const void* value, ETypeNames names, bool isIndented)
    {
        // The two writers are different types, so the choice picks one of two instantiations.
        // Members that are zero are left out in both.
        return isIndented ? WriteWith<rapidjson::PrettyWriter<rapidjson::StringBuffer>>(type, value, names)
                          : WriteWith<rapidjson::Writer<rapidjson::StringBuffer>>(type, value, names);
    }

    std::string WriteWholeJson(const Type& type, const void* value)
    {
        // Compact, with the type name in every record and zero members kept.
        return WriteWith<rapidjson::Writer<rapidjson::StringBuffer>>(type, value, ETypeNames::EveryObject, true);
    }

    std::optional<Failure> ReadJson(std::string_view text, const Type& type, void* value)
    {
        // Iterative parsing keeps deeply nested text from using up the call stack while it is
        // parsed. Full precision makes the shortest digits written by Real read back as the same
        // double. Invalid UTF-8 is an error, while comments and trailing commas are allowed.
        constexpr auto Flags = rapidjson::kParseIterativeFlag | rapidjson::kParseFullPrecisionFlag |
                               rapidjson::kParseValidateEncodingFlag | rapidjson::kParseCommentsFlag |
                               rapidjson::kParseTrailingCommasFlag;
        rapidjson::Document document;
        document.Parse<Flags>(text.data(), text.size());
        if (document.HasParseError())
        {
            const auto line = 1 + std::count(text.begin(), text.begin() + document.GetErrorOffset(), '\n');
            return Failure{"line " + std::to_string(line) + ": " + GetParseError_En(document.GetParseError())};
        }
        return Decoder<JsonIn>().Read(JsonIn(document), type, value);
    }
}
