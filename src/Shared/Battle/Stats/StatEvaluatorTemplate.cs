namespace MORV.Shared;

/// <summary>Answers the base value of the stat at a place of a mapping, for a level and rank.</summary>
public abstract class StatEvaluatorTemplate : TemplateObject
{
    public abstract float GetStatValue(int mappingIndex, ProgressionSaveData? progressionState, ValueModification? modification);

    public abstract float GetStatRawValue(int mappingIndex, ProgressionSaveData? progressionState);
}
