namespace MORV.Client;

/// <summary>A kind of ground that the maps of a <see cref="BoardScenery"/> name by its letter.</summary>
public sealed class GroundKind : Component
{
    public readonly string m_letter = "";
    public readonly Color m_paint;

    /// <summary>A texture on the sheet of tiles.</summary>
    public readonly string m_print = "grain";

    /// <summary>Above the table. An ordinary road lies at 0.42.</summary>
    public readonly float m_height = 0.14f;

    public Plot Plot => new(m_height, m_paint, Tiles.Print(m_print));
}
