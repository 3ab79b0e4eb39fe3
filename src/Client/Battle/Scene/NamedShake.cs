namespace MORV.Client;

/// <summary>A camera shake that a figure's animations start by name.</summary>
public sealed class NamedShake : Component
{
    [FromLayout] private readonly string m_name = "";
    [FromLayout] private readonly Curve? m_curveX, m_curveY, m_curveZ;
    [FromLayout] private readonly float m_duration;

    public bool HasName(string name) => m_name == name;

    public void Start(CameraShake? camera) => camera?.AddShake(m_curveX, m_curveY, m_curveZ, m_duration);
}
