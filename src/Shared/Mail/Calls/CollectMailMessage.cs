using MORV.Shared;

namespace Platform.MailboxService;

/// <summary>A request to the game's own mail service.</summary>
public abstract record MailboxRequest
{
    /// <summary>The call's name.</summary>
    public abstract string EndPoint { get; }
}

/// <summary>Takes what lies in a letter. The letter is gone afterwards.</summary>
public sealed record CollectMailMessageRequest(string? m_messageKey) : MailboxRequest
{
    public override string EndPoint => "CollectMailMessage";

    public string? MessageKey => m_messageKey;
}

[Tagged]
public class MailboxResponse : IRefusable
{
    public int m_status;
    public MailboxServiceErrorCode m_errorCode;
    public string m_statusMessage = "";

    Enum? IRefusable.RefusedWith => m_errorCode == MailboxServiceErrorCode.None ? null : m_errorCode;

    void IRefusable.Refuse(Enum code) => m_errorCode = code switch
    {
        MailboxServiceErrorCode own => own,
        PlayerDataResponseStatus.NoGameSession => MailboxServiceErrorCode.LoadPlayerDataFailed,
        _ => MailboxServiceErrorCode.InvalidRequest,
    };
}

/// <summary>With what the letter has brought.</summary>
public sealed class MORVMailboxResponse : MailboxResponse, IHasModifications
{
    public InventoryModifyingResponseMessage? GiftUpdates { get; set; }

    InventoryModifyingResponseMessage? IHasModifications.Modifications { get => GiftUpdates; set => GiftUpdates = value; }
}

/// <summary>The numbers are what travels, so none may change.</summary>
public enum MailboxServiceErrorCode
{
    Unknown = -1, None, RequestEmpty, InvalidRequest, ServerResponseNull, ServerError, MessageUnreadable, LoadPlayerDataFailed,
    SavePlayerDataFailed,
}
