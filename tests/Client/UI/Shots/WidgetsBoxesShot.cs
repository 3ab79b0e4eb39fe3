namespace MORV.Tests;

public sealed class WidgetsBoxesShot : WidgetSheet
{
    private const float FOUR_IN_A_ROW = 0.55f;

    protected override void Fill()
    {
        Row("One sentence · yes or no · the service is away · play can't go on", spacing: 8);
        Shrink(MessageBox.OK("CLOSED_JOURNEY"), FOUR_IN_A_ROW);
        Shrink(MessageBox.YesNo("ACCOUNT_DELETE_CONFIRM", null), FOUR_IN_A_ROW);
        Shrink(MessageBox.NetworkRetryCancel("START_LOGIN_UNSUCCESSFUL", null), FOUR_IN_A_ROW);
        Shrink(MessageBox.Quit(), FOUR_IN_A_ROW);

        Row("To be switched off · keyword not typed · keyword typed");
        Shrink(DontShowAgainMessageBoxUI.OKCancel(null, null, "BAG_TAKE_PROMPT", null, icon: "swap"));
        foreach (var typed in new[] { "", "leave" })
        {
            var screen = AssetFactory.Instance.InstantiateAsset(TestContent.Id("screens/UI/TypeToConfirmUI"))!.Get<TypeToConfirmUI>()!;
            screen.Initialize("UI_LEAVE", "UI_LEAVE", "ACCOUNT_DELETE_PROMPT", keywordMadlib: "WORD", confirmed: null, cancelled: null);
            screen.Owner.GetBelow<TextField>()!.Text = typed;
            Shrink(screen);
        }
    }
}
