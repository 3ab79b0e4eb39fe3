namespace MORV.Client;

/// <summary>
/// The id of a template. The choices are the templates of one class that the console's configuration lists, those that a static member or a
/// method provides, or both. A template can be typed as its id or as its name.
/// </summary>
public sealed class CSRParameterTID : CSRParameterEnumerable
{
    private readonly Type? m_templateType, m_customOptionClassType;
    private readonly string? m_customOptionFieldOrMethodName;

    /// <param name="templateType">Null for custom options only.</param>
    public CSRParameterTID(Type? templateType, Type? customOptionClassType = null, string? customOptionFieldOrMethodName = null)
    {
        if (templateType is null && (customOptionClassType is null || string.IsNullOrEmpty(customOptionFieldOrMethodName)))
            throw new ArgumentException("When the template type input is null, custom option args must be provided.");
        if (templateType?.IsAssignableTo(typeof(TemplateObject)) == false)
            throw new ArgumentException($"Given type, {templateType}, does not inherit TemplateObject.");
        m_templateType = templateType;
        m_customOptionClassType = customOptionClassType;
        m_customOptionFieldOrMethodName = customOptionFieldOrMethodName;
    }

    public bool DisplayCustomOptionsFirst { get; set; } = true;

    public bool ShowName { get; set; } = true;

    /// <summary>Always true with custom options, because they may change: for example, they may belong to the current board.</summary>
    public override bool NeedsRefresh => !HasValues || m_customOptionClassType is not null;

    public override bool Accepts(Type type) => type == typeof(int);

    public override void Refresh(Action<string>? callback)
    {
        var templates = CSRParameterHelpers.FindAllTemplates(m_templateType).Where(it => !it.IsNull()).Select(it => ValueOf(it.TID));
        var custom = CustomValues();
        CacheValues(DisplayCustomOptionsFirst ? custom.Concat(templates) : templates.Concat(custom));
    }

    /// <summary>
    /// Compares the text first with the ids, then with the names, the files including their folder, parts of the names, and parts of the
    /// ids. 0 means no template, and isn't looked for in the ids.
    /// </summary>
    protected override CSRParameterValue? Match(string text, out string warning)
    {
        warning = "";
        if (text == "0")
            return new(tid.NULL);
        if ((Values.FirstOrDefault(listed => IdOf(listed) == text)
            ?? Values.FirstOrDefault(listed => (ShowName ? NamePart(listed.Label) : listed.Label).Equals(text, StringComparison.OrdinalIgnoreCase))
            ?? Values.FirstOrDefault(listed => IsFileOf(listed, text)))
            is { } exact)
        {
            return exact;
        }

        var known = Values.Where(listed => listed is { Label.Length: > 0, Value: int }).ToList();
        if ((known.Where(listed => PlaceIn(NameOf(listed), text) == 0).MinBy(listed => NameOf(listed).Length)
            ?? known.Where(listed => PlaceIn(NameOf(listed), text) > 0).MinBy(listed => listed.Label.Length)
            ?? known.Find(listed => PlaceIn(IdOf(listed), text) == 0)
            ?? known.Find(listed => PlaceIn(IdOf(listed), text) > 0)) is { } near)
        {
            return near;
        }
        warning = CLOSEST_IS_USED;
        return Closest(known, listed => Math.Max(TextOverlap.Of(IdOf(listed), text), TextOverlap.Of(NameOf(listed), text)), NameOf);
    }

    /// <summary>The name in a label such as "12 : lantern-oil".</summary>
    private static string NamePart(string label) =>
        label.Split(' ') is [_, var second, _, ..] ? label[(label.IndexOf(second, StringComparison.Ordinal) + 1)..].TrimStart(' ') : "";

    /// <summary>Whether the text is the template's path, or the end of it, such as "heroes/button".</summary>
    private static bool IsFileOf(CSRParameterValue listed, string text) =>
        text.Contains('/') && listed.Value is int id
            && $"/{AssetFactory.Instance.FindAssetPath(id)}".EndsWith($"/{text}", StringComparison.OrdinalIgnoreCase);

    private static string IdOf(CSRParameterValue listed) => listed.Value is int id ? $"{id}" : "";

    private string NameOf(CSRParameterValue listed) => ShowName ? NamePart(listed.Label) : "";

    private IEnumerable<CSRParameterValue> CustomValues()
    {
        var source = ReadSource(m_customOptionClassType, m_customOptionFieldOrMethodName);
        return source switch
        {
            IEnumerable<CSRParameterValue> values =>
                values.Select(it => new CSRParameterValue(it.Value, ShowName ? $"{it.Value} : {it.Label}" : $"{it.Value}", $"{it.Value}")),
            IEnumerable<int> ids => ids.Select(ValueOf),
            _ => [],
        };
    }

    private CSRParameterValue ValueOf(int id)
    {
        var name = ShowName ? AssetCacher.Instance.CacheAsset<TemplateObject>(id)?.name : null;
        return new(id, name is null ? $"{id}" : $"{id} : {name}", $"{id}");
    }
}
