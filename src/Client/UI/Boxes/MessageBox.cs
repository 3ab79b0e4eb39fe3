namespace MORV.Client;

/// <summary>
/// The box for questions, warnings and errors. If a message has several lines, the first is the title. The first answer is the main one: it
/// stands on the right and is given by Enter. If its style is "secondary" or "danger", the second one is highlighted and gets the Enter key
/// instead. The back key gives the last answer that costs nothing. Icons are named after those of the theme. Several boxes may be open at
/// once; the newest lies on top. All methods that open a box return null if that fails.
/// </summary>
public class MessageBox : Component
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create("MessageBox");

    [FromLayout] private readonly Label m_titleText = null!;
    [FromLayout] private readonly Label m_messageText = null!;
    [FromLayout] private readonly Image m_image = null!;
    [FromLayout] private readonly SceneObject m_imageAnchor = null!, m_buttonRow = null!;

    // Layouts may choose other icons and captions for the answers.
    [FromLayout] private readonly string m_networkErrorIcon = "link", m_yesIcon = "check", m_noIcon = "close";
    [FromLayout] private readonly LocalizationText m_okText = "UI_OK", m_cancelText = "UI_CANCEL", m_retryText = "UI_RETRY";
    [FromLayout] private readonly LocalizationText m_helpText = "UI_HELP", m_closeText = "UI_CLOSE", m_quitText = "UI_MUST_QUIT";

    private int m_timesFilled;

    /// <summary>The screen with which the box closes. If null, the box stays until it is answered.</summary>
    private UIScreen? m_asker;

    private LocalizationText? m_message;

    public static int TID => UISettings.Instance.MessageBoxTID;

    public string NetworkErrorIcon => m_networkErrorIcon;
    public string YesIcon => m_yesIcon;
    public string NoIcon => m_noIcon;
    public LocalizationText OkText => m_okText;
    public LocalizationText CancelText => m_cancelText;
    public LocalizationText RetryText => m_retryText;
    public LocalizationText HelpText => m_helpText;
    public LocalizationText CloseText => m_closeText;
    public LocalizationText QuitText => m_quitText;

    /// <summary>Whether the box stays open when the game's data is reloaded. For questions about the device.</summary>
    public bool OutlastsReload { get; set; }

    /// <summary>The buttons, starting with the main answer.</summary>
    public IReadOnlyList<MessageBoxButton> Buttons =>
        field ??= [.. m_buttonRow.All<MessageBoxButton>(inactiveToo: true).AsEnumerable().Reverse()];

    /// <summary>Opens an empty box for the caller to <see cref="Initialize"/>.</summary>
    public static MessageBox? Open()
    {
        if (UIManager.ShuttingDown)
            return null;
        if (UIManager.Instance.OpenUI(TID) is { } screen)
            return screen.Owner.Get<MessageBox>();

        sm_log.Error($"Failed to find MessageBox [{TID}] to Open. Ensure MessageBox exists in Resources folder.");
        return null;
    }

    /// <summary>Closes a box without an answer.</summary>
    public static void Close(MessageBox? box) => UIManager.CloseUI(box);

    /// <summary>
    /// Whether a box already shows this message. The same news may arrive twice: alone, and as the reason for which a request was refused.
    /// Boxes that close together with a screen don't count, because the player may not have read them by then.
    /// </summary>
    public static bool IsShowing(LocalizationText message) =>
        Scene.All<MessageBox>().Exists(box => box is { IsLive: true, m_asker: null } && box.m_message?.Text == message.Text);

    /// <summary>Closes all questions whose answers aren't needed any more. Boxes without answers stay, as the game can't continue.</summary>
    public static void CloseQuestions()
    {
        foreach (var screen in UIManager.Instance.OpenUIs.Where(screen => screen.TID == TID).ToList())
        {
            if (screen.Owner.Get<MessageBox>() is { m_buttonRow.IsActive: true, OutlastsReload: false } question)
                Close(question);
        }
    }

    public static MessageBox? Custom(LocalizationText message, MadlibBlock? madlibs, string? icon, params ButtonConfig[] buttons) =>
        Show(box => box.Initialize(message, madlibs, icon, buttons));

    public static MessageBox? Custom(LocalizationText message, params ButtonConfig[] buttons) => Custom(message, null, null, buttons);

    public static MessageBox? OK(LocalizationText message, Action? ok = null, MadlibBlock? madlibs = null, string? icon = null) =>
        Show(box => box.Initialize(message, madlibs, icon, [new(box.OkText, ok)]));

    public static MessageBox? OKCancel(
        LocalizationText message, Action? ok, Action? cancel = null, MadlibBlock? madlibs = null, string? icon = null) =>
        Show(box => box.Initialize(message, madlibs, icon, [new(box.OkText, ok), new(box.CancelText, cancel)]));

    /// <summary>Asks with OK and Cancel before something that can't be undone. Enter cancels, so that nothing is lost by accident.</summary>
    /// <param name="style">The style of the OK button: "secondary" or "danger".</param>
    public static MessageBox? IrreversibleOKCancel(
        LocalizationText message, Action? ok, Action? cancel = null, MadlibBlock? madlibs = null, string? icon = null, string style = "secondary") =>
        Show(box => box.Initialize(message, madlibs, icon, [new(box.OkText, ok) { Style = style }, new(box.CancelText, cancel)]));

    public static MessageBox? RetryCancel(
        LocalizationText message, Action? retry, Action? cancel = null, MadlibBlock? madlibs = null, string? icon = null) =>
        Show(box => box.Initialize(message, madlibs, icon, [new(box.RetryText, retry), new(box.CancelText, cancel)]));

    public static MessageBox? YesNo(
        LocalizationText message, Action? yes, Action? no = null, MadlibBlock? madlibs = null, string? icon = null) =>
        Show(box => box.Initialize(message, madlibs, icon, [new(null, yes, box.YesIcon), new(null, no, box.NoIcon)]));

    /// <summary>Asks with a tick and a cross before something that can't be undone. Enter gives the cross.</summary>
    public static MessageBox? IrreversibleYesNo(LocalizationText message, Action? yes, MadlibBlock? madlibs = null, string? icon = null) =>
        Show(box => box.Initialize(message, madlibs, icon, [new(null, yes, box.YesIcon) { Style = "danger" }, new(null, null, box.NoIcon)]));

    public static MessageBox? Close(LocalizationText message, Action? close = null, MadlibBlock? madlibs = null, string? icon = null) =>
        Show(box => box.Initialize(message, madlibs, icon, [new(box.CloseText, close) { Style = "secondary" }]));

    public static MessageBox? HelpClose(
        LocalizationText message, Action? help, Action? close = null, MadlibBlock? madlibs = null, string? icon = null) =>
        Show(box => box.Initialize(message, madlibs, icon, [new(box.HelpText, help), new(box.CloseText, close)]));

    public static MessageBox? NetworkOK(LocalizationText message, Action? ok = null, MadlibBlock? madlibs = null) =>
        Show(box => box.Initialize(message, madlibs, box.NetworkErrorIcon, [new(box.OkText, ok)]));

    public static MessageBox? NetworkRetry(LocalizationText message, Action? retry, MadlibBlock? madlibs = null) =>
        Show(box => box.Initialize(message, madlibs, box.NetworkErrorIcon, [new(box.RetryText, retry)]));

    public static MessageBox? NetworkRetryCancel(
        LocalizationText message, Action? retry, Action? cancel = null, MadlibBlock? madlibs = null) =>
        Show(box => box.Initialize(message, madlibs, box.NetworkErrorIcon, [new(box.RetryText, retry), new(box.CancelText, cancel)]));

    /// <summary>Offers to retry or to quit, for when the game can't continue without the service's answer.</summary>
    public static MessageBox? NetworkRetryQuit(LocalizationText message, Action? retry, MadlibBlock? madlibs = null) =>
        Show(box => box.Initialize(message, madlibs, box.NetworkErrorIcon, [new(box.RetryText, retry), new("SAVE_QUIT", App.Current.Quit)]));

    /// <summary>Tells the player that the game can't continue. This box has no buttons and never closes.</summary>
    public static MessageBox? Quit(LocalizationText? message = null) =>
        Show(box => box.Initialize(message ?? box.QuitText, null, null, []));

    /// <summary>Closes the box together with the asker's screen. For questions about something on that screen.</summary>
    public void CloseWith(Component asker) => m_asker = asker.Owner.GetAbove<UIScreen>();

    /// <param name="buttonConfigs">Answers for which the layout has no button are left out.</param>
    public void Initialize(LocalizationText message, MadlibBlock? madlibs, string? icon, IReadOnlyList<ButtonConfig?>? buttonConfigs)
    {
        string[] Lines() => message.IsNullOrEmpty() ? [""] : message.GetStringWithFormat(madlibs).Split('\n', 2);
        var hasTitle = Lines().Length > 1;
        m_titleText.Owner.IsActive = hasTitle;
        m_titleText.SetWords(() => Lines()[0]);
        m_messageText.SetWords(() => Lines()[^1]);

        // A message without a title is shown in the title's style.
        (m_messageText.Style, m_messageText.Color) = hasTitle ? ("bodyLarge", Theme.Color("creamSoft")) : ("headingSmall", Theme.Color("cream"));
        m_imageAnchor.IsActive = icon is not null;
        m_image.Style = $"medal {icon}";

        m_asker = null;
        OutlastsReload = false;
        m_message = message;
        var filling = ++m_timesFilled;
        m_buttonRow.IsActive = buttonConfigs is { Count: > 0 };
        var main = buttonConfigs is [{ Style: "secondary" or "danger" }, not null, ..] ? 1 : 0;
        foreach (var (index, button) in Buttons.Index())
        {
            var answer = buttonConfigs?.ElementAtOrDefault(index);
            if (answer is not null)
                answer = answer with { Style = answer.Style ?? (index == main ? "primary" : null) };
            button.Initialize(answer, madlibs, CloseUnlessRefilled);
            button.Owner.Get<CoreButton>()!.Shortcut = index == main ? Key.Enter : Key.None;
        }

        // The answer's action may have put its next question into this same box.
        void CloseUnlessRefilled()
        {
            if (filling == m_timesFilled)
                OnButtonClick();
        }
    }

    /// <summary>Closes the box after it was answered.</summary>
    public void OnButtonClick()
    {
        // Only one answer counts, even if two keys are pressed in the same frame.
        foreach (var button in Buttons)
            button.Forget();
        Close(this);
    }

    protected override void OnUpdate()
    {
        // The screen that the box was about has closed.
        if (m_asker is { IsLive: false } or { State: UIState.Closing })
            Close(this);
    }

    private static MessageBox? Show(Action<MessageBox> fill)
    {
        var box = Open();
        if (box is not null)
            fill(box);
        return box;
    }
}
