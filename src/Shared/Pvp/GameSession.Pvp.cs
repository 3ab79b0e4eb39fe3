namespace MORV.Shared;

/// <summary>The player in leagues and tournaments.</summary>
public sealed partial class GameSession
{
    public event Action? OnPvPUpdated;

    public PvPSaveData PvPSaveData => Container<PvPSaveData>();
    public TournamentSaveData TournamentSaveData => Container<TournamentSaveData>();

    public void PvPUpdated() => Raise(OnPvPUpdated);

    public void UpdatePvP(PvPModifications? mods)
    {
        if (mods is not { Mods.Count: > 0 })
            return;
        foreach (var mod in mods.Mods.Passing(null))
            mod.ApplyModification(PvPSaveData);
        PvPUpdated();
    }
}
