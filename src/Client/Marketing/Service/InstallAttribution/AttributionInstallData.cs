using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Platform.Marketing;

/// <summary>What the attribution partner knows about the installation. Missing values are read as empty, 0 or false.</summary>
public class AttributionInstallData
{
    private const string APP_INVITES = "af_app_invites";

    public JObject FullObject { get; private set; } = [];

    public string MediaSource => FullObject.Text("media_source");
    [PublicAPI] public bool FromUserInvite => MediaSource == APP_INVITES;
    [PublicAPI] public bool IsFirstLaunch => FullObject.Flag("is_first_launch");
    public string RetargetingConversionType => FullObject.Text("retargeting_conversion_type");

    /// <summary>Whether a campaign has brought back a player who had left.</summary>
    [PublicAPI] public bool IsRetargeting => RetargetingConversionType.Length > 0;

    [PublicAPI] public DateTime ClickTime => Date("click_time");
    [PublicAPI] public DateTime InstallTime => Date("install_time");
    [PublicAPI] public double CPI => Amount("af_cpi");
    [PublicAPI] public double OriginalCost => Amount("orig_cost");
    [PublicAPI] public int Cents => (int)FullObject.Number("cost_cents_USD");
    [PublicAPI] public string AdID => FullObject.Text("adgroup_id");
    [PublicAPI] public string AdSet => FullObject.Text("adset");
    [PublicAPI] public string AdSetID => FullObject.Text("adset_id");
    [PublicAPI] public string Agency => FullObject.Text("agency");
    [PublicAPI] public string Campaign => FullObject.Text("campaign");
    [PublicAPI] public string CampaignID => FullObject.Text("campaign_id");
    [PublicAPI] public string Channel => FullObject.Text("af_channel");
    [PublicAPI] public string CustomField1 => FullObject.Text("af_sub1");
    [PublicAPI] public string CustomField2 => FullObject.Text("af_sub2");
    [PublicAPI] public string CustomField3 => FullObject.Text("af_sub3");
    [PublicAPI] public string CustomField4 => FullObject.Text("af_sub4");
    [PublicAPI] public string CustomField5 => FullObject.Text("af_sub5");
    [PublicAPI] public string HTTPReferrer => FullObject.Text("http_referrer");
    [PublicAPI] public string Message => FullObject.Text("af_message");
    [PublicAPI] public string Status => FullObject.Text("af_status");

    /// <summary>Parses the data. If a game defines a subclass to read more of it, that class is used.</summary>
    public static AttributionInstallData Parse(string text)
    {
        var data = (AttributionInstallData)Activator.CreateInstance(SingletonDerivationHelper.FindDerivedType(typeof(AttributionInstallData)))!;
        data.FullObject = JObject.Parse(text);
        return data;
    }

    private DateTime Date(string key) =>
        DateTime.TryParse(FullObject.Text(key), CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal, out var time)
            ? time
            : default;

    private double Amount(string key) => double.TryParse(FullObject.Text(key), CultureInfo.InvariantCulture, out var amount) ? amount : 0;
}

/// <summary>The data with which the partner has opened the game.</summary>
public sealed class AttributionLaunchData
{
    public JObject FullObject { get; private init; } = [];

    [PublicAPI] public string DeepLinkLocation => FullObject.Text("af_dp");

    public static AttributionLaunchData Parse(string text) => new() { FullObject = JObject.Parse(text) };
}
