namespace MORV.Client;

/// <summary>A widget that shows a card about its subject while it is held, or while the mouse rests on it.</summary>
public abstract class TooltipEmitter : Component, IPointerDown, IPointerUp
{
    /// <summary>The object beside which the card appears. If null, the emitter itself.</summary>
    [FromLayout] private readonly SceneObject? m_tooltipAnchor;

    [FromLayout] private readonly TooltipVisual.TooltipAnchor m_anchorDirection = TooltipVisual.TooltipAnchor.Top;

    [FromLayout, TemplateIDField] private readonly int m_overrideTooltipTID;

    /// <summary>How many seconds of real time the widget must be pressed. If negative, the card appears at once.</summary>
    [FromLayout] private readonly float m_emitTime;

    private TooltipVisual? m_tooltip;
    private Routine? m_emitCR;
    private HoverWatch m_hover;

    /// <summary>The values for the placeholders in the description.</summary>
    public MadlibBlock? DescMadLibs { get; set; }

    public SceneObject Anchor => m_tooltipAnchor ?? Owner;

    /// <summary>The current card, or null.</summary>
    protected TooltipVisual? Card => m_tooltip.OrNone();

    protected TooltipVisual.TooltipAnchor AnchorDirection => m_anchorDirection;

    void IPointerDown.OnPointerDown(PointerEvent e) => OnPressed();

    void IPointerUp.OnPointerUp(PointerEvent e) => OnReleased();

    public virtual void OnPressed()
    {
        if (m_hover.IsHovering)
            return;

        if (m_emitTime < 0)
            EmitTooltip();
        else
            StartEmitCR();
    }

    public virtual void OnReleased()
    {
        StopEmitCR();
        if (!m_hover.IsHovering)
            Card?.TriggerTouchUp();
    }

    public virtual void HideTooltip()
    {
        Card?.Hide();
        ReleaseTooltip();
    }

    /// <summary>Updates the contents of the current card, if there is one.</summary>
    public abstract void Refresh();

    public void StartEmitCR() => m_emitCR ??= StartRoutine(EmitCR());

    public void StopEmitCR()
    {
        m_emitCR?.Cancel();
        m_emitCR = null;
    }

    public void EmitTooltip()
    {
        ReleaseTooltip();
        var cardTID = m_overrideTooltipTID != tid.NULL ? m_overrideTooltipTID : MORVUISettings.Instance.TileTooltipTID;

        // The card isn't a child of the anchor, because a list would clip it and later rows would cover it.
        m_tooltip = GameObjectPool.GetFromPool<TooltipVisual>(cardTID, UICanvas.GetUICanvas(TooltipPlacement.LAYER_TAG)?.Owner);
        if (m_tooltip is null)
            return;

        m_tooltip.Owner.IsActive = true;
        m_tooltip.Init(this);
        Refresh();
    }

    public void ReleaseTooltip()
    {
        var card = m_tooltip;
        m_tooltip = null;
        GameObjectPool.ReleaseToPool(card);
    }

    public IEnumerator EmitCR()
    {
        yield return Wait.RealSeconds(m_emitTime);
        EmitTooltip();
        m_emitCR = null;
    }

    protected override void OnActivated() => m_hover.Reset();

    protected override void OnUpdate()
    {
        if (!m_hover.Update(Owner, Owner.Box))
            return;

        if (!m_hover.IsHovering)
            Card?.Hide();
        else if (Card?.State is null or TooltipVisual.TooltipState.Closed)
            EmitTooltip();
        else
            Card.Show();
    }

    protected override void OnDeactivated()
    {
        HideTooltip();
        StopEmitCR();
    }
}

/// <summary>A tooltip with the name and description of an appearance.</summary>
public abstract class AppearanceTooltipEmitter : TooltipEmitter
{
    public abstract AppearanceComponent? Appearance { get; }

    public override void Refresh() => Card?.Init(Appearance, DescMadLibs, AnchorDirection);
}

/// <summary>A tooltip with the name and description of a descriptor.</summary>
public abstract class DescriptorTooltipEmitter : TooltipEmitter
{
    public abstract int DescriptorTID { get; }

    public override void Refresh() => Card?.Init(DescriptorTID, DescMadLibs, AnchorDirection);
}
