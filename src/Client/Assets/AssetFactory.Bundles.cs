using MORV.Client;

// The bundles of an update, whose files replace those that were shipped.
public sealed partial class AssetFactory
{
    private readonly List<Bundle> m_mounted = [];

    /// <summary>The content that is shipped with the game.</summary>
    public ContentIndex Shipped { get; private set; } = null!;

    /// <summary>Represents all bundles that are shipped with the game. These aren't packed, and are always mounted.</summary>
    public Bundle? BuiltIn { get; private set; }

    /// <summary>Mounts a bundle. From now on its files replace the shipped ones.</summary>
    public void Mount(Bundle bundle)
    {
        if (bundle == BuiltIn)
            return;
        Content.Mount(bundle);
        m_mounted.Add(bundle);
        ChangeContent(Assets.Manifest);
    }

    /// <summary>Closes a bundle, whether it's mounted or not. Assets that were loaded from it stay usable.</summary>
    /// <returns>Whether it was mounted.</returns>
    public bool Close(Bundle bundle)
    {
        if (bundle == BuiltIn)
            return false;
        bundle.Close(withLoadedAssets: false);
        if (!m_mounted.Remove(bundle))
            return false;
        ChangeContent(Assets.Manifest);
        return true;
    }

    /// <summary>Switches to this list of files, and forgets everything that was loaded before.</summary>
    public void ChangeContent(AssetManifest manifest)
    {
        Use(new(manifest, [.. Shipped.Sources, .. m_mounted.Select(bundle => bundle.Source)]));

        // During the game, a bundle may be mounted whenever one of its files is first needed. Then objects that are on the screen have to stay.
        if (UIPatching.IsRunning)
            GameObjectPool.ClearAll();
        else
            GameObjectPool.UnloadEmptyPools();
        AssetCacher.Instance.ResetCache();
        GameManager.ForgetSettings();
        CreateLocaleManifest(CurrentLocale?.IsoCode ?? GetLocalePreference());
    }
}
