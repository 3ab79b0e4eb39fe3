namespace MORV.Shared;

/// <summary>A league of a tournament, with its rewards and the number of trophies needed to reach it.</summary>
[DataSheetObject(AllFields = true)]
[CreateETLObjectType("tournamentleague")]
public sealed class TournamentLeagueTemplate : TemplateObject, IHasAppearance
{
    public AppearanceComponent? m_appearance;
    public long m_minTrophies;

    /// <summary>For players who reach the league for the first time. They can get these once for each host.</summary>
    [ReorderableListField] public List<SKUAmount> m_oneTimeRewards = [];

    /// <summary>For players who are in the league when the host's tournament ends.</summary>
    [ReorderableListField] public List<SKUAmount> m_eventEndRewards = [];

    public TournamentTeamGenerator m_teamGenerator = new();

    // The equipment of generated teams. Each item must have one of these descriptors.
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_gearDescriptorTIDs = [];
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_dieDescriptorTIDs = [];

    public AppearanceComponent? Appearance => m_appearance;
    public int SpriteTID => m_appearance?.SpriteTID ?? tid.NULL;
}
