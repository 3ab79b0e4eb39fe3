using static MORV.Shared.NodeGraphVariable.VariableType;
using static MORV.Shared.StatefulAction.ActionResult;

namespace MORV.Tests;

public sealed class NodeGraphTests
{
    private readonly List<(string Event, object[] Values)> m_told = [];
    private readonly ActionSequenceData m_run = new();
    private readonly EventParticipant m_participant;

    public NodeGraphTests()
    {
        var session = new GameSession(TestContent.Loader, TimeProvider.System) { Analytics = new((name, values) => m_told.Add((name, values))) };
        m_participant = new(session, m_run);
    }

    [Fact]
    public void A_graph_follows_the_first_open_edge_and_ends_at_a_node_without_one()
    {
        var graph = Read("""
            "m_markAsComplete": true, "m_nodes": [
              { "$type": "StatefulActionNodeTemplate", "m_label": "wait", "m_actions": { "m_entries": [{ "$type": "Probe" }] }, "m_transitions": [
                { "$type": "StatefulActionTransitionTemplate", "m_end": "wrong", "m_actions": { "m_entries": [{ "$type": "Probe" }] } },
                { "m_end": "right" }, { "m_end": "wrong" }] },
              { "m_label": "right" }, { "m_label": "wrong" }]
            """);
        List<int> completed = [];
        m_run.OnMarkTutorialComplete += completed.Add;
        Assert.True(graph.Evaluate());
        Assert.Empty(m_told);

        graph.StartGraph(m_participant);
        var probe = Assert.IsType<Probe>(Assert.IsType<StatefulActionNodeTemplate>(graph.ActiveNode).Actions.Entries.Single());
        var closed = Assert.IsType<StatefulActionTransitionTemplate>(graph.ActiveNode!.Transitions.First());
        Assert.IsType<Probe>(closed.Actions.Entries.Single()).Result = InProgress;
        probe.Result = InProgress;
        Assert.Equal(0, probe.Starts);
        Assert.False(graph.Evaluate());
        graph.StartGraph(m_participant);
        Assert.Equal((1, "wait"), (probe.Starts, graph.ActiveNode!.Label));

        probe.Result = Succeeded;
        Assert.False(graph.Evaluate());
        Assert.Equal(("right", 1), (graph.ActiveNode!.Label, probe.CleanUps));
        Assert.Empty(completed);
        Assert.True(graph.Evaluate());

        Assert.Equal([graph.TID], completed);
        Assert.Equal(["wait", "right"], m_told.Select(it => it.Values[1]));
        Assert.False(graph.IsInProgress);
    }

    [Theory]
    [InlineData(true, true, "passed")]
    [InlineData(true, false, "failed")]
    [InlineData(false, true, null)] // there is no transition for a passed test, so the graph ends
    public void A_condition_opens_one_of_two_edges(bool hasPassWay, bool passes, string? end)
    {
        var graph = Read($$"""
            "m_nodes": [
              { "$type": "PassFailNodeTemplate", "m_label": "test",
                "m_requirements": [{{(passes ? "" : """{ "$type": "TutorialCompleteRequirement", "m_tid": 1 }""")}}],
                {{(hasPassWay ? """ "m_passTransition": { "m_end": "passed" },""" : "")}} "m_failTransition": { "m_end": "failed" } },
              { "m_label": "passed" }, { "m_label": "failed" }]
            """);
        graph.StartGraph(m_participant);

        Assert.Equal(end is null, graph.Evaluate());
        Assert.Equal(end, graph.ActiveNode?.Label);
    }

    [Fact]
    public void Variables_change_only_by_name_and_type()
    {
        var graph = Read("""
            "m_variables": [{ "m_name": "answer", "m_floatValue": 0.1, "m_type": "Float" }], "m_nodes": [{ "m_label": "only" }]
            """);
        var changed = 0;
        var set = 0;
        graph.OnVariableChanged += _ => changed++;
        m_run.OnTutorialVariableChanged += _ => set++;
        graph.StartGraph(m_participant);

        graph.SetVariable(new(Float, "question", 0, 2, false));
        Assert.Equal((0, 1), (changed, set));
        graph.SetVariable(new(Int, "answer", 42, 2, false));
        Assert.Equal((1, 2, true), (changed, set, graph.IsCurrentValue(new(Float, "answer", 0, 0.1f, false))));
        graph.SetVariable(new(Float, "answer", 0, 0.1000001f, false));
        Assert.Equal((2, false), (changed, graph.IsCurrentValue(new(Float, "answer", 0, 0.1f, false))));

        graph.Reset();
        graph.StartGraph(m_participant);
        Assert.True(graph.IsCurrentValue(new(Float, "answer", 0, 0.1f, false)));
    }

    [Theory]
    [InlineData("answer", 42, "end")]
    [InlineData("answer", 41, "ask")] // it waits for another value
    [InlineData("question", 42, "ask")] // there is no variable of that name
    public void Actions_set_a_variable_and_wait_for_it(string name, int awaited, string at)
    {
        var graph = Read($$"""
            "m_variables": [{ "m_name": "answer" }], "m_nodes": [
              { "$type": "StatefulActionNodeTemplate", "m_label": "ask", "m_transitions": [{ "m_end": "end" }], "m_actions": { "m_entries": [
                { "$type": "SetNodeGraphVariableAction", "m_variable": { "m_name": "{{name}}", "m_intValue": 42 } },
                { "$type": "CheckNodeGraphVariableAction", "m_variable": { "m_name": "{{name}}", "m_intValue": {{awaited}} } }] } },
              { "m_label": "end" }]
            """);
        m_run.Sequence = graph;
        graph.StartGraph(m_participant);

        Assert.False(graph.Evaluate());
        Assert.Equal(at, graph.ActiveNode!.Label);
    }

    [Fact]
    public void A_graph_within_another_runs_to_its_end_and_what_a_node_begins_ends_with_it()
    {
        var templates = new TestTemplates(TestContent.Library);
        var inner = templates.Read<TutorialNodeGraphTemplate>("""
            { "m_nodes": [{ "$type": "ExecuteActionsOnEnterNodeTemplate", "m_actions": { "m_entries": [{ "$type": "Probe" }] },
              "m_transitions": [{ "m_end": "last" }] }, { "m_label": "last" }] }
            """);
        var outer = templates.Read<TutorialNodeGraphTemplate>(
            $$"""{ "m_nodes": [{ "$type": "NestedGraphNodeTemplate", "m_nestedGraph": {{inner.TID}} }] }""");
        var probe = Assert.IsType<Probe>(Assert.IsType<ExecuteActionsOnEnterNodeTemplate>(inner.Nodes.First()).Actions.Entries.Single());
        probe.Result = InProgress;

        outer.StartGraph(new(new GameSession(templates.Loader, TimeProvider.System), m_run));
        Assert.Equal((true, 1, 0), (inner.IsInProgress, probe.Starts, probe.CleanUps));
        Assert.False(outer.Evaluate());
        Assert.Equal(("last", 1), (inner.ActiveNode?.Label, probe.CleanUps));
        Assert.True(outer.Evaluate());
        Assert.False(inner.IsInProgress);
    }

    [Theory]
    [InlineData("first", "third", 1)]
    [InlineData("second", "first", 2)]
    [InlineData("second", "second", 1)] // the first graph only contains the faulty one
    [InlineData("second", "third", 0)]
    public void A_graph_that_contains_itself_is_reported(string inFirst, string inSecond, int errors)
    {
        var templates = new TestTemplates();
        NodeGraphTemplate Graph(string path, string nested) => templates.Read<TutorialNodeGraphTemplate>(
            $$"""{ "m_nodes": [{ "$type": "NestedGraphNodeTemplate", "m_nestedGraph": {{tid.Of(nested)}} }] }""", path);
        NodeGraphTemplate[] graphs = [Graph("first", inFirst), Graph("second", inSecond)];
        var report = new ContentReport(templates);

        Array.ForEach(graphs, graph => graph.Check(report));

        Assert.Equal(errors, report.Errors.Count);
        Assert.All(report.Errors, error => Assert.Contains("contains itself", error));
    }

    [Fact]
    public void Conditions_keep_running_between_checks_and_start_over_after_a_success()
    {
        var graph = Read(""" "m_startConditions": { "m_entries": [{ "$type": "Probe" }] }, "m_nodes": [{ "m_label": "only" }] """);
        var probe = Assert.IsType<Probe>(graph.StartConditions.Entries.Single());
        probe.Result = InProgress;

        Assert.False(graph.CanStart(m_participant));
        Assert.False(graph.CanStart(m_participant));
        Assert.Equal(1, probe.Starts);
        probe.Result = Succeeded;
        Assert.True(graph.CanStart(m_participant));
        Assert.True(graph.CanStart(m_participant));

        Assert.Equal((2, 2), (probe.Starts, probe.CleanUps));
    }

    private static TutorialNodeGraphTemplate Read(string fields) => new TestTemplates().Read<TutorialNodeGraphTemplate>($"{{ {fields} }}");
}
