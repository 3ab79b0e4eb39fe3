namespace MORV.Tests;

public sealed class WidgetsMetersShot : WidgetSheet
{
    private static int Mapping => TestContent.Id("progression/hero-common");

    protected override void Fill()
    {
        Row("Meters: empty · partly filled · full");
        foreach (var count in new[] { 0, 4, 10 })
            Add<Meter>("screens/UI/Meter").SetMeter(count, 10);

        Row("With numbers: none · on its way · the best");
        foreach (var (value, delay) in new[] { (0L, 0), (900_000L, 0.75f), (1_200_000L, 0) })
        {
            var bar = Add<StatBar>("screens/Battle/StatBar");
            bar.Initialize(value, 1_200_000);
            bar.After(delay, bar.Fill);
        }

        Row("Experience: within a level · at the last");
        var levels = ProgressionMappingTemplate.GetCostTable(Mapping, ProgressionType.Level, Game.Session.Loader)!;
        foreach (var level in new[] { 4, levels.ProgressCount - 1 })
        {
            var xp = XPAnimationHelper.GetXPForProgress(levels, level) + 30;
            Add<XPProgressionVisual>("screens/UI/XPProgressionVisual").Initialize(new(xp, level, 0, 0), Mapping);
        }

        Row("A level in words · with the next · as marks, with two to come · all of them", spacing: 60);
        foreach (var showsNext in new[] { false, true })
        {
            var text = Add<TextProgressionVisual>("screens/UI/TextProgressionVisual");
            text.Initialize(new() { m_level = 4 }, Mapping, new() { m_level = 7 });
            text.ShowUpgrade(showsNext);
        }

        Add<ObjectsProgressionVisual>("screens/UI/ObjectsProgressionVisual").Initialize(new() { m_level = 2 }, Mapping, new() { m_level = 4 });
        Add<ObjectsProgressionVisual>("screens/UI/ObjectsProgressionVisual").Initialize(new() { m_level = levels.ProgressCount - 1 }, Mapping);

        Row("Float texts: a gain · a critical hit · with a picture");
        var places = new[] { Cell(200, 110), Cell(200, 110), Cell(200, 110) };
        Row("Rewards on their way: as pictures · as tiles");
        var chest = Cell(80, 200);
        Cell(700, 200);
        var counter = Cell(80, 200);
        var bag = Cell(200, 200);
        chest.Add<Image>().Style = "well";
        Ui.LayoutNow();
        Float("gain", places[0], 0);
        Float("battle/critical-damage", places[1], 0);
        Float("battle/heal", places[2], CurrencyHelpers.GetSpriteTIDForCurrency(AccountingHelpers.DICEROLLS_CURRENCY));
        SKUTravel.RegisterFallbackCurrencyTravelTarget(counter);
        SKUTravel.RegisterFallbackItemTravelTarget(bag);
        Send(AccountingHelpers.GOLD_CURRENCY, 5, chest, 0.3f);
        Send(Game.Session.Combatants.First().GetTemplate(Game.Session.Loader)!.m_associatedCurrency!, 1, places[2], 0.5f);
    }

    // Delayed, so that all of them are in the air when the picture is taken.
    private static void Float(string layout, SceneObject place, int iconTID) => FloatTextManager.Instance.After(0.6f, () =>
    {
        var id = TestContent.Id($"float-texts/{layout}");
        FloatTextUI.OpenUI(id, CameraHelpers.CameraOf(place), new(0, -40), place, CombatPlaySpeed.OneX, MadlibBlock.With("AMT", 1250), iconTID)!
            .Owner.SetParent(UICanvas.GetUICanvas(SKUTravel.CANVAS)!.Owner);
    });

    private void Send(string sku, int amount, SceneObject origin, float after) =>
        FloatTextManager.Instance.After(after, () => Game.Session.GetCurrencyTemplate(sku)!.StartTravelEffect("sheet", origin, amount));
}
