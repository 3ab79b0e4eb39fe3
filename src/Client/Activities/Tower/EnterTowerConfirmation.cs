namespace MORV.Client;

/// <summary>Tells what is different in the tower, before each climb until the player has heard enough.</summary>
public sealed class EnterTowerConfirmation : Component
{
    private readonly Toggle m_dontShowAgainToggle = null!;

    private Action? m_onConfirm, m_onCancel;

    public static EnterTowerConfirmation? OpenUI(Action? onConfirm, Action? onCancel)
    {
        var screen = UIManager.OpenTracked<EnterTowerConfirmation>(MORVUISettings.Instance.m_enterTowerConfirmationUITID);
        screen?.Init(onConfirm, onCancel);
        return screen;
    }

    private void Init(Action? onConfirm, Action? onCancel)
    {
        (m_onConfirm, m_onCancel) = (onConfirm, onCancel);
        m_dontShowAgainToggle.SetSilently(!SaveDataManager.Instance.ShowTowerModeWarning);
    }

    private void OnShowWarningToggled() => SaveDataManager.Instance.SetShowTowerModeWarning(!m_dontShowAgainToggle.IsOn);

    private void OnConfirmClicked() => Close(m_onConfirm);

    private void OnCancelClicked() => Close(m_onCancel);

    private void Close(Action? onClosing)
    {
        (m_onConfirm, m_onCancel) = (null, null);
        onClosing?.Invoke();
        UIManager.CloseUI(this);
    }
}
