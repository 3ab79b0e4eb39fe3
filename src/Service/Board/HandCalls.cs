using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Buying cards for the hand.</summary>
[Api(PLAYER_DATA_SERVICE)]
internal sealed class HandCalls(Call call)
{
    public InventoryModifyingResponseMessage BuyCard(BuyCardRequestMessage asked)
    {
        var card = call.Session.Loader.LoadAsset<InventoryCardTemplate>(asked.CardTID);
        Refusal.Unless(card is { CanPurchase: true, BuyPrice: not null }, InvalidInventoryCard);
        Refusal.IfError(call.Changes.Charge([card.BuyPrice], AccountingHelpers.BUY_CARD));
        call.Changes.AddCards(card.TID, 1, AccountingHelpers.BUY_CARD);
        return new();
    }
}

/// <summary>Lets developers add cards to the hand, or remove them.</summary>
[Api(PLAYER_DATA_SERVICE, Developer = true)]
internal sealed class HandConsoleCalls(Call call)
{
    public InventoryModifyingResponseMessage CSRAddCards(CSRAddCardsRequestMessage asked)
    {
        Refusal.Unless(asked.Count is >= 1 and <= MORVConsts.COUNT_EXCEEDED_LIMIT, InvalidRequest);
        Refusal.Unless(call.Session.Loader.LoadAsset<InventoryCardTemplate>(asked.CardTID) is not null, InvalidInventoryCard);
        call.Changes.AddCards(asked.CardTID, asked.Count, AccountingHelpers.CSR_AWARD_SKU);
        return new();
    }

    public InventoryModifyingResponseMessage CSRRemoveAllCards()
    {
        foreach (var (cardTID, count) in call.Session.CardMappings.ToList())
            call.Changes.RemoveCards(cardTID, count);
        return new();
    }

    public InventoryModifyingResponseMessage CSRRemoveCards(RemoveCardsRequestMessage asked)
    {
        Refusal.Unless(asked.Count > 0, InvalidRequest);
        Refusal.Unless(call.Session.GetCardCount(asked.CardTID) > 0, NoInventoryCard);
        call.Changes.RemoveCards(asked.CardTID, asked.Count);
        return new();
    }
}
