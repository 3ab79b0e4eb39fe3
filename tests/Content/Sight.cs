namespace MORV.Tests;

/// <summary>For a rule that reads files by pattern: once they are written in another way, it would find nothing, and stay green for ever.</summary>
internal sealed class Sight
{
    private readonly Dictionary<string, int> m_found = [];

    /// <param name="way">How the file names what the rule looks at.</param>
    public void Found(string way) => m_found[way] = m_found.GetValueOrDefault(way) + 1;

    /// <param name="ways">Each with the least that there must be: about half of what there was when it was written down.</param>
    public void MustReach(params (string Way, int Least)[] ways)
    {
        foreach (var (way, least) in ways)
        {
            var found = m_found.GetValueOrDefault(way);
            Assert.True(found >= least, $"{way} was found {found} times: it is written in another way now, and this rule no longer sees it");
        }
    }
}
