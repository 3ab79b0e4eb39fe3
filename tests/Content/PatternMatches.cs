namespace MORV.Tests;

/// <summary>
/// Makes sure that a rule that searches files by pattern still finds something. After a change in how these files are written, the rule
/// would otherwise always pass.
/// </summary>
internal sealed class PatternMatches
{
    private readonly Dictionary<string, int> m_found = [];

    /// <param name="way">How the file refers to what the rule looks for, such as "SetText(".</param>
    public void Count(string way) => m_found[way] = m_found.GetValueOrDefault(way) + 1;

    /// <param name="ways">The least number of finds for each way: about half of what there were when the rule was written.</param>
    public void AssertAtLeast(params (string Way, int Least)[] ways)
    {
        foreach (var (way, least) in ways)
        {
            var found = m_found.GetValueOrDefault(way);
            Assert.True(found >= least, $"{way} was found only {found} times: it must be written in another way now, which this rule doesn't recognise");
        }
    }
}
