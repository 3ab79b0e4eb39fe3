namespace MORV.Shared;

/// <summary>A factor by which lost initiative is multiplied.</summary>
public sealed class DamageInitiativeData(float coeff) : EventData
{
    public float Coeff => coeff;

    public override EventData Clone() => new DamageInitiativeData(coeff);
}
