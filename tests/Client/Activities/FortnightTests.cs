namespace MORV.Tests;

/// <summary>
/// Two weeks of a player who visits everything on the day on which it is open: each dungeon, and the tower on its last evening. The clock
/// starts on a Tuesday.
/// </summary>
public sealed class FortnightTests : IDisposable
{
    private const int DAYS = 14, SUNDAY = 5, MONDAY = 6;
    private const string FIGHT = "CharacterSelectionUI/m_fight";

    private readonly GameRig m_game = new();
    private readonly HashSet<int> m_visited = [];
    private readonly Traveller m_player;

    public FortnightTests() => m_player = new Traveller(m_game, boardsDone: 10, session =>
    {
        foreach (var hero in session.Combatants)
            hero.m_unlocked = true;
        BoardBot.Train(session, 45);

        // Some halls admit none of the heroes in the usual party.
        var halls = session.DungeonSettings.GetAllDungeonsByType<FactionStrongholdData>(session.Loader);
        session.UpdateTeams(new TeamsModifications { NewTeamsByType = halls.ToDictionary(hall => hall.TID, hall => session.Combatants
            .Where(hero => hall.IsCombatantValidForTeam(session, hero) == PlayerDataResponseStatus.None)
            .Take(session.GameSettings.MaxTeamSize).Select(hero => hero.InventoryID).ToList()) });

        var level = VipProgressionCostTemplate.GetLevelAutoWinEnables(session);
        session.UserSaveData.VipProgression.SetLevel(level);
        session.UserSaveData.DisplayedVipProgression.SetLevel(level);
    });

    private GameSession Session => m_game.Session;

    private List<DungeonTemplate> OpenToday => Session.DungeonSettings.GetAllDungeonsByType<DungeonTypeData>(Session.Loader)
        .FindAll(dungeon => dungeon.IsAvailable(Session, Session.UtcNow));

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void For_two_weeks_each_dungeon_opens_on_its_day_and_pays_once_for_each_attempt_and_no_fight_in_progress_is_lost()
    {
        var start = Session.UtcNow.Date.AddHours(12);
        for (var day = 0; day < DAYS; day++)
        {
            GoTo(start.AddDays(day));
            if (day > 0)
                Assert.All(OpenToday, dungeon => Assert.Equal(dungeon.GetDailyAttempts(Session), Tries(dungeon)));
            foreach (var dungeon in OpenToday.Where(dungeon => m_visited.Add(dungeon.TID)))
            {
                Enter(dungeon);
                if (m_visited.Count == 1)
                    QuitInTheMiddle(dungeon);
                Win(dungeon);
                if (dungeon.Type is RotatingDungeonData)
                    SweepUntilTriesAreOut(dungeon);
            }

            if (day == SUNDAY)
                FightIntoMonday(start.AddDays(day));
            if (day == MONDAY)
                ClimbUntilTheTowerCloses(start.AddDays(day));
        }

        Lose(OpenToday[0]);
        Assert.Empty(Session.DungeonSettings.GetAllDungeonsByType<DungeonTypeData>(Session.Loader).Select(dungeon => dungeon.TID).Except(m_visited));
        m_game.AssertInStep();
    }

    /// <summary>Advances to that time and waits until the day's tries are there. Then returns to the hub and closes all greetings.</summary>
    private void GoTo(DateTime time)
    {
        m_game.Advance(time - Session.UtcNow);
        m_game.RunUntil(() => Session.SecondsUntilDungeonsReset > 0 && !MORVActivityManager.Instance.ShouldPollActivities());
        GoHome();
    }

    private void GoHome()
    {
        for (var greetings = 0; greetings < 5 && UiDriver.Look().Control("HomeUI/play") is null; greetings++)
        {
            Traveller.ReachTheHub(m_game);
            m_game.App.Run(1);
        }
        Assert.True(UiDriver.Look().Control("HomeUI/play") is not null, string.Join('\n', UiDriver.Look()));
    }

    private void Enter(DungeonTemplate dungeon)
    {
        GoHome();
        var way = dungeon.Type switch
        {
            HeroArenaData => "m_ring",
            BossBattleData => "m_bigTable",
            FactionStrongholdData => "m_halls",
            _ => "m_cellars",
        };
        m_game.Click($"HomeUI/{way}/m_button", $"{dungeon.name}/enter", "level1/m_goButton");
    }

    private void QuitInTheMiddle(DungeonTemplate dungeon)
    {
        var tries = Tries(dungeon);
        m_game.Click(FIGHT);
        Assert.Equal(tries - 1, Tries(dungeon));
        m_game.Restart();
        m_game.Enter(new HomePhase());
        Assert.Equal(tries, Tries(dungeon));
        Enter(dungeon);
    }

    /// <summary>A lost fight uses up the try and pays nothing.</summary>
    private void Lose(DungeonTemplate dungeon)
    {
        Enter(dungeon);
        var tries = Tries(dungeon);
        var before = Pay(dungeon).ToDictionary(reward => reward.Key, reward => Session.GetBalance(reward.Key));
        m_game.Click(FIGHT);
        m_game.RunUntil(() => UiDriver.Look().Control(Reflexes.SPEED) is not null);
        m_game.Press(Key.Back);
        m_game.Click("CombatSettingsUI/leave", "MessageBox/cancel");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<CombatSummaryUI>());
        m_game.Click("CombatSummaryUI/m_back");
        Assert.Equal(before, before.ToDictionary(held => held.Key, held => Session.GetBalance(held.Key)));
        Assert.Equal(tries - 1, Tries(dungeon));
    }

    private void Win(DungeonTemplate dungeon)
    {
        var tries = Tries(dungeon);
        var pay = Pay(dungeon);
        var before = pay.ToDictionary(reward => reward.Key, reward => Session.GetBalance(reward.Key));
        m_game.Click(FIGHT);
        m_player.PlayUntil<CombatSummaryUI>();
        Assert.Equal(tries - 1, Tries(dungeon));
        Assert.Equal(pay, before.ToDictionary(held => held.Key, held => Session.GetBalance(held.Key) - held.Value));
        m_game.Click("CombatSummaryUI/m_back");
    }

    /// <summary>Chests and clippings are shown on a screen of their own.</summary>
    private void CloseRewards()
    {
        if (UIManager.Instance.IsOpen<RewardsUI>())
            m_game.Click("RewardsUI/m_back");
    }

    private void SweepUntilTriesAreOut(DungeonTemplate dungeon)
    {
        CloseRewards();
        for (var tries = Tries(dungeon); tries > 0; tries--)
        {
            m_game.Click("level1/m_autowinButton", "RewardsUI/m_back");
            Assert.Equal(tries - 1, Tries(dungeon));
        }
        m_game.Click("level1/m_autowinButton");
        Assert.False(UIManager.Instance.IsOpen<RewardsUI>());
    }

    /// <summary>A fight keeps the runes of the evening on which it was started. The next one has others.</summary>
    private void FightIntoMonday(DateTime sunday)
    {
        GoTo(sunday.Date.AddDays(1).AddSeconds(-30));
        var dungeon = OpenToday.First(open => open.Type is RotatingDungeonData);
        var runes = Session.CurrentDungeonRuneSetTID;
        m_game.Arrange(call => new DungeonAttempts(call.Changes).Refill());
        Enter(dungeon);
        m_game.Click(FIGHT);
        m_game.Advance(TimeSpan.FromMinutes(1));
        m_player.PlayUntil<CombatSummaryUI>();
        Assert.NotEqual(runes, Session.CurrentDungeonRuneSetTID);
        Assert.Equal(dungeon.GetDailyAttempts(Session), Tries(dungeon));
    }

    private void ClimbUntilTheTowerCloses(DateTime monday)
    {
        GoHome();
        m_game.Click("HomeUI/m_tower/m_button", "section1/m_goButton", "EnterTowerConfirmation/confirm");
        m_player.GetReadyToRoll();
        m_game.Advance(monday.Date.AddDays(1) - Session.UtcNow);
        m_game.App.Run(3);
        m_game.Press(Key.Enter);
        GoHome();
        Assert.False(Session.BoardSaveData.TowerState.SessionActive);
    }

    private int Tries(DungeonTemplate dungeon) => Session.GetStandardOrBonusAttemptsRemainingForDungeon(dungeon);

    /// <summary>Returns the currencies that the first level pays, including the patron's bonus.</summary>
    private Dictionary<string, int> Pay(DungeonTemplate dungeon) => dungeon.GetDifficultyLevel(0, Session.Loader)!
        .GetCombatWinRewardSKUs(new EventParticipant(Session)).Where(reward => reward.GetCreator(Session) is CurrencyCreator)
        .ToDictionary(reward => reward.ID, reward => reward.Amount + (int)(reward.Amount * dungeon.AdWatchPercentage));
}
