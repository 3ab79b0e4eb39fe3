namespace MORV.Shared;

/// <summary>A card was drawn on the tile where the token has landed.</summary>
public sealed class PlayCardState : TurnState, IEncounterCardState
{
    // The card's rewards. They aren't saved, because after a restart they are already in the inventory and aren't shown again.
    [JsonIgnore] private InventoryModificationEventData m_gains = new(itemsMods: null, storageMods: null, currencyMods: null, stashXPMods: 0);

    public int CardTID { get; init; }

    /// <summary>A merchant's wares; null for each one that was sold.</summary>
    public List<RolledSKUSaveData?>? PreRolledItems { get; set; }

    public bool CardResultIsDisplayOnly { get; init; }

    public int EncounterCardTID => CardTID;

    public override bool IsDisplayOnly => CardResultIsDisplayOnly;

    protected override string DebugData => $"CardTID={CardTID} CardResultIsDisplayOnly={CardResultIsDisplayOnly}";

    public void MarkWareSold(int wareIndex)
    {
        if (wareIndex >= 0 && wareIndex < PreRolledItems?.Count)
            PreRolledItems[wareIndex] = null;
    }

    public void SetPreRolledItems(List<RolledSKUSaveData?>? items) => PreRolledItems = items;

    [PublicAPI]
    public EncounterCardTemplate? LoadEncounterCard(GameSession session) => session.Loader.LoadAsset<EncounterCardTemplate>(CardTID);

    public override void OnFinalizeMovement(BoardGameInstance game, FinalizePlayerMovementResponseMessage response)
    {
        m_gains = new InventoryModificationEventData(response.ItemsMods, response.StorageMods, response.CurrencyMods,
            response.BoardMods?.ActualTotalStashXPChange ?? 0);
        game.GameSession.ShowStashXP(response.BoardMods?.VisualizeTotalStashXPChange ?? 0);
    }

    public override void ClientExecute(BoardGameInstance game, TurnRecord turn)
    {
        var participant = game.CreateBoardParticipant();
        participant.AddData(m_gains);
        CardTemplate.PlayCard(CardTID, participant, game);
    }
}
