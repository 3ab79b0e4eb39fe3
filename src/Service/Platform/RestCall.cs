using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;
using SQLite;

namespace MORV.Service;

/// <summary>What the code of a platform method works with.</summary>
internal sealed class RestCall(IFormCollection form, string? sessionKey, Account? account, RestEndpoint endpoint, Transaction transaction)
{
    private Call? m_player;

    /// <summary>The caller, whose login was verified. Methods that need no login have none.</summary>
    public Account Account => account ?? throw new InvalidOperationException("This method is called without a login.");

    /// <summary>The key as it was sent. It was verified only if there is an <see cref="Account"/>.</summary>
    public string? SessionKey => sessionKey;

    public RestEndpoint Endpoint => endpoint;

    public Transaction Transaction => transaction;

    /// <inheritdoc cref="Call.Database"/>
    public SQLiteConnection Database => transaction.Database;

    /// <summary>
    /// The caller's state. The response can't carry changes to it, so a method that needs <c>Changes</c> must be one of the game's calls.
    /// </summary>
    public Call Player => m_player ??= transaction.IsSetUp(Account)
        ? transaction.Open(Account)
        : throw new RestRefusal(RestStatus.ERROR, "the player's data has never been loaded");

    /// <summary>The time of the call, which doesn't change while it runs.</summary>
    public DateTime UtcNow => transaction.UtcNow;

    public string? Optional(string field) => form[field];

    public string Required(string field) => Optional(field) is { Length: > 0 } value
        ? value
        : throw new RestRefusal(RestStatus.MISSING_REQUIRED, $"{field} is missing");

    /// <summary>Returns the comma-separated values of a field, without duplicates. Empty if the field is missing.</summary>
    public List<string> List(string field) => [.. (Optional(field) ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries).Distinct()];

    /// <summary>Returns the path of the file in the caller's language, or the original path if there is none or the language isn't known.</summary>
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

    /// <summary>Further data for the response, in addition to the status.</summary>
    public JObject Details { get; init; } = [];
}
