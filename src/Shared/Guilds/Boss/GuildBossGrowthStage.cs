namespace MORV.Shared;

/// <summary>The appearance of the guild boss from a certain level on.</summary>
public sealed class GuildBossGrowthStage : AutoPropertyBase
{
    public int m_level;

    /// <summary>The camera view of the backdrop for this stage, counted from 1.</summary>
    public int m_cameraStage = 1;
    public float m_sizeMult = 1;

    /// <summary>The growth from the old size (0) to the new one (1), over time in seconds.</summary>
    public Curve? m_growthCurve;

    /// <summary>The render state that the scene changes to; 0 for no change.</summary>
    [TemplateIDField] public int m_renderState;
}
