using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

[Trait("Category", "Board")]
public sealed class BoardTests() : MORVPlayModeTestFixture(TIME_SCALE)
{
    private const float TIME_SCALE = 3;

    [Fact(DisplayName = "Verifies TreasureCardUI presents at least one entry as a reward.")]
    public void TestTreasureCardPresentsRewards()
    {
        ResetAndLoadBoard(2146213730);
        MovePlayerToken(-6);

        Assert.NotEqual(0, UnitTestHelpers.GetVariable<int>(Await<TreasureCardUI>(), "m_displayInfoList.EntryCount"));
    }
}
