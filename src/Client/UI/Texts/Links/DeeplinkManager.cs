namespace MORV.Client;

/// <summary>Enables the links of the <see cref="DeeplinkSettings"/> while it exists.</summary>
public sealed class DeeplinkManager : Component
{
    [FromLayout] private readonly int m_settingsTID;

    private DeeplinkSettings? m_settings;

    /// <summary>The handlers, or null if there are no settings.</summary>
    public DeeplinkHandlerList? Handlers => m_settings?.DeeplinkHandlers;

    public void RegisterDeeplinkURLSchemes()
    {
        foreach (var handler in Handlers ?? [])
            handler.RegisterURLScheme();
    }

    public void UnregisterDeeplinkURLSchemes()
    {
        foreach (var handler in Handlers ?? [])
            handler.UnregisterURLScheme();
    }

    protected override void OnStarted()
    {
        m_settings = AssetFactory.Instance.LoadAsset<DeeplinkSettings>(m_settingsTID);
        RegisterDeeplinkURLSchemes();
    }

    protected override void OnDestroyed() => UnregisterDeeplinkURLSchemes();
}
