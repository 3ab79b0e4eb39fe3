using Platform.Trails;

namespace MORV.Tests;

public sealed class DiceTests : IDisposable
{
    private readonly GameRig m_game = new();

    private static DiceVisualizationManager Manager => DiceVisualizationManager.Instance;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_die_rests_with_the_rolled_face_up_and_its_opposite_below()
    {
        foreach (var pips in Enumerable.Range(1, 6))
        {
            var roll = Show(DiceVisualizationType.BOARD, pips);
            m_game.RunUntil(() => !roll.DiceAreMoving);

            var die = Assert.Single(Assert.Single(Scene.All<DiceVisualization>()).Dice);
            var sides = die.Renderers.Where(part => part.Owner.Get<Trail>() is null)
                .OrderByDescending(side => side.Bounds.Min.Y + side.Bounds.Max.Y)
                .Select(side => side.Materials[0]).ToList();
            Assert.Same(SceneMaterials.Bone($"art/signs/bone/{pips}/print"), sides[0]);
            Assert.Same(SceneMaterials.Bone($"art/signs/bone/{7 - pips}/print"), sides[^1]);
            Assert.Equal(6, sides.Distinct().Count());
        }
    }

    [Fact]
    public void A_thrown_die_never_sinks_into_the_table()
    {
        var roll = Show(DiceVisualizationType.BOARD, 3);
        var die = roll.Dice[0].Owner;
        for (; roll.DiceAreMoving; m_game.App.Run(1 / 60f))
        {
            // The centres of the die's twelve edges, which are less rounded than its corners.
            var edges = Enumerable.Range(0, 27).Select(i => new Vector3(i % 3 - 1, i / 3 % 3 - 1, i / 9 - 1))
                .Where(to => to.LengthSquared() == 2);
            Assert.All(edges, to => Assert.True(die.ToWorld(to * 0.46f).Y > -0.01f));
        }
    }

    [Theory]
    [InlineData(0, 6)]
    [InlineData(9, 8)]
    [InlineData(24, 12)]
    public void A_die_has_as_many_sides_as_faces_and_lies_on_one_of_them(int level, int sides)
    {
        var outcomes = GrownDice.Of(m_game.Session, level).MakeOutcomeSetFromRolls([sides - 1]);
        var roll = Manager.ShowRoll(DiceVisualizationType.COMBAT, outcomes, null, Vector3.Zero, Quaternion.Identity, 1, null)!;
        m_game.RunUntil(() => !roll.DiceAreMoving);

        var shown = roll.Dice[0].Owner.All<Model>().FindAll(part => part.Owner.Name == "Side");
        Assert.Equal(sides, shown.Count);
        Assert.Equal(0, shown.Min(side => side.Bounds.Min.Y), 0.01);
    }

    [Theory]
    [InlineData(1, true, 2)]
    [InlineData(4, true, 0.5f)]
    [InlineData(1, false, 0)] // the player has switched the dice animation off
    public void The_dice_of_a_battle_report_on_time_and_stay_until_they_are_faded_out(float speed, bool animated, float seconds)
    {
        SaveDataManager.Instance.SetDiceRollAnimation(animated);
        var start = Clock.Now;
        var reports = new List<double>();
        var roll = Show(DiceVisualizationType.COMBAT, 2, speed, () => reports.Add(Clock.Now - start));
        m_game.App.Run(3);
        Assert.Equal(seconds, Assert.Single(reports), 0.06);

        var die = roll.Dice[0].RollOutcome!.DieInstance;
        die.Presentation!.TriggerFadeOut();
        m_game.RunUntil(() => Manager.PrimaryVisualization is null, 1);
        Assert.Null(die.Presentation);
    }

    [Theory]
    [InlineData("visuals/effects/sparkle", true)]
    [InlineData(null, false)]
    public void In_battle_a_face_plays_its_own_effect_or_none(string? effect, bool plays)
    {
        var outcome = Show(DiceVisualizationType.COMBAT, 2).Dice[0].RollOutcome!;
        var die = outcome.DieInstance.Presentation!;

        die.InitRolledFX(effect is null ? tid.NULL : TestContent.Id(effect));
        die.TriggerFaceFXAndText(outcome);

        Assert.Equal(plays, die.VFXAreActive());
    }

    [Theory]
    [InlineData(DiceVisualizationType.BOARD, false)]
    [InlineData(DiceVisualizationType.UI, true)]
    public void Dice_disappear_by_themselves_on_a_board_but_stay_on_a_screen(DiceVisualizationType type, bool stay)
    {
        var reports = 0;
        Show(type, 2, onComplete: () => reports++);
        m_game.App.Run(3);
        Assert.Equal((1, stay), (reports, Manager.PrimaryVisualization is not null));
    }

    [Fact]
    public void A_forced_roll_is_used_once()
    {
        Manager.ForceDiceRolls([new() { m_dieIndex = 2, m_faceIndex = 1 }, new() { m_dieIndex = 2, m_faceIndex = 5 }]);
        Manager.ForceDiceRolls([]);
        Manager.SetNextServiceForcedDiceRolls(["six"], clearOnUse: true);
        Manager.DuplicateForcedDieRoll();

        Assert.Equal((5, 0), Assert.Single(Manager.GetForcedRolls()!).Value);
        Assert.Null(Manager.GetForcedRolls());
        Assert.Equal(["six", "six"], Manager.GetNextServiceForcedDiceRolls());
        Assert.Null(Manager.GetNextServiceForcedDieRoll());
    }

    [Theory]
    [InlineData(0, 3, 3)]
    [InlineData(-1, 3, null)]
    [InlineData(0, -1, null)]
    public void A_single_die_is_forced_only_together_with_its_face_and_until_the_force_is_cleared(int die, int face, int? forced)
    {
        Manager.ForceSingleDieRoll(die, face, 0);
        Assert.Equal(forced, Manager.GetForcedRolls()?[0].FaceIndex);

        Manager.ForceSingleDieRoll(0, 5, 0);
        Manager.ClearForcedRolls();
        Assert.Null(Manager.GetForcedRolls());
    }

    private DiceVisualization Show(DiceVisualizationType type, int pips, float speed = 1, Action? onComplete = null) =>
        Manager.ShowRoll(type, DieCollection.Create(TestContent.Id("dice/board"), m_game.Session).MakeOutcomeSetFromRolls([pips - 1]),
            null, Vector3.Zero, Quaternion.Identity, speed, onComplete)!;
}
