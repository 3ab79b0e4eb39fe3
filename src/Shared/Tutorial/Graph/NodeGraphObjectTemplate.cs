namespace MORV.Shared;

public enum NodeColor { Grey, Blue, Teal, Green, Yellow, Orange, Red }

public enum NodeStyle { Square, Hex }

/// <summary>A node of a graph, or a transition between two nodes.</summary>
public abstract class NodeGraphObjectTemplate : PolymorphicObject
{
    /// <summary>Only for a graph editor.</summary>
    public bool m_markedForDeletion;

    /// <summary>The object that is nested in this one, or null.</summary>
    [PublicAPI] public virtual object? SubObject => null;

    /// <summary>Whether the run is at this node, or may leave through this transition.</summary>
    [JsonIgnore] public bool IsStarted { get; private set; }

    public virtual void Enter(EventParticipant participant) => IsStarted = true;

    /// <summary>Called every frame, starting with the frame after <see cref="Enter"/>.</summary>
    public virtual bool CheckComplete(EventParticipant participant) => true;

    public virtual void Exit(EventParticipant participant) => IsStarted = false;
}

/// <summary>A node of a graph, at which the run stays until the node is complete. A plain node is complete at once.</summary>
[PublicAPI]
public class NodeTemplate : NodeGraphObjectTemplate
{
    private readonly string m_label = "New Node";

    // The node's position in a graph editor.
    private readonly float m_x, m_y;

    private readonly PolymorphicListBase<TransitionTemplate> m_transitions = [];

    /// <summary>The name by which transitions refer to the node. It must be unique in the graph.</summary>
    public virtual string Label => m_label;

    /// <summary>Whether the graph is complete as soon as this node is.</summary>
    public virtual bool IsEndNode => !Transitions.Any();

    public virtual NodeColor Color => NodeColor.Grey;

    public virtual NodeStyle Style => NodeStyle.Square;

    /// <summary>The type of transition that an editor creates from this node, or null for the graph's usual type.</summary>
    public virtual Type? TransitionTypeOverride => null;

    public Vector2 Position => new(m_x, m_y);

    /// <summary>The transitions that lead on from here, in the order in which they are tried.</summary>
    public virtual IEnumerable<TransitionTemplate> Transitions => m_transitions.Where(transition => transition is not null);
}

/// <summary>A transition from one node to another. A plain one is always open.</summary>
public class TransitionTemplate : NodeGraphObjectTemplate
{
    /// <summary>The label of the node that it leads to.</summary>
    private readonly string m_end = "";

    public string End => m_end;

    [JsonIgnore] public NodeTemplate? StartNode { get; private set; }

    [JsonIgnore] public NodeTemplate? EndNode { get; private set; }

    [PublicAPI] public virtual Color Color => new(1, 1, 1);

    [PublicAPI] public virtual Color SelectedColor => new(0.4f, 0.7f, 1);

    internal void Connect(NodeTemplate start, NodeTemplate? end)
    {
        StartNode = start;
        EndNode = end;
    }
}
