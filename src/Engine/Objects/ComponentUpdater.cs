namespace Engine;

/// <summary>Runs steps 4 and 6 of the frame. Keeps the components that have to be started, updated or notified of a new size, in order.</summary>
internal sealed class ComponentUpdater
{
    private readonly LiveList m_new = new();
    private readonly LiveList m_updating = new();
    private readonly LiveList m_updatingLate = new();
    private readonly LiveList m_steppingFixed = new();
    private readonly LiveList m_watchingBox = new();
    private readonly LiveList m_drawingOver = new();

    // PERF: created once, so that a frame in which nothing happens allocates nothing.
    private readonly Action<Component> m_start, m_checkBox;

    private double m_fixedTime;
    private bool m_isTelling, m_anyResized;

    public ComponentUpdater()
    {
        m_start = Start;
        m_checkBox = CheckBox;
    }

    public void Add(Component component)
    {
        if (component.ComponentKind.HasSteps)
            m_new.Add(component);
        if (component.ComponentKind.WatchesBox)
            m_watchingBox.Add(component);
        if (component is IOverlay)
            m_drawingOver.Add(component);
    }

    public void Update()
    {
        m_new.Each(m_start, thenForget: true);
        for (m_fixedTime += Clock.Delta; m_fixedTime >= Clock.FixedStep; m_fixedTime -= Clock.FixedStep)
            m_steppingFixed.Each(static component => component.TellFixedStep());
        m_updating.Each(static component => component.TellUpdate());
    }

    public void UpdateLate() => m_updatingLate.Each(static component => component.TellLateUpdate());

    /// <summary>Lets components draw on top of everything (step 10).</summary>
    public void DrawOver(Action<Component> draw) => m_drawingOver.Each(draw);

    /// <summary>Notifies components whose box was resized. Called at the end of each layout pass.</summary>
    /// <returns>Whether there were any.</returns>
    public bool TellResized()
    {
        // The handlers are running already, and one of them has asked for a layout.
        if (m_isTelling)
            return false;
        m_isTelling = true;
        m_anyResized = false;
        m_watchingBox.Each(m_checkBox);
        m_isTelling = false;
        return m_anyResized;
    }

    private void CheckBox(Component component)
    {
        if (component.Owner.Box is not { Area: var area } || component.SeenSize == area.Size)
            return;
        component.SeenSize = area.Size;
        m_anyResized = true;
        component.TellBoxResized();
    }

    /// <summary>Starts a component and adds it to the updates. One that becomes live in step 4 or later is started in the next frame.</summary>
    private void Start(Component component)
    {
        var kind = component.ComponentKind;
        if (kind.Updates)
            m_updating.Add(component);
        if (kind.UpdatesLate)
            m_updatingLate.Add(component);
        if (kind.StepsFixed)
            m_steppingFixed.Add(component);
        if (kind.Starts && !component.IsStarted)
        {
            component.IsStarted = true;
            component.TellStarted();
        }
    }
}
