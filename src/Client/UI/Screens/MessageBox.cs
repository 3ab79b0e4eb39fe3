namespace MORV.Client;

/// <summary>One answer of a <see cref="MessageBox"/>.</summary>
public sealed record ButtonConfig(LocalizationText Caption, Action? OnClick = null);

/// <summary>
/// The box for questions, warnings and errors. Where a message has several lines, its first is the title. The first answer
/// is the main one and stands at the right; the back key gives the last.
/// </summary>
public sealed class MessageBox : Component
{
    private const string PLAIN_ICON = "lamp";
    private const string NETWORK_ICON = "link";

    private readonly Label m_titleText = null!;
    private readonly Label m_messageText = null!;
    private readonly Image m_image = null!;
    private readonly SceneObject m_buttonRow = null!;
    private readonly List<CoreButton> m_buttons = [];

    private ButtonConfig[] m_configs = [];

    /// <param name="icon">The name of one of the theme's icons.</param>
    public static MessageBox? Custom(LocalizationText message, MadlibBlock? madlibs, string? icon, params ButtonConfig[] buttons)
    {
        var box = UIManager.Instance.OpenUI<MessageBox>(MORVUISettings.Instance.m_messageBoxTID);
        box?.Initialize(message, madlibs, icon, buttons);
        return box;
    }

    public static MessageBox? Custom(LocalizationText message, params ButtonConfig[] buttons) => Custom(message, null, null, buttons);

    public static MessageBox? OK(LocalizationText message, Action? ok = null, MadlibBlock? madlibs = null, string? icon = null) =>
        Custom(message, madlibs, icon, new ButtonConfig("UI_OK", ok));

    public static MessageBox? Close(LocalizationText message, Action? close = null, MadlibBlock? madlibs = null) =>
        Custom(message, madlibs, null, new ButtonConfig("UI_CLOSE", close));

    public static MessageBox? YesNo(LocalizationText message, Action? yes, Action? no = null, MadlibBlock? madlibs = null) =>
        Custom(message, madlibs, null, new("UI_YES", yes), new("UI_NO", no));

    public static MessageBox? RetryCancel(
        LocalizationText message, Action? retry, Action? cancel = null, MadlibBlock? madlibs = null) =>
        Custom(message, madlibs, null, new("UI_RETRY", retry), new("UI_CANCEL", cancel));

    public static MessageBox? NetworkRetryCancel(
        LocalizationText message, Action? retry, Action? cancel = null, MadlibBlock? madlibs = null) =>
        Custom(message, madlibs, NETWORK_ICON, new("UI_RETRY", retry), new("UI_CANCEL", cancel));

    /// <summary>Play can't go on: this box has no buttons and never closes.</summary>
    public static MessageBox? Quit(LocalizationText? message = null) => Custom(message ?? "UI_MUST_QUIT");

    protected override void OnActivated() => DeviceBackHelper.AddBackEvent(this, OnBackPressed);

    protected override void OnDeactivated() => DeviceBackHelper.RemoveBackEvent(this);

    private void Initialize(LocalizationText message, MadlibBlock? madlibs, string? icon, ButtonConfig[] buttons)
    {
        string[] Lines() => message.GetStringWithFormat(madlibs).Split('\n', 2);
        m_titleText.Owner.IsActive = Lines().Length > 1;
        m_titleText.SetWords(() => Lines()[0]);
        m_messageText.SetWords(() => Lines()[^1]);
        m_image.Style = "icon " + (icon ?? PLAIN_ICON);

        m_configs = [.. buttons.Take(m_buttons.Count)];
        m_buttonRow.IsActive = m_configs.Length > 0;
        for (var i = 0; i < m_buttons.Count; i++)
        {
            var button = m_buttons[^(i + 1)].Owner;
            button.IsActive = i < m_configs.Length;
            button.GetBelow<Label>(inactiveToo: true).SetText(m_configs.ElementAtOrDefault(i)?.Caption, madlibs);
        }
    }

    private bool OnBackPressed()
    {
        if (m_configs.Length > 0)
            m_buttons[^m_configs.Length].Click();
        return true;
    }

    private void OnButtonClick(int index)
    {
        // An answer counts once, also when two keys give it in one frame.
        var chosen = m_configs.ElementAtOrDefault(index);
        m_configs = [];
        chosen?.OnClick?.Invoke();
        UIManager.CloseUI(this);
    }
}
