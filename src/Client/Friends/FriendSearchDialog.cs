namespace MORV.Client;

/// <summary>The field for finding a player by name.</summary>
public sealed class FriendSearchDialog : PlayerHandleSearchDialog
{
    public Action<IAuthUser>? OnFound { get; set; }

    protected override void OnDeactivated() => PlayerHandleSearch = "";

    protected override void ProcessSearchResults(ISocialProfile? user)
    {
        if (!IsLive)
            return;
        if (user is IAuthUser found)
            OnFound?.Invoke(found);
        else
            Reachability.Check(_ => ShowNobody());
    }

    /// <summary>Tells the player that nobody was found, or that the service can't be reached, because the search result looks the same.</summary>
    private void ShowNobody()
    {
        if (IsLive)
            MessageBox.OK(Reachability.IsConnected ? MessageNonexistentUser : MORVUserManager.Instance!.MessageNetworkUnavailable,
                madlibs: new MadlibBlock().AddVerbatim("NAME", PlayerHandleSearch ?? ""));
    }
}
