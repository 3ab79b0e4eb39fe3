using Newtonsoft.Json.Linq;
using Platform.Mailbox;

namespace MORV.Tests;

/// <summary>A full mailbox, with a letter from a hero on top.</summary>
internal class MailShot : IShot
{
    /// <summary>Which letter is opened, counted from the top of the list; null for none.</summary>
    protected virtual int? Opened => 3;

    public void Show(GameRig game)
    {
        game.Arrange(call =>
        {
            var mailbox = new Mailbox(call.Transaction, call.PlayerID);
            mailbox.NotifyFriendInvitation();
            mailbox.NotifyProgressLost();
            mailbox.Send(TestContent.Id("mail/from-maud"));
            mailbox.Send(TestContent.Id("mail/lost-property"));
            mailbox.Send(Gift(MessageSubjects.GUILD_CHEST, ("ZL-MORV2-BASIC-1", 30), ("ZL-MORV2-GEAR-CANDLE-MACE-COMMON", 1)), daysKept: 2);
            mailbox.Send(Gift(MessageSubjects.ZIGGURAT_COMPLETE, ("ZL-MORV2-BASIC-1", 30), ("ZL-MORV2-BASIC-2", 100), ("ZL-MORV2-BASIC-3", 1), ("ZL-MORV2-BASIC-4", 5)), daysKept: 12);
            mailbox.Send(Gift(MessageSubjects.GUILD_BOSS_WON, ("ZL-MORV2-BOX-SILVER", 1)), daysKept: 12);
        });
        game.Enter(new HomePhase());
        MailboxManager.Instance.Init();
        game.RunUntil(() => MailboxManager.Instance.Mail.Count >= 8);
        game.Click("HomeUI/mail");
        if (Opened is { } letter)
            UiDriver.Click(UiDriver.Look().Where(sight => sight.IsControl && sight.Is("InboxUI/open")).ElementAt(letter));
        else
            UiDriver.Click("InboxUI/m_clearButton"); // which explains that nothing has been read yet
        game.App.Run(1);
    }

    private static Message Gift(string subject, params (string SKU, int Amount)[] gifts) => new()
    {
        Subject = subject,
        Icon = "guild",
        Attachments = [new("Gift", [new JObject(gifts.Select(gift => new JProperty(gift.SKU, gift.Amount)))])],
    };
}

internal sealed class UnopenedMailShot : MailShot
{
    protected override int? Opened => null;
}

internal sealed class EmptyLetterShot : MailShot
{
    protected override int? Opened => 4;
}

internal sealed class ManyGiftsShot : MailShot
{
    protected override int? Opened => 6;
}
