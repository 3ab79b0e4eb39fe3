namespace MORV.Client;

/// <summary>Fills the same gap of several labels, each with a value of its own.</summary>
public sealed class MadlibHelper : Component
{
    /// <summary>With or without its dollar signs.</summary>
    private readonly string m_madlibArg = "$NAME$";

    private readonly List<Label> m_textsToFill = [];

    /// <summary>In order. Labels and values that have no partner are left alone.</summary>
    public void FillMadlibs<T>(IEnumerable<T> values)
    {
        foreach (var (label, value) in m_textsToFill.Zip(values))
            label.SetMadlibArgs(m_madlibArg.Trim('$'), value);
    }
}
