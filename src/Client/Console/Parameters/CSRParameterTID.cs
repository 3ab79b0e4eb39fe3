namespace MORV.Client;

/// <summary>
/// The id of a template: of one class, as the console's configuration lists them, or of those that a static member or a method gives.
/// It can be typed as a number or by its name.
/// </summary>
public sealed class CSRParameterTID : CSRParameterEnumerable
{
    private readonly Type? m_templateType, m_customOptionClassType;
    private readonly string? m_customOptionFieldOrMethodName;

    /// <param name="templateType">Null: only the custom options.</param>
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

    /// <summary>The custom options change: the current board is another one by now.</summary>
    public override bool NeedsRefresh => !HasValues || m_customOptionClassType is not null;

    public override bool Accepts(Type type) => type == typeof(int);

    public override void Refresh(Action<string>? callback)
    {
        var templates = CSRParameterHelpers.FindAllTemplates(m_templateType).Where(it => !it.IsNull()).Select(it => ValueOf(it.TID));
        var custom = CustomValues();
        CacheValues(DisplayCustomOptionsFirst ? custom.Concat(templates) : templates.Concat(custom));
    }

    /// <summary>
    /// The id, then the name, then the file with a folder before it, then a part of the name, then a part of the id. 0 is no template,
    /// and not a part of one's id.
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

    /// <summary>Of "12 : lantern-oil" the name.</summary>
    private static string NamePart(string label) =>
        label.Split(' ') is [_, var second, _, ..] ? label[(label.IndexOf(second, StringComparison.Ordinal) + 1)..].TrimStart(' ') : "";

    /// <summary>"heroes/button", or only the end of a longer path.</summary>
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
