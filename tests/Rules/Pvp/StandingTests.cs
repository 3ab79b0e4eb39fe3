namespace MORV.Tests;

public sealed class StandingTests
{
    private readonly TestTemplates m_templates = new(TestContent.Library);
    private readonly TestPlayer m_player;

    public StandingTests() => m_player = TestPlayer.New(m_templates);

    private GameSession Session => m_player.Session;

    [Fact]
    public void League_changes_survive_serialization_and_show_the_points_with_their_total()
    {
        var first = m_templates.Add(new PvPLeagueTemplate());
        var second = m_templates.Add(new PvPLeagueTemplate());
        Session.UseSettings(m_templates.Add(new PvPSettings().With("m_leagueTIDs", [first.TID, second.TID])
            .With("m_eloDescriptorTID", m_templates.Add(new PvPDescriptorTemplate()).TID).With("m_opponentListRefreshCooldown", 60)));
        var team = new PvPDefenseTeam(Session, Session.BoardTeam);
        List<(long, long)> heard = [];
        Session.PvPSaveData.OnRankPointsChanged += (change, total) => heard.Add((change, total));
        List<PvPModification> mods =
        [
            new PvPModification_UpdateLeague { m_leagueTID = second.TID },
            new PvPModification_UpdateLeaderboardID { m_leaderboardID = "table" },
            new PvPModification_UpdateRankPoints { m_newValue = 1025, m_delta = 25 },
            new PvPModification_SetRequestedOpponents { m_requestedOpponents = [new() { m_team = team }], m_lastOpponentRefreshTime = 40 },
            new PvPModification_SetRequestedOpponents { m_lastOpponentRefreshTime = 999 },
        ];
        var answer = SerializerBridge.Copy(new InventoryModifyingResponseMessage { PvPMods = new() { Mods = mods } });
        List<DisplayInfo> shown = [];

        Session.Apply(answer, "Test");
        answer.GetDisplayInfos(Session, shown);

        var loaded = m_player.LoadCopy().PvPSaveData;
        Assert.Equal([(1025, 1025)], heard);
        Assert.True(shown is [PvPDisplayInfo { MinAmount: 25, NewValue: 1025 }]);
        Assert.Equal((second, "table", 1025L), (Session.LoadLeagueTemplate(), loaded.LeaderboardID, loaded.RankPoints));
        Assert.True(Assert.Single(loaded.RequestedOpponents).Team!.IsValid());
        Assert.Equal(TimeHelpers.DateTimeForUnixSeconds(100), Session.GetNextPvPOpponentRefreshTime());
        Assert.Equal((true, false), (Session.HasCollectedFirstTimeRewards(first), Session.HasCollectedFirstTimeRewards(second)));
    }

    [Fact]
    public void The_team_of_another_player_is_shown_with_the_back_line_first()
    {
        var heroes = Enumerable.Range(0, 5).Select(_ => new CombatantSaveData()).ToList();

        var shown = new PvPDefenseTeam(0, heroes, []).GetCombatantsInDisplayOrder(Session);

        Assert.Equal([3, 4, 0, 1, 2], shown.Select(hero => heroes.IndexOf(hero!)));
    }

    [Fact]
    public void The_next_phase_of_the_tournaments_is_the_earliest_of_any_host()
    {
        Assert.Equal(TimeSpan.MaxValue, Session.NextTournamentPhaseChangeTime);

        Session.TournamentSaveData.m_tournamentStatus = new()
        {
            ActiveHosts =
            [
                new(1, TournamentHostPhase.Preview, Session.UtcNow.AddHours(5)),
                new(2, TournamentHostPhase.Available, Session.UtcNow.AddHours(2)),
            ],
        };

        Assert.Equal(TimeSpan.FromHours(2), m_player.LoadCopy().NextTournamentPhaseChangeTime);
    }

    [Fact]
    public void A_player_is_in_the_bottom_division_of_a_host_that_they_have_not_entered()
    {
        var bottom = m_templates.Add(new TournamentDivisionTemplate());
        var top = m_templates.Add(new TournamentDivisionTemplate());
        Session.UseSettings(new TournamentSettings().With("m_divisionTIDs", [bottom.TID, top.TID]));

        Session.TournamentSaveData.m_hostData[1] = new() { DivisionTID = top.TID };

        Assert.Equal((top, bottom), (Session.GetDivisionForHost(1), Session.GetDivisionForHost(2)));
    }
}
