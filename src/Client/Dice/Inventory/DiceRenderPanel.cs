namespace MORV.Client;

/// <summary>A die on a table of its own. Dragging turns it.</summary>
public sealed class DiceRenderPanel : RenderPanel
{
    private const string VARIATION = "nVariation";

    /// <summary>It lies still, in place of being thrown.</summary>
    private const int LYING = -2;

    [TemplateIDField] private readonly int m_vfxUpgradeBurstTID;
    private readonly SceneObject? m_vfxAnchor;

    private InventoryItemEntry.EntryInitData? m_diceData;

    /// <summary>The one that lies there, with its faces.</summary>
    private ItemInstance? m_shown;

    /// <summary>When the panel was filled last.</summary>
    private int m_prevFaceCount;

    /// <summary>The die has grown since it was laid there.</summary>
    public bool IsFaceCountChanged => m_prevFaceCount != GetNumFaces();

    /// <summary>Shows a die that somebody owns, or that is looked at.</summary>
    public void Initialize(InventoryItemEntry.EntryInitData? diceData, int width, int height)
    {
        m_diceData = diceData;
        if (diceData is not { ItemTemplate: not null, Instance: { Template.Appearance: { } look } die })
            return;
        (m_prevFaceCount, m_shown) = (die.NumFaces, die);
        Initialize(MORVUISettings.Instance.m_diceDefaultOffscreenRendererTID, look.VisualTID, interactable: true, width, height, xRotationOnly: false);
    }

    /// <summary>Shows a die that nobody owns in particular.</summary>
    /// <param name="offscreenRendererTID">0: the usual table.</param>
    public void Initialize(InventoryItemTemplate? dieTemplate, int offscreenRendererTID, int width, int height)
    {
        if (dieTemplate is null)
            return;
        (m_prevFaceCount, m_shown) = (GetNumFaces(), ItemInstance.Create(dieTemplate, null, MORVConsts.INVALID_INDEX, GameManager.Session));
        Initialize(
            offscreenRendererTID != tid.NULL ? offscreenRendererTID : MORVUISettings.Instance.m_diceDefaultOffscreenRendererTID,
            dieTemplate.Appearance?.VisualTID ?? tid.NULL, interactable: true, width, height, xRotationOnly: false);
    }

    /// <summary>Prints the die's faces on its sides, the first on top.</summary>
    public void AdjustDiceFaces(ItemInstance? dieInstance)
    {
        if (Visual is not DieAppearanceVisual die || dieInstance?.GetRollOutcomeForFaceIndex(0) is not { } outcome)
            return;
        die.Init(outcome, null, DiceVisualizationType.UI, 1);
        die.Owner.GetAbove<RestingDie>()?.Solid = die.Solid;
    }

    /// <returns>0: there is no die.</returns>
    public int GetNumFaces() =>
        Session.GetItemSaveData(m_diceData?.SaveData?.InventoryID) is { } die ? DiceDetails.NumFacesOf(die) : m_diceData?.Instance?.NumFaces ?? 0;

    public void PlayUpgradeVFX() => EffectHelper.CreateEffectUI(m_vfxUpgradeBurstTID, m_vfxAnchor ?? Owner);

    public override void OnBeginDrag(PointerEvent e) => AudioManager.PlaySound("dice-shake");

    protected override void CreateOffscreenRenderer()
    {
        base.CreateOffscreenRenderer();
        SetInteger(VARIATION, LYING);
        AdjustDiceFaces(m_shown);
    }
}
