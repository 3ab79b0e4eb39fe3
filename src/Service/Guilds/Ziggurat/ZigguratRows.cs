using SQLite;

namespace MORV.Service;

/// <summary>The run of a guild up its ziggurat, or its last one.</summary>
[Table("ziggurats")]
internal sealed class ZigguratRow
{
    [PrimaryKey]
    public string GuildID { get; set; } = "";

    /// <summary>A <see cref="CollectedZigguratActivityData"/>.</summary>
    public string Data { get; set; } = "{}";
}

/// <summary>The fight on a ziggurat that a player has entered last and not reported yet, as it was then.</summary>
[Table("ziggurat_attacks")]
internal sealed class ZigguratAttackRow
{
    [PrimaryKey]
    public string PlayerID { get; set; } = "";

    public string GuildID { get; set; } = "";
    public int Seed { get; set; }

    /// <summary>A <see cref="ZigguratEncounterSaveData"/>.</summary>
    public string Encounter { get; set; } = "";

    /// <summary>By position, as JSON.</summary>
    public string StartingHealth { get; set; } = "";
}
