namespace MORV.Tests;

/// <summary>A set that recommends the heroes of an element contains all of them, because that is what players are told.</summary>
public sealed class ElementSetsAreComplete : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var heroes = content.All<CombatantTemplate>("heroes");
        foreach (var element in content.All<ElementDescriptorTemplate>())
        {
            if (content.All<RecommendedHeroSetTemplate>().Find(set => set.DisplayName == element.DisplayName) is not { } set)
                continue;
            foreach (var hero in heroes.Where(hero => hero.DescriptorTIDs.Contains(element.TID) && !set.Heroes.Contains(hero.TID)))
                report.Error(set, "m_heroes", $"{hero.ContentPath} is missing");
        }
    }
}
