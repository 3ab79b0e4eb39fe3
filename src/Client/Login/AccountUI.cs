namespace MORV.Client;

/// <summary>The account screen: the number by which customer support finds the account, and the button that deletes it.</summary>
public sealed class AccountUI : Component
{
    [FromLayout] private readonly Label m_supportID = null!;

    public static AccountUI? OpenUI() => UIManager.OpenTracked<AccountUI>(MORVUISettings.Instance.AccountUITID);

    protected override void OnActivated() => m_supportID.SetMadlibArgs("ID", new Verbatim(LoginIDs.SupportID));

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}
