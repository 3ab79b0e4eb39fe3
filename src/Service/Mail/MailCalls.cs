using Platform.Mailbox;
using Platform.MailboxService;

namespace MORV.Service;

/// <summary>Grants what is attached to a message. As one of the game's own calls it does so exactly once, even if a response is lost.</summary>
[Api(MAILBOX_API)]
internal sealed class MailCalls(Call call)
{
    public MORVMailboxResponse CollectMailMessage(CollectMailMessageRequest asked)
    {
        var mailbox = new Mailbox(call.Transaction, call.PlayerID);
        var row = mailbox.Find(asked.m_messageKey);
        Refusal.Unless(row is not null, MailboxServiceErrorCode.MessageUnreadable);

        var message = row.ToMessage(call.UtcNow);
        foreach (var gift in GiftAttachmentAdapter.GetAttachedGifts(message).Where(gift => gift.Quantity > 0))
            gift.Collect(call.Changes, MailboxGift.COLLECT_REASON);
        if (message.Attachments?.Exists(one => one.Action == GuildGift.ACTION) == true)
            new MailboxGift(GuildGift.MEMBER_REWARDS, 1).Collect(call.Changes, AccountingHelpers.GUILD_GIFT_MEMBER_REWARDS);
        mailbox.Empty(row);
        return new();
    }
}

/// <summary>Calls for developers.</summary>
[Api(PLAYER_DATA_SERVICE, Developer = true)]
internal sealed class MailConsoleCalls(Call call)
{
    public InventoryModifyingResponseMessage CSRTestAutomaticMail()
    {
        new Mailbox(call.Transaction, call.PlayerID).SendAutomaticTest();
        return new();
    }
}
