namespace MORV.Client;

/// <summary>The light of a place. A colour that is left out is the theme's.</summary>
public sealed class EnvironmentRenderState : TemplateObject
{
    public Color? m_ambientColor, m_lightColor, m_skyColor;
    public Color m_fogColor;
    public float m_lightIntensity = 1;

    /// <summary>Turns lamp and window around the middle of the table, in degrees.</summary>
    public Vector3 m_lightRotation;

    /// <summary>Both 0: no fog.</summary>
    public float m_fogStart, m_fogEnd;

    public bool m_vignette = true;
}
