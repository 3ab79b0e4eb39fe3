namespace MORV.Shared;

/// <summary>An action that works with a variable of its tutorial.</summary>
public abstract class NodeGraphVariableAction : StatefulAction
{
    protected const string NO_GRAPH = "Parent graph is null";

    private readonly NodeGraphVariable m_variable = new();

    protected NodeGraphVariable Variable => m_variable;

    public override bool CanStart(EventParticipant participant, out string failReason)
    {
        var graph = GraphOf(participant);
        failReason = graph switch
        {
            null => AddTypeName("Node graph was not passed to the action."),
            { IsInProgress: false } => AddTypeName($"Node graph {graph.name} is not running."),
            _ when !graph.HasVariable(m_variable.Name) =>
                AddTypeName($"Node graph {graph.name} does not have a variable named {m_variable.Name}."),
            _ => "",
        };
        return failReason == "";
    }

    /// <summary>Returns the graph that is running. For a nested graph, that is the outer one.</summary>
    protected static NodeGraphTemplate? GraphOf(EventParticipant participant) => SequenceOf(participant) as NodeGraphTemplate;
}

public sealed class SetNodeGraphVariableAction : NodeGraphVariableAction
{
    public override bool StartAction(EventParticipant participant)
    {
        if (GraphOf(participant) is not { } graph)
        {
            LogError(participant, NO_GRAPH);
            return false;
        }
        graph.SetVariable(Variable);
        return true;
    }
}

/// <summary>Waits until the variable has a certain value.</summary>
public sealed class CheckNodeGraphVariableAction : NodeGraphVariableAction
{
    public override ActionResult CheckResult(EventParticipant participant)
    {
        if (GraphOf(participant) is { } graph)
            return graph.IsCurrentValue(Variable) ? ActionResult.Succeeded : ActionResult.InProgress;
        LogError(participant, NO_GRAPH);
        return ActionResult.Failed;
    }
}
