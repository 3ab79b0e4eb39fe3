namespace MORV.Shared;

/// <summary>A predefined state of progress, such as the initial state of a hero or an item, or the strength of an enemy.</summary>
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
            report.Error(this, nameof(m_level), "must be at least 0");
    }
}

public sealed class SerializedProgressionStateList : PolymorphicListBase<SerializedProgressionState>;
