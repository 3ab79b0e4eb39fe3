using static MORV.Shared.PvPErrorCode;

namespace MORV.Service;

/// <summary>The calls of league play.</summary>
[Api(PVP_API)]
internal sealed class LeagueCalls(Call call)
{
    private GameSession Session => call.Session;
    private PvPSaveData Pvp => call.Session.PvPSaveData;

    public GetPvPLeaderboardResponseMessage GetLeaderboard()
    {
        var player = LeaguePlayer.Enter(call);
        var leaderboard = player.Boards.Rank(player.Boards.Find(player.Place.BoardID) ?? throw new Refusal(LeaderboardNotFound));
        var opponents = new LeagueOpponents(call, player.Boards, player.League);
        var teams = leaderboard.Entries.ToDictionary(entry => entry.PlayerID, entry => opponents.PreviewOf(entry.PlayerID));
        return new()
        {
            Leaderboard = leaderboard,
            OpponentTable = teams.Where(team => team.Value is not null).ToDictionary(team => team.Key, team => team.Value!),
        };
    }

    /// <summary>Draws new opponents. This is free if the current ones have been there for long enough.</summary>
    public GetNewPvpOpponentsResponseMessage GetNewPvPOpponents(GetNewPvPOpponentsRequestMessage asked)
    {
        var player = LeaguePlayer.Enter(call);
        Refusal.Unless(!Pvp.HasAttackInProgress, AttackInProgress);
        player.Join();

        // If the clock was wrong, players have to wait for one period at most.
        var free = ClockBounds.ClampDeadline(Session.GetNextPvPOpponentRefreshTime(), call.UtcNow, Session.PvPSettings.OpponentListRefreshCooldown);
        if (Pvp.RequestedOpponentCount > 0 && call.UtcNow < free)
            Refusal.IfError(call.Changes.Charge([Session.PvPSettings.OpponentListRefreshCost], AccountingHelpers.PVP_OPPONENT_REFRESH));
        var opponents = new LeagueOpponents(call, player.Boards, player.League);
        player.SetOpponents(opponents.Draw());
        call.Changes.NoteTeamPower(opponents.Find(call.PlayerID)?.Team?.Power ?? 0);
        return new();
    }

    public AttackPvPOpponentResponseMessage AttackPvPOpponent(AttackPvPOpponentRequestMessage asked)
    {
        var player = LeaguePlayer.Enter(call);
        Refusal.Unless(!Pvp.HasAttackInProgress, AttackInProgress);
        var opponent = Pvp.GetPvPOpponent(asked.OpponentIndex);
        Refusal.Unless(opponent?.Team?.IsValid() == true, InvalidOpponent);
        var team = call.Team(asked.Team, gameModeTID: tid.NULL);
        Refusal.IfError(call.Changes.Charge([Session.PvPSettings.EntryCost], AccountingHelpers.PVP_COMBAT));

        var answer = new AttackPvPOpponentResponseMessage
        {
            AttackID = $"{Guid.NewGuid()}",
            LeaderboardID = player.Place.BoardID,
            SeasonID = player.Boards.Season.ID,
            ExpectedPlayerPower = team.GetTeamPower(Session),
            ExpectedOpponentPower = opponent.Team.Power,
            Seed = Session.RNG.Next(1, int.MaxValue),
        };
        call.Changes.NoteTeamPower(answer.ExpectedPlayerPower);
        answer.Begin(Session, asked);
        player.BeginFight(answer.Seed);
        return answer;
    }

    public CollectSeasonCompleteRewardsResponseMessage CollectSeasonCompleteRewards(CollectSeasonCompleteRewardsRequestMessage asked)
    {
        Refusal.Unless(Session.EnablePvP, SystemDisabled);
        Refusal.Unless(Pvp.SeasonCompleteInfo?.IsExpired(call.UtcNow) == false, SeasonCompleteMessageNotFound);
        return LeagueRewards.Collect(call, Pvp.SeasonCompleteInfo);
    }

    public VerifyPvPVersionResponseMessage VerifyPvPVersion(VerifyPvPVersionRequestMessage asked) =>
        new() { NewPvPData = asked.ClientPvPVersion == Pvp.PvPVersion ? null : Pvp };
}
