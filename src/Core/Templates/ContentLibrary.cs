using System.Collections.Concurrent;

/// <summary>The templates of a content folder, each read when it is first asked for. Safe on any thread.</summary>
/// <param name="adjust">Sees each template before anybody else does: here data sheets change values.</param>
public sealed class ContentLibrary(ContentIndex index, Action<TemplateObject>? adjust = null) : ITemplateSource
{
    private readonly ConcurrentDictionary<int, TemplateObject?> m_loaded = [];
    private readonly Lock m_reading = new();

    public ContentLibrary(string folder) : this(ContentIndex.Scan(FileSource.OfFolder(folder)))
    {
    }

    public ContentIndex Index => index;

    /// <exception cref="ContentException">The file has a mistake.</exception>
    public T? Find<T>(int tid) where T : TemplateObject
    {
        if (m_loaded.TryGetValue(tid, out var known))
            return known as T;
        // A template that is written in place comes with its file.
        if (index.PathOf(tid)?.Split('#')[0] is not { } file || !index.IsTemplate(file))
            return null;
        Load(file, new(index));
        return m_loaded.GetValueOrDefault(tid) as T;
    }

    public T Get<T>(string path) where T : TemplateObject =>
        Find<T>(index.IdOf(path)) ?? throw new ContentException($"content/{path}.json: there is no such {typeof(T).Name}");

    /// <summary>Its file is read again when it is next asked for.</summary>
    public void Unload(TemplateObject template)
    {
        m_loaded.TryRemove(template.TID, out _);
        m_loaded.TryRemove(index.IdOf(template.ContentPath.Split('#')[0]), out _);
    }

    /// <summary>In the order of their paths. Reads every file below the folder, so name one where time counts.</summary>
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

    /// <summary>Reads everything anew, and reports every mistake instead of stopping at the first.</summary>
    /// <returns>Who names whom.</returns>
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
            part.Check(report);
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
            report.Error(place, $"\"{path}\" is a {target.GetType().Name}, not a {field.Type!.Name}");
        else if (!index.IsTemplate(path) && target is null && typeof(TemplateObject).IsAssignableFrom(field.Type))
            report.Error(place, $"\"{path}\" is no {field.Type!.Name}");
    }
}

/// <summary>A field that names another file.</summary>
public readonly record struct ContentReference(ContentPlace From, string Path, TemplateIDFieldAttribute Field);
