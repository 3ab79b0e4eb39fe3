using System.Globalization;
using MORV.Client;
using Platform.Accounting;
using static Platform.Networking.Connectivity;

namespace Platform.Store;

/// <summary>
/// Starts the store after the login. Reloads the catalogue when it may be outdated: after a change of language, after the connection was
/// lost, or when something new was offered.
/// </summary>
public abstract class CatalogManager : MonoSingleton<CatalogManager>, ICatalogManager
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create("VIDADADOV");

    private readonly Dictionary<string, int> m_bundleSkuTemplateIDs = [], m_productSkuTemplateIDs = [];
    private Routine? m_asyncLoad;
    private DateTime m_lastUpdateRequestTime = TimeHelpers.EPOCH_START;

    /// <summary>Raised when the store has started, or the catalogue has been reloaded.</summary>
    public event Action? OnLoaded;

    public virtual bool CatalogUpdateRequired =>
        !Catalog.Instance.IsLoadedFromServer || m_lastUpdateRequestTime > Catalog.Instance.LastServerUpdateTime;

    public virtual bool IsLoading { get; private set; }

    public virtual bool IsStoreStarted { get; private set; }

    /// <summary>Null if the game has none.</summary>
    public SceneObject? BannerData { get; private set; }

    /// <summary>0 for none.</summary>
    protected virtual int BannerDataTemplateID => tid.NULL;

    /// <summary>For developers. Does nothing while the catalogue is loading.</summary>
    /// <param name="message">Isn't used.</param>
    [PublicAPI]
    public static void LogCatalogContents(string message)
    {
        if (HasInstance && Catalog.Instance.IsReady)
            Instance.LogCatalogContents();
    }

    public virtual void ForceUpdateCatalog()
    {
        UpdateLastRequestTime();
        LoadCatalogAsync();
    }

    /// <returns>Whether the catalogue was outdated.</returns>
    public bool CheckUpdateCatalog()
    {
        var isRequired = CatalogUpdateRequired;
        if (isRequired)
            ForceUpdateCatalog();
        return isRequired;
    }

    public virtual void UpdateLastRequestTime() => m_lastUpdateRequestTime = Clock.UtcNow;

    /// <summary>Does nothing before the store has started.</summary>
    public void LoadCatalogAsync()
    {
        if (!IsStoreStarted)
            return;
        StopLoadAsync();
        m_asyncLoad = StartRoutine(LoadCatalog());
    }

    public void StopLoadAsync()
    {
        if (m_asyncLoad is null)
            return;
        m_asyncLoad.Cancel();

        // Nobody should keep waiting for it.
        m_asyncLoad = null;
        IsLoading = false;
    }

    public virtual IEnumerator StartStore()
    {
        IsLoading = true;
        if (BannerDataTemplateID != tid.NULL)
            BannerData = AssetFactory.Instance.LoadAsset<SceneObject>(BannerDataTemplateID);
        LoadSkuTemplateIDs();
        yield return Reachability.Check();
        if (CoreManagers.FindManager<IAccountingManager>() is { } accounting)
            yield return accounting.StartExchange();

        // Pictures are only loaded when they are needed.
        Catalog.Instance.DelayLoadingImages = true;
        Manager.OpenStore();
        yield return Wait.Until(() => Manager.IsOpen && Catalog.Instance.IsReady);
        IsStoreStarted = true;
        FinishLoading();
    }

    public void Fill()
    {
        if (Catalog.Instance.IsReady)
            BuildCategories();
    }

    /// <returns>0 if there is none.</returns>
    [PublicAPI]
    public int TemplateIDFromBundleSKU(string sku) => m_bundleSkuTemplateIDs.GetValueOrDefault(sku);

    /// <inheritdoc cref="TemplateIDFromBundleSKU(string)"/>
    [PublicAPI]
    public int TemplateIDFromProductSKU(string sku) => m_productSkuTemplateIDs.GetValueOrDefault(sku);

    [PublicAPI]
    public void TemplateIDFromBundleSKU(string sku, int templateID) => Note(m_bundleSkuTemplateIDs, sku, templateID);

    [PublicAPI]
    public void TemplateIDFromProductSKU(string sku, int templateID) => Note(m_productSkuTemplateIDs, sku, templateID);

    public void OnLocaleChanged(CultureInfo culture, string isoCode) => LoadCatalogAsync();

    public abstract void LogCatalogContents();

    public IEnumerator LoadCatalog()
    {
        IsLoading = true;
        Catalog.Instance.UpdateFromServer(LoginIDs.CID);
        // The game may end in the meantime.
        yield return Wait.Until(() => Catalog.HasInstance && Catalog.Instance.IsReady);
        m_asyncLoad = null;
        FinishLoading();
    }

    /// <summary>Called when the catalogue has changed.</summary>
    protected abstract void BuildCategories();

    /// <summary>Called before the store starts, to register which template belongs to which SKU.</summary>
    protected abstract void LoadSkuTemplateIDs();

    protected override void OnCreateInstance()
    {
        Locale.Instance.OnLocaleChanged += OnLocaleChanged;
        OnConnectionStrengthChanged += CheckConnection;
    }

    protected override void OnDestroyed()
    {
        Locale.Instance.OnLocaleChanged -= OnLocaleChanged;
        OnConnectionStrengthChanged -= CheckConnection;
    }

    private static void Note(Dictionary<string, int> templateIDs, string sku, int templateID)
    {
        if (sku.Length > 0 && !tid.IsNull(templateID))
            templateIDs[sku] = templateID;
    }

    private void FinishLoading()
    {
        Fill();
        IsLoading = false;
        sm_log.DebugLow("The catalogue is loaded");
        OnLoaded?.Invoke();
    }

    private void CheckConnection(ConnectionStrength strength)
    {
        if (strength == ConnectionStrength.Strong && !ShuttingDown)
            CheckUpdateCatalog();
    }
}
