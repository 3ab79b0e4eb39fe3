namespace MORV.Client;

/// <summary>Explains how talents are bought and reset.</summary>
public sealed class TalentsHowItWorksUI : Component
{
    [FromLayout] private readonly Label m_body = null!;

    public static void OpenUI() => UIManager.OpenTracked<TalentsHowItWorksUI>(MORVUISettings.Instance.TalentsHowItWorksUITID);

    protected override void OnActivated() =>
        m_body.SetText("LINING_HOW", MadlibBlock.With("MAX", Session.GameSettings.MaxNumTalentTreesSelected));

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}
