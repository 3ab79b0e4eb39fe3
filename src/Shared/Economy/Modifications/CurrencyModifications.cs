namespace MORV.Shared;

/// <summary>The changes to the player's currencies in a response.</summary>
public sealed class CurrencyModifications
{
    public List<CurrencyModification>? Mods { get; set; }
    public List<RegeneratingCurrencySaveData>? RestoreInfo { get; set; }
    [PublicAPI] public bool HasModifications => Mods?.Count > 0 || RestoreInfo?.Count > 0;

    public void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList, DisplayInfoOptions? options = null,
        Predicate<SourcedModification>? filter = null)
    {
        foreach (var mod in Mods.Passing(filter))
            mod.GetDisplayInfos(session, outList, options);
    }

    /// <summary>Returns the modifications that pass the filter, without the restore information.</summary>
    public CurrencyModifications GetFilteredModifications(Predicate<SourcedModification>? filter) =>
        new() { Mods = [.. Mods.Passing(filter)] };
}
