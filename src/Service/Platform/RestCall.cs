using Microsoft.AspNetCore.Http;

namespace MORV.Service;

/// <summary>What a method of a platform service works with.</summary>
internal sealed class RestCall(IFormCollection form, Account? account, RestDesk desk)
{
    /// <summary>Who asks; checked. Methods that need no login have nobody.</summary>
    public Account Account => account ?? throw new InvalidOperationException("This method is called without a login.");

    public RestDesk Desk => desk;

    public Store Store => desk.Store;

    public DateTime UtcNow => desk.Clock.UtcNow;

    public string? Optional(string field) => form[field];

    public string Required(string field) => Optional(field) is { Length: > 0 } value
        ? value
        : throw new RestRefusal(RestStatus.MISSING_REQUIRED, $"{field} is missing");
}

/// <summary>Ends a method of a platform service with a status of <see cref="RestStatus"/>.</summary>
internal sealed class RestRefusal(int status, string message) : Exception(message)
{
    public int Status => status;
}
