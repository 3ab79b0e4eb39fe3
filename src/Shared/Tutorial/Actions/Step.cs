namespace MORV.Shared;

/// <summary>One step of a <see cref="StepSequenceAction"/>.</summary>
public abstract class BaseStep : PolymorphicListEntry
{
    /// <summary>The step's name in reports.</summary>
    private readonly string m_name = "";

    public string Name => m_name;

    /// <summary>Must return the same list every time, otherwise the step never ends.</summary>
    public virtual StatefulActionList StepActions => new();
}

public sealed class StepList : PolymorphicListBase<BaseStep>;

/// <summary>A step of several actions.</summary>
public sealed class Step : BaseStep
{
    private readonly StatefulActionList m_stepActions = new();

    public override StatefulActionList StepActions => m_stepActions;
}

/// <summary>A step of one action.</summary>
public sealed class SingleActionStep : BaseStep
{
    private readonly StatefulAction? m_action;
    [NonSerialized] private StatefulActionList? m_list;

    public override StatefulActionList StepActions
    {
        get
        {
            m_list ??= new();
            if (m_list.Count == 0 && m_action is not null)
                m_list.Add(m_action);
            return m_list;
        }
    }
}
