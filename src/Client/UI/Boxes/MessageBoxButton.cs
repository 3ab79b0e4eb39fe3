namespace MORV.Client;

/// <summary>The place for one answer of a <see cref="MessageBox"/>.</summary>
public sealed class MessageBoxButton : Component
{
    [FromLayout] private readonly Label m_text = null!;
    [FromLayout] private readonly Image m_icon = null!;

    /// <summary>The style that the layout has set.</summary>
    private string? m_style;

    private ButtonConfig? m_config;
    private Action? m_callback;

    public bool IsCostly => m_config is { IsCostly: true };

    /// <param name="config">The answer, or null to hide the button.</param>
    /// <param name="callback">Runs after the answer's own action.</param>
    public void Initialize(ButtonConfig? config, MadlibBlock? madlibs, Action? callback)
    {
        m_config = config;
        m_callback = callback;
        Owner.IsActive = config is not null;
        if (config is null)
            return;

        var button = Owner.Get<Button>()!;
        m_style ??= button.Style;
        button.Style = config.Style ?? m_style;
        m_icon.Owner.IsActive = config.Icon is not null;
        m_icon.Style = $"icon {config.Icon}";
        m_text.Owner.IsActive = config.Caption is not null;
        m_text.SetText(config.Caption, madlibs);
        SetInteractable(true);
    }

    public void SetInteractable(bool interactable) => Owner.Get<Button>()!.IsInteractable = interactable;

    [FromLayout]
    public void OnClick()
    {
        // The action may reinitialise this button.
        var callback = m_callback;
        m_config?.OnClick?.Invoke();
        callback?.Invoke();
    }

    /// <summary>Disables the answer. The button keeps its appearance while the box closes.</summary>
    internal void Forget()
    {
        m_config = null;
        m_callback = null;
    }
}
