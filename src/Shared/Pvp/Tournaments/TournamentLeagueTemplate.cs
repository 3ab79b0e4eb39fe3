namespace MORV.Shared;

/// <summary>One league of a tournament: from how many trophies on, and what it pays.</summary>
[DataSheetObject(AllFields = true)]
[CreateETLObjectType("tournamentleague")]
public sealed class TournamentLeagueTemplate : TemplateObject, IHasAppearance
{
    public AppearanceComponent? m_appearance;
    public long m_minTrophies;

    /// <summary>For who reaches it for the first time, at each host.</summary>
    [ReorderableListField] public List<SKUAmount> m_oneTimeRewards = [];

    /// <summary>For who is in it when a host closes.</summary>
    [ReorderableListField] public List<SKUAmount> m_eventEndRewards = [];

    public TournamentTeamGenerator m_teamGenerator = new();

    // What the made-up teams wear and throw: an item needs one of these descriptors.
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_gearDescriptorTIDs = [];
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_dieDescriptorTIDs = [];

    public AppearanceComponent? Appearance => m_appearance;
    public int SpriteTID => m_appearance?.SpriteTID ?? tid.NULL;
}
