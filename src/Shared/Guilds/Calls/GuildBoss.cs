using Platform.Guilds;

namespace MORV.Shared;

/// <summary>Asks for the state of the guild's boss.</summary>
public sealed record GuildBossFightRequestMessage(string GuildID);

/// <param name="Team">Inventory ids, place by place.</param>
/// <param name="IsPractice">It costs nothing, and counts for nothing.</param>
public sealed record EnterGuildBossFightRequestMessage(int EncounterTID, List<string> Team, string GuildID, bool IsPractice);

public sealed class GuildBossFightResponseMessage : PlayerDataResponseMessage, IRefusable, IHoldsModifications, ITellsTime
{
    public GuildBaseResponse? GuildError { get; set; }
    public GuildInfo? UpdatedGuildInfo { get; set; }
    public CollectedGuildBossFightData? GuildBossFightData { get; set; }
    public InventoryModifyingResponseMessage? InventoryMods { get; set; }

    /// <summary>Of the fight that may begin now; -1: none does.</summary>
    public int Seed { get; set; } = -1;

    InventoryModifyingResponseMessage? IHoldsModifications.Modifications { get => InventoryMods; set => InventoryMods = value; }

    long ITellsTime.ServerTime { get => GuildError?.ServerTime ?? 0; set => GuildError?.ServerTime = value; }

    Enum? IRefusable.RefusedWith => GuildError is { ErrorCode: not GuildErrorCode.None } error ? error.ErrorCode : Status.IsRefusal() ? Status : null;

    void IRefusable.Refuse(Enum code)
    {
        Status = code as PlayerDataResponseStatus? ?? PlayerDataResponseStatus.GuildError;
        if (code is GuildErrorCode guildError)
            GuildError = new(guildError, 0);
    }
}

/// <summary>How a fight against the guild's boss was settled.</summary>
public sealed class GuildBossProcessEncounterResultsResponseMessage : ProcessEncounterResultsResponseMessage
{
    public CollectedGuildBossFightData? GuildBossData { get; set; }
}
