using Platform.Guilds;

namespace MORV.Shared;

/// <summary>The answer to a call that changes both the guild and what the player has.</summary>
public abstract class GuildChangeResponse : PlayerDataResponseMessage, IRefusable, IHasModifications, IHasServerTime
{
    /// <summary>Why the guild hasn't changed.</summary>
    public GuildBaseResponse? GuildError { get; set; }
    public GuildInfo? UpdatedGuildInfo { get; set; }
    public InventoryModifyingResponseMessage? InventoryMods { get; set; }

    InventoryModifyingResponseMessage? IHasModifications.Modifications { get => InventoryMods; set => InventoryMods = value; }

    long IHasServerTime.ServerTime { get => GuildError?.ServerTime ?? 0; set => GuildError?.ServerTime = value; }

    Enum? IRefusable.RefusedWith => GuildError is { ErrorCode: not GuildErrorCode.None } error ? error.ErrorCode : Status.IsRefusal() ? Status : null;

    void IRefusable.Refuse(Enum code)
    {
        Status = code as PlayerDataResponseStatus? ?? PlayerDataResponseStatus.GuildError;
        if (GuildCodeFor(code) is { } guildCode)
            GuildError = new(guildCode, 0);
    }

    /// <returns>Null: the status says it all.</returns>
    protected virtual GuildErrorCode? GuildCodeFor(Enum code) => code as GuildErrorCode?;
}
