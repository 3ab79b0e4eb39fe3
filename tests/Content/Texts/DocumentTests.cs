using TextBrowserHelpers;
using TextResourceEditorHelpers;

namespace MORV.Tests;

public class DocumentTests
{
    private const string SAMPLE = """
        v3 : Generated file. Do not modify text manually. Hashcode in use.
        //---- Field explanations ----  *NOTE: Leading space is required!
        // [* Field.Name *]=<Name of field, used as key, no spaces>
        // [* Field.ToolTip *]=<OPTIONAL: Tool tip to show in editor for this field>
        // [* Field.Level *]=<OPTIONAL: Level(s) where this field can be specified (separate multiple values with comma), options are: Document, Section, Key>
        // [* Field.Required *]=<OPTIONAL: "1" if value must be entered in editor for this field.>
        // [* Field.FieldType *]=<Type of data in the field>
        // [* Field.FieldValues *]=<OPTIONAL: possible values of the field
        // [* Field.DefaultValue *]=<The default value for the field.>
        //---- End field explanations ----
         [* Field.Name *]=ApprovedForRelease
         [* Field.ToolTip *]=This line is approved by design for Release candidates
         [* Field.Level *]=Key
         [* Field.Required *]=1
         [* Field.FieldType *]=Toggle
         [* Field.DefaultValue *]="false"
         [* Field.Name *]=DevOnly
         [* Field.ToolTip *]=Specify 1 to not translate
         [* Field.Level *]=Section
         [* Field.FieldType *]=Toggle
         [* Field.DefaultValue *]="false"
         [* Field.Name *]=Speaker
         [* Field.ToolTip *]=Who is speaking
         [* Field.Level *]=Key
         [* Field.FieldType *]=Text
         [* Field.DefaultValue *]="UI"
        ### Menu ###
         [* DevOnly *]=1
        [Title                         |  193485963|01/02/2021 13:45:00] abc
         [* ApprovedForRelease *]=true
         [* Speaker *]=UI

        """;

    private readonly LocDoc m_doc = new();

    public DocumentTests() => m_doc.AddDefaultFields();

    [Fact]
    public void A_document_is_written_in_the_format_of_the_translators_and_read_back()
    {
        var menu = m_doc.Sections.Add(new LocDocSection(m_doc.Fields, "Menu"))!;
        menu.Attributes.SetValue("DevOnly", "1");
        var title = menu.Keys.Add(new LocDocKey(menu, "Title", "193485963", new(2021, 1, 2, 13, 45, 0), "abc"))!;
        title.Attributes.SetValue("Speaker", "UI");
        title.Attributes.SetValue("ApprovedForRelease", "true");

        Assert.Equal(SAMPLE.ReplaceLineEndings(), Write(m_doc));
        Assert.Equal(SAMPLE.ReplaceLineEndings(), Write(Read(SAMPLE)));
    }

    [Fact]
    public void Names_with_several_words_and_texts_with_several_lines_are_read_back()
    {
        m_doc["Main Menu", "A name that is longer than its column is wide"] = " one\n\nthree ";
        m_doc["Main Menu", "b"] = "b";
        m_doc.GetEntry("Main Menu", "b")!.Attributes.SetValue("Speaker", "Ada\nBo");

        var copy = Read(Write(m_doc));
        Assert.Equal(" one\n\nthree ", copy["Main Menu", "A name that is longer than its column is wide"]);
        Assert.Equal("Ada\nBo", copy.GetEntry("Main Menu", "b")!.Attributes.TryGetValue("Speaker"));
        Assert.False(copy.IsDirty);
    }

    [Theory]
    [InlineData("Menu", "Title", "one\n### Other ###\ntwo")]
    [InlineData("Menu", "Title", "one\n [* Speaker *]=nobody")]
    [InlineData("Menu", "Title", "one\n[Key|1|01/02/2021] two")]
    [InlineData("Menu", "Title", "one\rtwo")]
    [InlineData("Menu", "Title ", "one")]
    public void A_text_that_could_not_be_read_back_is_refused_and_the_old_file_stays(string section, string key, string text)
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, "old");
        m_doc[section, key] = text;

        Assert.Contains("Title", Assert.Throws<LocDoc.LocDocException>(() => m_doc.Save(file)).Message);
        Assert.Equal("old", File.ReadAllText(file));
        Assert.True(m_doc.IsDirty);
        File.Delete(file);
    }

    [Theory]
    [InlineData("[Key|1|01/02/2021 10:00:00] text", "line 2: a key needs a section above it")]
    [InlineData("### Menu ###\n[Key|1|99/99/2021 10:00:00] text", "line 3: ")]
    [InlineData("### Menu ###\n### Menu ###", "line 3: section Menu occurs twice")]
    [InlineData("### Menu ###\n[a/b|1|01/02/2021] x\nmore", "line 3: \"a/b\" isn't a valid name for a key")]
    [InlineData("### Menu ###\nlost", "line 3: this text belongs to no key")]
    [InlineData("### Menu ###\n [* Mood *]=good", "line 3: there is no field Mood here")]
    [InlineData(" [* Field.Level *]=Key", "line 2: a field must begin with its Name")]
    public void A_damaged_document_reports_the_line(string lines, string fault)
    {
        LocDoc.Load(new StringReader($"v3\n{lines}"), out var faults);
        Assert.StartsWith(fault, faults[0]);
    }

    [Fact]
    public void Reading_a_line_that_would_take_hours_is_abandoned()
    {
        var line = string.Concat(Enumerable.Repeat("[|1", 5000));
        Assert.Null(LocDoc.Load(new StringReader($"v3\n### Menu ###\n{line}"), out var faults));
        Assert.StartsWith("line 3: too many brackets", faults[0]);
    }

    [Theory]
    [InlineData("", "Contents are not recognized")]
    [InlineData("v4 : new", "Version v4 not supported")]
    public void A_file_that_is_not_a_document_is_refused(string file, string message) =>
        Assert.Equal(message, Assert.Throws<LocDoc.LocDocException>(() => LocDoc.Load(new StringReader(file))).Message);

    [Fact]
    public void Writing_a_text_keeps_its_hash_code_and_the_order_of_the_sections()
    {
        m_doc["Menu", "Title"] = "“abc” – …";
        Assert.Equal("\"abc\" - ...", m_doc["Menu", "Title"]);
        Assert.Equal("193485963", LocDocKey.CalcHashCode("abc"));
        Assert.Equal("0", LocDocKey.CalcHashCode(""));

        m_doc["Attic", "Door"] = "open";
        Assert.Equal(["Attic", "Menu"], m_doc.GetSectionNames());
        m_doc["Attic", "Door"] = "";
        Assert.Equal(["Menu"], m_doc.GetSectionNames());
        Assert.Same(LocDoc.EmptyList, m_doc.GetSectionKeyNames("Attic"));
    }

    [Fact]
    public void Only_what_is_marked_as_approved_counts_as_approved()
    {
        foreach (var (key, value) in new[] { ("a", "1"), ("b", " True "), ("c", "10"), ("d", "yes"), ("e", "") })
        {
            m_doc["Menu", key] = "text";
            m_doc.GetEntry("Menu", key)!.Attributes.SetValue(LocDoc.FIELD_APPROVED, value);
        }
        Assert.Equal(["c", "d", "e"], m_doc.GetUnapprovedStrings().Select(text => text.Key));
    }

    [Theory]
    [InlineData("$AMT$", false)]
    [InlineData("<b></b>", false)]
    [InlineData("12...", false)]
    [InlineData("<b>word</b>", true)]
    [InlineData("x2", true)]
    [InlineData("$AMT$s", true)]
    public void Placeholders_tags_and_numbers_do_not_count_as_words(string piece, bool isWord) => Assert.Equal(isWord, LocDoc.IsWord(piece));

    [Fact]
    public void A_document_takes_over_the_contents_of_another_and_keeps_the_objects_that_both_have()
    {
        m_doc["Menu", "a"] = "old";
        m_doc["Menu", "gone"] = "x";
        var kept = m_doc.GetEntry("Menu", "a");
        var source = LocDoc.CreateFromLayout(m_doc);
        source["Menu", "a"] = "new";
        source["Attic", "b"] = "y";
        source.GetEntry("Menu", "a")!.Attributes.SetValue("Speaker", "Ada");

        m_doc.Reload(source);
        Assert.Same(kept, m_doc.GetEntry("Menu", "a"));
        Assert.Equal("Ada", kept!.Attributes.TryGetValue("Speaker"));
        Assert.Equal(Write(source), Write(m_doc));
    }

    [Fact]
    public void Sections_are_listed_by_name_after_the_entry_for_all_of_them()
    {
        m_doc["Menu", "a"] = m_doc["Attic", "b"] = "x";
        var list = new SectionList(m_doc.Sections);
        Assert.Equal(["<All>", "Attic", "Menu"], list.DisplayedOptions);
        Assert.Equal(["Speaker", "ApprovedForRelease"], list.Fields!.Items.Select(field => field.Name));

        list.SetSelection(list["menu"]!.Index);
        Assert.Same(m_doc.Sections["Menu"], list.SelectedItem!.Section);
        list.SetSelection(3);
        Assert.Equal((-1, null), (list.SelectedIndex, list.SelectedItem));
    }

    private static string Write(LocDoc doc)
    {
        var writer = new StringWriter();
        doc.Save(writer);
        return writer.ToString();
    }

    private static LocDoc Read(string file) => LocDoc.Load(new StringReader(file))!;
}
