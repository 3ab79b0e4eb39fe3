namespace MORV.Client;

/// <summary>A kind of ground, which the maps of a <see cref="BoardScenery"/> refer to by its letter.</summary>
public sealed class GroundKind : Component
{
    [FromLayout] public readonly string m_letter = "";
    [FromLayout] public readonly Color m_paint;

    /// <summary>The name of a texture on the sheet of tiles.</summary>
    [FromLayout] public readonly string m_print = "grain";

    /// <summary>The height above the table. An ordinary road lies at 0.42.</summary>
    [FromLayout] public readonly float m_height = 0.14f;

    public Plot Plot => new(m_height, m_paint, Tiles.Print(m_print));
}
