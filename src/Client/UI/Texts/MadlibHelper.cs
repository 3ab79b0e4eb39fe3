namespace MORV.Client;

/// <summary>Fills the same placeholder in several labels, each with a different value.</summary>
public sealed class MadlibHelper : Component
{
    /// <summary>The placeholder's name, with or without dollar signs.</summary>
    [FromLayout] private readonly string m_madlibArg = "$NAME$";

    [FromLayout] private readonly List<Label> m_textsToFill = [];

    /// <summary>Fills the labels in order. Surplus labels or values are ignored.</summary>
    public void FillMadlibs<T>(IEnumerable<T> values)
    {
        foreach (var (label, value) in m_textsToFill.Zip(values))
            label.SetMadlibArgs(m_madlibArg.Trim('$'), value);
    }
}
