using Newtonsoft.Json.Linq;

namespace Platform.Login;

// Keeps the lists in sync with the friend service. An event is only raised if its list has really changed.
public sealed partial class LocalPlayerHandle
{
    public const float RELATIONSHIP_POLLING_INTERVAL = 30;

    private static EmailMessage sm_emailInvitation = new(null, null);
    private static PauseRelationshipPolling? sm_userRelationshipPollingPause;
    private static RecurringWebRequest? sm_relationshipPolling;

    /// <summary>How many recommended strangers a poll requests at most; 0 for no limit.</summary>
    public static int RecommendedFriendLimit { get; set; }

    /// <summary>The contact id whose first poll hasn't finished yet; null if there is none.</summary>
    public static string? WaitingForFriends { get; private set; }

    /// <summary>Whether <see cref="PollNow"/> has any effect. False for the first handle of the run, which has already started to poll.</summary>
    public bool CanPollNow { get; private set; }

    /// <summary>Pauses or resumes the polls, for the game's phases. Several pauses in a row count as one.</summary>
    public static void RelationshipPollingPause(bool pause)
    {
        if (!pause)
            sm_userRelationshipPollingPause?.Dispose();
        sm_userRelationshipPollingPause = pause ? sm_userRelationshipPollingPause ?? new() : null;
    }

    /// <summary>Opens a new mail in the player's mail program, with the text that the service suggests.</summary>
    [PublicAPI]
    public static void SendEmailInvitation(params string[] recipients) => sm_emailInvitation.Send(recipients);

    /// <summary>Polls once. If the player changes something before the answer arrives, the answer is discarded and the request is repeated.</summary>
    public static IEnumerator PollRelationshipStatus()
    {
        const string call = "getRelationships";
        while (true)
        {
            while (PauseRelationshipPolling.IsPaused || Current is null)
                yield return null;

            var playerHandle = Current;
            var cid = LoginIDs.CID;
            using var request = Post(
                FRIENDS_SERVICE_URL + call, ("includeIncomingInvitations", "true"), ("includeOutgoingInvitations", "true"),
                ("includeBlocked", "true"), ("maxRecommendedEveryone", RecommendedFriendLimit > 0 ? $"{RecommendedFriendLimit}" : null));
            yield return request;
            if (PauseRelationshipPolling.IsPaused || Current != playerHandle)
                continue;

            if (ParseResponse(request, call, out var answer) == PlayerHandleResult.Success)
                playerHandle.ParseRelationships(answer!);
            if (WaitingForFriends == cid)
                WaitingForFriends = null;
            yield break;
        }
    }

    /// <summary>Polls for a handle that has replaced another one.</summary>
    public void PollNow()
    {
        if (!CanPollNow)
            return;
        NotifyAll();
        WaitingForFriends = LoginIDs.CID;
        Runnable.Run(PollRelationshipStatus(), nameof(PollRelationshipStatus));
    }

    public static void ParseEmailSettings(JObject? root)
    {
        if (root is null)
            return;
        var subject = root.Text("invitationSubject");
        var body = root.Text("invitationBody");
        if (subject != sm_emailInvitation.Subject || body != sm_emailInvitation.Body)
            sm_emailInvitation = new(subject, body);
    }

    public void ParseFriendStats(JObject? root)
    {
        if (root is null)
            return;
        var before = m_friendStats;
        m_friendStats = new((int)root.Number("friendCount"), (int)root.Number("maxFriendCount"));
        Announce(m_friendStats != before, OnFriendStatsUpdated);
    }

    public void ParseFriendRequests(JObject? root) => Rebuild(m_friendRequests, HandlesOf(root, "incomingInvitations"), OnFriendRequestsUpdated);

    public void ParsePendingFriends(JObject? root) => Rebuild(m_pendingFriends, HandlesOf(root, "outgoingInvitations"), OnPendingFriendsUpdated);

    public void ParseBlockedUsers(JObject? root) => Rebuild(m_blockedUsers, HandlesOf(root, "blocked"), OnBlockListUpdated);

    public void ParseFriends(JObject? friends)
    {
        List<PlayerHandle> handles = [];
        Dictionary<string, List<string>> sent = [], received = [];
        var changedGifts = false;
        foreach (var record in ObjectsOf(friends, "zlfriends"))
        {
            if (CreateFromJSON(record) is not { } handle)
                continue;
            handle.IsFriend = true;
            handles.Add(handle);
            ParseSocialGifts(record["sentSocialGifts"] as JArray, m_sentGifts, handle.ID, sent, ref changedGifts);
            ParseSocialGifts(record["receivedSocialGifts"] as JArray, m_receivedGifts, handle.ID, received, ref changedGifts);
        }
        changedGifts |= sent.Count != m_sentGifts.Count || received.Count != m_receivedGifts.Count;
        m_sentGifts = sent;
        m_receivedGifts = received;

        Social.Client?.LoadUsersByHandleID([.. m_friends.Except(handles.Select(handle => handle.ID))], formerFriends =>
        {
            foreach (var user in formerFriends?.OfType<IAuthUser>() ?? [])
                user.PlayerHandle?.IsFriend = false;
        });
        var changedFriends = Replace(m_friends, handles);
        Social.Client?.LoadUsersByPlayerHandle(handles, _ =>
        {
            if (!SubmittedAccountFriends)
                ResubmitAccountFriends();
        });
        Announce(changedFriends || changedGifts, OnFriendListUpdated);
    }

    public void ParseAccountFriends(JObject? friends)
    {
        var byProvider = (
            from record in ObjectsOf(friends, "recommendedSocialFriends")
            let handle = CreateFromJSON(record)
            where handle is not null
            from name in record.Text("recommendedByAuthenticators").Split(',')
            select (Provider: TryParseProvider(name, out var named) ? named : AuthenProvider.AP_UNSUPPORTED, Handle: handle))
            .ToLookup(entry => entry.Provider, entry => entry.Handle);
        foreach (var provider in AuthenProviderFactory.AllProviders)
            Rebuild(m_accountFriends[(int)provider], [.. byProvider[provider]], () => OnAccountFriendsUpdated?.Invoke(provider));
    }

    /// <param name="replaceExisting">False to add them to the strangers who are already recommended.</param>
    public void ParseRecommendedFriends(JObject? owner, bool replaceExisting, Action<ISocialProfile[]?>? onRecommendations)
    {
        var strangers = HandlesOf(owner, "recommendedStrangers");
        strangers.RemoveAll(handle => Current?.m_accountFriends.Any(set => set.Contains(handle.ID)) == true);
        var changed = replaceExisting
            ? Replace(m_recommendedFriends, strangers)
            : strangers.Count(handle => m_recommendedFriends.Add(handle.ID)) > 0;
        Social.Client?.LoadUsersByPlayerHandle(strangers, onRecommendations);
        Announce(changed, OnRecommendedFriendsUpdated);
    }

    internal void ParseRelationships(JObject root)
    {
        ParseEmailSettings(root);
        ParseFriendStats(root);
        ParseGiftStats(root);
        ParseFriendRequests(root);
        ParsePendingFriends(root);
        ParseBlockedUsers(root);

        var friends = root["friends"] as JObject;
        ParseFriends(friends);
        ParseAccountFriends(friends);
        ParseRecommendedFriends(friends, replaceExisting: true, null);
        if (root.Flag("hasUndeliveredGifts"))
            DeliverGifts();
    }

    private static void ForgetPolling()
    {
        sm_relationshipPolling = null;
        sm_userRelationshipPollingPause = null;
        WaitingForFriends = null;
        sm_emailInvitation = new(null, null);
        RecommendedFriendLimit = 0;
    }

    /// <returns>False if the set already contained exactly these.</returns>
    private static bool Replace(HashSet<string> set, IEnumerable<PlayerHandle> handles)
    {
        List<string> ids = [.. handles.Select(handle => handle.ID)];
        if (set.SetEquals(ids))
            return false;
        set.Clear();
        set.UnionWith(ids);
        return true;
    }

    private static void Rebuild(HashSet<string> set, List<PlayerHandle> handles, Action? onUpdated)
    {
        Social.Client?.LoadUsersByPlayerHandle(handles, null);
        Announce(Replace(set, handles), onUpdated);
    }

    private void StartPolling()
    {
        CanPollNow = sm_relationshipPolling is not null;
        if (CanPollNow)
            return;
        WaitingForFriends = LoginIDs.CID;
        sm_relationshipPolling = new(RELATIONSHIP_POLLING_INTERVAL * 1000, PollRelationshipStatus, "PollRelationships");
        sm_relationshipPolling.Start();
    }

    /// <summary>
    /// While an instance is held, the poll sends no request and ignores answers, because they would undo what the player has just done.
    /// </summary>
    public sealed class PauseRelationshipPolling : IDisposable
    {
        /// <summary>A set instead of a counter, so that disposing a pause of an app that has ended doesn't affect the next one.</summary>
        private static readonly HashSet<PauseRelationshipPolling> sm_held = [];

        static PauseRelationshipPolling() => AppStatics.OnReset(sm_held.Clear);

        public PauseRelationshipPolling() => sm_held.Add(this);

        public static int RelationshipPollingPauseCounter => sm_held.Count;

        public static bool IsPaused => RelationshipPollingPauseCounter > 0;

        [PublicAPI] public bool Disposed => !sm_held.Contains(this);

        public void Dispose() => sm_held.Remove(this);
    }
}
