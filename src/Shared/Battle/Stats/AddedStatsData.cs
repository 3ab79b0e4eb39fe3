namespace MORV.Shared;

/// <summary>A bonus to one stat that a game mode gives to the fighter at a certain position.</summary>
public sealed class AddedStatsData : SingleLineAutoProperty
{
    [TemplateIDField(typeof(StatTemplate), Required = true)] public int m_statTID;
    public float m_linearIncrease;

    /// <summary>0.25 means 25% more.</summary>
    public float m_multiplicativeIncrease;

    public AddedStatsData()
    {
    }

    public AddedStatsData(AddedStatsData other)
    {
        m_statTID = other.m_statTID;
        m_linearIncrease = other.m_linearIncrease;
        m_multiplicativeIncrease = other.m_multiplicativeIncrease;
    }

    public int StatTID => m_statTID;
    public float LinearIncrease => m_linearIncrease;
    public float MultiplicativeIncrease => m_multiplicativeIncrease;

    public void Combine(AddedStatsData? other)
    {
        m_linearIncrease += other?.m_linearIncrease ?? 0;
        m_multiplicativeIncrease += other?.m_multiplicativeIncrease ?? 0;
    }
}
