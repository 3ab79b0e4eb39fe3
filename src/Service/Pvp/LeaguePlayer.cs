using static MORV.Shared.PvPErrorCode;

namespace MORV.Service;

/// <summary>A real player in the leagues: their place, the results of their fights, and the change from one season to the next.</summary>
internal sealed class LeaguePlayer
{
    /// <summary>How long after its end a season waits for fights that began in it.</summary>
    private static readonly TimeSpan sm_longestFight = TimeSpan.FromHours(1);

    private readonly Call m_call;
    private LeaguePlaceRow? m_place;

    public LeaguePlayer(Call call)
    {
        m_call = call;
        Boards = new(call.Transaction);
        m_place = Boards.FindPlace(call.PlayerID);
    }

    public LeagueBoards Boards { get; }

    public LeaguePlaceRow Place => m_place ?? throw new Refusal(InvalidLeague);

    public PvPLeagueTemplate League => m_call.Session.LoadLeagueTemplate() ?? throw new Refusal(InvalidLeague);

    /// <summary>Whether the scores of the last season are being counted, or the player is still in a fight from that season.</summary>
    public bool IsSeasonChanging => m_call.UtcNow >= Season.End
        || (HasOldPlace && Pvp.HasAttackInProgress && m_call.UtcNow < DateTimeOf(Board.SeasonEnd) + sm_longestFight);

    private PvPSaveData Pvp => m_call.Session.PvPSaveData;
    private PvPSettings Settings => Boards.Settings;
    private LeagueSeason Season => Boards.Season;

    private LeagueBoardRow Board => Boards.Find(Place.BoardID) ?? throw new Refusal(LeaderboardNotFound);

    /// <summary>Whether the player hasn't moved on to the current season yet.</summary>
    private bool HasOldPlace => m_place is not null && Board.SeasonStart != Season.Start.ToUnixSeconds();

    /// <summary>Returns the player for anything that they do in the league.</summary>
    /// <exception cref="Refusal">The player can't play there now.</exception>
    public static LeaguePlayer Enter(Call call)
    {
        Refusal.Unless(call.Session.EnablePvP, SystemDisabled);
        Refusal.Unless(call.Session.HasUnlockedPvP, InvalidRequestParam);
        var player = new LeaguePlayer(call);
        Refusal.Unless(call.UtcNow < player.Season.End && !player.HasOldPlace, SeasonUpdateInProgress);
        return player;
    }

    /// <summary>Called when a player has started the game. Moves them on to the current season, which ends any fight from the last one.</summary>
    /// <returns>True if the scores of the last season are still being counted.</returns>
    public static bool CheckForSeasonUpdate(Call call)
    {
        var player = new LeaguePlayer(call);
        if (!call.Session.EnablePvP || player.Pvp.LeagueTID == tid.NULL)
            return false;
        var isCounting = call.UtcNow >= player.Season.End;

        // The game no longer offers this fight, so the new season must not wait for it.
        if (isCounting)
            player.Pvp.ClearRequestedOpponents();
        else
            player.MoveToCurrentSeason();
        return isCounting;
    }

    /// <summary>Gives a new player their first place. Players with strong heroes don't start among beginners.</summary>
    public void Join()
    {
        if (m_place is not null)
            return;
        AssignBoard(FittingLeague());
        m_call.Changes.Apply(new PvPModification_UpdateLeague { m_leagueTID = Board.LeagueTID });
        m_call.Changes.Apply(new PvPModification_UpdateLeaderboardID { m_leaderboardID = Place.BoardID });
        m_call.Changes.Apply(new PvPModification_UpdateRankPoints { m_newValue = Place.Points });
    }

    /// <summary>Gives the player a place on another board, which replaces the current one.</summary>
    public void AssignBoard(PvPLeagueTemplate league)
    {
        var before = m_place;
        m_place = Boards.Join(m_call.PlayerID, league);
        if (before is not null)
            m_place.LastActive = ClockBounds.ClampPast(before.LastActive, m_place.LastActive);
        m_call.Database.Update(m_place);
    }

    /// <summary>For developers: moves the player to another board of the same league.</summary>
    public void MoveTo(string boardID)
    {
        Place.BoardID = boardID;
        m_call.Database.Update(Place);
    }

    public void BeginFight(int seed)
    {
        Place.AttackSeed = seed;
        m_call.Database.Update(Place);
    }

    /// <summary>Records a fight, and changes the player's points, which never fall below 0.</summary>
    public void EndFight(int change)
    {
        var now = m_call.UtcNow.ToUnixSeconds();
        change = (int)Math.Max(change, -Place.Points);
        SetPoints(Place.Points + change);
        Place.Fights = Place.Fights + 1;
        Place.LastActive = now;
        m_call.Database.Update(Place);
        m_call.Changes.Apply(new PvPModification_UpdateRankPoints { m_newValue = Place.Points, m_delta = change });
        SetOpponents(new LeagueOpponents(m_call, Boards, League).Draw());
    }

    public void SetPoints(long points)
    {
        Place.Points = points;
        Place.PointsChanged = m_call.UtcNow.ToUnixSeconds();
        m_call.Database.Update(Place);
    }

    public void SetOpponents(List<PvPOpponentData> opponents) => m_call.Changes.Apply(new PvPModification_SetRequestedOpponents
    {
        m_requestedOpponents = opponents,
        m_lastOpponentRefreshTime = m_call.UtcNow.ToUnixSeconds(),
    });

    public void Leave()
    {
        m_call.Database.Execute("DELETE FROM league_places WHERE PlayerID = ?", m_call.PlayerID);
        m_place = null;
    }

    /// <summary>Moves the player on to the current season, if they aren't there yet. The response makes the game do the same.</summary>
    public CheckForSeasonUpdateResponseMessage MoveToCurrentSeason()
    {
        var answer = new CheckForSeasonUpdateResponseMessage
        {
            SeasonUpdateTime = Settings.GetNextSeasonChange(m_call.UtcNow).ToUnixSeconds(),
        };
        if (HasOldPlace)
        {
            var league = Conclude(answer);
            if (m_call.UtcNow - DateTimeOf(Place.LastActive) > Settings.InactivtyRemovalTime)
            {
                Leave();
            }
            else
            {
                AssignBoard(league);
                answer.OpponentList = new LeagueOpponents(m_call, Boards, league).Draw();
                answer.OpponentListTime = m_call.UtcNow.ToUnixSeconds();
            }
            Boards.ThrowAwayOld();
        }
        if (m_place is not null)
        {
            answer.SeasonID = Season.ID;
            answer.LeagueTID = Board.LeagueTID;
            answer.LeaderboardID = Place.BoardID;
            answer.RankPoints = Place.Points;
        }
        answer.Update(Pvp);
        return answer;
    }

    /// <summary>Returns the highest league in which only the hardest opponents can be stronger than the player's team, or else the lowest.</summary>
    private PvPLeagueTemplate FittingLeague()
    {
        var session = m_call.Session;
        var strength = m_call.Transaction.World.Population.PercentileOf(new PvPDefenseTeam(session, session.BoardTeam).Power);
        return Settings.LeagueTIDs.Select(session.Loader.Require<PvPLeagueTemplate>)
            .LastOrDefault(league => league.MediumOpponent?.PowerRange?.Max <= strength) ?? Settings.GetLeagueByIndex(session, 0)!;
    }

    private static DateTime DateTimeOf(long unixSeconds) => TimeHelpers.DateTimeForUnixSeconds(unixSeconds);

    /// <summary>Settles the player's last season. Players who didn't fight in it stay in their league, and get nothing.</summary>
    /// <returns>The league of the new season.</returns>
    private PvPLeagueTemplate Conclude(CheckForSeasonUpdateResponseMessage answer)
    {
        // The rewards of an earlier season were never collected, and are about to be replaced.
        if (m_call.Session.Loader.LoadAsset<PvPLeagueTemplate>(Pvp.SeasonCompleteInfo?.NewLeagueTID ?? tid.NULL) is { } unpaid)
            LeagueRewards.SendByMail(m_call, unpaid);

        var board = Board;
        var index = Math.Max(Settings.LeagueTIDs.IndexOf(board.LeagueTID), 0);
        if (Place.Fights == 0)
            return Settings.GetLeagueByIndex(m_call.Session, index)!;

        if (board.SeasonEnd - Place.LastActive > Settings.InactivityRankPointDeductionTime.TotalSeconds)
            SetPoints(Place.Points - (long)(Place.Points * Settings.InactivityRankPointDeductionPercentage));
        var next = Settings.GetLeagueByIndex(m_call.Session, index + StepAfter(board, index))!;
        var result = new PvPSeasonCompleteInfo(board.LeagueTID, next.TID, board.SeasonEnd + (board.SeasonEnd - board.SeasonStart));
        if (result.IsExpired(m_call.UtcNow))
            LeagueRewards.SendByMail(m_call, next);
        else
            answer.SeasonCompleteInfo = result;
        return next;
    }

    /// <returns>1 for promotion, -1 for demotion, 0 for neither.</returns>
    private int StepAfter(LeagueBoardRow board, int index)
    {
        var league = Settings.GetLeagueByIndex(m_call.Session, index)!;
        var entries = Boards.Rank(board).Entries;
        var rank = entries.FindIndex(entry => entry.PlayerID == m_call.PlayerID);
        if (rank < league.MemberPromotionAmount)
            return index + 1 < Settings.LeagueCount ? 1 : 0;
        var isLow = entries.Count >= Settings.MinLeaderboardSize && rank >= Settings.MaxLeaderboardSize - league.MemberDemotionAmount;
        return isLow && index > 0 ? -1 : 0;
    }
}
