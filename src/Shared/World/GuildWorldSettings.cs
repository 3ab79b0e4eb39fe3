using Platform.Guilds;

namespace MORV.Shared;

/// <summary>The guilds of the inhabitants, and how much an inhabitant does for a guild.</summary>
[CreateETLObjectType("guildworldsettings")]
public sealed class GuildWorldSettings : TemplateObject
{
    public const string PATH = "world/guilds";

    /// <summary>From the weakest to the strongest. Inhabitants of similar strength share a guild; those who are left over have none.</summary>
    [ReorderableListField] public List<Seed> m_guilds = [];

    public int m_officersInEach;

    /// <summary>How many chores a diligent member does each day.</summary>
    public int m_choresADay;

    [ReorderableListField] public List<SKUAmount> m_choreRewards = [];

    /// <summary>How many times a diligent member attacks the ziggurat each day.</summary>
    public int m_climbsADay;

    /// <summary>For each stage of the ziggurat, the share of an enemy's health that a member of average strength takes in one fight.</summary>
    public List<float> m_climbDamage = [];

    /// <summary>How many minutes after a player has founded a guild the first inhabitant asks to join.</summary>
    public int m_firstApplicantMinutes;

    /// <summary>How many times a day somebody asks to join a player's guild.</summary>
    public float m_applicantsADay;

    /// <summary>How many times a day somebody joins or leaves another guild.</summary>
    public float m_movesADay;

    /// <summary>How many requests to join can be pending before nobody else asks.</summary>
    public int m_mostWaiting;

    /// <summary>How many days a guild's master must be away before a member may take over.</summary>
    public int m_daysUntilSeizable;

    /// <summary>How many days a guild's master must be away before the service appoints a new one.</summary>
    public int m_daysUntilReplaced;

    /// <summary>The damage that a team does to the guild boss in one fight, in even steps from the weakest inhabitants to the strongest.</summary>
    public List<int> m_bossDamage = [];

    /// <param name="strength">From 0 to 100.</param>
    /// <param name="luck">From 0 to 99: the worst luck gives a fifth less damage than usual, the best a fifth more.</param>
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
            report.Error(this, nameof(m_climbDamage), "needs 3 entries, one for each stage of the ziggurat");
        if (m_guilds.Select(guild => guild.m_name.ToLowerInvariant()).Distinct().Count() < m_guilds.Count)
            report.Error(this, nameof(m_guilds), "two guilds have the same name");
    }

    /// <summary>A guild as it is when the world is created. Its texts are its founder's own words, like those of a player's guild.</summary>
    public sealed class Seed : AutoPropertyBase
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
