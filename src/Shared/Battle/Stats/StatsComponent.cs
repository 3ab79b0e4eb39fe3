namespace MORV.Shared;

/// <summary>Defines a fighter's base stats: shared tables, and the fighter's own factors for them.</summary>
public sealed class StatsComponent : PolymorphicObject
{
    public enum EvaluatorType { Player, Enemy }

    [TemplateIDField(typeof(StatEvaluatorTemplate))] public int m_playerEvaluatorTID;
    [TemplateIDField(typeof(StatEvaluatorTemplate))] public int m_enemyEvaluatorTID;

    /// <summary>The factors in the order of the mapping. Missing ones count as 1.</summary>
    public List<float> m_statAdjustments = [];

    /// <summary>Whether the fighter stays alive when its health falls below 0.</summary>
    public bool m_immortal;

    public StatEvaluatorTemplate? GetStatsEvaluator(AssetLoader loader, EvaluatorType type) =>
        (type == EvaluatorType.Enemy ? loader.LoadAsset<StatEvaluatorTemplate>(m_enemyEvaluatorTID) : null)
        ?? loader.LoadAsset<StatEvaluatorTemplate>(m_playerEvaluatorTID);

    public float GetStatAdjustment(int index) => index >= 0 && index < m_statAdjustments.Count ? m_statAdjustments[index] : 1;
}
