using Platform.Accounting;

namespace MORV.Shared;

/// <summary>A card in the player's hand, which can be played instead of a movement roll.</summary>
public sealed class InventoryCardTemplate : MORVItemDefinitionTemplate
{
    private readonly BoardResult? m_boardResult;
    private readonly int m_sortPriority;
    private readonly CurrencyAmount? m_buyPrice;
    private readonly bool m_canPurchase = true;

    public BoardResult? BoardResult => m_boardResult;
    public int SortPriority => m_sortPriority;
    public CurrencyAmount? BuyPrice => m_buyPrice;
    public bool CanPurchase => m_canPurchase;

    /// <summary>0 for a card that doesn't move a fixed number of tiles.</summary>
    [PublicAPI] public int TileMoveCount => (m_boardResult as AdvancePlayerBoardResult)?.TileCount ?? 0;

    [PublicAPI]
    public static ItemType GetItemType() => new("InventoryCard", PurchaseType.Durable);

    /// <summary>Plays a card that takes effect without a turn.</summary>
    public static void PlayCard(int cardTID, BoardGameInstance game)
    {
        if (game.IsActive && game.GameSession.Loader.LoadAsset<InventoryCardTemplate>(cardTID) is { } card && card.CanBeUsed(game))
            card.Execute(game);
    }

    public bool CanBeUsed(BoardGameInstance game) => m_boardResult?.CanBeUsed(game) == true;

    public void Execute(BoardGameInstance game) => m_boardResult?.Execute(game);

    public int? GetMoveAmount(BoardGameInstance game) => m_boardResult?.GetMoveAmount(game);

    /// <summary>Returns after how many tiles the move stops before its destination, or null if it doesn't.</summary>
    public int? GetEarlyEnd(BoardGameInstance game) => BeginWalk(game)?.FindEarlyEnd();

    /// <summary>Whether the player will have to choose a direction on the way. The card highlights only the tiles of the main path.</summary>
    public bool LeadsToSignpost(BoardGameInstance game) =>
        BeginWalk(game) is { Question: TileWalker.WalkStep_Turnstile } walk && walk.FindEarlyEnd() is null;

    public void GetBoardResultDisplayInfos(BoardGameInstance game, ICollection<DisplayInfo> outList) =>
        m_boardResult?.GetDisplayInfo(game, outList);

    public BoardAction? CreateBoardAction(BoardGameInstance game) => m_boardResult?.CreateBoardAction(game);

    private MoveSegment? BeginWalk(BoardGameInstance game) =>
        game.PlayerToken.CurrentTile is { } here && CreateBoardAction(game) is { } move ? MoveSegment.Begin(here, move) : null;
}

/// <summary>The appearance of an inventory card.</summary>
public sealed class InventoryCardAppearance : AppearanceComponent
{
    [TemplateIDField] public int m_inventoryCardEntryTID;

    /// <summary>The layout that shows the card in the hand; 0 for the general one.</summary>
    public int InventoryCardEntryTID => m_inventoryCardEntryTID != 0 ? m_inventoryCardEntryTID : FixedEntryVisualTID;
}
