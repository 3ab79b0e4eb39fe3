namespace MORV.Shared;

/// <summary>Requests the state of the guild boss.</summary>
public sealed record GuildBossFightRequestMessage(string GuildID);

/// <param name="Team">The heroes' inventory ids, by position.</param>
/// <param name="IsPractice">Whether the fight costs nothing and doesn't count.</param>
public sealed record EnterGuildBossFightRequestMessage(int EncounterTID, List<string> Team, string GuildID, bool IsPractice);

public sealed class GuildBossFightResponseMessage : GuildChangeResponse
{
    public CollectedGuildBossFightData? GuildBossFightData { get; set; }

    /// <summary>The random seed of the fight that can begin now, or -1 if none can.</summary>
    public int Seed { get; set; } = -1;
}

/// <summary>The result of a fight against the guild boss.</summary>
public sealed class GuildBossProcessEncounterResultsResponseMessage : ProcessEncounterResultsResponseMessage
{
    public CollectedGuildBossFightData? GuildBossData { get; set; }
}
