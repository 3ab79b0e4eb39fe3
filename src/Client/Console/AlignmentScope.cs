namespace MORV.Client;

/// <summary>The text style of the developer overlays.</summary>
public sealed class GUIStyle
{
    public TextAlign Alignment { get; set; }
}

/// <summary>Changes the alignment of a style until it is disposed.</summary>
public sealed class AlignmentScope : IDisposable
{
    private readonly GUIStyle m_style;
    private readonly TextAlign m_prevAlignment;

    public AlignmentScope(GUIStyle style, TextAlign alignment)
    {
        m_style = style;
        m_prevAlignment = style.Alignment;
        style.Alignment = alignment;
    }

    public void Dispose() => m_style.Alignment = m_prevAlignment;
}
