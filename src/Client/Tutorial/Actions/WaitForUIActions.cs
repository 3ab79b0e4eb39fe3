namespace MORV.Client;

public sealed class WaitForUIClosedAction : OverlayAction
{
    [TemplateIDField] private readonly int m_nTID;
    private readonly bool m_showOverlay = true;

    protected override bool ShowsOverlay => m_showOverlay;

    public override ActionResult CheckResult(EventParticipant participant) =>
        SucceededWhen(!UIManager.HasInstance || !UIManager.Instance.IsOpen(m_nTID));
}

/// <summary>Waits until a screen has opened in full; not at all for the id 0.</summary>
public sealed class WaitForUIOpenAction : OverlayAction
{
    [TemplateIDField] private readonly int m_uiTID;
    private readonly bool m_showOverlay = true;

    protected override bool ShowsOverlay => m_showOverlay;

    public override ActionResult CheckResult(EventParticipant participant) =>
        SucceededWhen(m_uiTID == tid.NULL || UIManager.HasInstance && UIManager.Instance.GetUI(m_uiTID) is { State: UIState.Open });
}

/// <summary>Waits until a hero's lining lies there in full.</summary>
public sealed class WaitUntilTalentTreeLoadedAction : OverlayAction
{
    protected override bool ShowsOverlay => false;

    public override ActionResult CheckResult(EventParticipant participant) =>
        SucceededWhen(UIManager.HasInstance && UIManager.Instance.GetUI<TalentsUI>() is { IsTreeLoaded: true });
}
