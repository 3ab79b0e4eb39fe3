namespace MORV.Shared;

/// <summary>A container of the player's data. The service changes it, and the game only has a copy.</summary>
public abstract class CGSSaveData : VersionedSaveData
{
    /// <summary>The session that contains this object. Set when it is added.</summary>
    [JsonIgnore]
    public GameSession Session { get; internal set; } = null!;

    public sealed override string ContextID => PlayerDataConsts.SERVICE_OBJECT_CONTEXT_ID;
    public sealed override bool ReadOnly => true;

    /// <summary>Repairs data from a damaged save. Called when the container is added to a session.</summary>
    public virtual void EnsureValid() { }
}
