namespace MORV.Shared;

/// <summary>A factor for a drain of initiative.</summary>
public sealed class DamageInitiativeData(float coeff) : EventData
{
    public float Coeff => coeff;

    public override EventData Clone() => new DamageInitiativeData(coeff);
}
