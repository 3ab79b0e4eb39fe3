namespace MORV.Shared;

/// <summary>Heals the living heroes, in game modes in which they stay wounded.</summary>
public sealed class CampTileFunction : TileFunction
{
    /// <summary>The share of full health that is restored: 0.3 means 30%.</summary>
    public float m_healPercent;
}
