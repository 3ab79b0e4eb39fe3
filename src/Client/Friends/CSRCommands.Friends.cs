using static Platform.Login.LocalPlayerHandle;

namespace MORV.Client;

// Commands for friends and other players.
public sealed partial class CSRCommands
{
    private const string FRIENDS = "Friends";

    /// <summary>The providers whose friends the game can load.</summary>
    private static readonly AuthenProvider[] sm_friendProviders =
        [AuthenProvider.AP_FACEBOOK, AuthenProvider.AP_GOOGLE_PLAY, AuthenProvider.AP_GAME_CENTER];

    [CSRCommand(m_category = FRIENDS, m_docsURL = DOC_URL, m_description = "Prints friends plus pending requests.")]
    private void ListFriends()
    {
        if (Current is not { } own)
        {
            CSR.SubSys.Error("playerHandle was null");
            return;
        }
        CSR.SubSys.Status($"Polled OverallFriendCount: {own.OverallFriendCount}");
        CSR.SubSys.Status($"Polled FriendCount: {own.CurrentFriendCount}");
        CSR.SubSys.Status($"Polled PendingFriendCount: {own.PendingFriendCount}");
        CSR.SubSys.Status($"Polled MaxFriendCount: {own.MaximumFriendCount}");
        ListFriendsByRelationship(
            Relationship.AccountFriend | Relationship.FriendRequest | Relationship.RecommendedFriend | Relationship.PendingFriend);
    }

    [CSRCommand(m_category = FRIENDS, m_docsURL = DOC_URL, m_description = "Prints users by relationship.")]
    private void ListFriendsByRelationship([CSRParameterEnum(typeof(Relationship))] Relationship relationshipFlag) =>
        Current?.LoadUsersByRelationship(relationshipFlag, users =>
        {
            foreach (var user in users)
                CSR.SubSys.Status($"id: {user.ID} userName: {user.UserName} isFriend: {user.IsFriend} state: {user.State}");
        }, relationshipFlag.HasFlag(Relationship.AccountFriend) ? sm_friendProviders : []);

    [CSRCommand(m_category = FRIENDS, m_docsURL = DOC_URL)]
    private void AcceptAllFriendInvitations()
    {
        var own = Current;
        own?.LoadUsersByRelationship(Relationship.FriendRequest, users =>
        {
            foreach (var user in users.OfType<IAuthUser>())
                own.AcceptFriendRequest(user, null);
        });
    }
}
