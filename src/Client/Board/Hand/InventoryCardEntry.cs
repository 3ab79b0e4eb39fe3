using System.Globalization;

namespace MORV.Client;

/// <summary>An inventory card: its name, how far it moves the token, and how many the player has. It can be dragged out to use it.</summary>
public sealed class InventoryCardEntry : EntryVisual, IDrag, IPointerEventDispatcher
{
    /// <summary>The parts that move when the card is dragged. A card's own layout may add more.</summary>
    [FromLayout] private readonly List<Box> m_face = [];

    [FromLayout] private readonly Label m_nameText = null!;
    [FromLayout] private readonly Label m_moveText = null!;

    /// <summary>The word "tile" or "tiles" below the number.</summary>
    [FromLayout] private readonly Label m_tilesText = null!;

    [FromLayout] private readonly Label m_countText = null!;

    /// <summary>Shown beside the number if the movement ends after that many tiles, before the card's destination.</summary>
    [FromLayout] private readonly SceneObject m_earlyEndMark = null!;

    /// <summary>Covers a card that can't be used here.</summary>
    [FromLayout] private readonly SceneObject m_disabledRoot = null!;

    /// <summary>Shown if the player hasn't seen the card yet.</summary>
    [FromLayout] private readonly AlertItem m_alertItem = null!;

    [FromLayout] private readonly List<NamedObject> m_tutorialObjects = [];

    private static BooleanOrdinal sm_disableDrag;

    private CardInventoryUI? m_hand;
    private bool m_isDragged;

    static InventoryCardEntry() => AppStatics.OnReset(() => sm_disableDrag = default);

    /// <summary>Whether cards can't be dragged. Reference-counted: everyone who sets it must clear it again.</summary>
    public static bool DisableDrag { set => sm_disableDrag.Value = value; }

    public Action? OnPointerEvent { get; set; }

    public InventoryCardTemplate? Card { get; private set; }

    /// <summary>Shows the card as a reward, independent of any board.</summary>
    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null)
    {
        base.Initialize(displayInfo, uiMarker, overrideClickAction);
        if (displayInfo is MORVDisplayInfo { OriginalObject: InventoryCardTemplate card } info)
            Show(card, info.MinAmount, tiles: null, endsEarly: false, canBeUsed: true);
    }

    public void Show(InventoryCardTemplate card, BoardGameInstance game, CardInventoryUI hand)
    {
        m_hand = hand;
        var canBeUsed = CardInventoryUI.CanBeUsed(card, game);
        var earlyEnd = canBeUsed ? card.GetEarlyEnd(game) : null;
        Show(card, game.GameSession.GetCardCount(card.TID), earlyEnd ?? card.GetMoveAmount(game), earlyEnd is not null, canBeUsed);
        m_alertItem.SetOptionalData(card.TID);
    }

    public void OnBeginDrag(PointerEvent e)
    {
        m_isDragged = m_hand is not null && !sm_disableDrag;
        if (m_isDragged)
            m_hand!.Select(Card);
    }

    public void OnDrag(PointerEvent e)
    {
        if (m_isDragged)
            MoveFace(Owner.Box!.FromScreen(e.Position) - Owner.Box.FromScreen(e.PressPosition));
    }

    public void OnEndDrag(PointerEvent e)
    {
        MoveFace(Vector2.Zero);
        if (IsLive && m_isDragged)
            m_hand!.DropAt(Card, e.Position);
        m_isDragged = false;
    }

    public override void DefaultClickAction()
    {
        OnPointerEvent?.Invoke();
        if (m_hand is null)
            OnScreen.Of<IInspectable>(Card)?.ShowGenericInspector();
        else
            m_hand.OnCardClicked(Card!);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        m_hand = null;
    }

    private void MoveFace(Vector2 position) => m_face.ForEach(part => part.AnchoredPosition = position);

    private void Show(InventoryCardTemplate card, int count, int? tiles, bool endsEarly, bool canBeUsed)
    {
        Card = card;
        m_tutorialObjects.ForEach(it => it.NamePostfix = card.TID.ToString(CultureInfo.InvariantCulture));
        m_nameText.SetText(card.Appearance?.Name);
        m_moveText.Owner.IsActive = m_tilesText.Owner.IsActive = tiles is not null;
        m_moveText.SetNumber(tiles ?? 0);
        m_tilesText.SetText(tiles == 1 ? "TABLE_HAND_TILE" : "TABLE_HAND_TILES");
        m_countText.SetText("TABLE_HAND_COUNT", MadlibBlock.With("AMT", count));
        m_earlyEndMark.IsActive = endsEarly;
        m_disabledRoot.IsActive = !canBeUsed;
    }
}
