using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Platform.Login;

// Where new friends come from: strangers that the service suggests, and the player's friends at the login providers.
public sealed partial class LocalPlayerHandle
{
    /// <summary>Players who have been away for more days than this aren't suggested.</summary>
    private const int CUTOFF_AGE_IN_DAYS = 30;

    /// <summary>Whether the service has been told about this handle's friends at the providers.</summary>
    public bool SubmittedAccountFriends { get; set; }

    /// <param name="onRecommendations">Not called if the request fails.</param>
    public void FindRecommendedFriends(
        bool includeAlreadyRecommended, int expectedCount, Action<ISocialProfile[]?>? onRecommendations, params RecommendCriteria[]? criteria) =>
        Runnable.Run(GetRecommendedFriends(criteria, includeAlreadyRecommended, expectedCount, onRecommendations), nameof(GetRecommendedFriends));

    public IEnumerator GetRecommendedFriends(
        RecommendCriteria[]? criteria, bool includeAlreadyRecommended, int expectedCount, Action<ISocialProfile[]?>? onRecommendations)
    {
        const string call = "getRecommendedEveryoneV2";
        using var pause = new PauseRelationshipPolling();
        var providers = AuthenProviderFactory.AllProviders
            .Where(provider => provider != AuthenProvider.AP_ANON && LoginClient.Instance.IsLoggedIn(provider));
        var data = criteria is [_, ..] ? new JObject { ["criteria"] = new JArray(criteria.Select(criterion => criterion.ToJSON())) } : null;
        using var request = Post(
            FRIENDS_SERVICE_URL + call,
            ("requiredNumberOfFriends", $"{expectedCount}"),
            ("currentFriendsAcceptable", includeAlreadyRecommended ? "true" : "false"),
            ("authenticators", string.Join(',', providers.Select(provider => provider.GetDescription()))),
            ("cutoffAgeInDays", $"{CUTOFF_AGE_IN_DAYS}"),
            ("data", data?.ToString(Formatting.None)));
        yield return request;
        if (ParseResponse(request, call, out var answer) == PlayerHandleResult.Success)
            ParseRecommendedFriends(answer, replaceExisting: false, onRecommendations);
    }

    /// <summary>Ignores all recommended strangers who have been away for at least this long.</summary>
    [PublicAPI]
    public void CullRecommendedFriends(int inactiveHours)
    {
        if (inactiveHours < 1)
            return;
        LoadUsersByRelationship(Relationship.RecommendedFriend, users =>
        {
            foreach (var user in users.OfType<IAuthUser>())
            {
                if (ServiceNow - user.PlayerHandle?.LastActivityTime >= TimeSpan.FromHours(inactiveHours))
                    IgnoreRecommendation(user, null);
            }
        });
    }

    public void ResubmitAccountFriends()
    {
        SubmittedAccountFriends = false;
        Runnable.Run(SubmitAccountFriends(), nameof(SubmitAccountFriends));
    }

    /// <summary>Tells the service, for each provider, which of the player's friends there play this game but aren't friends here yet.</summary>
    public IEnumerator SubmitAccountFriends()
    {
        if (SubmittedAccountFriends)
            yield break;
        SubmittedAccountFriends = true;
        foreach (var provider in AuthenProviderFactory.AllProviders)
        {
            if (Social.LocalUser is not { } localUser)
                yield break;
            var isLoading = true;
            localUser.LoadAccountFriends(provider, _ => isLoading = false);
            while (isLoading)
                yield return null;

            var users = (localUser.GetAccountFriends(provider) ?? []).OfType<IAuthUser>()
                .Where(user => user.PlayerHandle is not null && !HasFriend(user) && !HasPendingFriend(user) && !HasBlockedUser(user)).ToList();
            if (users.Count > 0)
                yield return SubmitAccountFriends(provider, users);
            else
                Announce(Replace(m_accountFriends[(int)provider], []), () => OnAccountFriendsUpdated?.Invoke(provider));
        }
    }

    private IEnumerator SubmitAccountFriends(AuthenProvider provider, List<IAuthUser> users)
    {
        const string call = "setRecommendedSocialFriends";
        using var pause = new PauseRelationshipPolling();
        using var request = Post(
            FRIENDS_SERVICE_URL + call, ("authenticator", provider.GetDescription()),
            ("accountIds", string.Join(',', users.Select(user => user.GetAccountID(provider)))));
        yield return request;
        if (ParseResponse(request, call, out var answer) != PlayerHandleResult.Success || answer!.Number("numRecommendedSocialRelationships") == 0)
            yield break;
        Replace(m_accountFriends[(int)provider], users.Select(user => user.PlayerHandle!));
        OnAccountFriendsUpdated?.Invoke(provider);
    }

    /// <summary>Selects strangers whose entry on a leaderboard lies between two values.</summary>
    public readonly record struct RecommendCriteria(
        RecommendCriteria.LeaderboardNameType LeaderboardType, RecommendCriteria.LeaderboardValueType ValueType, long MaxValue, long MinValue,
        string LeaderboardName)
    {
        public enum LeaderboardNameType { Category, ID }

        public enum LeaderboardValueType { Score, XP }

        private string NameKey => LeaderboardType switch
        {
            LeaderboardNameType.Category => "leaderboardCategory",
            LeaderboardNameType.ID => "leaderboardName",
            _ => throw new ArgumentException($"Invalid LocalPlayerHandle.RecommendCriteria.LeaderboardNameType {LeaderboardType}"),
        };

        public JObject ToJSON() => new()
        {
            [NameKey] = LeaderboardName,
            ["minValue"] = MinValue.ToString(CultureInfo.InvariantCulture),
            ["maxValue"] = MaxValue.ToString(CultureInfo.InvariantCulture),
            ["valueType"] = $"{ValueType}".ToUpperInvariant(),
        };
    }
}
