namespace MORV.Shared;

/// <summary>A level and its experience, either of the player or of their VIP status.</summary>
public interface IProgressionSaveData
{
    int Level { get; }
    int LevelDisplay { get; }
    int XP { get; }

    void SetLevel(int level);
    void SetXP(int xp);
}

/// <summary>The player level.</summary>
public sealed class PlayerProgressionSaveData : IProgressionSaveData
{
    private int m_level;
    private int m_xp;

    public int Level => m_level;
    public int LevelDisplay => m_level + 1;
    public int XP => m_xp;

    public void SetLevel(int level) => m_level = level;

    public void SetXP(int xp) => m_xp = xp;

    public PlayerProgressionSaveData DeepCopy() => new() { m_level = m_level, m_xp = m_xp };
}
