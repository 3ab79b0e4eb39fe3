using Platform.Guilds;

namespace MORV.Shared;

/// <summary>The response to a call that changes both the guild and the player's data.</summary>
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

    /// <returns>Null if the status is sufficient.</returns>
    protected virtual GuildErrorCode? GuildCodeFor(Enum code) => code as GuildErrorCode?;
}
