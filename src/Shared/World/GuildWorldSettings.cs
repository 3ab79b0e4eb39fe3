using Platform.Guilds;

namespace MORV.Shared;

/// <summary>The guilds that the inhabitants keep, and how much they do for whichever they are in.</summary>
[CreateETLObjectType("guildworldsettings")]
public sealed class GuildWorldSettings : TemplateObject
{
    public const string PATH = "world/guilds";

    /// <summary>From the weakest to the strongest: those nearest in strength sit together. Who is left over is in none.</summary>
    [ReorderableListField] public List<Seed> m_guilds = [];

    public int m_officersInEach;

    /// <summary>How many chores the diligent do on a day.</summary>
    public int m_choresADay;

    [ReorderableListField] public List<SKUAmount> m_choreRewards = [];

    /// <summary>How often the diligent attack on the ziggurat on a day.</summary>
    public int m_climbsADay;

    /// <summary>For each of its stages the part of an enemy's health that one of middling strength takes in a fight.</summary>
    public List<float> m_climbDamage = [];

    /// <summary>In minutes: so soon the first wants to join a guild that a player has founded.</summary>
    public int m_firstApplicantMinutes;

    /// <summary>How often somebody wants to join a player's guild, and how often somebody joins or leaves another.</summary>
    public float m_applicantsADay, m_movesADay;

    /// <summary>While so many wait at the door, nobody else comes.</summary>
    public int m_mostWaiting;

    /// <summary>When a guild's master has been away for so long, a member may take their place; later the service names one.</summary>
    public int m_daysUntilSeizable, m_daysUntilReplaced;

    /// <summary>What a team does to the guild's boss in one fight, from the weakest inhabitants to the strongest in even steps.</summary>
    public List<int> m_bossDamage = [];

    /// <param name="strength">From 0 to 100.</param>
    /// <param name="luck">From 0 to 99: the worst day brings a fifth less than the usual, the best a fifth more.</param>
    public long GetBossDamage(int strength, int luck)
    {
        if (m_bossDamage.Count < 2)
            return 0;
        var place = strength * (m_bossDamage.Count - 1) / (float)TeamMakerSettings.MAX_STRENGTH;
        var step = Math.Min((int)place, m_bossDamage.Count - 2);
        return (long)(float.Lerp(m_bossDamage[step], m_bossDamage[step + 1], place - step) * (0.8f + luck * 0.004f));
    }

    public override void Check(ContentReport report)
    {
        foreach (var guild in m_guilds.Where(guild => guild.m_members <= m_officersInEach))
            report.Error(this, nameof(m_guilds), $"{guild.m_name} needs more than {m_officersInEach} members");
        if (m_climbDamage.Count != 3)
            report.Error(this, nameof(m_climbDamage), "the ziggurat has three stages");
        if (m_guilds.Select(guild => guild.m_name.ToLowerInvariant()).Distinct().Count() < m_guilds.Count)
            report.Error(this, nameof(m_guilds), "two guilds have the same name");
    }

    /// <summary>A guild as it is when the world begins. Its texts are its founder's own words, like a player's.</summary>
    public sealed class Seed
    {
        public string m_name = "";
        public string m_description = "";
        public string m_messageOfTheDay = "";
        [TemplateIDField(Required = true)] public int m_bannerTID;
        public GuildRecruitmentStatus m_recruiting;
        public int m_members;

        /// <summary>Counted from 0.</summary>
        public int m_level;
    }
}
