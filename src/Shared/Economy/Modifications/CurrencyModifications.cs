namespace MORV.Shared;

/// <summary>What one answer does to the currencies.</summary>
public sealed class CurrencyModifications
{
    public List<CurrencyModification>? Mods { get; set; }
    public List<RegeneratingCurrencySaveData>? RestoreInfo { get; set; }
    public bool HasModifications => Mods?.Count > 0 || RestoreInfo?.Count > 0;

    public void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList, DisplayInfoOptions? options = null,
        Predicate<SourcedModification>? filter = null)
    {
        foreach (var mod in Mods.Passing(filter))
            mod.GetDisplayInfos(session, outList, options);
    }

    /// <summary>Without the restore information.</summary>
    public CurrencyModifications GetFilteredModifications(Predicate<SourcedModification>? filter) =>
        new() { Mods = [.. Mods.Passing(filter)] };
}
