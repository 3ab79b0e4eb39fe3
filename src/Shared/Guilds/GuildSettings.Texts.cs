using Platform.Guilds;

namespace MORV.Shared;

// The texts of guild screens, mailbox messages and chat channels.
public sealed partial class GuildSettings
{
    [ReorderableListField] public List<GuildErrorMessage> m_errorMessages = [];
    [ReorderableListField] public List<GuildEventTypeMessage> m_eventMessages = [];

    /// <summary>The initial message of the day.</summary>
    public LocalizationText m_guildDefaultMOTDText = new();

    // Joining and leaving.
    public LocalizationText m_applyGuildRequestSentText = new();
    public LocalizationText m_applyGuildRequestFailed = new();
    public LocalizationText m_failedToJoinGuildText = new();
    public LocalizationText m_kickedOutOfGuildText = new();
    public LocalizationText m_confirmLeaveGuildText = new();

    /// <summary>The parameter TIME is the time left until the player can join another guild.</summary>
    public LocalizationText m_awaitingCooldownText = new(), m_leaveGuildAreYouSureText = new();

    // Members and their roles.
    public LocalizationText m_confirmDeleteMemberText = new();
    public LocalizationText m_promoteToOfficerText = new();
    public LocalizationText m_promoteToMasterText = new();
    public LocalizationText m_demoteToMemberText = new();
    public LocalizationText m_demoteToOfficerText = new();
    public LocalizationText m_memberText = new();
    public LocalizationText m_officerText = new();
    public LocalizationText m_masterText = new();
    public LocalizationText m_rejectDueToMasterAuthorityText = new();

    // Creating and renaming guilds, and the message of the day.
    public LocalizationText m_failedToCreateGuildText = new();
    public LocalizationText m_guildNameTakenText = new();
    public LocalizationText m_invalidGuildNameText = new();
    public LocalizationText m_bannerRequiredToCreateText = new();
    public LocalizationText m_failedToSetMOTDText = new();
    public LocalizationText m_invalidMOTDTextToSetText = new();

    // Guild activities.
    public LocalizationText m_guildFeatureComingSoonText = new();
    public LocalizationText m_zigguratUnlockText = new();
    public LocalizationText m_InsufficientActivityPointsText = new();

    // Chat.
    public LocalizationText m_failedToSendChatText = new();
    public LocalizationText m_guildWeekCompleteText = new();

    /// <summary>With the parameter MEMBER.</summary>
    public LocalizationText m_playerJoinedGuildAnnouncement = new(), m_playerLeftGuildAnnouncement = new();

    // The mailbox messages to members. The service only sends their names, and the game shows these texts.
    public LocalizationText m_guildChestMailSubjectText = new();
    public LocalizationText m_guildChestMailBodyText = new();
    public LocalizationText m_guildBossMailSubjectText = new();
    public LocalizationText m_guildBossMailBodyText = new();
}

/// <summary>The message that players see for an error.</summary>
public sealed class GuildErrorMessage
{
    public GuildErrorCode m_errorCode;
    public LocalizationText m_errorMessage = new();
}

public sealed class GuildEventTypeMessage
{
    public GuildEventTypes m_eventType;
    public LocalizationText m_eventMessage = new();
}

/// <summary>The events that are reported in a guild's channel.</summary>
public enum GuildEventTypes { None, MemberJoined, Promotion, Demotion, Announcement, Donated }
