using System.Runtime.CompilerServices;

namespace MORV.Tests;

public sealed class GoalUITests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_completed_goal_is_announced_and_can_be_clicked_and_collected_and_its_reward_counts_at_once()
    {
        m_game.Enter(new HomePhase());
        var throws = m_game.Session.GetBalance(AccountingHelpers.DICEROLLS_CURRENCY);
        var goal = Goal("daily/throws");

        MORVGoalManager.Instance.CSRSetGoalProgress(goal.ID, goal.Target);
        m_game.RunUntil(() => UIManager.Instance.IsOpen<GoalToastUI>());
        m_game.Click("GoalToastUI/toast");
        UiDriver.Click("GoalsUI/throws/m_collectButton");
        m_game.RunUntil(() => UICanvas.GetUICanvas(SKUTravel.CANVAS)!.Owner.All<EffectHelper>() is [_, ..], what: "the flash where the button was");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<RewardsUI>());
        Assert.Equal(throws + 5, CurrencyHelpers.GetCurrencyBalance(m_game.Session.GetCurrencyTemplate(AccountingHelpers.DICEROLLS_CURRENCY)));
        m_game.Click("RewardsUI/m_back");

        Assert.True(goal.Collected);
        Assert.False(MORVGoalManager.Instance.GoalState!.FindFirstGoalForID(goal.ID)!.RewardsCollectable);
        m_game.AssertInStep();
    }

    [Fact]
    public void At_home_a_completed_goal_is_announced_after_the_player_has_seen_all_offers()
    {
        _ = new Traveller(m_game, boardsDone: 9);
        OfferManager.Instance.UpdateCurrentOffers(force: true);
        Assert.True(OfferManager.Instance.HasUnseenOffers);

        GoalToaster.Instance.OnGoalCompleted(Goal("daily/throws"));
        m_game.App.Run(1);
        Assert.False(UIManager.Instance.IsOpen<GoalToastUI>());

        foreach (var offer in OfferManager.Instance.CurrentOffers)
            offer.DismissOffer();
        m_game.RunUntil(UIManager.Instance.IsOpen<GoalToastUI>);
    }

    [Fact]
    public void A_goal_in_progress_links_to_the_place_where_it_counts()
    {
        m_game.Enter(new HomePhase());
        GoalsUI.OpenUI(GoalSettings.GoalType.Daily);
        Assert.Equal(["throws", "fights", "home"], Scene.All<GoalEntry>().Skip(1).Take(3).Select(goal => goal.Owner.Name)); // below the header
        m_game.Click("GoalsUI/throws/m_goButton");

        m_game.RunUntil(() => UIManager.Instance.IsOpen<AdventureMapUI>());
        Assert.False(UIManager.Instance.IsOpen<GoalsUI>());
    }

    [Fact]
    public void A_goal_links_to_the_bounty_board_but_not_to_a_place_that_is_closed_today()
    {
        _ = new Traveller(m_game, boardsDone: 9);
        var screen = GoalsUI.OpenUI(GoalSettings.GoalType.Monthly)!;
        Assert.False(m_game.Session.TowerSettings.IsReachable(m_game.Session));
        GoOn("monthly/candle");
        m_game.Click("MessageBox/confirm");
        Assert.True(UIManager.Instance.IsOpen<GoalsUI>());

        GoOn("weekly/bounties");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<BountyBoardHomeUI>());

        void GoOn(string goal) => new MORVGoalInstance(TestContent.Library.Get<MORVGoalTemplate>($"goals/{goal}"), GoalSettings.GoalType.Monthly)
            .LeaveForProgressLocation(screen.OnCloseUI);
    }

    [Fact]
    public void A_guiding_goal_explains_itself_and_links_to_its_place()
    {
        m_game.Enter(new HomePhase());
        GuidingGoalsUI.OpenUI();
        m_game.Rest();
        Assert.Single(UiDriver.Look(), sight => sight.Is("GuidingGoalsUI/m_tap")); // the later ones have nothing to explain yet
        m_game.Click("GuidingGoalsUI/candle-row/m_tap");

        // Played time is reported every half minute, which creates the list again.
        UIManager.Instance.GetUI<GuidingGoalsUI>()!.Refresh();
        m_game.Click("GuidingGoalsInspectorUI/m_go");

        m_game.RunUntil(() => UIManager.Instance.IsOpen<AdventureMapUI>());
        Assert.False(UIManager.Instance.IsOpen<GuidingGoalsUI>());
    }

    [Fact]
    public void Each_guiding_goal_unlocks_the_next_one_and_the_last_unlocks_the_milestone()
    {
        m_game.Enter(new HomePhase());
        string[] firstPart = ["candle-row", "company", "levels"];
        foreach (var goal in firstPart.Select(name => Goal($"guiding/{name}")))
            MORVGoalManager.Instance.CSRSetGoalProgress(goal.ID, goal.Target);
        m_game.Settle();

        GuidingGoalsUI.OpenUI();
        m_game.Rest();
        foreach (var collectable in firstPart.Append("part-1"))
        {
            Assert.Single(UiDriver.Look(), sight => sight.Is("GuidingGoalsUI/m_collectButton"));
            m_game.Click($"GuidingGoalsUI/{collectable}/m_collectButton", "RewardsUI/m_back");
        }

        Assert.Equal("Part 2 of 4", TextOf("GuidingGoalsUI/m_partCountText"));
        Assert.True(UiDriver.Find<SceneObject>("GuidingGoalsUI/dressed/m_fillBarAndProgress").IsActive);
        m_game.AssertInStep();
    }

    [Fact]
    public void On_a_board_a_completed_goal_is_announced_when_the_turn_is_over()
    {
        var board = new BoardPlayer(m_game);
        MORVGoalManager.Instance.CSRSetGoalProgress(Goal("daily/throws").ID, 14);
        MORVGoalManager.Instance.CSRSetGoalProgress(Goal("guiding/levels").ID, 10);
        m_game.Rest();
        Assert.Null(GoalToaster.Instance.NextGoalToast);

        // While the token moves, a click on it does nothing.
        board.Throw(1);
        m_game.RunUntil(() => UIManager.Instance.IsOpen<GoalToastUI>() && !board.Game.Processor!.IsProcessing);
        m_game.Click("GoalToastUI/toast", "GoalsUI/m_back");

        Assert.IsType<BoardGamePhase>(GameManager.Instance.CurrentGamePhase);
        m_game.AssertInStep();
    }

    [Fact]
    public void A_goal_toast_leads_away_from_any_page_but_not_from_a_reward_screen()
    {
        SampleBag.OpenDie(m_game, level: 9);
        var wasLeft = false;
        RewardsUI.OpenUI(AccountingHelpers.GetDisplayInfos(m_game.Session, [new SKUAmount(Roster.GOLD, 300)]), onClose: () => wasLeft = true);
        GoalToaster.Instance.PopToast(Goal("daily/throws"));
        m_game.Click("GoalToastUI/toast", "RewardsUI/m_back");
        Assert.True(wasLeft);

        GoalToaster.Instance.PopToast(Goal("daily/throws"));
        m_game.Click("GoalToastUI/toast", "GoalsUI/m_back");
        Assert.False(UIManager.Instance.IsOpen<DiceUpgradeUI>());
    }

    [Fact]
    public void On_a_board_a_goal_toast_also_leads_away_from_an_open_page()
    {
        ShotTests.Named("TeamOnBoard").Show(m_game);
        GoalToaster.Instance.PopToast(Goal("daily/throws"));
        m_game.Click("GoalToastUI/toast", "GoalsUI/m_back");
        Assert.False(UIManager.Instance.IsOpen<CharacterSelectionUI>());
    }

    [Fact]
    public void A_goal_toast_leads_away_before_a_new_star_is_celebrated()
    {
        ShotTests.Named("UnlockConfirmation").Show(m_game);
        GoalToaster.Instance.PopToast(Goal("daily/throws"));
        m_game.App.Run(0.5f);
        UiDriver.Click("UnlockConfirmationUI/confirm");
        m_game.RunUntil(() => UiDriver.Look().Control("GoalToastUI/toast") is not null);
        m_game.Click("GoalToastUI/toast", "GoalsUI/m_back");
        Assert.False(UIManager.Instance.IsOpen<RankUpUI>());
    }

    [Theory]
    [InlineData("NoteLockets", "DialogPopup/m_acceptButton")]
    [InlineData("PlayerLevelUp", "PlayerLevelUpUI/m_back")]
    [InlineData("VipLevels", "VipUI/m_back")]
    [InlineData("TwilightLost", "TwilightHallsDefeatUI/m_back")]
    [InlineData("LagoonLost", "LootLagoonCompleteUI/m_back")]
    public void A_goal_toast_does_not_lead_out_of_a_tutorial_or_a_reward_screen(string shown, string wayOn)
    {
        ShotTests.Named(shown).Show(m_game);
        GoalToaster.Instance.PopToast(Goal("daily/throws"));
        m_game.Click("GoalToastUI/toast", wayOn);
    }

    [Fact]
    public void The_selected_team_is_kept_when_a_goal_toast_leads_away_from_it()
    {
        var heron = TestContent.Id("tournaments/hosts/old-heron");
        ShotTests.Named("TournamentTeam").Show(m_game);
        var team = m_game.Session.TeamsSaveData.GetTournamentAttackTeam(heron).ToList();
        m_game.Click("CharacterSelectionUI/maud-lanternhand", "CharacterSelectionUI/m_stayBehind");
        GoalToaster.Instance.PopToast(Goal("daily/throws"));
        m_game.Click("GoalToastUI/toast", "GoalsUI/m_back");

        var maud = m_game.Session.Hero("maud-lanternhand").InventoryID;
        Assert.Contains(maud, team);
        Assert.Equal(
            team.Select(id => id == maud ? InventoryHelpers.BAD_INVENTORY_GUID_STR : id),
            m_game.Session.TeamsSaveData.GetTournamentAttackTeam(heron).Take(team.Count)); // the host's other teams follow
    }

    [Fact]
    public void A_goal_toast_does_not_cover_any_control()
    {
        _ = new Traveller(m_game, boardsDone: 4);
        m_game.Click("HomeUI/journeys");
        GoalToaster.Instance.PopToast(Goal("daily/throws"));
        m_game.App.Run(0.5f);

        Assert.True(UIManager.Instance.IsOpen<GoalToastUI>());
        UiDriver.Click("AdventureMapUI/m_difficultyRoot");
    }

    [Fact]
    public void A_goal_toast_appears_beside_the_title_even_if_controls_are_scrolled_out_of_sight_there()
    {
        new BigTableLevelsShot().Show(m_game);
        var title = UiDriver.Find<Label>("BossBattleDifficultyListUI/m_titleText");
        GoalToaster.Instance.PopToast(Goal("daily/throws"));
        m_game.App.Run(0.5f);

        var note = UiDriver.Find<SceneObject>("GoalToastUI/toast");
        var leftEnd = title.Owner.ToLocal(note.ToWorld(new(note.Box!.Area.X, note.Box.Area.Y, 0)));
        Assert.True(leftEnd.X > title.Layout.Characters.Max(letter => letter.Area.X + letter.Area.Width));
        Assert.InRange(leftEnd.Y, title.Owner.Box!.Area.Y, 0);
    }

    [Fact]
    public void A_goal_toast_makes_room_for_a_wide_title_that_appears_later()
    {
        m_game.Enter(new HomePhase());
        GoalToaster.Instance.PopToast(Goal("daily/throws"));
        m_game.App.Run(0.5f);
        var gold = m_game.Session.ItemFactory.GetCreator(AccountingHelpers.GOLD_CURRENCY)!.CreateDisplayInfo(m_game.Session, 300);
        RewardsUI.OpenUI(gold, RewardsUI.Type.Tournament_Beast, placement: 2);
        m_game.App.Run(1);

        var title = UiDriver.Find<Label>("RewardsUI/m_title");
        var note = UiDriver.Find<SceneObject>("GoalToastUI/toast");
        var area = note.Box!.Area;
        var letters = title.Layout.Characters.Select(letter =>
            note.ToLocal(title.Owner.ToWorld(new(letter.Area.X + letter.Area.Width / 2, letter.Area.Y + letter.Area.Height, 0))));
        Assert.DoesNotContain(letters, letter => area.Contains(new(letter.X, letter.Y)));
    }

    [Fact]
    public void A_toast_that_follows_another_stays_as_long()
    {
        m_game.Enter(new HomePhase());
        GoalToaster.Instance.PopToast(Goal("daily/throws"));
        m_game.App.Run(4);
        GoalToaster.Instance.PopToast(Goal("daily/hero"));
        m_game.App.Run(4);
        Assert.True(UIManager.Instance.IsOpen<GoalToastUI>());
    }

    [Theory]
    [InlineData("daily", "throws", 1)]
    [InlineData("lifetime", "warm-hands", 3)] // has three steps, each of which pays
    public void The_hub_marks_the_goals_while_one_can_be_collected(string kind, string name, int times)
    {
        m_game.Enter(new HomePhase());
        var badge = UiDriver.Find<SceneObject>("HomeUI/goals").Find("seal")!;
        Assert.False(badge.IsActive);

        var goal = Goal($"{kind}/{name}");
        MORVGoalManager.Instance.CSRSetGoalProgress(goal.ID, goal.Target);
        for (var i = 0; i < times; i++)
        {
            m_game.RunUntil(() => badge.IsActive);
            m_game.Click("HomeUI/goals", $"GoalsUI/{kind}Tab", $"GoalsUI/{name}/m_collectButton", "RewardsUI/m_back", "GoalsUI/m_back");
        }
        Assert.False(badge.IsActive);
    }

    [Fact]
    public void A_goal_that_is_complete_when_it_is_added_is_marked_too()
    {
        m_game.Enter(new HomePhase());
        var goal = Goal("daily/throws");
        goal.SaveData!.Progress = goal.Target;
        m_game.Session.UpdateGoals(new());

        GoalsUI.OpenUI(GoalSettings.GoalType.Daily);

        Assert.True(UiDriver.Find<SceneObject>("GoalsUI/throws/m_collectButton/m_alertItem/seal").IsActiveInScene);
    }

    [Fact]
    public void Collecting_all_shows_on_a_screen_for_each_what_the_goals_have_brought()
    {
        m_game.Enter(new HomePhase());
        string[] done = ["daily/throws", "daily/hero", "daily/finds"];
        foreach (var goal in done.Select(Goal))
            MORVGoalManager.Instance.CSRSetGoalProgress(goal.ID, goal.Target);
        m_game.Settle();

        GoalsUI.OpenUI(GoalSettings.GoalType.Daily);
        m_game.Click("GoalsUI/m_collectAllButton", "RewardsUI/m_back", "RewardsUI/m_back", "RewardsUI/m_back");

        Assert.All(done, name => Assert.True(Goal(name).Collected));
        Assert.False(UIManager.Instance.IsOpen<RewardsUI>());
        m_game.AssertInStep();
    }

    [Fact]
    public void Collecting_all_goals_counts_up_once_however_slow_the_answers_are()
    {
        m_game.Enter(new HomePhase());
        var throws = m_game.Session.GetCurrencyTemplate(AccountingHelpers.DICEROLLS_CURRENCY);
        foreach (var goal in new[] { "daily/throws", "daily/fights", "daily/home", "daily/hero", "daily/finds" }.Select(Goal))
            MORVGoalManager.Instance.CSRSetGoalProgress(goal.ID, goal.Target);
        m_game.Settle();
        GoalsUI.OpenUI(GoalSettings.GoalType.Daily);
        m_game.Rest();
        List<int> shown = [];
        m_game.App.Ticked += () => shown.Add(CurrencyHelpers.GetCurrencyBalance(throws));

        // Each response takes a frame.
        UiDriver.Click("GoalsUI/m_collectAllButton");
        m_game.App.Run(5, step: 0.5f);
        for (var goal = 0; goal < 5; goal++)
            m_game.Click("RewardsUI/m_back");
        m_game.RunUntil(() => !SKUTravel.IsTraveling);
        m_game.App.Run(0.1f);

        Assert.Equal(shown[0] + 10, shown[^1]);
        Assert.Equal(shown.Order(), shown);
    }

    [Fact]
    public void The_progress_bar_of_the_map_pays_for_completed_boards()
    {
        _ = new Traveller(m_game, boardsDone: 4);
        m_game.Click("HomeUI/m_map");

        Assert.Equal([1f, 1 / 3f, 0], UIManager.Instance.GetUI<AdventureMapUI>()!.ProgressBar.SegmentEntries.Select(entry => entry.FillAmount));
        m_game.Click("campaign-3/m_collectButton", "RewardsUI/m_back");

        Assert.True(Goal("journey/campaign-3").Collected);
        m_game.AssertInStep();
    }

    [Fact]
    public void At_midnight_the_open_screen_gets_the_new_goals()
    {
        m_game.Enter(new HomePhase());
        MORVGoalManager.Instance.CSRSetGoalCollected(Goal("daily/hero").ID);
        GoalsUI.OpenUI(GoalSettings.GoalType.Daily);
        m_game.Rest();
        Assert.True(Goal("daily/hero").Collected);

        m_game.Advance(TimeSpan.FromHours(12));
        m_game.App.Run(2);
        m_game.Rest();

        Assert.False(Goal("daily/hero").Collected);
        Assert.Equal("0 of 1", UiDriver.Find<Label>("GoalsUI/hero/m_progressText").Text);
        m_game.AssertInStep();
    }

    [Fact]
    public void At_midnight_the_open_screen_gets_the_new_rewards_for_playtime()
    {
        m_game.Enter(new HomePhase());
        var old = Goal("playtime/5-minutes");
        PlaytimeGoalsUI.OpenUI(GoalSettings.GoalType.Playtime);

        m_game.Advance(TimeSpan.FromHours(12));
        m_game.RunUntil(() => Goal("playtime/5-minutes") != old);
        m_game.Rest();

        Assert.Equal(MORVGoalManager.Instance.GetGoalsByType(GoalSettings.GoalType.Playtime), Scene.All<PlaytimeGoalEntry>().Select(row => row.Goal));
        Assert.StartsWith("Begins again in 23 h", TextOf("PlaytimeGoalsUI/m_resetsInTimeText"));
    }

    [Fact]
    public void Collecting_all_goals_just_after_midnight_explains_once_that_they_have_expired()
    {
        m_game.Enter(new HomePhase());
        foreach (var goal in new[] { "daily/throws", "daily/hero", "daily/finds" }.Select(Goal))
            MORVGoalManager.Instance.CSRSetGoalProgress(goal.ID, goal.Target);
        m_game.Settle();
        GoalsUI.OpenUI(GoalSettings.GoalType.Daily);
        m_game.Rest();

        // The new round has begun, but the screen doesn't know it yet.
        m_game.Advance(TimeSpan.FromHours(12));
        MORVGoalManager.Instance.CheckForGoalsUpdate();
        UiDriver.Click("GoalsUI/m_collectAllButton");
        m_game.RunUntil(UIManager.Instance.IsOpen<MessageBox>);
        m_game.Rest();
        Assert.Equal("Just too late", TextOf("MessageBox/m_titleText"));

        m_game.Click("MessageBox/confirm");
        Assert.False(UIManager.Instance.IsOpen<MessageBox>());
        m_game.AssertInStep();
    }

    [Fact]
    public void When_a_round_of_playtime_begins_the_hub_says_when_it_pays()
    {
        m_game.Enter(new HomePhase());
        var old = Goal("playtime/5-minutes");
        MORVGoalManager.Instance.CSRResetPlaytimeGoals();
        m_game.RunUntil(() => Goal("playtime/5-minutes") != old);
        Assert.True(UiDriver.Find<Label>("HomeUI/m_playGoalCountdownText").Owner.IsActive);
    }

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(1)]
    public void Playtime_is_counted_however_long_a_frame_takes(float seconds)
    {
        m_game.Enter(new HomePhase());

        m_game.App.Run(70, seconds);
        m_game.Rest();

        Assert.InRange(m_game.Session.GoalSaveData.PlaytimeSecs, 30, 80);
        m_game.AssertInStep();
    }

    [Fact]
    public void A_developer_can_complete_and_restart_goals()
    {
        m_game.Enter(new HomePhase());
        var goals = MORVGoalManager.Instance;
        var hero = Goal("daily/hero").ID;

        Try(() => goals.CSRCompleteGoalsOfType(GoalSettings.GoalType.Daily), () => Goal("daily/hero").IsCompleted);
        Try(goals.CSRResetDailyGoals, () => Goal("daily/hero").Progress == 0);
        Try(() => goals.CSRForceGoalProgress(hero, 7), () => Goal("daily/hero").Progress == 7);
        Try(() => goals.CSRResetGoal(hero), () => Goal("daily/hero").Progress == 0);
        Try(() => goals.CSRSetGoalCollected(hero), () => Goal("daily/hero").Collected);
        Try(() => goals.CSRAdvanceTimeToGoalReset(24, 60), () => !Goal("daily/hero").Collected);
        Try(() => goals.CSRSetPlaytime(20), () => Goal("playtime/15-minutes").IsCompleted && !Goal("playtime/30-minutes").IsCompleted);
        Try(goals.CSRResetPlaytimeGoals, () => Goal("playtime/5-minutes").Progress < 60);
        Try(() => goals.CSRCompleteAllGuidingGoals(new SilentNetworkErrorHandler()), () => Goal("guiding/last-drawer").IsCompleted);
        Try(goals.CSRResetGuidingGoals, () => !Goal("guiding/last-drawer").IsCompleted);

        void Try(Action call, Func<bool> expected, [CallerArgumentExpression(nameof(call))] string what = "")
        {
            call();
            m_game.Rest();
            Assert.True(expected(), what);
            m_game.AssertInStep();
        }
    }

    private MORVGoalInstance Goal(string name) =>
        (MORVGoalInstance)m_game.Session.GoalSystem.FindFirstGoalForID(MORVGoalInstance.GetGoalIDFromTID(TestContent.Id($"goals/{name}")))!;
}
