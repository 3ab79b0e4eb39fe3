namespace MORV.Shared;

/// <summary>The possible outcomes of a turn's stash, and how often they have been rolled.</summary>
public sealed class StashRollOutcomeSaveData
{
    public StashRollOutcomeSaveData() { }

    public StashRollOutcomeSaveData(IEnumerable<SKUAmount> outcomes) => SKUOutcomes = [.. outcomes];

    public int RollCount { get; set; }

    /// <summary>The outcomes in the old save format.</summary>
    public List<RolledSKUSaveData>? Outcomes { get; set; }

    [JsonProperty]
    public List<SKUAmount> SKUOutcomes
    {
        get => field ??= [.. (Outcomes ?? []).Select(outcome => outcome.SKU).OfType<SKUAmount>()];
        set;
    }

    public int SelectedIndex { get; set; } = MORVConsts.INVALID_ROLL_INDEX;
}
