namespace Platform.Login;

/// <summary>The result of a login.</summary>
/// <param name="Providers">The result for each provider that was used.</param>
/// <param name="PendingData">Whether the service has data for this player that the client hasn't loaded yet.</param>
public sealed record LoginDetails(
    IReadOnlyDictionary<AuthenProvider, LoginResult> Providers, LoginResult Result, string CID, string PID, bool PendingData)
{
    public IReadOnlyDictionary<AuthenProvider, LoginResult> Providers { get; } =
        Providers is { Count: > 0 } ? Providers : throw new ArgumentNullException("a_providers");
}

public enum LoginResult
{
    LR_OK,
    LR_NETWORK_UNAVAILABLE,
    LR_LOGIN_REQUIRED,
    LR_CONNECTING,
    LR_BANNED,
    LR_DISABLED_CID,
    LR_QUARANTINED,
    LR_FAIL,
    LR_CANCELED,
    LR_INTERNAL_ERROR,
    LR_UNKNOWN_ERROR,
    LR_INVALID_CID,
    LR_CLIENT_OUT_OF_DATE,
    LR_DATA_OUT_OF_DATE,
    LR_AUTHENTICATOR_IN_USE,
    LR_DISABLED_PROFILE,
    LR_AUTHENTICATOR_DISABLED,
    LR_BANNED_COUNTRY,
}
