namespace MORV.Client;

/// <summary>A card in hand: its name, how far it goes from here, and how many there are. Dragged out, it is played.</summary>
public sealed class InventoryCardEntry : EntryVisual, IDrag
{
    private readonly Box m_face = null!;
    private readonly Label m_nameText = null!;
    private readonly Label m_moveText = null!;
    private readonly Label m_countText = null!;

    private CardInventoryUI? m_hand;

    public InventoryCardTemplate? Card { get; private set; }

    /// <summary>As a reward, away from any board.</summary>
    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null)
    {
        base.Initialize(displayInfo, uiMarker, overrideClickAction);
        if (displayInfo is MORVDisplayInfo { OriginalObject: InventoryCardTemplate card } info)
            Show(card, info.MinAmount, tiles: null, canBeUsed: true);
    }

    public void Show(InventoryCardTemplate card, BoardGameInstance game, CardInventoryUI hand)
    {
        m_hand = hand;
        Show(card, game.GameSession.GetCardCount(card.TID), card.GetMoveAmount(game), card.CanBeUsed(game));
    }

    public void OnBeginDrag(PointerEvent e) => m_hand?.Select(Card);

    public void OnDrag(PointerEvent e) =>
        m_face.AnchoredPosition = Owner.Box!.FromScreen(e.Position) - Owner.Box.FromScreen(e.PressPosition);

    public void OnEndDrag(PointerEvent e)
    {
        m_face.AnchoredPosition = Vector2.Zero;
        if (IsLive)
            m_hand?.DropAt(e.Position);
    }

    protected override void DefaultClickAction()
    {
        if (m_hand is null)
            OnScreen.Of<IInspects>(Card)?.ShowGenericInspector();
        else
            m_hand.OnCardClicked(Card!);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        m_hand = null;
    }

    private void Show(InventoryCardTemplate card, int count, int? tiles, bool canBeUsed)
    {
        Card = card;
        m_nameText.SetText(card.Appearance?.Name);
        m_moveText.Text = "–";
        if (tiles is not null)
            m_moveText.SetNumber(tiles.Value);
        m_countText.SetText("TABLE_HAND_COUNT", MadlibBlock.With("AMT", count));
        Owner.Box!.Alpha = canBeUsed ? 1 : 0.55f;
    }
}
