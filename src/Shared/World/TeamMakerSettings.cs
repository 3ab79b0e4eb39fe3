namespace MORV.Shared;

/// <summary>What a computer-controlled team looks like, at each strength from 0 to 100.</summary>
[CreateETLObjectType("teammakersettings")]
public sealed class TeamMakerSettings : TemplateObject
{
    public const string PATH = "world/teams";
    public const int MAX_STRENGTH = 100;

    /// <summary>Each team has one of these healers.</summary>
    [TemplateIDField(typeof(CombatantTemplate))] public List<int> m_healerTIDs = [];

    /// <summary>In order of strength, from 0 to the greatest.</summary>
    [ReorderableListField] public List<Stage> m_stages = [];

    /// <summary>Returns the last stage that this strength has reached.</summary>
    public Stage StageAt(int strength) => m_stages.Last(stage => stage.m_strength <= strength);

    /// <summary>Returns a value of the stages, interpolated between two of them.</summary>
    public int ValueAt(int strength, Func<Stage, int> figure)
    {
        var reached = StageAt(strength);
        return m_stages.Find(stage => stage.m_strength > strength) is { } next
            ? figure(reached) + (figure(next) - figure(reached)) * (strength - reached.m_strength) / (next.m_strength - reached.m_strength)
            : figure(reached);
    }

    /// <summary>Returns the lowest strength at which heroes have reached the given level.</summary>
    public int StrengthAtHeroLevel(int level) =>
        Enumerable.Range(0, MAX_STRENGTH).FirstOrDefault(strength => ValueAt(strength, stage => stage.m_heroLevel) >= level, MAX_STRENGTH);

    public override void Check(ContentReport report)
    {
        if (m_stages is not [{ m_strength: 0 }, ..] || m_stages.Zip(m_stages.Skip(1)).Any(pair => pair.First.m_strength >= pair.Second.m_strength))
            report.Error(this, nameof(m_stages), "the first stage must have strength 0, and each further one more than the one before");
    }

    /// <summary>Levels and ranks count from 0.</summary>
    public sealed class Stage : AutoPropertyBase
    {
        public int m_strength;
        public int m_playerLevel;
        public int m_vipLevel;

        /// <summary>How many heroes the owner of a team of this strength has.</summary>
        public int m_heroCount;

        public int m_heroLevel;
        public int m_heroRank;
        public int m_skillLevel;
        public int m_itemLevel;

        /// <summary>The percentage of open slots that hold gear, or a better die than the original one.</summary>
        public int m_equippedShare;

        public bool m_passivesUnlocked;
        [TemplateIDField(typeof(RarityDescriptorTemplate), Required = true)] public int m_itemRarityTID;
        [TemplateIDField(typeof(RarityDescriptorTemplate))] public List<int> m_heroRarityTIDs = [];
    }
}
