using Platform.Guilds;

namespace MORV.Shared;

/// <summary>Renames the guild, for a price.</summary>
public sealed record RenameGuildRequest(string GuildID, string GuildName);

public sealed class RenameGuildResponse : GuildChangeResponse
{
    protected override GuildErrorCode? GuildCodeFor(Enum code) => GuildBaseResponse.CodeFor(code);
}
