namespace MORV.Client;

/// <summary>A widget that shows a card about its subject while it is held, or while the mouse rests on it.</summary>
public abstract class TooltipEmitter : Component, IPointerDown, IPointerUp
{
    /// <summary>What the card stands beside; without it, the emitter itself.</summary>
    private readonly SceneObject? m_tooltipAnchor;

    private readonly TooltipVisual.TooltipAnchor m_anchorDirection = TooltipVisual.TooltipAnchor.Top;

    [TemplateIDField] private readonly int m_overrideTooltipTID;

    /// <summary>Real seconds that it must be held; below 0: the press is enough.</summary>
    private readonly float m_emitTime;

    private TooltipVisual? m_tooltip;
    private Routine? m_emitCR;
    private HoverWatch m_hover;

    /// <summary>Fills the gaps of the description.</summary>
    public MadlibBlock? DescMadLibs { get; set; }

    public SceneObject Anchor => m_tooltipAnchor ?? Owner;

    /// <summary>The card that it has taken.</summary>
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

    /// <summary>Fills the card, if one is taken.</summary>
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
        var cardTID = m_overrideTooltipTID != tid.NULL ? m_overrideTooltipTID : MORVUISettings.Instance.m_tileTooltipTID;

        // Not beneath the anchor, where a list would clip the card and later rows would cover it.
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

    private IEnumerator EmitCR()
    {
        yield return Wait.RealSeconds(m_emitTime);
        EmitTooltip();
        m_emitCR = null;
    }
}

/// <summary>Its card shows the name and description of an appearance.</summary>
public abstract class AppearanceTooltipEmitter : TooltipEmitter
{
    public abstract AppearanceComponent? Appearance { get; }

    public override void Refresh() => Card?.Init(Appearance, DescMadLibs, AnchorDirection);
}

/// <summary>Its card shows the name and description of a descriptor.</summary>
public abstract class DescriptorTooltipEmitter : TooltipEmitter
{
    public abstract int DescriptorTID { get; }

    public override void Refresh() => Card?.Init(DescriptorTID, DescMadLibs, AnchorDirection);
}
