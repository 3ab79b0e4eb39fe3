using Platform.UnitTestFramework;
using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

public sealed class FixtureTests : IDisposable
{
    private readonly GameRig m_game = new();

    [Flags]
    public enum Lid { None = 0, Open = 1, Locked = 4 }

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_game_finds_a_fake_template_until_it_is_taken_away()
    {
        var first = UnitTestHelpers.GetFakeTemplate<DescriptorTemplate>()!;
        Assert.Same(first, m_game.Session.Loader.LoadAsset<DescriptorTemplate>(first.TID));
        Assert.Null(UnitTestHelpers.GetFakeTemplate<DescriptorTemplate>(first.TID));
        Assert.Null(UnitTestHelpers.GetFakeUIScreen(first.TID));

        UnitTestHelpers.FinalCleanUp();
        Assert.True(AssetCacher.Instance.IsAssetCached(first.TID));
        ResultsCallbacks.RunFinished();
        Assert.False(AssetCacher.Instance.IsAssetCached(first.TID));
    }

    [Fact]
    public void A_fake_screen_is_opened_by_its_id()
    {
        var screen = UnitTestHelpers.GetFakeUIScreen()!;
        Assert.StartsWith("UnitTest-Automatic-Prefab-", screen.Owner.Name);
        Assert.Same(screen, UIManager.Instance.OpenUI(screen.TID));

        UnitTestHelpers.RemoveFakeUIScreen(screen.TID);
        Assert.Null(UIManager.Instance.OpenUI(screen.TID));
    }

    [Theory]
    [InlineData(5, true, "None, Open, Locked")]
    [InlineData(5, false, null)]
    [InlineData(4, false, "Locked")]
    public void An_enumeration_is_written_by_its_members(int value, bool isBitwise, string? text) =>
        Assert.Equal(text, UnitTestHelpers.EnumToString((Lid)value, isBitwise));

    [Fact]
    public void A_nested_class_is_found_only_by_its_full_path()
    {
        Assert.Equal("AssetCacherInfo", UnitTestHelpers.GetClassType("Client", null, "AssetCacher.AssetCacherInfo")?.Name);
        Assert.Null(UnitTestHelpers.GetClassType("Client", null, "AssetCacherInfo"));
        Assert.Equal(typeof(Lid), UnitTestHelpers.GetEnumType(GetType(), "MORV.Tests", "FixtureTests.Lid"));
        Assert.Null(UnitTestHelpers.GetEnumType(GetType(), "MORV.Tests", "FixtureTests[Lid]"));
    }
}
