/// <summary>Turns an id into what it names: a template, a layout, a picture, a sound.</summary>
public sealed partial class AssetFactory : MonoSingleton<AssetFactory>
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create("AST_FAC");

    private ContentLibrary? m_templates;

    /// <summary>A template was read and nobody has it yet: data sheets change its values here.</summary>
    public event Action<TemplateObject>? OnAssetLoaded;

    /// <summary>With the layout's id, and a copy of it that nobody has yet: data sheets change its components here.</summary>
    public event Action<int, SceneObject>? OnLayoutCopied;

    public ContentIndex Assets => Templates.Index;

    private ContentLibrary Templates => m_templates ?? throw new InvalidOperationException("ClientStart.Prepare comes before any asset");

    /// <summary>Templates that were read before are read again when next asked for.</summary>
    public void Initialize(ContentIndex assets) => m_templates = new(assets, template => OnAssetLoaded?.Invoke(template));

    /// <summary>0 where there is no such file.</summary>
    public int FindID(string path) => Assets.Has(path) ? Assets.IdOf(path) : tid.NULL;

    public string? FindAssetPath(int id) => Assets.PathOf(id);

    /// <summary>For a component class, that of the layout's root. Null: the id 0, or an asset of another kind.</summary>
    public T? LoadAsset<T>(int id) where T : class
    {
        if (FindAssetPath(id) is not { } path)
            return null;
        if (typeof(T).IsAssignableTo(typeof(TemplateObject)) || (typeof(T).IsInterface && Assets.IsTemplate(path)))
            return Templates.Find<TemplateObject>(id) as T;
        if (!Assets.Has(path))
            sm_log.Warning($"there is no file \"{path}\"");
        path = GetLocalizedAssetPath(path);
        return typeof(T).IsAssignableTo(typeof(Component)) ? Content.Load<SceneObject>(path)?.Get<T>() : Content.Load<T>(path);
    }

    public T? LoadAsset<T>(string path) where T : class => LoadAsset<T>(Assets.IdOf(path));

    /// <summary>A copy of a layout. Under an active parent, or none, it wakes inside this call.</summary>
    public SceneObject? InstantiateAsset(int id, SceneObject? parent = null)
    {
        if (LoadAsset<SceneObject>(id) is not { } source)
            return null;
        var copy = source.Copy(parent);
        (copy.Get<TemplateID>() ?? copy.Add<TemplateID>()).TID = id;
        OnLayoutCopied?.Invoke(id, copy);
        return copy;
    }

    /// <summary>0 for what wasn't made from a file.</summary>
    public static int GetTIDFromObject(object? it) => it switch
    {
        ITemplate template => template.TID,
        SceneObject copy => copy.Get<TemplateID>()?.TID ?? tid.NULL,
        Component component => GetTIDFromObject(component.Owner),
        _ => tid.NULL,
    };
}
