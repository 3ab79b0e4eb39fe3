namespace MORV.Client;

/// <summary>
/// The box for questions, warnings and errors. Where a message has several lines, its first is the title. The first answer
/// is the main one and stands at the right; the back key gives the last that costs nothing, Enter the main one. Where that only ends
/// something, the second is lit in its place and has the key. An icon is the name of one of the theme's.
/// While another box asks, it waits for its turn. Every opener gives null when no box could be opened.
/// </summary>
public class MessageBox : Component
{
    private const string PLAIN_ICON = "lamp";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create("MessageBox");

    private readonly Label m_titleText = null!;
    private readonly Label m_messageText = null!;
    private readonly Image m_image = null!;
    private readonly SceneObject m_buttonRow = null!;

    // A layout may name its answers after what they do.
    private readonly string m_networkErrorIcon = "link", m_yesIcon = "check", m_noIcon = "close";
    private readonly LocalizationText m_okText = "UI_OK", m_cancelText = "UI_CANCEL", m_retryText = "UI_RETRY";
    private readonly LocalizationText m_helpText = "UI_HELP", m_closeText = "UI_CLOSE", m_quitText = "UI_MUST_QUIT";

    private int m_timesFilled;

    /// <summary>Null: the question stays until it is answered.</summary>
    private UIScreen? m_asker;

    private LocalizationText? m_message;

    /// <summary>It has an answer that wasn't given yet.</summary>
    private bool m_isAsking;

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

    /// <summary>It is about the machine: whoever plays, and whatever is loaded anew, somebody waits for its answer.</summary>
    public bool OutlastsReload { get; set; }

    /// <summary>The main answer first.</summary>
    public IReadOnlyList<MessageBoxButton> Buttons =>
        field ??= [.. m_buttonRow.All<MessageBoxButton>(inactiveToo: true).AsEnumerable().Reverse()];

    /// <summary>Null: there is none, or something else covers it, so that nobody need wait for it.</summary>
    internal static MessageBox? Topmost =>
        UIManager.Instance.OpenUIs.FirstOrDefault(static screen => screen is { IsModal: true, State: UIState.Opening or UIState.Open }) is { } top
        && top.TID == TID ? top.Owner.Get<MessageBox>() : null;

    /// <summary>It was about a screen that has gone.</summary>
    internal bool IsObsolete => m_asker is { IsLive: false } or { State: UIState.Closing };

    /// <summary>An empty box, for the caller to <see cref="Initialize"/>.</summary>
    /// <param name="atOnce">It lies on whatever else is asked.</param>
    public static MessageBox? Open(bool atOnce = false)
    {
        if (UIManager.ShuttingDown)
            return null;
        if (!atOnce && Topmost is { m_isAsking: true } && UIManager.Instance.Prepare(TID)?.Owner.Get<MessageBox>() is { } waiting)
        {
            MessageBoxQueue.Add(waiting);
            return waiting;
        }
        if (UIManager.Instance.OpenUI(TID) is { } screen)
            return screen.Owner.Get<MessageBox>();

        sm_log.Error($"Failed to find MessageBox [{TID}] to Open. Ensure MessageBox exists in Resources folder.");
        return null;
    }

    /// <summary>Takes a box away without an answer.</summary>
    public static void Close(MessageBox? box)
    {
        if (!MessageBoxQueue.Remove(box))
            UIManager.CloseUI(box);
    }

    /// <summary>For news that may also come with a refusal: the player needs to read them only once.</summary>
    /// <returns>False also for a box that closes with its screen: the same news may take both away, unread.</returns>
    public static bool IsShowing(LocalizationText message) => Scene.All<MessageBox>().FindAll(box => box.IsLive).Concat(MessageBoxQueue.All)
        .Any(box => box.m_asker is null && box.m_message?.Text == message.Text);

    /// <summary>For when nobody waits for their answers any more. A box without any stays: play can't go on.</summary>
    public static void CloseQuestions()
    {
        MessageBoxQueue.All.Where(box => !box.OutlastsReload).ToList().ForEach(Close);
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

    public static MessageBox? RetryCancel(
        LocalizationText message, Action? retry, Action? cancel = null, MadlibBlock? madlibs = null, string? icon = null) =>
        Show(box => box.Initialize(message, madlibs, icon, [new(box.RetryText, retry), new(box.CancelText, cancel)]));

    public static MessageBox? YesNo(
        LocalizationText message, Action? yes, Action? no = null, MadlibBlock? madlibs = null, string? icon = null) =>
        Show(box => box.Initialize(message, madlibs, icon, [new("UI_YES", yes, box.YesIcon), new("UI_NO", no, box.NoIcon)]));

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

    /// <summary>Where there is no playing without an answer.</summary>
    public static MessageBox? NetworkRetryQuit(LocalizationText message, Action? retry, MadlibBlock? madlibs = null) =>
        Show(box => box.Initialize(message, madlibs, box.NetworkErrorIcon, [new(box.RetryText, retry), new("SAVE_QUIT", App.Current.Quit)]));

    /// <summary>Play can't go on: this box has no buttons and never closes by itself.</summary>
    public static MessageBox? Quit(LocalizationText? message = null) =>
        Show(box => box.Initialize(message ?? box.QuitText, null, null, []), atOnce: true);

    /// <summary>For a question about what a screen shows: it goes with that, should it close by itself.</summary>
    public void CloseWith(Component asker) => m_asker = asker.Owner.GetAbove<UIScreen>();

    /// <param name="buttonConfigs">Those for which the layout has no button are left out.</param>
    public void Initialize(LocalizationText message, MadlibBlock? madlibs, string? icon, IReadOnlyList<ButtonConfig?>? buttonConfigs)
    {
        string[] Lines() => message.IsNullOrEmpty() ? [""] : message.GetStringWithFormat(madlibs).Split('\n', 2);
        var hasTitle = m_titleText.Owner.IsActive = Lines().Length > 1;
        m_titleText.SetWords(() => Lines()[0]);
        m_messageText.SetWords(() => Lines()[^1]);

        // A message without a title is what the box is about, and looks like it.
        (m_messageText.Style, m_messageText.Color) = hasTitle ? ("bodyLarge", Theme.Color("creamSoft")) : ("headingSmall", Theme.Color("cream"));
        m_image.Style = "medal " + (icon ?? PLAIN_ICON);

        m_asker = null;
        OutlastsReload = false;
        m_message = message;
        var filling = ++m_timesFilled;
        m_isAsking = m_buttonRow.IsActive = buttonConfigs is { Count: > 0 };
        var main = buttonConfigs is [{ Style: "secondary" or "danger" }, not null, ..] ? 1 : 0;
        foreach (var (index, button) in Buttons.Index())
        {
            var answer = buttonConfigs?.ElementAtOrDefault(index);
            if (answer is not null)
                answer = answer with { OnClick = EndQuestion + answer.OnClick, Style = answer.Style ?? (index == main ? "primary" : null) };
            button.Initialize(answer, madlibs, CloseUnlessRefilled);
            button.Owner.Get<CoreButton>()!.Shortcut = index == main ? Key.Enter : Key.None;
        }

        // The answer's own question doesn't wait.
        void EndQuestion() => m_isAsking = false;

        // An answer may put the next question into this very box.
        void CloseUnlessRefilled()
        {
            if (filling == m_timesFilled)
                OnButtonClick();
        }
    }

    /// <summary>It was answered, and leaves.</summary>
    public void OnButtonClick()
    {
        // An answer counts once, also when two keys give it in one frame.
        foreach (var button in Buttons)
            button.Forget();
        Close(this);
    }

    protected override void OnUpdate()
    {
        if (IsObsolete)
            Close(this);
    }

    private static MessageBox? Show(Action<MessageBox> fill, bool atOnce = false)
    {
        var box = Open(atOnce);
        if (box is not null)
            fill(box);
        return box;
    }
}
