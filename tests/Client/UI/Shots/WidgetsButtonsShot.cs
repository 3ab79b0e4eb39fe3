namespace MORV.Tests;

public sealed class WidgetsButtonsShot : WidgetSheet
{
    protected override void Fill()
    {
        Row("Faces: initial · for the first time · on · off · at the top");
        Action<ButtonObjects>[] states =
        [
            button => button.SetInitialState(true), button => button.SetInitialInteractableState(true), _ => { },
            button => button.SetInteractable(false), button => button.SetMaxed(true),
        ];
        foreach (var state in states)
        {
            var button = Add<ButtonObjects>("screens/UI/ButtonObjects");
            button.SetCaption("SHEET_UPGRADE");
            state(button);
        }

        Row("With a price: within reach · too dear · off · at the top");
        foreach (var (amount, isOn, isMaxed) in new[] { (20, true, false), (99999, true, false), (99999, false, false), (0, true, true) })
        {
            var button = Add<CurrencyButtonObjects>("screens/Economy/CurrencyButtonObjects");
            button.Initialize("SHEET_UPGRADE", new(AccountingHelpers.GOLD_CURRENCY, amount), isOn);
            button.SetMaxed(isMaxed);
        }

        Row("Countdowns: days · hours · minutes · over");
        foreach (var seconds in new[] { 190000, 9000, 95, 0 })
            Add<CountdownTimer>("screens/UI/CountdownTimer").SetEndTime(Game.Session.UtcNow.AddSeconds(seconds));

        Row("Descriptors, and the elements");
        Add<DescriptorVisual>("screens/UI/DescriptorVisual").Initialize(TestContent.Id("descriptors/classes/warrior"));
        foreach (var element in new[] { "fire", "nature", "dark", "light", "water" })
            Add<ElementVisual>("screens/UI/ElementVisual").Initialize(TestContent.Id($"descriptors/elements/{element}"));

        Row("One reward: an amount · a range · more room");
        var gold = Game.Session.GetCurrencyTemplate(AccountingHelpers.GOLD_CURRENCY)!;
        Add<DisplayInfoVisual>("screens/UI/DisplayInfoVisual").Initialize(gold.CreateDisplayInfo(1200, BalanceDisplayType.On));
        Add<DisplayInfoVisual>("screens/UI/DisplayInfoVisual").Initialize(gold.CreateDisplayInfo(3, 5, BalanceDisplayType.On));
        Add<CapacityIncreaseEntry>("screens/Economy/CapacityIncreaseEntry").Initialize("ZL-MORV2-BASIC-3", 30, 35);
    }
}
