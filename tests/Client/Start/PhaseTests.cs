using Platform.Login;

namespace MORV.Tests;

public sealed class PhaseTests
{
    [Fact]
    public void A_phase_starts_only_when_it_is_ready_and_the_last_request_before_the_change_wins()
    {
        using var game = new GameRig();
        var first = game.Enter(new Phase());
        var passedOver = new Phase();
        var wanted = new Phase { IsReady = false };
        var tooLate = new Phase();
        var manager = GameManager.Instance;

        manager.SetNextPhase(passedOver);
        manager.SetNextPhase(wanted);
        game.RunUntil(() => manager.PhaseIsShuttingDown);
        manager.SetNextPhase(tooLate);
        game.App.Run(2);
        Assert.Equal((wanted, first, true, false),
            (manager.CurrentGamePhase, manager.PreviousGamePhase, LoadingScreen.IsShown, wanted.HasStarted));

        wanted.IsReady = true;
        game.App.Run(2);
        Assert.Equal((wanted, true, true), (manager.CurrentGamePhase, LoadingScreen.IsHidden, wanted.HasStarted));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // it never gets ready
    public void A_request_for_the_lobby_is_kept_while_another_phase_is_starting(bool isStuck)
    {
        using var game = new GameRig();
        game.CloseHub();
        game.Enter(new Phase());
        var manager = GameManager.Instance;
        var coming = new Phase { IsReady = !isStuck };
        manager.SetNextPhase(coming);
        game.RunUntil(() => manager.PhaseIsShuttingDown);

        manager.ReturnToLobby(reloadLobbyPhase: false);
        manager.ReturnToLobby(reloadLobbyPhase: false);
        game.Rest();

        Assert.IsType<LobbyPhase>(manager.CurrentGamePhase);
        Assert.Equal((coming, false), (manager.PreviousGamePhase, coming.HasStarted));
    }

    [Theory]
    [InlineData(PhaseSubSection.InitializePhase)]
    [InlineData(PhaseSubSection.Start)]
    [InlineData(PhaseSubSection.Update)]
    public void A_phase_that_fails_reports_it_once_and_leads_to_the_title(PhaseSubSection broken)
    {
        using var game = new GameRig();
        game.CloseHub();
        GameManager.Instance.SetNextPhase(new Phase { FailsIn = broken });

        game.RunUntil(() => UIManager.Instance.IsOpen<MessageBox>());
        game.Click("MessageBox/confirm");
        game.RunUntil(() => GameManager.Instance is { CurrentGamePhase: LobbyPhase, PhaseIsUpdating: true });

        Assert.Single(game.App.Errors);
        game.App.Errors.Clear();
    }

    [Fact]
    public void A_phase_that_fails_while_closing_does_not_hold_up_the_next()
    {
        using var game = new GameRig();
        game.Enter(new Phase { FailsIn = PhaseSubSection.UninitializePhase });

        game.Enter(new HomePhase());

        Assert.Single(game.App.Errors);
        game.App.Errors.Clear();
    }

    [Fact]
    public void A_screen_that_opens_another_while_closing_does_not_hold_up_the_next_phase()
    {
        using var game = new GameRig();
        game.Enter(new HomePhase());
        OptionsUI.OpenUI()!.Owner.Get<UIScreen>()!.OnKill += () => InboxUI.OpenUI();
        game.Rest();

        game.Enter(new LobbyPhase());

        Assert.False(UIManager.Instance.IsOpen<InboxUI>());
    }

    [Fact]
    public void Leaving_while_the_board_loads_leads_to_the_hub()
    {
        using var game = new GameRig();
        game.Enter(new HomePhase());
        UiDriver.Click("HomeUI/play");
        game.RunUntil(() => GameManager.Instance.CurrentGamePhase is BoardGamePhase);

        HomePhase.GoToDestination(HomePhase.Destination.Summoning);
        game.Rest();

        Assert.True(UIManager.Instance.IsOpen<SummoningUI>());
        Assert.Empty(Scene.All<BoardHUDUI>());
        game.AssertInStep();
    }

    [Fact]
    public void A_reload_at_any_frame_on_the_way_onto_the_board_ends_at_the_title()
    {
        using var game = new GameRig();
        game.CloseHub();
        for (var frames = 0; frames < 40; frames += 3)
        {
            game.Enter(new HomePhase());
            UiDriver.Click("HomeUI/play");
            game.App.Run(frames / 60f);

            PlayerDataManager.Instance.ForcePlayerDataReload();
            game.Rest();

            Assert.IsType<LobbyPhase>(GameManager.Instance.CurrentGamePhase);
            Assert.Empty(Scene.All<BoardHUDUI>());
        }
        game.AssertInStep();
    }

    [Fact]
    public void A_reload_during_another_reload_brings_the_game_back()
    {
        using var game = new GameRig();
        game.Enter(new HomePhase());
        MORVPersistManager.Instance!.ReloadPlayerData();
        game.RunUntil(() => GameManager.Instance.IsReloading);

        PlayerDataManager.Instance.ForcePlayerDataReload();

        game.RunUntil(() => SaveDataManager.Instance.IsReady);
        game.Rest();
    }

    [Fact]
    public void A_message_box_from_before_a_reload_is_gone_at_the_title()
    {
        using var game = new GameRig();
        game.Enter(new HomePhase());
        MessageBox.YesNo("UI_CLOSE", null);

        PlayerDataManager.Instance.ForcePlayerDataReload();
        game.RunUntil(() => GameManager.Instance.CurrentGamePhase is LobbyPhase);
        game.Rest();

        Assert.False(UIManager.Instance.IsOpen<MessageBox>());
    }

    [Fact]
    public void A_reload_during_a_battle_survives_a_lost_service()
    {
        using var game = new GameRig();
        new SampleBattle(game, 5, SampleBattle.THREE_HEROES, 1, "pinlet").Enter().AwaitChoice();

        game.Service.Stop();
        PlayerDataManager.Instance.ForcePlayerDataReload();
        game.RunUntil(() => UIManager.Instance.IsOpen<MessageBox>(), 120);
        game.Service.Restart();
        game.Click("MessageBox/confirm");

        Assert.IsType<HomePhase>(GameManager.Instance.CurrentGamePhase);
        Assert.Empty(Scene.All<CombatHUDUI>());
    }

    [Fact]
    public void A_service_that_is_lost_at_any_frame_on_the_way_from_the_title_onto_the_board_only_delays_it()
    {
        for (var frames = 0; frames < 48; frames += 8)
        {
            using var game = new GameRig();
            game.Enter(new LobbyPhase());
            UiDriver.Click("HomeUI/play");
            game.App.Run(frames / 60f);

            game.Service.Stop();
            game.App.Run(5, step: 0.1f);
            game.Service.Restart();
            if (UIManager.Instance.IsOpen<MessageBox>())
                game.Click("MessageBox/confirm");
            game.Rest();

            Assert.True(GameManager.Instance.CurrentGamePhase is BoardGamePhase { Initialized: true }, $"lost after {frames} frames");
            game.AssertInStep();
        }
    }

    [Fact]
    public void A_change_of_account_on_the_board_leads_to_the_title_and_keeps_nothing_of_the_former_player()
    {
        using var game = new GameRig();
        game.Arrange(call => call.Session.Identity.Segments = ["veterans"]);
        _ = new BoardPlayer(game);
        var former = LoginIDs.PID;

        Platform.Persistence.PersistManager.Instance.ForceOverwriteLocalData = true;
        LoginClient.Instance.Login(resetCID: true);
        game.RunUntil(() => LoginIDs.PID != former);
        game.RunUntil(() => GameManager.Instance.CurrentGamePhase is LobbyPhase);
        Assert.Null(game.Session.BoardGame);
        game.Rest();

        Assert.DoesNotContain("veterans", game.Session.Identity.Segments);
        game.AssertInStep();
    }

    [Fact]
    public void A_test_battle_begins_again_until_it_is_stopped()
    {
        using var game = new GameRig();
        game.CloseHub();
        game.Enter(new HomePhase());
        var encounter = TestContent.Library.All<EncounterCardTemplate>("encounters/candle-row")[0];
        GameManager.Instance.CSRTestEncounterInfinitely(encounter.TID, randomTeamOfSize: 2);
        game.Click("CharacterSelectionUI/m_fight");
        var phase = Assert.IsType<CombatPhase>(GameManager.Instance.CurrentGamePhase);
        var first = phase.InitInfo;

        phase.Combat!.CSRLoseCombat();
        game.RunUntil(() => phase.InitInfo != first && LoadingScreen.IsHidden, 60);
        GameManager.Instance.CSRStopInfiniteEncounterTest();

        game.Click("CombatSummaryUI/m_back");
        game.RunUntil(() => GameManager.Instance.CurrentGamePhase is LobbyPhase);
    }

    [Theory]
    [InlineData(TargetRefreshRate.Thirty, 30)]
    [InlineData((TargetRefreshRate)7, 60)] // the same rate as the display
    public void The_frame_rate_is_the_one_that_the_player_chose(TargetRefreshRate chosen, int frames)
    {
        using var game = new GameRig();
        GameManager.SetTargetRefreshRate(chosen);

        game.Enter(new Phase());

        Assert.Equal(frames, Device.TargetFrameRate);
    }

    private sealed class Phase : GamePhase
    {
        public override string Name => nameof(Phase);

        public bool IsReady { get; set; } = true;

        public bool HasStarted { get; private set; }

        public PhaseSubSection? FailsIn { get; init; }

        public override bool Initialize()
        {
            FailIf(PhaseSubSection.InitializePhase);
            return IsReady;
        }

        public override bool Start()
        {
            FailIf(PhaseSubSection.Start);
            HasStarted = true;
            return false;
        }

        public override void Update() => FailIf(PhaseSubSection.Update);

        public override bool Uninitialize()
        {
            FailIf(PhaseSubSection.UninitializePhase);
            return base.Uninitialize();
        }

        private void FailIf(PhaseSubSection now)
        {
            if (FailsIn == now)
                throw new InvalidOperationException("told to fail");
        }
    }
}
