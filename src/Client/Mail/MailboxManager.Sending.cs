using Platform.Mailbox;

namespace MORV.Client;

// Sends messages to other players.
public abstract partial class MailboxManager
{
    /// <returns>The id of the recipient's handle, or null if there is no recipient.</returns>
    /// <exception cref="ArgumentException">The recipient has no handle.</exception>
    public string? SendMessage(Message message, IAuthUser? toUser, MailboxClient.SendMessageCallback? callback = null)
    {
        if (toUser is null)
        {
            callback?.Invoke(false, null);
            return null;
        }
        var handleID = toUser.PlayerHandle?.ID ?? throw new ArgumentException($"{nameof(toUser)} must have a PlayerHandle", nameof(toUser));
        MailboxClient.Instance.SendMessage(message, handleID, callback);
        return handleID;
    }

    /// <summary>Sends a message, possibly with gifts. The service only accepts gifts from developers.</summary>
    [PublicAPI]
    public void SendCustomerSupportNotice(
        IAuthUser? toUser, string? subject, string? body, MailboxGift[] gifts, MailboxClient.SendMessageCallback? callback = null)
    {
        if (MailFactory.CreateCustomerSupportNotice(subject, body, gifts) is { } message)
            SendMessage(message, toUser, callback);
    }

    /// <inheritdoc cref="MailFactory.CreatePNMessage"/>
    public void SendPNMessage(IAuthUser? toUser, string content, params (string Key, string Value)[] replacements)
    {
        if (MailFactory.CreatePNMessage(content, replacements) is { } message)
            SendMessage(message, toUser);
    }
}
