using MORV.Client;
using Platform.Accounting;
using Platform.Privacy;
using Platform.Store;
using DMClient = Platform.DynamicMonetization.Client;

namespace Platform.Marketing;

/// <summary>Brings what happens in the game to the marketing services of this device, and to the service that makes offers.</summary>
public abstract partial class MarketingManager : MarketingDispatcher, IMarketingManager
{
    private const string TEMPLATE_PATH = "screens/Marketing/MarketingManager";

    /// <summary>Null before the first login.</summary>
    private MarketingServiceManagerCollection? m_marketingServices;

    static MarketingManager() => AppStatics.OnReset(() => OnOfferAdded = null);

    /// <summary>Null: the game has none.</summary>
    public static new MarketingManager? Instance => MarketingDispatcher.Instance as MarketingManager;

    /// <returns>Null: there is one already.</returns>
    public static MarketingDispatcher? CreateSingleton() => HasInstance
        ? null
        : AssetFactory.Instance.InstantiateAsset(AssetFactory.Instance.FindID(TEMPLATE_PATH))?.Get<MarketingDispatcher>()
            ?? throw new InvalidOperationException($"{TEMPLATE_PATH} is missing, or has no {nameof(MarketingManager)}.");

    /// <summary>Another account has logged in.</summary>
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

    /// <summary>The player's data has come.</summary>
    /// <param name="onComplete">Called once the player has answered what the law wants to be asked.</param>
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

    /// <summary>Something has happened that an offer or a partner may wait for.</summary>
    /// <returns>False: nobody does, or it couldn't be told.</returns>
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
            LOG.Warning($"The event {eventName} wasn't told", fault);
            return false;
        }
    }

    /// <summary>After a purchase with real money: who has paid sees no unasked advertisement any more.</summary>
    public void RecordPurchase(Purchasing.Response response)
    {
        if (response is not { State: Purchasing.State.Completed, ResponseCode: 0, Item.Currency: TenderType.Real })
            return;
        m_marketingServices?.PostPurchaseEvent(response);
        var monetization = MonetizationData.GetFromCID(LoginIDs.CID) ?? new();
        (monetization.PaidUser, monetization.ShowAds) = (true, false);
        monetization.SaveToStorage(LoginIDs.CID);
        CoreManagers.FindManager<IPersistManager>()?.RecheckEnableRemoteStorage();
    }

    /// <summary>The breaking news.</summary>
    /// <param name="markAllUnread">As if the player had never read any.</param>
    /// <returns>False: there are none.</returns>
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
    /// <param name="onFinished">Gets the same.</param>
    public bool ShowDailyNews(bool markAllUnread, Action<bool>? onFinished)
    {
        var isShown = ShowDailyNews(markAllUnread);
        onFinished?.Invoke(isShown);
        return isShown;
    }

    /// <summary>The list of all news.</summary>
    /// <param name="onOpened">Gets the screen, or null: it can't be opened.</param>
    public void ShowDailyNewsDigest(Action<Component?>? onOpened)
    {
        if (CoreManagers.FindManager<IDailyNewsUIManager>() is { } news)
            news.OpenDailyNewsDigest(onOpened);
        else
            onOpened?.Invoke(null);
    }

    /// <summary>For a game that sells single products on a page of their own.</summary>
    protected virtual void OpenShopToSKU(string sku)
    {
    }

    /// <returns>Null: nobody waits for it.</returns>
    protected virtual IMarketingServiceManager? GetServiceForEvent(string eventName) => m_marketingServices?.FindServiceForEvent(eventName);

    protected override void OnDestroyed()
    {
        m_marketingServices?.UnregisterViewEvents(OnAdViewStarted, OnAdViewFinished);
        base.OnDestroyed();
    }
}
