namespace MORV.Tests;

public sealed class WidgetsBoxesShot : WidgetSheet
{
    protected override void Fill()
    {
        Row("One sentence · yes or no · the service is away");
        Shrink(MessageBox.OK("CLOSED_JOURNEY"));
        Shrink(MessageBox.YesNo("ACCOUNT_DELETE_CONFIRM", null));
        Shrink(MessageBox.NetworkRetryCancel("START_LOGIN_UNSUCCESSFUL", null));

        Row("Play can't go on · to be switched off");
        Shrink(MessageBox.Quit());
        Shrink(DontShowAgainMessageBoxUI.OKCancel(null, null, "BAG_TAKE_PROMPT", null, icon: "swap"));

        Row("Keyword not typed · keyword typed");
        foreach (var typed in new[] { "", "leave" })
        {
            var screen = AssetFactory.Instance.InstantiateAsset(TestContent.Id("screens/UI/TypeToConfirmUI"))!.Get<TypeToConfirmUI>()!;
            screen.Initialize("UI_LEAVE", "UI_LEAVE", "UI_TYPE_TO_CONFIRM", keywordMadlib: null, confirmed: null, cancelled: null);
            screen.Owner.GetBelow<TextField>()!.Text = typed;
            Shrink(screen);
        }
    }
}
