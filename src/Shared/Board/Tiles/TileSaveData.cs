namespace MORV.Shared;

/// <summary>A saved record of one tile.</summary>
[Tagged]
public abstract class TileSaveData
{
    public int m_tileIndex;
}

public sealed class TieredTileSaveData : TileSaveData
{
    public int m_hitCount;
}

/// <summary>The tile that was chosen for a randomized tile when the board was set up.</summary>
public sealed class RandomizedTileSaveData : TileSaveData
{
    public int m_tileTID;
}

/// <summary>The tile with which a game mode has replaced a proxy tile.</summary>
public sealed class ProxyTileSaveData : TileSaveData
{
    public int m_tileTID;
}
