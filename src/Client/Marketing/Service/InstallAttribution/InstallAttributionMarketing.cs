using System.Globalization;
using MORV.Client;

namespace Platform.Marketing;

/// <summary>Tells the attribution partner who plays and how far they come. A device without such a partner has no such service.</summary>
public sealed class InstallAttributionMarketing : IAttributionPartner
{
    public const string AD_VIEW = "af_ad_view", LOGIN = "af_login", PURCHASE = "af_purchase", UPDATE = "af_update";

    private const string CALLBACK_OBJ = nameof(InstallAttributionCallbacks);

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(InstallAttributionMarketing));
    private static readonly Dictionary<string, string> sm_emptyDictionary = [];

    private InstallAttributionCallbacks? m_callbackObject;
    private bool m_anonymizeUserData;

    static InstallAttributionMarketing() => AppStatics.OnReset(() => SDK = null);

    /// <summary>Null: nobody here attributes anything.</summary>
    public static IAttributionSDK? SDK { get; set; }

    /// <summary>Null: the partner hasn't told it since the last login. So for the next.</summary>
    public AttributionInstallData? LatestInstallData { get; private set; }

    public AttributionLaunchData? LatestLaunchData { get; private set; }

    /// <summary>There is somebody who hears what the partner tells.</summary>
    public bool Initialized { get; private set; }

    /// <summary>From the first login on.</summary>
    public bool TrackingStarted { get; private set; }

    public string ID => "ATTRIBUTION";

    public bool AnonymizeUserData
    {
        get => m_anonymizeUserData;
        set
        {
            if (value == m_anonymizeUserData)
                return;
            m_anonymizeUserData = value;
            SDK!.AnonymizeUser = value;
        }
    }

    public bool Initialize()
    {
        Initialized = false;
        if (SDK is null)
            return false;
        Scene.All<InstallAttributionCallbacks>().ForEach(earlier => earlier.Owner.Destroy());
        m_callbackObject = new SceneObject(CALLBACK_OBJ) { KeepAcrossScenes = true }.Add<InstallAttributionCallbacks>();
        return Initialized = true;
    }

    /// <summary>Somebody has logged in.</summary>
    public bool Register(string contactID)
    {
        if (!Initialized)
            return false;
        (LatestInstallData, LatestLaunchData) = (null, null);
        SDK!.CustomerUserID = contactID;
        if (TrackingStarted)
            PostLoginEvent();
        else
            StartTracking();
        return true;
    }

    /// <returns>False: it has begun already.</returns>
    /// <exception cref="InvalidOperationException">There are no settings for it. The next login tries again.</exception>
    public bool StartTracking()
    {
        if (TrackingStarted)
            return false;
        var settings = ApplicationSettings.Instance.GetSettingInstance<InstallAttributionSettings>(InstallAttributionSettings.Prefix)
            ?? throw new InvalidOperationException("No attribution settings were found");

        InstallAttributionCallbacks.ReceivedConversionData += OnConversionData;
        InstallAttributionCallbacks.ReceivedLaunchData += OnLaunchData;
        SDK!.IsDebug = false;
        AnonymizeUserData = settings.AnonymizeUserData;
        if (settings.OneLinkID.Length > 0)
            SDK.OneLinkID = settings.OneLinkID;
        SDK.Start(settings.SDKKey, m_callbackObject!);
        TrackingStarted = true;
        sm_log.Status($"Tracking has started for {ApplicationSettings.Instance["proj.PackageName"]}");
        PostLoginEvent();
        return true;
    }

    /// <summary>Before the first login it does nothing.</summary>
    /// <param name="values">Null: it has none.</param>
    public void PostRichEvent(string eventName, IReadOnlyDictionary<string, string>? values)
    {
        if (TrackingStarted)
            SDK!.SendEvent(eventName, values ?? sm_emptyDictionary);
    }

    public void PostLoginEvent() => PostRichEvent(LOGIN, null);

    public void PostAdViewEvent() => PostRichEvent(AD_VIEW, null);

    public void PostPurchaseEvent(string currencyCode, decimal price, int quantity, string sku, string contentType) =>
        PostRichEvent(PURCHASE, new Dictionary<string, string>
        {
            ["af_currency"] = currencyCode,
            ["af_revenue"] = price.ToString(CultureInfo.InvariantCulture),
            ["af_quantity"] = quantity.ToString(CultureInfo.InvariantCulture),
            ["af_content_id"] = sku,
            ["af_content_type"] = contentType,
        });

    /// <summary>Asks for a link by which a player invites another. It comes through <see cref="InstallAttributionCallbacks.GeneratedTrackingLink"/>.</summary>
    /// <param name="deepLink">Where in the game it leads.</param>
    public void GenerateTrackingLink(string campaign, string channel, string deepLink, string custom1, string custom2, string custom3,
        string custom4, string custom5)
    {
        if (!Initialized)
            return;
        SDK!.GenerateUserInviteLink(new Dictionary<string, string>
        {
            ["channel"] = channel,
            ["campaign"] = campaign,
            ["af_dp"] = deepLink,
            ["af_sub1"] = custom1,
            ["af_sub2"] = custom2,
            ["af_sub3"] = custom3,
            ["af_sub4"] = custom4,
            ["af_sub5"] = custom5,
            ["is_retargeting"] = "true",
        }, m_callbackObject!);
    }

    public void OnConversionData(string text) => LatestInstallData = AttributionInstallData.Parse(text);

    public void OnLaunchData(string text) => LatestLaunchData = AttributionLaunchData.Parse(text);
}
