using MORV.Shared;

namespace Platform.MailboxService;

/// <summary>A request to the game's own mailbox service.</summary>
public abstract record MailboxRequest
{
    /// <summary>The name of the call.</summary>
    public abstract string EndPoint { get; }
}

/// <summary>Collects the attachments of a message, and deletes the message.</summary>
public sealed record CollectMailMessageRequest(string? m_messageKey) : MailboxRequest
{
    public override string EndPoint => "CollectMailMessage";

    public string? MessageKey => m_messageKey;
}

[Tagged]
public class MailboxResponse : IRefusable
{
    private int m_status;
    private MailboxServiceErrorCode m_errorCode;
    private string m_statusMessage = "";

    public int Status { get => m_status; protected set => m_status = value; }
    public MailboxServiceErrorCode ErrorCode { get => m_errorCode; protected set => m_errorCode = value; }
    public string StatusMessage { get => m_statusMessage; protected set => m_statusMessage = value; }

    Enum? IRefusable.RefusedWith => m_errorCode == MailboxServiceErrorCode.None ? null : m_errorCode;

    void IRefusable.Refuse(Enum code) => m_errorCode = code switch
    {
        MailboxServiceErrorCode own => own,
        PlayerDataResponseStatus.NoGameSession => MailboxServiceErrorCode.LoadPlayerDataFailed,
        _ => MailboxServiceErrorCode.InvalidRequest,
    };
}

/// <summary>Also contains what the player received.</summary>
public sealed class MORVMailboxResponse : MailboxResponse, IHasModifications
{
    public InventoryModifyingResponseMessage? GiftUpdates { get; set; }

    InventoryModifyingResponseMessage? IHasModifications.Modifications { get => GiftUpdates; set => GiftUpdates = value; }
}

/// <summary>The numeric values are sent over the network, so they must not change.</summary>
public enum MailboxServiceErrorCode
{
    Unknown = -1, None, RequestEmpty, InvalidRequest, ServerResponseNull, ServerError, MessageUnreadable, LoadPlayerDataFailed,
    SavePlayerDataFailed,
}
