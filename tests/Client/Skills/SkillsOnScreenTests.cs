namespace MORV.Tests;

public sealed class SkillsOnScreenTests
{
    /// <summary>Here the dice's energy really flies and the figures really move, which the rules' own tests can't show.</summary>
    [Theory]
    [InlineData("knuckle-moll thirteen lume countess-russet bodo-kettle", "blot cocoon pinch the-index")]
    [InlineData(SampleBattle.FIVE_HEROES, "marble the-paperweight wick-witch nip")]
    public void A_battle_on_the_table_is_the_one_that_its_records_replay(string heroes, string enemies)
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
    [InlineData("ivo-blackcurtain", "final-act")] // turns edge-on, vanishes, and appears at its target
    [InlineData("captain-skerry", "board-them")] // leaps off its foot
    [InlineData("bodo-kettle", "over-the-boil")] // steps out into the middle
    public void A_figure_that_leaves_its_place_for_a_skill_stands_there_again_as_it_stood(string hero, string skill)
    {
        using var game = new GameRig();
        var battle = new SampleBattle(game, level: 18, hero, enemyLevel: 25, "the-paperweight").Enter();
        battle.Combat.ForceNextCombatant(battle.Combat.AllCombatants[0]);
        var caster = battle.AwaitChoice();
        var figure = (CombatantAppearanceVisual)caster.Visual!;
        var (place, rotation) = (figure.Owner.Position, figure.Owner.Rotation);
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
    public void A_description_tells_the_numbers_of_the_skills_level()
    {
        using var game = new GameRig();
        var flick = TestContent.Library.Get<SkillTemplate>("skills/lady-hareway/flick");

        Assert.Equal("Hits a foe in reach for 129% of attack. Takes 10 initiative from them.",
            flick.Describe(game.Session, new ProgressionSaveData { m_level = 9 }));
    }
}
