namespace MORV.Client;

/// <summary>A player in one of the friends' lists. A click on the row selects them, a click on the picture opens their inspector.</summary>
public sealed class FriendEntry : Component
{
    [FromLayout] private readonly PublicPlayerDataPanel m_player = null!;
    [FromLayout] private readonly SceneObject m_chosen = null!;
    [FromLayout] private readonly SceneObject m_gift = null!;
    [FromLayout] private readonly Label m_note = null!;

    private Action<IAuthUser>? m_onChosen;

    public IAuthUser User { get; private set; } = null!;

    public bool IsChosen { set => m_chosen.IsActive = value; }

    public void Initialize(IAuthUser user, LocalPlayerHandle own, Action<IAuthUser> onChosen)
    {
        User = user;
        m_onChosen = onChosen;
        m_player.Initialize(user.ID);
        m_gift.IsActive = own.HasGift(user);
        m_note.SetText(own.HasFriendRequest(user) ? "FRIEND_NOTE_ASKS"
            : own.HasPendingFriend(user) ? "FRIEND_NOTE_INVITED"
            : own.HasGift(user) ? "FRIEND_NOTE_GIFT"
            : (LocalizationText?)null);
    }

    [FromLayout]
    private void OnClicked() => m_onChosen?.Invoke(User);
}
