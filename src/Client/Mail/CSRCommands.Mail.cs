namespace MORV.Client;

// Commands for all messages in the mailbox, including hidden ones.
public sealed partial class CSRCommands
{
    private const string MAILBOX = "Mailbox";

    private static IEnumerable<MessageData> Mail => MORVMailboxManager.Instance?.Mail ?? [];

    private static IEnumerable<CSRParameterValue> AllMailMessages() => Listed(Mail);

    private static IEnumerable<CSRParameterValue> CustomerSupportMailMessages() => Listed(Mail.OfType<CustomerSupportMessage>());

    private static IEnumerable<CSRParameterValue> Listed(IEnumerable<MessageData> messages) =>
        messages.Select(message => new CSRParameterValue(message, $"{message.Subject} ({message.Key})"))
            .OrderBy(entry => entry.Label, StringComparer.CurrentCulture);

    [CSRCommand(m_category = MAILBOX, m_docsURL = DOC_URL, m_description = "prints a list of all messages in the inbox")]
    private void ListMailboxMessages([CSRParameterBool] bool unreadOnly = false)
    {
        if (!Mail.Any())
            CSR.SubSys.Status("No mailbox messages available");
        foreach (var message in Mail)
        {
            var isRead = MORVMailboxManager.Instance!.HasMessageBeenRead(message);
            if (!unreadOnly || !isRead)
                Print(message, isRead);
        }
    }

    [CSRCommand(m_category = MAILBOX, m_docsURL = DOC_URL,
        m_description = "deletes the specified mailbox message (NOTE: this will NOT collect rewards")]
    private void DeleteMailboxMessage([CSRParameterOption(typeof(CSRCommands), nameof(AllMailMessages))] MessageData? messageData)
    {
        if (messageData is null)
        {
            CSR.SubSys.Error("Failed to delete message (null)");
            return;
        }
        MailboxManager.Instance.DeleteMessage(messageData.Key, success =>
        {
            if (success)
                CSR.SubSys.Status($"Successfully deleted message: {messageData.Key}");
            else
                CSR.SubSys.Error($"Failed to delete message: {messageData.Key}");
        });
    }

    [CSRCommand(m_category = MAILBOX, m_docsURL = DOC_URL, m_description = "collects gifts from the specified mailbox message")]
    private void CollectMailboxMessage(
        [CSRParameterOption(typeof(CSRCommands), nameof(CustomerSupportMailMessages))] CustomerSupportMessage? message)
    {
        if (message is null)
        {
            CSR.SubSys.Error("Unable to  find Customer Support Message with Key: ");
            return;
        }
        MailboxManager.Instance.CollectMessage(message.Key, silent: false, success =>
        {
            if (!success)
            {
                CSR.SubSys.Error($"Failed to collect message: {message.Key}");
                return;
            }
            CSR.SubSys.Status($"Successfully collected message: {message.Key} The following gifts should have been recieved");
            foreach (var gift in message.Gifts)
                CSR.SubSys.Status($"{gift.SKU}: {gift.Quantity}");
        });
    }

    [CSRCommand(m_category = MAILBOX, m_docsURL = DOC_URL, m_description = "flags a mailbox message as read on the client")]
    private void ReadMailboxMessage(
        [CSRParameterOption(typeof(CSRCommands), nameof(CustomerSupportMailMessages))] CustomerSupportMessage? message)
    {
        if (message is null)
        {
            CSR.SubSys.Error("No message specified");
            return;
        }
        CSR.SubSys.Status($"Subject: {message.Subject}");
        CSR.SubSys.Status($"Body: {message.Body}");
        MORVMailboxManager.Instance?.FlagMessageAsRead(message);
    }

    [CSRCommand(m_category = MAILBOX, m_description = " Tests mailbox automatic message functionality")]
    private void CSRTestAutomaticMail() => PlayerDataManager.Instance.CSRTestAutomaticMail(new CSRNetworkErrorHandler(CSRTestAutomaticMail));

    private static void Print(MessageData message, bool isRead)
    {
        CSR.SubSys.Status($"Key: {message.Key} Hidden: {message.IsHidden()} Type: {message.GetType().Name} Read: {isRead}");
        if (message is not CustomerSupportMessage letter)
            return;
        CSR.SubSys.Status($"Expiration Time: {letter.ExpirationTime}");
        CSR.SubSys.Status($"\t\t Subject: {letter.Subject} Body: {letter.Body}");
        foreach (var gift in letter.Gifts)
            CSR.SubSys.Status($"\t\t\t\t ProductID: {gift.SKU} Amount: {gift.Quantity}");
    }
}
