namespace MORV.Shared;

/// <summary>The table of a turn's stash, and how often it has been rolled on.</summary>
public sealed class StashRollOutcomeSaveData
{
    public StashRollOutcomeSaveData() { }

    public StashRollOutcomeSaveData(IEnumerable<SKUAmount> outcomes) => SKUOutcomes = [.. outcomes];

    public int RollCount { get; set; }

    /// <summary>How older saves hold the table.</summary>
    public List<RolledSKUSaveData>? Outcomes { get; set; }

    [JsonProperty]
    public List<SKUAmount> SKUOutcomes
    {
        get => field ??= [.. (Outcomes ?? []).Select(outcome => outcome.SKU).OfType<SKUAmount>()];
        set;
    }

    public int SelectedIndex { get; set; } = MORVConsts.INVALID_ROLL_INDEX;
}
