namespace MORV.Client;

/// <summary>The player's inventory cards, along the edge of the table. A selected card shows where it leads, and using it moves the token.</summary>
public sealed class CardInventoryUI : Component
{
    [FromLayout] private readonly EntryListElement m_entryRoot = null!;
    [FromLayout] private readonly Label m_descriptionText = null!;
    [FromLayout] private readonly Button m_useButton = null!;
    [FromLayout] private readonly Button m_inspectButton = null!;
    [FromLayout] private readonly Box m_useZone = null!;

    /// <summary>The layout for cards that don't have their own.</summary>
    [FromLayout] private readonly int m_entryTID;

    [FromLayout] private readonly int m_emptySlotEntryTID;

    /// <summary>The number of places. Empty ones lead to the shop that sells cards.</summary>
    [FromLayout] private readonly int m_slotCount = 6;

    private BoardGameInstance? m_game;
    private InventoryCardTemplate? m_selected;

    static CardInventoryUI() => AppStatics.OnReset(() => ForceUseCardTID = tid.NULL);

    /// <summary>If set, no other card can be used and the screen can't be closed, until this card was used; 0 for none.</summary>
    public static int ForceUseCardTID
    {
        get;
        set
        {
            field = value;
            if (UIManager.HasInstance)
                UIManager.Instance.GetUI<CardInventoryUI>()?.EnableEmptySlots();
        }
    }

    public static List<InventoryCardTemplate> CardsInHand(GameSession session) =>
    [
        .. session.CardMappings.Where(held => held.Value > 0).Select(held => session.Loader.LoadAsset<InventoryCardTemplate>(held.Key))
            .OfType<InventoryCardTemplate>().OrderBy(card => card.SortPriority).ThenBy(card => card.TID),
    ];

    public static void OpenUI(BoardGameInstance game)
    {
        if (UIManager.OpenTracked<CardInventoryUI>(MORVUISettings.Instance.CardInventoryUITID) is not { } screen)
            return;
        screen.m_game = game;
        screen.m_selected = null;
        screen.Refresh();
        screen.Listen(game.Processor!, nameof(BoardStepProcessor.OnStepProcessingBegin), screen.Refresh);
        screen.Listen(game.Processor!, nameof(BoardStepProcessor.OnStepProcessingEnd), screen.Refresh);
        AudioManager.PlaySound("card-shuffle");
    }

    /// <summary>Returns whether a card can be used here and now. During a turn and while a fight is waiting, none can.</summary>
    public static bool CanBeUsed(InventoryCardTemplate card, BoardGameInstance game) => IsBetweenTurns(game) && card.CanBeUsed(game);

    public void OnCardClicked(InventoryCardTemplate card)
    {
        if (card == m_selected)
            OnUseClicked();
        else
            Select(card);
    }

    /// <summary>Called when a card was dragged and dropped.</summary>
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
        m_useButton.IsInteractable = card is not null && CanBeUsed(card, game);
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

    /// <summary>Marks all cards as seen.</summary>
    protected override void OnDeactivated()
    {
        if (GameManager.ShuttingDown || !AlertHelpers.MayMarkItemsSeen)
            return;
        List<int> unseen = [];
        PlayerDataManager.Instance.GetUnseenCards(unseen);
        unseen.ForEach(PlayerDataManager.Instance.MarkCardSeen);
    }

    /// <summary>Returns whether a tutorial forbids this card. Also checked on use, as it may have been selected before the tutorial.</summary>
    private static bool IsForbidden(InventoryCardTemplate card) => ForceUseCardTID != tid.NULL && card.TID != ForceUseCardTID;

    /// <summary>The last turn is only over when the board has also shown its results.</summary>
    private static bool IsBetweenTurns(BoardGameInstance game) =>
        game.CurrentBoardInstance.CurrentTurn is null && game.Processor is { IsProcessing: false };

    /// <summary>Updates the cards, but not while the screen closes after one was used: the board's marks belong to the movement then.</summary>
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
            // All empty places lead to the same shop, so only the first one gets an alert.
            m_entryRoot.AddEntry<OpenShopButton>(m_emptySlotEntryTID)?.Owner.Find("m_alertItem")?.IsActive = place == firstEmpty;
        }
        EnableEmptySlots();
        Select(m_selected);
    }

    /// <summary>Empty places only lead to the shop while no tutorial asks for a card.</summary>
    private void EnableEmptySlots()
    {
        foreach (var slot in m_entryRoot.Owner.All<OpenShopButton>())
            slot.Owner.Find("m_button")?.Get<CoreButton>()?.IsInteractable = ForceUseCardTID == tid.NULL;
    }

    private int EntryTIDOf(InventoryCardTemplate card) =>
        card.Appearance is InventoryCardAppearance { InventoryCardEntryTID: not tid.NULL and var own } ? own : m_entryTID;

    private void Describe(InventoryCardTemplate? card, BoardGameInstance game)
    {
        if (card is null)
            m_descriptionText.SetText("TABLE_HAND_CHOOSE");
        else if (!IsBetweenTurns(game))
            m_descriptionText.SetText(BoardHUDUI.Current is { HasPendingUI: true } ? "TABLE_CARDS_WAIT" : "TABLE_HAND_TURN");
        else if (!card.CanBeUsed(game))
            m_descriptionText.SetText("TABLE_HAND_NOWHERE");
        else if (card.GetEarlyEnd(game) is { } tiles)
            m_descriptionText.SetText(tiles == 0 ? "TABLE_HAND_STAYS" : "TABLE_HAND_ENDS_EARLY", MadlibBlock.With("AMT", tiles));
        else if (card.LeadsToSignpost(game))
            m_descriptionText.SetText("TABLE_HAND_SIGNPOST");
        else
            m_descriptionText.SetText(card.Appearance?.Desc);
    }

    [FromLayout]
    private void OnInspectClicked() => InventoryCardInspectorUI.OpenUI(m_selected!);

    [FromLayout]
    private void OnUseClicked()
    {
        if (m_selected is not { } card || !m_useButton.IsInteractable || IsForbidden(card) || !CanBeUsed(card, m_game!))
            return;
        Close();
        m_game!.Processor?.QueueAction(new UseInventoryCardAction(card.TID));
    }

    [FromLayout]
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
