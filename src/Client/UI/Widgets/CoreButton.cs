namespace MORV.Client;

/// <summary>The game's button: it sounds when clicked, knocks when it is off, and may have a key.</summary>
public sealed class CoreButton : Button
{
    /// <summary>Null: the one of its style.</summary>
    private readonly GlobalSoundGroup? m_sound;

    private Key m_key;

    /// <summary>Its price stands beside it: Space never presses it.</summary>
    private readonly bool m_costs;

    /// <summary>For large pictures as its looks: they leave the memory with it, unless another still shows them.</summary>
    private readonly bool m_UnloadAssets;

    /// <summary>It was clicked while it is off. A screen that wants to say why takes <see cref="ButtonObjects"/>.</summary>
    internal event Action? Refused;

    /// <summary>The key that presses it.</summary>
    public Key Shortcut { get => m_key; set => m_key = value; }

    public ButtonClickSound ClickSound => Owner.AddRequiredButtonClicker()!;

    public override void OnPointerClick(PointerEvent e) => Press();

    /// <summary>As a click does it, with its sound.</summary>
    public void Press()
    {
        ClickSound.Play(!IsInteractable ? "refused" : m_sound?.GroupName ?? (Style == "primary" ? "button-main" : "button"));
        if (IsInteractable)
            Click();
        else
            Refused?.Invoke();
    }

    protected override void OnUpdate()
    {
        var isAsked = (m_key != Key.None && Input.WentDown(m_key)) || (Input.WentDown(Key.Space) && IsNextThingToDo());
        if (isAsked && IsWithinReach())
            Press();
    }

    protected override void OnDestroyed()
    {
        if (m_UnloadAssets && Looks.Count > 0)
            SpriteHelpers.UnloadUnused();
        Looks.Clear();
    }

    /// <summary>
    /// Space presses the lamp-coloured button of any screen. But who throws again and again mustn't buy or agree to anything by it.
    /// </summary>
    private bool IsNextThingToDo() =>
        Style == "primary" && !m_costs && Owner.GetBelow<CurrencyBalanceVisual>() is null && Owner.GetAbove<MessageBox>() is null;

    /// <summary>A key does only what a click could do: nothing while another screen covers the button.</summary>
    private bool IsWithinReach()
    {
        var hits = new List<UiHit>();
        if (Canvas.Above(Owner, root: true) is { } canvas)
            Ui.HitsAt(canvas.Camera.ToScreen(UICanvas.MiddleOf(Owner.Box!)).AsVector2(), hits);
        return hits is [var topmost, ..] && topmost.Object.GetAbove<CoreButton>() == this;
    }
}
