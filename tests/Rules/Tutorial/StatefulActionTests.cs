using static MORV.Shared.StatefulAction.ActionResult;
using static MORV.Shared.StatefulActionList.Operator;
using ActionResult = MORV.Shared.StatefulAction.ActionResult;

namespace MORV.Tests;

public sealed class StatefulActionTests
{
    private readonly EventParticipant m_participant = new();

    [Theory]
    [InlineData(AND, new[] { Succeeded, InProgress }, InProgress, 2)]
    [InlineData(AND, new[] { InProgress, Failed, Succeeded }, Failed, 2)] // the remaining actions aren't checked any more
    [InlineData(AND, new[] { Succeeded, Succeeded }, Succeeded, 2)]
    [InlineData(OR, new[] { Failed, InProgress }, InProgress, 2)]
    [InlineData(OR, new[] { Failed, Failed }, Failed, 2)]
    [InlineData(OR, new[] { InProgress, Succeeded, Failed }, Succeeded, 2)]
    [InlineData(FIRST, new[] { InProgress, Failed, Succeeded }, Failed, 2)]
    [InlineData(FIRST, new[] { InProgress, InProgress }, InProgress, 2)]
    [InlineData(OR, new ActionResult[0], Succeeded, 0)]
    public void A_list_combines_the_results_of_its_actions_into_one(
        StatefulActionList.Operator joinedBy, ActionResult[] results, ActionResult expected, int asked)
    {
        var actions = results.Select(result => new Probe { Result = result }).ToList();
        var list = new StatefulActionList(joinedBy, actions);
        Assert.Equal(InProgress, list.CheckResult(m_participant));

        Assert.True(list.Start(m_participant));
        Assert.True(list.Start(m_participant));

        Assert.Equal((expected, asked), (list.CheckResult(m_participant), actions.Sum(action => action.Checks)));
        Assert.All(actions, action => Assert.Equal(1, action.Starts));
    }

    [Theory]
    [InlineData(AND, Succeeded)]
    [InlineData(OR, Failed)]
    [InlineData(FIRST, Succeeded)]
    public void Actions_whose_class_is_missing_from_the_program_are_skipped(StatefulActionList.Operator joinedBy, ActionResult expected)
    {
        var list = new StatefulActionList(joinedBy, [null]);
        list.Start(m_participant);
        Assert.Equal(expected, list.CheckResult(m_participant));
    }

    [Fact]
    public void A_list_can_be_started_again_after_one_of_its_actions_failed_to_start()
    {
        var first = new Probe();
        var second = new Probe { DoesStart = false };
        var list = new StatefulActionList(AND, [first, second]);

        Assert.False(list.Start(m_participant));
        list.CleanUp(m_participant);
        second.DoesStart = true;

        Assert.True(list.Start(m_participant));
        Assert.Equal((2, 1), (first.Starts, first.CleanUps));
    }

    [Fact]
    public void Steps_that_are_done_at_once_end_in_one_frame_and_a_failed_one_ends_all()
    {
        var waits = new Probe { Result = InProgress };
        var last = new Probe();
        var sequence = Sequence(new Probe(), new Probe(), waits, last);
        List<bool> told = [];
        sequence.OnProgress += (_, _, success) => told.Add(success);
        sequence.StartAction(m_participant);

        Assert.Equal(InProgress, sequence.CheckResult(m_participant));
        Assert.Equal([true, true], told);
        waits.Result = Failed;
        Assert.Equal(Failed, sequence.CheckResult(m_participant));
        Assert.Equal([true, true, false], told);
        Assert.Equal(0, last.Starts);

        waits.Result = Succeeded;
        sequence.StartAction(m_participant);
        Assert.Equal(Succeeded, sequence.CheckResult(m_participant));
        Assert.Equal(Succeeded, Sequence().CheckResult(m_participant));
    }

    [Theory]
    [InlineData(ActionSequenceData.WAITS_FOR_EVER, InProgress)]
    [InlineData(1, Failed)]
    public void A_step_that_can_not_start_waits_or_gives_up(float patience, ActionResult expected)
    {
        var sequence = Sequence(new Probe { MayStart = false });
        m_participant.AddData(new ActionSequenceData { CanStartFailTime = patience, DeltaTime = 5 });
        sequence.StartAction(m_participant);

        // A long frame counts only as a short one.
        for (var frame = 0; frame < 30; frame++)
            Assert.Equal(InProgress, sequence.CheckResult(m_participant));
        for (var frame = 0; frame < 5; frame++)
            sequence.CheckResult(m_participant);

        Assert.Equal(expected, sequence.CheckResult(m_participant));
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void A_sequence_is_skipped_if_its_conditions_pass(bool hasRequirement, int starts)
    {
        // An empty list passes; this requirement doesn't, without a session.
        var requirements = hasRequirement ? "" : """{ "$type": "TutorialCompleteRequirement", "m_tid": 1 }""";
        var skipped = Read<SkipWhenRequirementsPassSequenceAction>(
            $$"""{ "$type": "SkipWhenRequirementsPassSequenceAction", "m_requirements": [{{requirements}}], "m_steps": [{{STEP}}] }""");
        skipped.StartAction(m_participant);

        Assert.Equal(Succeeded, skipped.CheckResult(m_participant));
        Assert.Equal(starts, Actions(skipped).Sum(action => action.Starts));
    }

    private const string STEP = """{ "$type": "SingleActionStep", "m_action": { "$type": "Probe" } }""";

    private static StepSequenceAction Sequence(params Probe[] actions)
    {
        var steps = string.Join(',', Enumerable.Repeat(STEP, actions.Length));
        var sequence = Read<StepSequenceAction>($$"""{ "$type": "StepSequenceAction", "m_steps": [{{steps}}] }""");
        foreach (var (step, action) in sequence.Steps!.Zip(actions))
            Assert.IsType<Probe>(step!.StepActions.Entries.Single()).Becomes = action;
        return sequence;
    }

    private static IEnumerable<Probe> Actions(StepSequenceAction sequence) =>
        sequence.Steps!.SelectMany(step => step!.StepActions.Entries).OfType<Probe>();

    private static T Read<T>(string action) where T : StatefulAction
    {
        var graph = new TestTemplates().Read<TutorialNodeGraphTemplate>(
            $$"""{ "m_nodes": [{ "$type": "StatefulActionNodeTemplate", "m_actions": { "m_entries": [{{action}}] } }] }""");
        return Assert.IsType<T>(Assert.IsType<StatefulActionNodeTemplate>(graph.Nodes.Single()).Actions.Entries.Single());
    }
}

/// <summary>An action that returns what the test wants, and counts its calls.</summary>
public sealed class Probe : StatefulAction
{
    public Probe? Becomes;

    public bool MayStart = true, DoesStart = true;

    public ActionResult Result = Succeeded;

    public int Starts, Checks, CleanUps;

    public override bool CanStart(EventParticipant participant, out string failReason)
    {
        failReason = "";
        return (Becomes ?? this).MayStart;
    }

    public override bool StartAction(EventParticipant participant)
    {
        (Becomes ?? this).Starts++;
        return (Becomes ?? this).DoesStart;
    }

    public override ActionResult CheckResult(EventParticipant participant)
    {
        (Becomes ?? this).Checks++;
        return (Becomes ?? this).Result;
    }

    public override void CleanUp(EventParticipant participant) => (Becomes ?? this).CleanUps++;
}
