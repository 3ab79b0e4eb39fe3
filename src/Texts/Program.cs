using MORV.Texts;
using TextBrowserHelpers;
using TextResourceEditorHelpers;

const string USAGE = """
    ./test texts write FILE [LANGUAGE]   writes all texts into a document, or updates it; LANGUAGE is a code like de-DE
    ./test texts check FILE              lists what is damaged, changed or not approved in it
    ./test texts list FILE [SECTION]     lists its sections, or the texts of one; "<All>" lists all texts
    ./test texts export FILE             copies what was changed in it to the game's string tables
    ./test texts find KEY                lists everything that uses a text
    ./test texts rename KEY NEW          renames a text in all tables, templates and layouts
    """;

if (args is not [var root, .. var command])
    return Refuse(USAGE);

var references = new GameReferences(root);
try
{
    switch (command)
    {
        case ["write", var file, .. { Length: < 2 } language]:
            return Write(file, language.FirstOrDefault());
        case ["check", var file]:
            return Check(file);
        case ["list", var file, .. { Length: < 2 } section]:
            return List(file, section.FirstOrDefault());
        case ["export", var file]:
            var exported = Open(file);
            if (new DocumentExchange(exported, references.ContentFolder).Export() is { Count: > 0 } faults)
                return Refuse(faults);
            exported.Save(file);
            return 0;
        case ["find", var key]:
            Tell(references.FindInContent(new(key)).References.Concat(references.FindInCode(new(key)).References)
                .DefaultIfEmpty($"nothing uses {key}"));
            return 0;
        case ["rename", var key, var newKey]:
            return Refuse(references.Rename(new(key), new(newKey)));
        default:
            return Refuse(USAGE);
    }
}
catch (Exception fault) when (fault is LocDoc.LocDocException or InvalidOperationException or IOException or UnauthorizedAccessException)
{
    return Refuse(fault.Message);
}

int Write(string file, string? language)
{
    if (language == LocaleManifest.DEFAULT_LOCALE)
        language = null;
    var offered = LocaleManifest.LocaleRegistry.FromFile(name => File.ReadAllText(Path.Combine(references.ContentFolder, name)));
    if (language is not null && offered.FindByCultureCode(language) is null)
        return Refuse($"{LocaleManifest.LocaleRegistry.LOCALE_REGISTRY_FILE} doesn't list {language}");

    var doc = File.Exists(file) ? Open(file) : DocumentExchange.CreateDocument(language);
    if (language is not null && doc.Attributes.TryGetValue(DocumentExchange.FIELD_LANGUAGE) != language)
        return Refuse($"{file} is for another language");
    Tell(new DocumentExchange(doc, references.ContentFolder).Refresh());
    doc.Save(file);
    Console.WriteLine(doc);
    return 0;
}

int Check(string file)
{
    var doc = Open(file);
    var changed = new DocumentExchange(doc, references.ContentFolder).ChangedTexts.ToList();
    Console.WriteLine(doc);
    Console.WriteLine($"Not approved: {doc.GetUnapprovedStrings().Count}");
    Console.WriteLine($"Without text: {doc.Sections.Sum(section => section.Keys.Count(key => key.Text.Length == 0))}");
    Console.WriteLine($"Changed, and not exported yet: {changed.Count}");
    Tell(changed.Select(key => $"  {key.Section}_{key}"));
    return 0;
}

int List(string file, string? name)
{
    var sections = new SectionList(Open(file).Sections);
    if (name is null)
    {
        Tell(sections.DisplayedOptions);
        return 0;
    }
    if (sections[name] is not { } chosen)
        return Refuse($"{file} has no section {name}");
    foreach (var item in sections.Items.Where(item => item == chosen || chosen.IsAllSelection))
        Tell(item.Section?.Keys.SortedItems.Select(key => $"{item}_{key}: {key.Text}") ?? []);
    return 0;
}

// Refuses a document that can't be read completely, because the missing part would be lost when it is written again.
static LocDoc Open(string file)
{
    using var reader = new StreamReader(file);
    var doc = LocDoc.Load(reader, out var faults);
    return doc is not null && faults.Count == 0
        ? doc
        : throw LocDoc.CreateException(string.Join('\n', faults.Select(fault => $"{file}, {fault}")));
}

static void Tell(IEnumerable<string> lines)
{
    foreach (var line in lines)
        Console.WriteLine(line);
}

static int Refuse(params IReadOnlyCollection<string> faults)
{
    foreach (var fault in faults)
        Console.Error.WriteLine(fault);
    return faults.Count > 0 ? 1 : 0;
}
