namespace MORV.Shared;

/// <summary>One change of the player's dungeons.</summary>
public abstract class DungeonModification : SourcedModification
{
    public abstract void ApplyModification(DungeonSaveDataContainer dungeons);
}

/// <summary>What one answer does to the dungeons.</summary>
public sealed class DungeonModifications
{
    public List<DungeonModification> Mods { get; set; } = [];
}
