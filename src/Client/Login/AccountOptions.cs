namespace MORV.Client;

/// <summary>
/// The account rows of the options: the button that opens the account screen, and one for each login provider that this device has.
/// </summary>
public sealed class AccountOptions : Component
{
    [FromLayout] private readonly SceneObject m_loginRow = null!;

    protected override void OnActivated() =>
        m_loginRow.IsActive = m_loginRow.All<MORVLoginButton>(inactiveToo: true).Count(button => button.CheckIsValid()) > 0;

    [FromLayout]
    private void OnAccountClicked() => AccountUI.OpenUI();
}
