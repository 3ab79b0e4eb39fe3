namespace MORV.Shared;

/// <summary>The values of the action that is being executed. Copies of a participant can share this object, because it is immutable.</summary>
public sealed class SkillInstanceEventData(int statTID, float ignoreDefPerc, float percentage, float numericChange) : EventData
{
    public int StatTID => statTID;
    public float IgnoreDefPerc => ignoreDefPerc;
    public float Percentage => percentage;
    public float NumericChange => numericChange;
}
