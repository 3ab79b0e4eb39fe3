namespace MORV.Tests;

public sealed class GuildBossTests
{
    private const string BOSS = "encounters/guild/the-sow-of-savings";

    private readonly BattleBuilder m_sides = new();

    [Fact]
    public void The_guild_boss_revives_two_levels_higher_and_its_minions_pay_when_they_are_beaten()
    {
        var battle = Meet();
        var owner = (GuildBossFightEncounterOwner)battle.InitInfo.Owner!;
        var sow = battle.Enemy(1);
        Assert.Equal((0, 0), (owner.GetTotalDamageToMarkedCombatant(battle), battle.BonusKills.Count));

        sow.RemoveHealth(sow.MaxHealth + 1, null, DamageSourceType.Combatant);
        battle.ActivateTalentTrigger<SkillEndTrigger>(battle.Hero());
        Assert.Equal((6, true), (sow.ProgressState!.m_level, sow.CurrentHealth > 0));

        var purse = Assert.Single(battle.AllCombatants, enemy => enemy.OriginalTeam == CombatTeamID.Enemy && enemy != sow);
        var level = purse.ProgressState!.m_level;
        battle.Resume();
        battle.KillCombatant(purse);
        Assert.Equal([(level, 1)], battle.BonusKills.Select(kill => (kill.Key, kill.Value)));
        Assert.Equal([2, sow.Statistics!.DamageTaken, level - 4, 1], owner.CreateScores(battle));
    }

    [Theory]
    [InlineData("mildew", true)] // hurts as the turn begins
    [InlineData("fuse", false)] // explodes after that, and the guild boss gets up once she has acted
    public void A_hero_killed_at_the_start_of_a_turn_does_not_act_but_the_guild_boss_does(string effect, bool isBossUpAgain)
    {
        var battle = Meet();
        var augment = m_sides.Session.Loader.Require<AugmentTemplate>(TestContent.Id("augments/" + effect));
        foreach (var fighter in new[] { battle.Hero(), battle.Enemy(1) })
        {
            fighter.RemoveHealth(fighter.CurrentHealth - 1, null, DamageSourceType.Combatant);
            fighter.ApplyAugment(battle.Hero(), augment, 1);
        }

        List<(CombatTeamID Side, bool Stands)> acted = [];
        battle.ExecutingCombatStep.OnTurnStepUpdated += step =>
        {
            if (step == CombatTurnStep.ExecuteSkill)
                acted.Add((battle.ActiveCombatant!.OriginalTeam, battle.ActiveCombatant.CurrentHealth > 0));
        };
        battle.PlayTurns(2);
        Assert.Equal([(CombatTeamID.Enemy, isBossUpAgain)], acted);
    }

    [Fact]
    public void The_fight_against_the_guild_boss_ends_with_its_last_turn_however_often_it_falls()
    {
        var battle = Meet(hero: 1_000_000);
        battle.PlayToTheEnd();
        Assert.Equal((CombatEndState.Defeat, 5), (battle.EndState, battle.BossTurnsTaken));
        Assert.True(battle.Enemy(1).ProgressState!.m_level > 4);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 0)]
    [InlineData(4, 2)]
    [InlineData(1000, 11)]
    public void The_reward_depends_on_the_levels_that_the_guild_boss_has_gained(long gained, int entry)
    {
        var session = m_sides.Session;
        var rewards = new GuildBossFightRewardsProvider().GetRewards(new(
            session, new EncounterCompleteData(TestContent.Id(BOSS), EncounterResultType.Loss, "", [gained, 12_000])));
        Assert.Equal([session.GuildSettings.GuildBossLevelRewards[entry].BossReward!], rewards);
    }

    private CombatInstance Meet(int hero = 1000)
    {
        var session = m_sides.Session;
        var card = m_sides.Session.Loader.Require<GuildBossFightEncounterTemplate>(TestContent.Id(BOSS));
        var heroes = m_sides.Hero(health: hero, attack: 900).SetUp().PlayerTeam;
        var setUp = new CombatPhaseInitInfo { Owner = new GuildBossFightEncounterOwner(card.TID) };
        setUp.Init(session, card, heroes, new());
        return m_sides.Start(setUp: setUp);
    }
}
