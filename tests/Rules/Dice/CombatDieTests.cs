namespace MORV.Tests;

public sealed class CombatDieTests
{
    private static readonly int sm_ember = TestContent.Id("dice/faces/ember");
    private static readonly int sm_nick = TestContent.Id("dice/faces/nick");

    private readonly GameSession m_session = TestPlayer.New().Session;

    [Fact]
    public void Every_die_follows_its_face_groups_and_never_changes_an_existing_face()
    {
        for (var i = 0; i < 200; i++)
        {
            var die = Die("dice/common/ember");
            var faces = die.SaveData.CombatDieData!.m_faces;
            int[] first = [.. faces];
            Assert.Equal((6, sm_ember), (first.Length, first[0]));
            Assert.InRange(first.Count(face => face == sm_ember), 1, 2);
            Assert.InRange(die.SaveData.CombatDieData.m_startingStrength, 10, 12);

            Assert.Equal([6, 8, 8, 12, 12], new[] { 8, 9, 18, 19, 29 }.Select(level => Raise(die, level)));
            Assert.Equal(first, faces[..6]);
            Assert.Equal(sm_ember, faces[8]);
            Assert.DoesNotContain(0, faces);
        }
    }

    [Fact]
    public void A_die_without_a_special_face_has_only_basic_ones()
    {
        var type = TestContent.Library.Get<CombatDieTypeDescriptor>("dice/types/support");

        Assert.All(Enumerable.Range(0, 50).SelectMany(_ => Die("dice/bare/support").SaveData.CombatDieData!.Faces),
            face => Assert.True(type.IsBasicFace(face)));
    }

    [Fact]
    public void The_strength_is_truncated_to_a_whole_number_before_a_face_multiplies_it()
    {
        var die = Die("dice/rare/ember");
        die.SaveData.CombatDieData!.m_startingStrength = 17;
        Raise(die, 1);

        Assert.Equal(18, CombatDieTypeComponent.GetStrength(die));
        Assert.Equal(27, die.Die!.GetFaceTypeValue(die, TestContent.Id("dice/faces/blow")));
        Assert.Equal(6, die.Template.GetPowerRating(die.SaveData, m_session));
    }

    [Theory]
    [InlineData(3, 0, 2u, 3)]
    [InlineData(-1, 77, 2u, -1)] // by type, also one that the die doesn't carry
    [InlineData(6, 0, 3u, null)] // no such face: it is rolled after all
    public void A_forced_die_needs_no_random_number(int faceIndex, int faceType, uint draws, int? shown)
    {
        var rng = new RNGContainer(5);
        var dice = new DieCollection([Die("dice/board"), Die("dice/board"), Die("dice/board")]);

        var roll = dice.Roll(rng, forcedRolls: new Dictionary<int, (int, int)> { [1] = (faceIndex, faceType) });

        Assert.Equal(draws, rng.UseCount);
        Assert.Equal(
            [(0, false), (1, shown is not null), (2, false)], roll.Outcomes.Select(outcome => (outcome.DieIndex, outcome.Forced)));
        Assert.True(shown is null || shown == roll.Outcomes[1].FaceIndex);
    }

    [Theory]
    [InlineData(6, true)]
    [InlineData(7, false)] // can't be met, and must not loop for ever
    public void A_refused_roll_is_rolled_again(int least, bool met) =>
        Assert.Equal(met, new DieCollection([Die("dice/board")]).Roll(new(1), new AtLeast(least)).Outcomes.Single().Value >= least);

    [Fact]
    public void Faces_rolled_elsewhere_become_outcomes_as_far_as_there_are_dice()
    {
        var roll = new DieCollection([Die("dice/board"), Die("dice/board")]).MakeOutcomeSetFromRolls([2, 5, 1]);

        Assert.Equal([3f, 6f], roll.Outcomes.Select(outcome => outcome.Value));
    }

    [Fact]
    public void Basic_faces_are_rounded_one_by_one_and_a_special_one_can_count_as_the_weakest()
    {
        ItemInstance Showing(int face, int strength)
        {
            var die = Die("dice/common/ember");
            die.SaveData.CombatDieData!.m_faces[0] = face;
            die.SaveData.CombatDieData.m_startingStrength = strength;
            return die;
        }
        var dice = new DieCollection([Showing(sm_nick, 5), Showing(sm_nick, 7), Showing(sm_ember, 20)]);
        var roll = dice.MakeOutcomeSetFromRolls([0, 0, 0]);
        int Total()
        {
            var totals = new BasicFaceRollEventData();
            totals.InitRollTotal(TestContent.Id("dice/types/attack"), roll);
            return totals.RollTotals.Values.Single();
        }
        Assert.Equal(2 + 4, Total());

        Assert.True(roll.ModifyOutcome(new DupeSpecialAsBasicFaceComponent()));

        Assert.Equal(2 + 4 + 10, Total());
        Assert.Equal(sm_ember, roll.GetOutcomeForDieIndex(2)!.FaceTypeTID);
        Assert.Same(roll.Outcomes[3], roll.GetBasicFaceOutcomeForDieInstance(dice.Dice[2]));
    }

    private ItemInstance Die(string path) => DieCollection.Create(TestContent.Id(path), m_session).Dice.Single();

    /// <returns>The number of faces that are stored afterwards.</returns>
    private int Raise(ItemInstance die, int level)
    {
        die.SaveData.Progress.m_level = level;
        die.Die!.ProgressionAdvanced(die.SaveData, ProgressionType.Level, m_session, m_session.RNG);
        return die.SaveData.CombatDieData!.Faces.Count;
    }

    private sealed class AtLeast(int least) : DieRollRestriction
    {
        public override bool Accepts(DieRollOutcomeSet outcomes) => outcomes.Outcomes[0].Value >= least;
    }
}
