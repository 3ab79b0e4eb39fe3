namespace MORV.Client;

/// <summary>The lighting of a place. Colours that are left out are taken from the theme.</summary>
[CreateETLObjectType("environmentrenderstate")]
public sealed class EnvironmentRenderState : TemplateObject
{
    public Color? m_ambientColor, m_lightColor, m_skyColor;
    public Color m_fogColor;
    public float m_lightIntensity = 1;

    /// <summary>Rotates the lamp and the window around the centre of the table, in degrees.</summary>
    public Vector3 m_lightRotation;

    /// <summary>There is no fog if both are 0.</summary>
    public float m_fogStart, m_fogEnd;

    public bool m_vignette = true;

    /// <summary>Returns a blend of this lighting and another.</summary>
    /// <param name="t">The share of the other lighting, from 0 to 1.</param>
    public EnvironmentRenderState Lerp(EnvironmentRenderState other, float t) => new()
    {
        m_ambientColor = (m_ambientColor ?? Theme.Color("light.room")).Mix(other.m_ambientColor ?? Theme.Color("light.room"), t),
        m_lightColor = (m_lightColor ?? Theme.Color("light.lamp.color")).Mix(other.m_lightColor ?? Theme.Color("light.lamp.color"), t),
        m_skyColor = (m_skyColor ?? Theme.Color("night")).Mix(other.m_skyColor ?? Theme.Color("night"), t),
        m_fogColor = m_fogColor.Mix(other.m_fogColor, t),
        m_lightIntensity = float.Lerp(m_lightIntensity, other.m_lightIntensity, t),
        m_lightRotation = Vector3.Lerp(m_lightRotation, other.m_lightRotation, t),
        m_fogStart = float.Lerp(m_fogStart, other.m_fogStart, t),
        m_fogEnd = float.Lerp(m_fogEnd, other.m_fogEnd, t),
        m_vignette = t < 0.5f ? m_vignette : other.m_vignette
    };
}
