namespace MORV.Client;

/// <summary>
/// The cards in the player's hand, along the table's edge. A chosen one shows where it leads; played, it moves the token.
/// </summary>
public sealed class CardInventoryUI : Component
{
    private readonly EntryListElement m_entryRoot = null!;
    private readonly Label m_descriptionText = null!;
    private readonly Button m_useButton = null!;
    private readonly Button m_inspectButton = null!;
    private readonly Box m_useZone = null!;

    /// <summary>For cards whose look names none.</summary>
    private readonly int m_entryTID;

    private readonly int m_emptySlotEntryTID;

    /// <summary>Places that no card takes lead to the shop that sells some.</summary>
    private readonly int m_slotCount = 6;

    private BoardGameInstance? m_game;
    private InventoryCardTemplate? m_selected;

    static CardInventoryUI() => AppStatics.OnReset(() => ForceUseCardTID = tid.NULL);

    /// <summary>Until this card has been played, no other can be, and the hand stays open. 0: none.</summary>
    public static int ForceUseCardTID { get; set; }

    public static List<InventoryCardTemplate> CardsInHand(GameSession session) =>
    [
        .. session.CardMappings.Where(held => held.Value > 0).Select(held => session.Loader.LoadAsset<InventoryCardTemplate>(held.Key))
            .OfType<InventoryCardTemplate>().OrderBy(card => card.m_sortPriority).ThenBy(card => card.TID),
    ];

    public static void OpenUI(BoardGameInstance game)
    {
        if (UIManager.OpenTracked<CardInventoryUI>(MORVUISettings.Instance.m_cardInventoryUITID) is not { } screen)
            return;
        (screen.m_game, screen.m_selected) = (game, null);
        screen.Refresh();
        AudioManager.PlaySound("card-shuffle");
    }

    public void OnCardClicked(InventoryCardTemplate card)
    {
        if (card == m_selected)
            OnUseClicked();
        else
            Select(card);
    }

    /// <summary>A card was dragged, and is let go there.</summary>
    public void DropAt(InventoryCardTemplate? card, Vector2 screenPoint)
    {
        if (card == m_selected && m_useZone.Contains(screenPoint))
            OnUseClicked();
    }

    public void Select(InventoryCardTemplate? card)
    {
        var game = m_game!;
        if (card is not null && IsForbidden(card))
            return;
        m_selected = card;
        m_inspectButton.IsInteractable = card is not null;
        m_useButton.IsInteractable = card?.CanBeUsed(game) == true;
        Describe(card, game);
        foreach (var entry in m_entryRoot.Owner.All<InventoryCardEntry>())
            entry.SetHighlighted(entry.Card == card);

        var shown = new List<DisplayInfo>();
        card?.GetBoardResultDisplayInfos(game, shown);
        var way = shown.OfType<TileHighlightDisplayInfo>().SelectMany(info => info.TileIndices).ToList();
        game.Visual?.ClearTileHighlights();
        foreach (var tileIndex in way)
            game.Visual?.Of(game.CurrentBoardInstance.FindTileByIndex(tileIndex))?.SetHighlighted(true, tileIndex == way[^1]);
    }

    protected override void OnActivated() => Listen(Session, nameof(Session.OnCardCacheUpdated), Refresh);

    /// <summary>All cards have lain there: none is new any more.</summary>
    protected override void OnDeactivated()
    {
        if (GameManager.ShuttingDown || !AlertHelpers.MayMarkItemsSeen)
            return;
        List<int> unseen = [];
        PlayerDataManager.Instance.GetUnseenCards(unseen);
        unseen.ForEach(PlayerDataManager.Instance.MarkCardSeen);
    }

    /// <summary>Also asked when it is played: it may have been chosen before the lesson wanted another.</summary>
    private static bool IsForbidden(InventoryCardTemplate card) => ForceUseCardTID != tid.NULL && card.TID != ForceUseCardTID;

    /// <summary>Not while it slides away after a card was played: the marks on the board are then those of the walk.</summary>
    private void Refresh()
    {
        if (m_game is not { } game || Owner.Get<UIScreen>() is { State: UIState.Closing })
            return;
        m_entryRoot.ClearEntries();
        foreach (var card in CardsInHand(game.GameSession))
            m_entryRoot.AddEntry<InventoryCardEntry>(EntryTIDOf(card))?.Show(card, game, this);
        var firstEmpty = m_entryRoot.EntryCount;
        for (var place = firstEmpty; place < m_slotCount; place++)
        {
            if (m_entryRoot.AddEntry<OpenShopButton>(m_emptySlotEntryTID) is not { Owner: var slot })
                continue;
            slot.Find("m_button")?.Get<CoreButton>()?.IsInteractable = ForceUseCardTID == tid.NULL;

            // All lead to the same shop: one badge tells it.
            slot.Find("m_alertItem")?.IsActive = place == firstEmpty;
        }
        Select(m_selected);
    }

    private int EntryTIDOf(InventoryCardTemplate card) =>
        card.Appearance is InventoryCardAppearance { InventoryCardEntryTID: not tid.NULL and var own } ? own : m_entryTID;

    private void Describe(InventoryCardTemplate? card, BoardGameInstance game)
    {
        if (card is null)
            m_descriptionText.SetText("TABLE_HAND_CHOOSE");
        else if (!card.CanBeUsed(game))
            m_descriptionText.SetText("TABLE_HAND_NOWHERE");
        else if (card.GetEarlyEnd(game) is { } tiles)
            m_descriptionText.SetText(tiles == 0 ? "TABLE_HAND_STAYS" : "TABLE_HAND_ENDS_EARLY", MadlibBlock.With("AMT", tiles));
        else if (card.LeadsToSignpost(game))
            m_descriptionText.SetText("TABLE_HAND_SIGNPOST");
        else
            m_descriptionText.SetText(card.Appearance?.Desc);
    }

    private void OnInspectClicked() => InventoryCardInspectorUI.OpenUI(m_selected!);

    private void OnUseClicked()
    {
        if (m_selected is not { } card || !m_useButton.IsInteractable || IsForbidden(card))
            return;
        m_game!.Processor?.Queue(new UseInventoryCardAction(card.TID));
        Close();
    }

    private void OnCloseClicked()
    {
        if (ForceUseCardTID == tid.NULL)
            Close();
    }

    private void Close()
    {
        Select(null);
        UIManager.CloseUI(this);
    }
}
