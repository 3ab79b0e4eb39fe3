using Platform.Mailbox;

namespace MORV.Service;

/// <summary>Sends the members of a guild the rewards from its ziggurat.</summary>
internal static class ZigguratMailer
{
    private static readonly int sm_consolationTID = tid.Of("mail/stair-consolation");

    /// <summary>Sends each member a ticket, which the game collects automatically.</summary>
    public static void SendStart(Transaction transaction, Guild guild, ZigguratSettings settings) =>
        SendToAll(transaction, guild, settings, MessageSubjects.ZIGGURAT_START, settings.m_startRewards, Message.AUTOMATIC_CATEGORY);

    public static void SendStage(Transaction transaction, Guild guild, ZigguratSettings settings, IReadOnlyList<SKUAmount> rewards) =>
        SendToAll(transaction, guild, settings, MessageSubjects.ZIGGURAT_STAGE_COMPLETE, rewards);

    /// <param name="bestID">The player who has done the most damage to the last enemy. They may have left the guild.</param>
    public static void SendComplete(Transaction transaction, Guild guild, ZigguratSettings settings, string? bestID)
    {
        SendToAll(transaction, guild, settings, MessageSubjects.ZIGGURAT_COMPLETE, settings.Stage3CompleteRewards);
        if (bestID is not null)
            Send(transaction, bestID, settings, MessageSubjects.ZIGGURAT_HIGHEST_DAMAGE, settings.Stage3HighestDamageRewards);
    }

    /// <summary>For a guild that hasn't completed the first stage.</summary>
    public static void SendConsolation(Transaction transaction, Guild guild, ZigguratSettings settings)
    {
        var letter = transaction.Catalogue.Loader.Require<MailTemplate>(sm_consolationTID);
        foreach (var member in guild.Members)
            new Mailbox(transaction, member.PlayerID).Send(letter.ToMessage(settings.ConsolationRewards), DaysKept(settings), sm_consolationTID);
    }

    private static void SendToAll(
        Transaction transaction, Guild guild, ZigguratSettings settings, string subject, IReadOnlyList<SKUAmount> rewards, string? category = null)
    {
        foreach (var member in guild.Members)
            Send(transaction, member.PlayerID, settings, subject, rewards, category);
    }

    private static void Send(
        Transaction transaction, string playerID, ZigguratSettings settings, string subject, IReadOnlyList<SKUAmount> rewards, string? category = null) =>
        new Mailbox(transaction, playerID).Send(
            new Message { Category = category, Subject = subject, Icon = "guild", Attachments = [GiftAttachmentAdapter.Wrap(rewards)] },
            DaysKept(settings));

    private static int DaysKept(ZigguratSettings settings) =>
        (int)Math.Ceiling(settings.RewardMailboxMessageTime / TimeHelpers.SECONDS_PER_DAY);
}
