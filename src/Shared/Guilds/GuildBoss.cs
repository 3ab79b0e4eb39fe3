namespace MORV.Shared;

/// <summary>What a beaten boss brings, from one getting up to the next.</summary>
public sealed class GuildBossFightLevelRewards
{
    public SKUAmount? m_boss;
    public SKUAmount? m_treasureEnemy;
}

/// <summary>How the guild boss looks from a level on.</summary>
public sealed class GuildBossGrowthStage
{
    public int m_level;

    /// <summary>Which place of the camera and which gathering of strength go with it, counted from 1.</summary>
    public int m_cameraStage = 1;
    public float m_sizeMult = 1;

    /// <summary>From the old size (0) to the new one (1), over seconds.</summary>
    public Curve? m_growthCurve;

    /// <summary>What the room turns into; 0: it stays.</summary>
    [TemplateIDField] public int m_renderState;
}
