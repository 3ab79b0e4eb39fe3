namespace MORV.Shared;

/// <summary>A part of the context in which a requirement is tested or a result is run.</summary>
public abstract class EventData
{
    /// <summary>Returns a copy for a cloned participant, or null if both participants can share this object.</summary>
    public virtual EventData? Clone() => null;
}
