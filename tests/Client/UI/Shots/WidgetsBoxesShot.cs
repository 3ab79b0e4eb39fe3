namespace MORV.Tests;

public sealed class WidgetsBoxesShot : WidgetSheet
{
    protected override void Fill()
    {
        Row("One sentence · the service is away · play can't go on");
        Shrink(MessageBox.OK("CLOSED_JOURNEY"));
        Shrink(MessageBox.NetworkRetryCancel("START_LOGIN_UNSUCCESSFUL", null));
        Shrink(MessageBox.Quit());

        Row("To be switched off · keyword not typed · keyword typed");
        Shrink(DontShowAgainMessageBoxUI.OKCancel(null, null, "BAG_TAKE_PROMPT", null, icon: "swap"));
        foreach (var typed in new[] { "", "leave" })
        {
            var screen = AssetFactory.Instance.InstantiateAsset(TestContent.Id("screens/UI/TypeToConfirmUI"))!.Get<TypeToConfirmUI>()!;
            screen.Initialize("UI_LEAVE", "UI_LEAVE", "UI_TYPE_TO_CONFIRM", keywordMadlib: null, confirmed: null, cancelled: null);
            screen.Owner.GetBelow<TextField>()!.Text = typed;
            Shrink(screen);
        }
    }
}
