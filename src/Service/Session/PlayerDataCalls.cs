namespace MORV.Service;

/// <summary>The calls that concern the player as a whole.</summary>
[Api(PLAYER_DATA_SERVICE)]
internal sealed class PlayerDataCalls(Call call)
{
    public InitPlayerDataResponseMessage InitPlayerData()
    {
        var answer = PlayerSetUp.Prepare(call.Changes);
        answer.PvPEnabled = call.Session.PvPServiceEnabled;
        answer.PvPSeasonUpdateInProgress = LeaguePlayer.IsKeptWaiting(call);
        TournamentClock.Wind(call);
        UnfinishedGuildFights.Return(call);
        MarketingOffers.ForgetViewsOfEnded(call);
        new Mailbox(call.Transaction, call.PlayerID).BringLetters(
            DateTime.UnixEpoch.AddMilliseconds(call.Account.Created), call.Session.StorageSaveData.StorageItems.Count > 0);
        return answer;
    }
}
