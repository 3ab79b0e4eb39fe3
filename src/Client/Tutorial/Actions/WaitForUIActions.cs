namespace MORV.Client;

public sealed class WaitForUIClosedAction : OverlayAction
{
    [TemplateIDField] private readonly int m_nTID;
    private readonly bool m_showOverlay = true;

    protected override bool ShowsOverlay => m_showOverlay;

    public override ActionResult CheckResult(EventParticipant participant) =>
        SucceededWhen(!UIManager.HasInstance || !UIManager.Instance.IsOpen(m_nTID));
}

/// <summary>Waits until a screen is completely open. With the id 0, it doesn't wait.</summary>
public sealed class WaitForUIOpenAction : OverlayAction
{
    [TemplateIDField] private readonly int m_uiTID;
    private readonly bool m_showOverlay = true;

    protected override bool ShowsOverlay => m_showOverlay;

    public override ActionResult CheckResult(EventParticipant participant) =>
        SucceededWhen(m_uiTID == tid.NULL || UIManager.HasInstance && UIManager.Instance.GetUI(m_uiTID) is { State: UIState.Open });
}

/// <summary>Waits until a hero's talent tree is completely loaded.</summary>
public sealed class WaitUntilTalentTreeLoadedAction : OverlayAction
{
    protected override bool ShowsOverlay => false;

    public override ActionResult CheckResult(EventParticipant participant) =>
        SucceededWhen(UIManager.HasInstance && UIManager.Instance.GetUI<TalentsUI>() is { IsTreeLoaded: true });
}

/// <summary>Waits until the player has paid the ante of a casino card.</summary>
public sealed class WaitForResolveCasinoCardAction : OverlayAction
{
    protected override bool ShowsOverlay => false;

    public override ActionResult CheckResult(EventParticipant participant) => SucceededWhen(CasinoCardUI.TutorialSuccessfulResolve);
}

/// <summary>Waits until all items in the stash have appeared.</summary>
public sealed class WaitForStashAnimationsAction : OverlayAction
{
    [NonSerialized] private StashUI? m_stash;
    [NonSerialized] private bool m_complete;

    protected override bool ShowsOverlay => false;

    private static StashUI? OpenStash => UIManager.HasInstance ? UIManager.Instance.GetUI<StashUI>() : null;

    public override bool CanStart(EventParticipant participant, out string failReason) => StartsIf(OpenStash is not null, out failReason);

    public override bool StartAction(EventParticipant participant)
    {
        m_complete = false;
        m_stash = OpenStash;
        m_stash?.RegisterStashItemAnimationStateChangedEvent(OnStashItemAnimationStateChanged);
        return m_complete || m_stash is not null;
    }

    public override ActionResult CheckResult(EventParticipant participant) => SucceededWhen(m_complete);

    public override void CleanUp(EventParticipant participant)
    {
        StopListening();
        m_complete = false;
    }

    public void OnStashItemAnimationStateChanged(StashUI stash, StashUI.ItemAnimationState state)
    {
        if (state != StashUI.ItemAnimationState.Complete)
            return;
        m_complete = true;
        StopListening();
    }

    private void StopListening()
    {
        m_stash?.UnregisterStashItemAnimationStateChangedEvent(OnStashItemAnimationStateChanged);
        m_stash = null;
    }
}
