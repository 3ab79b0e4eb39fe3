namespace MORV.Shared;

/// <summary>Shows that a goblin of the lagoon occupies the tile.</summary>
public sealed class LootLagoonGoblinDisplayType : AnimatedFaceOffDisplayType
{
    /// <summary>The goblin's index in the lagoon's list.</summary>
    public int m_goblinIndex;
}
