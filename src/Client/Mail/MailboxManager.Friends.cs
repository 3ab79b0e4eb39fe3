using static Platform.Login.LocalPlayerHandle;

namespace MORV.Client;

// Updates the mailbox when the player's friends, friend requests or blocked players change.
public abstract partial class MailboxManager
{
    public void OnBlockListUpdated() => Current?.LoadUsersByRelationship(Relationship.BlockedUser, blocked =>
        Remove(message => blocked.OfType<IAuthUser>().Any(user => user.PlayerHandle is { } handle && handle.ID == message.Sender)));

    public void OnFriendListUpdated()
    {
        if (!m_showSocialGiftsInMailbox || Current is not { } own)
            return;
        own.LoadUsersByRelationship(Relationship.Friend, users =>
        {
            var givers = users.OfType<IAuthUser>().Where(own.HasGift).ToList();
            Remove(message => message is SocialGiftReceipt && !givers.Exists(user => user.ID == message.Sender));
            givers.ForEach(user => AddMessage(new SocialGiftReceipt(user), user));
        });
    }

    public void OnFriendRequestsUpdated()
    {
        if (!m_showFriendRequestsInMailbox)
            return;
        Current?.LoadUsersByRelationship(Relationship.FriendRequest, users =>
        {
            var asking = users.OfType<IAuthUser>().ToList();
            Remove(message => message is FriendRequest && !asking.Exists(user => user.ID == message.Sender));
            asking.ForEach(user => AddMessage(new FriendRequest(user), user));
        });
    }

    private void Remove(Func<MessageData, bool> isMeant)
    {
        foreach (var message in m_mail.Values.Where(isMeant).ToList())
            RemoveMessage(message.Key);
    }
}
