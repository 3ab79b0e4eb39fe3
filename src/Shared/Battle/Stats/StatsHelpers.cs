namespace MORV.Shared;

/// <summary>Calculates a stat without items, talents and effects: the table's value times the fighter's own factor.</summary>
public static class StatsHelpers
{
    public static float GetBaseStatValue(
        StatsComponent? stats, StatMappingTemplate? mapping, StatEvaluatorTemplate? evaluator, int statTID, ProgressionSaveData? progress)
    {
        if (mapping is null)
            return 0;
        var adjustment = stats?.GetStatAdjustment(mapping.GetIndexForStatTID(statTID)) ?? 1;
        return adjustment * mapping.GetStatValue(evaluator, statTID, progress);
    }

    public static float GetBaseStatValue(
        GameSession session, CombatantTemplate? template, int statMappingTID, StatsComponent.EvaluatorType type, int statTID,
        ProgressionSaveData? progress)
    {
        if (template?.m_stats is not { } stats)
            return 0;
        var mapping = session.Loader.LoadAsset<StatMappingTemplate>(statMappingTID);
        return GetBaseStatValue(stats, mapping, stats.GetStatsEvaluator(session.Loader, type), statTID, progress);
    }
}
