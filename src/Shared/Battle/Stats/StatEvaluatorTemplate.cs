namespace MORV.Shared;

/// <summary>Returns the base values of stats at a certain level and rank. A stat is identified by its index in the mapping.</summary>
public abstract class StatEvaluatorTemplate : TemplateObject
{
    public abstract float GetStatValue(int mappingIndex, ProgressionSaveData? progressionState, ValueModification? modification);

    public abstract float GetStatRawValue(int mappingIndex, ProgressionSaveData? progressionState);
}
