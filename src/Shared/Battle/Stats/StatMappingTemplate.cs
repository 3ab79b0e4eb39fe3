namespace MORV.Shared;

/// <summary>A list of stats. Evaluators and screens use its order.</summary>
[CreateETLObjectType("statmapping")]
public sealed class StatMappingTemplate : TemplateObject
{
    [TemplateIDField(typeof(StatTemplate))] public List<int> m_statTIDs = [];

    public IReadOnlyList<int> StatList => m_statTIDs;

    public int GetIndexForStatTID(int statTID) => statTID == 0 ? -1 : m_statTIDs.IndexOf(statTID);

    public float GetStatValue(StatEvaluatorTemplate? evaluator, int statTID, ProgressionSaveData? progression)
    {
        var index = GetIndexForStatTID(statTID);
        return evaluator is null || index < 0 ? 0 : evaluator.GetStatValue(index, progression, null);
    }
}
