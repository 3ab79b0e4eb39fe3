namespace MORV.Tests;

public sealed class DeeplinkTests
{
    [Theory]
    [InlineData("morv://OpenDungeonUI?TARGET=RotatingDungeon", true)]
    [InlineData("morv:opendungeonui?target=rotatingdungeon&TARGET=heroarena", true)] // the first of two targets counts
    [InlineData("morv://OpenDungeonUI?TARGET=RotatingDungeon?TARGET=x", true)]
    [InlineData("MORV://OpenDungeonUI?TARGET=RotatingDungeon", false)]
    [InlineData("morv://OpenDungeonUI", false)]
    [InlineData("morv://SomethingElse?TARGET=RotatingDungeon", false)]
    [InlineData("morv://", false)]
    public void A_link_leads_into_the_game_or_nowhere(string link, bool isFollowed)
    {
        using var game = new GameRig();
        game.Enter(new HomePhase());
        HyperlinkController.OpenURL(link);
        game.Rest();

        // The message says that the Cellars are still closed to a new player.
        Assert.Equal(isFollowed, UIManager.Instance.IsOpen<MessageBox>());
    }
}
