namespace MORV.Tests;

/// <summary>All bases, figures and effects of the token, and a hero at the highest rank.</summary>
internal sealed class WidgetsTokensShot : WidgetSheet
{
    protected override void Fill()
    {
        Row("Tokens", spacing: 0);
        Add("slate", "looks/models/thimble", "petals");
        Add("brass", "looks/models/gold-lamp", "chalk");
        Add("biscuit", "looks/models/pawn", "moths");
        Add("cork", "heroes/maud-lanternhand", "sparks", pose: 1);
        Game.App.Run(2);
    }

    private void Add(string tokenBase, string figure, string effect, int pose = 0) =>
        AssetFactory.Instance.InstantiateAsset(TestContent.Id("screens/Heroes/LookToken"), Cell(300, 420))!.Get<CharacterRenderPanel>()!.Initialize(
            TestContent.Id($"looks/bases/{tokenBase}"), pose, TestContent.Id(figure), TestContent.Id($"looks/effects/{effect}"));
}
