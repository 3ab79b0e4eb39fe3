using MORV.Shared;

namespace Platform.Guilds;

/// <summary>A response of the guild service.</summary>
[Tagged]
public class GuildBaseResponse(GuildErrorCode errorCode, long serverTime) : IRefusable, IHasServerTime
{
    public GuildBaseResponse() : this(GuildErrorCode.None, 0) { }

    public GuildErrorCode ErrorCode { get; set; } = errorCode;
    public int StatusCode { get; set; }
    public string StatusMessage { get; set; } = "";

    /// <inheritdoc/>
    public long ServerTime { get; set; } = serverTime;

    Enum? IRefusable.RefusedWith => ErrorCode == GuildErrorCode.None ? null : ErrorCode;

    public void SetStatus(int statusCode, string statusMessage)
    {
        StatusCode = statusCode;
        StatusMessage = statusMessage;
    }

    public override string ToString() =>
        $"GuildErrorCode: {ErrorCode}{(StatusCode != 0 ? $", StatusCode: {StatusCode}, StatusMessage: {StatusMessage}" : "")}";

    void IRefusable.Refuse(Enum code) => ErrorCode = CodeFor(code);

    /// <summary>Converts status codes that all calls share into guild error codes.</summary>
    public static GuildErrorCode CodeFor(Enum code) => code switch
    {
        GuildErrorCode own => own,
        PlayerDataResponseStatus.CantAfford => GuildErrorCode.PlayerCouldNotCreateGuild,
        PlayerDataResponseStatus.NoGameSession => GuildErrorCode.LoadPlayerDataError,
        PlayerDataResponseStatus.InvalidRequest => GuildErrorCode.ClientRequestEmpty,
        _ => GuildErrorCode.ServerError,
    };
}
