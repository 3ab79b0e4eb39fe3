using System.Globalization;
using System.Text.RegularExpressions;

namespace TextResourceEditorHelpers;

// Reads the document's file.
public sealed partial class LocDoc
{
    /// <returns>Null if the file is damaged.</returns>
    /// <exception cref="LocDocException">The file isn't such a document, or its version is unknown.</exception>
    [PublicAPI]
    public static LocDoc? Load(TextReader reader) => Load(reader, out _);

    /// <param name="faults">What couldn't be read or was left out, with line numbers.</param>
    /// <inheritdoc cref="Load(TextReader)"/>
    public static LocDoc? Load(TextReader reader, out IReadOnlyList<string> faults)
    {
        var version = (reader.ReadLine() ?? throw CreateException("Contents are not recognized")).Split(VERSION_DELIM)[0].Trim();
        if (version is not (VERSION_V1 or VERSION_V2 or VERSION_V3))
            throw CreateException($"Version {version} not supported");

        var loader = new LoaderV2(reader);
        var doc = loader.Read();
        faults = loader.Faults;
        return doc;
    }

    /// <summary>Reads a document whose version line has been read already.</summary>
    public sealed partial class LoaderV2(TextReader reader)
    {
        public const string FIELD_NAME = "Name", FIELD_TOOLTIP = "ToolTip", FIELD_LEVEL = "Level", FIELD_REQD = "Required",
            FIELD_TOGGLE = "IsToggle", FIELD_TYPE = "FieldType", FIELD_VALUES = "FieldValues", FIELD_DEFAULT = "DefaultValue";

        /// <summary>How many milliseconds the search for a key may take in one line.</summary>
        private const int LONGEST_SEARCH = 1000;

        private readonly LocDoc m_doc = new();
        private readonly List<string> m_faults = [];
        private int m_line = 1;
        private bool m_isInFields = true;
        private LocDocField? m_field;
        private LocDocSection? m_section;
        private LocDocKey? m_key;

        /// <summary>Receives the values on the next lines.</summary>
        private LocDocAttributeCollection? m_target;

        public IReadOnlyList<string> Faults => m_faults;

        [GeneratedRegex(@"(?:\s{1}\[\*\s{1}Field\.(?<fld>\w+)\s\*\])=(?<val>.*[^\n])")]
        private static partial Regex Field { get; }

        [GeneratedRegex(@"(?:#{3})(?:\s)(?<hdg>\w*)(?:\s)(?:#{3})")]
        private static partial Regex Section { get; }

        /// <summary>A section's name of several words must fill the whole line, because in the middle of a line it could be part of a text.</summary>
        [GeneratedRegex(@"^### (?<hdg>.+) ###$")]
        private static partial Regex LongSection { get; }

        [GeneratedRegex(@"(?:\s{1}\[\*\s{1}(?<fld>\w+)\s\*\])=(?<val>.*[^\n])")]
        private static partial Regex Value { get; }

        /// <summary>Has a time-out, because a line with a few thousand brackets would take hours.</summary>
        [GeneratedRegex(@"(?:\[(?<key>.*?)\|(?<hc>.*?)\|(?<dttm>[\d\s/:]+)\]){1}(?:\s?)(?<body>[^\n]*)", RegexOptions.None, LONGEST_SEARCH)]
        private static partial Regex Key { get; }

        /// <returns>Null if reading had to stop. The last of the <see cref="Faults"/> says why.</returns>
        public LocDoc? Read()
        {
            m_target = m_doc.Attributes;
            try
            {
                while (reader.ReadLine() is { } line)
                {
                    m_line++;
                    ReadLine(line);
                }
            }
            catch (Exception fault)
            {
                Report(fault is RegexMatchTimeoutException ? "too many brackets to find a key among them" : fault.Message);
                return null;
            }
            m_doc.AddDefaultFields();
            m_doc.IsDirty = false;
            return m_doc;
        }

        private static string Unquote(string value)
        {
            value = value.StartsWith('"') ? value[1..] : value;
            return value.EndsWith('"') ? value[..^1] : value;
        }

        private void ReadLine(string line)
        {
            if (m_isInFields)
            {
                if (line.Length == 0 || line.StartsWith(COMMENT_PREFIX, StringComparison.Ordinal))
                    return;
                if (Field.Match(line) is { Success: true } property)
                {
                    ReadField(property.Groups["fld"].Value, property.Groups["val"].Value);
                    return;
                }
                m_isInFields = false;
            }

            if (FindSection(line) is { } section)
                ReadSection(section);
            else if (Value.Match(line) is { Success: true } value)
                ReadValue(value.Groups["fld"].Value, value.Groups["val"].Value);
            else if (Key.Match(line) is { Success: true } key)
                ReadKey(key.Groups);
            else if (m_key is not null)
                m_key.AppendText(line);
            else if (!string.IsNullOrWhiteSpace(line))
                Report("this text belongs to no key");
        }

        private void ReadField(string property, string value)
        {
            if (property == FIELD_NAME)
            {
                m_field = new(m_doc.Fields, value);
                if (!LocDocField.ValidateName(value) || m_doc.Fields.Add(m_field) != m_field)
                    Report($"\"{value}\" isn't a valid name for a field, or is used twice");
                return;
            }

            var field = m_field ?? throw new FormatException($"a field must begin with its {FIELD_NAME}");
            switch (property)
            {
                case FIELD_TOOLTIP:
                    field.ToolTip = value;
                    break;
                case FIELD_LEVEL:
                    field.Level = value.Split(',').Aggregate(FieldLevel.Unused,
                        (levels, part) => Enum.TryParse<FieldLevel>(part, out var level) ? levels | level : levels);
                    break;
                case FIELD_REQD:
                    field.Required = value != "0";
                    break;
                case FIELD_TYPE:
                    field.FieldType = Enum.TryParse<LocDocField.LocDocFieldType>(value, out var type) && Enum.IsDefined(type) ? type : default;
                    break;
                case FIELD_TOGGLE:
                    field.FieldType = value != "0" ? LocDocField.LocDocFieldType.Toggle : LocDocField.LocDocFieldType.Text;
                    break;
                case FIELD_VALUES:
                    field.FieldValuesStr = value;
                    field.FieldValues = value.Split(',', StringSplitOptions.RemoveEmptyEntries);
                    break;
                case FIELD_DEFAULT:
                    field.DefaultValue = Unquote(value);
                    break;
            }
        }

        private static string? FindSection(string line) =>
            Section.Match(line) is { Success: true } found ? found.Groups["hdg"].Value
            : LongSection.Match(line) is { Success: true } whole && LocDocSection.ValidateName(whole.Groups["hdg"].Value) ? whole.Groups["hdg"].Value
            : null;

        private void ReadSection(string name)
        {
            if (!LocDocSection.ValidateName(name))
            {
                Report($"\"{name}\" isn't a valid name for a section");
                return;
            }
            m_section = new(m_doc.Fields, name);
            m_key = null;
            m_target = m_section.Attributes;
            if (m_doc.Sections.Add(m_section) != m_section)
                Report($"section {name} occurs twice");
        }

        private void ReadValue(string name, string value)
        {
            if (m_target is null || m_doc.Fields[name] is not { } field)
                Report($"there is no field {name} here");
            else
                m_target.Add(new LocDocAttribute(field, value));
        }

        private void ReadKey(GroupCollection parts)
        {
            if (m_section is null)
            {
                Report("a key needs a section above it");
                return;
            }

            m_key = null;
            m_target = null;
            var name = parts["key"].Value.Trim();
            var time = DateTime.Parse(parts["dttm"].Value.Trim(), CultureInfo.InvariantCulture);
            if (!LocDocKey.ValidateName(name))
            {
                Report($"\"{name}\" isn't a valid name for a key");
                return;
            }
            m_key = new(m_section, name, parts["hc"].Value.Trim(), time, parts["body"].Value);
            m_target = m_key.Attributes;
            if (m_section.Keys.Add(m_key) != m_key)
                Report($"key {name} occurs twice");
        }

        private void Report(string fault) => m_faults.Add($"line {m_line}: {fault}");
    }
}
