namespace MORV.Tests;

/// <summary>The commands that a developer can type during a battle.</summary>
public sealed class BattleCommandsTests : IDisposable
{
    private readonly GameRig m_game = new();

    public BattleCommandsTests()
    {
        DeveloperConsole.Install();
        CSRManager.VerifyCreate();
    }

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData("WinCombat", true, true)]
    [InlineData("LoseCombat", false, true)]
    [InlineData("WinCombatByCheating", true, false)]
    [InlineData("ForceNextClientDiceRoll 5", true, true)]
    public void The_service_accepts_the_result_of_a_developer_but_not_of_a_cheat(string line, bool wins, bool isBelieved)
    {
        var player = new BoardPlayer(m_game);
        var battle = player.FightAtFirstGate();
        m_game.RunUntil(() => battle.ActiveCombatant is { Waiting: true });

        Run(line);
        battle.SetAutoPlay(true);
        m_game.RunUntil(() => UIManager.Instance.IsOpen<CombatSummaryUI>(), 60);

        Assert.Equal((wins, isBelieved), (battle.GetResult().IsVictory(), battle.CreateSummary().CSRAdjusted));
        m_game.App.Run(3);
        if (!isBelieved)
            UiDriver.Click("MessageBox/confirm");
        m_game.Click("CombatSummaryUI/m_back");
        if (wins)
            m_game.Click("RewardsUI/m_back");
        // A key that is pressed as soon as the board comes to rest would restart the lost fight.
        m_game.App.Run(0.3f);
        player.Continue();
        m_game.AssertInStep();
    }

    [Fact]
    public void Fighters_are_changed_by_their_side_and_place()
    {
        var battle = new SampleBattle(m_game, 12, SampleBattle.THREE_HEROES, 12, "creaseman lampmoth lint", "clip").Enter();
        var hero = battle.AwaitChoice();
        var enemy = Enemy(0);
        var dying = Enemy(1);

        CSRCommandProcessor.ProcessCommand("SetCombatantHealth 2 0 7"); // a side can also be typed as its number, which the console remarks on
        CSRCommandProcessor.ProcessCommand("AddShieldsToCombatant 50 2 0");
        Run($"AddAugmentToCombatant {TestContent.Id("augments/burn")} Enemy 0");
        Run("KillCombatant Enemy 1");
        Assert.Equal("", Says("SetCombatantHealth Enemy 4 1")); // that place is empty
        Assert.Equal((7, 50, 1, false), (enemy.CurrentHealth, enemy.TotalShields, enemy.Augments.Count, dying.IsAlive));

        Run("ResetCooldowns");
        Assert.All(hero.ActivatableSkills, skill => Assert.Equal(skill.GetMaxCooldown(), skill.CooldownRemaining));
        Run("ClearCooldowns");
        Assert.All(hero.ActivatableSkills, skill => Assert.Equal(0, skill.CooldownRemaining));

        Run($"SpawnCombatant {TestContent.Id("enemies/blot")} 4");
        Assert.Equal("blot", Enemy(4).Template!.name);
        var actions = battle.Combat.CurrentActionCount;
        Run("PassTurn");
        m_game.RunUntil(() => battle.Combat.ActiveCombatant != hero);
        Assert.Equal(actions, battle.Combat.CurrentActionCount);

        battle.AwaitChoice();
        Run("WinWave");
        m_game.RunUntil(() => battle.Combat.WaveManager.EnemyWaveNumber == 2);
        Run("AutoWinCombat");
        battle.AwaitSummary();
        Assert.True(battle.Combat.GetResult().IsVictory());

        CombatantInstance Enemy(int position) => battle.Combat.GetCombatantAtPosition(CombatTeamID.Enemy, position)!;
    }

    [Fact]
    public void A_developer_can_play_both_sides_without_hurting_anybody()
    {
        var battle = new SampleBattle(m_game, 12, SampleBattle.THREE_HEROES, 12, "creaseman lampmoth lint").Enter();
        Run("ControlAllUnits true");
        Run("IgnoreDamage true");
        Run("IgnoreCooldowns true");

        HashSet<CombatTeamID> sides = [];
        for (var turn = 0; turn < 8; turn++)
        {
            var fighter = battle.AwaitChoice();
            sides.Add(fighter.CurrentTeam);
            Assert.All(fighter.ActivatableSkills, skill => Assert.Equal(0, skill.CooldownRemaining));
            UiDriver.Press(Key.D2);
            battle.Click(fighter.TargetableCombatants[0]);
            m_game.RunUntil(() => battle.Combat.ActiveCombatant != fighter, 20);
        }

        Assert.Equal(2, sides.Count);
        Assert.All(battle.Combat.AllCombatants, fighter => Assert.Equal(1, fighter.HealthPercentage));
        Assert.True(battle.Combat.CreateSummary().CSRAdjusted);
    }

    [Fact]
    public void Fighters_are_described_and_moved_up_the_order()
    {
        var battle = new SampleBattle(m_game, 12, SampleBattle.THREE_HEROES, 12, "creaseman lampmoth lint").Enter();
        battle.AwaitChoice();
        var hero = battle.Combat.GetCombatantAtPosition(CombatTeamID.Player, 0)!;
        var enemy = battle.Combat.GetCombatantAtPosition(CombatTeamID.Enemy, 1)!;

        Run("SetCombatantInitiative Enemy 1 77");
        Assert.Equal((77, true), (enemy.CurrentInitiative, battle.Combat.CreateSummary().CSRAdjusted));
        Assert.Equal("Enemy - pos 1 - Initiative 77", Says("PrintCombatantInitiative Enemy 1"));
        Assert.Equal(6, Says("PrintCombatantInitiative All -1").Split('\n').Length);
        Assert.Equal("", Says("PrintCombatantInitiative Enemy 4")); // that place is empty
        Run("SetCombatantInitiative All -1 77"); // stops at the enemy who already has it
        Assert.Equal(77, battle.Combat.GetCombatantAtPosition(CombatTeamID.Enemy, 0)!.CurrentInitiative);
        Assert.NotEqual(77, battle.Combat.GetCombatantAtPosition(CombatTeamID.Enemy, 2)!.CurrentInitiative);

        var health = TestContent.Id("stats/health");
        Assert.Equal($"{hero.StatsContainer!.GetStatValue(health)}", Says($"PrintCombatCombatantStat Player 0 {health}"));
        Assert.StartsWith($"maud-lanternhand has {hero.Items.Count} items:", Says("PrintCombatantInventoryInCombat Player 0"));
    }

    /// <summary>A developer may type any number.</summary>
    [Theory]
    [InlineData(int.MinValue)]
    [InlineData(int.MaxValue)]
    public void A_battle_can_still_be_won_after_nonsensical_commands(int nonsense)
    {
        var battle = new SampleBattle(m_game, 12, SampleBattle.THREE_HEROES, 12, "creaseman lampmoth lint").Enter();
        battle.AwaitChoice();
        foreach (var line in (string[])
        [
            $"AddAugmentToCombatant {nonsense} Enemy 0", $"AddAugmentToCombatant {TestContent.Id("augments/burn")} Enemy 0 {nonsense}",
            $"AddShieldsToCombatant {nonsense} Enemy 0", $"SetCombatantHealth Player 0 {nonsense}", $"SetCombatantInitiative All -1 {nonsense}",
            $"SpawnCombatant {nonsense} 4", $"SpawnCombatant {TestContent.Id("enemies/blot")} {nonsense}", $"KillCombatant Enemy {nonsense}",
            $"PrintCombatCombatantStat Player 0 {nonsense}", $"BossTurnCount {nonsense}", $"ForceNextClientDiceRoll {nonsense}",
        ])
        {
            Assert.NotEqual(CSRCommandProcessor.CommandResult.ReturnType.ERROR, CSRCommandProcessor.ProcessCommand(line).m_returnType);
            m_game.App.Run(0.1f);
        }

        battle.PlayByItself();
        m_game.App.Run(5);
        Run("WinCombat");
        battle.AwaitSummary();
        Assert.True(battle.Combat.GetResult().IsVictory());
    }

    /// <returns>The lines of the console, without their prefixes.</returns>
    private static string Says(string line)
    {
        var before = CSRManager.LogReactor!.Lines.Count;
        Run(line);
        return string.Join('\n', CSRManager.LogReactor.Lines.Skip(before)).Replace("[STAT] CSR: ", "").Trim();
    }

    private static void Run(string line) =>
        Assert.Equal(CSRCommandProcessor.CommandResult.ReturnType.SUCCESS, CSRCommandProcessor.ProcessCommand(line).m_returnType);
}
