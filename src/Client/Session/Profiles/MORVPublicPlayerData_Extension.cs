namespace MORV.Client;

/// <summary>The game's half of a profile: name, title and pictures.</summary>
public static class MORVPublicPlayerData_Extension
{
    /// <summary>Null for an id that is neither a player's nor that of a generated team.</summary>
    public static IPlayerInfoProvider? GetPlayerInfoProvider(this MORVPublicPlayerData profile)
    {
        var id = profile.PlayerHandleID;
        if (!Guid.TryParse(id, out _))
            return PvPGeneratedTeamPlayerInfoProvider.Of(GameManager.Session, id);
        var own = LoginClient.Instance.LocalUser?.PlayerHandle;
        return new ClientUserPlayerInfoProvider(GameManager.Session, id, own?.ID == id ? own : null);
    }
}
