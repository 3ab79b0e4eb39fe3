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

    [Fact]
    public void A_description_tells_the_numbers_of_the_skills_level()
    {
        using var game = new GameRig();
        var flick = TestContent.Library.Get<SkillTemplate>("skills/lady-hareway/flick");

        Assert.Equal("Hits a foe in reach for 129% of attack. Takes 10 initiative from them.",
            flick.Describe(game.Session, new ProgressionSaveData { m_level = 9 }));
    }
}
