namespace MORV.Client;

/// <summary>A card in hand: its name, how far it goes from here, and how many there are. Dragged out, it is played.</summary>
public sealed class InventoryCardEntry : Component, IDrag
{
    private readonly Box m_face = null!;
    private readonly SceneObject m_selectedMark = null!;
    private readonly Label m_nameText = null!;
    private readonly Label m_moveText = null!;
    private readonly Label m_countText = null!;

    private CardInventoryUI? m_hand;

    public InventoryCardTemplate? Card { get; private set; }

    public void Show(InventoryCardTemplate card, BoardGameInstance game, CardInventoryUI hand)
    {
        (Card, m_hand) = (card, hand);
        m_nameText.SetText(card.Appearance?.Name);
        m_moveText.Text = "–";
        if (card.GetMoveAmount(game) is { } tiles)
            m_moveText.SetNumber(tiles);
        m_countText.SetText("TABLE_HAND_COUNT", MadlibBlock.With("AMT", game.GameSession.GetCardCount(card.TID)));
        Owner.Box!.Alpha = card.CanBeUsed(game) ? 1 : 0.55f;
    }

    public void SetSelected(bool isSelected) => m_selectedMark.IsActive = isSelected;

    public void OnBeginDrag(PointerEvent e) => m_hand?.Select(Card);

    public void OnDrag(PointerEvent e) =>
        m_face.AnchoredPosition = Owner.Box!.FromScreen(e.Position) - Owner.Box.FromScreen(e.PressPosition);

    public void OnEndDrag(PointerEvent e)
    {
        m_face.AnchoredPosition = Vector2.Zero;
        if (IsLive)
            m_hand?.DropAt(e.Position);
    }

    private void OnClicked() => m_hand?.OnCardClicked(Card!);
}
