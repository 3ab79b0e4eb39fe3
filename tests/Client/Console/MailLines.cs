namespace MORV.Tests;

internal sealed class MailLines : ConsoleLines
{
    private const string SUBJECT = "$MAIL_WROTE_ITSELF";

    private static IEnumerable<MessageData> Mail => MailboxManager.Instance.Mail;

    public override IEnumerable<ConsoleLine> Lines(GameRig game)
    {
        yield return new("CSRTestAutomaticMail");
        game.RunUntil(() => Mail.Any(letter => letter.Subject == SUBJECT), atMost: 30);
        yield return new("ListMailboxMessages", Says: "\t\t\t\t ProductID: ZL-MORV2-BASIC-3 Amount: 1");
        yield return new($"ReadMailboxMessage {SUBJECT}", Says: $"Subject: {SUBJECT}");
        yield return new($"CollectMailboxMessage {SUBJECT}", Says: "ZL-MORV2-BASIC-3: 1");
        yield return new("DeleteMailboxMessage $MAIL_WELCOME", () => !Mail.Any(letter => letter.Subject == "$MAIL_WELCOME"));
    }
}
