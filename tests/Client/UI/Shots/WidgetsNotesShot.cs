namespace MORV.Tests;

public sealed class WidgetsNotesShot : WidgetSheet
{
    protected override void Fill()
    {
        Row("Notes: pointing to the sides · with one answer · with two, pointing from the corners");
        Note(false, false, DialogArrow.UP | DialogArrow.DOWN | DialogArrow.LEFT | DialogArrow.RIGHT);
        Note(true, false, DialogArrow.NONE);
        Note(true, true, DialogArrow.UPLEFT | DialogArrow.UPRIGHT | DialogArrow.DOWNLEFT | DialogArrow.DOWNRIGHT);

        Row("Waiting within a part: clicks kept away · clicks pass · a purchase by number");
        foreach (var modal in new[] { true, false })
        {
            var part = Cell(360, 240);
            part.Add<Image>().Style = "panel";
            LoadingOverlay.Push(modal, part, nameof(WidgetsNotesShot));
        }
        Shrink(BuyMultipleUI.OpenUI());
    }

    private void Note(bool accept, bool cancel, DialogArrow arrows) =>
        AssetFactory.Instance.InstantiateAsset(TestContent.Id("screens/UI/DialogPopup"), Cell(380, 200))!.Get<DialogPopup>()!
            .InitDialog("CURRENCY_RENOWN_DESC", accept, cancel, arrows);
}
