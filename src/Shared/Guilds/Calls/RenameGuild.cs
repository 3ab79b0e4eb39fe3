using Platform.Guilds;

namespace MORV.Shared;

/// <summary>Gives the guild another name, for a price.</summary>
public sealed record RenameGuildRequest(string GuildID, string GuildName);

public sealed class RenameGuildResponse : GuildChangeResponse
{
    protected override GuildErrorCode? GuildCodeFor(Enum code) => GuildBaseResponse.CodeFor(code);
}
