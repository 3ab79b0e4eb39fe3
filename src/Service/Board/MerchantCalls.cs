using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>The merchants on a board.</summary>
[Api(BOARD_SERVICE)]
internal sealed class MerchantCalls(Call call)
{
    private const int TRIES_FOR_A_NEW_WARE = 8;

    public PurchaseMerchantWareResponseMessage PurchaseMerchantWare(PurchaseMerchantWareRequestMessage asked)
    {
        var visit = BoardVisit.OpenTurn(call, asked);
        var card = visit.RequireCard<MerchantCardTemplate>(InvalidMerchantCard);
        var stall = visit.RequireState<PlayCardState>();
        Refusal.Unless(stall.PreRolledItems is { Count: > 0 }, NoMerchantWaresAvailable);
        Refusal.Unless(asked.WareIndex >= 0 && asked.WareIndex < stall.PreRolledItems.Count, InvalidMerchantWareIndex);

        var ware = stall.PreRolledItems[asked.WareIndex] ?? throw new Refusal(MerchantWareAlreadyPurchased);
        var price = card.Wares.ElementAtOrDefault(asked.WareIndex)?.CalculateCost(call.Session, ware);
        Refusal.Unless(price is not null && ware.IsValid(call.Session), InvalidMerchantWare);
        Refusal.IfError(call.Changes.Charge([price], AccountingHelpers.NPC_ITEM_MERCHANT));

        if (ware is SKURolledCombatantSaveData { Combatant: { } mercenary })
            Refusal.IfError(call.Changes.AddMercenary(mercenary, AccountingHelpers.NPC_ITEM_MERCHANT));
        else
            visit.Grant([ware.SKU!], AccountingHelpers.NPC_ITEM_MERCHANT);
        stall.MarkWareSold(asked.WareIndex);
        return visit.Leave(new PurchaseMerchantWareResponseMessage());
    }

    public CardResolvedResponseMessage ResolveMerchantCard(ResolveMerchantCardRequestMessage asked)
    {
        var visit = BoardVisit.OpenTurn(call, asked);
        visit.RequireCard<MerchantCardTemplate>(InvalidMerchantCard);
        visit.ResolveCard();
        return visit.Leave(new CardResolvedResponseMessage());
    }

    /// <summary>Returns one entry for each ware of the card. An entry is null if there is nothing to sell.</summary>
    internal static List<RolledSKUSaveData?> RollWares(BoardVisit visit, MerchantCardTemplate card)
    {
        List<RolledSKUSaveData?> wares = [];
        foreach (var ware in card.Wares)
        {
            var sku = Enumerable.Range(0, TRIES_FOR_A_NEW_WARE)
                .Select(_ => RollLootBox(visit, ware.SKU))
                .FirstOrDefault(rolled => rolled is not null
                    && (card.AllowDuplicates || wares.All(other => other?.SKU?.ID != rolled.ID)));
            wares.Add(sku is null ? null : Describe(visit, sku));
        }

        return wares;
    }

    private static SKUAmount? RollLootBox(BoardVisit visit, SKUAmount? sku)
    {
        if ((sku?.GetCreator(visit.Session) as LootBoxCreator)?.GetTemplate(visit.Session.Loader) is not { } box)
            return sku;

        var participant = visit.Game.CreateBoardParticipant();
        participant.AddData(new RNGEventData(visit.RNG.SystemRNG));
        return LootBoxBase.PreRollLootBoxResults(box, participant) is [var first, ..] ? new SKUAmount(first.SKU, first.Quantity) : null;
    }

    internal static RolledSKUSaveData? Describe(BoardVisit visit, SKUAmount sku)
    {
        var session = visit.Session;
        if ((sku.GetCreator(session) as MercenaryCreator)?.GetTemplate(session.Loader) is not { } hero)
            return new RolledSKUSaveData(sku);

        // A mercenary leaves together with a game mode, so outside of one they would stay for good.
        if (session.CurrentGameModeTID == 0)
            return null;

        return new SKURolledCombatantSaveData
        {
            SKU = sku,
            Combatant = session.MercenarySettings.CreateMercenary(
                hero, visit.Board.Template.MercenaryDifficultyIndex, session.CurrentGameModeTID, session),
        };
    }
}
