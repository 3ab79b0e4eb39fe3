namespace MORV.Client;

/// <summary>One reward in the stash, with the die's face that selects it.</summary>
public sealed class StashOutcome : Component
{
    [FromLayout] private readonly SceneObject m_highlight = null!;
    [FromLayout] private readonly DisplayInfoListVisual m_entry = null!;
    [FromLayout] private readonly Image m_face = null!;
    [FromLayout] private readonly SceneObject m_damageMark = null!;

    public LocalizationText Caption { get; private set; } = new();

    public int Amount { get; private set; }

    public bool IsLit { get => m_highlight.IsActive; set => m_highlight.IsActive = value; }

    /// <param name="outcome">Null if the place is empty.</param>
    public void Show(GameSession session, SKUAmount? outcome, int faceTID, bool isBroken)
    {
        var shown = AccountingHelpers.GetDisplayInfos(session, outcome).OfType<MORVDisplayInfo>().Take(1).ToList();
        m_entry.Initialize(shown, nameof(StashOutcome));
        m_face.ApplySprite(faceTID);
        Caption = shown.FirstOrDefault()?.Name ?? new();
        Amount = Math.Max(1, shown.FirstOrDefault()?.MinAmount ?? 1);
        IsLit = false;
        m_damageMark.IsActive = isBroken;
    }
}
