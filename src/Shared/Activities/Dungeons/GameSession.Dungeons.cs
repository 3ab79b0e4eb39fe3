namespace MORV.Shared;

/// <summary>The player's dungeons and timed activities.</summary>
public sealed partial class GameSession
{
    public event Action? OnDungeonsUpdated;

    public DungeonSaveDataContainer DungeonSaveData => Container<DungeonSaveDataContainer>();
    public ActivitySaveDataContainer ActivitySaveData => Container<ActivitySaveDataContainer>();

    public void DungeonsUpdated() => Raise(OnDungeonsUpdated);

    public void UpdateDungeons(DungeonModifications? mods)
    {
        if (mods is not { Mods.Count: > 0 })
            return;
        foreach (var mod in mods.Mods.Passing(null))
            mod.ApplyModification(DungeonSaveData);
        DungeonsUpdated();
    }
}
