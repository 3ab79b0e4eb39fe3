namespace MORV.Shared;

/// <summary>What one tile of a board remembers.</summary>
[Tagged]
public abstract class TileSaveData
{
    public int m_tileIndex;
}

public sealed class TieredTileSaveData : TileSaveData
{
    public int m_hitCount;
}

/// <summary>The tile that a randomized tile became when the board was laid.</summary>
public sealed class RandomizedTileSaveData : TileSaveData
{
    public int m_tileTID;
}

/// <summary>The tile that a game mode put in a proxy tile's place.</summary>
public sealed class ProxyTileSaveData : TileSaveData
{
    public int m_tileTID;
}
