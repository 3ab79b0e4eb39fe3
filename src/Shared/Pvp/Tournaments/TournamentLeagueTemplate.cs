namespace MORV.Shared;

/// <summary>A league of a tournament, with its rewards and the number of trophies needed to reach it.</summary>
[DataSheetObject(AllFields = true)]
[CreateETLObjectType("tournamentleague")]
public sealed class TournamentLeagueTemplate : TemplateObject, IHasAppearance
{
    private readonly AppearanceComponent? m_appearance;
    private readonly long m_minTrophies;

    /// <summary>For players who reach the league for the first time. They can get these once for each host.</summary>
    [ReorderableListField] private readonly List<SKUAmount> m_oneTimeRewards = [];

    /// <summary>For players who are in the league when the host's tournament ends.</summary>
    [ReorderableListField] private readonly List<SKUAmount> m_eventEndRewards = [];

    private readonly TournamentTeamGenerator m_teamGenerator = new();

    // The equipment of generated teams. Each item must have one of these descriptors.
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly List<int> m_gearDescriptorTIDs = [];
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly List<int> m_dieDescriptorTIDs = [];

    public long MinTrophies => m_minTrophies;
    public IReadOnlyList<SKUAmount> OneTimeRewards => m_oneTimeRewards;
    public IReadOnlyList<SKUAmount> EventEndRewards => m_eventEndRewards;
    public TournamentTeamGenerator TeamGenerator => m_teamGenerator;
    public IReadOnlyList<int> GearDescriptorTIDs => m_gearDescriptorTIDs;
    public IReadOnlyList<int> DieDescriptorTIDs => m_dieDescriptorTIDs;
    public AppearanceComponent? Appearance => m_appearance;
    public int SpriteTID => m_appearance?.SpriteTID ?? tid.NULL;
}
