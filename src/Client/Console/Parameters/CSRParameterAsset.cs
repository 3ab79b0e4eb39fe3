namespace MORV.Client;

/// <summary>A template or another asset, chosen from a list that a static member or a method provides. The list may also contain ids.</summary>
public sealed class CSRParameterAsset(Type classType, string fieldOrMethodName) : CSRParameterEnumerable
{
    private readonly Type m_classType = classType;
    private readonly string m_fieldOrMethodName = fieldOrMethodName;

    public override bool Accepts(Type type) => type.IsAssignableTo(typeof(EngineObject)) || type.IsAssignableTo(typeof(TemplateObject));

    public override void Refresh(Action<string>? callback)
    {
        if (ReadSource(m_classType, m_fieldOrMethodName) is { } source)
            CacheValues(source.Cast<object?>().Select(ValueOf).OfType<CSRParameterValue>().ToList());
    }

    private static CSRParameterValue? ValueOf(object? item) => item switch
    {
        CSRParameterValue value => value,
        int id => ValueOf(AssetCacher.Instance.CacheAsset<TemplateObject>(id)),
        TemplateObject template when !template.IsNull() => new(template, $"{template.TID} : {template.name}", $"{template.TID}"),
        _ => null,
    };
}
