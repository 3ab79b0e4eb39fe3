using System.Collections.Concurrent;

/// <summary>The templates of a content folder. Each is loaded on first use. Safe on any thread.</summary>
/// <param name="adjust">Called for each template before anybody else can use it. This is where data sheets change values.</param>
public sealed class ContentLibrary(ContentIndex index, Action<TemplateObject>? adjust = null) : ITemplateSource
{
    private readonly ConcurrentDictionary<int, TemplateObject?> m_loaded = [];
    private readonly Lock m_reading = new();

    public ContentLibrary(string folder) : this(ContentIndex.Scan(FileSource.OfFolder(folder)))
    {
    }

    public ContentIndex Index => index;

    /// <exception cref="ContentException">The file contains an error.</exception>
    public T? Find<T>(int tid) where T : TemplateObject
    {
        if (m_loaded.TryGetValue(tid, out var known))
            return known as T;
        // A template that is defined inside another file is loaded with that file.
        if (index.PathOf(tid)?.Split('#')[0] is not { } file || !index.IsTemplate(file))
            return null;
        Load(file, new(index));
        return m_loaded.GetValueOrDefault(tid) as T;
    }

    public T Get<T>(string path) where T : TemplateObject =>
        Find<T>(index.IdOf(path)) ?? throw new ContentException($"content/{path}.json: doesn't exist, or isn't a valid {typeof(T).Name}");

    /// <summary>Removes a template, so that its file is loaded again when it is next needed.</summary>
    public void Unload(TemplateObject template)
    {
        m_loaded.TryRemove(template.TID, out _);
        m_loaded.TryRemove(index.IdOf(template.ContentPath.Split('#')[0]), out _);
    }

    /// <summary>Returns all templates of a type, sorted by path. This loads every file in the folder, so specify one where speed matters.</summary>
    public List<T> All<T>(string folder = "") where T : TemplateObject
    {
        foreach (var file in index.Paths.Where(path => path.StartsWith(folder, StringComparison.Ordinal) && index.IsTemplate(path)))
            Load(file, new(index));
        return
        [
            .. m_loaded.Values.OfType<T>().Where(template => template.ContentPath.StartsWith(folder, StringComparison.Ordinal))
                .OrderBy(template => template.ContentPath, StringComparer.Ordinal),
        ];
    }

    /// <summary>Loads everything again, and reports all errors instead of stopping at the first.</summary>
    /// <returns>All references between files.</returns>
    [PublicAPI("for tests")]
    public IReadOnlyList<ContentReference> Check(ContentReport report)
    {
        m_loaded.Clear();
        var reader = new TemplateReader(index, report);
        foreach (var file in index.TemplatePaths)
            Load(file, reader);
        foreach (var clash in index.Clashes)
            report.Error("", clash);
        foreach (var reference in reader.References)
            CheckReference(reference, report);
        foreach (var part in reader.Checked)
        {
            try
            {
                part.Check(report);
            }
            catch (Exception fault)
            {
                // For example, the part has an empty entry that it doesn't expect. The other files are still checked.
                report.Error(part, "", $"its check failed: {fault.Message}");
            }
        }
        return reader.References;
    }

    private void Load(string file, TemplateReader reader)
    {
        lock (m_reading)
        {
            if (m_loaded.ContainsKey(index.IdOf(file)))
                return;
            foreach (var template in reader.ReadFile(file))
            {
                adjust?.Invoke(template);
                m_loaded[template.TID] = template;
            }
            m_loaded.TryAdd(index.IdOf(file), null);
        }
    }

    private void CheckReference(ContentReference reference, ContentReport report)
    {
        var (place, path, field) = reference;
        var target = Find<TemplateObject>(index.IdOf(path));
        if (target is null && !index.Has(path))
            report.Error(place, $"there is no file \"{path}\"");
        else if (target is not null && !field.Accepts(target))
            report.Error(place, $"\"{path}\" has the type {target.GetType().Name}, not {field.Type!.Name}");
        else if (!index.IsTemplate(path) && target is null && typeof(TemplateObject).IsAssignableFrom(field.Type))
            report.Error(place, $"\"{path}\" isn't a valid {field.Type!.Name}");
    }
}

/// <summary>A reference from a field to another file.</summary>
public readonly record struct ContentReference(ContentPlace From, string Path, TemplateIDFieldAttribute Field);
