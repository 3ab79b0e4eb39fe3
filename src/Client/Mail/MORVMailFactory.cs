using Platform.Mailbox;

namespace MORV.Client;

/// <summary>A mail factory that also knows the messages of guilds and their events. Some of these have localised texts in the settings.</summary>
public sealed class MORVMailFactory : MailFactory
{
    public override IEnumerable<Func<Message, MessageData?>> ExtractionMethods => [ExtractMORVMessageData, .. base.ExtractionMethods];

    public override string GuildGiftMemberRewardsName => GuildGift.MEMBER_REWARDS;

    public MessageData? ExtractMORVMessageData(Message message) => message.Attachments?.FirstOrDefault()?.Action switch
    {
        "AcceptRequestToJoin" => new GuildAcceptRequestMessage(message),
        GiftAttachmentAdapter.ACTION_GIFT when message.Subject == MessageSubjects.ZIGGURAT_START => new ZigguratStartedMailMessage(message),
        GiftAttachmentAdapter.ACTION_GIFT => CreateFromSettings(message),
        _ => null,
    };

    /// <returns>Null if the settings have no text for the message, which is then shown as it was written.</returns>
    private static CustomerSupportMessage? CreateFromSettings(Message message)
    {
        var guild = Session.GuildSettings;
        var ziggurat = Session.ZigguratSettings;
        var (subject, body) = message.Subject switch
        {
            MessageSubjects.ZIGGURAT_STAGE_COMPLETE => (ziggurat.m_stageCompleteActivitySubject, ziggurat.m_stageCompleteActivityBody),
            MessageSubjects.ZIGGURAT_COMPLETE => (ziggurat.CompleteActivitySubject, ziggurat.CompleteActivityBody),
            MessageSubjects.ZIGGURAT_HIGHEST_DAMAGE => (ziggurat.HighestDmaageActivitySubject, ziggurat.HighestDmaageActivityBody),
            MessageSubjects.GUILD_CHEST => (guild.GuildChestMailSubjectText, guild.GuildChestMailBodyText),
            MessageSubjects.GUILD_BOSS_WON => (guild.GuildBossMailSubjectText, guild.GuildBossMailBodyText),
            _ => (null, null),
        };
        return subject.IsNullOrEmpty() || body.IsNullOrEmpty() ? null : new(message, $"${subject.SectionKey}", $"${body.SectionKey}");
    }
}
