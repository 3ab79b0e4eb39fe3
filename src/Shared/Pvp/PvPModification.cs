namespace MORV.Shared;

/// <summary>One change of the player's place in the leagues.</summary>
public abstract class PvPModification : SourcedModification
{
    public abstract void ApplyModification(PvPSaveData pvp);
}

/// <summary>What one answer does to the leagues.</summary>
public sealed class PvPModifications
{
    public List<PvPModification> Mods { get; set; } = [];
}
