using SQLite;

namespace MORV.Service;

/// <summary>
/// What watching a video earns. Only a developer can watch any, so only a developer's service takes the game's word for it. Each
/// viewing counts once.
/// </summary>
[Api(PLAYER_DATA_SERVICE, Developer = true)]
internal sealed class VideoAdCalls(Call call)
{
    private AdsSaveData Ads => call.Session.AdsSaveData;

    public InventoryModifyingResponseMessage VideoAdRestoreCurrency(VideoAdRestoreCurrencyRequestMessage asked)
    {
        var currency = call.Session.Loader.LoadAsset<CurrencyTemplate>(asked.CurrencyTID);
        Refusal.Unless(currency is { m_adRestoreAmount: > 0 }, PlayerDataResponseStatus.InvalidCurrency);
        if (!TakeViewing(asked.SessionID, asked.WasSuccess))
            return new();

        Ads.CheckForReset(call.UtcNow);
        Refusal.Unless(currency.m_adPlayLimit == CurrencyTemplate.UNLIMITED_ADS
            || Ads.GetPlayCount(currency.TID, call.UtcNow) < currency.m_adPlayLimit, PlayerDataResponseStatus.AdRestoreLimitReached);
        Ads.CurrencyRestored(currency.TID, call.UtcNow);
        call.Changes.Grant([new(currency.ProductID, currency.m_adRestoreAmount)], AccountingHelpers.CURRENCY_VIDEO_AD);
        call.Changes.Answer.AdsSaveData = Ads;
        return new();
    }

    public InventoryModifyingResponseMessage VideoAdCombatRewards(VideoAdCombatRewardsRequestMessage asked)
    {
        if (!TakeViewing(asked.SessionID, asked.WasSuccess))
            return new();
        call.Changes.Grant(Ads.m_dungeonAdRewards, AccountingHelpers.COMBAT_AD_REWARD);
        Ads.SetDungeonAdRewards(null);
        call.Changes.Answer.AdsSaveData = Ads;
        return new();
    }

    /// <returns>False: it was broken off, or has brought its reward already.</returns>
    private bool TakeViewing(string sessionID, bool wasSuccess)
    {
        Refusal.Unless(!string.IsNullOrEmpty(sessionID), PlayerDataResponseStatus.InvalidRequest);
        return wasSuccess && call.Database.Insert(
            new ViewingRow { Key = $"{call.Account.ProfileID}/{sessionID}", Profile = call.Account.ProfileID }, "OR IGNORE") > 0;
    }
}

internal sealed class Viewings : IForgetsPlayers
{
    public void Forget(Transaction transaction, Account account) =>
        transaction.Database.Execute("DELETE FROM video_viewings WHERE Profile = ?", account.ProfileID);
}

/// <summary>A video that has brought its reward.</summary>
[Table("video_viewings")]
internal sealed class ViewingRow
{
    /// <summary>The profile and the name of the viewing.</summary>
    [PrimaryKey]
    public string Key { get; set; } = "";

    [Indexed]
    public string Profile { get; set; } = "";
}
