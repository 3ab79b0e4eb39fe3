using Platform.Accounting;
using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Buying, consuming and converting currencies.</summary>
[Api(PLAYER_DATA_SERVICE)]
internal sealed class CurrencyCalls(Call call)
{
    public InventoryModifyingResponseMessage BuyCurrency(BuyCurrencyRequestMessage asked)
    {
        var currency = Find(asked.CurrencyTID);
        Refusal.Unless(currency.BuyCost?.IsValid(call.Session) == true && currency.BuyRewardAmount > 0, InvalidCurrency);
        Refusal.Unless(asked.NumTimesToBuy is >= 1 and <= MORVConsts.COUNT_EXCEEDED_LIMIT, InvalidRequest);
        Refusal.IfError(call.Changes.Charge([currency.BuyCost], AccountingHelpers.BUY_CURRENCY, asked.NumTimesToBuy));
        new GrantContext(call.Changes, AccountingHelpers.BUY_CURRENCY, LedgerReason.Purchase)
            .Grant([new(currency.ProductID, currency.BuyRewardAmount)], asked.NumTimesToBuy);
        return new();
    }

    public InventoryModifyingResponseMessage ConsumeCurrency(ConsumeCurrencyRequestMessage asked)
    {
        const string source = AccountingHelpers.CONSUME_CURRENCY;
        var session = call.Session;
        var currency = Find(asked.CurrencyTID);
        var participant = CurrencyTemplate.ConsumeParticipant(session, asked.BoardTID);
        Refusal.IfError(currency.CanConsume(participant));
        Refusal.IfError(call.Changes.Charge([new(currency.ProductID, currency.ConsumeCost)], source, reason: LedgerReason.Consume));

        var team = asked.Team?.Distinct().Take(session.GameSettings.MaxTeamSize)
            ?? session.GetTeamByType(session.GetGameModeOfBoard(asked.BoardTID)?.TID ?? 0) ?? session.BoardTeam;
        List<CombatantSaveData> heroes = [.. team.Select(session.GetCombatantSaveData).OfType<CombatantSaveData>()];
        currency.ConsumeEffect!.Consume(participant, currency, heroes);
        heroes.ForEach(hero => call.Changes.Update(hero, source));
        call.Changes.CountConsumableUse(currency.ProductID);
        return new();
    }

    public InventoryModifyingResponseMessage DoCurrencyConversion()
    {
        call.Changes.ConvertCurrencies();
        return new();
    }

    public InventoryModifyingResponseMessage CollectCommunityLinkReward(CollectCommunityLinkRewardRequestMessage asked)
    {
        var link = call.Session.GameSettings.GetInfoForCommunityLink(asked.Link) ?? throw new Refusal(InvalidRequest);
        Refusal.Unless(!call.Session.UserSaveData.GetCommunityLinkCollectedStatus(asked.Link), Capped);
        call.Changes.Apply(new UserSaveModification_CommunityLinkCollectedStatus(asked.Link, true));
        call.Changes.Grant([link.Reward], AccountingHelpers.OPEN_COMMUNITY_LINK);
        return new();
    }

    private CurrencyTemplate Find(int currencyTID) =>
        call.Session.Loader.LoadAsset<CurrencyTemplate>(currencyTID) ?? throw new Refusal(InvalidCurrency);
}

/// <summary>Requests that the game sends when it expects a refill.</summary>
[Polls]
internal sealed class CurrencyPolls(Call call)
{
    /// <summary>
    /// Every response that can carry changes includes new refills. But if the response to a poll is lost, the game only asks again, and would
    /// never learn of a refill that was already granted. So this one repeats the current state of all refilling currencies.
    /// </summary>
    public InventoryModifyingResponseMessage PollForRefreshRegenCurrency()
    {
        call.Changes.RestateRegenerating();
        return new();
    }
}
