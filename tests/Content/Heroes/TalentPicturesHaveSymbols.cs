namespace MORV.Tests;

/// <summary>A talent tree draws the icon that has the same name as the talent's picture. Without one, its button would be empty.</summary>
public sealed class TalentPicturesHaveSymbols : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var talents = content.All<TalentTreeTemplate>("talents").SelectMany(tree => tree.m_graph)
            .Select(node => content.Find<TalentTemplate>(node.m_talentTID)).OfType<TalentTemplate>().Distinct();
        foreach (var talent in talents)
        {
            var symbol = Path.GetFileName(content.Index.PathOf(talent.Appearance?.SpriteTID ?? 0));
            if (!content.Index.Has($"art/icons/{symbol}"))
                report.Error(talent, "m_appearance", $"use a picture with the name of an icon: there is none called \"{symbol}\"");
        }
    }
}
