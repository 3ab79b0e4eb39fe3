namespace MORV.Service;

/// <summary>The calls that concern the player as a whole.</summary>
[Api(PLAYER_DATA_SERVICE)]
internal sealed class PlayerDataCalls(Call call)
{
    public InitPlayerDataResponseMessage InitPlayerData()
    {
        var answer = PlayerSetUp.Prepare(call.Changes);
        UnclaimedRewards.SendStashes(call);
        answer.PvPEnabled = call.Session.PvPServiceEnabled;
        answer.PvPSeasonUpdateInProgress = LeaguePlayer.CheckForSeasonUpdate(call);
        TournamentUpdater.UpdateAtStart(call);
        GuildFightRefunds.Refund(call);
        MarketingOffers.Review(call);

        // Enchantments are always kept in storage. Anything else in there had no room in the inventory.
        var storage = call.Session.StorageSaveData;
        var hasWaitingItems = storage.StorageItems.Count > storage.GetStorageItems(typeof(EnchantmentTypeComponent)).Count;
        new Mailbox(call.Transaction, call.PlayerID).SendDueMessages(DateTime.UnixEpoch.AddMilliseconds(call.Account.Created), hasWaitingItems);
        return answer;
    }
}
