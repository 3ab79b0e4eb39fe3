namespace MORV.Client;

public enum GUISection { Background, Foreground, All }

/// <summary>Changes a colour of a developer overlay until it is disposed.</summary>
public sealed class ColorScope : IDisposable
{
    private readonly Overlay m_overlay;
    private readonly GUISection m_guiSection;
    private readonly Color m_prevColor;

    public ColorScope(Overlay overlay, Color color, GUISection section)
    {
        m_overlay = overlay;
        m_guiSection = section;
        m_prevColor = Swap(color);
    }

    public void Dispose() => Swap(m_prevColor);

    /// <returns>The previous colour.</returns>
    private Color Swap(Color color)
    {
        if (m_guiSection == GUISection.Background)
            (color, m_overlay.Background) = (m_overlay.Background, color);
        else if (m_guiSection == GUISection.Foreground)
            (color, m_overlay.Foreground) = (m_overlay.Foreground, color);
        else
            (color, m_overlay.Tint) = (m_overlay.Tint, color);
        return color;
    }
}
