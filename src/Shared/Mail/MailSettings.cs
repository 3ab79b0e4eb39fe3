namespace MORV.Shared;

/// <summary>What the service writes to players.</summary>
[CreateETLObjectType("mailsettings")]
public sealed class MailSettings : TemplateObject
{
    public static readonly int DefaultTID = tid.Of("settings/mail");

    /// <summary>Those that come by themselves. Each comes once.</summary>
    [TemplateIDField(typeof(MailTemplate))] public List<int> m_letterTIDs = [];

    /// <summary>How many letters from other players a mailbox takes.</summary>
    public int m_mostFromPlayers = 50;

    /// <summary>Somebody has asked to be the player's friend.</summary>
    [TemplateIDField(typeof(MailTemplate), Required = true)] public int m_friendAsksTID;

    /// <summary>Somebody whom the player has asked doesn't want to.</summary>
    [TemplateIDField(typeof(MailTemplate), Required = true)] public int m_friendDeclinesTID;

    /// <summary>A guild would like to have the player.</summary>
    [TemplateIDField(typeof(MailTemplate), Required = true)] public int m_guildAsksTID;

    /// <summary>Somebody wants to join the player's guild, has joined it, or has left.</summary>
    [TemplateIDField(typeof(MailTemplate), Required = true)] public int m_guildKnockTID, m_guildJoinedTID, m_guildLeftTID;

    /// <summary>Something lies in storage, since the bag was full.</summary>
    [TemplateIDField(typeof(MailTemplate), Required = true)] public int m_lostPropertyTID;

    /// <summary>The game was damaged, and goes on from a copy.</summary>
    [TemplateIDField(typeof(MailTemplate), Required = true)] public int m_weWereClosedTID;

    /// <summary>The rewards of a league's season that weren't collected in time.</summary>
    [TemplateIDField(typeof(MailTemplate), Required = true)] public int m_leagueResultsTID;

    /// <summary>The same for a host's tournament.</summary>
    [TemplateIDField(typeof(MailTemplate), Required = true)] public int m_tournamentResultsTID;

    /// <summary>The same for an event, or a round of goals, that has begun anew since.</summary>
    [TemplateIDField(typeof(MailTemplate), Required = true)] public int m_leftBehindTID;

    /// <summary>A developer tries out the automatic messages.</summary>
    [TemplateIDField(typeof(MailTemplate), Required = true)] public int m_automaticTestTID;
}
