namespace MORV.Client;

/// <summary>Which layout serves which purpose, as written in <c>content/settings/ui/</c>. Each area adds its own fields.</summary>
[CreateETLObjectType("morvuisettings")]
public sealed partial class MORVUISettings : TemplateObject
{
    [TemplateIDField(Required = true)] private readonly int m_canvasesTID;
    [TemplateIDField(Required = true)] private readonly int m_dontShowAgainMessageBoxUITID;
    [TemplateIDField(Required = true)] private readonly int m_descriptorInspectorUITID;
    [TemplateIDField(Required = true)] private readonly int m_creditsUITID;
    [TemplateIDField(Required = true)] private readonly int m_findAnyItemUITID;
    [TemplateIDField] private readonly int m_snapshotOverlayUITID;
    [TemplateIDField(Required = true)] private readonly int m_tileTooltipTID;

    /// <summary>The float text that shows a plain amount in its placeholder AMT, such as what an item was sold for.</summary>
    [TemplateIDField] private readonly int m_statGainFloatText;

    /// <summary>The distance between the float texts of rewards that are given at the same time.</summary>
    private readonly Vector2 m_floatTextOffset;

    /// <summary>How many seconds a hero's entry must be held before the ring appears.</summary>
    private readonly float m_characterEntryGracePeriod = 0.5f;

    /// <summary>How many seconds after the press the ring is full.</summary>
    private readonly float m_characterEntryHoldDuration = 2;

    /// <summary>The position of the ring relative to the pointer.</summary>
    private readonly Vector2 m_tapAndHoldPositionOffset = new(30, 30);

    /// <summary>Played when a purchase in the shop is complete.</summary>
    private readonly string m_purchaseCompleteSound = "";

    [TemplateIDField(typeof(DescriptorTemplate))] private readonly int m_playerXPDescriptorTID;
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly int m_vipXPDescriptorTID;

    // Nothing in the game uses these.
    [TemplateIDField] private readonly int m_subscriptionInfoUITID;
    [TemplateIDField] private readonly int m_inventoryCardTravelIconTID;
    [TemplateIDField] private readonly int m_conflictUITID;

    // Nothing uses this either. It is public only because the compiler reports unused private fields.
    [TemplateIDField] public int m_pvpTournamentsEditDefenseHowItWorksUITID;

    private static readonly int sm_tid = tid.Of("settings/ui");

    public static MORVUISettings Instance => AssetCacher.Instance.CacheAsset<MORVUISettings>(sm_tid)!;

    public int CanvasesTID => m_canvasesTID;
    public int DontShowAgainMessageBoxUITID => m_dontShowAgainMessageBoxUITID;
    public int DescriptorInspectorUITID => m_descriptorInspectorUITID;
    public int CreditsUITID => m_creditsUITID;
    public int FindAnyItemUITID => m_findAnyItemUITID;
    public int SnapshotOverlayUITID => m_snapshotOverlayUITID;
    public int TileTooltipTID => m_tileTooltipTID;
    public int StatGainFloatTextTID => m_statGainFloatText;
    public Vector2 FloatTextOffset => m_floatTextOffset;
    public float CharacterEntryGracePeriod => m_characterEntryGracePeriod;
    public float CharacterEntryHoldDuration => m_characterEntryHoldDuration;
    public Vector2 TapAndHoldPositionOffset => m_tapAndHoldPositionOffset;
    public string PurchaseCompleteSound => m_purchaseCompleteSound;
    public int PlayerXPDescriptorTID => m_playerXPDescriptorTID;
    public int VipXPDescriptorTID => m_vipXPDescriptorTID;
    public int SubscriptionInfoUITID => m_subscriptionInfoUITID;
    public int InventoryCardTravelIconTID => m_inventoryCardTravelIconTID;
    public int ConflictUITID => m_conflictUITID;
}
