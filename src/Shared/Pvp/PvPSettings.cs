namespace MORV.Shared;

/// <summary>The tuning of the leagues.</summary>
public sealed class PvPSettings : TemplateObject
{
    public static readonly int DefaultTID = tid.Of("settings/pvp");

    /// <summary>From the first upwards.</summary>
    [TemplateIDField(typeof(PvPLeagueTemplate))] public List<int> m_leagueTIDs = [];
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_unlockRequirementsTID;

    /// <summary>Shows rank points.</summary>
    [TemplateIDField(typeof(PvPDescriptorTemplate))] public int m_eloDescriptorTID;

    /// <summary>The seconds after which new opponents are free.</summary>
    public double m_opponentListRefreshCooldown;

    /// <summary>For the teams that the service makes up. Their ids hold a place in this list, so it may only grow.</summary>
    public List<LocalizationText> m_opponentNames = [];
}

/// <summary>One league.</summary>
public sealed class PvPLeagueTemplate : TemplateObject
{
    public AppearanceComponent? m_appearance;
    public List<SKUAmount> m_oneTimeRewards = [];

    /// <summary>At the end of every season.</summary>
    public List<SKUAmount> m_repeatingRewards = [];
}
