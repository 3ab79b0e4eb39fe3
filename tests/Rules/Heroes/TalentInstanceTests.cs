namespace MORV.Tests;

public sealed class TalentInstanceTests
{
    private readonly TestTemplates m_templates = new(TestContent.Library);

    /// <summary>All talents, except for one that needs a special die face, which no initial die has.</summary>
    public static TheoryData<string> TalentsThatAct =>
    [
        .. new[] { "river", "hedge", "hearth", "lockets", "ribbons", "passives" }
            .SelectMany(folder => TestContent.Library.All<TalentTemplate>($"talents/{folder}"))
            .Where(talent => talent.m_talentBehavior is IHasTriggers and not DupeSpecialAsBasicFaceComponent)
            .Select(talent => talent.ContentPath),
    ];

    /// <summary>A wrong trigger or filter causes no error. Players would pay for a talent that never does anything.</summary>
    [Theory]
    [MemberData(nameof(TalentsThatAct))]
    public void Every_talent_that_can_be_won_acts_in_battle(string path)
    {
        bool Acts(int seed)
        {
            var (battle, talents) = Begin(seed, TestContent.Library.Get<TalentTemplate>(path));
            while (!battle.HasCompleted && talents.TrueForAll(talent => talent.TurnUsage == 0))
                battle.Update();
            return talents.Exists(talent => talent.TurnUsage > 0);
        }

        Assert.Contains(Enumerable.Range(1, 10), Acts);
    }

    [Theory]
    [InlineData("hearth/kindling")]
    [InlineData("lockets/fire")]
    [InlineData("river/skipping-stone")]
    public void A_talent_for_hits_by_the_hero_ignores_the_hits_that_the_hero_takes(string path)
    {
        (int Health, int Initiative) AfterATurn(TalentTemplate? talent)
        {
            var duel = new Skirmish(seed: 3);
            duel.Add(duel.Heroes, TestContent.Library.Get<CombatantTemplate>("heroes/pip-cinderbrush"), level: 20, rank: 2);
            duel.Add(duel.AddWave(), TestContent.Library.Get<CombatantTemplate>("enemies/marble"), level: 20, rank: 2);
            var battle = new CombatInstance(duel.Session, duel.SetUp());
            battle.Update();
            var hero = battle.Hero();
            var foe = battle.Enemy();
            if (talent is not null)
                battle.RegisterTalent(talent, hero);
            foreach (var (fighter, stat, change) in new[] { (foe, "counter", 100), (foe, "crit-chance", 100), (hero, "crit-chance", -100) })
                fighter.StatsContainer!.AddStatModification(new(TestContent.Id($"stats/{stat}"), change, StatModification.Source.Other));
            hero.ApplyAugment(foe, TestContent.Library.Get<AugmentTemplate>("augments/burn"), 1);
            foe.BlockDeath = true;

            battle.ForceNextCombatant(hero);
            battle.PlayTurns();
            return (hero.CurrentHealth, hero.CurrentInitiative);
        }

        Assert.Equal(AfterATurn(null), AfterATurn(TestContent.Library.Get<TalentTemplate>($"talents/{path}")));
    }

    [Theory]
    [InlineData(0, 0, 3)]
    [InlineData(2, 0, 2)] // though it stays registered
    [InlineData(0, 1, 1)]
    public void A_talent_acts_as_often_as_it_may_and_its_amounts_add_up(int perBattle, int perTurn, int times)
    {
        var behavior =
            new CritModTalentComponent { m_trigger = new CritCalculatedTrigger(), m_chanceMod = 0.25f, m_damageModMinimum = 150 };
        var (battle, talents) = Begin(
            1, m_templates.Add(
                new TalentTemplate { m_talentBehavior = behavior, m_usesPerBattle = perBattle, m_usesPerTurn = perTurn }));
        SkillActionInstanceInfo hit = talents[2];
        var foe = battle.AllCombatants.First(fighter => fighter.CurrentTeam == CombatTeamID.Enemy);

        Assert.False(talents[0].ExecuteTalent(null, optionalContext: null));
        Assert.False(talents[0].ExecuteTalent(null, talents[0].Template.CreateInstance(foe)));
        Assert.Equal(times, Enumerable.Range(0, 3).Count(_ => talents[0].ExecuteTalent(null, hit)));

        var data = hit.Participant.GetDataByType<TalentCritModData>()!;
        Assert.Equal((0.25f * times, 150), (data.TalentCritChanceMod, data.TalentCritDamageModMinimum));
    }

    [Fact]
    public void A_new_wave_gives_back_the_uses_of_a_turn_only_to_talents_that_act_when_it_begins()
    {
        var duel = new Skirmish(seed: 1);
        foreach (var hero in new[] { "maud-lanternhand", "thunder-ama" })
        {
            duel.Add(duel.Heroes, TestContent.Library.Get<CombatantTemplate>("heroes/" + hero), level: 0, rank: 2)
                .Progress.m_passivesUnlocked = true;
        }
        for (var wave = 0; wave < 2; wave++)
            duel.Add(duel.AddWave(), TestContent.Library.Get<CombatantTemplate>("enemies/pinlet"), level: 0, rank: 2);
        var battle = new CombatInstance(duel.Session, duel.SetUp());
        battle.Update();
        var stout = TestContent.Id("augments/stout");
        var other = battle.RegisterTalent(TestContent.Library.Get<TalentTemplate>("talents/river/skipping-stone"), battle.Hero())!;
        battle.Hero().Talents.Add(other);
        other.LogUse();

        for (var wave = 0; wave < 2; wave++)
        {
            battle.ForceNextCombatant(battle.Hero(1));
            battle.RunUntil(() => battle.Hero(1).TurnsTaken > wave);
            Assert.Equal((wave, 0, true), (wave, battle.Hero().TurnsTaken, battle.Hero().HasAugment(stout)));
            battle.Hero().RemoveAllAugmentsByTID(stout);
            battle.KillTeam(CombatTeamID.Enemy);
        }
        Assert.Equal(1, other.TurnUsage);
    }

    [Theory]
    [InlineData("agna-goldseam")]
    [InlineData("button")]
    [InlineData("mirrin-who-is-two")]
    public void A_passive_that_prevents_death_by_an_attack_also_prevents_death_by_its_dice(string hero)
    {
        var duel = new Skirmish(seed: 1);
        duel.Add(duel.Heroes, TestContent.Library.Get<CombatantTemplate>("heroes/" + hero), level: 0, rank: 2).Progress.m_passivesUnlocked = true;
        duel.Add(duel.AddWave(), TestContent.Library.Get<CombatantTemplate>("enemies/pinlet"), level: 0, rank: 2);
        var battle = new CombatInstance(duel.Session, duel.SetUp());
        battle.RunUntil(() => battle.Hero() is { TurnsTaken: 1 });
        var saved = battle.Hero();

        foreach (var (source, left) in new[] { (DamageSourceType.Combatant, 1), (DamageSourceType.BasicFace, 1), (DamageSourceType.Combatant, 0) })
        {
            saved.RemoveHealth(saved.CurrentHealth, null, source);
            Assert.Equal(left, saved.CurrentHealth);
        }
    }

    [Theory]
    [InlineData(0, 5)]
    [InlineData(1, 10)]
    public void A_hero_who_gains_initiative_by_attacking_gains_more_with_the_matching_talent(int linings, int gained)
    {
        var duel = new Skirmish(seed: 1);
        var ama = duel.Add(duel.Heroes, TestContent.Library.Get<CombatantTemplate>("heroes/thunder-ama"), level: 0, rank: 2);
        ama.Progress.m_passivesUnlocked = true;
        ama.m_talents.AddRange(Enumerable.Repeat(new TalentSaveData(TestContent.Id("talents/trees/river"), 9), linings));
        duel.Add(duel.AddWave(), TestContent.Library.Get<CombatantTemplate>("enemies/pinlet"), level: 0, rank: 2);
        var battle = new CombatInstance(duel.Session, duel.SetUp());
        battle.RunUntil(() => battle.Hero() is { TurnsTaken: 1 });
        var hero = battle.Hero();
        var foe = battle.Enemy();
        var before = battle.Hero().CurrentInitiative;

        foreach (var source in new[] { DamageSourceType.Combatant, DamageSourceType.BasicFace })
            hero.ApplyDamage(1, 0, foe, new SingleHitDamageData(
                foe, hero, isCritical: false, bypassShieldsPerc: 0, boostAmount: 0, damageSourceIconTID: 0, source, 1));

        Assert.Equal(before + gained, hero.CurrentInitiative);
    }

    [Fact]
    public void Each_shield_boost_counts_once_however_often_a_skill_hits()
    {
        var behavior = new ShieldDamageBoostTalentComponent
        {
            m_trigger = new DamageBeingCalculatedTrigger(), m_boostPerc = 0.5f, m_affectedSources = [DamageSourceType.Combatant],
        };
        var (_, talents) = Begin(1, m_templates.Add(new TalentTemplate { m_talentBehavior = behavior }));
        SkillActionInstanceInfo skill = talents[2];

        foreach (var hero in new[] { 0, 0, 1 })
            talents[hero].ExecuteTalent(null, skill);

        var data = skill.Participant.GetDataByType<TalentBoostShieldDamageData>()!;
        Assert.Equal((1, DamageSourceType.Combatant), (data.ShieldDamageBoostPerc, Assert.Single(data.AffectedSources)));
    }

    [Fact]
    public void A_talent_about_its_owner_still_finds_its_secondary_targets()
    {
        var behavior = new TriggeredActionTalentComponent
        {
            m_trigger = new CritCalculatedTrigger(), m_secondaryTargetRuleTID = TestContent.Id("targeting/foes"),
        };
        var (_, talents) = Begin(1, m_templates.Add(new TalentTemplate { m_talentBehavior = behavior }));

        talents[0].ExecuteTalent(null, optionalContext: null);

        var targets = talents[0].TargetData!;
        Assert.Equal((talents[0].Owner, 3), (targets.GetTarget(CombatTargetSelector.PrimaryTargets), targets.SecondaryTargetCount));
    }

    /// <summary>Starts a battle of the initial heroes, each with the talent, against enemies who are a little too strong for them.</summary>
    private (CombatInstance Battle, List<TalentInstance> Talents) Begin(int seed, TalentTemplate talent)
    {
        var session = TestPlayer.New(m_templates, seed).Session;
        var tree = m_templates.Add(new TalentTreeTemplate { m_graph = [new() { m_talentTID = talent.TID }] });
        foreach (var hero in session.Combatants)
            hero.m_talents.Add(new(tree.TID, 0));

        var card = Roster.Encounter(
            5, 2, new[] { "pinlet", "creaseman", "clip" }.Select(enemy => TestContent.Id($"enemies/mild/{enemy}")));
        var battle = new CombatInstance(
            session, CombatPhaseInitInfo.CreateTestInitInfo(session, card, new LocalPlayerTeam(session, session.BoardTeam)));
        while (battle.AllCombatants.Count == 0)
            battle.Update();
        return (battle, [.. battle.AllCombatants.SelectMany(fighter => fighter.Talents)]);
    }
}
