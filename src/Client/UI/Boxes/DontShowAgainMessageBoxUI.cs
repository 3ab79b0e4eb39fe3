namespace MORV.Client;

/// <summary>A question that the player can switch off for good.</summary>
public class DontShowAgainMessageBoxUI : MessageBox
{
    [FromLayout] private readonly Toggle? m_dontShowAgainToggle;

    private Action<bool>? m_onDontShowAgainAction;

    /// <param name="onDontShowAgainValue">Whether the question is switched off. Then no box opens, and <paramref name="ok"/> runs.</param>
    /// <param name="onDontShowAgainAction">Receives the state of the switch when the player agrees.</param>
    [PublicAPI]
    public static DontShowAgainMessageBoxUI? OKCancel(
        Func<bool>? onDontShowAgainValue, Action<bool>? onDontShowAgainAction, LocalizationText message, Action? ok,
        Action? cancel = null, MadlibBlock? madlibs = null, string? icon = null)
    {
        if (UIManager.ShuttingDown)
            return null;
        if (onDontShowAgainValue?.Invoke() == true)
        {
            ok?.Invoke();
            return null;
        }

        var box = UIManager.OpenTracked<DontShowAgainMessageBoxUI>(MORVUISettings.Instance.DontShowAgainMessageBoxUITID);
        box?.Initialize(onDontShowAgainAction, message, madlibs, icon, [new(box.OkText, ok), new(box.CancelText, cancel)]);
        return box;
    }

    /// <param name="buttonConfigs">The first one is the answer that agrees.</param>
    public void Initialize(
        Action<bool>? onDontShowAgainAction, LocalizationText message, MadlibBlock? madlibs, string? icon, ButtonConfig[] buttonConfigs)
    {
        m_onDontShowAgainAction = onDontShowAgainAction;
        m_dontShowAgainToggle?.SetSilently(false);
        if (buttonConfigs is [var ok, .. var others])
            buttonConfigs = [ok with { OnClick = OnOK + ok.OnClick }, .. others];
        Initialize(message, madlibs, icon, buttonConfigs);
    }

    public void OnOK()
    {
        if (m_dontShowAgainToggle is not null)
            m_onDontShowAgainAction?.Invoke(m_dontShowAgainToggle.IsOn);
    }
}
