using static Platform.Login.LocalPlayerHandle;

namespace MORV.Client;

/// <summary>The screen for friends, invitations, strangers and blocked players, with a list on the left and the chosen player on the right.</summary>
public sealed class FriendsUI : Component
{
    /// <summary>How many strangers are requested at a time.</summary>
    private const int STRANGERS = 6;

    private static readonly string[] sm_listEvents =
    [
        nameof(OnFriendListUpdated), nameof(OnFriendRequestsUpdated), nameof(OnPendingFriendsUpdated), nameof(OnBlockListUpdated),
        nameof(OnRecommendedFriendsUpdated), nameof(OnFriendStatsUpdated),
    ];

    [FromLayout] private readonly TabGroup m_tabs = null!;
    [FromLayout] private readonly Page m_firstPage;
    [FromLayout] private readonly EntryListElement m_entries = null!;
    [FromLayout] private readonly int m_entryTID;
    [FromLayout] private readonly FriendCard m_card = null!;
    [FromLayout] private readonly FriendSearchDialog m_search = null!;
    [FromLayout] private readonly SceneObject m_gifts = null!, m_empty = null!, m_find = null!, m_nobodyChosen = null!;
    [FromLayout] private readonly Label m_count = null!, m_emptyText = null!, m_footnote = null!, m_ownName = null!;

    private Page m_page;
    private IAuthUser? m_chosen;

    /// <summary>The player found by the search, who is shown at the top of the strangers.</summary>
    private IAuthUser? m_found;

    /// <summary>
    /// Players invited from the list of strangers. They stay in the list until the player changes the page. Otherwise nothing would show
    /// that the invitation was sent, and if it were withdrawn, they couldn't be invited again.
    /// </summary>
    private readonly HashSet<IAuthUser> m_invited = [];

    /// <summary>Counts the refreshes, so that the results of an earlier one are ignored.</summary>
    private int m_refreshes;

    /// <summary>Has the names and the order of the tabs.</summary>
    public enum Page { Friends, Requests, Find, Blocked }

    private Relationship Listed => m_page switch
    {
        Page.Friends => Relationship.Friend,
        Page.Requests => Relationship.FriendRequest | Relationship.PendingFriend,
        Page.Find => Relationship.RecommendedFriend | Relationship.AccountFriend,
        _ => Relationship.BlockedUser,
    };

    public static FriendsUI? OpenUI() => UIManager.OpenTracked<FriendsUI>(MORVUISettings.Instance.FriendsUITID);

    /// <summary>Polls now instead of waiting for the next scheduled poll.</summary>
    public static void PollAtOnce() => Runnable.Run(PollRelationshipStatus(), nameof(PollRelationshipStatus));

    protected override void OnCreated() => m_search.OnFound = user =>
    {
        m_chosen = m_found = user;
        Refresh();
    };

    protected override void OnActivated()
    {
        ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.ActivityResourcesState);
        foreach (var name in sm_listEvents)
            Listen(typeof(LocalPlayerHandle), name, Refresh);
        OnAccountFriendsUpdated += RefreshForProvider;
        m_tabs.SelectTab($"{m_firstPage}");
        Listen(m_tabs, nameof(m_tabs.OnTabSelected), OnTabSelected);
        Turn(m_firstPage);
        PollAtOnce();
    }

    protected override void OnDeactivated()
    {
        OnAccountFriendsUpdated -= RefreshForProvider;
        ResourcesUI.PopResourcesState(this);
    }

    private void Turn(Page page)
    {
        m_page = page;
        m_chosen = null;
        m_found = null;
        m_invited.Clear();
        m_gifts.IsActive = page == Page.Friends;
        m_search.Owner.IsActive = page == Page.Find;
        m_find.IsActive = page == Page.Friends;
        m_footnote.SetText(page switch
        {
            Page.Requests => "FRIEND_REQUESTS_NOTE",
            Page.Blocked => "FRIEND_BLOCKED_NOTE",
            _ => (LocalizationText?)null,
        });
        m_emptyText.SetText(page switch
        {
            Page.Friends => "FRIEND_NO_FRIENDS",
            Page.Requests => "FRIEND_NO_REQUESTS",
            Page.Find => "FRIEND_NO_STRANGERS",
            _ => "FRIEND_NO_BLOCKED",
        });
        Refresh();
        if (page != Page.Find)
            return;
        Current?.LoadUsersByRelationship(Relationship.RecommendedFriend, known =>
        {
            if (known.Length < STRANGERS)
                FindStrangers(Current, STRANGERS - known.Length, null);
        });
    }

    private void RefreshForProvider(AuthenProvider provider) => Refresh();

    private void Refresh()
    {
        if (Current is not { } own)
            return;
        m_count.SetText(
            own.PendingFriendCount > 0 ? "FRIEND_COUNT_AND_PROMISED" : "FRIEND_COUNT",
            MadlibBlock.With("CUR", own.CurrentFriendCount).AddArg("MORE", own.PendingFriendCount).AddArg("MAX", own.MaximumFriendCount));
        m_ownName.SetText("FRIEND_OWN_NAME", new MadlibBlock().AddVerbatim("NAME", own.UserName));

        var refresh = ++m_refreshes;
        own.LoadUsersByRelationship(Listed, users =>
        {
            if (IsLive && refresh == m_refreshes)
                ShowList(own, [.. users.OfType<IAuthUser>()]);
        }, m_page == Page.Find ? [.. AuthenProviderFactory.AllProviders] : []);
    }

    private void ShowList(LocalPlayerHandle own, List<IAuthUser> users)
    {
        if (m_page == Page.Find && own.HasPendingFriend(m_chosen))
            m_invited.Add(m_chosen!);
        m_invited.RemoveWhere(own.HasBlockedUser);
        users = [.. users.Union(m_invited)];
        UserManager.Instance.SortUsers(users);
        users = [.. users.OrderByDescending(own.HasFriendRequest).Prepend(m_found).OfType<IAuthUser>().Distinct()];

        var place = m_entries.GetEntryList<FriendEntry>().FindIndex(entry => entry.User == m_chosen);
        m_entries.ClearEntries();
        users.ForEach(user => m_entries.AddEntry<FriendEntry>(m_entryTID)?.Initialize(user, own, Choose));
        m_empty.IsActive = users.Count == 0;

        // If the chosen player is no longer listed, choose the one who is now in their place.
        Choose(users.Find(user => user == m_chosen) ?? users.ElementAtOrDefault(Math.Min(Math.Max(place, 0), users.Count - 1)));
        PublicPlayerInfoManager.Instance.ForceRequestPlayerPublicData();
    }

    private void Choose(IAuthUser? user)
    {
        m_chosen = user;
        m_entries.GetEntryList<FriendEntry>().ForEach(entry => entry.IsChosen = entry.User == user);
        m_nobodyChosen.IsActive = user is null;
        m_card.Owner.IsActive = user is not null;
        if (user is not null)
            m_card.Show(user);
    }

    private void OnTabSelected(TabButton? tab) => Turn((Page)m_tabs.SelectedIndex);

    [FromLayout]
    private void OnFindClicked() => m_tabs.SelectTab(nameof(Page.Find));

    [FromLayout]
    private void OnOthersClicked()
    {
        if (Current is { } own)
            FindStrangers(own, STRANGERS, PollAtOnce);
    }

    /// <summary>Requests strangers to suggest. If the player is in a league, half of them are from the same leaderboard.</summary>
    private static void FindStrangers(LocalPlayerHandle own, int count, Action? onFound)
    {
        if (Session.PvPSaveData.LeaderboardID is not { Length: > 0 } board || count < 2)
        {
            own.FindRecommendedFriends(includeAlreadyRecommended: false, count, _ => onFound?.Invoke());
            return;
        }

        var anyScore = new RecommendCriteria(
            RecommendCriteria.LeaderboardNameType.ID, RecommendCriteria.LeaderboardValueType.Score, long.MaxValue, long.MinValue, board);
        own.FindRecommendedFriends(
            includeAlreadyRecommended: false, count / 2,
            rivals => own.FindRecommendedFriends(includeAlreadyRecommended: false, count - (rivals?.Length ?? 0), _ => onFound?.Invoke()),
            anyScore);
    }

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}
