namespace MORV.Client;

/// <summary>Shows a die on a table. The player can turn it by dragging.</summary>
public sealed class DiceRenderPanel : RenderPanel
{
    private const string VARIATION = "nVariation";

    /// <summary>The variation in which the die lies still instead of being thrown.</summary>
    private const int LYING = -2;

    [FromLayout, TemplateIDField] private readonly int m_vfxUpgradeBurstTID;
    [FromLayout] private readonly SceneObject? m_vfxAnchor;

    private InventoryItemEntry.EntryInitData? m_diceData;

    /// <summary>The die on the table, with its faces.</summary>
    private ItemInstance? m_shown;

    /// <summary>The number of faces when the panel was last set.</summary>
    private int m_prevFaceCount;

    /// <summary>Whether the number of faces has changed since the panel was last set.</summary>
    public bool IsFaceCountChanged => m_prevFaceCount != GetNumFaces();

    /// <summary>Shows the die of an inventory entry.</summary>
    public void Initialize(InventoryItemEntry.EntryInitData? diceData, int width, int height)
    {
        m_diceData = diceData;
        if (diceData is not { ItemTemplate: not null, Instance: { Template.Appearance: { } look } die })
            return;
        m_prevFaceCount = die.NumFaces;
        m_shown = die;
        Initialize(MORVUISettings.Instance.DiceDefaultOffscreenRendererTID, look.VisualTID, interactable: true, width, height, xRotationOnly: false);
    }

    /// <summary>Shows a new die made from a template.</summary>
    /// <param name="offscreenRendererTID">0 for the usual table.</param>
    public void Initialize(InventoryItemTemplate? dieTemplate, int offscreenRendererTID, int width, int height)
    {
        if (dieTemplate is null)
            return;
        m_prevFaceCount = GetNumFaces();
        m_shown = ItemInstance.Create(dieTemplate, null, MORVConsts.INVALID_INDEX, GameManager.Session);
        Initialize(
            offscreenRendererTID != tid.NULL ? offscreenRendererTID : MORVUISettings.Instance.DiceDefaultOffscreenRendererTID,
            dieTemplate.Appearance?.VisualTID ?? tid.NULL, interactable: true, width, height, xRotationOnly: false);
    }

    /// <summary>Shows the die's faces on its sides, with the first one on top.</summary>
    public void AdjustDiceFaces(ItemInstance? dieInstance)
    {
        if (Visual is not DieAppearanceVisual die || dieInstance?.GetRollOutcomeForFaceIndex(0) is not { } outcome)
            return;
        die.Init(outcome, null, DiceVisualizationType.UI, 1);
        die.Owner.GetAbove<RestingDie>()?.Solid = die.Solid;
    }

    /// <returns>0 if there is no die.</returns>
    public int GetNumFaces() =>
        Session.GetItemSaveData(m_diceData?.SaveData?.InventoryID) is { } die ? die.NumFaces : m_diceData?.Instance?.NumFaces ?? 0;

    public void PlayUpgradeVFX() => EffectHelper.CreateEffectUI(m_vfxUpgradeBurstTID, m_vfxAnchor ?? Owner);

    public override void OnBeginDrag(PointerEvent e) => AudioManager.PlaySound("dice-shake");

    protected override void CreateOffscreenRenderer()
    {
        base.CreateOffscreenRenderer();
        SetInteger(VARIATION, LYING);
        AdjustDiceFaces(m_shown);
    }
}
