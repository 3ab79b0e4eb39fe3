namespace MORV.Tests;

public sealed class RequirementTests
{
    private readonly List<char> m_asked = [];

    /// <param name="text">
    /// T and F are tests, and ? can't be evaluated. A ! before one inverts it, and a | after one combines it with the next by "or".
    /// </param>
    [Theory]
    [InlineData("", true, "")]
    [InlineData("F T| T", true, "FT")] // the second is skipped, the third decides
    [InlineData("F T| F", false, "FF")]
    [InlineData("T| F F", false, "TF")] // no precedence: (T or F) and F
    [InlineData("T| F T", true, "TT")]
    [InlineData("F| !F", true, "FF")]
    [InlineData("!?", false, "")]
    [InlineData("?| T|", true, "T")]
    public void A_requirement_list_is_evaluated_from_left_to_right_and_only_as_far_as_necessary(string text, bool passes, string asked)
    {
        RequirementList list = [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Parse)];

        Assert.Equal(passes, list.TestRequirement(new()));
        Assert.Equal(asked, string.Concat(m_asked));
    }

    [Fact]
    public void Empty_entries_of_an_extended_list_are_skipped()
    {
        var participant = new EventParticipant();
        var shown = new List<DisplayInfo>();
        RequirementList conditions = [null!, new RequirementListRequirement { m_applyNOT = true }];
        ResultList effects = [null!, new ResultListResult()];

        conditions.GetDisplayInfo(participant, shown);
        effects.GetDisplayInfo(participant, shown);
        effects.CacheSceneObjects();

        Assert.False(conditions.TestRequirement(participant));
        Assert.True(effects.TestConditions(participant) && effects.RunResults(participant));
    }

    [Fact]
    public void A_missing_requirement_list_passes()
    {
        var templates = new TestTemplates();
        var failing = templates.Add(new RequirementListTemplate { Requirements = { Parse("F") } });
        var participant = new EventParticipant(new GameSession(templates.Loader, new TestClock()));

        Assert.False(RequirementsHelper.TestRequirement(failing.TID, participant));
        Assert.True(RequirementsHelper.TestRequirement(failing.TID + 1, participant));
    }

    [Fact]
    public void A_result_whose_conditions_fail_is_skipped_and_one_that_fails_stops_nothing()
    {
        ResultList skipped = [new Note('a', false, m_asked) { ResultRequirements = { Parse("?") } }, new Note('b', true, m_asked)];
        ResultList failing = [new Note('c', false, m_asked), new ResultListResult { Results = { new Note('d', true, m_asked) } }];

        Assert.Equal((true, false), (skipped.RunResults(new()), failing.RunResults(new())));
        Assert.Equal("bcd", string.Concat(m_asked));
    }

    [Fact]
    public void A_participant_finds_exact_classes_and_its_clone_shares_what_cannot_be_copied()
    {
        var participant = new EventParticipant(new Child(), new DynamicLootEventData([1]));
        var clone = participant.Clone();

        Assert.Null(participant.GetDataByType<Parent>());
        Assert.Same(participant.GetDataByType<Child>(), clone.GetDataByType<Child>());
        Assert.NotSame(participant.GetDataByType<DynamicLootEventData>(), clone.GetDataByType<DynamicLootEventData>());
    }

    [Theory]
    [InlineData(typeof(DirectEventDispatcher), "(c)")]
    [InlineData(typeof(QueuedInPlaceEventDispatcher), "()c")]
    public void Events_posted_by_a_callback_are_handled_within_it_or_after_it(Type kind, string order)
    {
        var dispatcher = (EventDispatcher)Activator.CreateInstance(kind)!;
        dispatcher.RegisterEvent(typeof(Child), _ => m_asked.Add('c'));
        dispatcher.RegisterEvent(typeof(Parent), _ =>
        {
            m_asked.Add('(');
            dispatcher.PostEvent(new Child());
            m_asked.Add(')');
        });

        dispatcher.PostEvent(new Parent());

        Assert.Equal(order, string.Concat(m_asked));
    }

    private Requirement Parse(string word) => new Letter(word.Trim('!', '|')[0], m_asked)
    {
        m_applyNOT = word.StartsWith('!'),
        m_operator = word.EndsWith('|') ? Requirement.OperatorType.Or : Requirement.OperatorType.And,
    };

    private sealed class Letter(char letter, List<char> asked) : Requirement
    {
        public override bool ValidateRequirement(EventParticipant participant) => letter != '?';

        public override bool TestRequirement(EventParticipant participant)
        {
            asked.Add(letter);
            return letter == 'T';
        }
    }

    private sealed class Note(char letter, bool succeeds, List<char> ran) : Result
    {
        public override bool RunResult(EventParticipant participant)
        {
            ran.Add(letter);
            return succeeds;
        }
    }

    private class Parent : EventData;

    private sealed class Child : Parent;
}
