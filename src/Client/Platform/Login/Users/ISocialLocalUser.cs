using Newtonsoft.Json.Linq;

namespace Platform.Login;

/// <summary>The user of a platform who sits at this device.</summary>
public interface ISocialLocalUser : ISocialProfile
{
    IReadOnlyList<ISocialProfile>? Friends { get; }

    bool Authenticated { get; }

    bool Underage { get; }

    /// <summary>Goes by way of the active platform, which keeps the status.</summary>
    void Authenticate(Action<bool>? callback = null) => Social.Active!.Authenticate(this, callback);

    void Authenticate(Action<bool, string> callback) => Authenticate(success => callback(success, ""));

    void LoadFriends(Action<bool>? callback);
}

/// <summary>A local user whose provider gives credentials and knows friends.</summary>
public interface ILocalUserExt
{
    bool Initialized { get; }

    /// <summary>What proves the account to the login.</summary>
    IEnumerable<KeyValuePair<string, string>> Credentials { get; }

    string? AuthToken { get; }

    void Clear();

    void ClearFriends();

    /// <summary>Tells the analytics of a login.</summary>
    void CollectLoginData(bool firstLogin);

    JObject CredentialsToJSON();

    void Initialize();

    void LoadFriends(Action<bool>? callback);

    void LoadFriendsFromAccount(Action<bool> callback);

    void PopulateFormData(WebForm form);

    /// <summary>Runs once after the sign-in, a step each frame.</summary>
    IEnumerator InitializeInternal();
}
