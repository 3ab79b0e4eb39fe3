using Newtonsoft.Json.Linq;

namespace Platform.Login;

/// <summary>A platform's user on this device.</summary>
public interface ISocialLocalUser : ISocialProfile
{
    IReadOnlyList<ISocialProfile>? Friends { get; }

    bool Authenticated { get; }

    bool Underage { get; }

    /// <summary>Signs in through the active platform, so that the account's status is updated.</summary>
    void Authenticate(Action<bool>? callback = null) => Social.Active!.Authenticate(this, callback);

    [PublicAPI]
    void Authenticate(Action<bool, string> callback) => Authenticate(success => callback(success, ""));

    void LoadFriends(Action<bool>? callback);
}

/// <summary>A local user whose provider has credentials and friends.</summary>
public interface ILocalUserExt
{
    [PublicAPI] bool Initialized { get; }

    /// <summary>The fields that prove to the login that the account belongs to this user.</summary>
    IEnumerable<KeyValuePair<string, string>> Credentials { get; }

    string? AuthToken { get; }

    [PublicAPI]
    void Clear();

    void ClearFriends();

    /// <summary>Reports a login to the analytics.</summary>
    void CollectLoginData(bool firstLogin);

    JObject CredentialsToJSON();

    [PublicAPI]
    void Initialize();

    [PublicAPI]
    void LoadFriends(Action<bool>? callback);

    void LoadFriendsFromAccount(Action<bool> callback);

    void PopulateFormData(WebForm form);

    /// <summary>Runs once after the sign-in, one step per frame.</summary>
    IEnumerator InitializeInternal();
}
