using Platform.Guilds;

namespace MORV.Shared;

// The texts of guild screens, mailbox messages and chat channels.
public sealed partial class GuildSettings
{
    [ReorderableListField] private readonly List<GuildErrorMessage> m_errorMessages = [];
    [ReorderableListField] private readonly List<GuildEventTypeMessage> m_eventMessages = [];

    /// <summary>The initial message of the day.</summary>
    private readonly LocalizationText m_guildDefaultMOTDText = new();

    // Joining and leaving.
    private readonly LocalizationText m_applyGuildRequestSentText = new();
    private readonly LocalizationText m_applyGuildRequestFailed = new();
    private readonly LocalizationText m_failedToJoinGuildText = new();
    private readonly LocalizationText m_kickedOutOfGuildText = new();
    private readonly LocalizationText m_confirmLeaveGuildText = new();

    /// <summary>The parameter TIME is the time left until the player can join another guild.</summary>
    private readonly LocalizationText m_awaitingCooldownText = new(), m_leaveGuildAreYouSureText = new();

    // Members and their roles.
    private readonly LocalizationText m_confirmDeleteMemberText = new();
    private readonly LocalizationText m_promoteToOfficerText = new();
    private readonly LocalizationText m_promoteToMasterText = new();
    private readonly LocalizationText m_demoteToMemberText = new();
    private readonly LocalizationText m_demoteToOfficerText = new();
    private readonly LocalizationText m_memberText = new();
    private readonly LocalizationText m_officerText = new();
    private readonly LocalizationText m_masterText = new();
    private readonly LocalizationText m_rejectDueToMasterAuthorityText = new();

    // Creating and renaming guilds, and the message of the day.
    private readonly LocalizationText m_failedToCreateGuildText = new();
    private readonly LocalizationText m_guildNameTakenText = new();
    private readonly LocalizationText m_invalidGuildNameText = new();
    private readonly LocalizationText m_bannerRequiredToCreateText = new();
    private readonly LocalizationText m_failedToSetMOTDText = new();
    private readonly LocalizationText m_invalidMOTDTextToSetText = new();

    // Guild activities.
    private readonly LocalizationText m_guildFeatureComingSoonText = new();
    private readonly LocalizationText m_zigguratUnlockText = new();
    private readonly LocalizationText m_InsufficientActivityPointsText = new();

    // Chat.
    private readonly LocalizationText m_failedToSendChatText = new();
    private readonly LocalizationText m_guildWeekCompleteText = new();

    /// <summary>With the parameter MEMBER.</summary>
    private readonly LocalizationText m_playerJoinedGuildAnnouncement = new(), m_playerLeftGuildAnnouncement = new();

    // The mailbox messages to members. The service only sends their names, and the game shows these texts.
    private readonly LocalizationText m_guildChestMailSubjectText = new();
    private readonly LocalizationText m_guildChestMailBodyText = new();
    private readonly LocalizationText m_guildBossMailSubjectText = new();
    private readonly LocalizationText m_guildBossMailBodyText = new();

    public IReadOnlyList<GuildErrorMessage> ErrorMessages => m_errorMessages;
    public IReadOnlyList<GuildEventTypeMessage> EventMessages => m_eventMessages;
    public LocalizationText GuildDefaultMOTDText => m_guildDefaultMOTDText;
    public LocalizationText ApplyGuildRequestSentText => m_applyGuildRequestSentText;
    public LocalizationText ApplyGuildRequestFailed => m_applyGuildRequestFailed;
    public LocalizationText FailedToJoinGuildText => m_failedToJoinGuildText;
    public LocalizationText KickedOutOfGuildText => m_kickedOutOfGuildText;
    public LocalizationText ConfirmLeaveGuildText => m_confirmLeaveGuildText;
    public LocalizationText AwaitingCooldownText => m_awaitingCooldownText;
    public LocalizationText LeaveGuildAreYouSureText => m_leaveGuildAreYouSureText;
    public LocalizationText ConfirmDeleteMemberText => m_confirmDeleteMemberText;
    public LocalizationText PromoteToOfficerText => m_promoteToOfficerText;
    public LocalizationText PromoteToMasterText => m_promoteToMasterText;
    public LocalizationText DemoteToMemberText => m_demoteToMemberText;
    public LocalizationText DemoteToOfficerText => m_demoteToOfficerText;
    public LocalizationText MemberText => m_memberText;
    public LocalizationText OfficerText => m_officerText;
    public LocalizationText MasterText => m_masterText;
    public LocalizationText RejectDueToMasterAuthorityText => m_rejectDueToMasterAuthorityText;
    public LocalizationText FailedToCreateGuildText => m_failedToCreateGuildText;
    public LocalizationText GuildNameTakenText => m_guildNameTakenText;
    public LocalizationText InvalidGuildNameText => m_invalidGuildNameText;
    public LocalizationText BannerRequiredToCreateText => m_bannerRequiredToCreateText;
    public LocalizationText FailedToSetMOTDText => m_failedToSetMOTDText;
    public LocalizationText InvalidMOTDTextToSetText => m_invalidMOTDTextToSetText;
    public LocalizationText GuildFeatureComingSoonText => m_guildFeatureComingSoonText;
    public LocalizationText ZigguratUnlockText => m_zigguratUnlockText;
    public LocalizationText InsufficientActivityPoints => m_InsufficientActivityPointsText;
    public LocalizationText FailedToSendChatText => m_failedToSendChatText;
    public LocalizationText GuildWeekCompleteText => m_guildWeekCompleteText;
    public LocalizationText PlayerJoinedGuildAnnouncement => m_playerJoinedGuildAnnouncement;
    public LocalizationText PlayerLeftGuildAnnouncement => m_playerLeftGuildAnnouncement;
    public LocalizationText GuildChestMailSubjectText => m_guildChestMailSubjectText;
    public LocalizationText GuildChestMailBodyText => m_guildChestMailBodyText;
    public LocalizationText GuildBossMailSubjectText => m_guildBossMailSubjectText;
    public LocalizationText GuildBossMailBodyText => m_guildBossMailBodyText;
}

/// <summary>The message that players see for an error.</summary>
public sealed class GuildErrorMessage : AutoPropertyBase
{
    public GuildErrorCode m_errorCode;
    public LocalizationText m_errorMessage = new();
}

public sealed class GuildEventTypeMessage : AutoPropertyBase
{
    public GuildEventTypes m_eventType;
    public LocalizationText m_eventMessage = new();
}

/// <summary>The events that are reported in a guild's channel.</summary>
public enum GuildEventTypes { None, MemberJoined, Promotion, Demotion, Announcement, Donated }
