using static MORV.Shared.TournamentHostPhase;

namespace MORV.Tests;

public sealed class TournamentSeasonTests : TournamentWire
{
    [Fact]
    public void Hosts_follow_each_other_and_no_two_are_in_the_same_phase()
    {
        List<int> opened = [];
        var season = Poll().SeasonIndex;
        for (var hour = 0; hour < 24 * 15; hour += 6)
        {
            var status = Poll(TimeSpan.FromHours(6));
            Assert.Equal(status.ActiveHosts!.Count, status.ActiveHosts.DistinctBy(host => host.CurrentPhase).Count());
            if (status.GetHostInPhase(Available) is { } open && opened.LastOrDefault() != open.HostTID)
                opened.Add(open.HostTID);
            Assert.Equal(status.GetHostInPhase(Available) is null ? 0 : 3, Session.BalanceOf(PENNANTS));
        }
        Assert.Equal(season + 1, Tournaments.SeasonIndex);
        Assert.Equal(8, opened.Count);
        Assert.Equal((Heron, Wick, Heron), (opened[0], opened[6], opened[7]));
    }

    [Fact]
    public void The_rank_at_a_closed_host_is_paid_once_and_the_season_rewards_follow_after_the_season()
    {
        Deal();
        Attack(0);
        Decide(EncounterResultType.PerfectVictory);
        Look();

        Assert.Empty(Poll(TimeSpan.FromHours(47.9)).AvailableRewards!);
        Assert.Single(Poll(TimeSpan.FromHours(0.1)).AvailableRewards!);
        Rig.Restart();
        Player.Load();
        var gold = Session.BalanceOf(Roster.GOLD);
        var answer = Collect();

        Assert.Equal([Heron], answer.CompletionRewards.Keys);
        Assert.True(answer.Placement[Heron] > 0);
        Assert.Equal(gold + answer.CompletionRewards[Heron].Find(reward => reward.ID == Roster.GOLD)!.Amount, Session.BalanceOf(Roster.GOLD));
        Assert.Empty(Collect().CompletionRewards);
        Assert.False(Tournaments.HasRewardsForAutoCollection);

        Poll(TimeSpan.FromDays(14));
        Assert.Equal([0], Collect().CompletionRewards.Keys);
        Poll(TimeSpan.FromDays(1));
        Assert.Empty(Collect().CompletionRewards);
    }

    /// <summary>Old Heron closes 48 hours after the test begins, but accepts results for another quarter of an hour.</summary>
    [Theory]
    [InlineData(14, true)]
    [InlineData(16, false)]
    public void A_fight_started_in_time_may_end_a_little_late_and_the_final_rank_waits_for_it(int minutesLate, bool counts)
    {
        Rig.Clock.Advance(TimeSpan.FromHours(47.9));
        Deal();
        Attack(0);
        var report = Fight();
        Assert.Equal(counts ? 0 : 1, Poll(TimeSpan.FromMinutes(6 + minutesLate)).AvailableRewards!.Count);

        Report(report, counts ? PlayerDataResponseStatus.None : PlayerDataResponseStatus.TournamentHostUnavailable);
        Assert.Single(Poll().AvailableRewards!);

        Assert.Equal(counts ? 1 : 0, Ask<GetTournamentCombatRecordsResponse>(null, call: "GetTournamentCombatRecords").CombatContainer!.CombatRecords
            .Count(record => !record.IsDefense));
    }

    /// <summary>If a player was away until the same host has closed again, the rewards for the earlier place come by mail.</summary>
    [Fact]
    public void Uncollected_tournament_rewards_arrive_by_message()
    {
        for (var season = 0; season < 2; season++)
        {
            Deal();
            Attack(0);
            Decide(EncounterResultType.Victory);
            Poll(TimeSpan.FromDays(15));
        }
        Poll(TimeSpan.FromDays(3));

        var letter = TestContent.Id("mail/tournament-results");
        Assert.Equal(1, Letters(letter));
        Assert.Contains(Heron, Collect().Placement.Keys);
    }

    [Fact]
    public void Defence_teams_are_attacked_a_few_times_a_day_however_often_the_player_polls()
    {
        var often = LiveThroughATournament(steps: 60);
        var seldom = LiveThroughATournament(steps: 1);

        Assert.InRange(often.Count, 2, TournamentCombatRecordContainer.MAX_RECORD_COUNT);
        Assert.Equal(often, seldom);
    }

    [Fact]
    public void The_leaderboards_fill_while_the_host_is_open_and_include_the_player()
    {
        Deal();
        Attack(0);
        Decide(EncounterResultType.Victory);
        Rig.Clock.Advance(TimeSpan.FromHours(47));

        var boards = Ask<GetTournamentLeaderboardResponse>(new GetTournamentLeaderboardRequest(Heron), call: "GetTournamentLeaderboard").Leaderboard!;
        var info = Look().DisplayInfo!;

        var entries = boards.HostLeaderboard.Entries;
        Assert.Equal(entries.OrderByDescending(entry => entry.TrophyCount), entries);
        Assert.True(entries[0].TrophyCount > 950 && entries.Count >= 50);
        Assert.Contains(entries, entry => entry.PlayerID == Player.PlayerID);
        Assert.Equal(boards.HostLeaderboard.PlayerPosition, info.LocalPlayerInfo.LeaderboardIndex);
        Assert.True(boards.GlobalLeaderboard.Entries[0].TrophyCount > entries[0].TrophyCount);
        Assert.Equal(20, info.ExtraDivisionPlayers.Count);
        Assert.All(info.ExtraDivisionPlayers, player => Assert.Equal(info.LocalPlayerInfo.Division, player.Division));
        Assert.DoesNotContain(info.ExtraDivisionPlayers, player => player.PlayerID == Player.PlayerID);
    }

    private static List<string> LiveThroughATournament(int steps)
    {
        using var life = new Life();
        return life.Live(steps);
    }

    private CollectTournamentRewardsResponse Collect() => Ask<CollectTournamentRewardsResponse>(null, call: "CollectTournamentRewards");

    private int Letters(int letterTID)
    {
        var letters = 0;
        Rig.Arrange(Player.ContactID, call => letters = call.Database.Table<MailRow>().Count(row => row.LetterTID == letterTID));
        return letters;
    }

    private sealed class Life : TournamentWire
    {
        public List<string> Live(int steps)
        {
            Ask<SetTournamentDefenseTeamResponse>(new SetTournamentDefenseTeamRequest(Heron, 0, Team), call: "SetTournamentDefenseTeam");
            Poll();
            for (var step = 0; step < steps; step++)
                Poll(TimeSpan.FromHours(47) / steps);
            return Ask<GetTournamentCombatRecordsResponse>(null, call: "GetTournamentCombatRecords").CombatContainer!.m_combatRecords
                .ConvertAll(record => $"{record.OpponentID} {record.TrophyCountChange} {record.PlayerTeam.Sum(fighter => fighter?.DamageDealt)}");
        }
    }
}
