using System.Globalization;
using System.Text;
using Engine;

namespace TextResourceEditorHelpers;

// Writes the document's file.
public sealed partial class LocDoc
{
    public const string CURRENT_VERSION = VERSION_V3;
    public const string VERSION_V1 = "v1", VERSION_V2 = "v2", VERSION_V3 = "v3";
    public const char VERSION_DELIM = ':';
    public const string START_DELIM = "[";
    public const char END_DELIM = ']';
    public const char SEPARATOR = '|';
    [PublicAPI] public const char SECTION_BORDER = '#';
    public const string SECTION_SIDES = "###";
    public const string FIELD_DEF = " [* Field.{0} *]={1}";
    public const string COMMENT_PREFIX = "//";
    public const string REPL_NL = "\n";
    public const string REPL_NL_SUBST = @"\n";

    internal const string KEY_LINE = "{1}{3,-30}{0}{4,11}{0}{5}{2} {6}";
    internal const string TIME = "MM/dd/yyyy HH:mm:ss";

    private const string VERSION_LINE = "{0} {1} Generated file. Do not modify text manually. Hashcode in use.";
    private const string VALUE = " [* {0} *]={1}";

    public static void WriteInstructions(TextWriter writer)
    {
        var levels = string.Join(", ", Enum.GetValues<FieldLevel>().Where(level => level != FieldLevel.Unused));
        writer.WriteLine("//---- Field explanations ----  *NOTE: Leading space is required!");
        Explain(LoaderV2.FIELD_NAME, "<Name of field, used as key, no spaces>");
        Explain(LoaderV2.FIELD_TOOLTIP, "<OPTIONAL: Tool tip to show in editor for this field>");
        Explain(LoaderV2.FIELD_LEVEL,
            $"<OPTIONAL: Level(s) where this field can be specified (separate multiple values with comma), options are: {levels}>");
        Explain(LoaderV2.FIELD_REQD, "<OPTIONAL: \"1\" if value must be entered in editor for this field.>");
        Explain(LoaderV2.FIELD_TYPE, "<Type of data in the field>");
        Explain(LoaderV2.FIELD_VALUES, "<OPTIONAL: possible values of the field");
        Explain(LoaderV2.FIELD_DEFAULT, "<The default value for the field.>");
        writer.WriteLine("//---- End field explanations ----");

        void Explain(string property, string explanation) => writer.WriteLine(COMMENT_PREFIX + FIELD_DEF, property, explanation);
    }

    public static void WriteFields(TextWriter writer, LocDocFieldCollection fields)
    {
        foreach (var field in fields.SortedItems.OrderByDescending(field => field.Required))
        {
            writer.WriteLine(FIELD_DEF, LoaderV2.FIELD_NAME, field.Name);
            if (field.ToolTip.Length > 0)
                writer.WriteLine(FIELD_DEF, LoaderV2.FIELD_TOOLTIP, field.ToolTip);
            writer.WriteLine(FIELD_DEF, LoaderV2.FIELD_LEVEL, field.Level);
            if (field.Required)
                writer.WriteLine(FIELD_DEF, LoaderV2.FIELD_REQD, "1");
            writer.WriteLine(FIELD_DEF, LoaderV2.FIELD_TYPE, field.FieldType);
            if (field is { FieldType: LocDocField.LocDocFieldType.DropDown, FieldValuesStr.Length: > 0 })
                writer.WriteLine(FIELD_DEF, LoaderV2.FIELD_VALUES, field.FieldValuesStr);
            writer.WriteLine(FIELD_DEF, LoaderV2.FIELD_DEFAULT, $"\"{field.DefaultValue}\"");
        }
    }

    public static void WriteValues(TextWriter writer, LocDocAttributeCollection attributes)
    {
        foreach (var attribute in attributes.SortedItems.Where(it => it.Value.Length > 0).OrderByDescending(it => it.Field.Required))
            writer.WriteLine(VALUE, attribute.Name, attribute.UnwrappedValue);
    }

    /// <summary>Replaces an older file only when the new one is complete.</summary>
    /// <exception cref="LocDocException">The document contains something that couldn't be read back. Nothing is written.</exception>
    public void Save(string path)
    {
        var text = ToText();
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        AtomicFile.Write(path, text, Encoding.UTF8);
        IsDirty = false;
    }

    /// <exception cref="LocDocException">The document contains something that couldn't be read back. Nothing is written.</exception>
    [PublicAPI]
    public void Save(TextWriter writer)
    {
        writer.Write(ToText());
        IsDirty = false;
    }

    private string ToText()
    {
        var writer = new StringWriter(CultureInfo.InvariantCulture);
        writer.WriteLine(VERSION_LINE, CURRENT_VERSION, VERSION_DELIM);
        WriteInstructions(writer);
        WriteFields(writer, Fields);
        WriteValues(writer, Attributes);
        foreach (var section in Sections.SortedItems)
        {
            writer.WriteLine($"{SECTION_SIDES} {section.Name} {SECTION_SIDES}");
            WriteValues(writer, section.Attributes);
            foreach (var key in section.Keys.SortedItems)
            {
                foreach (var line in key.ToFormattedString().Split(LocDocKey.NL))
                    writer.WriteLine(line);
                WriteValues(writer, key.Attributes);
            }
        }

        var text = writer.ToString();
        CheckThatItReadsBack(text);
        return text;
    }

    /// <summary>Throws if reading the text wouldn't give the same document. A line in it may look like a section, for example.</summary>
    private void CheckThatItReadsBack(string text)
    {
        var copy = Load(new StringReader(text), out var faults);
        var differs = copy is null ? null : ListContents().Zip(copy.ListContents(Fields.SortedNames))
            .Where(pair => pair.First != pair.Second)
            .Select(pair => pair.First.Place)
            .FirstOrDefault();
        if ((differs ?? faults.FirstOrDefault()) is { } fault)
            throw CreateException($"{fault}: this would change when the file is read again");
    }

    /// <summary>Lists everything that the file stores, each value with a description of its place.</summary>
    /// <param name="fields">The fields to list, or null for all. A document that was read also has the default fields.</param>
    private IEnumerable<(string Place, string Value)> ListContents(IReadOnlyList<string>? fields = null)
    {
        foreach (var name in fields ?? Fields.SortedNames)
        {
            var field = Fields[name];
            var values = field?.FieldType == LocDocField.LocDocFieldType.DropDown ? field.FieldValuesStr : "";
            yield return ($"Field {name}", $"{field?.ToolTip}|{field?.Level}|{field?.Required}|{field?.FieldType}|{values}|{field?.DefaultValue}");
        }
        foreach (var value in ListValues("The document", Attributes))
            yield return value;
        foreach (var section in Sections.SortedItems)
        {
            yield return ($"Section {section.Name}", "");
            foreach (var value in ListValues($"Section {section.Name}", section.Attributes))
                yield return value;
            foreach (var key in section.Keys.SortedItems)
            {
                var place = $"Section {section.Name}, key {key.Name}";
                yield return (place, $"{key.HashCode}|{key.Update.ToString(TIME, CultureInfo.InvariantCulture)}|{key.Text}");
                foreach (var value in ListValues(place, key.Attributes))
                    yield return value;
            }
        }
        yield return ("The end", "");
    }

    private static IEnumerable<(string Place, string Value)> ListValues(string place, LocDocAttributeCollection attributes) =>
        attributes.SortedItems.Where(it => it.Value.Length > 0).Select(it => ($"{place}, {it.Name}", it.Value));
}
