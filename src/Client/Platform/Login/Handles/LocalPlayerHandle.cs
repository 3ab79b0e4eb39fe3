using MORV.Client;
using Newtonsoft.Json.Linq;

namespace Platform.Login;

/// <summary>The handle of the player on this device, with the ids of friends and other related players.</summary>
/// <remarks>It is replaced at each login. The events and the polling are static, because they must outlive that.</remarks>
public sealed partial class LocalPlayerHandle : PlayerHandle, ISocialLocalUser
{
    private readonly HashSet<string> m_blockedUsers = [];
    private readonly HashSet<string> m_friends = [];
    private readonly HashSet<string> m_recommendedFriends = [];

    /// <summary>Players who have sent the player a friend request.</summary>
    private readonly HashSet<string> m_friendRequests = [];

    /// <summary>Players to whom the player has sent a friend request.</summary>
    private readonly HashSet<string> m_pendingFriends = [];

    /// <summary>For each provider, the player's friends there who aren't friends in the game.</summary>
    private readonly HashSet<string>[] m_accountFriends = [.. AuthenProviderFactory.AllProviders.Select(_ => new HashSet<string>())];

    private FriendStats m_friendStats;

    static LocalPlayerHandle() => AppStatics.OnReset(() =>
    {
        OnBlockListUpdated = OnFriendListUpdated = OnFriendRequestsUpdated = OnFriendStatsUpdated = null;
        OnGiftStatsUpdated = OnPendingFriendsUpdated = OnRecommendedFriendsUpdated = null;
        OnAccountFriendsUpdated = null;
        ForgetPolling();
    });

    private LocalPlayerHandle()
    {
    }

    public delegate void RequestCallback(PlayerHandleResult status);

    public static event Action? OnBlockListUpdated;

    /// <summary>Raised also when gifts have been sent or collected.</summary>
    public static event Action? OnFriendListUpdated;

    public static event Action? OnFriendRequestsUpdated;
    public static event Action? OnFriendStatsUpdated;
    public static event Action? OnGiftStatsUpdated;
    public static event Action? OnPendingFriendsUpdated;
    public static event Action? OnRecommendedFriendsUpdated;
    public static event Action<AuthenProvider>? OnAccountFriendsUpdated;

    [Flags]
    public enum Relationship
    {
        None = 0,
        AccountFriend = 1,
        BlockedUser = 2,
        Friend = 4,
        FriendRequest = 8,
        RecommendedFriend = 16,
        PendingFriend = 32,
    }

    public static string FRIENDS_SERVICE_URL => ClientConfig.Instance.GetQuorvaneURL(FRIEND_SERVICE);

    /// <summary>Null until a login has succeeded.</summary>
    public static LocalPlayerHandle? Current => Social.LocalUser?.PlayerHandle;

    public override bool IsFriend => true;

    public int CurrentFriendCount => m_friends.Count;
    [PublicAPI] public int FriendRequestCount => m_friendRequests.Count;
    public int MaximumFriendCount => m_friendStats.Max;

    /// <summary>The number of friends and of players with a pending friend request. Both take up a place.</summary>
    public int OverallFriendCount => m_friendStats.Num;

    public int PendingFriendCount => OverallFriendCount - CurrentFriendCount;

    // These members are implemented by the local user.
    IReadOnlyList<ISocialProfile> ISocialLocalUser.Friends => throw new NotSupportedException();
    bool ISocialLocalUser.Authenticated => throw new NotSupportedException();
    bool ISocialLocalUser.Underage => throw new NotSupportedException();
    void ISocialLocalUser.Authenticate(Action<bool>? callback) => throw new NotSupportedException();
    void ISocialLocalUser.LoadFriends(Action<bool>? callback) => throw new NotSupportedException();

    /// <param name="accountIDs">Account ids that replace those in the record.</param>
    public static LocalPlayerHandle CreateFromJSON(JObject root, IReadOnlyDictionary<AuthenProvider, string>? accountIDs) =>
        Construct<LocalPlayerHandle>(root, accountIDs);

    public static void NotifyAll()
    {
        OnBlockListUpdated?.Invoke();
        foreach (var provider in AuthenProviderFactory.AllProviders)
            OnAccountFriendsUpdated?.Invoke(provider);
        OnFriendListUpdated?.Invoke();
        OnFriendRequestsUpdated?.Invoke();
        OnFriendStatsUpdated?.Invoke();
        OnGiftStatsUpdated?.Invoke();
        OnPendingFriendsUpdated?.Invoke();
        OnRecommendedFriendsUpdated?.Invoke();
    }

    public bool HasBlockedUser(IAuthUser? user) => IsTrackedUser(user, m_blockedUsers);
    public bool HasFriend(IAuthUser? user) => IsTrackedUser(user, m_friends);
    public bool HasFriendRequest(IAuthUser? user) => IsTrackedUser(user, m_friendRequests);
    public bool HasPendingFriend(IAuthUser? user) => IsTrackedUser(user, m_pendingFriends);
    public bool HasRecommendedFriend(IAuthUser? user) => IsTrackedUser(user, m_recommendedFriends);

    [PublicAPI]
    public bool HasAccountFriend(IAuthUser? user, AuthenProvider providerID) =>
        HasSlot(providerID) && IsTrackedUser(user, m_accountFriends[(int)providerID]);

    /// <summary>Loads the players with that relationship, after the first poll of this login has finished.</summary>
    /// <param name="providers">Required for <see cref="Relationship.AccountFriend"/>, and not allowed otherwise.</param>
    public void LoadUsersByRelationship(Relationship relationship, Action<ISocialProfile[]>? onComplete, params AuthenProvider[]? providers)
    {
        if (string.IsNullOrEmpty(WaitingForFriends))
            Runnable.Run(WaitForUsers(relationship, providers ?? [], onComplete), nameof(WaitForUsers));
        else
            Runnable.Run(WaitForFriends(() => LoadUsersByRelationship(relationship, onComplete, providers)), nameof(WaitForFriends));
    }

    public static void NotifyRequestComplete(RequestCallback? callback, PlayerHandleResult status) => callback?.Invoke(status);

    public static bool IsTrackedUser(IAuthUser? user, HashSet<string> set) => HandleIDOf(user) is { } id && set.Contains(id);

    // All methods that add or remove players return whether anything has changed.
    public static bool AddTrackedUser(IAuthUser? user, HashSet<string> set, Action? onUpdated) =>
        Announce(HandleIDOf(user) is { } id && set.Add(id), onUpdated);

    public static bool RemoveTrackedUser(IAuthUser? user, HashSet<string> set, Action? onUpdated) =>
        Announce(HandleIDOf(user) is { } id && set.Remove(id), onUpdated);

    public static IEnumerator WaitForFriends(Action callback)
    {
        while (!string.IsNullOrEmpty(WaitingForFriends))
            yield return null;
        callback();
    }

    public bool AddTrackedBlockedUser(IAuthUser? user) => AddTrackedUser(user, m_blockedUsers, OnBlockListUpdated);
    public bool RemoveTrackedBlockedUser(IAuthUser? user) => RemoveTrackedUser(user, m_blockedUsers, OnBlockListUpdated);
    public bool AddTrackedFriendRequest(IAuthUser? user) => AddTrackedUser(user, m_friendRequests, OnFriendRequestsUpdated);
    public bool RemoveTrackedFriendRequest(IAuthUser? user) => RemoveTrackedUser(user, m_friendRequests, OnFriendRequestsUpdated);
    public bool AddTrackedRecommendedFriend(IAuthUser? user) => AddTrackedUser(user, m_recommendedFriends, OnRecommendedFriendsUpdated);
    public bool RemoveTrackedRecommendedFriend(IAuthUser? user) => RemoveTrackedUser(user, m_recommendedFriends, OnRecommendedFriendsUpdated);

    public bool AddTrackedPendingFriend(IAuthUser? user) =>
        AddTrackedUser(user, m_pendingFriends, OnPendingFriendsUpdated + IncrementFriendCounter);

    public bool RemoveTrackedPendingFriend(IAuthUser? user) =>
        RemoveTrackedUser(user, m_pendingFriends, OnPendingFriendsUpdated + DecrementFriendCounter);

    public bool AddTrackedFriend(IAuthUser? user)
    {
        user?.PlayerHandle?.IsFriend = true;
        return AddTrackedUser(user, m_friends, OnFriendListUpdated + IncrementFriendCounter);
    }

    public bool RemoveTrackedFriend(IAuthUser? user)
    {
        user?.PlayerHandle?.IsFriend = false;
        return RemoveTrackedUser(user, m_friends, OnFriendListUpdated + DecrementFriendCounter);
    }

    /// <param name="accounts">For each provider, whether to add the player to its list.</param>
    public bool AddTrackedAccountFriend(IAuthUser? user, bool[]? accounts) => AuthenProviderFactory.AllProviders
        .Where(provider => accounts?.ElementAtOrDefault((int)provider) == true)
        .Count(provider => AddTrackedUser(user, m_accountFriends[(int)provider], () => OnAccountFriendsUpdated?.Invoke(provider))) > 0;

    /// <returns>For each provider, whether the player was in its list.</returns>
    public bool[] RemoveTrackedAccountFriend(IAuthUser? user) =>
    [
        .. AuthenProviderFactory.AllProviders.Select(provider =>
            RemoveTrackedUser(user, m_accountFriends[(int)provider], () => OnAccountFriendsUpdated?.Invoke(provider))),
    ];

    public void IncrementFriendCounter()
    {
        m_friendStats++;
        OnFriendStatsUpdated?.Invoke();
    }

    public void DecrementFriendCounter()
    {
        m_friendStats--;
        OnFriendStatsUpdated?.Invoke();
    }

    public IEnumerator WaitForUsers(Relationship relationship, AuthenProvider[] providers, Action<ISocialProfile[]>? onComplete)
    {
        if (!relationship.HasFlag(Relationship.AccountFriend) && providers.Length > 0)
            throw new ArgumentException("AuthenProviders are only valid when loading friends for Relationship.AccountFriend");
        if (relationship.HasFlag(Relationship.AccountFriend) && (providers.Length == 0 || !providers.All(HasSlot)))
            throw new ArgumentException("Loading friends for Relationship.AccountFriend requires a valid AuthenProvider");

        List<(Relationship Kind, HashSet<string> IDs)> lists =
        [
            (Relationship.FriendRequest, m_friendRequests),
            (Relationship.PendingFriend, m_pendingFriends),
            (Relationship.BlockedUser, m_blockedUsers),
            (Relationship.Friend, m_friends),
            .. providers.Distinct().Select(provider => (Relationship.AccountFriend, m_accountFriends[(int)provider])),
            (Relationship.RecommendedFriend, m_recommendedFriends),
        ];
        List<ISocialProfile> users = [];
        var pending = 0;
        foreach (var (_, ids) in lists.Where(list => relationship.HasFlag(list.Kind)))
        {
            pending++;
            Social.Client!.LoadUsersByHandleID([.. ids], loaded =>
            {
                users.AddRange(loaded ?? []);
                pending--;
            });
        }
        while (pending > 0)
            yield return null;
        onComplete?.Invoke([.. users.Distinct()]);
    }

    protected override void Construct(ConstructionArgs args)
    {
        base.Construct(args);
        StartPolling();
    }

    private static string? HandleIDOf(IAuthUser? user) => user?.PlayerHandle?.ID is { Length: > 0 } id ? id : null;

    private static bool Announce(bool hasChanged, Action? onUpdated)
    {
        if (hasChanged)
            onUpdated?.Invoke();
        return hasChanged;
    }

    /// <summary>How many places for friends are taken, and how many there are.</summary>
    public readonly record struct FriendStats(int Num, int Max)
    {
        public static FriendStats operator ++(FriendStats stats) => stats with { Num = stats.Num + 1 };
        public static FriendStats operator --(FriendStats stats) => stats with { Num = stats.Num - 1 };
    }
}
