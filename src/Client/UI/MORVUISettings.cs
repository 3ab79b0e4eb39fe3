namespace MORV.Client;

/// <summary>Which layout serves which purpose, as written in <c>content/settings/ui/</c>. Each area adds its own fields.</summary>
[CreateETLObjectType("morvuisettings")]
public sealed partial class MORVUISettings : TemplateObject
{
    [TemplateIDField(Required = true)] public int m_canvasesTID;
    [TemplateIDField(Required = true)] public int m_dontShowAgainMessageBoxUITID;
    [TemplateIDField(Required = true)] public int m_descriptorInspectorUITID;
    [TemplateIDField(Required = true)] public int m_creditsUITID;
    [TemplateIDField(Required = true)] public int m_findAnyItemUITID;
    [TemplateIDField] public int m_snapshotOverlayUITID;
    [TemplateIDField(Required = true)] public int m_tileTooltipTID;

    /// <summary>A gain as a bare amount, in the gap AMT: what an item sells for.</summary>
    [TemplateIDField] public int m_statGainFloatText;

    /// <summary>From the float text of one reward to that of the next, where several fly off together.</summary>
    public Vector2 m_floatTextOffset;

    /// <summary>Seconds that a hero's entry is held before the ring appears.</summary>
    public float m_characterEntryGracePeriod = 0.5f;

    /// <summary>Seconds from the press until the ring is full.</summary>
    public float m_characterEntryHoldDuration = 2;

    /// <summary>From the pointer to the ring.</summary>
    public Vector2 m_tapAndHoldPositionOffset = new(30, 30);

    /// <summary>Played when a purchase in the shop is complete.</summary>
    public string m_purchaseCompleteSound = "";

    [TemplateIDField(typeof(DescriptorTemplate))] public int m_playerXPDescriptorTID;
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_vipXPDescriptorTID;

    // Nothing in the game reads these.
    [TemplateIDField] public int m_subscriptionInfoUITID;
    [TemplateIDField] public int m_pvpTournamentsEditDefenseHowItWorksUITID;
    [TemplateIDField] public int m_inventoryCardTravelIconTID;
    [TemplateIDField] public int m_conflictUITID;

    private static readonly int sm_tid = tid.Of("settings/ui");

    public static MORVUISettings Instance => AssetCacher.Instance.CacheAsset<MORVUISettings>(sm_tid)!;
}
