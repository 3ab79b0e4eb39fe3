namespace MORV.Shared;

/// <summary>Adds up several evaluators, such as a table by level and one by rank.</summary>
[CreateETLObjectType("statevaluatorcollection")]
public sealed class StatEvaluatorCollectionTemplate : StatEvaluatorTemplate
{
    public List<StatEvaluatorTemplate?> m_evaluators = [];

    /// <summary>The modification is applied to each part, and again to the sum.</summary>
    public override float GetStatValue(int mappingIndex, ProgressionSaveData? progressionState, ValueModification? modification)
    {
        float sum = 0;
        foreach (var evaluator in m_evaluators)
            sum += evaluator?.GetStatValue(mappingIndex, progressionState, modification) ?? 0;
        return ValueModification.ModifyValue(modification, sum);
    }

    public override float GetStatRawValue(int mappingIndex, ProgressionSaveData? progressionState) =>
        m_evaluators.Aggregate(0f, (sum, evaluator) => sum + (evaluator?.GetStatRawValue(mappingIndex, progressionState) ?? 0));
}
