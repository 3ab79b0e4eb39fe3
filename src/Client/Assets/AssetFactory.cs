using System.Globalization;
using System.Runtime.CompilerServices;

/// <summary>Loads assets by id or path: templates, layouts, pictures, sounds.</summary>
public sealed partial class AssetFactory : MonoSingleton<AssetFactory>
{
    public static readonly LogSubSystem SubSys = LogSubSystem.Create("AST_FAC");

    /// <summary>
    /// The ids of loaded layouts. Copies are marked with a component, but on the layout itself it would be copied into every layout that
    /// uses it.
    /// </summary>
    private static readonly ConditionalWeakTable<SceneObject, StrongBox<int>> sm_layoutIDs = [];

    private ContentLibrary? m_templates;

    static AssetFactory() => AppStatics.OnReset(() => OnAssetLoaded = null);

    /// <param name="asset">Null if nothing could be loaded.</param>
    public delegate void LoadDelegate(object? asset);

    /// <summary>
    /// Raised after an asset was loaded, with the asset and its path. For a template this happens only once, before anybody receives it, so
    /// that data sheets can change its values.
    /// </summary>
    public static event Action<object, string>? OnAssetLoaded;

    /// <summary>Raised with a layout's id and a new copy, before anybody receives it, so that data sheets can change its components.</summary>
    public event Action<int, SceneObject>? OnLayoutCopied;

    /// <summary>The current content: the shipped files, and the bundles of an update that replace some of them.</summary>
    public ContentIndex Assets => Templates.Index;

    public bool Loaded => m_templates is { Index.Manifest.IsEmpty: false };

    private ContentLibrary Templates => m_templates ?? throw new InvalidOperationException("call ClientStart.Prepare before loading any asset");

    /// <summary>Returns 0 for objects that weren't made from a file.</summary>
    public static int GetTIDFromObject(object? it) => it switch
    {
        ITemplate template => template.TID,
        SceneObject layout when sm_layoutIDs.TryGetValue(layout, out var id) => id.Value,
        SceneObject copy => copy.Get<TemplateID>()?.TID ?? tid.NULL,
        Component component => GetTIDFromObject(component.Owner),
        _ => tid.NULL,
    };

    /// <summary>Returns the asset itself, or for a component type that component of the layout's root.</summary>
    public static T? ConvertToType<T>(object? asset) where T : class =>
        asset as T ?? (asset is SceneObject layout && IsComponent<T>() ? layout.Get<T>() : null);

    public static void PostOnAssetLoaded(object? asset, string path)
    {
        if (asset is not null)
            OnAssetLoaded?.Invoke(asset, path);
    }

    /// <param name="shipped">The content that is shipped with the game.</param>
    /// <param name="builtIn">Its pictures, sounds and manifests, or null if there are none.</param>
    public void Initialize(ContentIndex shipped, Bundle? builtIn)
    {
        var atlases = SpriteAtlasLoader.Instance;
        Shipped = shipped;
        BuiltIn = builtIn;
        if (builtIn is not null)
            Content.Mount(builtIn);
        Use(shipped);
        InitializeTexts();

        atlases.LoadAtlases(AtlasRequested);
        atlases.UnregisterForAtlases();
        SpriteAtlasLoader.Requested = AtlasRequested;
    }

    /// <summary>Forgets all loaded templates, so that they are read again when needed.</summary>
    public void ForceReload() => Use(Assets);

    /// <summary>Forgets a single template, so that it's read again when needed.</summary>
    public void Unload(TemplateObject template) => Templates.Unload(template);

    [PublicAPI]
    public bool IsAssetAvailable(int id) => Assets.Manifest.IsAssetAvailable(id);

    [PublicAPI]
    public bool IsAssetAvailable(AssetPath path) => FindID(path) != tid.NULL;

    [PublicAPI]
    public bool IsAssetAvailableByObjectName(string name) => FindIDByObjectName(name) != tid.NULL;

    /// <summary>Returns 0 if there is no such file.</summary>
    public int FindID(string path) => Assets.Has(path) ? Assets.IdOf(path) : tid.NULL;

    /// <inheritdoc cref="FindID(string)"/>
    public int FindID(AssetPath path) => FindID(PathOf(path));

    /// <summary>Finds an id by the file's name, without its folder and extension.</summary>
    public int FindIDByObjectName(string name) => Assets.Manifest.IDOfObjectName(name);

    /// <summary>Loads the asset at this path, and returns the id that is stored in it.</summary>
    [PublicAPI]
    public int FindTID(AssetPath path) => GetTIDFromObject(LoadAsset<object>(path));

    /// <summary>Returns the path without its extension.</summary>
    public string? FindAssetPath(int id) => Assets.PathOf(id);

    /// <summary>Loads an asset, or for a component type the component of its root. Null if the id is 0 or the type is wrong.</summary>
    public T? LoadAsset<T>(int id) where T : class => FindAssetPath(id) is { } path ? LoadAssetNoValidate<T>(path, localize: true) : null;

    /// <param name="path">A path without its extension, or an id such as "TID:123".</param>
    /// <exception cref="FormatException">The text after "TID:" isn't a number.</exception>
    public T? LoadAsset<T>(string path) where T : class => LoadAsset<T>(path.StartsWith(tid.PREFIX, StringComparison.Ordinal)
        ? (int)long.Parse(path.AsSpan(tid.PREFIX.Length), CultureInfo.InvariantCulture)
        : Assets.IdOf(path));

    public T? LoadAsset<T>(AssetPath path) where T : class => LoadAsset<T>(PathOf(path));

    /// <summary>Loads an asset. If the type is <see cref="object"/>, it depends on the file's content.</summary>
    /// <param name="localize">Whether to load the version for the player's language, if there is one. Templates have none.</param>
    public T? LoadAssetNoValidate<T>(string path, bool localize) where T : class
    {
        var isAnyKind = typeof(T) == typeof(object) || typeof(T).IsInterface;
        if (typeof(T).IsAssignableTo(typeof(TemplateObject)) || (isAnyKind && Assets.IsTemplate(path)))
            return Templates.Find<TemplateObject>(Assets.IdOf(path)) as T;
        if (!Assets.Has(path))
            return null;

        var id = Assets.IdOf(path);
        path = localize ? GetLocalizedAssetPath(path) : path;
        var asset = IsComponent<T>() ? Content.Load<SceneObject>(path) : isAnyKind ? LoadAnyKind(path) : Content.Load<T>(path);
        if (asset is SceneObject layout)
            sm_layoutIDs.TryAdd(layout, new(id));
        PostOnAssetLoaded(asset, path);
        return ConvertToType<T>(asset);
    }

    /// <summary>Creates a copy of a layout. If it has an active parent, or none, its components are activated before this call returns.</summary>
    public SceneObject? InstantiateAsset(int id, SceneObject? parent = null) =>
        LoadAsset<SceneObject>(id) is { } source ? Instantiate(source, id, parent) : null;

    /// <inheritdoc cref="InstantiateAsset(int, SceneObject?)"/>
    [PublicAPI]
    public SceneObject? InstantiateAsset(AssetPath path, SceneObject? parent = null) => InstantiateAsset(FindID(path), parent);

    /// <summary>If the layout's root has no such component, returns null and creates no copy.</summary>
    public T? InstantiateComponent<T>(int id, SceneObject? parent = null) where T : class =>
        LoadAsset<SceneObject>(id)?.Get<T>() is null ? null : InstantiateAsset(id, parent)?.Get<T>();

    /// <inheritdoc cref="InstantiateComponent{T}(int, SceneObject?)"/>
    [PublicAPI]
    public T? InstantiateComponent<T>(AssetPath path, SceneObject? parent = null) where T : class =>
        InstantiateComponent<T>(FindID(path), parent);

    /// <summary>Creates a copy of a layout that the caller has loaded, and marks it with the layout's id.</summary>
    public SceneObject Instantiate(SceneObject source, int id, SceneObject? parent)
    {
        var copy = source.Copy(parent);
        (copy.Get<TemplateID>() ?? copy.Add<TemplateID>()).TID = id;
        OnLayoutCopied?.Invoke(id, copy);
        return copy;
    }

    /// <summary>Calls back with the sprite atlas of this name, or with null: at once, or after its bundle has been loaded.</summary>
    public void AtlasRequested(string atlasName, Action<Texture?>? callback)
    {
        if (callback is null)
            return;
        var id = FindIDByObjectName(atlasName);
        if (FindAssetPath(id) is { } path && !AssetFactoryPatcher.Instance.IsAssetAtHand(path))
            Runnable.Run(AsyncLoadAsset<Texture>(path, atlas => callback(atlas as Texture)), nameof(AtlasRequested));
        else
            callback(LoadAsset<Texture>(id));
    }

    private static bool IsComponent<T>() => typeof(T).IsAssignableTo(typeof(Component));

    private static object? LoadAnyKind(string path) =>
        Content.Load<SceneObject>(path) ?? Content.Load<Sprite>(path) ?? Content.Load<SoundClip>(path)
            ?? (object?)Content.Load<string>(path);

    private string PathOf(AssetPath path) =>
        Assets.Has(path.FactoryPath) ? path.FactoryPath : new AssetPath(path.FactoryPath).PathWithoutExtension;

    private void Use(ContentIndex assets) => m_templates = new(assets, template => PostOnAssetLoaded(template, template.ContentPath));
}
