namespace Engine;

/// <summary>All canvases, and the state of the UI.</summary>
internal sealed class UiModule : AppModule
{
    private readonly Dictionary<string, float> m_fontSizes = [];
    private readonly List<Canvas> m_canvases = [];
    private SceneObject? m_focus;

    public LayoutPass Layout { get; } = new();
    public Fades Fades { get; } = new();
    public PointerRouter Router { get; } = new();
    public float DragThreshold { get; set; } = 5;

    /// <summary>A reusable buffer for hit tests, so that they allocate nothing.</summary>
    public List<UiHit> Hits { get; } = [];

    public List<ScrollView> Lists { get; } = [];
    public event Action<Label>? TextChanged;
    public event Action<SceneObject>? Clicked;

    public SceneObject? Focus
    {
        get => m_focus.OrNone();
        set
        {
            var before = Focus;
            if (before == value) return;
            m_focus = value;
            before?.Get<Control>()?.WhenFocusChanged(false);
            Focus?.Get<Control>()?.WhenFocusChanged(true);
        }
    }

    /// <summary>The focused text field.</summary>
    public TextField? Field => Focus?.Get<TextField>();

    /// <summary>All live canvases, lowest first.</summary>
    public IReadOnlyList<Canvas> Canvases
    {
        get
        {
            // There are few canvases, which are nearly always in order. An insertion sort is stable, and allocates nothing.
            for (var i = 1; i < m_canvases.Count; i++)
                for (var k = i; k > 0 && m_canvases[k].IsBelow(m_canvases[k - 1]); k--)
                    (m_canvases[k], m_canvases[k - 1]) = (m_canvases[k - 1], m_canvases[k]);
            return m_canvases;
        }
    }

    public void Add(Canvas canvas) => m_canvases.Add(canvas);

    public void Remove(Canvas canvas) => m_canvases.Remove(canvas);

    /// <summary>Returns the font size of a type style.</summary>
    public float SizeOf(string style)
    {
        if (!m_fontSizes.TryGetValue(style, out var size)) m_fontSizes[style] = size = Theme.Type(style).Size;
        return size;
    }

    public void RaiseClicked(SceneObject clicked) => Clicked?.Invoke(clicked);

    public void RaiseTextChanged(Label label) => TextChanged.Raise(label, label);

    // Game classes can override members of controls and graphics. Their exceptions must not end the frame.

    public override void ReadInput()
    {
        try
        {
            Router.Step();
            foreach (var e in App.Current.Input.Typing) Field?.Take(e);
        }
        catch (Exception fault)
        {
            ExceptionGuard.Report(fault, Focus);
        }
    }

    public override void Animate()
    {
        Fades.Step();
        for (var i = Lists.Count - 1; i >= 0; i--) // backwards, because a handler may deactivate one
            if (i < Lists.Count) Lists[i].Step(MathF.Min(Clock.RealDelta, 0.1f));
    }

    public override void LayOut()
    {
        foreach (var canvas in m_canvases) canvas.Fit();
        Layout.Run();
        Field?.ShowCaret();
    }
}
