using Platform.DailyRewards;
using Platform.Guilds;

namespace MORV.Tests;

/// <summary>A player has played once with a clock that was a year ahead. Each area with a timer adds a test here.</summary>
public sealed class WrongClockTests : Wire
{
    private static readonly TimeSpan sm_error = TimeSpan.FromDays(364);
    private static readonly int sm_store = TestContent.Id("shop/stores/today");

    public WrongClockTests()
    {
        Rig.Clock.Advance(sm_error);
        Rig.Arrange(Player, call =>
        {
            call.Session.FinishBoards();
            call.Changes.Charge([new(AccountingHelpers.DICEROLLS_CURRENCY, 30)], "test");
            call.Session.SetLastRefreshTime(sm_store, call.UtcNow);
            call.Session.NextOfferCheckTime = call.UtcNow;
        });
        PollActivities();
        ClaimDailyReward();
        Rig.Clock.Advance(-sm_error);
        Player.Load();
    }

    [Fact]
    public void After_a_wrong_clock_the_next_roll_is_refilled_after_one_interval()
    {
        var throws = (RegeneratingCurrencyTemplate)Session.GetCurrencyTemplate(AccountingHelpers.DICEROLLS_CURRENCY)!;
        var before = Session.GetBalance(throws.ProductID);
        Assert.Equal(throws.m_restoreTimeInterval, throws.GetTimeRemainingForRestore(Session));

        Rig.Clock.Advance(TimeSpan.FromSeconds(throws.m_restoreTimeInterval));
        Player.Poll<InventoryModifyingResponseMessage>("PollForRefreshRegenCurrency");

        Assert.Equal(before + throws.m_restoreAmount, Session.GetBalance(throws.ProductID));
    }

    [Fact]
    public void Friends_answer_and_gifts_can_be_sent_after_a_day()
    {
        Rig.Clock.Advance(sm_error);
        var friends = new FriendWire(Player);
        friends.InviteStrangers(5);
        Rig.Clock.Advance(TimeSpan.FromMinutes(10));
        friends.Ask("sendSocialGift");
        friends.InviteStrangers(5);
        Rig.Clock.Advance(-sm_error);
        friends.Poll();

        Rig.Clock.Advance(TimeSpan.FromDays(1) + TimeSpan.FromMinutes(10));

        Assert.Empty(friends.Listed("outgoingInvitations"));
        Assert.NotEmpty(friends.Ask("sendSocialGift")["socialGifts"]!);
    }

    [Fact]
    public void A_closed_guild_answers_and_another_can_be_joined_after_a_day()
    {
        Rig.Clock.Advance(sm_error);
        var guest = new GuildWire(Rig, Player);
        var waiting = new GuildWire(Rig);
        var guilds = guest.List("browseGuilds").ToLookup(guild => guild.Recruiting, guild => guild.GuildID);
        guest.Join(guilds[GuildRecruitmentStatus.OPEN].First());
        guest.Do("LeaveGuild", new LeaveGuildRequest(guest.GuildID, guest.ID));
        waiting.Join(guilds[GuildRecruitmentStatus.INVITE].First());
        Rig.Clock.Advance(-sm_error);
        Player.Load();
        waiting.Ask("getPlayerGuild");

        Rig.Clock.Advance(TimeSpan.FromDays(1) + TimeSpan.FromMinutes(4));
        guest.Join(guilds[GuildRecruitmentStatus.OPEN].Last());
        Rig.Clock.Advance(TimeSpan.FromMinutes(4));
        Assert.Equal(guilds[GuildRecruitmentStatus.INVITE].First(), waiting.GuildID);
    }

    [Fact]
    public void Tournaments_are_those_of_today_and_their_cards_are_counted_for_a_day()
    {
        var tournaments = Session.TournamentSaveData;

        Assert.InRange(tournaments.NextPhaseChangeTime, TimeSpan.Zero, TimeSpan.FromDays(2));
        Assert.InRange(tournaments.CardRefreshLimitResetTime - Session.UtcNow, TimeSpan.Zero, TimeSpan.FromDays(1));
    }

    /// <summary>After such a jump the season has changed, and the game has forgotten the host.</summary>
    [Fact]
    public void Trophies_of_an_open_tournament_are_kept()
    {
        var heron = TestContent.Id("tournaments/hosts/old-heron");
        Rig.Arrange(Player, call =>
        {
            var (player, host) = TournamentPlayer.Enter(call, heron);
            player.JoinUnlessThere(host);
            player.AddTrophies(player.PlaceAt(host)!, 680);
        });
        foreach (var days in new[] { 14, -14 })
        {
            Rig.Clock.Advance(TimeSpan.FromDays(days));
            Player.Load();
        }

        var place = Ask<GetTournamentDisplayInfoResponse>(new GetTournamentDisplayInfoRequest(heron), call: "GetTournamentDisplayInfo").DisplayInfo!.LocalPlayerInfo;

        Assert.NotEqual(0, place.Score); // others have attacked meanwhile
        Assert.Equal(place.Score, Session.TournamentSaveData.GetTrophyCountForHost(heron));
    }

    [Fact]
    public void Goals_are_renewed_after_one_period()
    {
        var ahead = Session.GoalSaveData.NextResetTimes.ToDictionary(
            entry => entry.Key, entry => (entry.Value - Session.UtcNow.ToUnixSeconds()) / TimeHelpers.SECONDS_PER_DAY);

        Assert.InRange(ahead[GoalSettings.GoalType.Daily], 0, 1);
        Assert.InRange(ahead[GoalSettings.GoalType.Weekly], 0, 7);
        Assert.InRange(ahead[GoalSettings.GoalType.Monthly], 0, 31);
    }

    [Fact]
    public void The_next_daily_reward_comes_tomorrow()
    {
        ClaimDailyReward(DailyRewardsErrorCode.AlreadyClaimed);
        Player.Poll<CheckRewardResponse>("PollForCheckReward", new CheckRewardRequest { m_scheduleSetTID = tid.Of("rewards/daily") });
        Rig.Clock.Advance(TimeSpan.FromDays(1));
        ClaimDailyReward();
    }

    [Fact]
    public void New_dungeon_attempts_come_at_midnight()
    {
        Assert.Equal(Session.UtcNow.Date.AddDays(1), Session.DungeonsResetTime);
        var cellar = Session.Loader.Require<DungeonTemplate>(TestContent.Id("dungeons/cellars/coal"));
        Rig.Arrange(Player, call => call.Changes.Apply(new DungeonModification_GroupAttemptsRemaining(cellar.GroupID, 0)));
        Rig.Clock.Advance(TimeSpan.FromDays(1));
        Player.Poll<InventoryModifyingResponseMessage>("CheckForDungeonDailyAttemptsUpdatesPoll");
        Assert.Equal(cellar.GetDailyAttempts(Session), Session.GetStandardOrBonusAttemptsRemainingForDungeon(cellar));
    }

    [Fact]
    public void A_running_game_is_told_that_the_next_attempts_come_sooner()
    {
        Rig.Clock.Advance(sm_error);
        Player.Poll<InventoryModifyingResponseMessage>("CheckForDungeonDailyAttemptsUpdatesPoll");
        Rig.Clock.Advance(-sm_error);
        Player.Poll<InventoryModifyingResponseMessage>("CheckForDungeonDailyAttemptsUpdatesPoll");

        Assert.Equal(Session.UtcNow.Date.AddDays(1), Session.DungeonsResetTime);
        Rig.AssertInStep(Player.ContactID, Session);
    }

    [Fact]
    public void New_bounties_come_after_one_period()
    {
        var before = Session.BoardSaveData.BountyBoardData.Generation;

        Rig.Clock.Advance(TimeSpan.FromSeconds(Session.BountyBoardSettings.m_bountyRefreshTime));
        Assert.True(Session.BoardSaveData.BountyBoardData.IsRefreshDue(Session.UtcNow));
        PollActivities();

        Assert.Equal((1, 2), (before, Session.BoardSaveData.BountyBoardData.Generation));
    }

    [Fact]
    public void The_tower_is_generated_again_at_its_next_opening()
    {
        Assert.True(Session.BoardSaveData.TowerState.IsUpdateDue(Session.TowerSettings, Session.UtcNow));
        PollActivities();

        Rig.Clock.Advance(Session.TowerSettings.Schedule.GetNextStartTime(Session.UtcNow) - Session.UtcNow);
        PollActivities();

        Assert.Equal(Session.UtcNow, Session.BoardSaveData.TowerState.LastTowerModeResetDate);
    }

    [Fact]
    public void A_store_refreshes_again_on_the_next_day_and_has_offers_until_then()
    {
        OpenShop();
        Rig.Clock.Advance(TimeSpan.FromDays(1));
        OpenShop();

        Assert.Equal(Rig.Clock.UtcNow, Session.GetLastRefreshTime(sm_store));
        Assert.True(Session.NextOfferCheckTime < Rig.Clock.UtcNow);

        void OpenShop()
        {
            var request = new OpenShopRequest { m_shopID = sm_store };
            Session.Apply(Player.Ask<MORVOpenShopResponse>(VADIV_EDA_API, request.EndPoint, request).InventoryModMessage, request.EndPoint);
        }
    }

    [Fact]
    public void An_offer_ends_after_its_week()
    {
        var request = new TriggerLimitedTimeOffersRequest { m_offers = [new(TestContent.Id("shop/stores/offers"), "morv2.offers.walking_boots")] };
        int Offers() => Player.Ask<TriggerLimitedTimeOffersResponse>(VADIV_EDA_API, request.EndPoint, request).StartTimes.Count;
        Rig.Clock.Advance(sm_error);
        Assert.Equal(1, Offers());
        Rig.Clock.Advance(-sm_error);
        Player.Load();
        Assert.Equal(1, Offers());

        Rig.Clock.Advance(TimeSpan.FromDays(8));
        Assert.Equal(0, Offers());
    }

    [Theory]
    [InlineData(-8)]
    [InlineData(32)]
    public void The_leagues_board_opens_after_a_wrong_clock(int days)
    {
        Player.Ask<GetNewPvpOpponentsResponseMessage>(PVP_API, "GetNewPvPOpponents", new GetNewPvPOpponentsRequestMessage(null));
        foreach (var wrong in new[] { days, -days })
        {
            Rig.Clock.Advance(TimeSpan.FromDays(wrong));
            Player.Load();
        }

        var board = Ask<GetPvPLeaderboardResponseMessage>(null, call: "GetLeaderboard").Leaderboard!;

        Assert.Equal(Session.PvPSettings.MaxLeaderboardSize, board.Entries.Count);
        Assert.Single(board.Entries, entry => entry.PlayerID == Player.PlayerID);
    }

    private void ClaimDailyReward(DailyRewardsErrorCode expected = DailyRewardsErrorCode.None) =>
        Ask<ClaimRewardsResponse>(new ClaimRewardRequest { m_scheduleSetTID = tid.Of("rewards/daily") }, expected, "ClaimRewards");

    private void PollActivities()
    {
        Player.Poll<UpdateTowerResponseMessage>("PollForTowerModeUpdate");
        Player.Poll<UpdateBountyBoardStateResponse>("PollForBountyBoardUpdate", new BountyBoardUpdatePollRequest());
        Player.AssertInStep();
    }
}
