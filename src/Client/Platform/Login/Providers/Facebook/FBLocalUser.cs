using Newtonsoft.Json.Linq;

namespace Platform.Login;

/// <summary>The user who is logged in to the social network, with their tokens and the friends who also play the game.</summary>
public sealed class FBLocalUser : FBUser, ISocialLocalUser, ILocalUserExt
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create("FACEBOOK");

    private readonly LocalUserFramework m_framework;
    private List<FBUser> m_friends = [];

    public FBLocalUser(IFacebookBridge bridge) : base(bridge) => m_framework = new(this);

    /// <summary>The permissions, with the names that the network uses.</summary>
    public enum Permission { email, user_friends, public_profile, publish_actions, installed }

    public bool Authenticated { get; set; }
    public bool Underage { get; set; }
    public string AuthToken { get; set; } = "";

    /// <summary>A token that is the same for this user in all games of the same company.</summary>
    public string BusinessToken { get; set; } = "";

    public string Email { get; set; } = "";

    public override bool IsFriend => true;

    public IReadOnlyList<ISocialProfile> Friends => m_friends;

    public bool Initialized => m_framework.Initialized;

    public IEnumerable<KeyValuePair<string, string>> Credentials =>
        BusinessToken.Length > 0 ? [new("accountId", AuthToken), new("token", BusinessToken)] : [new("accountId", AuthToken)];

    protected override string PathName => "me";

    /// <summary>Reads the objects in the array "data" of a response. Returns none if there was an error.</summary>
    public static List<T> ParseResultJson<T>(FBResult? result, Func<JObject, T> read) =>
        result is { IsSuccess: true } && result.ReadJson()?["data"] is JArray data ? [.. data.OfType<JObject>().Select(read)] : [];

    public void Initialize() => m_framework.Initialize();

    public void LoadFriends(Action<bool>? callback) => m_framework.LoadFriends(callback);

    public JObject CredentialsToJSON() => m_framework.CredentialsToJSON();

    public void PopulateFormData(WebForm form) => m_framework.PopulateFormData(form);

    public IEnumerator InitializeInternal()
    {
        ClearImage();
        yield return Wait.Until(() => Bridge is { IsInitialized: true, Access: not null });
        if (Bridge.Access is null)
            yield break;
        LoadName();
        LoadFriends(null);
        LoadAppRequests();
    }

    public bool HasPermission(Permission permission)
    {
        var isGranted = Bridge.Access?.Permissions.Contains($"{permission}");
        if (isGranted == false)
            sm_log.Status($"Required permission ({permission}) denied");
        return isGranted == true;
    }

    public void CollectLoginData(bool firstLogin)
    {
        if (firstLogin)
            LoginAnalytics.LogEvent("LINKEDAUTHENTICATOR", Email, 0, 0, "");
        else
            LoginAnalytics.LogEvent("FB_PERMISSIONS", HasPermission(Permission.email) ? Email : "");
        if (BusinessToken.Length > 0)
            LoginAnalytics.LogEvent("FB_BUSINESSTOKEN", LoginAnalytics.Hash(BusinessToken), ID);
    }

    public void LoadName() => Bridge.Get("me/?fields=first_name", result =>
    {
        if (Succeeded(result, "Error requesting user name: "))
            UserName = result!.ReadJson()?.Text("first_name") ?? UserName;
    });

    public void LoadFriendsFromAccount(Action<bool> callback)
    {
        if (!HasPermission(Permission.user_friends))
        {
            callback(false);
            return;
        }
        Bridge.Get("me/friends/?fields=first_name,last_name,id", result =>
        {
            var success = Succeeded(result, "Error requesting friends: ");
            if (success)
            {
                m_friends = ParseResultJson(result, json => Read(Bridge, json));
                (Social.Client?.GetInternalPlatform(AuthenProvider.AP_FACEBOOK) as FacebookSocial)?.AddFriends(m_friends);
            }
            callback(success);
        });
    }

    /// <summary>Deletes the user's pending invitations, which have served their purpose now that the user is here.</summary>
    public void LoadAppRequests() => Bridge.Get("me/apprequests", result =>
    {
        if (Succeeded(result, "Error retrieving app requests: "))
            ParseResultJson(result, json => json).ForEach(DeleteAppRequest);
    });

    /// <summary>Clears everything about this user, so that nothing gets into the next user's login.</summary>
    public override void Clear()
    {
        base.Clear();
        m_framework.Clear();
        Authenticated = false;
        Underage = false;
        AuthToken = "";
        BusinessToken = "";
        Email = "";
    }

    public void ClearFriends()
    {
        m_friends.ForEach(friend => friend.IsFriend = false);
        m_friends = [];
    }

    private static bool Succeeded(FBResult? result, string complaint)
    {
        if (result is not { IsSuccess: true })
            sm_log.Error(complaint + result?.Error);
        return result is { IsSuccess: true };
    }

    private void DeleteAppRequest(JObject request)
    {
        var id = request.Text("id");
        var sender = request["from"] as JObject;
        var from = $"{sender?.Text("id") ?? AccountUtility.NO_ID} ({sender?.Text("name") ?? "unknown"})";
        if (id.Length > 0)
            Bridge.Delete(Uri.EscapeDataString(id), result => Succeeded(result, $"Error deleting app request {id} from user {from}: "));
    }
}
