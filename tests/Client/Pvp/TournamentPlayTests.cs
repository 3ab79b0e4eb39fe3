using static MORV.Shared.TournamentHostPhase;

namespace MORV.Tests;

public sealed class TournamentPlayTests : IDisposable
{
    private readonly GameRig m_game = new();
    private readonly Traveller m_player;
    private readonly int m_host;

    public TournamentPlayTests()
    {
        m_player = new(m_game, boardsDone: 8);
        m_game.RunUntil(() => Tournaments.GetHostInPhase(Available) is not null);
        m_host = Tournaments.GetHostInPhase(Available)!.HostTID;
    }

    private static PlayerDataManager Data => PlayerDataManager.Instance;

    private TournamentSaveData Tournaments => m_game.Session.TournamentSaveData;

    private List<string> Team => [.. m_game.Session.BoardTeam];

    public void Dispose() => m_game.Dispose();

    /// <summary>The last response has just arrived. The game polls often while a phase is about to end, and otherwise once a minute.</summary>
    [Theory]
    [InlineData(TournamentState.ACTIVE, 25, 0, false)]
    [InlineData(TournamentState.ACTIVE, 20, 0, true)]
    [InlineData(TournamentState.ACTIVE, -5, 0, true)]
    [InlineData(TournamentState.INACTIVE, 20, 0, false)]
    [InlineData(TournamentState.INACTIVE, 20, 61, true)]
    public void The_service_is_asked_when_the_next_phase_is_near(TournamentState state, int secondsLeft, int secondsSinceAnswer, bool expected)
    {
        Data.TournamentStatusUpdatePollResponseHandler(null, new TournamentStatusUpdatePollResponse());
        m_game.Advance(TimeSpan.FromSeconds(secondsSinceAnswer));
        Tournaments.UpdateTournamentStatus(new() { State = state, ActiveHosts = [new(m_host, Available, m_game.Session.UtcNow.AddSeconds(secondsLeft))] });

        Assert.Equal(expected, Data.ShouldSendTournamentStatusUpdatePoll());
    }

    [Fact]
    public void A_missing_defence_team_is_pointed_out_until_it_has_a_hero()
    {
        Assert.True(AlertDispatcher.IsAlertActive("EmptyDefenseTeams"));

        Data.SetTournamentDefenseTeam(m_host, 0, Team, null, new SilentNetworkErrorHandler());
        m_game.Settle();

        Assert.False(AlertDispatcher.IsAlertActive("EmptyDefenseTeams"));
        m_game.AssertInStep();
    }

    [Fact]
    public void The_player_owns_rewards_even_if_their_answer_gets_lost()
    {
        m_game.Arrange(call => call.Session.TournamentSaveData.m_unclaimedFirstTimeRewards.Add(
            TestContent.Id("tournaments/hosts/the-cork"), [TestContent.Id("tournaments/leagues/silver-star")]));
        var amber = m_game.Session.GetBalance(Roster.GEMS);
        m_game.Web.LoseAnswers("CollectTournamentRewards", 1 + ServiceManager.MAX_REQUEST_RETRIES);

        GameManager.Instance.SetNextPhase(new HomePhase());
        m_game.RunUntil(UIManager.Instance.IsOpen<MessageBox>);
        Assert.Equal("The answer got lost", TextOf("MessageBox/m_titleText"));
        m_game.Click("MessageBox/confirm");

        Assert.Equal(amber + 25, m_game.Session.GetBalance(Roster.GEMS));
        m_game.AssertInStep();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void After_a_restart_the_title_offers_the_fight_again(bool goesOn)
    {
        Data.GetTournamentOpponents(m_host, useCardRefreshCost: false, null, new SilentNetworkErrorHandler());
        m_game.Settle();
        var host = m_game.Session.Loader.Require<TournamentHostTemplate>(m_host);
        CombatPhaseInitInfo.CreateTournamentInitInfo(m_game.Session, host, Tournaments.GetOpponentDefenseTeam(m_host, 0), 0, Team, 1).EnterEncounter();
        m_game.RunUntil(() => GameManager.Instance.CurrentGamePhase is CombatPhase);
        m_game.RestartFromTitle(goesOn);
        if (goesOn)
            m_player.PlayUntil<CombatSummaryUI>();
        else
            m_game.Rest();

        Assert.Equal((goesOn, 0), (Tournaments.GetTrophyCountForHost(m_host) > 0, Tournaments.CountOpponentsInState(m_host, TournamentOpponentData.State.AttackInProgress)));
        m_game.AssertInStep();
    }
}
