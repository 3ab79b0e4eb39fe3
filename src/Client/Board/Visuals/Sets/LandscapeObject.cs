namespace MORV.Client;

/// <summary>One of the things of a <see cref="Landscape"/> as an object of its own, so that it can be shown and hidden.</summary>
public sealed class LandscapeObject : Component
{
    [FromLayout] private readonly string m_letter = "t";
    [FromLayout] private readonly float m_size = 1;
    [FromLayout] private readonly int m_luck;
    [FromLayout] private readonly List<string> m_roofs = ["madder"];

    protected override void OnCreated()
    {
        var landscape = new Landscape(m_size) { Roofs = m_roofs };
        landscape.AddObjects(m_letter[0], Vector3.Zero, m_luck);
        landscape.Show(Owner);
    }
}
