namespace MORV.Service;

/// <summary>Moves a player from one season of the leagues to the next.</summary>
[Polls]
internal sealed class LeaguePolls(Call call)
{
    public CheckForSeasonUpdateResponseMessage CheckForSeasonUpdate()
    {
        Refusal.Unless(call.Session.EnablePvP, PvPErrorCode.SystemDisabled);
        var player = new LeaguePlayer(call);

        if (player.IsSeasonChanging)
        {
            // The game accepts this code only together with its own season.
            var wait = new CheckForSeasonUpdateResponseMessage
            {
                ErrorCode = PvPErrorCode.SeasonUpdateInProgress,
                SeasonID = call.Session.PvPSaveData.SeasonID,
            };
            throw new Refusal(wait.ErrorCode, wait);
        }
        return player.MoveToCurrentSeason();
    }
}
