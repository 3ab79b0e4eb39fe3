namespace MORV.ExampleTests;

/// <summary>Who takes part in a <see cref="Battle"/>, the smallest thing that can be tested with and without stand-ins.</summary>
public interface IFighter
{
    bool CanAttack();
}

public sealed class Fighter : IFighter
{
    public bool CanAttack() => true;
}

public sealed class Battle
{
    private readonly IFighter? m_fighter1 = null, m_fighter2 = null;

    public bool CanAFighterBeAttacked() => m_fighter1?.CanAttack() is true || m_fighter2?.CanAttack() is true;
}
