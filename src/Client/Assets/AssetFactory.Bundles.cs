using MORV.Client;

// What an update lays over the shipped content.
public sealed partial class AssetFactory
{
    private readonly List<Bundle> m_mounted = [];

    /// <summary>The content as it comes with the game.</summary>
    public ContentIndex Shipped { get; private set; } = null!;

    /// <summary>Stands for every bundle that comes with the game: those aren't packed, and are mounted from the start.</summary>
    public Bundle? BuiltIn { get; private set; }

    /// <summary>From now on its files come before those that were shipped.</summary>
    public void Mount(Bundle bundle)
    {
        if (bundle == BuiltIn)
            return;
        Content.Mount(bundle);
        m_mounted.Add(bundle);
        ChangeContent(Assets.Manifest);
    }

    /// <summary>Closes a bundle, mounted or not. What was made of its files stays in use.</summary>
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

    /// <summary>Goes by this list of files, and forgets all that was read before.</summary>
    public void ChangeContent(AssetManifest manifest)
    {
        Use(new(manifest, [.. Shipped.Sources, .. m_mounted.Select(bundle => bundle.Source)]));

        // In the middle of the game a bundle comes with the first load of one of its files: what is on the screen then must stay.
        if (UIPatching.IsRunning)
            GameObjectPool.ClearAll();
        else
            GameObjectPool.UnloadEmptyPools();
        AssetCacher.Instance.ResetCache();
        GameManager.ForgetSettings();
        CreateLocaleManifest(CurrentLocale?.IsoCode ?? GetLocalePreference());
    }
}
