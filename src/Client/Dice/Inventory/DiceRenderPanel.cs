namespace MORV.Client;

/// <summary>A die on a table of its own. Dragging turns it.</summary>
public sealed class DiceRenderPanel : RenderPanel
{
    private ItemInstance? m_die;

    public void Initialize(ItemSaveData die)
    {
        m_die = ItemInstance.Create(die.Template, MORVConsts.INVALID_INDEX, 0, die, null, GameManager.Session);
        Initialize(MORVUISettings.Instance.m_diceDefaultOffscreenRendererTID, die.Template?.Appearance?.VisualTID ?? tid.NULL,
            interactable: true, xRotationOnly: false);
    }

    /// <summary>Prints the die's faces on the cube, the first on top.</summary>
    public void AdjustDiceFaces(ItemInstance? dieInstance)
    {
        if (Visual is DieAppearanceVisual cube && dieInstance?.GetRollOutcomeForFaceIndex(0) is { } outcome)
            cube.Init(outcome, null, DiceVisualizationType.UI, 1);
    }

    public override void OnBeginDrag(PointerEvent e) => AudioManager.PlaySound("dice-shake");

    protected override void CreateOffscreenRenderer()
    {
        base.CreateOffscreenRenderer();
        AdjustDiceFaces(m_die);
    }
}
