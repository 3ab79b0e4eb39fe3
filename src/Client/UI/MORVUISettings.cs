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

    /// <summary>The float text that shows a plain amount in its placeholder AMT, such as what an item was sold for.</summary>
    [TemplateIDField] public int m_statGainFloatText;

    /// <summary>The distance between the float texts of rewards that are given at the same time.</summary>
    public Vector2 m_floatTextOffset;

    /// <summary>How many seconds a hero's entry must be held before the ring appears.</summary>
    public float m_characterEntryGracePeriod = 0.5f;

    /// <summary>How many seconds after the press the ring is full.</summary>
    public float m_characterEntryHoldDuration = 2;

    /// <summary>The position of the ring relative to the pointer.</summary>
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
