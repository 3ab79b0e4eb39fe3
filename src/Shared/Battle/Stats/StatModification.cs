namespace MORV.Shared;

/// <summary>An amount that an item, a talent or an effect adds to a stat. To remove it, pass the same instance again.</summary>
public sealed class StatModification(
    int statTID, float modification, StatModification.Source source, StatBonusV2SaveData? saveData = null)
{
    [Flags]
    public enum Source { Other = 1, StatsGear = 2, Dice = 4, Talent = 8, Amulet = 16 }

    public const Source SourceAllItems = Source.StatsGear | Source.Dice | Source.Amulet;
    public const Source SourceAll = SourceAllItems | Source.Other | Source.Talent;

    public int StatTID { get; } = statTID;
    public float Modification { get; } = modification;
    public Source ModificationSource { get; } = source;

    /// <summary>The bonus of the piece of gear that this comes from, if any.</summary>
    public StatBonusV2SaveData? SaveData { get; } = saveData;
}
