using Newtonsoft.Json.Linq;
using Platform.Login;
using SQLite;

namespace MORV.Service;

/// <summary>For developers: plays the part of the providers, with a few accounts that anyone can sign in to, and that are all friends.</summary>
[Rest(TEST_PROVIDER_SERVICE, Developer = true)]
internal sealed class TestProviderCalls(RestCall call)
{
    private const int TOKENS_KEPT = 100;

    private static readonly string[] sm_names = ["Red", "Green", "Blue"];

    /// <returns>Null if no sign-in has issued these credentials.</returns>
    public static string? AccountOf(SQLiteConnection database, AuthenProvider provider, Dictionary<string, string?> credentials)
    {
        var token = credentials.GetValueOrDefault("accountId") ?? "";
        var second = provider == AuthenProvider.AP_GOOGLE_PLAY
            ? credentials.GetValueOrDefault("idToken")
            : credentials.GetValueOrDefault("token", SecondToken(token));
        var hash = Secrets.Hash(token);
        return Secrets.AreEqual(second, SecondToken(token))
            ? database.Find<TestTokenRow>(row => row.Hash == hash && row.Provider == provider)?.AccountID
            : null;
    }

    [Needs(Proof.Nothing)]
    public JObject ListAccounts() =>
        new() { ["result"] = new JArray(sm_names.Select(name => new JObject { ["id"] = IDOf(name), ["name"] = name })) };

    [Needs(Proof.Nothing)]
    public JObject SignIn()
    {
        var provider = ProviderIdentity.ProviderOf(call.Required("authenticator"));
        var accountID = call.Required("accountId");
        if (!sm_names.Select(IDOf).Contains(accountID))
            throw new RestRefusal(RestStatus.LOGIN_FAILED, "no such test account");

        var token = Secrets.NewKey();
        var row = new TestTokenRow { Hash = Secrets.Hash(token), Provider = provider, AccountID = accountID };
        call.Database.Insert(row);
        call.Database.Execute("DELETE FROM test_tokens WHERE Number <= ?", row.Number - TOKENS_KEPT);
        return new() { ["accessToken"] = token, ["secondToken"] = SecondToken(token) };
    }

    private static string IDOf(string name) => $"test-{name.ToLowerInvariant()}";

    private static string SecondToken(string token) => Secrets.Hash($"second:{token}");

    [Table("test_tokens")]
    private sealed class TestTokenRow
    {
        [PrimaryKey, AutoIncrement]
        public long Number { get; set; }

        public string Hash { get; set; } = "";
        public AuthenProvider Provider { get; set; }
        public string AccountID { get; set; } = "";
    }
}
