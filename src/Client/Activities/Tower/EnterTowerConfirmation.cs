namespace MORV.Client;

/// <summary>Explains the tower's special rules before each run, until the player switches this off.</summary>
public sealed class EnterTowerConfirmation : Component
{
    [FromLayout] private readonly Toggle m_dontShowAgainToggle = null!;

    private Action? m_onConfirm, m_onCancel;

    public static EnterTowerConfirmation? OpenUI(Action? onConfirm, Action? onCancel)
    {
        var screen = UIManager.OpenTracked<EnterTowerConfirmation>(MORVUISettings.Instance.EnterTowerConfirmationUITID);
        screen?.Init(onConfirm, onCancel);
        return screen;
    }

    public void Init(Action? onConfirm, Action? onCancel)
    {
        m_onConfirm = onConfirm;
        m_onCancel = onCancel;
        m_dontShowAgainToggle.SetSilently(!SaveDataManager.Instance.ShowTowerModeWarning);
    }

    [FromLayout]
    public void OnConfirmClicked() => Close(m_onConfirm);

    [FromLayout]
    public void OnCancelClicked() => Close(m_onCancel);

    [FromLayout]
    private void OnShowWarningToggled() => SaveDataManager.Instance.SetShowTowerModeWarning(!m_dontShowAgainToggle.IsOn);

    private void Close(Action? onClosing)
    {
        m_onConfirm = null;
        m_onCancel = null;
        onClosing?.Invoke();
        UIManager.CloseUI(this);
    }
}
