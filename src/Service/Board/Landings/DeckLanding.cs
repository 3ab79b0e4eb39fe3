namespace MORV.Service;

internal sealed class DeckLanding(BoardVisit visit, DeckTileFunction deck) : TileLanding<DeckTileFunction>(visit, deck)
{
    public override TurnState? Land()
    {
        if (Visit.Draw(Function) is not { } card)
            return null;

        switch (card)
        {
            case TreasureCardTemplate treasure:
                Visit.Grant(treasure.GetRewardSKUs(Visit.Game.CreateBoardParticipant()), AccountingHelpers.TREASURE_TILE_COLLECT);
                break;
            case JournalCardTemplate page:
                Visit.Grant(page.Rewards, AccountingHelpers.JOURNAL_TILE_COLLECT);
                break;
            case GreedyGoblinCardTemplate:
                Stash.Sabotage(Visit);
                break;
        }

        return new PlayCardState
        {
            CardTID = card.TID,
            CardResultIsDisplayOnly = card.IsDisplayOnly,
            PreRolledItems = card is MerchantCardTemplate merchant ? MerchantCalls.RollWares(Visit, merchant) : null,
        };
    }
}
