namespace MORV.Shared;

/// <summary>A graph of nodes and transitions. A run starts at one node and is evaluated every frame until it has reached an end.</summary>
/// <remarks>The template itself holds the state of its run, so it can have only one run at a time. The service only reads it.</remarks>
public abstract class NodeGraphTemplate : ActionSequence
{
    /// <summary>The label of the first node of a run. If it is empty, the first node of the list is used.</summary>
    private readonly string m_startingNode = "";

    private readonly PolymorphicListBase<NodeTemplate> m_nodes = [];

    /// <summary>The graph's variables, with their initial values.</summary>
    private readonly List<NodeGraphVariable> m_variables = [];

    [NonSerialized] private readonly List<NodeGraphVariable> m_currentVariables = [];

    /// <summary>Raised when a variable has changed, and also when it has ignored a value of the wrong type.</summary>
    [PublicAPI] public event Action<NodeGraphVariable>? OnVariableChanged;

    /// <summary>The type of node that an editor creates.</summary>
    [PublicAPI] public abstract Type NodeBaseType { get; }

    /// <summary>The type of transition that an editor creates.</summary>
    [PublicAPI] public abstract Type TransitionType { get; }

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
        var unknown = Transitions.Select(transition => transition.End).Append(m_startingNode).Where(label => label != "" && FindNode(label) is null);
        foreach (var label in unknown)
            report.Error(this, nameof(m_nodes), $"no node is called \"{label}\"");
        if (ContainsItself(report.Templates))
            report.Error(this, nameof(m_nodes), "the graph contains itself, so the game would end with a stack overflow");
    }

    public virtual void Reset()
    {
        ExitCurrentNode();
        IsInProgress = false;
        Participant = null;
        m_currentVariables.Clear();
    }

    /// <summary>Does nothing if the graph is already running.</summary>
    public virtual void StartGraph(EventParticipant participant)
    {
        if (IsInProgress)
            return;
        IsInProgress = true;
        Participant = participant;
        m_currentVariables.Clear();
        m_currentVariables.AddRange(m_variables.Select(variable => LoadVariable(variable)).OfType<NodeGraphVariable>());
        foreach (var node in Nodes)
        {
            foreach (var transition in node.Transitions)
                transition.Connect(node, FindNode(transition.End));
        }
        ListenToSequences();
        EnterNode(StartingNode);
    }

    /// <summary>Advances the run by one step.</summary>
    /// <returns>True if the run has ended, or if the graph isn't running.</returns>
    public virtual bool Evaluate()
    {
        if (!IsInProgress)
            return true;
        if (ActiveNode?.CheckComplete(Participant!) == false)
            return false;
        if (ActiveNode is { IsEndNode: false })
        {
            if (ActiveNode.Transitions.FirstOrDefault(transition => transition.CheckComplete(Participant!)) is { } open)
            {
                LogCompleteAnalytic("", "", success: true);
                EnterNode(open.EndNode);
            }
            return false;
        }

        LogCompleteAnalytic("", "", success: true);
        OnComplete();
        ExitCurrentNode();
        IsInProgress = false;
        Participant = null;
        return true;
    }

    public virtual void OnComplete()
    {
    }

    /// <returns>The run's own copy of the variable, or null to leave it out.</returns>
    public virtual NodeGraphVariable? LoadVariable(NodeGraphVariable? defaultValue) => defaultValue is null ? null : new(defaultValue);

    /// <summary>Does nothing if the graph has no variable of that name.</summary>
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

    /// <summary>Reports that a step has ended, or a whole node, in which case both names are empty.</summary>
    public virtual void LogCompleteAnalytic(string sequenceName, string sequenceStepName, bool success) =>
        Participant?.Session?.Analytics?.SubmitFTUEProgression(
            name, ActiveNode?.Label ?? "", sequenceName, sequenceStepName, success, GetGameDetails());

    /// <summary>Returns where the player is in the game, as JSON.</summary>
    public abstract string GetGameDetails();

    /// <summary>Whether a node holds this graph itself, or another graph that contains it.</summary>
    private bool ContainsItself(ITemplateSource templates)
    {
        HashSet<NodeGraphTemplate> found = [];
        var open = new Queue<NodeGraphTemplate>([this]);
        while (open.TryDequeue(out var graph))
        {
            foreach (var node in graph.Nodes.OfType<NestedGraphNodeTemplate>())
            {
                if (templates.Find<NodeGraphTemplate>(node.NestedGraphTID) is { } nested && found.Add(nested))
                    open.Enqueue(nested);
            }
        }
        return found.Contains(this);
    }

    private NodeTemplate? FindNode(string label) => Nodes.FirstOrDefault(node => node.Label == label);

    /// <summary>Reports the progress of all step sequences in the action nodes, including nested ones.</summary>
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
        foreach (var transition in node.Transitions)
            transition.Enter(Participant!);
    }

    private void ExitCurrentNode()
    {
        if (ActiveNode is not { } node)
            return;
        var participant = Participant ?? new();
        foreach (var transition in node.Transitions)
            transition.Exit(participant);
        node.Exit(participant);
        ActiveNode = null;
    }
}
