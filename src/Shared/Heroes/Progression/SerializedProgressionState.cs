namespace MORV.Shared;

/// <summary>An authored state of progress: how a hero or an item begins, or how strong an enemy is.</summary>
public class SerializedProgressionState : PolymorphicObject
{
    public int m_xp;
    public int m_level;
    public int m_itemRank;
    public int m_heroRank;
    [EnumFlag] public HeroRankFlags m_heroRankFlags;

    public override void Check(ContentReport report)
    {
        if (m_level < 0)
            report.Error(this, nameof(m_level), "levels are counted from 0");
    }
}

public sealed class SerializedProgressionStateList : PolymorphicListBase<SerializedProgressionState>;
