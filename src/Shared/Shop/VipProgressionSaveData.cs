namespace MORV.Shared;

/// <summary>The player's VIP level. It is zero-based, and shown like that, too.</summary>
public sealed class VipProgressionSaveData : IProgressionSaveData
{
    private int m_level;
    private int m_xp;

    public int Level => m_level;
    public int LevelDisplay => m_level;
    public int XP => m_xp;

    public void SetLevel(int level) => m_level = level;

    public void SetXP(int xp) => m_xp = xp;

    public VipProgressionSaveData DeepCopy() => new() { m_level = m_level, m_xp = m_xp };
}
