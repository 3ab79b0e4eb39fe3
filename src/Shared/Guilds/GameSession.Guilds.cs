namespace MORV.Shared;

public partial class GameSession
{
    public GuildSettings GuildSettings => Settings<GuildSettings>(MORVConsts.GUILD_SETTINGS_TID);
}
