using System.Globalization;
using MORV.Client;

namespace Platform.Marketing;

/// <summary>
/// Reports to the attribution partner who is playing, and how far they get. A device without such a partner doesn't have this service.
/// </summary>
public sealed class InstallAttributionMarketing : IAttributionPartner
{
    public const string AD_VIEW = "af_ad_view", LOGIN = "af_login", PURCHASE = "af_purchase", UPDATE = "af_update";

    private const string CALLBACK_OBJ = nameof(InstallAttributionCallbacks);

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(InstallAttributionMarketing));
    private static readonly Dictionary<string, string> sm_emptyDictionary = [];

    private InstallAttributionCallbacks? m_callbackObject;
    private bool m_anonymizeUserData;

    static InstallAttributionMarketing() => AppStatics.OnReset(() => SDK = null);

    /// <summary>Null if there is no attribution partner on this device.</summary>
    public static IAttributionSDK? SDK { get; set; }

    /// <summary>Null if the partner hasn't sent it since the last login. The same applies to <see cref="LatestLaunchData"/>.</summary>
    public AttributionInstallData? LatestInstallData { get; private set; }

    public AttributionLaunchData? LatestLaunchData { get; private set; }

    /// <summary>Whether there is a partner, and an object that receives its callbacks.</summary>
    public bool Initialized { get; private set; }

    /// <summary>Whether tracking has started. This happens at the first login.</summary>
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

    /// <summary>Called when another account has logged in.</summary>
    public bool Register(string contactID)
    {
        if (!Initialized)
            return false;
        LatestInstallData = null;
        LatestLaunchData = null;
        SDK!.CustomerUserID = contactID;
        if (TrackingStarted)
            PostLoginEvent();
        else
            StartTracking();
        return true;
    }

    /// <returns>False if tracking has already started.</returns>
    /// <exception cref="InvalidOperationException">There are no attribution settings. The next login tries again.</exception>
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

    /// <summary>Reports an event. Does nothing before the first login.</summary>
    /// <param name="values">Null if the event has no values.</param>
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

    /// <summary>
    /// Requests a link with which a player can invite others. <see cref="InstallAttributionCallbacks.GeneratedTrackingLink"/> returns it.
    /// </summary>
    /// <param name="deepLink">The place in the game that the link leads to.</param>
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
