namespace MORV.Shared;

/// <summary>Asks for the state of the guild's boss.</summary>
public sealed record GuildBossFightRequestMessage(string GuildID);

/// <param name="Team">Inventory ids, place by place.</param>
/// <param name="IsPractice">It costs nothing, and counts for nothing.</param>
public sealed record EnterGuildBossFightRequestMessage(int EncounterTID, List<string> Team, string GuildID, bool IsPractice);

public sealed class GuildBossFightResponseMessage : GuildChangeResponse
{
    public CollectedGuildBossFightData? GuildBossFightData { get; set; }

    /// <summary>Of the fight that may begin now; -1: none does.</summary>
    public int Seed { get; set; } = -1;
}

/// <summary>How a fight against the guild's boss was settled.</summary>
public sealed class GuildBossProcessEncounterResultsResponseMessage : ProcessEncounterResultsResponseMessage
{
    public CollectedGuildBossFightData? GuildBossData { get; set; }
}
