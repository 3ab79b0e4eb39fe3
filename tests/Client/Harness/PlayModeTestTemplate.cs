namespace MORV.Tests;

/// <summary>A sample for classes of play mode tests, to be copied.</summary>
[Trait("Category", "My Category")]
public sealed class PlayModeTestTemplate() : MORVPlayModeTestFixture(TIME_SCALE)
{
    private const float TIME_SCALE = 2;

    [Fact(DisplayName = "My description of this test.")]
    public void Test()
    {
        LoadMainSceneAndOpenHomeUI();
        Assert.True(UIManager.Instance.IsOpen<HomeUI>());
    }
}
