using static MORV.Shared.PlayerHandleResult;

namespace MORV.Client;

/// <summary>Shows the chosen player, and what can be done about them.</summary>
public sealed class FriendCard : Component
{
    [FromLayout] private readonly PublicPlayerDataPanel m_player = null!;
    [FromLayout] private readonly Label m_state = null!;
    [FromLayout] private readonly SceneObject m_invite = null!, m_accept = null!, m_decline = null!, m_withdraw = null!;
    [FromLayout] private readonly SceneObject m_ignore = null!, m_unfriend = null!, m_block = null!, m_unblock = null!;

    private IAuthUser m_user = null!;

    private static LocalPlayerHandle Own => LocalPlayerHandle.Current!;
    private static MORVUserManager Users => MORVUserManager.Instance!;

    private MadlibBlock NameBlock => new MadlibBlock().AddVerbatim("NAME", Users.GetUserName(m_user) ?? "");

    public void Show(IAuthUser user)
    {
        m_user = user;
        m_player.Initialize(user.ID);

        var isSelf = user.ID == Own.ID;
        var isFriend = Own.HasFriend(user);
        var isBlocked = Own.HasBlockedUser(user);
        var asks = Own.HasFriendRequest(user);
        var isInvited = Own.HasPendingFriend(user);
        m_invite.IsActive = !(isSelf || isFriend || isBlocked || asks || isInvited);
        m_accept.IsActive = m_decline.IsActive = asks;
        m_withdraw.IsActive = isInvited;
        m_ignore.IsActive = Own.HasRecommendedFriend(user);
        m_unfriend.IsActive = isFriend;
        m_block.IsActive = !isSelf && !isBlocked;
        m_unblock.IsActive = isBlocked;
        m_state.SetText(
            isSelf ? "FRIEND_STATE_SELF"
            : isBlocked ? Users.MessageBlockSuccess
            : isInvited ? Users.MessageFriendRequestSentSuccess
            : asks ? "FRIEND_STATE_ASKS"
            : isFriend ? "FRIEND_STATE_FRIEND"
            : "FRIEND_STATE_STRANGER",
            NameBlock);
    }

    /// <summary>Returns a callback that tells the player about a failure. A success is visible in the lists.</summary>
    private LocalPlayerHandle.RequestCallback Explaining(LocalizationText failure)
    {
        var name = NameBlock;
        return status =>
        {
            if (status == MaxFriendSlotsReached)
                Users.NotifyTooManyFriends();
            else if (status != Success)
                MessageBox.OK(status == MaxInviteSlotsOnTarget ? Users.MessageFriendRequestErrorFriendLimit : failure, madlibs: name);
        };
    }

    [FromLayout]
    private void OnInviteClicked() =>
        MORVFriendManager.Instance!.SendFriendRequestWithPN(m_user, Explaining(Users.MessageFriendRequestError));

    [FromLayout]
    private void OnAcceptClicked() =>
        Own.AcceptFriendRequest(m_user, Explaining(Users.MessageFriendRequestErrorAccept) + (status =>
        {
            if (status == Success)
                Users.NotifyFriendRequestAccepted();
        }));

    [FromLayout]
    private void OnDeclineClicked() => Own.DeclineFriendRequest(m_user, Explaining(Users.MessageFriendRequestErrorDecline));

    [FromLayout]
    private void OnWithdrawClicked() => Own.CancelFriendRequest(m_user, Explaining(Users.MessageCancelRequestError));

    [FromLayout]
    private void OnIgnoreClicked() => Own.IgnoreRecommendation(m_user, Explaining(Users.MessageIgnoreRecommendationError));

    [FromLayout]
    private void OnUnblockClicked() => Own.Unblock(m_user, Explaining(Users.MessageUnblockError));

    [FromLayout]
    private void OnUnfriendClicked() => Ask(Users.MessageUnfriendConfirm, "FRIEND_UNFRIEND", Own.Unfriend, Users.MessageUnfriendError);

    [FromLayout]
    private void OnBlockClicked() => Ask("FRIEND_BLOCK_QUESTION", "FRIEND_BLOCK", Own.BlockUser, Users.MessageBlockError);

    private void Ask(LocalizationText question, string answer, Action<IAuthUser, LocalPlayerHandle.RequestCallback> act, LocalizationText failure)
    {
        // A poll may show a different player on the card while the question is open.
        var user = m_user;
        var onComplete = Explaining(failure);
        MessageBox.Custom(question, NameBlock, null, new ButtonConfig(answer, () => act(user, onComplete)) { Style = "secondary" },
            new ButtonConfig("FRIEND_LEAVE_IT"));
    }
}
