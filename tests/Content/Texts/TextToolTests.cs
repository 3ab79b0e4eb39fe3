using MORV.Texts;
using TextBrowserHelpers;
using TextResourceEditorHelpers;

namespace MORV.Tests;

public sealed class TextToolTests : IDisposable
{
    private readonly string m_root = Directory.CreateTempSubdirectory("texts").FullName;

    public TextToolTests() => Directory.CreateDirectory(Path.Combine(m_root, "content", StringTable.STRING_DIRECTORY));

    /// <summary>Null is the original language.</summary>
    public static TheoryData<string?> Languages => [.. Tables.Select(LanguageOf).Distinct()];

    private static string[] Tables => Directory.GetFiles(Path.Combine(Repository.Content, StringTable.STRING_DIRECTORY), "*.txt");

    private string Content => Path.Combine(m_root, "content");

    public void Dispose() => Directory.Delete(m_root, recursive: true);

    [Theory]
    [MemberData(nameof(Languages))]
    public void The_string_tables_of_the_game_survive_the_round_trip_through_a_document(string? language)
    {
        var file = Path.Combine(m_root, "texts.txt");
        var doc = DocumentExchange.CreateDocument(language);
        new DocumentExchange(doc, Repository.Content).Refresh();
        doc.Save(file);

        var tables = Tables.ToLookup(LanguageOf);
        foreach (var english in tables[null].Where(_ => language is not null))
            File.Copy(english, PlaceOf(english));
        Assert.Empty(new DocumentExchange(LocDoc.Load(new StreamReader(file))!, Content).Export());
        foreach (var table in tables[language])
            Assert.Equal(File.ReadAllText(table), File.ReadAllText(PlaceOf(table)));
    }

    [Fact]
    public void Changes_in_a_document_and_in_its_table_are_merged_and_a_conflict_is_reported()
    {
        Write("content/Strings/UI.txt", "A\nold a\nB\nold b\nC\nold c\n");
        var doc = DocumentExchange.CreateDocument(null);
        var exchange = new DocumentExchange(doc, Content);
        exchange.Refresh();

        // A plain text editor changes the text, but leaves the old hash code.
        var edited = Edit(Edit(doc, "old a", "new a"), "old c", "mine");
        Write("content/Strings/UI.txt", "A\nold a\nB\nnew b\nC\ntheirs\n");
        exchange = new(edited, Content);
        Assert.Equal(2, exchange.Export().Count);

        Assert.Equal(["UI_C: changed both here and in the table, where it is now: theirs"], exchange.Refresh());
        Assert.Equal(["A", "C"], exchange.ChangedTexts.Select(key => key.Name));
        Assert.Empty(exchange.Export());
        Assert.Empty(exchange.ChangedTexts);
        Assert.Equal("A\nnew a\nB\nnew b\nC\nmine\n", File.ReadAllText(Path.Combine(Content, "Strings/UI.txt")));
    }

    [Theory]
    [InlineData("UI.de-DE", "A")]
    [InlineData(@"..\UI", "A")]
    [InlineData("UI", "a key")]
    public void A_document_cannot_export_texts_that_the_tables_have_no_place_for(string section, string key)
    {
        var doc = DocumentExchange.CreateDocument(null);
        doc["UI", "A"] = doc[section, key] = "text";

        Assert.Contains("a key must be a section", Assert.Single(new DocumentExchange(doc, Content).Export()));
        Assert.Empty(Directory.GetFiles(Path.Combine(Content, StringTable.STRING_DIRECTORY)));
    }

    [Fact]
    public void A_document_cannot_lead_to_other_files_by_its_language()
    {
        var outside = Write("notes.txt", "A\nold\n");
        var doc = DocumentExchange.CreateDocument("x/../../../notes");
        Assert.Throws<LocDoc.LocDocException>(() => new DocumentExchange(doc, Content));
        Assert.Equal("A\nold\n", File.ReadAllText(outside));
    }

    [Fact]
    public void Renaming_a_text_keeps_its_contents_and_updates_all_references()
    {
        Write("content/Strings/UI.txt", "A\nword\nA_B\nother\n");
        Write("content/Strings/UI.de-DE.txt", "A\nWort\n");
        Write("content/cards/one.json", """{ "m_title": "UI_A", "m_body": "UI_A_B" }""");
        Write("content/screens/One.xml", """<Label text="UI_A" m_list="UI_A_B;UI_A"/>""");
        Write("src/One.cs", """SetText("UI_A_B");""");
        var references = new GameReferences(m_root);

        Assert.Equal(["src/One.cs:1: code uses this text, so rename it there by hand"], references.Rename(new("UI_A_B"), new("UI_C")));
        Assert.Single(references.Rename(new("UI_A"), new("UI_A_B")));
        Assert.Single(references.Rename(new("UI_A"), new("title")));
        Assert.Empty(references.Rename(new("UI_A"), new("BOX_TITLE")));

        Assert.Equal("A_B\nother\n", Read("content/Strings/UI.txt"));
        Assert.Equal("TITLE\nword\n", Read("content/Strings/BOX.txt"));
        Assert.Equal("TITLE\nWort\n", Read("content/Strings/BOX.de-DE.txt"));
        Assert.Equal("""{ "m_title": "BOX_TITLE", "m_body": "UI_A_B" }""", Read("content/cards/one.json"));
        Assert.Equal("""<Label text="BOX_TITLE" m_list="UI_A_B;BOX_TITLE"/>""", Read("content/screens/One.xml"));
    }

    [Fact]
    public void References_in_yaml_are_found_and_replaced_where_they_stand()
    {
        const string ASSET = """
            %YAML 1.1
              m_sectionKey: Menu_Title_Long
              m_sectionKey: Menu_
              m_sectionKey: none
            - target: {fileID: 1,
                type: 3}
              propertyPath: Menu_Title_Long.m_sectionKey
              value: Menu_Title_Long
              objectReference: {fileID: 0}
            - target: {fileID: 2,
                type: 3}
              propertyPath: m_color
              value: Menu_Title_Long
              m_sectionKey: Menu_Title_Long

            """;
        var project = Path.Combine(m_root, "Assets");
        var asset = Write("Assets/a.asset", ASSET);
        var other = Write("Assets/b.asset", ASSET[6..]);
        var found = new Dictionary<string, TextReference>();
        var steps = 0;
        TextReference.SearchFilesForReferences(project, [asset, other], found, () => steps++, () => steps += 10);
        Assert.Equal(["Assets/a.asset", "Assets/a.asset"], found["Menu/Title_Long"].References);
        Assert.Equal((1, 12), (found.Count, steps));

        TextReference.ReplaceReferencesInFiles(
            project, [asset, other], new Dictionary<TextReference, TextReference?> { [new("Menu", "Title_Long")] = new("Box", "T") });
        var lines = ASSET.Split('\n');
        lines[1] = "  m_sectionKey: Box_T";
        lines[7] = "  value: Box_T";
        Assert.Equal(string.Join('\n', lines), Read("Assets/a.asset"));
        Assert.Equal(ASSET[6..], Read("Assets/b.asset"));
    }

    private static string? LanguageOf(string table) => Path.GetFileName(table).Split('.') is [_, var language, _] ? language : null;

    private static LocDoc Edit(LocDoc doc, string text, string newText)
    {
        var writer = new StringWriter();
        doc.Save(writer);
        return LocDoc.Load(new StringReader(writer.ToString().Replace(text, newText)))!;
    }

    private string PlaceOf(string table) => Path.Combine(Content, StringTable.STRING_DIRECTORY, Path.GetFileName(table));

    private string Read(string path) => File.ReadAllText(Path.Combine(m_root, path));

    private string Write(string path, string text)
    {
        var file = Path.Combine(m_root, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
        return file;
    }
}
