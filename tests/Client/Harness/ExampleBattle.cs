namespace MORV.ExampleTests;

/// <summary>A participant of a <see cref="Battle"/>, which is a minimal example for tests with and without mocks.</summary>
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
