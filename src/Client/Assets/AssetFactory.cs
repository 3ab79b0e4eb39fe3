using System.Globalization;
using System.Runtime.CompilerServices;

/// <summary>Turns an id or a path into what it names: a template, a layout, a picture, a sound.</summary>
public sealed partial class AssetFactory : MonoSingleton<AssetFactory>
{
    public static readonly LogSubSystem SubSys = LogSubSystem.Create("AST_FAC");

    /// <summary>A layout has no mark of its own, as its copies have: it would get into every layout that uses it.</summary>
    private static readonly ConditionalWeakTable<SceneObject, StrongBox<int>> sm_layoutIDs = [];

    private ContentLibrary? m_templates;

    static AssetFactory() => AppStatics.OnReset(() => OnAssetLoaded = null);

    /// <param name="asset">Null: nothing could be loaded.</param>
    public delegate void LoadDelegate(object? asset);

    /// <summary>
    /// With the asset and its path. For a template it comes once, before anybody has it: data sheets change its values here.
    /// </summary>
    public static event Action<object, string>? OnAssetLoaded;

    /// <summary>With the layout's id, and a copy of it that nobody has yet: data sheets change its components here.</summary>
    public event Action<int, SceneObject>? OnLayoutCopied;

    /// <summary>The content in force: what was shipped, and over it the bundles of an update.</summary>
    public ContentIndex Assets => Templates.Index;

    public bool Loaded => m_templates is { Index.Manifest.IsEmpty: false };

    private ContentLibrary Templates => m_templates ?? throw new InvalidOperationException("ClientStart.Prepare comes before any asset");

    /// <summary>0 for what wasn't made from a file.</summary>
    public static int GetTIDFromObject(object? it) => it switch
    {
        ITemplate template => template.TID,
        SceneObject layout when sm_layoutIDs.TryGetValue(layout, out var id) => id.Value,
        SceneObject copy => copy.Get<TemplateID>()?.TID ?? tid.NULL,
        Component component => GetTIDFromObject(component.Owner),
        _ => tid.NULL,
    };

    /// <summary>The asset itself, or for a component class that of a layout's root.</summary>
    public static T? ConvertToType<T>(object? asset) where T : class =>
        asset as T ?? (asset is SceneObject layout && IsComponent<T>() ? layout.Get<T>() : null);

    public static void PostOnAssetLoaded(object? asset, string path)
    {
        if (asset is not null)
            OnAssetLoaded?.Invoke(asset, path);
    }

    /// <param name="shipped">What comes with the game.</param>
    /// <param name="builtIn">Its pictures, sounds and manifests; null where none were made.</param>
    public void Initialize(ContentIndex shipped, Bundle? builtIn)
    {
        var atlases = SpriteAtlasLoader.Instance;
        (Shipped, BuiltIn) = (shipped, builtIn);
        if (builtIn is not null)
            Content.Mount(builtIn);
        Use(shipped);
        InitializeTexts();

        atlases.LoadAtlases(AtlasRequested);
        atlases.UnregisterForAtlases();
        SpriteAtlasLoader.Requested = AtlasRequested;
    }

    /// <summary>Templates that were read before are read again when next asked for.</summary>
    public void ForceReload() => Use(Assets);

    /// <summary>Only this one is.</summary>
    public void Unload(TemplateObject template) => Templates.Unload(template);

    public bool IsAssetAvailable(int id) => Assets.Manifest.IsAssetAvailable(id);

    public bool IsAssetAvailable(AssetPath path) => FindID(path) != tid.NULL;

    public bool IsAssetAvailableByObjectName(string name) => FindIDByObjectName(name) != tid.NULL;

    /// <summary>0 where there is no such file.</summary>
    public int FindID(string path) => Assets.Has(path) ? Assets.IdOf(path) : tid.NULL;

    /// <inheritdoc cref="FindID(string)"/>
    public int FindID(AssetPath path) => FindID(PathOf(path));

    /// <summary>By the file's name without folder and extension.</summary>
    public int FindIDByObjectName(string name) => Assets.Manifest.IDOfObjectName(name);

    /// <summary>The id that the asset at this path says that it has.</summary>
    public int FindTID(AssetPath path) => GetTIDFromObject(LoadAsset<object>(path));

    /// <summary>Without extension.</summary>
    public string? FindAssetPath(int id) => Assets.PathOf(id);

    /// <summary>For a component class, that of the layout's root. Null: the id 0, or an asset of another kind.</summary>
    public T? LoadAsset<T>(int id) where T : class => FindAssetPath(id) is { } path ? LoadAssetNoValidate<T>(path, localize: true) : null;

    /// <param name="path">Without extension; or an id, as "TID:123".</param>
    /// <exception cref="FormatException">What follows "TID:" is no number.</exception>
    public T? LoadAsset<T>(string path) where T : class => LoadAsset<T>(path.StartsWith(tid.PREFIX, StringComparison.Ordinal)
        ? (int)long.Parse(path.AsSpan(tid.PREFIX.Length), CultureInfo.InvariantCulture)
        : Assets.IdOf(path));

    public T? LoadAsset<T>(AssetPath path) where T : class => LoadAsset<T>(PathOf(path));

    /// <summary>Asked for as an <see cref="object"/>, it is whatever the file makes best.</summary>
    /// <param name="localize">The version for the player's language, where there is one. Templates have none.</param>
    public T? LoadAssetNoValidate<T>(string path, bool localize) where T : class
    {
        var isAnyKind = typeof(T) == typeof(object) || typeof(T).IsInterface;
        if (typeof(T).IsAssignableTo(typeof(TemplateObject)) || (isAnyKind && Assets.IsTemplate(path)))
            return Templates.Find<TemplateObject>(Assets.IdOf(path)) as T;
        if (!Assets.Has(path))
        {
            SubSys.Warning($"there is no file \"{path}\"");
            return null;
        }

        var id = Assets.IdOf(path);
        path = localize ? GetLocalizedAssetPath(path) : path;
        var asset = IsComponent<T>() ? Content.Load<SceneObject>(path) : isAnyKind ? LoadAnyKind(path) : Content.Load<T>(path);
        if (asset is SceneObject layout)
            sm_layoutIDs.TryAdd(layout, new(id));
        PostOnAssetLoaded(asset, path);
        return ConvertToType<T>(asset);
    }

    /// <summary>A copy of a layout. Under an active parent, or none, it wakes inside this call.</summary>
    public SceneObject? InstantiateAsset(int id, SceneObject? parent = null) =>
        LoadAsset<SceneObject>(id) is { } source ? Instantiate(source, id, parent) : null;

    /// <inheritdoc cref="InstantiateAsset(int, SceneObject?)"/>
    public SceneObject? InstantiateAsset(AssetPath path, SceneObject? parent = null) => InstantiateAsset(FindID(path), parent);

    /// <summary>Null, and no copy, where the layout's root has no such component.</summary>
    public T? InstantiateComponent<T>(int id, SceneObject? parent = null) where T : class =>
        LoadAsset<SceneObject>(id)?.Get<T>() is null ? null : InstantiateAsset(id, parent)?.Get<T>();

    /// <inheritdoc cref="InstantiateComponent{T}(int, SceneObject?)"/>
    public T? InstantiateComponent<T>(AssetPath path, SceneObject? parent = null) where T : class =>
        InstantiateComponent<T>(FindID(path), parent);

    /// <summary>A copy of a layout that the caller holds, marked with its id.</summary>
    public SceneObject Instantiate(SceneObject source, int id, SceneObject? parent)
    {
        var copy = source.Copy(parent);
        (copy.Get<TemplateID>() ?? copy.Add<TemplateID>()).TID = id;
        OnLayoutCopied?.Invoke(id, copy);
        return copy;
    }

    /// <summary>Answers with the picture of this name, or with null.</summary>
    public void AtlasRequested(string atlasName, Action<Texture?>? callback) =>
        callback?.Invoke(LoadAsset<Texture>(FindIDByObjectName(atlasName)));

    private static bool IsComponent<T>() => typeof(T).IsAssignableTo(typeof(Component));

    private static object? LoadAnyKind(string path) =>
        Content.Load<SceneObject>(path) ?? Content.Load<Sprite>(path) ?? Content.Load<SoundClip>(path)
            ?? (object?)Content.Load<string>(path);

    private string PathOf(AssetPath path) =>
        Assets.Has(path.FactoryPath) ? path.FactoryPath : new AssetPath(path.FactoryPath).PathWithoutExtension;

    private void Use(ContentIndex assets) => m_templates = new(assets, template => PostOnAssetLoaded(template, template.ContentPath));
}
