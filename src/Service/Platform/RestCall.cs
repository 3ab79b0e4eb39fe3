using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;
using SQLite;

namespace MORV.Service;

/// <summary>What a method of a platform service works with.</summary>
internal sealed class RestCall(IFormCollection form, string? sessionKey, Account? account, RestEndpoint desk, Transaction transaction)
{
    private Call? m_player;

    /// <summary>Who asks; checked. Methods that need no login have nobody.</summary>
    public Account Account => account ?? throw new InvalidOperationException("This method is called without a login.");

    /// <summary>As it was shown; checked only where there is an <see cref="Account"/>.</summary>
    public string? SessionKey => sessionKey;

    public RestEndpoint Endpoint => desk;

    public Transaction Transaction => transaction;

    /// <inheritdoc cref="Call.Database"/>
    public SQLiteConnection Database => transaction.Database;

    /// <summary>The state of who asks. A platform's answer tells no modifications, so what needs <c>Changes</c> is a game's call.</summary>
    public Call Player => m_player ??= transaction.IsSetUp(Account)
        ? transaction.Open(Account)
        : throw new RestRefusal(RestStatus.ERROR, "the player's data has never been loaded");

    /// <summary>Stands still during the call.</summary>
    public DateTime UtcNow => transaction.UtcNow;

    /// <inheritdoc cref="Call.FindPlayer"/>
    public Call? FindPlayer(string? playerID) => transaction.FindPlayer(playerID);

    public string? Optional(string field) => form[field];

    public string Required(string field) => Optional(field) is { Length: > 0 } value
        ? value
        : throw new RestRefusal(RestStatus.MISSING_REQUIRED, $"{field} is missing");

    /// <summary>The values that a field joins by commas, each once; none if it is missing.</summary>
    public List<string> List(string field) => [.. (Optional(field) ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries).Distinct()];

    /// <summary>The version of a file in the language of who asks, if they tell it and there is one.</summary>
    public string Localize(string path) =>
        Optional("locale") is { Length: > 0 } locale
        && $"{path}{LocaleManifest.MANIFEST_FILE_LOCALE_SEP}{LocIsoCode.FromInternalIsoCode(locale).CultureIsoCode}" is var own
        && transaction.Options.Content.Index.Has(own) ? own : path;

    public JObject Run(Handler handler)
    {
        var answer = handler.Invoke(this) as JObject ?? [];
        m_player?.AddChangesTo(answer);
        return answer;
    }
}

/// <summary>Ends a method of a platform service with a status of <see cref="RestStatus"/>.</summary>
internal sealed class RestRefusal(int status, string message) : Exception(message)
{
    public int Status => status;

    /// <summary>What the answer tells beside the status.</summary>
    public JObject Details { get; init; } = [];
}
