namespace MORV.Client;

/// <summary>
/// A button with up to five faces, one of which is shown, and a separate action for each. This way even a disabled button can explain
/// itself. Each face is a <see cref="CoreButton"/>, which is disabled if it should look like that.
/// </summary>
public class ButtonObjects : Component
{
    [FromLayout] private readonly SceneObject? m_initialStateAnchor, m_initialInteractableAnchor, m_interactableAnchor;
    [FromLayout] private readonly SceneObject? m_nonInteractableAnchor, m_maxAnchor;

    /// <summary>The labels of those faces that show the button's caption.</summary>
    [FromLayout] private readonly List<Label> m_captions = [];

    /// <summary>The key that presses the visible face.</summary>
    [FromLayout] private readonly Key m_key;

    /// <inheritdoc cref="CoreButton.Costs"/>
    [FromLayout] private readonly bool m_costs;

    // For layouts that use the common faces. If null, the faces aren't changed.
    [FromLayout] private LocalizationText? m_caption;
    [FromLayout] private string? m_style;

    private Action? m_initialAction, m_initialInteractableAction, m_interactableAction, m_nonInteractableAction, m_maxAction;
    private bool m_initialState, m_initialInteractable, m_max;
    private bool m_interactable = true;

    public bool Interactable => m_interactable;

    /// <summary>Sets what a click on each face does.</summary>
    public void Initialize(
        Action? initial = null, Action? interactable = null, Action? nonInteractable = null, Action? max = null,
        Action? initialInteractable = null)
    {
        m_initialAction = initial;
        m_initialInteractableAction = initialInteractable;
        m_interactableAction = interactable;
        m_nonInteractableAction = nonInteractable;
        m_maxAction = max;
    }

    public void SetCaption(LocalizationText? caption, MadlibBlock? madlibs = null)
    {
        m_caption = caption;
        m_captions.ForEach(label => label.SetText(caption, madlibs));
    }

    /// <summary>Sets the style of the usual faces: for the first use, for enabled and for disabled.</summary>
    public void SetStyle(string style)
    {
        m_style = style;
        m_initialInteractableAnchor?.Get<CoreButton>()?.Style = style;
        m_interactableAnchor?.Get<CoreButton>()?.Style = style;
        m_nonInteractableAnchor?.Get<CoreButton>()?.Style = style;
    }

    public virtual void SetInitialState(bool value) => Set(ref m_initialState, value);

    /// <summary>Sets whether the face for the first use is shown while the button is enabled.</summary>
    public virtual void SetInitialInteractableState(bool value) => Set(ref m_initialInteractable, value);

    public virtual void SetInteractable(bool value) => Set(ref m_interactable, value);

    public virtual void SetMaxed(bool value) => Set(ref m_max, value);

    public virtual void UpdateButtons()
    {
        var isOpen = !m_max && !m_initialState;
        m_maxAnchor?.IsActive = m_max;
        m_initialStateAnchor?.IsActive = !m_max && m_initialState;
        m_initialInteractableAnchor?.IsActive = isOpen && m_interactable && m_initialInteractable;
        m_interactableAnchor?.IsActive = isOpen && m_interactable && !m_initialInteractable;
        m_nonInteractableAnchor?.IsActive = isOpen && !m_interactable;
    }

    public void OnInitialButtonClicked() => m_initialAction?.Invoke();

    public void OnInitialInteractableButtonClicked() => m_initialInteractableAction?.Invoke();

    public void OnInteractiveButtonClicked() => m_interactableAction?.Invoke();

    public void OnNonInteractiveButtonClicked() => m_nonInteractableAction?.Invoke();

    public void OnMaxButtonClicked() => m_maxAction?.Invoke();

    protected override void OnCreated()
    {
        Connect(m_initialStateAnchor, OnInitialButtonClicked);
        Connect(m_initialInteractableAnchor, OnInitialInteractableButtonClicked);
        Connect(m_interactableAnchor, OnInteractiveButtonClicked);
        Connect(m_nonInteractableAnchor, OnNonInteractiveButtonClicked);
        Connect(m_maxAnchor, OnMaxButtonClicked);
        if (m_caption is not null)
            SetCaption(m_caption);
        if (m_style is not null)
            SetStyle(m_style);
        UpdateButtons();
    }

    private void Set(ref bool flag, bool value)
    {
        flag = value;
        UpdateButtons();
    }

    private void Connect(SceneObject? face, Action onClicked)
    {
        if (face?.Get<CoreButton>() is not { } button)
            return;

        button.Clicked += onClicked;
        button.Refused += onClicked;
        if (m_key != Key.None)
            button.Shortcut = m_key;
        if (m_costs)
            button.Costs = true;
    }
}
