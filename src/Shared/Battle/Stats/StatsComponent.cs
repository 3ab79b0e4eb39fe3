namespace MORV.Shared;

/// <summary>Where a fighter's base stats come from: the common tables, and its own factors on them.</summary>
public sealed class StatsComponent : PolymorphicObject
{
    public enum EvaluatorType { Player, Enemy }

    [TemplateIDField(typeof(StatEvaluatorTemplate))] public int m_playerEvaluatorTID;
    [TemplateIDField(typeof(StatEvaluatorTemplate))] public int m_enemyEvaluatorTID;

    /// <summary>Factors in the order of the mapping; those left out are 1.</summary>
    public List<float> m_statAdjustments = [];

    /// <summary>Health may fall below 0 while the fighter stays alive.</summary>
    public bool m_immortal;

    public StatEvaluatorTemplate? GetStatsEvaluator(AssetLoader loader, EvaluatorType type) =>
        (type == EvaluatorType.Enemy ? loader.LoadAsset<StatEvaluatorTemplate>(m_enemyEvaluatorTID) : null)
        ?? loader.LoadAsset<StatEvaluatorTemplate>(m_playerEvaluatorTID);

    public float GetStatAdjustment(int index) => index >= 0 && index < m_statAdjustments.Count ? m_statAdjustments[index] : 1;
}
