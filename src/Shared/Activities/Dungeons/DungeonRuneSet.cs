namespace MORV.Shared;

/// <summary>The runes of the rotating dungeons in one week. Harder levels use more of them, in their order.</summary>
[CreateETLObjectType("dungeonruneset")]
public sealed class DungeonRuneSet : TemplateObject, IHasAppearance
{
    private readonly AppearanceComponent? m_apperance;
    [TemplateIDField(typeof(RuneTemplate), Required = true)] public List<int> m_runeTIDs = [];

    /// <summary>Heroes who do well against these runes.</summary>
    [TemplateIDField(typeof(RecommendedHeroSetTemplate))] private readonly int m_recommendedHeroesSetTID;

    public AppearanceComponent? Appearance => m_apperance;
    public IReadOnlyList<int> RuneTIDs => m_runeTIDs;
    public int RecommendedHeroesSetTID => m_recommendedHeroesSetTID;

    /// <summary>Appends the first <paramref name="runeCount"/> runes to a list.</summary>
    public void GetRunes(int runeCount, List<int> outRuneList) => outRuneList.AddRange(m_runeTIDs.Take(runeCount));

    /// <returns>-1 if the rune isn't in this set.</returns>
    public int GetRuneIndex(int runeTID) => m_runeTIDs.IndexOf(runeTID);
}
