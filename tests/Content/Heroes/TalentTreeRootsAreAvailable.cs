namespace MORV.Tests;

/// <summary>The root of a talent tree is always available. A tier talent there would close the whole tree once its limit is reached.</summary>
public sealed class TalentTreeRootsAreAvailable : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var session = new GameSession(new AssetLoader(content), TimeProvider.System);
        foreach (var tree in content.All<TalentTreeTemplate>("talents"))
        {
            if (content.Find<TalentTemplate>(tree.GetNode(0)?.m_talentTID ?? 0)?.GetTier(session) is not null)
                report.Error(tree, nameof(tree.m_graph), "node 0 must not be a tier talent");
        }
    }
}
