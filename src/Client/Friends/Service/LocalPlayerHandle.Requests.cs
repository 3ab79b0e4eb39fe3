using System.Diagnostics.CodeAnalysis;
using static MORV.Shared.PlayerHandleResult;

namespace Platform.Login;

// The player's actions towards others. The lists show each one at once, and it is undone if the service refuses.
public sealed partial class LocalPlayerHandle
{
    public void SendFriendRequest(IAuthUser? user, RequestCallback? onComplete) =>
        Runnable.Run(InviteFriend(user, onComplete), nameof(InviteFriend));

    public void AcceptFriendRequest(IAuthUser? user, RequestCallback? onComplete) =>
        Runnable.Run(AcceptInvitation(user, onComplete), nameof(AcceptInvitation));

    public void DeclineFriendRequest(IAuthUser? user, RequestCallback? onComplete) =>
        Runnable.Run(DeclineInvitation(user, onComplete), nameof(DeclineInvitation));

    public void CancelFriendRequest(IAuthUser? user, RequestCallback? onComplete) =>
        Runnable.Run(RemoveRelationship(user, Relationship.PendingFriend, onComplete), "RemoveRelationshipCancel");

    public void Unfriend(IAuthUser? user, RequestCallback? onComplete) =>
        Runnable.Run(RemoveRelationship(user, Relationship.Friend, onComplete), "RemoveRelationshipUnfriend");

    public void Unblock(IAuthUser? user, RequestCallback? onComplete) =>
        Runnable.Run(RemoveRelationship(user, Relationship.BlockedUser, onComplete), "RemoveRelationshipUnblock");

    public void IgnoreRecommendation(IAuthUser? user, RequestCallback? onComplete) =>
        Runnable.Run(RemoveRelationship(user, Relationship.RecommendedFriend, onComplete), "RemoveRelationshipIgnore");

    public void BlockUser(IAuthUser? user, RequestCallback? onComplete) =>
        Runnable.Run(BlockRelationship(user, onComplete), nameof(BlockRelationship));

    [PublicAPI]
    public void AddRecommendation(IAuthUser? user, RequestCallback? onComplete) =>
        Runnable.Run(AddRecommendedFriend(user, onComplete), nameof(AddRecommendedFriend));

    public IEnumerator InviteFriend(IAuthUser? user, RequestCallback? onComplete)
    {
        if (HasFriendRequest(user))
        {
            AcceptFriendRequest(user, onComplete);
            yield break;
        }
        if (TryCompleteWithoutSending(user, onComplete, isAllowed: user?.ID != ID, isDone: HasPendingFriend(user)))
            yield break;

        AddTrackedPendingFriend(user);
        var accounts = RemoveTrackedAccountFriend(user);
        var recommended = RemoveTrackedRecommendedFriend(user);
        yield return Request("inviteFriend", user, onComplete, resubmits: accounts.Contains(true), undo: _ =>
        {
            RemoveTrackedPendingFriend(user);
            AddTrackedAccountFriend(user, accounts);
            if (recommended)
                AddTrackedRecommendedFriend(user);
        });
    }

    public IEnumerator AcceptInvitation(IAuthUser? user, RequestCallback? onComplete)
    {
        if (TryCompleteWithoutSending(user, onComplete, isAllowed: true, isDone: !HasFriendRequest(user)))
            yield break;

        RemoveTrackedFriendRequest(user);
        var friend = AddTrackedFriend(user);
        var accounts = RemoveTrackedAccountFriend(user);
        var recommended = RemoveTrackedRecommendedFriend(user);
        yield return Request("acceptInvitation", user, onComplete, resubmits: false, undo: status =>
        {
            if (status != SenderNonExistent)
                AddTrackedFriendRequest(user);
            if (friend)
                RemoveTrackedFriend(user);
            AddTrackedAccountFriend(user, accounts);
            if (recommended)
                AddTrackedRecommendedFriend(user);
        });
    }

    public IEnumerator DeclineInvitation(IAuthUser? user, RequestCallback? onComplete)
    {
        if (TryCompleteWithoutSending(user, onComplete, isAllowed: true, isDone: !HasFriendRequest(user)))
            yield break;

        RemoveTrackedFriendRequest(user);
        yield return Request("declineInvitation", user, onComplete, resubmits: false, undo: _ => AddTrackedFriendRequest(user));
    }

    /// <param name="relationship">
    /// Not a friend request, which has to be declined instead, and not a provider's friend, who can't be removed here.
    /// </param>
    public IEnumerator RemoveRelationship(IAuthUser? user, Relationship relationship, RequestCallback? onComplete)
    {
        if (TryCompleteWithoutSending(
            user, onComplete, isAllowed: relationship is not (Relationship.AccountFriend or Relationship.FriendRequest), isDone: false))
            yield break;

        (Predicate<IAuthUser> Remove, Predicate<IAuthUser> Add) list = relationship switch
        {
            Relationship.BlockedUser => (RemoveTrackedBlockedUser, AddTrackedBlockedUser),
            Relationship.Friend => (RemoveTrackedFriend, AddTrackedFriend),
            Relationship.RecommendedFriend => (RemoveTrackedRecommendedFriend, AddTrackedRecommendedFriend),
            Relationship.PendingFriend => (RemoveTrackedPendingFriend, AddTrackedPendingFriend),
            _ => throw new NotSupportedException($"{relationship} can't be removed"),
        };
        if (list.Remove(user))
            yield return Request("removeRelationship", user, onComplete, resubmits: IsFriendWithAnyProvider(user), undo: _ => list.Add(user));
        else
            NotifyRequestComplete(onComplete, Success);
    }

    public IEnumerator BlockRelationship(IAuthUser? user, RequestCallback? onComplete)
    {
        if (TryCompleteWithoutSending(user, onComplete, isAllowed: user?.ID != ID, isDone: HasBlockedUser(user)))
            yield break;

        AddTrackedBlockedUser(user);
        var friend = RemoveTrackedFriend(user);
        var accounts = RemoveTrackedAccountFriend(user);
        var pending = RemoveTrackedPendingFriend(user);
        var invitation = RemoveTrackedFriendRequest(user);
        var recommended = RemoveTrackedRecommendedFriend(user);
        yield return Request("blockRelationship", user, onComplete, resubmits: accounts.Contains(true), undo: _ =>
        {
            RemoveTrackedBlockedUser(user);
            if (friend)
                AddTrackedFriend(user);
            AddTrackedAccountFriend(user, accounts);
            if (pending)
                AddTrackedPendingFriend(user);
            if (invitation)
                AddTrackedFriendRequest(user);
            if (recommended)
                AddTrackedRecommendedFriend(user);
        });
    }

    public IEnumerator AddRecommendedFriend(IAuthUser? user, RequestCallback? onComplete)
    {
        if (TryCompleteWithoutSending(
            user, onComplete, isAllowed: user is not null && Current?.IsStranger(user) != false, isDone: HasRecommendedFriend(user)))
            yield break;

        AddTrackedRecommendedFriend(user);
        yield return Request("addRecommendedStranger", user, onComplete, resubmits: false, undo: _ => RemoveTrackedRecommendedFriend(user));
    }

    private static bool IsFriendWithAnyProvider(IAuthUser user) => AuthenProviderFactory.AllProviders.Any(user.IsAccountFriend);

    /// <summary>Completes a request that doesn't have to be sent. Returns false if it does.</summary>
    private static bool TryCompleteWithoutSending([NotNullWhen(false)] IAuthUser? user, RequestCallback? onComplete, bool isAllowed, bool isDone)
    {
        if (user?.PlayerHandle is null || !isAllowed)
            NotifyRequestComplete(onComplete, MissingRequired);
        else if (isDone)
            NotifyRequestComplete(onComplete, Success);
        else
            return false;
        return true;
    }

    private bool IsStranger(IAuthUser user) => user.ID != ID && !IsFriendWithAnyProvider(user)
        && !HasBlockedUser(user) && !HasFriend(user) && !HasFriendRequest(user) && !HasPendingFriend(user);

    /// <param name="resubmits">Whether the friends at the providers are sent again after a success.</param>
    private IEnumerator Request(string call, IAuthUser user, RequestCallback? onComplete, bool resubmits, Action<PlayerHandleResult> undo)
    {
        using var pause = new PauseRelationshipPolling();
        using var request = Post(FRIENDS_SERVICE_URL + call, ("playerId", user.PlayerHandle!.ID));
        yield return request;
        var status = ParseResponse(request, call, out _);
        if (status != Success)
            undo(status);
        else if (resubmits)
            ResubmitAccountFriends();
        NotifyRequestComplete(onComplete, status);
    }
}
