namespace MORV.Tests;

/// <summary>Enemies' tricks that consist of several files, tested against a hero who only waits and can't die.</summary>
public sealed class EnemyTrickTests
{
    private CombatInstance m_battle = null!;

    private CombatantInstance Hero => m_battle.AllCombatants[0];
    private CombatantInstance Enemy => m_battle.AllCombatants[1];

    [Fact]
    public void The_snow_stops_before_every_Settle_and_only_then()
    {
        Meet("the-paperweight");

        for (var turn = 1; turn <= 15; turn++)
        {
            var warned = SkillBench.Turns(Enemy, "still-air") > 0;
            EnemyTurns(1);
            Assert.Equal(warned, m_battle.ActionRecords[^1].SkillIndex == 2);
        }
    }

    [Fact]
    public void The_snow_waits_for_a_Settle_that_was_put_off()
    {
        Meet("the-paperweight");
        while (SkillBench.Turns(Enemy, "still-air") == 0)
            EnemyTurns(1);
        Give(Enemy, "dared", 1);

        EnemyTurns(1);
        Assert.Equal((0, 1), (m_battle.ActionRecords[^1].SkillIndex, SkillBench.Turns(Enemy, "still-air")));
        EnemyTurns(1);
        Assert.Equal((2, 0), (m_battle.ActionRecords[^1].SkillIndex, SkillBench.Turns(Enemy, "still-air")));
    }

    [Fact]
    public void At_half_her_health_Mother_Crease_is_helped_once_and_smooths_out_at_once()
    {
        Meet("mother-crease");
        EnemyTurns(1);
        Assert.Equal(["mother-crease"], Standing());
        Enemy.RemoveHealth(Enemy.MaxHealth / 2 + 1, Hero, DamageSourceType.Combatant);

        EnemyTurns(1);
        Assert.Equal(["mother-crease", "creaseman"], Standing());
        Assert.Contains(2, m_battle.ActionRecords.Skip(1).Select(record => record.SkillIndex));
        m_battle.KillCombatant(m_battle.AllCombatants[^1]);

        EnemyTurns(1);
        Assert.Equal(["mother-crease"], Standing());
    }

    [Theory]
    [InlineData("the-long-candle")]
    [InlineData("hills/the-long-candle")]
    public void The_Long_Candle_flickers_for_a_round_then_gives_its_last_light_in_place_of_an_attack_and_never_again(string candle)
    {
        Meet(candle);
        Hero.IsStunned = false;
        Enemy.BlockDeath = true;
        Enemy.RemoveHealth(Enemy.MaxHealth * 17 / 20, Hero, DamageSourceType.Combatant);

        HeroTurn();
        Assert.Equal(0, SkillBench.Turns(Enemy, "last-flicker"));
        EnemyTurns(1);
        HeroTurn();
        Assert.Equal(1, SkillBench.Turns(Enemy, "last-flicker"));

        Hero.ApplyHeal(Hero.MaxHealth, Hero);
        var attacks = Attacks();
        EnemyTurns(1);
        Assert.Equal((attacks, 0), (Attacks(), SkillBench.Turns(Enemy, "last-flicker")));
        Assert.True(Hero.HealthPercentage < 1);
        EnemyTurns(1);
        Assert.Equal((attacks + 1, 0), (Attacks(), SkillBench.Turns(Enemy, "last-flicker")));

        int Attacks() => m_battle.ActionRecords.Count(record => record.TeamID == CombatTeamID.Enemy);
    }

    [Fact]
    public void Mother_Crease_puts_a_fighter_to_sleep_only_if_the_fighter_has_a_beneficial_effect()
    {
        Meet("mother-crease");
        EnemyTurns(3);
        Assert.DoesNotContain(1, m_battle.ActionRecords.Select(record => record.SkillIndex));
        Give(Hero, "stout", 9);

        EnemyTurns(1);
        Assert.Equal((1, 4), (m_battle.ActionRecords[^1].SkillIndex, SkillBench.Turns(Hero, "sleep")));
    }

    [Fact]
    public void A_cocoon_hatches_on_its_fourth_turn()
    {
        Meet("cocoon");

        EnemyTurns(3);
        Assert.Equal(["cocoon"], Standing());
        EnemyTurns(1);
        Assert.Equal(["velvet-courtier"], Standing());
    }

    [Theory]
    [InlineData(DamageSourceType.Combatant, 2)]
    [InlineData(DamageSourceType.Augment, 0)]
    public void A_blot_falls_apart_unless_an_effect_finishes_it(DamageSourceType finish, int droplets)
    {
        Meet("blot");

        Enemy.RemoveHealth(Enemy.CurrentHealth, Hero, finish);
        m_battle.CheckForDeadCombatants();

        Assert.Equal(Enumerable.Repeat("droplet", droplets), Standing());
        Assert.Equal(2, SkillBench.Turns(Hero, "fuse"));
    }

    [Fact]
    public void Paper_burns_twice_as_hard_but_no_shorter()
    {
        int LostToBurn(string enemy)
        {
            Meet(enemy);
            Give(Enemy, "burn", 2);
            EnemyTurns(1);
            Assert.Equal(1, SkillBench.Turns(Enemy, "burn"));
            return Enemy.MaxHealth - Enemy.CurrentHealth;
        }

        // Both are swarms of the same element.
        Assert.Equal(2 * LostToBurn("sleevemoth"), LostToBurn("corner-cutter"));
    }

    [Fact]
    public void The_Great_Blot_grows_with_each_fuse_that_goes_off()
    {
        Meet("the-great-blot");
        Give(Hero, "fuse", 1);

        Hero.ChangeAugmentDuration(Hero.Augments[^1], -1, null);

        Assert.Equal(2, Enemy.ProgressState!.m_level);
    }

    [Fact]
    public void Last_Fold_outlasts_turns_and_saves_once()
    {
        Meet("pinlet");
        Give(Enemy, "last-fold", 1);
        EnemyTurns(4);

        Enemy.RemoveHealth(Enemy.CurrentHealth, Hero, DamageSourceType.Combatant);

        Assert.Equal((1, false), (Enemy.CurrentHealth, Enemy.BlockDeath));
    }

    [Theory]
    [InlineData("dared", true, 0)]
    [InlineData("swallowed", true, 0)]
    [InlineData("shored-up", true, 0)]
    [InlineData("burn", true, 9)] // this effect stays
    [InlineData("dared", false, 9)]
    public void The_effects_that_a_fighter_has_applied_to_others_end_with_its_death(string effect, bool isItsOwn, int turnsLeft)
    {
        Meet("pinlet");
        Give(Hero, effect, 9, by: isItsOwn ? Enemy : Hero);
        Assert.Equal(9, SkillBench.Turns(Hero, effect));

        m_battle.KillCombatant(Enemy);

        Assert.Equal(turnsLeft, SkillBench.Turns(Hero, effect));
    }

    [Fact]
    public void The_effects_that_an_enemy_gives_itself_show_each_icon_once()
    {
        foreach (var path in TestContent.Library.All<CombatantTemplate>("enemies").Select(enemy => enemy.ContentPath["enemies/".Length..]))
        {
            Meet(path);
            Enemy.BlockDeath = true;
            for (var turn = 0; turn < 6; turn++)
            {
                EnemyTurns(1);
                var pictures = Enemy.Augments.Select(effect => effect.Template.Appearance!.SpriteTID).ToList();
                Assert.True(pictures.Distinct().Count() == pictures.Count, $"{path}: {string.Join(", ", Enemy.Augments.Select(effect => effect.Template.name))}");
            }
        }
    }

    [Fact]
    public void After_each_bite_Old_Lockjaw_chews_for_a_turn_with_hardly_any_defence()
    {
        Meet("old-lockjaw");
        var shut = Defence();

        EnemyTurns(1);
        Assert.Equal((1, 0.1f * shut), (SkillBench.Turns(Enemy, "chewing"), Defence()));
        EnemyTurns(1);
        Assert.Equal((1, shut), (m_battle.ActionRecords.Count(record => record.TeamID == CombatTeamID.Enemy), Defence()));

        float Defence() => MathF.Round(Enemy.StatsContainer!.GetStatValue(TestContent.Id("stats/defence")), 2);
    }

    private void Meet(string enemy)
    {
        var duel = new Skirmish(seed: 3) { HasSuddenDeath = false };
        duel.Add(duel.Heroes, TestContent.Library.Get<CombatantTemplate>("heroes/maud-lanternhand"), level: 0, rank: 2);
        var enemies = duel.AddWave();
        enemies.Place(null, 0); // leaves a place for enemies that it may summon
        duel.Add(enemies, TestContent.Library.Get<CombatantTemplate>("enemies/" + enemy), level: 0, rank: 2);
        m_battle = new CombatInstance(duel.Session, duel.SetUp());
        m_battle.Update();
        Hero.IsStunned = true;
        Hero.BlockDeath = true;
        m_battle.ForceNextCombatant(Hero);
        while (Hero.TurnsTaken == 0)
            m_battle.Update();
    }

    private void EnemyTurns(int turns)
    {
        var enemy = Enemy;
        for (var until = enemy.TurnsTaken + turns; enemy.TurnsTaken < until && m_battle.EndState == CombatEndState.None;)
            m_battle.Update();
    }

    private void HeroTurn()
    {
        m_battle.ForceNextCombatant(Hero);
        m_battle.PlayTurns();
    }

    private void Give(CombatantInstance holder, string effect, int turns, CombatantInstance? by = null) =>
        holder.ApplyAugment(by ?? Hero, TestContent.Library.Get<AugmentTemplate>("augments/" + effect), turns);

    private IEnumerable<string> Standing() =>
        m_battle.AllCombatants.Skip(1).Where(foe => foe.IsAlive).Select(foe => foe.Template!.name);
}
