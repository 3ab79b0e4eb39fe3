namespace MORV.Service;

/// <summary>
/// The rewards for watching videos. Only developers can watch any, so only a developer's service takes the game's word for it. Even then,
/// it checks that there is a reward to be had, and grants it only once.
/// </summary>
[Api(PLAYER_DATA_SERVICE, Developer = true)]
internal sealed class VideoAdCalls(Call call)
{
    private AdsSaveData Ads => call.Session.AdsSaveData;

    public InventoryModifyingResponseMessage VideoAdRestoreCurrency(VideoAdRestoreCurrencyRequestMessage asked)
    {
        var currency = call.Session.Loader.LoadAsset<CurrencyTemplate>(asked.CurrencyTID);
        Refusal.Unless(currency is { AdRestoreAmount: > 0 }, PlayerDataResponseStatus.InvalidCurrency);
        if (!asked.WasSuccess)
            return new();

        Ads.CheckForReset(call.UtcNow);
        Refusal.Unless(currency.CanWatchAd(call.Session), PlayerDataResponseStatus.AdRestoreLimitReached);
        Ads.CurrencyRestored(currency.TID, call.UtcNow);
        call.Changes.Grant([new(currency.ProductID, currency.AdRestoreAmount)], AccountingHelpers.CURRENCY_VIDEO_AD);
        call.Changes.Answer.AdsSaveData = Ads;
        return new();
    }

    public InventoryModifyingResponseMessage VideoAdCombatRewards(VideoAdCombatRewardsRequestMessage asked)
    {
        if (!asked.WasSuccess)
            return new();
        call.Changes.Grant(Ads.m_dungeonAdRewards, AccountingHelpers.COMBAT_AD_REWARD);
        Ads.SetDungeonAdRewards(null);
        call.Changes.Answer.AdsSaveData = Ads;
        return new();
    }
}
