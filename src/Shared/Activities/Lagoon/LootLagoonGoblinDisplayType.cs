namespace MORV.Shared;

/// <summary>A goblin of the lagoon holds the tile.</summary>
public sealed class LootLagoonGoblinDisplayType : AnimatedFaceOffDisplayType
{
    /// <summary>Its place in the lagoon's list.</summary>
    public int m_goblinIndex;
}
