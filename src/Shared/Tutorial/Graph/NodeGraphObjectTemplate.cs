namespace MORV.Shared;

public enum NodeColor { Grey, Blue, Teal, Green, Yellow, Orange, Red }

public enum NodeStyle { Square, Hex }

/// <summary>A node of a graph, or a way from one to another.</summary>
public abstract class NodeGraphObjectTemplate : PolymorphicObject
{
    /// <summary>For an editor.</summary>
    public bool m_markedForDeletion;

    /// <summary>What belongs inside of it.</summary>
    public virtual object? SubObject => null;

    /// <summary>The run is here, or may leave by here.</summary>
    [JsonIgnore] public bool IsStarted { get; private set; }

    public virtual void Enter(EventParticipant participant) => IsStarted = true;

    /// <summary>Asked once a frame from the frame after <see cref="Enter"/> on.</summary>
    public virtual bool CheckComplete(EventParticipant participant) => true;

    public virtual void Exit(EventParticipant participant) => IsStarted = false;
}

/// <summary>A place in a graph where the run stays until it is complete. A plain one is so at once.</summary>
public class NodeTemplate : NodeGraphObjectTemplate
{
    private readonly string m_label = "New Node";

    // Where an editor draws it.
    private readonly float m_x, m_y;

    private readonly PolymorphicListBase<TransitionTemplate> m_transitions = [];

    /// <summary>The transitions find their nodes by it, so a graph has each only once.</summary>
    public virtual string Label => m_label;

    /// <summary>When it is complete, so is the graph.</summary>
    public virtual bool IsEndNode => !Transitions.Any();

    public virtual NodeColor Color => NodeColor.Grey;

    public virtual NodeStyle Style => NodeStyle.Square;

    /// <summary>What an editor makes when a way is drawn from here; null: what the graph says.</summary>
    public virtual Type? TransitionTypeOverride => null;

    public Vector2 Position => new(m_x, m_y);

    /// <summary>The ways that lead on, in the order in which they are tried.</summary>
    public virtual IEnumerable<TransitionTemplate> Transitions => m_transitions.Where(transition => transition is not null);
}

/// <summary>A way from one node to another. A plain one is always open.</summary>
public class TransitionTemplate : NodeGraphObjectTemplate
{
    /// <summary>The label of the node that it leads to.</summary>
    private readonly string m_end = "";

    public string End => m_end;

    [JsonIgnore] public NodeTemplate? StartNode { get; private set; }

    [JsonIgnore] public NodeTemplate? EndNode { get; private set; }

    public virtual Color Color => new(1, 1, 1);

    public virtual Color SelectedColor => new(0.4f, 0.7f, 1);

    internal void Connect(NodeTemplate start, NodeTemplate? end) => (StartNode, EndNode) = (start, end);
}
