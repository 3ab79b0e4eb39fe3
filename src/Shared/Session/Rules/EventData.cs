namespace MORV.Shared;

/// <summary>One piece of the context that a requirement or a result is asked in.</summary>
public abstract class EventData
{
    /// <summary>A copy for a cloned participant; null: both participants share this object.</summary>
    public virtual EventData? Clone() => null;
}
