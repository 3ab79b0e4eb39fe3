using MORV.Shared;

namespace Platform.AccountManagement;

/// <summary>A request that concerns the account itself.</summary>
[JsonObject(MemberSerialization.OptIn)]
public abstract class AccountManagementRequest
{
    public abstract string EndPoint { get; }

    public abstract bool IsValid { get; }
}

public sealed class DeleteAccountRequest : AccountManagementRequest
{
    /// <summary>The same fields as in the login form.</summary>
    [JsonProperty("m_authDetails")]
    public Dictionary<string, string> AuthDetails { get; set; } = [];

    public override string EndPoint => "DeleteAccount";

    public override bool IsValid => AuthDetails is { Count: > 0 };
}

[JsonObject(MemberSerialization.OptIn)]
public class AccountManagementResponse : IRefusable
{
    public AccountManagementResponse()
    {
    }

    public AccountManagementResponse(AccountManagementServiceErrorCode errorCode) => ErrorCode = errorCode;

    public AccountManagementResponse(int status, string? message) : this(AccountManagementServiceErrorCode.ServerError)
    {
        Status = status;
        StatusMessage = message!;
    }

    [JsonProperty("m_status")]
    public int Status { get; set; }

    [JsonProperty("m_errorCode")]
    public AccountManagementServiceErrorCode ErrorCode { get; set; }

    [JsonProperty("m_statusMessage")]
    public string StatusMessage { get; set => field = value ?? ""; } = "";

    public Enum? RefusedWith => ErrorCode == AccountManagementServiceErrorCode.None ? null : ErrorCode;

    public void Refuse(Enum code) => ErrorCode = code as AccountManagementServiceErrorCode? ?? AccountManagementServiceErrorCode.InvalidRequest;
}

public enum AccountManagementServiceErrorCode
{
    Unknown = -1,
    None,
    RequestEmpty,
    InvalidRequest,
    ServerResponseNull,
    ServerError,
    MessageUnreadable,
    RequestDenied,
}
