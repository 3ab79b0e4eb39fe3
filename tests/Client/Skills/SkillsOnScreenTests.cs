namespace MORV.Tests;

public sealed class SkillsOnScreenTests
{
    /// <summary>On screen the dice's energy and the figures take time to move, which the tests of the rules can't show.</summary>
    [Theory]
    [InlineData("knuckle-moll thirteen lume countess-russet bodo-kettle", "blot cocoon pinch the-index")]
    [InlineData(SampleBattle.FIVE_HEROES, "marble the-paperweight wick-witch nip")]
    public void A_battle_on_screen_is_identical_to_the_replay_of_its_records(string heroes, string enemies)
    {
        using var game = new GameRig();
        var battle = new SampleBattle(game, level: 18, heroes, enemyLevel: 14, enemies).Enter();
        SkirmishOutcome? watched = null, replayed = null;
        battle.Combat.OnEnded += () => watched = new SkirmishOutcome(battle.Combat);
        battle.PlayByItself();
        game.RunUntil(() => watched != null, 600);

        battle.SetUp.ActionRecords = CombatActionRecord.Expand(watched!.Records);
        var replay = new CombatInstance(game.Session, battle.SetUp);
        replay.OnEnded += () => replayed = new SkirmishOutcome(replay);
        while (!replay.HasCompleted)
            replay.Update();

        Assert.Equal(watched, replayed);
    }

    [Theory]
    [InlineData("ivo-blackcurtain", "final-act")] // turns sideways, vanishes, and appears at its target
    [InlineData("captain-skerry", "board-them")] // leaps off its base
    [InlineData("bodo-kettle", "over-the-boil")] // walks to the middle
    public void A_figure_that_moves_for_a_skill_returns_to_its_place_and_pose(string hero, string skill)
    {
        using var game = new GameRig();
        var battle = new SampleBattle(game, level: 18, hero, enemyLevel: 25, "the-paperweight").Enter();
        battle.Combat.ForceNextCombatant(battle.Combat.AllCombatants[0]);
        var caster = battle.AwaitChoice();
        var figure = (CombatantAppearanceVisual)caster.Visual!;
        var place = figure.Owner.Position;
        var rotation = figure.Owner.Rotation;
        var chosen = caster.ActivatableSkills.Single(known => known.Template.TID == TestContent.Id($"skills/{hero}/{skill}"));
        chosen.ClearCooldown();
        Assert.True(((PlayerInputHandler)caster.InputHandler!).SelectSkill(chosen));

        battle.Combat.SetAutoPlay(true);
        game.App.Run(0.05f);
        game.RunUntil(() => Vector3.Distance(figure.Owner.Position, place) > 1, 10);
        game.RunUntil(() => caster.TurnsTaken == 1, 20);

        Assert.InRange(Vector3.Distance(figure.Owner.Position, place), 0, 0.01f);
        Assert.InRange(Math.Abs(Quaternion.Dot(figure.Owner.Rotation, rotation)), 0.9999f, 1.0001f);
        Assert.All(figure.Renderers.Take(2), part => Assert.True(part.Enabled));
    }

    [Fact]
    public void A_description_shows_the_values_for_the_level_of_the_skill()
    {
        using var game = new GameRig();
        var flick = TestContent.Library.Get<SkillTemplate>("skills/lady-hareway/flick");

        Assert.Equal("Hits a foe in reach for 129% of attack. Takes 10 initiative from them.",
            flick.Describe(game.Session, new ProgressionSaveData { m_level = 9 }));
    }
}
