namespace MORV.Client;

/// <summary>A screen that only explains a feature.</summary>
public sealed class HowItWorksUI : Component
{
    public static HowItWorksUI? OpenUI(int layoutTID) => UIManager.OpenTracked<HowItWorksUI>(layoutTID);

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}
