namespace MORV.Shared;

/// <summary>The messages that the service sends to players.</summary>
[CreateETLObjectType("mailsettings")]
public sealed class MailSettings : TemplateObject
{
    public static readonly int DefaultTID = tid.Of("settings/mail");

    /// <summary>Messages that are sent automatically, once each.</summary>
    [TemplateIDField(typeof(MailTemplate))] public List<int> m_letterTIDs = [];

    /// <summary>How many messages from other players fit into a mailbox.</summary>
    public int m_mostFromPlayers = 50;

    /// <summary>Sent when somebody invites the player to be their friend.</summary>
    [TemplateIDField(typeof(MailTemplate), Required = true)] public int m_friendAsksTID;

    /// <summary>Sent when somebody has declined the player's invitation.</summary>
    [TemplateIDField(typeof(MailTemplate), Required = true)] public int m_friendDeclinesTID;

    /// <summary>Sent when a guild invites the player.</summary>
    [TemplateIDField(typeof(MailTemplate), Required = true)] public int m_guildAsksTID;

    /// <summary>Sent when somebody wants to join the player's guild, has joined it, or has left it.</summary>
    [TemplateIDField(typeof(MailTemplate), Required = true)] public int m_guildKnockTID, m_guildJoinedTID, m_guildLeftTID;

    /// <summary>Sent when items were put into storage because the inventory was full.</summary>
    [TemplateIDField(typeof(MailTemplate), Required = true)] public int m_lostPropertyTID;

    /// <summary>Sent after the save was damaged and has been restored from a copy.</summary>
    [TemplateIDField(typeof(MailTemplate), Required = true)] public int m_weWereClosedTID;

    /// <summary>Contains the rewards of a league season that weren't collected in time.</summary>
    [TemplateIDField(typeof(MailTemplate), Required = true)] public int m_leagueResultsTID;

    /// <summary>Contains the rewards of a tournament that weren't collected in time.</summary>
    [TemplateIDField(typeof(MailTemplate), Required = true)] public int m_tournamentResultsTID;

    /// <summary>Contains the rewards of an event or a round of goals that weren't collected before the next one began.</summary>
    [TemplateIDField(typeof(MailTemplate), Required = true)] public int m_leftBehindTID;

    /// <summary>Sent when a developer tests automatic messages.</summary>
    [TemplateIDField(typeof(MailTemplate), Required = true)] public int m_automaticTestTID;
}
