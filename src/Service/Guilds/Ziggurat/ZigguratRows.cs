using SQLite;

namespace MORV.Service;

/// <summary>A guild's current run through its ziggurat, or the last one.</summary>
[Table("ziggurats")]
internal sealed class ZigguratRow
{
    [PrimaryKey]
    public string GuildID { get; set; } = "";

    /// <summary>A <see cref="CollectedZigguratActivityData"/> as JSON.</summary>
    public string Data { get; set; } = "{}";
}

/// <summary>The latest fight on a ziggurat that a player has entered and not reported yet, with the enemies' state at that time.</summary>
[Table("ziggurat_attacks")]
internal sealed class ZigguratAttackRow
{
    [PrimaryKey]
    public string PlayerID { get; set; } = "";

    public string GuildID { get; set; } = "";
    public int Seed { get; set; }

    /// <summary>A <see cref="ZigguratEncounterSaveData"/> as JSON.</summary>
    public string Encounter { get; set; } = "";

    /// <summary>The health of the enemies by position, as JSON.</summary>
    public string StartingHealth { get; set; } = "";
}
