using Platform.Guilds;

namespace MORV.Shared;

/// <summary>Gives the guild another name, for a price.</summary>
public sealed record RenameGuildRequest(string GuildID, string GuildName);

public sealed class RenameGuildResponse : PlayerDataResponseMessage, IRefusable, IHoldsModifications, ITellsTime
{
    /// <summary>Why the guild has kept its name.</summary>
    public GuildBaseResponse? GuildError { get; set; }
    public GuildInfo? UpdatedGuildInfo { get; set; }
    public InventoryModifyingResponseMessage? InventoryMods { get; set; }

    InventoryModifyingResponseMessage? IHoldsModifications.Modifications { get => InventoryMods; set => InventoryMods = value; }

    long ITellsTime.ServerTime { get => GuildError?.ServerTime ?? 0; set => GuildError?.ServerTime = value; }

    Enum? IRefusable.RefusedWith => GuildError is { ErrorCode: not GuildErrorCode.None } error ? error.ErrorCode : Status.IsRefusal() ? Status : null;

    void IRefusable.Refuse(Enum code)
    {
        Status = code as PlayerDataResponseStatus? ?? PlayerDataResponseStatus.GuildError;
        GuildError = new(GuildBaseResponse.CodeFor(code), 0);
    }
}
