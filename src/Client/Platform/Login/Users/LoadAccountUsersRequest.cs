namespace Platform.Login;

/// <summary>Loads profiles from a provider, and adds them to its known users.</summary>
public sealed class LoadAccountUsersRequest<T>(LoadAccountUsersRequest<T>.LoadArgs args) : RequestQueue where T : class, ISocialProfile
{
    private static readonly Queue<RequestQueue> sm_requestQueue = [];

    private readonly string[] m_requestedUserIDs = [.. args.RequestedUserIDs.Distinct()];
    private Action<ISocialProfile[]?>? m_onLoadComplete = args.OnLoadComplete;
    private int m_pendingRequests;

    static LoadAccountUsersRequest() => AppStatics.OnReset(sm_requestQueue.Clear);

    protected override Queue<RequestQueue> InternalQueue => sm_requestQueue;

    protected override bool IsComplete => !IsLoggedIn || m_requestedUserIDs.All(args.Users.ContainsKey);

    private bool IsLoggedIn => LoginClientFactory.LoginClient.IsLoggedIn(args.ProviderID);

    protected override void OnComplete()
    {
        var waiting = m_onLoadComplete;
        m_onLoadComplete = null;
        waiting?.Invoke([.. m_requestedUserIDs.Select(args.Users.GetValueOrDefault).OfType<T>()]);
    }

    protected override IEnumerator OnProcess()
    {
        // If the player has signed out of the provider meanwhile, it will never be ready, and would block all later requests.
        while (IsLoggedIn && !args.IsProviderReady())
            yield return null;

        var missing = m_requestedUserIDs.Where(id => IsLoggedIn && !args.Users.ContainsKey(id)).ToList();
        m_pendingRequests = missing.Count;
        missing.ForEach(id => args.LoadUser(id, OnUserLoaded));
        while (m_pendingRequests > 0)
            yield return null;
        OnComplete();
    }

    private void OnUserLoaded(T? user)
    {
        if (user is not null)
            args.Users.TryAdd(user.ID, user);
        m_pendingRequests--;
    }

    /// <param name="LoadUser">Must always call back, with null if the account can't be found.</param>
    /// <param name="Users">The provider's known users by account id.</param>
    public sealed record LoadArgs(
        Action<ISocialProfile[]?>? OnLoadComplete, Action<string, Action<T?>> LoadUser, AuthenProvider ProviderID,
        Dictionary<string, T> Users, Func<bool> IsProviderReady, IReadOnlyList<string> RequestedUserIDs);
}
