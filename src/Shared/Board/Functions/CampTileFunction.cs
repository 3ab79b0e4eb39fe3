namespace MORV.Shared;

/// <summary>Heals the living heroes of a game mode in which wounds last.</summary>
public sealed class CampTileFunction : TileFunction
{
    /// <summary>A share of full health: 0.3 heals 30%.</summary>
    public float m_healPercent;
}
