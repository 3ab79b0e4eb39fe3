namespace MORV.Client;

/// <summary>
/// Links the account to another device. On the first page, the player says which of the two devices this is; the second page shows the code
/// to enter on the other one.
/// </summary>
public sealed class LinkDevice_TransferUI : Component
{
    [FromLayout] private readonly SceneObject m_step1Root = null!, m_step2Root = null!;

    public static LinkDevice_TransferUI? OpenUI() =>
        UIManager.OpenTracked<LinkDevice_TransferUI>(MORVUISettings.Instance.LinkDeviceTransferUITID);

    protected override void OnActivated() => Show(isCode: false);

    [FromLayout]
    private void OnShowCodeClicked() => Show(isCode: true);

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);

    private void Show(bool isCode)
    {
        m_step1Root.IsActive = !isCode;
        m_step2Root.IsActive = isCode;
    }
}
