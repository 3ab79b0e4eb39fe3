namespace MORV.Client;

/// <summary>The credits. They scroll by themselves, and pause while the player scrolls them.</summary>
public sealed class CreditsUI : Component
{
    [FromLayout] private readonly CreditsSettings? m_creditSettings;
    [FromLayout] private readonly CreditsItem? m_headerTemplate, m_spacerTemplate, m_lineTemplate;
    [FromLayout] private readonly SceneObject? m_sectionsParent;
    [FromLayout] private readonly ScrollView? m_scrollRect;

    /// <summary>Which fraction of the whole list is scrolled per second.</summary>
    [FromLayout] private readonly float m_autoScrollSpeed = 1;

    /// <summary>How many seconds after a drag they scroll on by themselves.</summary>
    [FromLayout] private readonly float m_restartAutoScrollTime = 1;

    private readonly List<CreditsItem> m_createdItems = [];

    private bool m_userInteracting;
    private TimerAbsolute? m_restartAutoscrollTimer;

    public static CreditsUI? OpenUI() => UIManager.OpenTracked<CreditsUI>(MORVUISettings.Instance.CreditsUITID);

    [FromLayout]
    public void OnBeginDrag()
    {
        m_userInteracting = true;
        m_restartAutoscrollTimer?.Disable();
    }

    [FromLayout]
    public void OnEndDrag() => m_restartAutoscrollTimer?.Reset();

    public void InitCredits()
    {
        if (m_sectionsParent is null)
            return;
        foreach (var entry in m_creditSettings?.Entries ?? [])
            AddToLayoutGroup(entry);
    }

    public void AddToLayoutGroup(CreditsSettings.CreditEntry entry)
    {
        var template = entry.EntryType switch
        {
            CreditsSettings.CreditEntryType.Header => m_headerTemplate,
            CreditsSettings.CreditEntryType.Line => m_lineTemplate,
            CreditsSettings.CreditEntryType.Spacer => m_spacerTemplate,
            _ => null,
        };
        if (template?.Owner.Copy(m_sectionsParent).Get<CreditsItem>() is not { } row)
            return;

        row.Owner.IsActive = true;
        row.SetText(entry.Text, null);
        m_createdItems.Add(row);
    }

    public void AutoScroll()
    {
        if (m_restartAutoscrollTimer is { ShouldFire: true })
        {
            m_userInteracting = false;
            m_restartAutoscrollTimer.Disable();
        }
        if (m_scrollRect is { Position: var position } && !m_userInteracting)
            m_scrollRect.Position = position with { Y = Math.Clamp(position.Y - m_autoScrollSpeed * Clock.RealDelta, 0, 1) };
    }

    public void DestroyCredits()
    {
        m_createdItems.ForEach(row => row.Owner.Destroy());
        m_createdItems.Clear();
    }

    protected override void OnCreated()
    {
        InitCredits();
        m_restartAutoscrollTimer = new(m_restartAutoScrollTime, enabled: false);
    }

    protected override void OnActivated()
    {
        m_userInteracting = false;
        Ui.LayoutNow();
        m_scrollRect?.Position = Vector2.UnitY;
    }

    protected override void OnUpdate()
    {
        if (Input.Wheel != 0)
        {
            OnBeginDrag();
            OnEndDrag();
        }
        AutoScroll();
    }

    protected override void OnDestroyed() => DestroyCredits();

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}

/// <summary>One row of the credits.</summary>
public sealed class CreditsItem : Component
{
    [FromLayout] private readonly Label? m_text;

    public void SetText(LocalizationText? text, MadlibBlock? madlibs) => m_text.SetText(text, madlibs);
}
