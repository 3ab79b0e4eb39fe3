using HostRun = MORV.Service.TournamentSeason.HostRun;
using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>The calls of the tournaments.</summary>
[Api(TOURNAMENT_SERVICE)]
internal sealed class TournamentCalls(Call call)
{
    /// <summary>How many players a board lists, in addition to the caller.</summary>
    private const int BOARD_LENGTH = 50;

    private GameSession Session => call.Session;

    public GetTournamentDisplayInfoResponse GetTournamentDisplayInfo(GetTournamentDisplayInfoRequest asked)
    {
        var (player, host) = TournamentPlayer.Visit(call, asked.HostTID);
        new TournamentUpdater(call).CatchUp();
        var info = player.InfoAt(host);
        var (mates, others) = FindOthers(player, host, info);
        var answer = new GetTournamentDisplayInfoResponse
        {
            DisplayInfo = new() { LocalPlayerInfo = info, GuildPlayers = mates, ExtraDivisionPlayers = others },
        };
        answer.Update(Session, host.HostTID);
        answer.FirstTimeRewards = TournamentRewards.PayFirstTimeRewards(call, host.HostTID);
        Session.TournamentSaveData.ClaimFirstTimeRewards(host.HostTID, answer.FirstTimeRewards.Keys);
        return answer;
    }

    public GetTournamentOpponentsResponse GetOpponents(GetTournamentOpponentsRequest asked)
    {
        var (player, host) = TournamentPlayer.Enter(call, asked.HostTID);
        Refusal.Unless(Session.TournamentSaveData.CountOpponentsInState(host.HostTID, TournamentOpponentData.State.AttackInProgress) == 0,
            FailedToAttackTournamentOpponent);
        Refusal.Unless(!asked.UseCardRefreshCost || Session.TournamentSaveData.CardRefreshCount < player.Settings.RefreshLimit,
            FightCardRefreshLimitExceeded);
        Refusal.IfError(call.Changes.Charge(
            [asked.UseCardRefreshCost ? player.Settings.CardRefreshCost : player.Settings.EntryCost],
            AccountingHelpers.TOURNAMENT_FIGHT_CARD_REFRESH));

        ProposeTeam(host);
        var answer = new GetTournamentOpponentsResponse { RequestedOpponents = new TournamentOpponents(player, host).Draw() };
        answer.StoreOpponents(Session, asked);
        return answer;
    }

    /// <summary>Sets one or more defence teams. This works even while the host is closed; they are then used when the host opens again.</summary>
    public SetTournamentDefenseTeamResponse SetTournamentDefenseTeam(SetTournamentDefenseTeamRequest asked)
    {
        var (player, host) = TournamentPlayer.Visit(call, asked.HostTID);
        Refusal.Unless(asked.TeamIndex >= 0 && asked.TeamIndex < player.TeamCountAt(host.HostTID), InvalidTournamentDefenseTeamIndex);
        var team = Team(player, host, CombineTeams(asked, player.TeamCountAt(host.HostTID)), InvalidTournamentDefenseTeam);
        var answer = new SetTournamentDefenseTeamResponse { PlayerAdded = host.IsOpen(call.UtcNow) && player.JoinUnlessThere(host) };
        call.Changes.Apply(new TeamsModifications { NewTournamentDefenseTeams = new() { [host.HostTID] = team.CombatantIDs } });
        return answer;
    }

    public SetTournamentDefenseTeamResponse AttackTournamentOpponent(AttackTournamentOpponentRequest asked)
    {
        var (player, host) = TournamentPlayer.Enter(call, asked.HostTID);
        var opponent = Session.TournamentSaveData.GetOpponent(host.HostTID, asked.OpponentIndex);
        Refusal.Unless(opponent is not null, InvalidTournamentOpponentIndex);
        Refusal.Unless(opponent.IsValid(), InvalidTournamentOpponent);
        Refusal.Unless(opponent.AttackState == TournamentOpponentData.State.ReadyToAttack, AlreadyFoughtOpponent);
        var team = Team(player, host, asked.Combatants, InvalidTournamentAttackTeam);

        var answer = new SetTournamentDefenseTeamResponse { PlayerAdded = player.JoinUnlessThere(host) };
        call.Changes.Apply(new TeamsModifications { NewTournamentAttackTeams = new() { [host.HostTID] = team.CombatantIDs } });
        call.Changes.NewCombatSeed();
        Session.TournamentSaveData.AttackOpponent(host.HostTID, asked.OpponentIndex);
        var place = player.PlaceAt(host)!;
        place.AttackSeed = Session.TeamsSaveData.Seed;
        call.Database.Update(place);
        return answer;
    }

    public GetTournamentCombatRecordsResponse GetTournamentCombatRecords()
    {
        new TournamentUpdater(call).CatchUp();
        return new() { CombatContainer = TournamentRecords.Of(call) };
    }

    public GetTournamentLeaderboardResponse GetTournamentLeaderboard(GetTournamentLeaderboardRequest asked)
    {
        var (player, host) = TournamentPlayer.Visit(call, asked.HostTID);
        new TournamentUpdater(call).CatchUp();
        return new()
        {
            Leaderboard = new()
            {
                HostLeaderboard = Describe(player, host, player.Boards.Rank(player.Boards.Season, host)),
                GlobalLeaderboard = Describe(player, host, player.Boards.RankSeason(player.Boards.Season)),
            },
        };
    }

    public CollectTournamentRewardsResponse CollectTournamentRewards() => TournamentRewards.Collect(call, new TournamentBoards(call.Transaction).Settings);

    public GetOpponentDefenseTeamForHostResponse GetOpponentDefenseTeamFOrHost(GetOpponentDefenseTeamForHostRequest asked)
    {
        var (player, host) = TournamentPlayer.Visit(call, asked.HostTID);
        var standing = player.Boards.Rank(player.Boards.Season, host).Find(standing => standing.PlayerID == asked.PlayerID);
        return new()
        {
            Team = TeamOf(player, host, asked.PlayerID),
            Player = Describe(player, host, standing.PlayerID is null ? new(asked.PlayerID, 0, -1) : standing),
        };
    }

    public GetPlayerScoresForAllHostsResponse GetPlayerScoresForAllHosts(GetPlayerScoresForAllHostsRequest asked)
    {
        var boards = new TournamentBoards(call.Transaction);
        return new()
        {
            Scores =
            [
                .. boards.Season.Hosts.Where(host => host.Opens <= call.UtcNow)
                    .Select(host => new TournamentPlayerScoreInfo { HostTID = host.HostTID, Score = boards.TrophiesOf(asked.PlayerID, boards.Season, host) }),
            ],
        };
    }

    /// <summary>Sets the attack team of players who haven't attacked here yet: their board team without mercenaries, who can't fight here.</summary>
    private void ProposeTeam(HostRun host)
    {
        if (!Session.TeamsSaveData.GetTournamentAttackTeam(host.HostTID).All(InventoryHelpers.IsBadInventoryID))
            return;
        var team = Session.BoardTeam.Select(
            id => Session.GetCombatantSaveData(id) is { IsMercenary: false } ? id : InventoryHelpers.BAD_INVENTORY_GUID_STR);
        call.Changes.Apply(new TeamsModifications { NewTournamentAttackTeams = new() { [host.HostTID] = [.. team] } });
    }

    /// <summary>Returns all defence teams. Those that the request doesn't name are kept, except that heroes leave them for a new one.</summary>
    private List<string> CombineTeams(SetTournamentDefenseTeamRequest asked, int teamCount)
    {
        const string nobody = InventoryHelpers.BAD_INVENTORY_GUID_STR;
        var size = Session.GameSettings.MaxTeamSize;
        var named = asked.Combatants ?? [];
        var saved = (Session.TeamsSaveData.GetTournamentDefenseTeam(asked.HostTID, -1) ?? []).Select(id => named.Contains(id) ? nobody : id)
            .Concat(Enumerable.Repeat(nobody, teamCount * size)).Take(teamCount * size).ToList();

        // The last named team may be shorter than the others.
        var places = Math.Max((named.Count + size - 1) / size, 1) * size;
        var first = asked.TeamIndex * size;
        return [.. saved.Take(first), .. named, .. Enumerable.Repeat(nobody, places - named.Count), .. saved.Skip(first + places)];
    }

    /// <summary>Checks a team. It can only contain the player's own heroes, and the division limits their number.</summary>
    private LocalPlayerTeam Team(TournamentPlayer player, HostRun host, List<string>? inventoryIDs, PlayerDataResponseStatus code)
    {
        try
        {
            return call.Team(inventoryIDs, gameModeTID: tid.NULL, player.TeamCountAt(host.HostTID));
        }
        catch (Refusal)
        {
            throw new Refusal(code);
        }
    }

    private PvPDefenseTeam? TeamOf(TournamentPlayer player, HostRun host, string playerID)
    {
        var population = call.Transaction.World.Population;
        var teamCount = player.Boards.DivisionOf(playerID, player.Boards.Season, host).MaxTeamCount;
        if (population.Find(playerID) is { } inhabitant)
            return population.TeamOf(inhabitant, teamCount);
        return call.FindPlayer(playerID) is { } other
            ? new TournamentPlayer(other).DefenseAt(host.HostTID, teamCount)
            : Session.TournamentSaveData.GetRequestedOpponents(host.HostTID)?.FirstOrDefault(opponent => opponent.PlayerID == playerID)?.Team;
    }

    /// <summary>Returns the guild members with trophies here, and the players of the same division with the closest number of trophies.</summary>
    private (List<TournamentPlayerInfo> Mates, List<TournamentPlayerInfo> Others) FindOthers(TournamentPlayer player, HostRun host, TournamentPlayerInfo own)
    {
        var board = player.Boards.Rank(player.Boards.Season, host).FindAll(standing => standing.PlayerID != call.PlayerID);
        var guild = GuildSimulation.BringUpToDate(call.Transaction).Of(call.PlayerID);
        var mates = board.FindAll(standing => guild?.FindMember(standing.PlayerID) is not null);
        var others = board.Except(mates).Where(standing => player.Boards.DivisionOf(standing.PlayerID, player.Boards.Season, host).TID == own.Division)
            .OrderBy(standing => Math.Abs(standing.Trophies - own.Score)).Take(player.Settings.DivisionPlayerCount);
        return (mates.ConvertAll(mate => Describe(player, host, mate)), [.. others.Select(other => Describe(player, host, other))]);
    }

    private TournamentPlayerInfo Describe(TournamentPlayer player, HostRun host, Standing standing) => new()
    {
        PlayerID = standing.PlayerID,
        Score = standing.Trophies,
        Division = player.Boards.DivisionOf(standing.PlayerID, player.Boards.Season, host).TID,
        LeaderboardIndex = standing.Index,
        TeamPower = PowerOf(player, host, standing.PlayerID),
    };

    private TournamentLeaderboardInfo Describe(TournamentPlayer player, HostRun host, List<Standing> board)
    {
        var own = board.FindIndex(standing => standing.PlayerID == call.PlayerID);
        return new()
        {
            PlayerPosition = own,
            PlayerTrophyCount = own < 0 ? 0 : board[own].Trophies,
            Entries =
            [
                .. board.Where((standing, index) => index < BOARD_LENGTH || index == own).Select(standing => new TournamentLeaderboardInfo.Entry
                {
                    PlayerID = standing.PlayerID,
                    TrophyCount = standing.Trophies,
                    TeamPower = PowerOf(player, host, standing.PlayerID),
                }),
            ],
        };
    }

    /// <summary>Returns the power of all teams that a player has there.</summary>
    private int PowerOf(TournamentPlayer player, HostRun host, string playerID)
    {
        var population = call.Transaction.World.Population;
        var teamCount = player.Boards.DivisionOf(playerID, player.Boards.Season, host).MaxTeamCount;
        return population.Find(playerID) is { } inhabitant
            ? population.PowerOf(inhabitant, teamCount)
            : call.FindPlayer(playerID) is { } other ? new TournamentPlayer(other).DefenseAt(host.HostTID, teamCount)?.Power ?? 0 : 0;
    }
}

/// <summary>Tells the game when the state of the tournaments has changed.</summary>
[Polls]
internal sealed class TournamentPolls(Call call)
{
    public TournamentStatusUpdatePollResponse CheckForTournamentStatusUpdatePoll()
    {
        Enter();
        return new() { NewStatus = new TournamentUpdater(call).Advance() };
    }

    public TournamentFightCardRefreshLimitResetPollResponse CheckForFightCardRefreshLimitResetPoll()
    {
        Enter();
        return new() { NextResetTime = new TournamentUpdater(call).ResetCardLimit() };
    }

    private void Enter()
    {
        Refusal.Unless(call.Session.CMAControlledFeatures.EnableTournaments, SystemDisabled);
        Refusal.Unless(call.Session.HasUnlockedTournaments, InvalidRequest);
    }
}
