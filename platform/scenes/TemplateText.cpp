/*
 * Parses indented text into a tree of nodes and collects errors with their lines. Parser takes one
 * line after another, compares its indent with a stack of open nodes and moves finished nodes into
 * their parents. Cursor reads the names, values and brackets inside a line, which runs on over
 * newlines while a bracket is open. Both report trouble by throwing Fault, which Parse turns into
 * an error before it goes on with the next line, so one bad line doesn't cost the rest of the
 * text.
 */
#include "platform/scenes/TemplateText.h"

#include <charconv>
#include <stdexcept>

#include <fmt/format.h>

#include "base/Utf8.h"
#include "platform/files/Files.h"
#include "platform/scenes/Resources.h"

namespace Trelvane::Platform
{
    namespace
    {
        using EShape = TemplateValue::EShape;

        struct Fault
        {
            int Line;
            std::string Text;
        };

        // Reads the parts of one line, which goes on as long as a bracket is open.
        class Cursor
        {
        public:
            Cursor(std::string_view text, int line) : rest_(text), line_(line) {}

            int Line() const { return line_; }
            std::string_view Rest() const { return rest_; }

            void EndLine()
            {
                // Without a newline find gives npos, which min cuts to the length of the rest, so
                // a last line that just stops leaves rest_ empty. After a fault this drops what
                // remains of the line; one broken off inside brackets resumes below the line where
                // the cursor stopped.
                rest_.remove_prefix(std::min(rest_.find('\n'), rest_.size()));
                rest_.remove_prefix(rest_.empty() ? 0 : 1);
                ++line_;
            }

            bool AtEnd()
            {
                // Asking moves the cursor past blanks and remarks. Inside brackets Skip passes
                // newlines too, so there the end means the end of the text.
                Skip();
                return rest_.empty() || (depth_ == 0 && rest_[0] == '\n');
            }

            bool Take(char sign)
            {
                // Nothing but blanks and remarks is consumed when another sign stands here, so a
                // caller can try several in turn.
                if (AtEnd() || rest_[0] != sign)
                    return false;
                rest_.remove_prefix(1);
                return true;
            }

            std::string Word()
            {
                if (AtEnd())
                    throw Fault{line_, "the line ends too early"};
                // Names come through here as well as values, so a quoted name may hold blanks,
                // brackets or '='.
                if (rest_[0] == '"')
                    return Quoted();
                // A slash doesn't end a word, as paths like Header/Close need it. A remark right
                // behind a word therefore needs a blank before it: "5//x" is one word.
                const auto length = std::min(rest_.find_first_of(" \t\r\n,()[]{}=\""), rest_.size());
                // The next sign is one of those that end words, for example a stray ')'. Throwing
                // here also keeps the loop in Items from standing still.
                if (length == 0)
                    throw Fault{line_, fmt::format("'{}' is not expected here", rest_[0])};
                const std::string word(rest_.substr(0, length));
                rest_.remove_prefix(length);
                return word;
            }

            bool IsAtName() // with its '=' behind it
            {
                // Looks ahead on a copy, so the cursor itself stays where it was. The signs are
                // checked first because Word would throw on them; a quote that isn't closed still
                // throws from here.
                Cursor ahead = *this;
                if (ahead.AtEnd() || std::string_view("([{,)]}=").find(ahead.rest_[0]) != std::string_view::npos)
                    return false;
                ahead.Word();
                return ahead.Take('=');
            }

            TemplateValue Value()
            {
                TemplateValue value;
                if (AtEnd())
                    throw Fault{line_, "a value is missing"};
                // Taken after AtEnd has skipped ahead, so it is the line where the value begins,
                // even if its brackets close further down.
                value.Line = line_;
                // The place of the opening sign picks its partner: '[' is at 1 in "([{", and ']'
                // is at 1 in ")]}".
                if (const auto kind = std::string_view("([{").find(rest_[0]); kind != std::string_view::npos)
                {
                    value.Shape = EShape::Group;
                    Items(value, ")]}"[kind]);
                    return value;
                }
                value.Shape = rest_[0] == '"' ? EShape::Text : EShape::Word;
                value.Text = Word();
                // The bracket must follow without a blank. "Shop.Select(3)" is a call, while in
                // "Shop.Select (3)" the value ends before the blank. A quoted text is never a
                // call.
                if (value.Shape == EShape::Word && rest_.starts_with('('))
                {
                    value.Shape = EShape::Call;
                    Items(value, ')');
                }
                return value;
            }

        private:
            void Skip()
            {
                while (!rest_.empty())
                {
                    // Stops short of the newline, so that the next turn can count it inside
                    // brackets, or leave it as the end of the line outside them.
                    if (rest_.starts_with("//"))
                        rest_.remove_prefix(std::min(rest_.find('\n'), rest_.size()));
                    else if (rest_[0] == '\n' && depth_ > 0)
                        ++line_, rest_.remove_prefix(1);
                    else if (rest_[0] == ' ' || rest_[0] == '\t' || rest_[0] == '\r')
                        rest_.remove_prefix(1);
                    else
                        return;
                }
            }

            void Items(TemplateValue& value, char end)
            {
                rest_.remove_prefix(1);
                // Raised before the first Take, so that a newline right behind the opening bracket
                // is skipped. After a fault it stays raised, but then the cursor is only used for
                // EndLine, Rest and Line.
                ++depth_;
                while (!Take(end))
                {
                    // With a bracket open this is the end of the text, so the message names the
                    // line of the opening bracket, where the search should start.
                    if (AtEnd())
                        throw Fault{value.Line, fmt::format("'{}' is missing", end)};
                    const bool isNamed = IsAtName();
                    // The empty name keeps Names and Items equally long: (1, X = 2) gives the
                    // names "" and "X". ReadGroup and ReadRecord index both with one number.
                    value.Names.push_back(isNamed ? Word() : "");
                    if (isNamed)
                        Take('=');
                    value.Items.push_back(Value());
                    // The comma may be missing or trail: (1 2) and (1, 2,) both read like (1, 2).
                    Take(',');
                }
                --depth_;
            }

            std::string Quoted()
            {
                std::string text;
                // Starts behind the opening quote. A newline ends the search even inside brackets,
                // so a forgotten quote costs one line and not the rest of the file.
                for (size_t i = 1; i < rest_.size() && rest_[i] != '\n'; ++i)
                {
                    if (rest_[i] == '"')
                    {
                        rest_.remove_prefix(i + 1);
                        return text;
                    }
                    const bool isEscaped = rest_[i] == '\\' && i + 1 < rest_.size();
                    if (isEscaped)
                        ++i;
                    if (isEscaped && rest_[i] == 'u')
                    {
                        text += Sign(rest_.substr(i + 1, 4));
                        i += 4;
                        continue;
                    }
                    text += isEscaped && rest_[i] == 'n' ? '\n' : isEscaped && rest_[i] == 't' ? '\t' : rest_[i];
                }
                throw Fault{line_, "a text without its closing quote"};
            }

            // "ea2d": an icon, or what no keyboard has.
            std::string Sign(std::string_view digits) const
            {
                uint32_t sign = 0;
                const auto read = std::from_chars(digits.data(), digits.data() + digits.size(), sign, 16);
                // At the end of the text substr may return fewer than four signs, and from_chars
                // stops at the first that is no digit. Both leave ptr less than four behind the
                // start.
                if (read.ec != std::errc() || read.ptr != digits.data() + 4)
                    throw Fault{line_, "after \\u come four hexadecimal digits"};
                return ToUtf8(std::u32string(1, static_cast<char32_t>(sign)));
            }

            std::string_view rest_;
            int line_;
            int depth_ = 0; // of open brackets
        };

        class Parser
        {
        public:
            Parser(std::string_view text, const std::string& file) : rest_(text), file_(file) {}

            TemplateText Parse()
            {
                while (!rest_.empty())
                {
                    // Counts signs, so a tab weighs as much as one blank: a line behind four
                    // blanks lies deeper than one behind a single tab.
                    const auto indent = std::min(rest_.find_first_not_of(" \t"), rest_.size());
                    // A new cursor for each line starts with no open brackets, whatever a fault on
                    // the line before left behind.
                    Cursor cursor(rest_, line_);
                    try
                    {
                        // Blank lines and pure remarks never get to ReadLine, so their indent
                        // closes nothing.
                        if (!cursor.AtEnd())
                            ReadLine(cursor, indent);
                        if (!cursor.AtEnd())
                            throw Fault{cursor.Line(), fmt::format("'{}' is not expected here", cursor.Rest()[0])};
                    }
                    catch (const Fault& fault)
                    {
                        result_.Errors.push_back(fmt::format("{}:{}: {}", file_, fault.Line, fault.Text));
                    }
                    cursor.EndLine();
                    rest_ = cursor.Rest();
                    line_ = cursor.Line();
                }
                // Nodes reach the result through Close alone, so those still open at the end must
                // go the same way, the innermost first.
                while (!open_.empty())
                    Close();
                // Moves the result out of the member, so a Parser is good for one Parse.
                return std::move(result_);
            }

        private:
            struct Level
            {
                size_t Indent;
                bool IsComponent;
                TemplateNode Node;
            };

            void ReadLine(Cursor& cursor, size_t indent)
            {
                // Lines at the same depth or deeper are finished. With nodes open at 0, 4 and 8, a
                // line at 4 closes those at 8 and 4 and belongs to the one at 0.
                while (!open_.empty() && open_.back().Indent >= indent)
                    Close();
                const int line = cursor.Line();
                const bool isComponent = cursor.Take('+');
                // A line that begins with a name and '=' opens no node. Its fields go to the
                // innermost one still open, so the indent decides whether a component or its
                // object gets them.
                if (!isComponent && cursor.IsAtName())
                {
                    if (open_.empty())
                        throw Fault{line, "a field without its object"};
                    return ReadFields(cursor, open_.back().Node);
                }
                if (open_.empty() ? isComponent : open_.back().IsComponent)
                    throw Fault{line,
                                open_.empty() ? "a component without its object" : "a component holds only fields"};
                // Opened before the name and fields are read, so after a fault in them the deeper
                // lines still find their parent. The reference below holds because nothing is
                // pushed to open_ until the fields are done.
                open_.push_back({indent, isComponent, {}});
                auto& node = open_.back().Node;
                node.Line = line;
                node.Name = cursor.Word();
                ReadFields(cursor, node);
            }

            static void ReadFields(Cursor& cursor, TemplateNode& node)
            {
                while (cursor.IsAtName())
                {
                    auto name = cursor.Word();
                    cursor.Take('=');
                    node.Fields.push_back({std::move(name), cursor.Value()});
                }
            }

            void Close()
            {
                // Taken off the stack first, so that open_.back() below is the parent and no
                // longer the node itself.
                auto level = std::move(open_.back());
                open_.pop_back();
                auto& list = open_.empty()       ? result_.Objects
                             : level.IsComponent ? open_.back().Node.Components
                                                 : open_.back().Node.Children;
                list.push_back(std::move(level.Node));
            }

            std::string_view rest_;
            // Only a reference: the string has to outlive the parser.
            const std::string& file_;
            int line_ = 1;
            std::vector<Level> open_;
            TemplateText result_;
        };
    }

    Result<TemplateText> TemplateText::Read(std::string_view path, std::string_view ending)
    {
        const auto file = Resources::Find(path, ending);
        if (!file)
            return Failure{"it is absent"};
        const auto text = Files::ReadText(file->File);
        if (!text)
            return Failure{text.Error()};
        // Errors in the text don't make this a Failure; they travel in the result beside the nodes
        // that could be read.
        return Parse(*text, file->Whole());
    }

    TemplateText TemplateText::Parse(std::string_view text, const std::string& file)
    {
        return Parser(text, file).Parse();
    }
}
