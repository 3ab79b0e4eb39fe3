using Platform.UnitTestFramework.Tools;

namespace MORV.ExampleTests;

/// <summary>Shows how a test replaces a private member of a class.</summary>
public class MockExampleTests
{
    private readonly Battle m_battle = new();

    [Fact]
    public void TestFightWithoutMocks()
    {
        SetFighters(new Fighter(), new Fighter());
        Assert.True(m_battle.CanAFighterBeAttacked());
    }

    [Theory]
    [InlineData(false, false, false)]
    [InlineData(true, false, true)]
    [InlineData(false, true, true)]
    public void TestFightWithMocks(bool first, bool second, bool expected)
    {
        SetFighters(new FakeFighter(first), new FakeFighter(second));
        Assert.Equal(expected, m_battle.CanAFighterBeAttacked());
    }

    private void SetFighters(IFighter first, IFighter second)
    {
        UnitTestHelpers.SetVariable(m_battle, "m_fighter1", first);
        UnitTestHelpers.SetVariable(m_battle, "m_fighter2", second);
    }

    private sealed class FakeFighter(bool canAttack) : IFighter
    {
        public bool CanAttack() => canAttack;
    }
}
