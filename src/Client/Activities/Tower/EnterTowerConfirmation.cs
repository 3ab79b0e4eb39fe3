namespace MORV.Client;

/// <summary>Tells what is different in the tower, before each climb until the player has heard enough.</summary>
public sealed class EnterTowerConfirmation : Component
{
    private readonly Toggle m_dontShowAgainToggle = null!;

    private Action? m_onConfirm;

    /// <param name="onConfirm">Called at once for a player who has switched the warning off.</param>
    public static void Ask(Action onConfirm)
    {
        if (SaveDataManager.Instance.ShowTowerModeWarning)
            UIManager.OpenTracked<EnterTowerConfirmation>(MORVUISettings.Instance.m_enterTowerConfirmationUITID)?.m_onConfirm = onConfirm;
        else
            onConfirm();
    }

    protected override void OnActivated() => m_dontShowAgainToggle.SetSilently(false);

    private void OnShowWarningToggled() => SaveDataManager.Instance.SetShowTowerModeWarning(!m_dontShowAgainToggle.IsOn);

    private void OnConfirmClicked()
    {
        m_onConfirm?.Invoke();
        OnCancelClicked();
    }

    private void OnCancelClicked()
    {
        m_onConfirm = null;
        UIManager.CloseUI(this);
    }
}
