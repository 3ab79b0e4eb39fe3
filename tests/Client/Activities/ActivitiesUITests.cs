namespace MORV.Tests;

public sealed class ActivitiesUITests : IDisposable
{
    private readonly GameRig m_game = new();

    private static MORVActivityManager Manager => MORVActivityManager.Instance;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Running_activities_come_first_and_are_marked_until_the_player_has_looked_at_them()
    {
        new Traveller(m_game, boardsDone: 3).OnFriday();
        m_game.Click("HomeUI/events");
        Assert.Equal("Busy Ring", Names()[0]);
        Assert.True(AlertDispatcher.IsAlertActive("AnyActivityActive", null));

        var ring = Manager.ActivityState.Activities.First(activity => activity.IsActive);
        m_game.Click($"activity{ring.TID}/m_open");
        Assert.False(AlertDispatcher.IsAlertActive("AnyActivityActive", null));
        m_game.AssertInStep();
    }

    [Fact]
    public void A_finished_activity_is_not_suggested_as_the_next_thing_to_do()
    {
        TournamentShot.Open(m_game);
        m_game.Advance(TimeSpan.FromDays(2));
        var host = TestContent.Id("tournaments/hosts/old-heron");
        m_game.RunUntil(() => m_game.Session.TournamentSaveData.IsHostInPhase(host, TournamentHostPhase.Summary));
        Traveller.ReachTheHub(m_game);
        m_game.Click("HomeUI/events");

        var buttons = Scene.All<LockableActivityButton>().FindAll(button => button.Owner.All<CoreButton>().Exists(go => go.Style == "primary"));
        Assert.Equal(LockableHomeButton.LockState.Unlocked, Assert.Single(buttons).GetLockState());
    }

    [Fact]
    public void The_way_back_from_an_event_leads_to_the_hub()
    {
        new Traveller(m_game, boardsDone: 9).OnFriday();
        LeaveAgain<HeroArenaUI>(() => TestContent.Id("activities/busy-ring"));
        LeaveAgain<PvPTournamentsUI>(() => Scene.All<ClientActivityEntry>()[0].Template!.TID);

        void LeaveAgain<T>(Func<int> findActivity) where T : class
        {
            m_game.Click("HomeUI/events");
            m_game.Click($"activity{findActivity()}/m_open");
            Assert.Equal((true, false), (UIManager.Instance.IsOpen<T>(), UIManager.Instance.IsOpen<ActivitiesUI>()));
            m_game.Press(Key.Back);
            Assert.False(UIManager.Instance.IsOpen<T>());
        }
    }

    [Fact]
    public void An_upcoming_activity_cannot_be_opened_and_says_so_and_is_marked_until_it_was_clicked()
    {
        _ = new Traveller(m_game, boardsDone: 9);
        m_game.Click("HomeUI/events");
        var later = Scene.All<ActivityEntry>().Where(entry => entry.Activity is
            {
                IsActive: false,
                Template: BuildAnOfferActivityTemplate or TieredSpenderActivityBase or TwilightHallsActivityTemplate or LootLagoonActivityTemplate,
            })
            .Select(entry => (entry.Owner.Name, entry.Activity!.MORVTemplate!.m_inaccessableText!.Text)).ToList();
        Assert.Equal(4, later.Count);
        var ends = Scene.All<ActivityEntry>().Where(entry => entry.Activity is { IsActive: false }).OrderBy(entry => entry.Owner.SiblingIndex)
            .Select(entry => entry.Activity!.GetEndTime(m_game.Session.UtcNow)).ToList();
        Assert.Equal(ends.Order(), ends);
        foreach (var (row, reason) in later)
        {
            UiDriver.Find<ScrollView>("ActivitiesUI/ScrollView").CenterToItem(UiDriver.Find<SceneObject>(row).Box!);
            Assert.True(UiDriver.Find<SceneObject>($"{row}/m_alertParent").IsActiveInScene);
            m_game.Click($"{row}/m_open");
            Assert.Equal(reason, Labels.TextOf("MessageBox/m_titleText"));
            m_game.Click("MessageBox/confirm");
            Assert.False(UiDriver.Find<SceneObject>($"{row}/m_alertParent").IsActiveInScene);
        }
        Assert.True(UIManager.Instance.IsOpen<ActivitiesUI>());
    }

    [Fact]
    public void An_activity_that_the_player_has_not_unlocked_names_the_missing_board_and_no_time()
    {
        _ = new Traveller(m_game, boardsDone: 2);
        m_game.Click("HomeUI/events");
        Assert.Equal(["After Low Tide", "After Standing Water", "After The Court of Hedges", "After The Kiln Hills"],
            Scene.All<ActivityEntry>().ConvertAll(entry => TextOf($"{entry.Owner.Name}/m_timeStart/m_timeRemainingText")!)
                .Where(text => text.StartsWith("After", StringComparison.Ordinal)).Order());
    }

    [Fact]
    public void A_running_activity_that_is_switched_off_cannot_be_opened_and_says_so()
    {
        new Traveller(m_game, boardsDone: 9).OnFriday();
        m_game.Click("HomeUI/events");
        var session = m_game.Session;
        var ring = session.ActivitySettings.GetActivity(TestContent.Id("activities/busy-ring"))!;
        ring.m_featureFlag = nameof(GameSettings.AllowAllTurnstileDirections);
        m_game.Click($"activity{ring.TID}/m_open");
        Assert.True(MessageBox.IsShowing(ring.LockedText!));

        // Lose the next poll, because it would switch them on again.
        m_game.Click("MessageBox/confirm");
        m_game.Web.LoseAnswers("ProcessPollRequests", 1);
        session.CMAControlledFeatures.EnableTournaments = false;
        UiDriver.Click($"activity{Scene.All<ClientActivityEntry>()[0].Template!.TID}/m_open");
        m_game.App.Run(0.1f);
        Assert.True(MessageBox.IsShowing(session.LocSettings.TournamentHasClosed));
    }

    [Fact]
    public void A_card_leads_to_the_shop_and_to_the_letters_that_belong_to_it()
    {
        new Traveller(m_game, boardsDone: 9).OnFriday();
        m_game.Click("HomeUI/events", $"activity{TestContent.Id("activities/busy-ring")}/m_storeButtonRoot");
        Assert.Equal("ring", UIManager.Instance.GetUI<ShopUI>()!.ActiveStore!.name);
        UIManager.CloseUI(UIManager.Instance.GetUI<ShopUI>());
        m_game.Rest();

        var host = (PvPTournamentActivityTemplate)Scene.All<ClientActivityEntry>()[0].Template!;
        m_game.Click($"activity{host.TID}/letters");
        Assert.Equal(host.m_summoningTID, UIManager.Instance.GetUI<SummoningUI>()!.Selected!.TID);
    }

    [Fact]
    public void When_the_weekend_is_over_the_next_activity_takes_its_place_by_itself()
    {
        new Traveller(m_game, boardsDone: 6).OnFriday();
        m_game.Click("HomeUI/events");
        m_game.Advance(TimeSpan.FromDays(6));
        m_game.RunUntil(() => Names() is ["Long Table", ..]);
        Assert.False(Manager.ShouldPollActivities());
        m_game.AssertInStep();
    }

    [Fact]
    public void Other_pop_ups_of_the_hub_wait_for_the_screen_of_an_activity_even_if_it_never_calls_back()
    {
        m_game.Enter(new HomePhase());
        List<string> shown = [];
        Manager.QueueUI(Manager.ActivityState.Activities.OfType<MORVActivityInstance>().First(), (_, _) => MessageBox.OK("HOME_MOTTO"));
        HomeUI.QueueOrOpenPopUp(() => shown.Add("other"));
        m_game.App.Run(0.5f);
        Assert.Empty(shown);

        m_game.Click("MessageBox/confirm");
        Assert.Equal(["other"], shown);
        Assert.NotNull(UiDriver.Look().Control("HomeUI/play"));
    }

    [Fact]
    public void Activity_screens_open_one_after_another_and_always_call_back()
    {
        m_game.Enter(new HomePhase());
        m_game.App.Run(1);
        var activity = Manager.ActivityState.Activities.OfType<MORVActivityInstance>().First();
        List<string> heard = [];
        Action<MORVActivityInstance, Action> first = Open("first"), second = Open("second");

        Manager.QueueUI(activity, first);
        Manager.QueueUI(activity, second);
        Manager.QueueUI(activity, first);
        using (BlockActivityManagerPopUps.Hold())
        {
            Manager.ProcessQueuedUI(() => heard.Add("done"));
            Manager.ProcessQueuedUI(() => heard.Add("done too"));
            m_game.App.Run(0.5f);
            Assert.Empty(heard);
        }
        MessageBox.OK("HOME_MOTTO");
        m_game.App.Run(0.5f);
        Assert.Empty(heard);
        UiDriver.Click("MessageBox/confirm");
        m_game.App.Run(1);
        Assert.Equal(["first"], heard);
        UiDriver.Click("MessageBox/confirm");
        m_game.App.Run(1);
        Assert.Equal(["first", "second"], heard);
        Manager.Reset();
        Assert.Equal(["first", "second", "done", "done too"], heard);

        Action<MORVActivityInstance, Action> Open(string name) => (_, complete) =>
        {
            heard.Add(name);
            MessageBox.OK("HOME_MOTTO", complete);
        };
    }

    [Fact]
    public void The_tiles_of_the_hub_show_running_activities_first_and_then_offers()
    {
        new Traveller(m_game, boardsDone: 3).OnFriday();
        OfferManager.Instance.UpdateCurrentOffers(force: true);
        var panel = Scene.All<ActivitiesAndDMPanel>().Single();
        Assert.Equal(Math.Min(3, 1 + OfferManager.Instance.CurrentOffers.Count), panel.EntryCount);
        Assert.Single(panel.Owner.All<ActivityHUDEntry>());

        m_game.Advance(TimeSpan.FromDays(4));
        m_game.RunUntil(() => panel.Owner.All<ActivityHUDEntry>().Count == 0);
        Assert.Equal(Math.Min(3, OfferManager.Instance.CurrentOffers.Count), panel.EntryCount);
    }

    [Fact]
    public void A_tile_disappears_with_its_event_even_if_the_service_ends_it_before_the_local_clock_does()
    {
        new Traveller(m_game, boardsDone: 3).OnFriday();
        var ring = Manager.ActivityState.Activities.First(activity => activity.IsActive);
        m_game.Advance(ring.EndTime - m_game.Session.UtcNow - TimeSpan.FromSeconds(8));

        // Run both searches for offers that are due, because a later one would create the tiles again as well.
        OfferManager.Instance.UpdateCurrentOffers(force: true);
        OfferManager.Instance.UpdateCurrentOffers(force: false);

        m_game.Service.Clock.Advance(TimeSpan.FromSeconds(10));
        m_game.RunUntil(() => !ring.IsActive);
        Assert.True(m_game.Session.UtcNow < ring.GetEndTime(m_game.Session.UtcNow));
        m_game.RunUntil(() => Scene.All<ActivityHUDEntry>().Count == 0);
    }

    private static List<string> Names() =>
        [.. Scene.All<ActivityEntry>().OrderBy(entry => entry.Owner.SiblingIndex).Select(entry => entry.Activity!.MORVTemplate!.Appearance!.Name.Text)];
}
