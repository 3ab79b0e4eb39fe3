namespace MORV.Client;

/// <summary>The field in which a player is looked for by name.</summary>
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
            MessageBox.OK(MessageNonexistentUser, madlibs: new MadlibBlock().AddVerbatim("NAME", PlayerHandleSearch ?? ""));
    }
}
