namespace MORV.Tests;

public sealed class WidgetsTooltipsShot : WidgetSheet
{
    private const string NAME = "CURRENCY_RENOWN_NAME", DESCRIPTION = "CURRENCY_RENOWN_DESC";

    protected override void Fill()
    {
        Row("Bubbles: turned round and moved in at the window's edge · one sentence");
        var atTheEdge = Chip(Cell(120, 30), DESCRIPTION);
        var plain = Chip(Cell(700, 30), null);
        Row("");
        Cell(10, 110);
        Row("A bubble with name and description · a card");
        var whole = Chip(Cell(420, 300), DESCRIPTION);
        var emitter = SampleTooltip.Add(Cell(420, 300), new AppearanceComponent { Name = NAME, Desc = DESCRIPTION }.With("m_spriteTID", Renown.UISpriteTID));

        Row("Badges: on · off");
        foreach (var isOn in new[] { true, false })
        {
            var button = Add<ButtonObjects>("screens/UI/ButtonObjects");
            button.SetCaption("UI_OK");
            var badge = Place<AlertItem>("screens/UI/AlertItem", button.Owner);
            badge.Owner.Box!.AnchoredPosition = new(104, 26);
            badge.ShowAlert(badge.Owner.Find("seal")!.Box, isOn);
        }

        Game.App.Run(0.1f);
        foreach (var area in new[] { atTheEdge, plain, whole })
            area.ShowTooltip();
        emitter.EmitTooltip();
    }

    private DescriptorTemplate Renown => Game.Session.Loader.Require<DescriptorTemplate>(MORVUISettings.Instance.PlayerXPDescriptorTID);

    private static T Place<T>(string layout, SceneObject parent) where T : class =>
        AssetFactory.Instance.InstantiateAsset(TestContent.Id(layout), parent)!.Get<T>()!;

    private TooltipArea Chip(SceneObject cell, string? description)
    {
        var chip = Place<DescriptorVisual>("screens/UI/DescriptorVisual", cell);
        chip.Initialize(Renown.UISpriteTID, NAME, description is null ? null : new(description));
        return chip.Owner.GetBelow<TooltipArea>()!;
    }
}
