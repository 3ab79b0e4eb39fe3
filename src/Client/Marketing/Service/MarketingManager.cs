using MORV.Client;
using Platform.Accounting;
using Platform.Privacy;
using Platform.Store;
using DMClient = Platform.DynamicMonetization.Client;

namespace Platform.Marketing;

/// <summary>Reports events of the game to the marketing services on this device, and to the service that makes offers.</summary>
public abstract partial class MarketingManager : MarketingDispatcher, IMarketingManager
{
    private const string TEMPLATE_PATH = "screens/Marketing/MarketingManager";

    /// <summary>Null before the first login.</summary>
    private MarketingServiceManagerCollection? m_marketingServices;

    static MarketingManager() => AppStatics.OnReset(() => OnOfferAdded = null);

    /// <summary>Null if the game has no marketing manager.</summary>
    public static new MarketingManager? Instance => MarketingDispatcher.Instance as MarketingManager;

    /// <returns>Null if there already is one.</returns>
    [PublicAPI]
    public static MarketingDispatcher? CreateSingleton() => HasInstance
        ? null
        : AssetFactory.Instance.InstantiateAsset(AssetFactory.Instance.FindID(TEMPLATE_PATH))?.Get<MarketingDispatcher>()
            ?? throw new InvalidOperationException($"{TEMPLATE_PATH} is missing, or has no {nameof(MarketingManager)}.");

    /// <summary>Called when another account has logged in.</summary>
    public virtual void Init()
    {
        m_dmTriggerEvents.Clear();
        DMClient.Instance.Initialize();
        if (m_marketingServices is null)
        {
            m_marketingServices = [];
            m_marketingServices.RegisterViewEvents(OnAdViewStarted, OnAdViewFinished, NotifyAdComplete);
        }
        m_marketingServices.Register();
    }

    public abstract bool PostLoginEvent();

    /// <summary>Called when another account has logged in, and its data has been loaded.</summary>
    /// <param name="onComplete">Called once the player has answered the legally required questions.</param>
    public virtual void SetupAdvertising(Action onComplete)
    {
        CoreManagers.FindManager<IDailyNewsManager>()?.Init();
        StartRoutine(PostAllDMTriggers());
        PrivacySettingsManager.Instance.RequestConsent(() =>
        {
            m_marketingServices?.Connect();
            onComplete();
        });
    }

    /// <summary>Reports an event to the offer service or to a marketing partner.</summary>
    /// <returns>False if nobody handles the event, or if it couldn't be reported.</returns>
    public bool PostEvent(string eventName, params object[] args)
    {
        try
        {
            if (!IsDMEvent(eventName))
                return GetServiceForEvent(eventName)?.PostEvent(eventName, args) == true;
            PostDMEvent(eventName, args);
            return true;
        }
        catch (Exception fault)
        {
            LOG.Warning($"The event {eventName} couldn't be reported", fault);
            return false;
        }
    }

    /// <summary>Records a purchase with real money. From then on, the player only sees advertisements that they ask for.</summary>
    public void RecordPurchase(Purchasing.Response response)
    {
        if (response is not { State: Purchasing.State.Completed, ResponseCode: 0, Item.Currency: TenderType.Real })
            return;
        m_marketingServices?.PostPurchaseEvent(response);
        var monetization = MonetizationData.GetFromCID(LoginIDs.CID) ?? new();
        monetization.PaidUser = true;
        monetization.ShowAds = false;
        monetization.SaveToStorage(LoginIDs.CID);
        CoreManagers.FindManager<IPersistManager>()?.RecheckEnableRemoteStorage();
    }

    /// <summary>Shows the breaking news.</summary>
    /// <param name="markAllUnread">
    /// Whether to mark all news as unread. Nothing opens then, because the next download has to find the breaking news first.
    /// </param>
    /// <returns>False if there is no breaking news.</returns>
    public bool ShowDailyNews(bool markAllUnread)
    {
        if (CoreManagers.FindManager<IDailyNewsManager>() is not { } news)
            return false;
        if (markAllUnread)
            news.Clear();
        else
            news.Recheck();
        if (!news.IsReady || news is not IDailyNewsUIManager screens)
            return false;
        screens.OpenDailyNews(_ => { });
        news.MarkViewed();
        return true;
    }

    /// <inheritdoc cref="ShowDailyNews(bool)"/>
    /// <param name="onFinished">Receives the return value.</param>
    [PublicAPI]
    public bool ShowDailyNews(bool markAllUnread, Action<bool>? onFinished)
    {
        var isShown = ShowDailyNews(markAllUnread);
        onFinished?.Invoke(isShown);
        return isShown;
    }

    /// <summary>Opens the list of all news.</summary>
    /// <param name="onOpened">Receives the screen, or null if it can't be opened.</param>
    public void ShowDailyNewsDigest(Action<Component?>? onOpened)
    {
        if (CoreManagers.FindManager<IDailyNewsUIManager>() is { } news)
            news.OpenDailyNewsDigest(onOpened);
        else
            onOpened?.Invoke(null);
    }

    /// <summary>Opens the shop at a single product. Only for games that sell products on pages of their own.</summary>
    [PublicAPI]
    public virtual void OpenShopToSKU(string sku)
    {
    }

    /// <returns>Null if no service handles the event.</returns>
    protected virtual IMarketingServiceManager? GetServiceForEvent(string eventName) => m_marketingServices?.FindServiceForEvent(eventName);

    protected override void OnDestroyed()
    {
        m_marketingServices?.UnregisterViewEvents(OnAdViewStarted, OnAdViewFinished);
        base.OnDestroyed();
    }
}
