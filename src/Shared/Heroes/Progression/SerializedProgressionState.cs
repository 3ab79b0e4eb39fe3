namespace MORV.Shared;

/// <summary>An authored state of progress: how a hero or an item begins, or how strong an enemy is.</summary>
public class SerializedProgressionState : PolymorphicObject
{
    public int m_xp;
    public int m_level;
    public int m_itemRank;
    public int m_heroRank;
    [EnumFlag] public HeroRankFlags m_heroRankFlags;
}

public sealed class SerializedProgressionStateList : PolymorphicListBase<SerializedProgressionState>;
