using static MORV.Tests.SkillBench;

namespace MORV.Tests;

public sealed class DieFaceTests
{
    private const int STRENGTH = 10;

    private readonly SkillBench m_bench = new();

    [Fact]
    public void Each_basic_face_acts_once_on_each_dice_target()
    {
        Play(Roll("drop", "nick", "blow"));

        // Each is healed by 5, which has no effect at full health, and then hit for 5 and 15.
        Assert.Equal([80, 80, 100], m_bench.Foes.Select(foe => foe.CurrentHealth));
    }

    [Fact]
    public void Only_faces_that_the_settings_list_as_basic_act()
    {
        var roll = Roll("nick", "blow");
        var session = m_bench.Battle.GameSession;
        session.UseSettings(new GameSettings().With("m_basicFaceDescriptors", [TestContent.Id("dice/faces/nick")])
            .With("m_combatDieTypeDescriptorTIDs", session.GameSettings.CombatDieTypeDescriptorTIDs));

        Play(roll);

        Assert.Equal(95, m_bench.Foe.CurrentHealth);
    }

    [Fact]
    public void A_support_face_heals_by_its_value()
    {
        m_bench.Set(m_bench.Foe, health: 50);

        Play(Roll("cup"));

        Assert.Equal(65, m_bench.Foe.CurrentHealth);
    }

    [Fact]
    public void A_special_face_is_repeated_once_however_many_dice_show_it()
    {
        Play(Roll("ember", "ember", "nick"), Action("ExecuteSpecialFaces", "m_actionTargets: 'Caster', m_executeAtTime: 0.5"));

        Assert.Equal((1, 0), (Turns(m_bench.Hero, "burn"), Turns(m_bench.Foe, "burn")));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{ $type: 'ExecuteSpecialFacesSkillAction' }")] // the faces keep their own targets
    public void A_skill_may_leave_everything_to_its_dice(string actions)
    {
        var skill = m_bench.Read<SkillTemplate>($"{{ m_actions: [{actions}] }}");
        var report = new ContentReport(TestContent.Library);

        skill.Check(report);
        skill.Actions.ForEach(action => action.Check(report));

        Assert.Empty(report.Errors);
    }

    [Fact]
    public void Faces_that_are_queued_at_the_end_do_not_queue_themselves_again()
    {
        Play(Roll("ember"), Action("ExecuteSpecialFaces", "m_executeTiming: 'AtEnd', m_executeAtTime: 5"));

        Assert.Single(m_bench.Foe.Augments);
    }

    [Fact]
    public void A_special_face_that_also_counts_as_a_basic_one_hits()
    {
        var roll = Roll("ember");
        roll.ModifyOutcome(new DupeSpecialAsBasicFaceComponent());

        Play(roll);

        Assert.Equal(95, m_bench.Foe.CurrentHealth);
    }

    [Theory]
    [InlineData(1, 10)]
    [InlineData(3, 45)]
    public void More_dice_with_a_face_make_it_more_accurate(int dice, float boost)
    {
        var ember = TestContent.Id("dice/faces/ember");
        var actions = DieFaceDescriptor.GetSkillActions(m_bench.Battle.GameSession, ember)!;
        var player = m_bench.Begin(m_bench.Hero, [m_bench.Foe]);
        player.SetRollOutcomes(Roll([.. Enumerable.Repeat("ember", dice)]));
        player.AddSkillActions(actions, ember);

        Assert.Equal(boost, actions[0].GetCasterAccuracyBoost(player, m_bench.Hero, m_bench.Foe), precision: 3);
    }

    private DieRollOutcomeSet Roll(params string[] faces)
    {
        var session = m_bench.Battle.GameSession;
        var roll = new DieRollOutcomeSet();
        foreach (var (index, face) in faces.Index())
        {
            var kind = TestContent.Id(face is "drop" or "cup" ? "dice/bare/support" : "dice/common/ember");
            var saveData = CombatTeamSequence.CreateDie(session, kind, m_bench.Hero.SaveData!, new RNGContainer(1))!;
            saveData.CombatDieData!.m_startingStrength = STRENGTH;
            var die = ItemInstance.Create(session.Loader.Require<InventoryItemTemplate>(kind), 0, index, saveData,
                m_bench.Hero, session);
            roll.AddOutcome(DieRollOutcome.ForFaceType(die, index, TestContent.Id("dice/faces/" + face)));
        }
        return roll;
    }

    private void Play(DieRollOutcomeSet roll, params string[] actions)
    {
        m_bench.Hero.StatsContainer!.AddStatModification(
            new StatModification(TestContent.Id("stats/accuracy"), 1e6f, StatModification.Source.Other));
        var player = m_bench.Begin(m_bench.Hero, m_bench.Foes[..2], actions);
        player.SetRollOutcomes(roll);
        player.Participant.AddData(new BasicFaceRollEventData());
        player.ExecuteToEnd();
    }
}
