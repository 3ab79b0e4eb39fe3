namespace MORV.Tests;

/// <summary>
/// The tests start on a Tuesday at noon. Seasons change on Mondays at midnight, and the scores are counted in the five minutes before.
/// </summary>
public sealed class LeagueSeasonTests : LeagueWire
{
    private static readonly DateTime sm_monday = new(2030, 1, 7, 0, 0, 0, DateTimeKind.Utc);
    private static readonly List<string> sm_paid = [Roster.GOLD, Roster.GEMS];

    [Fact]
    public void The_best_players_are_promoted_and_paid_once()
    {
        Play(points: 2000);
        GoTo(sm_monday.AddMinutes(1));

        var answer = Poll();

        var stool = TestContent.Id("leagues/stool");
        Assert.Equal((stool, 1000L), (Pvp.LeagueTID, Pvp.RankPoints));
        Assert.Equal(sm_monday.AddDays(7).AddMinutes(-5).ToUnixSeconds(), answer.SeasonUpdateTime); // then nobody can fight any more
        Assert.Equal(3, Pvp.RequestedOpponentCount);
        var amber = Session.BalanceOf(Roster.GEMS);
        Rig.Restart();
        Player.Load();

        var rewards = Ask<CollectSeasonCompleteRewardsResponseMessage>(new CollectSeasonCompleteRewardsRequestMessage());

        Assert.Equal((2, 3, 1), (rewards.OneTimeRewards!.Count, rewards.RepeatingRewards!.Count, Pvp.HighestCollectedLeagueRewardIndex));
        Assert.Equal(amber + 110, Session.BalanceOf(Roster.GEMS));
        Ask<CollectSeasonCompleteRewardsResponseMessage>(
            new CollectSeasonCompleteRewardsRequestMessage(), PvPErrorCode.SeasonCompleteMessageNotFound);
    }

    [Fact]
    public void One_time_league_rewards_are_not_paid_again()
    {
        for (var season = 1; season <= 2; season++)
        {
            Rig.Arrange(Player.ContactID, call => call.Session.PvPSaveData.SeasonCompleteInfo =
                new(TestContent.Id("leagues/chair"), TestContent.Id("leagues/table"), sm_monday.AddDays(7).ToUnixSeconds()));
            var answer = Ask<CollectSeasonCompleteRewardsResponseMessage>(new CollectSeasonCompleteRewardsRequestMessage());
            Assert.Equal(season == 1, answer.OneTimeRewards!.Count > 0);
        }
    }

    /// <summary>One of the rewards is a box.</summary>
    [Fact]
    public void A_player_who_passes_several_leagues_sees_each_reward_once_and_the_contents_of_boxes()
    {
        Rig.Arrange(Player.ContactID, call => call.Session.PvPSaveData.SeasonCompleteInfo =
            new(TestContent.Id("leagues/chair"), TestContent.Id("leagues/table"), sm_monday.AddDays(7).ToUnixSeconds()));
        Player.Load();
        var before = Balances();

        var answer = Ask<CollectSeasonCompleteRewardsResponseMessage>(new CollectSeasonCompleteRewardsRequestMessage());

        Assert.Distinct(answer.OneTimeRewards!.Select(reward => reward.ID));
        Assert.DoesNotContain(answer.OneTimeRewards!, reward => reward.GetCreator(Session) is LootBoxCreator);
        Assert.Equal(
            Balances().Zip(before, (now, then) => now - then),
            sm_paid.Select(currency => answer.OneTimeRewards!.Concat(answer.RepeatingRewards!).Where(reward => reward.ID == currency).Sum(reward => reward.Amount)));

        List<int> Balances() => sm_paid.ConvertAll(Session.BalanceOf);
    }

    [Theory]
    [InlineData(2000, "table")]
    [InlineData(1100, "chair")]
    [InlineData(100, "stool")]
    [InlineData(null, "chair")]
    public void The_leaderboard_decides_but_a_player_who_did_not_fight_stays_in_the_league(int? points, string next)
    {
        AskForOpponents();
        Ask<CSRSetPvPLeagueResponseMessage>(new CSRSetPvPLeagueRequestMessage(TestContent.Id("leagues/chair")));
        if (points is { } reached)
            Play(reached);
        GoTo(sm_monday.AddHours(5));

        // At the start of the game, the player doesn't have to wait for a poll.
        Player.Load();

        Assert.Equal(TestContent.Id($"leagues/{next}"), Pvp.LeagueTID);
        Assert.Equal(points is not null, Pvp.SeasonCompleteInfo is not null);
    }

    [Fact]
    public void While_the_scores_are_counted_the_league_is_closed_and_the_game_is_notified()
    {
        Play(points: 1200);
        GoTo(sm_monday.AddMinutes(-2));

        AskForOpponents(PvPErrorCode.SeasonUpdateInProgress);
        var answer = Poll();

        Assert.Equal((PvPErrorCode.SeasonUpdateInProgress, Pvp.SeasonID), (answer.ErrorCode, answer.SeasonID));
        GoTo(sm_monday.AddSeconds(10));
        AskForOpponents(PvPErrorCode.SeasonUpdateInProgress);
        Assert.Equal(PvPErrorCode.None, Poll().ErrorCode);
        AskForOpponents();
    }

    [Fact]
    public void A_fight_in_progress_at_the_end_of_the_season_still_counts_for_it()
    {
        Play(points: 1200);
        GoTo(sm_monday.AddMinutes(-6));
        Attack(0);
        GoTo(sm_monday.AddMinutes(3));

        Assert.Equal(PvPErrorCode.SeasonUpdateInProgress, Poll().ErrorCode);
        Decide(won: true);
        Assert.Equal(1209, Pvp.RankPoints);
        Assert.Equal(PvPErrorCode.None, Poll().ErrorCode);
        Assert.Equal(1000, Pvp.RankPoints);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(-2)] // the scores are still being counted
    public void A_fight_abandoned_before_the_end_of_the_season_no_longer_counts(int minutes)
    {
        Play(points: 1200);
        Attack(0);
        GoTo(sm_monday.AddMinutes(minutes));

        Player.Load();

        Assert.False(Pvp.HasAttackInProgress);
        GoTo(sm_monday.AddMinutes(3));
        Assert.Equal(PvPErrorCode.None, Poll().ErrorCode);
        Assert.Equal(1000, Pvp.RankPoints);
    }

    [Fact]
    public void A_player_who_returns_late_finds_the_rewards_in_the_mailbox_and_starts_over_after_a_quarter_of_a_year()
    {
        Play(points: 2000);
        GoTo(sm_monday.AddDays(20));
        Player.Load();

        Assert.Equal((TestContent.Id("leagues/stool"), null), (Pvp.LeagueTID, Pvp.SeasonCompleteInfo));
        Assert.Equal(1, Letters);

        GoTo(sm_monday.AddDays(120));
        Player.Load();
        Assert.Equal(0, Pvp.LeagueTID);
        AskForOpponents();
        Assert.Equal(TestContent.Id("leagues/doormat"), Pvp.LeagueTID);
    }

    [Theory]
    [InlineData(8)]
    [InlineData(15)]
    [InlineData(120)]
    public void An_unclaimed_result_arrives_by_message_once(int daysLater)
    {
        Play(points: 2000);
        var other = Rig.NewPlayer();
        OpenLeagues(other);
        other.Ask<GetNewPvpOpponentsResponseMessage>(PVP_API, "GetNewPvPOpponents", new GetNewPvPOpponentsRequestMessage(null));
        GoTo(sm_monday.AddMinutes(1));
        Poll();
        Assert.NotNull(Pvp.SeasonCompleteInfo);

        GoTo(sm_monday.AddDays(daysLater));
        other.Load();
        Player.Load();
        GoTo(sm_monday.AddDays(daysLater + 7));
        Poll();

        Assert.Equal((1, null), (Letters, Pvp.SeasonCompleteInfo));
    }

    /// <summary>
    /// Three players with the same habits, who fight three times on six evenings a week. Each is as strong as an inhabitant of that
    /// strength.
    /// </summary>
    [Theory]
    [InlineData(12, "doormat", "stool")]
    [InlineData(45, "chair", "mantelpiece")]
    [InlineData(85, "mantelpiece", "top-shelf")]
    public void After_ten_seasons_every_player_is_in_the_appropriate_league(int strength, string least, string most)
    {
        var power = 0;
        Rig.Arrange(Player.ContactID, call =>
        {
            var population = call.Transaction.World.Population;
            power = population.PowerOf(population.All.MinBy(inhabitant => Math.Abs(inhabitant.Strength - strength))!);
        });
        var random = new Random(strength);
        AskForOpponents();
        for (var day = 0; day < 70; day++)
        {
            for (var fight = 0; fight < 3 && day % 7 < 6; fight++)
            {
                var opponent = Pvp.RequestedOpponents.ToList().FindLastIndex(other => other.Team!.Power <= power * 1.05) is >= 0 and var fair ? fair : 0;
                var odds = (double)power / Pvp.RequestedOpponents[opponent].Team!.Power;

                // Doesn't compare both sides after each call, because the other tests do.
                Player.Ask<AttackPvPOpponentResponseMessage>(PVP_API, "AttackPvPOpponent", new AttackPvPOpponentRequestMessage(opponent, Team));
                Decide(won: random.NextDouble() < Math.Clamp(0.5 + (odds - 1) * 2, 0.05, 0.95));
            }
            Rig.Clock.Advance(TimeSpan.FromDays(1));
            Poll();
        }

        var leagues = Session.PvPSettings.LeagueTIDs;
        Assert.InRange(leagues.IndexOf(Pvp.LeagueTID), leagues.IndexOf(TestContent.Id($"leagues/{least}")), leagues.IndexOf(TestContent.Id($"leagues/{most}")));
    }

    private int Letters => Rig.AllRows().Split("MAIL_LEAGUE_BODY").Length - 1;

    /// <summary>Fights once, and then sets the player's points.</summary>
    private void Play(long points)
    {
        if (Pvp.LeagueTID == 0)
            AskForOpponents();
        Attack(1);
        Decide(won: false);
        Ask<PvPResponse>(new CSRSetPvPRankPointsRequestMessage(points));
    }

    private void GoTo(DateTime time) => Rig.Clock.Advance(time - Rig.Clock.UtcNow);
}
