namespace Platform.Login;

/// <summary>A player of the games service.</summary>
public class GPUser : ISocialProfile
{
    private static readonly TimeSpan sm_offlineAfter = TimeSpan.FromMinutes(1);

    public string ID { get; set; } = AccountUtility.NO_ID;
    public string? UserName { get; set; } = "";
    public virtual bool IsFriend { get; set; }
    public SocialUserState State { get; set; } = SocialUserState.Offline;

    public Texture? Image => null;

    public static GPUser? CreateFromBridge(GPPlayer? player)
    {
        if (player is null)
            return null;
        var user = new GPUser { ID = player.PlayerId, UserName = player.DisplayName };
        user.SetState(((double)player.RetrievedTimestamp).TryParseUTC());
        return user;
    }

    public void SetState(DateTime lastOnline) =>
        State = Clock.UtcNow - lastOnline > sm_offlineAfter ? SocialUserState.Offline : SocialUserState.Online;

    public virtual void Clear()
    {
        ID = AccountUtility.NO_ID;
        UserName = "";
        IsFriend = false;
        State = SocialUserState.Offline;
    }
}
