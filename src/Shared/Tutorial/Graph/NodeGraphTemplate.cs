namespace MORV.Shared;

/// <summary>Nodes, and the ways between them. A run begins at one of them and is evaluated once a frame until it is at an end.</summary>
/// <remarks>The run's state stands in the template, so each can run only once at a time; the service only reads it.</remarks>
public abstract class NodeGraphTemplate : ActionSequence
{
    /// <summary>The label of a node; without one it is the first.</summary>
    private readonly string m_startingNode = "";

    private readonly PolymorphicListBase<NodeTemplate> m_nodes = [];

    /// <summary>With the values that they begin with.</summary>
    private readonly List<NodeGraphVariable> m_variables = [];

    [NonSerialized] private readonly List<NodeGraphVariable> m_currentVariables = [];

    /// <summary>It has another value now, or was given one of another type, which it didn't take.</summary>
    public event Action<NodeGraphVariable>? OnVariableChanged;

    /// <summary>The class of the nodes that an editor makes.</summary>
    public abstract Type NodeBaseType { get; }

    /// <summary>The class of the ways that an editor makes.</summary>
    public abstract Type TransitionType { get; }

    public NodeTemplate? StartingNode => m_startingNode == "" ? Nodes.FirstOrDefault() : FindNode(m_startingNode);

    public IEnumerable<NodeTemplate> Nodes => m_nodes.Where(node => node is not null);

    public IEnumerable<TransitionTemplate> Transitions => Nodes.SelectMany(node => node.Transitions);

    public IReadOnlyList<NodeGraphVariable> CurrentVariables => m_currentVariables;

    [JsonIgnore] public bool IsInProgress { get; private set; }

    [JsonIgnore] public EventParticipant? Participant { get; private set; }

    [JsonIgnore] public NodeTemplate? ActiveNode { get; private set; }

    public override void Check(ContentReport report)
    {
        foreach (var label in Nodes.GroupBy(node => node.Label).Where(nodes => nodes.Count() > 1).Select(nodes => nodes.Key))
            report.Error(this, nameof(m_nodes), $"two nodes are called \"{label}\"");
        var unknown = Transitions.Select(way => way.End).Append(m_startingNode).Where(label => label != "" && FindNode(label) is null);
        foreach (var label in unknown)
            report.Error(this, nameof(m_nodes), $"no node is called \"{label}\"");
    }

    public virtual void Reset()
    {
        ExitCurrentNode();
        (IsInProgress, Participant) = (false, null);
        m_currentVariables.Clear();
    }

    /// <summary>Nothing happens while it runs.</summary>
    public virtual void StartGraph(EventParticipant participant)
    {
        if (IsInProgress)
            return;
        (IsInProgress, Participant) = (true, participant);
        m_currentVariables.Clear();
        m_currentVariables.AddRange(m_variables.Select(variable => LoadVariable(variable)).OfType<NodeGraphVariable>());
        foreach (var node in Nodes)
        {
            foreach (var way in node.Transitions)
                way.Connect(node, FindNode(way.End));
        }
        ListenToSequences();
        EnterNode(StartingNode);
    }

    /// <summary>Does one step.</summary>
    /// <returns>True: it has come to its end, or doesn't run.</returns>
    public virtual bool Evaluate()
    {
        if (!IsInProgress)
            return true;
        if (ActiveNode?.CheckComplete(Participant!) == false)
            return false;
        if (ActiveNode is { IsEndNode: false })
        {
            if (ActiveNode.Transitions.FirstOrDefault(way => way.CheckComplete(Participant!)) is { } open)
            {
                LogCompleteAnalytic("", "", success: true);
                EnterNode(open.EndNode);
            }
            return false;
        }

        LogCompleteAnalytic("", "", success: true);
        OnComplete();
        ExitCurrentNode();
        (IsInProgress, Participant) = (false, null);
        return true;
    }

    public virtual void OnComplete()
    {
    }

    /// <returns>The run's own copy; null leaves the variable out.</returns>
    public virtual NodeGraphVariable? LoadVariable(NodeGraphVariable? defaultValue) => defaultValue is null ? null : new(defaultValue);

    /// <summary>Nothing happens for a name that the graph doesn't declare.</summary>
    public virtual void SetVariable(NodeGraphVariable? value)
    {
        if (value is null || GetVariable(value.Name) is not { } variable || NodeGraphVariable.IsEqual(variable, value))
            return;
        variable.SetTo(value);
        OnVariableChanged?.Invoke(variable);
    }

    public NodeGraphVariable? GetVariable(string name) => m_currentVariables.Find(variable => variable.Name == name);

    public bool HasVariable(string name) => GetVariable(name) is not null;

    public bool IsCurrentValue(NodeGraphVariable? value) =>
        value is not null && GetVariable(value.Name) is { } variable && NodeGraphVariable.IsEqual(variable, value);

    /// <summary>Both names are empty when a node has ended, not a step within it.</summary>
    public virtual void LogCompleteAnalytic(string sequenceName, string sequenceStepName, bool success) =>
        Participant?.Session?.Analytics?.SubmitFTUEProgression(
            name, ActiveNode?.Label ?? "", sequenceName, sequenceStepName, success, GetGameDetails());

    /// <summary>Where the player stands in the game, as JSON.</summary>
    public abstract string GetGameDetails();

    private NodeTemplate? FindNode(string label) => Nodes.FirstOrDefault(node => node.Label == label);

    /// <summary>Each sequence of steps on an action node tells how far it has come; also those within the steps of another.</summary>
    private void ListenToSequences()
    {
        var lists = new Queue<StatefulActionList>(Nodes.OfType<StatefulActionNodeTemplate>().Select(node => node.Actions));
        while (lists.TryDequeue(out var list))
        {
            foreach (var sequence in list.Entries.OfType<StepSequenceAction>())
            {
                sequence.OnProgress -= LogCompleteAnalytic;
                sequence.OnProgress += LogCompleteAnalytic;
                foreach (var step in sequence.Steps?.OfType<BaseStep>() ?? [])
                    lists.Enqueue(step.StepActions);
            }
        }
    }

    private void EnterNode(NodeTemplate? node)
    {
        if (node is null || node == ActiveNode)
            return;
        ExitCurrentNode();
        ActiveNode = node;
        node.Enter(Participant!);
        foreach (var way in node.Transitions)
            way.Enter(Participant!);
    }

    private void ExitCurrentNode()
    {
        if (ActiveNode is not { } node)
            return;
        var participant = Participant ?? new();
        foreach (var way in node.Transitions)
            way.Exit(participant);
        node.Exit(participant);
        ActiveNode = null;
    }
}
