namespace MORV.Shared;

/// <summary>A container of the player's state: the service writes it, the game only keeps a copy.</summary>
public abstract class CGSSaveData : VersionedSaveData
{
    /// <summary>The session that holds it, from the moment it is added.</summary>
    [JsonIgnore]
    public GameSession Session { get; internal set; } = null!;

    public sealed override string ContextID => PlayerDataConsts.SERVICE_OBJECT_CONTEXT_ID;
    public sealed override bool ReadOnly => true;

    /// <summary>Mends what was read from a damaged save. Called when the container enters a session.</summary>
    public virtual void EnsureValid() { }
}
