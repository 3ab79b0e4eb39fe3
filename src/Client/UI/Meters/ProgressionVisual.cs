namespace MORV.Client;

/// <summary>Shows one kind of progress of the player, a hero, a skill or an item.</summary>
public abstract class ProgressionVisual : Component
{
    [FromLayout] private readonly ProgressionType m_forProgression = ProgressionType.Level;

    public ProgressionSaveData? CurrentState { get; protected set; }

    protected ProgressionType ForProgression => m_forProgression;

    /// <summary>A state to preview beside the current one, or null.</summary>
    protected ProgressionSaveData? NextState { get; private set; }

    /// <summary>The mapping whose tables define the levels, or 0 for none.</summary>
    protected int MappingTID { get; private set; }

    /// <summary>The current level as the player sees it, counted from 1. 0 if there is no state.</summary>
    protected int Shown => CurrentState?.GetProgressDisplay(m_forProgression) ?? 0;

    public virtual void Initialize(ProgressionSaveData? currState, int mappingTID, ProgressionSaveData? nextState = null)
    {
        CurrentState = currState;
        MappingTID = mappingTID;
        NextState = nextState;
        Refresh();
    }

    public virtual void AnimateTo(ProgressionSaveData? targetState)
    {
        CurrentState = targetState;
        Refresh();
    }

    public abstract void Refresh();

    protected virtual IProgressionCost? GetProgressionCostTable() =>
        MappingTID == tid.NULL ? null : ProgressionMappingTemplate.GetCostTable(MappingTID, m_forProgression, Session.Loader);
}
