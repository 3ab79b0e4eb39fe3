namespace MORV.Shared;

/// <summary>The runes of one week in the rotating dungeons. The deeper a level, the more of them hold, in their order.</summary>
[CreateETLObjectType("dungeonruneset")]
public sealed class DungeonRuneSet : TemplateObject, IHasAppearance
{
    public AppearanceComponent? m_apperance;
    [TemplateIDField(typeof(RuneTemplate), Required = true)] public List<int> m_runeTIDs = [];

    /// <summary>Who does well against them.</summary>
    [TemplateIDField(typeof(RecommendedHeroSetTemplate))] public int m_recommendedHeroesSetTID;

    public AppearanceComponent? Appearance => m_apperance;
    public IReadOnlyList<int> RuneTIDs => m_runeTIDs;
    public int RecommendedHeroesSetTID => m_recommendedHeroesSetTID;

    /// <summary>Appends the first so many of its runes.</summary>
    public void GetRunes(int runeCount, List<int> outRuneList) => outRuneList.AddRange(m_runeTIDs.Take(runeCount));

    /// <returns>-1: it isn't one of them.</returns>
    public int GetRuneIndex(int runeTID) => m_runeTIDs.IndexOf(runeTID);
}
