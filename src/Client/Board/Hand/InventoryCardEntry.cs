namespace MORV.Client;

/// <summary>A card in hand: its name, how far it goes from here, and how many of it there are.</summary>
public sealed class InventoryCardEntry : Component
{
    private readonly SceneObject m_selectedMark = null!;
    private readonly Label m_nameText = null!;
    private readonly Label m_moveText = null!;
    private readonly Label m_countText = null!;

    private Action<InventoryCardTemplate>? m_onClicked;

    public InventoryCardTemplate? Card { get; private set; }

    public void Show(InventoryCardTemplate card, BoardGameInstance game, Action<InventoryCardTemplate> onClicked)
    {
        (Card, m_onClicked) = (card, onClicked);
        m_nameText.SetText(card.Appearance?.Name);
        m_moveText.Text = "–";
        if (card.GetMoveAmount(game) is { } tiles)
            m_moveText.SetNumber(tiles);
        m_countText.SetText("TABLE_HAND_COUNT", MadlibBlock.With("AMT", game.GameSession.GetCardCount(card.TID)));
        Owner.Box!.Alpha = card.CanBeUsed(game) ? 1 : 0.55f;
    }

    public void SetSelected(bool isSelected) => m_selectedMark.IsActive = isSelected;

    private void OnClicked() => m_onClicked?.Invoke(Card!);
}
