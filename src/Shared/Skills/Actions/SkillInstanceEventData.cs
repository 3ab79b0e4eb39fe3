namespace MORV.Shared;

/// <summary>The values of the action that is running. They never change, so copies of a participant share them.</summary>
public sealed class SkillInstanceEventData(int statTID, float ignoreDefPerc, float percentage, float numericChange) : EventData
{
    public int StatTID => statTID;
    public float IgnoreDefPerc => ignoreDefPerc;
    public float Percentage => percentage;
    public float NumericChange => numericChange;
}
